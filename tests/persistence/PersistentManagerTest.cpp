// Saves and loads the running game in real files.
#include <sys/inotify.h>
#include <sys/resource.h>
#include <unistd.h>

#include <filesystem>
#include <nlohmann/json.hpp>

#include "GameTest.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "engine/files/Files.h"
#include "input/InputManager.h"
#include "levels/SpawnManager.h"
#include "map/NewMapManager.h"
#include "persistence/FileTools.h"
#include "persistence/LocalDataFile.h"
#include "persistence/PersistentObject.h"
#include "persistence/SavedText.h"
#include "player/Zerizazu.h"
#include "progression/PublicSlotData.h"
#include "world/interactables/PrieDieu.h"

namespace fs = std::filesystem;
using engine::Files;
using engine::Json;

namespace {

// Stands in a level and remembers whether it was lit, and where it was put.
class Candle : public PersistentObject {
  COMPONENT(Candle, PersistentObject)
  struct CandleData : PersistentData {
    DESCRIBED(CandleData, PersistentData)
    bool lit = false;
    glm::vec3 place{0};
    // The component leaves this empty. It gives the tests of the text form a list to read and to
    // share between records.
    std::vector<std::string> names;
  };
  bool lit = false;

  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string&, bool) override {
    auto data = CreatePersistentData<CandleData>();
    data->lit = lit;
    data->place = Host().LocalPosition();
    return data;
  }
  // The casts to a reference throw if the record is of another type, so a mix-up of ids shows as
  // an error and not as a candle with wrong values.
  void SetCurrentPersistentState(const PersistentData& data, bool, const std::string&) override {
    lit = dynamic_cast<const CandleData&>(data).lit;
    Host().SetLocalPosition(dynamic_cast<const CandleData&>(data).place);
  }
};
// The name in SAVED_AS becomes the "$type" in the files, and the fields are written in the order
// given here, after those of PersistentData. Changing either changes the text that
// TheTextFormIsExact expects.
DESCRIBE(Candle::CandleData, FIELDS(lit, place, names) SAVED_AS("Tools.Level.Candle+CandleData"))
DESCRIBE(Candle)

// Takes part, and writes down when it is asked.
class Participant : public PersistentInterface {
 public:
  Participant(std::string id, int order) : _id(std::move(id)), _order(order) {}
  // One list for all participants, since the order between them is what matters.
  static inline std::vector<std::string> asked;

  std::string GetPersistenID() const override { return _id; }
  int GetOrder() const override { return _order; }
  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string&, bool) override {
    asked.push_back("save " + _id);
    // Throws after the call is written down: a participant with an order above 5 counts as asked
    // but leaves no record.
    if (_order > 5) throw std::runtime_error("nothing to say");
    return std::make_unique<Candle::CandleData>(Named());
  }
  void SetCurrentPersistentState(const PersistentData&, bool, const std::string&) override {
    asked.push_back("load " + _id);
  }
  void ResetPersistence() override { asked.push_back("reset " + _id); }

 private:
  Candle::CandleData Named() const {
    Candle::CandleData data;
    data.UniqId = _id;
    return data;
  }
  const std::string _id;
  const int _order;
};

