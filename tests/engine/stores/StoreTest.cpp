/*
 * Tries out a LocalStore by making requests whose callbacks lead back into the fixture, which
 * keeps the latest status, the number of answers and the result. Open, Commit and Data make one
 * request, run one frame to get its answer, and return what the callback kept. They share the
 * field game, so Data reads whichever game was opened or committed last, even if another store
 * gave it.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "engine/scene/Frame.h"
#include "engine/stores/LocalStore.h"

using namespace engine;
namespace fs = std::filesystem;

class StoreTest : public testing::Test, public Referable {
 public:
  // The folder is emptied before a test as well as after it, because a run that broke off may have
  // left saved games there.
  StoreTest() { fs::remove_all(folder); }
  ~StoreTest() override { fs::remove_all(folder); }

  void Answered(StoreStatus answer) { status = answer, ++answers; }
  void Opened(StoreStatus answer, const SavedGame& opened) { game = opened, Answered(answer); }
  void Read(StoreStatus answer, const std::string& text) { data = text, Answered(answer); }
  void Listed(StoreStatus answer, const std::vector<SavedGame>& games) { count = games.size(), Answered(answer); }
  void Unlocked(StoreStatus answer, const Store::Achievements& known) { achievements = known, Answered(answer); }
  // The conflict shows the text saved first as the original and the later one as unmerged.
  // Choosing the unmerged one goes against the rule of longest play, so the result can only come
  // from this decision.
  void PreferUnmerged(SavedGameConflict& conflict) {
    EXPECT_EQ(conflict.originalData + '/' + conflict.unmergedData, "long/short");
    conflict.Choose(*conflict.unmerged);
  }

  // Each gives an answer in the next frame.
  SavedGame Open(Store& store, Callback<SavedGameConflict&> decide = {}) {
    store.Open("slot", decide, {this, &StoreTest::Opened});
    Frame::Run();
    return game;
  }
  SavedGame Commit(Store& store, const SavedGame& to, std::string text, double seconds) {
    store.Commit(to, std::move(text), {seconds, {}, {}}, {this, &StoreTest::Opened});
    Frame::Run();
    return game;
  }
  std::string Data(Store& store) {
    store.Read(game, {this, &StoreTest::Read});
    Frame::Run();
    return data;
  }

  const std::string folder = testing::TempDir() + "store";
  StoreStatus status = StoreStatus::Success;
  int answers = 0;
  size_t count = 0;
  SavedGame game;
  std::string data;
  Store::Achievements achievements;
};

TEST_F(StoreTest, SwitchedOffItAnswersNotAvailableAndDoesNothingElse) {
  LocalStore store;
  const auto expectRefusal = [&](const char* request) {
    EXPECT_EQ(answers, 0) << request << ": answers come in a later frame";
    Frame::Run();
    EXPECT_EQ(answers, 1) << request;
    EXPECT_EQ(status, StoreStatus::NotAvailable) << request;
    // Resetting the status makes the next refusal prove itself; otherwise the NotAvailable of the
    // request before would still be standing here.
    answers = 0, status = StoreStatus::Success;
  };
  store.SignIn({this, &StoreTest::Answered}), expectRefusal("sign in");
  store.Open("slot", {this, &StoreTest::Opened}), expectRefusal("open");
  store.Commit(game, "text", {}, {this, &StoreTest::Opened}), expectRefusal("commit");
  store.Read(game, {this, &StoreTest::Read}), expectRefusal("read");
  store.List({this, &StoreTest::Listed}), expectRefusal("list");
  store.Unlock("AC01", {this, &StoreTest::Answered}), expectRefusal("unlock");
  store.Increment("AC01", 5, {this, &StoreTest::Answered}), expectRefusal("increment");
  store.ListAchievements({this, &StoreTest::Unlocked}), expectRefusal("achievements");
  EXPECT_FALSE(store.SignedIn());
  for (const char* file : {"/slot.game", "/slot.unmerged", "/achievements.json"})
    EXPECT_FALSE(fs::exists(file)) << file;
}

TEST_F(StoreTest, SavedGamesAndAchievementsAreKept) {
  {
    // This store is gone at the end of the block, so the second one can know the game and the
    // achievements only from the folder.
    LocalStore store(folder);
    Open(store);
    EXPECT_EQ(status, StoreStatus::AuthenticationError);
    store.SignIn({this, &StoreTest::Answered});
    // The inner Open runs its frame before Commit is called. It needs no frame after SignIn:
    // signing in already counts for the next request, before its own answer is in.
    Commit(store, Open(store), "line one\nline two", 90);
    store.Increment("AC03", 14, {this, &StoreTest::Answered});
    store.Unlock("AC01", {this, &StoreTest::Answered});
    // Three requests are answered in the same frame and status keeps the last answer, so the bad
    // name has to come last.
    store.Open("../slot", {this, &StoreTest::Opened});
    Frame::Run();
    EXPECT_EQ(status, StoreStatus::BadInputError);
  }
  LocalStore store(folder);
  store.SignIn({this, &StoreTest::Answered});
  EXPECT_EQ(Open(store).secondsPlayed, 90);
  EXPECT_EQ(Data(store), "line one\nline two");
  store.ListAchievements({this, &StoreTest::Unlocked});
  Frame::Run();
  EXPECT_TRUE(achievements["AC01"].unlocked);
  EXPECT_EQ(achievements["AC03"].steps, 14);
  EXPECT_FALSE(achievements["AC03"].unlocked);

  store.Delete(game);
  store.List({this, &StoreTest::Listed});
  Frame::Run();
  EXPECT_EQ(status, StoreStatus::Success);
  EXPECT_EQ(count, 0u);
}

TEST_F(StoreTest, TwoDevicesThatSaveTheSameGameMakeAConflict) {
  LocalStore phone(folder), pad(folder);
  phone.SignIn({this, &StoreTest::Answered});
  pad.SignIn({this, &StoreTest::Answered});
  // Both open the game before either commits. The pad's commit then builds on a state that the
  // phone has already replaced, and that makes the conflict.
  const SavedGame onPhone = Open(phone), onPad = Open(pad);
  Commit(phone, onPhone, "long", 200);
  Commit(pad, onPad, "short", 100);
  EXPECT_EQ(Data(phone), "long");
  EXPECT_EQ(Open(phone, {this, &StoreTest::PreferUnmerged}).secondsPlayed, 100);
  EXPECT_EQ(Data(phone), "short");

  // Left alone, the longest played one wins.
  Commit(phone, game, "longer", 300);
  // onPad is still the state from the beginning, so this commit conflicts again: 50 seconds lose
  // against 300.
  Commit(pad, onPad, "shorter", 50);
  EXPECT_EQ(Open(pad).secondsPlayed, 300);
  EXPECT_EQ(Data(pad), "longer");
}
