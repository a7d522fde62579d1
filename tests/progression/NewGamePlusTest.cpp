/*
 * Checks what a game keeps when it is converted to a new game plus, and how beads are handed to
 * saves made before they were given as rewards. The first test fills a game with things of many
 * kinds, converts it and compares after a load, so that the file itself must hold the result. The
 * second works from the menu's side, with no slot chosen, and looks at both the slot and the
 * application settings. The settings must be marked as done after the slot is saved, not before.
 */
#include <filesystem>

#include "ProgressionTest.h"
#include "core/EventManager.h"
#include "inventory/InventoryManager.h"
#include "progression/AlmsManager.h"
#include "progression/GameModeManager.h"
#include "progression/GuiltManager.h"
#include "progression/PublicSlotData.h"

namespace {

class NewGamePlusTest : public ProgressionTest {
 protected:
  // Registers the level in which a converted game begins. It has to exist before a conversion is
  // loaded, as the test expects to find the player there.
  static inline const bool hill = AddLevel("D17Z01S01");
  static void ConvertAndSave() {
    Core::GameModeManager->ConvertCurrentGameToPlus();
    Core::Persistence->SaveGame(true);
  }
};

TEST_F(NewGamePlusTest, TheWorldBeginsAnewAndWhatIsPreservedStays) {
  InventoryManager& bag = *Core::InventoryManager;
  bag.AddRosaryBead("RB01");
  bag.SetRosaryBeadInSlot(0, "RB01");
  bag.AddQuestItem("QI01");
  bag.AddBossKey(1);
  Stats().Life.Upgrade();
  Stats().Strength.Upgrade();
  Stats().Purge.SetCurrent(500);
  Core::Events->SetFlag("GATE_OPEN", true);
  Core::Alms->SetTearsGiven(300);
  Core::GuiltManager->AddGuilt();
  // Activated and then completed, so that two things can be told apart later: the current
  // penitence must be gone, while the list of completed ones still has it.
  Core::PenitenceManager->ActivatePE02();
  Core::PenitenceManager->MarkCurrentPenitenceAsCompleted();
  // One achievement is granted and another half done. The granted one outlasts the conversion, the
  // unfinished progress falls back to 0.
  Core::AchievementsManager->GrantAchievement("AC01");
  Core::AchievementsManager->AddAchievementProgress("AC13", 50);
  Core::Persistence->HACK_EnableNewGamePlusInCurrent();
  // Saving comes after the permission is given, because the check below reads it from the slot and
  // not from the running game.
  Core::Persistence->SaveGame(true);
  ASSERT_TRUE(Core::Persistence->GetSlotData(0)->persistence->CanConvertToNewGamePlus);

  // Loads the slot without placing the player, and the conversion then works on that state.
  // SaveAndLoad afterwards brings him into the world, so that the checks see what was written.
  ASSERT_TRUE(Core::Persistence->LoadGameWithOutRespawn(0));
  ConvertAndSave();
  SaveAndLoad();
  EXPECT_EQ(Core::LevelManager->GetCurrentLevelName(), "D17Z01S01");
  const auto slot = Core::Persistence->GetSlotData(0)->persistence;
  // The conversion uses up the permission: the slot counts one upgrade and can't be converted
  // again as it stands.
  EXPECT_TRUE(slot->IsNewGamePlus && slot->NewGamePlusUpgrades == 1 && !slot->CanConvertToNewGamePlus);
  EXPECT_TRUE(bag.IsRosaryBeadOwned("RB01"));
  EXPECT_FALSE(bag.IsAnyRosaryBeadEquiped() || bag.IsQuestItemOwned("QI01") || bag.CheckBossKey(1));
  // Life was upgraded once and is back at 0, while the upgrade of strength stays.
  EXPECT_EQ(Stats().Life.GetUpgrades(), 0);
  EXPECT_EQ(Stats().Strength.GetUpgrades(), 1);
  EXPECT_EQ(Stats().Purge.Current(), 0);
  EXPECT_FALSE(Core::Events->GetFlag("GATE_OPEN"));
  EXPECT_EQ(Core::Alms->TearsGiven() + Core::GuiltManager->GetDropsCount(), 0);
  EXPECT_FALSE(Core::PenitenceManager->GetCurrentPenitence());
  EXPECT_EQ(Core::PenitenceManager->GetAllCompletedPenitences().size(), 1u);
  EXPECT_TRUE(Core::AchievementsManager->CheckAchievementGranted("AC01"));
  EXPECT_EQ(Core::AchievementsManager->CheckAchievementProgress("AC13"), 0);
  EXPECT_GT(Core::AchievementsManager->CheckAchievementProgress("AC18"), 0);
}

TEST_F(NewGamePlusTest, TheMenuGivesOlderSavesTheBeadOfTheirPenitence) {
  ConvertAndSave();
  ConvertAndSave();
  const std::string settings = PersistentManager::GetPathAppSettings(PersistentManager::APP_SETTINGS_PATH);
  // Overwrites the settings with the one entry that tells of the second penitence, so the mark of
  // the fix is surely absent.
  engine::Files::Write(settings, SavedText::Of({{"ZERIZAZU_PE02_UNLOCKED", true}}));
  PersistentManager::ResetAutomaticSlot();

  // A save writes to this name first. A directory in its place can't be opened as a file, so
  // saving the slot fails while the slot stays readable.
  const std::string blocked = PersistentManager::GetSaveGameFile(0) + ".new";
  std::filesystem::create_directory(blocked);
  Core::Persistence->ApplyBeadRewardsFix();
  EXPECT_FALSE(PersistentManager::ReadAppSettings(settings).contains("REWARDS_FIX")) << "the slot could not be saved";
  std::filesystem::remove(blocked);

  // The same call again, now with the way free. It can succeed because the failed attempt left no
  // mark in the settings.
  Core::Persistence->ApplyBeadRewardsFix();
  EXPECT_EQ(PersistentManager::ReadAppSettings(settings),
            (engine::Json{{"ZERIZAZU_PE02_UNLOCKED", true}, {"REWARDS_FIX", true}}));
  // The fix has to load the slot to change it, and must leave no slot chosen and no bead in the
  // running game.
  EXPECT_EQ(PersistentManager::GetAutomaticSlot(), -1);
  EXPECT_FALSE(Core::InventoryManager->IsRosaryBeadOwned("RB102")) << "nothing of the slot stays loaded";
  ASSERT_TRUE(Core::Persistence->LoadGameWithOutRespawn(0));
  // The bead is found once the slot is loaded. The first penitence isn't in the settings, so its
  // bead RB101 must be missing.
  EXPECT_TRUE(Core::InventoryManager->IsRosaryBeadOwned("RB102"));
  EXPECT_FALSE(Core::InventoryManager->IsRosaryBeadOwned("RB101"));
}

}  // namespace
