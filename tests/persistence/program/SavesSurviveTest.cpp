// Starts the whole game, with the shipped world but no window, in child processes: they are killed, get a failing disk,
// or find damaged files in the data folder. This process itself never runs a frame.
#include <gtest/gtest.h>
#include <sys/mman.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <nlohmann/json.hpp>
#include <set>

#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "engine/app/Application.h"
#include "engine/content/Scenes.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Frame.h"
#include "input/InputManager.h"
#include "inventory/InventoryManager.h"
#include "levels/SpawnManager.h"
#include "map/NewMapManager.h"
#include "persistence/PersistentManager.h"
#include "persistence/SavedText.h"
#include "player/Zerizazu.h"
#include "progression/AchievementsManager.h"
#include "progression/GuiltManager.h"
#include "progression/PenitenceManager.h"
#include "progression/TutorialManager.h"
#include "world/interactables/PrieDieu.h"

namespace {
namespace fs = std::filesystem;
using engine::Files;
using engine::Json;

constexpr const char* kLevel = "D01Z01S01";

// What a run tells the test. The player's tears number the saves.
struct Report {
  bool loaded = false, inControl = false;
  int tears = 0;
};
// The memory is shared and mapped before the first fork, so what a child writes stays readable
// here even after it was killed. An ordinary variable would change in the child's copy alone.
// Report must therefore hold plain values, no strings.
Report& report =
    *static_cast<Report*>(mmap(nullptr, sizeof(Report), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));

// The order counts: the managers are not touched until Core is ready, and the level is not asked
// about before there is a player.
bool InControl() {
  return Core::ready && Core::Logic->Zerizazu && !Core::LevelManager->InsideChangeLevel && !Core::Input->InputBlocked();
}

void RunUntilInControl() {
  for (int frame = 0; !InControl(); ++frame) {
    if (frame > 600) _exit(1);
    engine::Frame::Run();
  }
}

void SaveWithTears(int tears) {
  Core::Logic->Zerizazu->Stats.Purge.SetCurrent(float(tears));
  Core::Persistence->SaveGame(0, true);
}

// The program opens a level, loads slot 0, does the deed once the player has control, and ends. Answers its status.
int Play(void (*deed)() = nullptr) {
  // Cleared before the fork, or a child that dies early would leave the results of the run before.
  report = {};
  std::fflush(nullptr);
  if (const pid_t child = fork()) {
    // The raw status of waitpid: 0 stands for an exit with code 0, and a kill by a signal is read
    // with WIFSIGNALED.
    int status = 0;
    waitpid(child, &status, 0);
    return status;
  }
  engine::ListenToLog([](const engine::LogMessage&) {});
  alarm(120);  // a hang fails the test
  engine::Scenes::Load(kLevel + std::string("_LOGIC"));
  RunUntilInControl();
  Core::TutorialManager->TutorialsEnabled = false;
  report.loaded = Core::Persistence->LoadGame(0);
  RunUntilInControl();
  // The report is filled before the deed, so it is complete even if the deed gets the child
  // killed.
  report.tears = int(Core::Logic->Zerizazu->Stats.Purge.Current());
  report.inControl = !Core::Logic->Zerizazu->Status.Dead;
  if (deed) deed();
  _exit(0);
}

class SavesSurviveTest : public testing::Test {
 protected:
  static std::string Slot() { return PersistentManager::GetSaveGameFile(0); }
  static std::string Backup() { return PersistentManager::GetSaveGameBackupFile(0); }

