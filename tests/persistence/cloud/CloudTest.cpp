// Starts the shipped game on a fresh data folder, signed in to a store that another device has filled.
#include <gtest/gtest.h>

#include <filesystem>
#include <nlohmann/json.hpp>

#include "core/Core.h"
#include "engine/content/Scenes.h"
#include "engine/files/Files.h"
#include "engine/input/Input.h"
#include "engine/scene/Frame.h"
#include "engine/stores/LocalStore.h"
#include "levels/LevelManager.h"
#include "localization/LocalizationManager.h"
#include "persistence/FileTools.h"
#include "persistence/PersistentManager.h"
#include "persistence/SavedText.h"
#include "persistence/SlotFile.h"
#include "persistence/cloud/CloudMobileSaveManager.h"

namespace {
using engine::Files;
using engine::Json;
using engine::StoreStatus;

void RunFrames(int count = 10) {
  while (count--) engine::Frame::Run();
}

// Another device of the same player.
class OtherDevice : public engine::Referable {
 public:
  // The game's own store is opened on this same folder in SetUpTestSuite, so a text put here is
  // what the game finds in its cloud, and the other way round.
  static std::string Folder() { return Files::Folder() + "/cloud"; }
  OtherDevice() { _store.SignIn({}); }

  // A commit works on an opened save, so the name is opened first. The seconds are the time
  // played, which the test of slot conflicts compares.
  void Put(const std::string& name, const std::string& text, double seconds = 0) {
    _store.Commit(Open(name), text, {seconds, {}, {}}, {});
    RunFrames(1);
  }
  // The text comes through the callback while the frame runs. _data is a member, so without an
  // answer the text of the read before would be returned again.
  std::string Get(const std::string& name) {
    _store.Read(Open(name), {this, [this](StoreStatus, const std::string& data) { _data = data; }});
    RunFrames(1);
    return _data;
  }
  const engine::SavedGame& Open(const std::string& name) {
    _store.Open(name, {this, [this](StoreStatus, const engine::SavedGame& game) { _game = game; }});
    RunFrames(1);
    return _game;
  }

 private:
  engine::LocalStore _store{Folder()};
  engine::SavedGame _game;
  std::string _data;
};

class CloudTest : public testing::Test {
 protected:
  static constexpr const char* kSlot4 = "cloudsavegame_4.save";
  static CloudMobileSaveManager& Cloud() { return CloudMobileSaveManager::Instance(); }
  static engine::LocalStore& Service() { return static_cast<engine::LocalStore&>(engine::Store::Current()); }
  static std::optional<std::string> Local(const char* name) {
    return Files::Read(PersistentManager::GetPathAppSettings(name));
  }
  static void Send(const std::string& text) { Cloud().Mirror(CloudDataType::Slot, text, 4); }

  // The cloud and the local slot 9 are filled before the store is installed and the first scene
  // loads, so that the start already meets them. The game is started once for the suite, so files
  // and copies that one test leaves are still there for the next.
  static void SetUpTestSuite() {
    OtherDevice other;
    other.Put("cloudoptions_settings.json", R"({"textLanguageIndex": 1})");
    other.Put("cloudapp_settings", SavedText::Of({{"bossrush_unlocked", true}}));
    other.Put("cloudBossRushData.config", "records");
    other.Put("cloudsavegame_0.save", "\xff rubbish");
    other.Put("cloudsavegame_9.save", "theirs");
    Files::Write(PersistentManager::GetSaveGameFile(9), "mine");
    engine::Store::Use(std::make_unique<engine::LocalStore>(OtherDevice::Folder()));
    engine::Scenes::Load("Landing");
    engine::Input::Set(engine::Input::Keyboard(), engine::Input::Keyboard().Find("X"), 1);
    // X is held down until the game is ready. The limit of 1200 frames ends a start that hangs,
    // and SetUp then fails the tests.
    for (int frame = 0; frame < 1200 && !Core::ready; ++frame) RunFrames(1);
    engine::Input::Set(engine::Input::Keyboard(), engine::Input::Keyboard().Find("X"), 0);
    RunFrames(200);
  }
  void SetUp() override { ASSERT_TRUE(Core::ready) << "the cloud holds the game up"; }
  // The service outlives the test, so a failure or conflict left switched on would reach the next
  // one.
  void TearDown() override { Service().failure = StoreStatus::Success, Service().conflicts = false; }

