#pragma once
#include "engine/stores/Store.h"

namespace engine {

// A Store that keeps its data in a local folder, which several devices may share. Without a folder, every request is
// answered with NotAvailable.
class LocalStore : public Store {
 public:
  explicit LocalStore(std::string folder = {}) : _folder(std::move(folder)) {}

  // For trying what the game does with a bad service.
  StoreStatus failure = StoreStatus::Success;  // any other is the answer to every request
  bool conflicts = false;                      // every Commit comes too late, as if another device had been first

  void SignIn(Callback<StoreStatus> done) override;
  bool SignedIn() const override { return _signedIn; }

  void Open(std::string name, Opened done) override { Open(std::move(name), {}, done); }
  void Open(std::string name, Callback<SavedGameConflict&> decide, Opened done) override;
  void Read(const SavedGame& game, Callback<StoreStatus, const std::string&> done) override;
  void Commit(const SavedGame& game, std::string data, SavedGameUpdate update, Opened done) override;
  void Delete(const SavedGame& game) override;
  void List(Listed done) override;

  void Unlock(std::string achievement, Callback<StoreStatus> done) override;
  void Increment(std::string achievement, int steps, Callback<StoreStatus> done) override;
  void ListAchievements(Callback<StoreStatus, const Achievements&> done) override;

 private:
  // One version of a saved game with its data: the content of one file.
  struct Kept {
    SavedGame game;
    std::string data;
  };

  void Later(std::function<void(StoreStatus refusal)> request);
  std::string FileOf(const std::string& name, const char* ending) const;
  static std::optional<Kept> Load(const std::string& file);
  static bool Save(const std::string& file, const Kept& kept);
  StoreStatus Resolve(Kept& original, const Callback<SavedGameConflict&>& decide) const;
  void Change(std::string achievement, int steps, bool unlock, Callback<StoreStatus> done);
  Achievements LoadAchievements() const;

  std::string _folder;
  bool _signedIn = false;
};

}  // namespace engine
