/*
 * Sets up a small level from templates and a player in a known state, so that items and prayers
 * can be tried and compared. The constructor resets items, events and guilt, saves, enters the
 * yard and settles him. Tests then dress him with Wear or WearPrayer, act with Tap, and call
 * Settle again between scenes.
 */
#pragma once
#include "GameTest.h"
#include "Picture.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyBehaviour.h"
#include "engine/input/Input.h"
#include "engine/trees/BehaviourTree.h"
#include "input/InputManager.h"
#include "inventory/InventoryManager.h"
#include "levels/SpawnManager.h"
#include "persistence/PersistentManager.h"
#include "player/Zerizazu.h"
#include "progression/GuiltManager.h"
#include "progression/TutorialManager.h"

// The player in a yard with one of each thing that items act on.
class WearingTest : public GameTest {
 public:
  static constexpr const char* kYard = "D98Z01S02";
  // These places follow the layout of kYard at the end of the class, and must change with it. Not
  // each equals its entry: the mud is put at 12 but kMud is 13, and the poison is put at -17 but
  // kPoison is -14.
  static constexpr float kMud = 13, kPoison = -14, kWall = -19, kRoot = 19, kAltar = -7.5f;
  static constexpr glm::vec2 kAboveTheAbyss{10, 9}, kAboveThePath{-9, 6.5f};

  using GameTest::Enter, GameTest::Here, GameTest::RunFrames, GameTest::RunSeconds, GameTest::RunUntil, GameTest::Spawn;
  static InventoryManager& Items() { return *Core::InventoryManager; }
  static Zerizazu& Player() { return *Core::Logic->Zerizazu; }
  static EntityStats& Stats() { return Player().Stats; }

  static void Wear(BaseInventoryObject* item) {
    Items().AddBaseObject(item);
    // Slot 0 is also where Picture looks for the prayer.
    Items().EquipBaseObject(item, 0);
  }
  static void WearPrayer(const char* id) { Wear(Items().GetBaseObject(id, ItemType::Prayer)); }
  static void Tap(int action, float thenSeconds = 0) {
    engine::Input::Press(action);
    RunFrames(2);
    engine::Input::Release(action);
    RunSeconds(thenSeconds);
  }
  static void Put(glm::vec2 at) { Player().Teleport(Here(at)); }

  // Clears the yard, and stands him in its middle with half his life, full fervour and flasks.
  static void Settle() {
    engine::Input::ReleaseAll();
    for (Entity* entity : Entity::LivingEntities())
      if (dynamic_cast<Enemy*>(entity)) entity->Host().Destroy();
    // A move from the last scene may still hold him, so it has to end before he is put in the
    // middle.
    RunUntil([] { return Player().Animator->IsName("Idle") && !Core::Input->InputBlocked(); });
    Put({0, 0});
    RunSeconds(0.7f);
    RunUntil([] { return !Player().Status.Unattacable; });  // after a wound
    Player().SetOrientation(EntityOrientation::Right);
    // Item tests rely on this 40: it leaves room for loss and gain, and ParriesFromBehind compares
    // with it.
    Stats().Life.SetCurrent(40);
    Stats().Fervour.SetToCurrentMax();
    Stats().Flask.SetToCurrentMax();
  }

  // One who only stands there.
  static Enemy& Victim(float x, float life = 1000, const std::string& kind = "Nun") {
    Enemy& enemy = Spawn<Enemy>("Enemies/" + kind, {x, 0});
    enemy.Stats.Life.Build(life, 0, life);
    // Without strength and with its tree off, it can stand near him and not disturb what is
    // measured.
    enemy.Stats.Strength.Build(0, 0);
    enemy.purgePointsWhenDead = 10;
    RunFrames(3);
    enemy.EnemyBehaviour->Get<engine::BehaviourTree>()->SetEnabled(false);
    return enemy;
  }

  static void Die() {
    Player().KillInstanteneously();
    RunSeconds(0.1f);
    ComeBack();
  }
  static void ComeBack() { EXPECT_TRUE(ComesBackAtAKey()); }

  static void Picture(const std::string& name) {
    // The prayer's id goes before the name, as in PR15-dome; with no prayer in slot 0 there is no
    // picture.
    if (const Prayer* prayer = Items().GetPrayerInSlot(0)) ::Picture(prayer->id + "-" + name);
  }

 protected:
  WearingTest() {
    Core::TutorialManager->TutorialsEnabled = false;
    Items().RemoveEquipableObjects();
    Items().ResetPersistence();
    Core::Events->ResetPersistence();
    Core::GuiltManager->ResetPersistence();
    Core::SpawnManager->SetActivePriedieuManually(kYard, "altar");
    // Saved after the resets and the choice of altar, so that the save holds the fresh state.
    Core::Persistence->SaveGame(0, true);
    Enter(kYard);
    Settle();
  }

 private:
  // Both constants exist for the calls that initialise them. Being inline statics, they run once
  // for the whole program, not once for each test.
  static inline const bool drawn = OpenForPictures({640, 360});
  static inline const bool yard = AddLevel(kYard, R"({
    "altar": {"like": "level/altar", "at": [-7.5, 0], "UniqueId": {"uniqueId": "altar"}},
    "basin": {"like": "level/quests/basin", "at": [-4, 0]},
    "mud": {"like": "level/traps/mud", "at": [12, 0]},
    "poison": {"like": "level/traps/poison", "at": [-17, 0]},
    "abyss": {"like": "level/abyss", "at": [7, 7]},
    "root": {"like": "level/platforms/root-up", "at": [19, 0]},
    "path": {"like": "level/platforms/faith-platform", "at": [-10.5, 6], "FaithPlatform": {"firstPlatform": true}},
    "wall": {"like": "level/mechanisms/cracked-wall", "at": [-19, 0], "UniqueId": {"uniqueId": "wall"},
      "children": {"cover": {"UniqueId": {"uniqueId": "cover"}}}}})");
};