// Plays on slot 0 with files on the disk. The constructor deletes that slot's files and resets the
// game's data, so that nothing from the test before can be loaded or remembered, and then sends
// the automatic saves to the same slot.
class PersistentManagerTest : public GameTest {
 protected:
  static void SetUpTestSuite() {
    // The stub has a Candle but no UniqueId, so it can't be saved, and a test expects a line about
    // it in the log.
    AddLevel("D98Z01S02", R"({"candle": {"at": [3, 1], "Candle": {}, "UniqueId": {"uniqueId": "candle"}},
                              "stub": {"at": [4, 1], "Candle": {}},
                              "altar": {"like": "level/altar", "at": [-5, 0], "UniqueId": {"uniqueId": "altar"}}})");
    AddLevel("D01Z01S90");  // so that its zone is known
  }
  PersistentManagerTest() {
    saves.DeleteSaveGame(0);
    Core::Logic->ResetAllData();
    PersistentManager::SetAutomaticSlot(0);
  }
  ~PersistentManagerTest() override { PersistentManager::ResetAutomaticSlot(); }

  // The end of the level change isn't enough, as the input may still be blocked then.
  static bool Arrived() { return !Core::LevelManager->InsideChangeLevel && !Core::Input->InputBlocked(); }
  static Candle& FindCandle() { return *engine::Scene::FindAny<Candle>(); }
  // Takes the log away as it searches, so each call sees only the lines since the last one. Asking
  // twice about the same event would give false the second time.
  static bool WasLogged(std::string_view text) {
    return std::ranges::any_of(ContentFolder::TakeLog(),
                               [&](const std::string& line) { return line.find(text) != std::string::npos; });
  }

  PersistentManager& saves = *Core::Persistence;
  const std::string file = PersistentManager::GetSaveGameFile(0), backup = PersistentManager::GetSaveGameBackupFile(0);
};

TEST_F(PersistentManagerTest, AGameGoesOnWhereItWasSaved) {
  Enter("D98Z01S02");
  FindCandle().lit = true;
  FindCandle().Host().SetLocalPosition({3, 2.5f, 0});
  Core::Events->SetFlag("GATE_OPEN", true);
  Core::Logic->Zerizazu->Stats.Life.SetCurrent(35);
  Core::Logic->Zerizazu->Stats.Purge.SetCurrent(120.5f);
  ContentFolder::TakeLog();
  // Leaving also takes the candle's object away; on return its light can only come from the saved
  // record.
  Enter("D98Z01S01");  // which saves
  EXPECT_TRUE(WasLogged("Object stub has persistence and not UniqueId component"));
  EXPECT_EQ(Core::Logic->Zerizazu->Stats.Life.Current(), 35);
  Enter("D98Z01S02");
  EXPECT_TRUE(FindCandle().lit);
  // Makes the altar the place where the loaded game begins, which is why Zerizazu is expected at
  // its x of -5 below.
  engine::Scene::FindAny<PrieDieu>()->ShallowUse();

  Core::Logic->ResetAllData();  // all is forgotten, as if the program had ended
  // Without this check, a flag that had merely survived the reset would look like one that was
  // loaded.
  EXPECT_FALSE(Core::Events->GetFlag("GATE_OPEN"));
  ASSERT_TRUE(saves.LoadGame(0));
  // LoadGame returns before the level is there, so the scene can't be searched until the game has
  // run on.
  ASSERT_TRUE(RunUntil(Arrived));
  EXPECT_EQ(Core::LevelManager->GetCurrentLevelName(), "D98Z01S02");
  EXPECT_EQ(Core::Logic->Zerizazu->Position().x, Here({-5, 0}).x);
  EXPECT_TRUE(engine::Scene::FindAny<PrieDieu>()->Ligthed());
  EXPECT_TRUE(Core::Events->GetFlag("GATE_OPEN"));
  // 120.5 and 2.5 are exact in binary, so plain equality holds after the way through text.
  EXPECT_EQ(Core::Logic->Zerizazu->Stats.Purge.Current(), 120.5f);
  EXPECT_TRUE(FindCandle().lit);
  EXPECT_EQ(FindCandle().Host().LocalPosition().y, 2.5f);

  const auto shown = saves.GetSlotData(0);
  // Stops here if a part is missing, because the lines below go through these pointers.
  ASSERT_TRUE(shown && shown->persistence && shown->flags);
  EXPECT_EQ(shown->persistence->CurrentDomain + shown->persistence->CurrentZone, "D98Z01");
  EXPECT_FALSE(shown->persistence->Corrupted);
  EXPECT_TRUE(shown->persistence->HasBackup);
  EXPECT_FALSE(saves.GetSlotData(1));
}