  OtherDevice other;
};

TEST_F(CloudTest, AFreshFolderGetsTheCopiesButNoLocalFileIsReplaced) {
  EXPECT_EQ(Core::LevelManager->GetCurrentLevelName(), "MainMenu");
  EXPECT_EQ(Core::Localization->GetCurrentLanguageIndex(), 1);
  EXPECT_EQ(PersistentManager::ReadAppSettings(Cloud().cloudAppSettings->localPath)["bossrush_unlocked"], true);
  EXPECT_EQ(Local("BossRushData.config"), "records");
  EXPECT_EQ(Local("savegame_9.save"), "mine");
  EXPECT_EQ(other.Get("cloudsavegame_9.save"), "theirs");
  EXPECT_FALSE(Local("savegame_2.save"));
}

TEST_F(CloudTest, ASaveAtAnAltarGoesUpComesBackAndIsDeletedWithItsSlot) {
  Core::Persistence->SaveGame(4, true);
  RunFrames();
  EXPECT_NE(other.Get(kSlot4), Local("savegame_4.save")) << "other saves stay on the device";
  Core::Persistence->SaveGameForMobile();
  RunFrames();
  EXPECT_EQ(other.Get(kSlot4), Local("savegame_4.save"));
  EXPECT_GT(other.Open(kSlot4).secondsPlayed, 0);

  std::filesystem::remove(PersistentManager::GetSaveGameFile(4));
  Cloud().cloudSaves[4]->Reset();
  Cloud().DownloadCloudMobileSaveFileSlot(4);
  RunFrames();
  EXPECT_TRUE(SlotFile(PersistentManager::GetSaveGameFile(4)).CanBePlayed());

  Core::Persistence->DeleteSaveGame(4);
  RunFrames();
  EXPECT_EQ(other.Get(kSlot4), "");
}

TEST_F(CloudTest, TheNewestTextArrivesWheneverItIsHandedOver) {
  // The store answers a request in the next frame, so the second text comes before the opening is
  // answered, before the commit is answered, or after both.
  for (const int framesBetween : {0, 1, 2}) {
    Send("older");
    RunFrames(framesBetween);
    Send("newer");
    RunFrames();
    EXPECT_EQ(other.Get(kSlot4), "newer") << framesBetween;
    EXPECT_FALSE(Cloud().cloudSaves[4]->needToUpload);
  }
}

TEST_F(CloudTest, AFailedUploadIsNotCalledDoneAndTheNextRequestSendsIt) {
  for (const int framesUntilItFails : {0, 1}) {  // the opening, the commit
    // The text differs in each round, or the copy left by round 0 would satisfy the check in round
    // 1.
    const std::string text = "text " + std::to_string(framesUntilItFails);
    Send(text);
    RunFrames(framesUntilItFails);
    Service().failure = StoreStatus::InternalError;
    RunFrames();
    EXPECT_TRUE(Cloud().cloudSaves[4]->needToUpload);
    Service().failure = StoreStatus::Success;
    Cloud().UploadCloudMobileSaveFileSlot(4);
    RunFrames();
    EXPECT_EQ(other.Get(kSlot4), text);
  }
}

TEST_F(CloudTest, InAConflictOfSettingsTheOneThatUnlocksMoreWins) {
  const std::string two = SavedText::Of({{"A_UNLOCKED", true}, {"B_UNLOCKED", true}});
  // The copy in the cloud unlocks two. The first row unlocks three and wins. In the second just C
  // and D count: a false, a number 1 and a name that does not end in _UNLOCKED add nothing. So it
  // is two against two, and the cloud's copy stays; one more would have let ours win. A text that
  // cannot be decoded loses too.
  const struct {
    std::string ours;
    bool wins;
  } rows[] = {{SavedText::Of({{"A_UNLOCKED", true}, {"C_UNLOCKED", true}, {"D_UNLOCKED", true}}), true},
              {SavedText::Of({{"C_UNLOCKED", true},
                              {"D_UNLOCKED", true},
                              {"E_UNLOCKED", false},
                              {"F_UNLOCKED", 1},
                              {"G_UNLOCKED_X", true}}),
               false},
              {"not Base64!", false}};
  for (const auto& [ours, wins] : rows) {
    other.Put("cloudapp_settings", two);
    Service().conflicts = true;
    Cloud().Mirror(CloudDataType::AppSettings, ours);
    RunFrames();
    Cloud().cloudAppSettings->Reset();
    Cloud().DownloadCloudMobileSaveFileAppSettings();  // the next opening settles it
    RunFrames();
    EXPECT_EQ(other.Get("cloudapp_settings"), wins ? ours : two);
  }
}

TEST_F(CloudTest, InAConflictOfSlotsTheLongerPlayedOneWins) {
  // Ours with 50 seconds loses to the 100 of the other device, and with 200 it wins. The other
  // copy is put again in each round, because the last result lies in its place.
  for (const float played : {50.f, 200.f}) {
    other.Put(kSlot4, "theirs", 100);
    Service().conflicts = true;
    Cloud().cloudSaves[4]->Populate(0, played, 0);
    Send("ours");
    RunFrames();
    EXPECT_EQ(other.Get(kSlot4), played > 100 ? "ours" : "theirs");
  }
}

TEST_F(CloudTest, AFailedDownloadPlacesNothingAndLeavesTheFileFree) {
  other.Put("cloudsavegame_6.save", "theirs");
  for (const int framesUntilItFails : {0, 1}) {  // the opening, the reading
    Service().failure = StoreStatus::Success;
    Cloud().cloudSaves[6]->Reset();
    Cloud().DownloadCloudMobileSaveFileSlot(6);
    RunFrames(framesUntilItFails);
    Service().failure = StoreStatus::InternalError;
    RunFrames();
    EXPECT_FALSE(Local("savegame_6.save") || Cloud().mobileHelper->isProcessing(CloudDataType::Slot, 6));
  }
}

TEST_F(CloudTest, ACopyThatAFullDiskRefusedNeverReplacesANewerSave) {
  // A directory in the place of the .new file makes writing it fail, as a full disk would.
  // ReadNewest still has to give the downloaded text, although it could not be written there.
  const std::string slot = PersistentManager::GetSaveGameFile(7), blocked = slot + ".new";
  other.Put("cloudsavegame_7.save", "theirs");
  std::filesystem::create_directory(blocked);
  Cloud().cloudSaves[7]->Reset();
  Cloud().DownloadCloudMobileSaveFileSlot(7);
  RunFrames();
  EXPECT_EQ(FileTools::ReadNewest(slot), "theirs");
  std::filesystem::remove(blocked);
  Core::Persistence->SaveGame(7, true);
  FileTools::Finish(0);
  EXPECT_NE(Files::Read(slot), "theirs");
}

TEST_F(CloudTest, SwitchingItOffDeletesTheCopiesAndOnSendsThemAgain) {
  Send("before");
  RunFrames();
  // No frame runs between this request and the switch, so its upload is still open when the copies
  // are deleted; it must not leave a copy behind.
  Cloud().Mirror(CloudDataType::Slot, "under way", 5);
  EXPECT_FALSE(Cloud().Switch(false));
  // A text handed over while the cloud is off is not sent but kept, and goes up once it is on
  // again.
  Send("meanwhile");
  RunFrames();
  EXPECT_EQ(other.Get(kSlot4), "");
  EXPECT_EQ(other.Get("cloudsavegame_5.save"), "");
  Cloud().Initialize();
  EXPECT_FALSE(Cloud().cloudSaveEnabled) << "the next start remembers it";
  EXPECT_TRUE(Cloud().Switch(true));
  RunFrames();
  EXPECT_EQ(other.Get(kSlot4), "meanwhile");
}

}  // namespace
