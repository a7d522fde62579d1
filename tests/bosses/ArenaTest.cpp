/*
 * Plays whole boss fights in a small arena and checks what follows a win, a death or an early
 * kill. The arena is described as JSON and its level script moves through named states; the tests
 * wait for a state, act on the boss or the player, and then wait for the next one. Rewards land in
 * managers shared by the whole game, so the fixture picks a slot, starts a new game and clears the
 * boss flag before it enters the level.
 */
#include "GameTest.h"
#include "bosses/framework/BossFightManager.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "enemies/framework/Enemy.h"
#include "engine/interface/Graphic.h"
#include "engine/scripts/LevelScript.h"
#include "engine/sound/Sounds.h"
#include "inventory/InventoryManager.h"
#include "levels/LevelManager.h"
#include "persistence/PersistentManager.h"
#include "player/Zerizazu.h"
#include "progression/AchievementsManager.h"
#include "progression/GameModeManager.h"
#include "progression/SkillManager.h"
#include "ui/hud/BossHealth.h"

namespace {

// An arena that gives every kind of reward. The player starts inside it.
class ArenaTest : public GameTest {
  // The initialiser of this static member registers the level before a test runs; the bool itself
  // is not read here.
  static inline const bool level = AddLevel("D98Z01S05", R"({"arena": {
    "like": "level/arena", "at": [-8, 0], "BossFightAudio": {"BossTrackId": "event:/Music/Rarazod"},
    "LevelScript": {"variables": {"sword": true, "life": true, "fervour": true, "flask": true, "beadSlots": true, "key": 2,
                                  "item": "RB01", "itemType": "Bead", "extraFlag": "CHAIN_CUT", "achievement": "AC01"}},
    "children": {"lair": {"children": {"boss": {"like": "Bosses/Dummy"}}},
                 "altar": {"UniqueId": {"uniqueId": "D98Z01S05-altar"}}}}})");

 protected:
  ArenaTest() {
    PersistentManager::SetAutomaticSlot(0);
    Core::GameModeManager->ChangeMode(GameModeManager::GAME_MODES::NEW_GAME);
    Core::Events->SetFlag("D98Z01S05_BOSSDEAD", false);
    Enter("D98Z01S05");
  }
  // Looked up at each call, because a reload of the level replaces the manager. The level must
  // hold one, as the result is not tested for null.
  static BossFightManager& Fight() { return *engine::Scene::FindAny<BossFightManager>(); }
  // Runs the game until the script is in that state, and gives false after 30 seconds without it.
  static bool Reaches(std::string_view state) {
    return RunUntil([&] { return Fight().Get<engine::LevelScript>()->State() == state; }, 30);
  }
};

TEST_F(ArenaTest, AWinEndsTheMusicAndGivesEveryReward) {
  ASSERT_TRUE(Reaches("fight"));
  Fight().Boss->SetCurrentLife(40);
  RunFrames(2);
  EXPECT_EQ(Fight().Audio->GetBossTrackParam("Intensity").Value(), 40);
  Fight().Boss->Kill();
  EXPECT_EQ(Fight().Audio->GetBossTrackParam("Ending").Value(), 1);
  ASSERT_TRUE(Reaches("message"));
  // Integer arithmetic: 240000 / 90 gives 2666, so the message is expected at about 10664
  // milliseconds of the music.
  constexpr int kBar = 4 * 60000 / 90;  // milliseconds; he dies in the first one, and the fifth one has the chord
  EXPECT_NEAR(Fight().Audio->GetCurrentMusicInstance().Milliseconds(), 4 * kBar, 50);
  ASSERT_TRUE(Reaches("peace"));

  const EntityStats& stats = Core::Logic->Zerizazu->Stats;
  for (const Attribute* stat : std::initializer_list<const Attribute*>{&stats.SwordGrade, &stats.Strength, &stats.Life,
                                                                       &stats.Fervour, &stats.Flask, &stats.BeadSlots})
    EXPECT_EQ(stat->GetUpgrades(), 1);
  EXPECT_TRUE(Core::InventoryManager->CheckBossKey(2));
  EXPECT_TRUE(Core::InventoryManager->IsRosaryBeadOwned("RB01"));
  EXPECT_TRUE(Core::Events->GetFlag("CHAIN_CUT"));
  EXPECT_TRUE(Core::AchievementsManager->CheckAchievementGranted("AC01"));
  EXPECT_NEAR(Core::AchievementsManager->CheckAchievementProgress("AC43"), 9.09f, 0.01f);
}

TEST_F(ArenaTest, WhoHasLearntAllIsPromisedNoMore) {
  SkillManager& skills = *Core::SkillManager;
  for (int tier = 0; tier <= skills.GetMaxSkillsTier(); ++tier)
    for (const auto& skill : skills.GetSkillsByTier(tier)) skills.UnlockSkill(skill->id, true);
  ASSERT_TRUE(Reaches("fight"));
  Fight().Boss->Kill();
  EXPECT_TRUE(Reaches("news of a key"));
  // The skill manager outlives this test, so the unlocked skills would otherwise carry over into
  // the next one.
  skills.ResetPersistence();
}

TEST_F(ArenaTest, NoTriumphSoundsOverTheDeathOfWhoHasWon) {
  ASSERT_TRUE(Reaches("fight"));
  // Forgets the sounds of the fight so far, so that the last check concerns only what follows the
  // kill.
  engine::Sounds::ForgetPlays();
  Fight().Boss->Kill();
  ASSERT_TRUE(Reaches("victory"));
  Core::Logic->Zerizazu->Kill();
  EXPECT_FALSE(Reaches("message"));
  EXPECT_TRUE(engine::Sounds::Played("event:/Key Event/BossBattleEnd").empty());
}

// As the console's "kill enemies" can.
TEST_F(ArenaTest, ABossThatDiesInItsIntroLeavesNoBarBehind) {
  // The change takes several frames, so the wait below has to finish before the new arena's
  // manager is looked up.
  Core::LevelManager->ChangeLevel("D98Z01S05", false, true, true);
  ASSERT_TRUE(RunUntil([] { return !Core::LevelManager->InsideChangeLevel; }));
  ASSERT_TRUE(Reaches("intro"));
  Fight().Boss->Kill();
  ASSERT_TRUE(Reaches("peace"));
  const auto* bar = engine::Scene::FindAny<BossHealth>();
  // Either no bar at all or one that is fully transparent will do.
  EXPECT_FALSE(bar && bar->Get<engine::Group>()->alpha > 0);
  EXPECT_FALSE(Core::Logic->Zerizazu->Status.Invulnerable);
}

}  // namespace