  // The slot holds save 2 of a game with something in every record, and its backup save 1.
  static void SetUpTestSuite() {
    // Play takes a plain function pointer, so no deed can capture; what a deed needs is static or
    // global and reaches the child as a copy through fork.
    Play([] {
      Core::SpawnManager->SetInitialSpawn(kLevel);
      Core::InventoryManager->AddRosaryBead("RB01");
      Core::InventoryManager->SetRosaryBeadInSlot(0, "RB01");
      Core::PenitenceManager->ActivatePE01();
      Core::GuiltManager->AddDrop();
      SaveWithTears(1);
      Core::Persistence->BackupSlot(0);
      SaveWithTears(2);
    });
    goodSlot = Files::Read(Slot()).value_or("");
    goodBackup = Files::Read(Backup()).value_or("");
  }
  SavesSurviveTest() { PutBack(); }
  // The default is read at the moment of the call, so it is the slot that SetUpTestSuite filled
  // in. The whole data folder goes, with anything a child has left there.
  static void PutBack(const std::string& slot = goodSlot) {
    fs::remove_all(Files::Folder());
    Files::Write(Slot(), slot);
    Files::Write(Backup(), goodBackup);
  }
  // The number tells where the game came from: 2 is the slot as set up, 1 its backup, 3 a save
  // made by the test.
  static void ExpectGoesOnFrom(int save) {
    EXPECT_EQ(Play(), 0);
    EXPECT_TRUE(report.loaded && report.inControl);
    EXPECT_EQ(report.tears, save);
  }

