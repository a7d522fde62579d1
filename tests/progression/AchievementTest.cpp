/*
 * Checks how achievements gather progress, are granted, announced, listed and reported to a store.
 * The tests act through the game, by adding relics or killing a spawned nun, and then read the
 * manager's own records through Of or the listing through Listed. Both views are needed because
 * the listing shows a status that may differ from what is stored. The manager is shared by the
 * whole process, so a test that swaps the store or turns on the pop-up puts that back itself.
 */
#include "ProgressionTest.h"
#include "core/EventManager.h"
#include "enemies/framework/Enemy.h"
#include "engine/stores/LocalStore.h"
#include "engine/texts/Texts.h"
#include "inventory/InventoryManager.h"
#include "progression/AchievementsManager.h"
#include "progression/GameModeManager.h"
#include "ui/UIController.h"
#include "ui/overlays/PopupAchievementWidget.h"

namespace {

class AchievementTest : public ProgressionTest {
 protected:
  static AchievementsManager& Manager() { return *Core::AchievementsManager; }
  static Achievement& Of(const std::string& id) { return Manager().Achievements.at(id); }
  // Searches a fresh copy of the listing and returns the status by value, as the copy ends with
  // the call. The id must be in the listing, because the result of the search is dereferenced
  // unchecked.
  static Achievement::Status Listed(const std::string& id) {
    const std::vector<Achievement> all = Manager().GetAllAchievements();
    return std::ranges::find(all, id, &Achievement::Id)->CurrentStatus;
  }
  // EndsItself has to be set before Kill, since it decides whether the death counts. The body is
  // destroyed at once, so that a second nun can be spawned in the same place.
  static void KillNun(bool endsItself = false) {
    Enemy& nun = Spawn<Enemy>("Enemies/Nun", {15, 0});
    nun.EndsItself = endsItself;
    RunFrames(2);
    nun.Kill();
    nun.Host().Destroy();
  }
};

TEST_F(AchievementTest, EachHasAPictureAndItsTextsInEveryLanguage) {
  EXPECT_EQ(Manager().Achievements.size(), 45u);
  for (const auto& [id, achievement] : Manager().Achievements) {
    EXPECT_TRUE(achievement.Image) << id;
    // A disabled language passes without a lookup, so missing texts fail the test only where the
    // language is enabled.
    for (const engine::Language& language : engine::Texts::Languages())
      for (const std::string& term : {achievement.GetNameLocalizationTerm(), achievement.GetDescLocalizationTerm()})
        EXPECT_TRUE(!language.enabled || engine::Texts::Find(term, language.code)) << term;
  }
}

TEST_F(AchievementTest, TheStoreIsToldOnlyTheIncreaseAlsoAfterARestart) {
  engine::Store::Use(std::make_unique<engine::LocalStore>(engine::Files::Folder() + "/store"));
  engine::Store::Current().SignIn({});
  // Lets three frames pass before reading, so that the report can reach the file. Steps are whole
  // numbers there, while the manager keeps a fraction.
  const auto relics = [] {
    RunFrames(3);
    const auto file = engine::Files::Read(engine::Files::Folder() + "/store/achievements.json");
    return engine::Json::parse(file.value())["pilgrim-of-ash-017"];
  };
  for (const char* relic : {"RE01", "RE02", "RE03"}) Core::InventoryManager->AddRelic(relic);
  // Three relics of seven are 42.86 percent, of which the store holds 42.
  EXPECT_EQ(relics()["steps"], 42);
  // A new helper stands for a restarted game: it has reported nothing yet, although the store
  // already holds 42. The fourth relic makes 57.14 percent, so the total must become 57 and not 42
  // + 57.
  Manager().helper = std::make_unique<GooglePlayAchievementsHelper>();
  SaveAndLoad();
  Core::InventoryManager->AddRelic("RE04");
  EXPECT_EQ(relics()["steps"], 57);
  EXPECT_EQ(Listed("AC17"), Achievement::LOCKED);
  EXPECT_NEAR(Of("AC17").Progress, 57.14f, 0.01f) << "listing must not touch the progress";

  Core::InventoryManager->AddAll(ItemType::Relic);
  EXPECT_TRUE(Of("AC17").IsGranted());
  EXPECT_EQ(relics()["unlocked"], true);
  EXPECT_EQ(Listed("AC17"), Achievement::UNLOCKED);
  // Takes the store away again, because it would otherwise stay in use for the tests that follow.
  engine::Store::Use(nullptr);
}

TEST_F(AchievementTest, KillsCountEachKindOnceAndOnlyInTheStory) {
  // In this mode neither a direct grant nor a kill may move any of the three achievements, yet the
  // flag of the killed enemy is still set.
  Core::GameModeManager->ChangeMode(GameModeManager::GAME_MODES::BOSS_RUSH);
  Manager().GrantAchievement("AC01");
  KillNun();
  EXPECT_TRUE(Core::Events->GetFlag("EN01_KILLED"));
  EXPECT_EQ(Of("AC01").Progress + Of("AC39").Progress + Of("AC41").Progress, 0);

  Core::Logic->ResetAllData();
  Core::Events->SetFlag("Wheel Carrier_KILLED", true);  // as older saves have it
  KillNun(true);
  EXPECT_FALSE(Core::Events->GetFlag("EN01_KILLED"));
  // Two nuns are one kind, and the old flag set above is the second kind, hence 200 / kinds for
  // AC39. AC41 counts the deaths themselves, so the same two nuns give 200 / 666.
  KillNun();
  KillNun();
  const auto kinds = engine::Assets::Get<AC39Enemies>("Achievements/AC39_ENEMIES_DATA")->EnemiesList.size();
  EXPECT_FLOAT_EQ(Of("AC39").Progress, 200.f / float(kinds));
  EXPECT_FLOAT_EQ(Of("AC41").Progress, 200.f / 666);
}

TEST_F(AchievementTest, AGrantedOneIsAnnouncedAndOutlivesADamagedList) {
  EXPECT_EQ(Listed("AC11"), Achievement::HIDDEN);
  Manager().ShowPopUp = true;
  // The id is given in small letters and must still reach AC11, which is how the list at the end
  // names it.
  Manager().GrantAchievement("ac11");
  Manager().ShowPopUp = false;
  EXPECT_TRUE(RunUntil([] { return UIController::instance->popupAchievementWidget->IsShowing; }, 1));
  EXPECT_TRUE(Core::Persistence->cloudSaveEnabled);
  Core::Persistence->SaveGame(true);
  Core::Logic->ResetAllData();
  // Replaces the local list with a valid array whose entry is a number and not an id. After the
  // reload AC11 must be there nevertheless, and the 7 must not.
  engine::Files::Write(PersistentManager::GetPathAppSettings("local_achievements.data"), SavedText::Of({7}));
  LocalAchievementsHelper::Reload();
  EXPECT_EQ(LocalAchievementsHelper::GetLocalAchievementIds(), std::vector<std::string>{"AC11"});
}

}  // namespace