TEST_F(PersistentManagerTest, EverybodyIsAskedInOrderAndOneThatFailsStopsNobody) {
  // Static because nothing takes them off the manager again, and it may ask them after this test
  // has ended.
  static Participant late("LATE", 10), first("FIRST", 2), second("SECOND", 2);
  // LATE is added first and asked last, since the order number decides. FIRST and SECOND both have
  // 2 and keep the order in which they were added. Adding FIRST again must not make it be asked
  // twice.
  for (Participant* one : {&late, &first, &second}) saves.AddPersistentManager(*one);
  saves.AddPersistentManager(first);
  // Hands out the list and leaves it empty, so that each check sees one operation. The bare call
  // below drops what adding them may have caused.
  const auto asked = [] { return std::exchange(Participant::asked, {}); };
  asked();
  saves.SaveGame(false);
  EXPECT_EQ(asked(), (std::vector<std::string>{"save FIRST", "save SECOND", "save LATE"}));
  EXPECT_TRUE(WasLogged("error item.GetCurrentPersistentState: nothing to say"));
  EXPECT_TRUE(saves.LoadGameWithOutRespawn(0));
  // Everybody is reset before anybody is loaded. LATE is reset too, but it isn't loaded, as its
  // failed save left no record.
  EXPECT_EQ(asked(),
            (std::vector<std::string>{"reset FIRST", "reset SECOND", "reset LATE", "load FIRST", "load SECOND"}));
}

TEST_F(PersistentManagerTest, TheBackupStandsInForABrokenFile) {
  Core::Events->SetFlag("GATE_OPEN", true);
  saves.SaveGame(true);
  ASSERT_TRUE(saves.LoadGameWithOutRespawn(0));  // which makes the backup
  // The full text is kept, because the repaired file has to match it to the last byte.
  const std::string whole = Files::Read(file).value();
  // Both can be read as text and still are no saved game: one has none of the expected parts, the
  // other a record of a type that doesn't exist.
  const std::string foreign = SavedText::Of({{"player", "somebody"}});
  const std::string ofNobody = SavedText::Of({{"commonElements", {{"ID", {{"$type", "Nobody"}}}}}});
  // The two cuts break different things. 400 characters are whole Base64 groups of four, so only
  // the JSON inside is torn; 401 leave a broken group as well.
  for (const std::string& broken : {whole.substr(0, 400), whole.substr(0, 401), std::string(), foreign, ofNobody}) {
    Files::Write(file, broken);
    EXPECT_TRUE(saves.GetSlotData(0)->persistence->Corrupted);
    // Cleared each time, so that only the backup can bring it back.
    Core::Events->SetFlag("GATE_OPEN", false);
    EXPECT_TRUE(saves.LoadGameWithOutRespawn(0));
    EXPECT_TRUE(Core::Events->GetFlag("GATE_OPEN"));
    EXPECT_EQ(Files::Read(file), whole);
  }

  fs::remove(file);  // the backup alone will do
  EXPECT_TRUE(saves.LoadGameWithOutRespawn(0));
  EXPECT_EQ(Files::Read(file), whole);

  Files::Write(file, "torn");
  Files::Write(backup, "torn, too");
  // With both files broken, there is nothing left to load.
  EXPECT_FALSE(saves.LoadGame(0));
  saves.SaveGame(true);  // must not take the place of what somebody may still repair
  EXPECT_EQ(Files::Read(file), "torn");
}

TEST_F(PersistentManagerTest, ASlotWithoutACheckpointIsGoodInAKnownZone) {
  // D01 is known through the level that the suite added, while D96 has none. The slot is then
  // reported as corrupted, although loading it without a respawn still works.
  for (const auto& [district, corrupted] : {std::pair("D01", false), {"D96", true}}) {
    Core::NewMapManager->CurrentSafeScene = {district, "Z01", "S01"};
    saves.SaveGame(true);
    EXPECT_EQ(saves.GetSlotData(0)->persistence->Corrupted, corrupted) << district;
    EXPECT_TRUE(saves.LoadGameWithOutRespawn(0));
  }
}