  static inline std::string goodSlot, goodBackup;
};

TEST_F(SavesSurviveTest, AWornBeadCountsOnceAfterARestart) {
  // The bead adds 2 to the strength. If loading had counted it twice, taking it out would leave
  // the strength above its base or drop it by 4. The penitence of the set-up is ended first,
  // because the last comparison wants no other bonus left.
  const int status = Play([] {
    Core::PenitenceManager->DeactivateCurrentPenitence();
    const auto& strength = Core::Logic->Zerizazu->Stats.Strength;
    const float worn = strength.Final();
    Core::InventoryManager->SetInSlot(ItemType::Bead, 0, nullptr);
    _exit(worn == strength.Final() + 2 && strength.Final() == strength.Base ? 0 : 1);
  });
  EXPECT_EQ(status, 0);
}

TEST_F(SavesSurviveTest, BeingKilledWhileSaving) {
  static int microseconds;
  for (const int delay : {300, 7'000, 21'000, 55'000}) {
    microseconds = delay;
    const int status = Play([] {
      ualarm(useconds_t(microseconds), 0);
      // The count goes up after the save has returned, so report.tears is the last finished save.
      // If the alarm strikes at 7, the file may hold 7 or already 8, and both are accepted;
      // another number, or a slot that does not load, means that a save was lost or torn.
      for (;; ++report.tears) SaveWithTears(report.tears + 1);
    });
    ASSERT_TRUE(WIFSIGNALED(status) && report.loaded);
    const int finished = report.tears;
    ASSERT_EQ(Play(), 0);
    EXPECT_TRUE(report.tears == finished || report.tears == finished + 1) << report.tears << " after " << finished;
  }
}

TEST_F(SavesSurviveTest, ADiskThatFillsUpHalfwayThroughTheFile) {
  Play([] {
    std::signal(SIGXFSZ, SIG_IGN);
    // Writing past half the slot's size now fails. Such a write also raises SIGXFSZ, which would
    // end the child if it were not ignored. The limit holds for the child alone.
    const rlimit room{goodSlot.size() / 2, goodSlot.size() / 2};
    setrlimit(RLIMIT_FSIZE, &room);
    SaveWithTears(3);
    Core::Persistence->BackupSlot(0);
  });
  EXPECT_EQ(Files::Read(Backup()), goodSlot);
  ExpectGoesOnFrom(2);
}

TEST_F(SavesSurviveTest, AReadErrorChangesNoFile) {
  fs::remove(Slot());
  fs::create_symlink("/proc/self/mem", Slot());  // it opens, and reading it fails
  EXPECT_EQ(Play([] { Core::Persistence->SaveGame(true); }), 0);
  EXPECT_FALSE(report.loaded);
  EXPECT_TRUE(fs::is_symlink(Slot()));
  EXPECT_EQ(Files::Read(Backup()), goodBackup);
}

TEST_F(SavesSurviveTest, ADamagedSlotGoesOnFromItsBackupAndIsKept) {
  // Half the text, rounded down to a multiple of 4 because Base64 goes in groups of four: 1004
  // characters give 125 * 4 = 500. The rest still decodes, so the loss shows up in the JSON.
  const std::string damaged = goodSlot.substr(0, goodSlot.size() / 8 * 4);
  PutBack(damaged);
  ExpectGoesOnFrom(1);
  EXPECT_EQ(Files::Read(Backup()), goodBackup);
  EXPECT_EQ(Files::Read(Slot() + "_damaged"), damaged);

  std::string altered = *SavedText::FromBase64(goodSlot);  // still a game that could be played
  const size_t tears = altered.find("\"Purge\":2");
  ASSERT_NE(tears, altered.npos);
  // The name with its quotes and colon is 8 characters long, so this is the digit: save 2 turns
  // into 3. The text stays valid, and the checksum has to give it away.
  altered[tears + 8] = '3';
  PutBack(SavedText::ToBase64(altered));
  ExpectGoesOnFrom(1);
}

TEST_F(SavesSurviveTest, ASaveThatABusyDiskHoldsUpIsWrittenBeforeTheProgramEnds) {
  EXPECT_EQ(Play([] {
              Core::Persistence->SaveBeforeLeaving();  // the sanitizer checks each type once, which opens a file
              rlimit files;
              getrlimit(RLIMIT_NOFILE, &files);
              // With a soft limit of 0 no further file can be opened. The hard limit stays, or the
              // soft one could not be raised again below.
              const rlimit none{0, files.rlim_max};
              setrlimit(RLIMIT_NOFILE, &none);
              Core::Logic->Zerizazu->Stats.Purge.SetCurrent(3);
              // It must admit that save 3 is not written yet; EndWorld has to write it once files
              // can be opened again.
              if (Core::Persistence->SaveBeforeLeaving()) _exit(2);
              setrlimit(RLIMIT_NOFILE, &files);
              engine::Application::EndWorld();
            }),
            0);
  ExpectGoesOnFrom(3);
}

// A slot to be changed, as an earlier version could have written it.
static Json WithoutChecksum(const std::string& slot) {
  Json json = SavedText::Parse(*SavedText::FromBase64(slot));
  // With the checksum left in, a changed slot would be refused for that alone, and the checks of
  // the single values would not be tested.
  json.erase("checksum");
  return json;
}

// Every value of the slot in turn becomes something else. Loading must then go on from the backup and leave it alone.
TEST_F(SavesSurviveTest, NoValueOfTheWrongKindIsTakenForGood) {
  const int status = Play([] {
    const Json good = WithoutChecksum(goodSlot);
    const auto expectRefused = [](const Json& damaged, const std::string& what) {
      Files::Write(Slot(), SavedText::Of(damaged));
      SnapShot snapshot;
      if (!Core::Persistence->LoadGameSnapShot(0, snapshot)) return;
      std::fprintf(stderr, "accepted: %s\n", what.c_str());
      _exit(2);
    };
    const auto with = [&](const std::string& path, const Json& value) {
      Json damaged = good;
      damaged[Json::json_pointer(path)] = value;
      expectRefused(damaged, path + " = " + value.dump());
    };

    std::set<std::string> tried;  // one value of each name is enough
    const Json values = good.flatten();
    for (const auto& [path, value] : values.items()) {
      const std::string name = path.substr(path.rfind('/') + 1);
      // Below these paths the member names are keys of which there can be many alike, so one for
      // each parent is tried: .../permanetBonus/Life is noted as .../permanetBonus.
      const bool anyKey =
          path.find("/flags") != path.npos || path.find("/perman") != path.npos || path.find("/Skills/") != path.npos;
      if (name == "Image" || name == "$id" || !tried.insert(anyKey ? path.substr(0, path.rfind('/')) : name).second)
        continue;
      with(path, value.is_string() ? Json(7) : value.is_number() ? Json(1e30) : Json("yes"));
    }
    const std::string common = "/commonElements/";
    for (const char* level : {"D1", "D99Z99S99", "MainMenu"})
      with(common + "ID_CHECKPOINT_MANAGER/activePrieDieuScene", level);
    with(common + "ID_STATS/permanetBonus/Life", -500.0);
    with(common + "ID_STATS/permanetBonus/Luck", 1.0);
    with(common + "ID_GAMEMMODE/gameMode", "NO_GAME");
    with(common + "ID_INVENTORY/ownBeads", "RB01");
    with(common + "ID_INVENTORY/$type", good["commonElements"]["ID_ALMS"]["$type"]);
    with(common + "ID_INVENTORY/$type", "Zerizazu");
    with("/sceneElements", Json::array());
    with("/commonElements", Json::object());

    Json poorer = good;  // only the backup shows that this record is missing
    poorer["commonElements"].erase("ID_SKILLS");
    Files::Write(Slot(), SavedText::Of(poorer));
    Files::Write(Backup(), goodBackup);
    Core::Persistence->LoadGameWithOutRespawn(0);
  });
  EXPECT_EQ(status, 0);
  EXPECT_EQ(Files::Read(Slot()), goodBackup);
}

TEST_F(SavesSurviveTest, OddButPossibleValuesLeaveThePlayerInControl) {
  Json slot = WithoutChecksum(goodSlot);
  Json& records = slot["commonElements"];
  records["ID_STATS"]["currentValues"].update({{"Life", -5.0}, {"Flask", 1e9}, {"Fervour", -1e9}});
  records["ID_STATS"]["permanetBonus"]["Flask"] = -1.0;  // one was given away
  records["ID_ALMS"]["tears"] = -1'000'000'000;
  records["ID_GUILT"]["guiltDrops"][0].update({{"scene", kLevel}, {"position", {{"x", 1e9}, {"y", -1e9}}}});
  records["ID_CHECKPOINT_MANAGER"]["activePrieDieuId"] = "gone";
  slot["addedLater"] = records["ID_STATS"]["addedLater"] = 1;  // a newer version's members
  PutBack(SavedText::Of(slot));
  // 2 shows that the slot itself was accepted; falling back to the backup would give 1.
  ExpectGoesOnFrom(2);
}

TEST_F(SavesSurviveTest, ANewGameFindsNothingOfTheLastOneInItsLevels) {
  EXPECT_EQ(Play([] {
              for (PrieDieu* altar : engine::Scene::FindAll<PrieDieu>()) altar->SetLigthed(true);
              Core::NewMapManager->RevealAllMap();
              Core::LevelManager->ChangeLevel("D01Z01S02");  // the first level stays in memory
              RunUntilInControl();
              // The reset has to reach the lit altars of the first level too, although that level
              // is not the current one.
              Core::Logic->ResetAllData();
              if (!Core::NewMapManager->GetAllRevealedCells().empty()) _exit(2);
              Core::LevelManager->ChangeLevel(kLevel);
              RunUntilInControl();
              if (engine::Scene::FindAny<PrieDieu>()->Ligthed()) _exit(3);
            }),
            0);
}

TEST_F(SavesSurviveTest, RubbishInEveryOtherFileStopsNothing) {
  // So many open brackets would exhaust the stack of a parser that calls itself for each level.
  const std::string deep = std::string(300'000, '[') + std::string(300'000, ']');
  for (const std::string& rubbish : {"{\"a\":" + deep + ",\"b\":1,\"c\":2}",
                                     std::string("{\"masterVolume\":1e300,\"a\xff"), std::string("[1e18, null]")}) {
    PutBack();
    for (const char* plain :
         {"/preferences.json", "/remote.json", "/Savegames/options_settings.json", "/Savegames/rendermodes.conf"})
      Files::Write(Files::Folder() + plain, rubbish);
    // Encoded properly, so that decoding succeeds and the rubbish reaches the parser.
    for (const char* encoded : {"app_settings", "local_achievements.data", "savegame_0.save_backup", "savegame_1.save"})
      Files::Write(PersistentManager::GetPathAppSettings(encoded), SavedText::ToBase64(rubbish));
    EXPECT_EQ(Play([] {
                engine::Preferences::Set("volume", 1);
                Core::AchievementsManager->GrantAchievement("AC01");
                PersistentManager::WriteAppSettings({{"bossrush_unlocked", true}});
              }),
              0);
    EXPECT_TRUE(report.loaded && report.inControl && report.tears == 2);
    EXPECT_EQ(Files::Read(Backup()), goodSlot);
  }
}

}  // namespace
