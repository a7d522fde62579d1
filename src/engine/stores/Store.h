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

// The interface to a platform's online services: sign-in, cloud saves and achievements. Callbacks are called on the
// main thread in a later frame; Success means that the request was really carried out.
namespace engine {

// NotAvailable: there is no store, and nothing was done.
enum class StoreStatus { Success, NotAvailable, AuthenticationError, BadInputError, InternalError };

struct SavedGame {
  std::string name, description;
  double secondsPlayed = 0;
  int64_t modified = 0;  // seconds since 1970
  int version = 0;       // a Commit to an outdated version causes a conflict at the next Open
};

// The metadata that a Commit changes; unset fields stay as they are.
struct SavedGameUpdate {
  std::optional<double> secondsPlayed;
  std::optional<std::string> description;
  std::optional<std::string> cover;  // the bytes of a PNG file
};

// Two devices have committed to the same saved game. The callback of Open must Choose one version, or Open fails.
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
  // By default a LocalStore in the folder that the environment variable STORE names; switched off if that is unset.
  static Store& Current();
  static void Use(std::unique_ptr<Store> store);  // nullptr switches the store off

  virtual void SignIn(Callback<StoreStatus> done) = 0;
  virtual bool SignedIn() const = 0;

  // ---- saved games. Opening an unknown name gives an empty saved game.
  using Opened = Callback<StoreStatus, const SavedGame&>;
  using Listed = Callback<StoreStatus, const std::vector<SavedGame>&>;
  virtual void Open(std::string name, Opened done) = 0;  // in a conflict, the longer played version wins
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