TEST_F(PersistentManagerTest, ADeletionThatIsCutShortLeavesNoOlderGame) {
  saves.SaveGame(true);
  ASSERT_TRUE(saves.BackupSlot(0));
  // Without IN_NONBLOCK, read would wait forever if nothing were deleted.
  const int watch = inotify_init1(IN_NONBLOCK);
  inotify_add_watch(watch, fs::path(file).parent_path().c_str(), IN_DELETE);
  EXPECT_TRUE(saves.DeleteSaveGame(0));
  // The events are read through a cast, so the buffer needs their alignment.
  alignas(inotify_event) char events[4096] = {};
  ASSERT_GT(read(watch, events, sizeof events), 0);
  close(watch);
  // Events arrive in order, so the first one names the file that went first. It has to be the
  // backup: were the save deleted first and the program stopped there, the backup would stand in
  // for it and bring the deleted game back.
  EXPECT_EQ(reinterpret_cast<const inotify_event*>(events)->name, fs::path(backup).filename().string());
}

TEST_F(PersistentManagerTest, AFullDiskLeavesTheLastSave) {
  saves.SaveGame(true);
  const std::string before = Files::Read(file).value();
  Core::Events->SetFlag("GATE_OPEN", true);
  // Writes to /dev/full fail as on a full disk. The link catches the save because it is first
  // written under this name, and only a complete one takes the place of the old file.
  fs::create_symlink("/dev/full", file + ".new");
  saves.SaveGame(true);
  EXPECT_TRUE(WasLogged("*** CAN'T SAVE FILE " + file));
  EXPECT_EQ(Files::Read(file), before);
  // The flag isn't in the file, so loading the slot in play has to know it from memory.
  ASSERT_TRUE(saves.LoadGameWithOutRespawn(PersistentManager::GetAutomaticSlot()));
  EXPECT_TRUE(Core::Events->GetFlag("GATE_OPEN")) << "this run still knows what it could not write";
  fs::remove(file + ".new");
  saves.SaveGame(true);
  // The link is gone and the save succeeds; the file differs because it now has the flag.
  EXPECT_NE(Files::Read(file), before);
}

TEST_F(PersistentManagerTest, ABusyFileIsWrittenAFrameLater) {
  const std::string busy = PersistentManager::GetPathAppSettings("busy");
  rlimit usual;
  getrlimit(RLIMIT_NOFILE, &usual);
  // With a soft limit of 0 no file can be opened. The hard limit stays as it was, or the usual one
  // could not be set again afterwards.
  const rlimit none{0, usual.rlim_max};
  setrlimit(RLIMIT_NOFILE, &none);
  FileTools::SaveSecure(busy, "first");
  // Replaces the text that is still waiting, so only the later one may reach the disk.
  FileTools::SaveSecure(busy, "second");
  // Set back before the frames run, since the postponed write needs to open its file.
  setrlimit(RLIMIT_NOFILE, &usual);
  EXPECT_FALSE(fs::exists(busy));
  RunFrames(2);
  EXPECT_EQ(Files::Read(busy), "second");
}

TEST_F(PersistentManagerTest, NothingIsSavedWhileTheLevelChanges) {
  Core::LevelManager->ChangeLevel("D98Z01S02");
  // One frame is enough for the change to be under way and too few for it to be over.
  RunFrames(1);
  ContentFolder::TakeLog();
  saves.SaveGame(true);
  EXPECT_TRUE(WasLogged("*** SAVEERROR 1."));
  ASSERT_TRUE(RunUntil(Arrived));
  saves.SaveGame(true);
  EXPECT_FALSE(WasLogged("*** SAVEERROR"));
}

TEST_F(PersistentManagerTest, EveryRecordHasANameOfItsOwnInFiles) {
  // Goes through the registered classes, so a new kind of record is checked without being listed
  // here. A "::" shows that the C++ name would go into the files, and renaming the class would
  // then make older ones unreadable.
  for (const engine::ClassInfo* type : engine::ClassInfo::All()) {
    if (!type->Is(PersistentData::StaticClass())) continue;
    EXPECT_EQ(type->savedName.find("::"), std::string::npos) << type->name << " lacks SAVED_AS";
  }
}

