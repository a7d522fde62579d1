#pragma once
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Event.h"
#include "engine/classes/Describe.h"

// What a store offers to its players: signing in, saved games that follow them to other devices, achievements.
// Answers come on the main thread in a later frame, and only tell what has happened.
namespace engine {

// NotAvailable: there is no store, and nothing was done.
enum class StoreStatus { Success, NotAvailable, AuthenticationError, BadInputError, InternalError };

struct SavedGame {
  std::string name, description;
  double secondsPlayed = 0;
  int64_t modified = 0;  // seconds since 1970
  int version = 0;       // what is committed to one that is no longer the last becomes a conflict
};

// What a commit changes beside the data.
struct SavedGameUpdate {
  std::optional<double> secondsPlayed;
  std::optional<std::string> description;
  std::optional<std::string> cover;  // the bytes of a PNG file
};

// Two devices have saved the same game. Whoever gets this chooses one side; without a choice opening it fails.
struct SavedGameConflict {
  std::optional<SavedGame> original, unmerged;
  std::string originalData, unmergedData;
  std::optional<SavedGame> chosen;

  void Choose(const SavedGame& version) { chosen = version; }
};

struct AchievementProgress {
  RECORD(AchievementProgress)
  int steps = 0;
  bool unlocked = false;
};

class Store : public Referable {
 public:
  // The one in use: a folder that the setting STORE names, or none, which answers NotAvailable to everything.
  static Store& Current();
  static void Use(std::unique_ptr<Store> store);  // an empty one switches it off

  virtual void SignIn(Callback<StoreStatus> done) = 0;
  virtual bool SignedIn() const = 0;

  // ---- saved games. Opening one that isn't there makes an empty one.
  using Opened = Callback<StoreStatus, const SavedGame&>;
  using Listed = Callback<StoreStatus, const std::vector<SavedGame>&>;
  virtual void Open(std::string name, Opened done) = 0;  // of a conflict it keeps the longest played side
  virtual void Open(std::string name, Callback<SavedGameConflict&> decide, Opened done) = 0;
  virtual void Read(const SavedGame& game, Callback<StoreStatus, const std::string&> done) = 0;
  virtual void Commit(const SavedGame& game, std::string data, SavedGameUpdate update, Opened done) = 0;
  virtual void Delete(const SavedGame& game) = 0;
  virtual void List(Listed done) = 0;

  // ---- achievements
  using Achievements = std::map<std::string, AchievementProgress>;
  virtual void Unlock(std::string achievement, Callback<StoreStatus> done) = 0;
  virtual void Increment(std::string achievement, int steps, Callback<StoreStatus> done) = 0;
  virtual void ListAchievements(Callback<StoreStatus, const Achievements&> done) = 0;
};

}  // namespace engine
