/*
 * Prepares a new game in slot 0 for the progression tests and gives them the steps they share:
 * placing, wounding and killing the player, pressing keys, saving and loading. The constructor
 * clears the slot and the game before it enters the chapel, and the destructor clears the game and
 * gives up the slot. The helpers run the game until their effect has settled, so a call also costs
 * game time, which tests with timed effects must reckon with.
 */
#pragma once
#include <nlohmann/json.hpp>

#include "GameTest.h"
#include "core/LogicManager.h"
#include "engine/files/Files.h"
#include "input/InputManager.h"
#include "levels/LevelManager.h"
#include "levels/SpawnManager.h"
#include "persistence/PersistentManager.h"
#include "persistence/SavedText.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"

// A new game in the first slot, in which the player dies, saves and loads.
class ProgressionTest : public GameTest {
 protected:
  static constexpr const char *kChapel = "D98Z01S02", *kArena = "D98Z01S03";

  // Registered during static initialisation, so the levels exist before a test enters them. The
  // places are those that Here and Put use: Put(-10) stands at the altar.
  static inline const bool levels =
      AddLevel(kChapel, R"({"altar": {"like": "level/altar", "at": [-10, 0], "UniqueId": {"uniqueId": "altar"}}})") &&
      AddLevel(kArena, R"({"nun": {"at": [18, 0], "EnemySpawnPoint": {"selectedEnemy": "Enemies/Nun"}}})");

  // The order matters: the old save and state go first, then the slot and the respawn scene are
  // set, and the level is entered last.
  ProgressionTest() {
    Core::Persistence->DeleteSaveGame(0);
    Core::Logic->ResetAllData();
    PersistentManager::SetAutomaticSlot(0);
    Core::SpawnManager->InitialScene = kChapel;
    Core::SpawnManager->AutomaticRespawn = true;
    Enter(kChapel);
    RunSeconds(1);  // who has just arrived can't be hurt
  }
  ~ProgressionTest() override {
    Core::Logic->ResetAllData();
    PersistentManager::ResetAutomaticSlot();
  }

  // Looked up anew at each call, because after a death the player is another object. A reference
  // kept across Die would dangle.
  static Zerizazu& Player() { return *Core::Logic->Zerizazu; }
  static EntityStats& Stats() { return Player().Stats; }
  static void Put(float x) {
    Player().Teleport(Here({x, 0}));
    RunSeconds(1);
  }
  // One frame down and one frame up, so that the game sees both edges and a second Press counts as
  // a new one.
  static void Press(engine::Action action) {
    engine::Input::Press(action);
    RunFrames(1);
    engine::Input::Release(action);
    RunFrames(1);
  }
  static void Wound(float amount) {
    Player().DamageArea->TakeDamage({.DamageAmount = amount}, true);
    RunSeconds(1);
  }
  // Until the cherub has put him down.
  static void Die() {
    // The reference turns null when the dead player's object is gone, which tells the old player
    // from the new. Only then can the second wait ask whether the new one is visible.
    const engine::Ref<Zerizazu> dead = &Player();
    dead->KillInstanteneously();
    ASSERT_TRUE(RunUntil([&] { return !dead && !Core::LevelManager->InsideChangeLevel; }));
    ASSERT_TRUE(RunUntil([] { return Player().SpriteRenderer->Enabled(); }));
    RunFrames(20);
  }
  // Saves first, then decodes the slot's file, so the result is what a load would find for this
  // id.
  static engine::Json Saved(const std::string& id) {
    Core::Persistence->SaveGame(true);
    const auto file = engine::Files::Read(PersistentManager::GetSaveGameFile(0));
    return SavedText::Parse(SavedText::FromBase64(file.value()).value())["commonElements"][id];
  }
  // By way of the file alone.
  static void SaveAndLoad() {
    Core::Persistence->SaveGame(true);
    ASSERT_TRUE(Core::Persistence->LoadGame(0));
    // Loading goes on over several frames. Input must be free too, or a key pressed right after
    // this would be lost.
    ASSERT_TRUE(RunUntil([] { return !Core::LevelManager->InsideChangeLevel && !Core::Input->InputBlocked(); }));
  }
};