TEST_F(PersistentManagerTest, SettingsAreReadOrSaidToBeBroken) {
  struct Case {
    std::optional<std::string> text;
    std::string logged;
  };
  const std::string path = PersistentManager::GetPathAppSettings(PersistentManager::APP_SETTINGS_PATH);
  // The first case has no text and writes nothing, so no file may be left from before.
  std::filesystem::remove(path);
  // Four ways to fail, each with its own message: no file, an empty one, one that isn't Base64,
  // and good Base64 around JSON that breaks off.
  for (const Case& one : {Case{{}, "does not exists!"}, Case{"", "is empty."}, Case{"{}", "Error while loading"},
                          Case{SavedText::ToBase64("{\"a\":"), "Parsing error: "}}) {
    if (one.text) Files::Write(path, *one.text);
    EXPECT_FALSE(PersistentManager::ReadAppSettings(path).is_object());
    EXPECT_TRUE(WasLogged(one.logged)) << one.logged;
  }
  Files::Write(path, SavedText::Of({{"main_menu_background", 2}}));
  EXPECT_EQ(PersistentManager::ReadAppSettings(path)["main_menu_background"], 2);
}

TEST_F(PersistentManagerTest, OddFlagsAreSavedAndANumberThatIsNotFiniteIsRefused) {
  // A quote, a backslash, a line break and a control character, which JSON can only hold escaped.
  const std::string odd = "A\"B\\C\n\x01";
  Core::Events->SetFlag(odd, true);
  saves.SaveGame(true);
  // JSON has no form for NaN, so this save has to be refused. The load below shows that the file
  // from the save before is still good.
  saves.TimeStored = NAN;
  saves.SaveGame(true);
  EXPECT_TRUE(WasLogged("** SaveGame error: "));
  ASSERT_TRUE(saves.LoadGameWithOutRespawn(0));
  EXPECT_TRUE(Core::Events->GetFlag(odd));
}

struct Scores : ILocalData {
  DESCRIBED(Scores, ILocalData)
  std::map<std::string, int> best;
  std::string GetFileName() const override { return "Scores.config"; }
  void Clean() override { best.clear(); }
};
DESCRIBE(Scores, FIELDS(best) SAVED_AS("Tests.Scores"))

TEST_F(PersistentManagerTest, LocalDataComesBackWholeOrNotAtAll) {
  Scores written, read;
  // The constructor already loads what is on the disk, as the reader below relies on, so the
  // scores are set after it.
  LocalDataFile writer(written);
  written.best = {{"A", 3}};
  EXPECT_TRUE(writer.SaveData());
  LocalDataFile reader(read);
  EXPECT_EQ(read.best, written.best);
  // In the first text A is good and B is not a number. Keeping A alone would leave half a record,
  // so the data has to end up empty.
  for (const char* damaged : {R"({"$type": "Tests.Scores", "best": {"A": 3, "B": "x"}})", R"({"$type": "Nobody"})"}) {
    Files::Write(reader.GetSaveGameFile(), SavedText::ToBase64(damaged));
    EXPECT_FALSE(reader.LoadData());
    EXPECT_TRUE(read.best.empty());
    EXPECT_TRUE(WasLogged("** Loading file deserialization error: "));
  }
}

TEST(SavedTextTest, TheTextFormIsExact) {
  Candle::CandleData data;
  data.UniqId = "caf\u00e9\t\"";
  data.place = {2, 0.1f, -1230.4f};
  // Text in a value is escaped outside ASCII, while a key keeps its letter. Floats show a decimal
  // point even when whole, 2.0, and no more digits than needed, 0.1; integers such as 2 stay bare.
  EXPECT_EQ(
      SavedText::Print({{"\u00e9", SavedText::Write(data)}, {"none", Json::object()}, {"whole", 2}}),
      "{\"\u00e9\":{\"$type\":\"Tools.Level.Candle+CandleData\",\"debugName\":\"Manager\","
      "\"UniqId\":\"caf\\u00e9\\t\\\"\",\"lit\":false,\"place\":{\"x\":2.0,\"y\":0.1,\"z\":-1230.4},\"names\":[]},"
      "\"none\":{},\"whole\":2}");
  // One byte left over gives two signs of padding, two bytes give one. The byte 0xff checks that
  // characters are taken as unsigned.
  for (const auto& [bytes, text] :
       {std::pair{"", ""}, {"a", "YQ=="}, {"ab", "YWI="}, {"abc", "YWJj"}, {"\xff", "/w=="}}) {
    EXPECT_EQ(SavedText::ToBase64(bytes), text);
    EXPECT_EQ(SavedText::FromBase64(text), bytes);
  }
}

// Shared objects, odd escapes, keys that this version doesn't know, and missing ones.
TEST(SavedTextTest, ReadsWhatOtherVersionsWrote) {
  SnapShot saved;
  // B has no place and a null UniqId, so it is found by its key alone, and its names are those of
  // A, through "$ref". The field "colour" is passed over. \a and \0 are escapes that standard JSON
  // doesn't have.
  saved.Read(SavedText::Parse(R"({"commonElements": {
      "A": {"$type": "Tools.Level.Candle+CandleData", "UniqId": "A", "place": {"x": 1, "y": 2.5, "z": 0.0},
            "names": {"$id": "4", "$content": ["bell\a", "nil\0"]}, "colour": "red"},
      "B": {"$type": "Tools.Level.Candle+CandleData", "UniqId": null, "lit": true, "names": {"$ref": "4"}}},
    "sceneElements": {}})"),
             "old.save");
  const auto a = saved.Find<Candle::CandleData>("A"), b = saved.Find<Candle::CandleData>("B");
  ASSERT_TRUE(a && b);
  EXPECT_EQ(a->place, glm::vec3(1, 2.5f, 0));
  // The length is given because the string ends in a zero character, which would otherwise be cut
  // off.
  EXPECT_EQ(a->names, (std::vector<std::string>{"bell\a", std::string("nil\0", 4)}));
  EXPECT_EQ(b->names, a->names);
  EXPECT_TRUE(b->lit);
}

// Each "$ref" reads its object anew: a file of some kilobytes could hold up the menu for minutes.
TEST(SavedTextTest, AShortFileThatHoldsTooMuchIsRefused) {
  const Json candle = {{"$type", "Tools.Level.Candle+CandleData"}};
  // Adds 3000 fields that no record has: nothing of them is kept, but reading past them takes
  // time.
  const auto large = [](Json object) {
    for (int i = 0; i < 3000; i++) object["unknown" + std::to_string(i)] = 0;
    return object;
  };
  Json shared = large(candle), names = candle, namesOnce = candle;
  shared["$id"] = 7;
  names["names"] = {{"$ref", 7}};
  // Hides the cost one level deeper: the list with the id 7 holds a large object that is itself
  // only a reference to the string with the id 8.
  namesOnce["names"] = {{"$id", 7}, {"$content", {{{"$id", 8}, {"$content", "Ana"}}, large({{"$ref", 8}})}}};
  const std::pair<Json, Json> cases[] = {
      {shared, {{"$ref", 7}}}, {{{"$id", 7}, {"$content", large(candle)}}, {{"$ref", 7}}}, {namesOnce, names}};
  for (const auto& [first, other] : cases) {
    Json records = {{"R0", first}};
    // R0 defines the shared object and the other 2999 refer to it. Read anew each time, its 3000
    // fields would make about nine million steps, from a file with only some thousand entries.
    for (int i = 1; i < 3000; i++) records["R" + std::to_string(i)] = other;
    SnapShot saved;
    EXPECT_THROW(saved.Read({{"commonElements", records}, {"sceneElements", Json::object()}}, "made.save"),
                 std::runtime_error)
        << first.dump().substr(0, 60);
  }
}

}  // namespace
