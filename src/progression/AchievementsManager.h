#pragma once
#include <map>

#include "core/GameSystem.h"
#include "core/PersistentInterface.h"
#include "engine/content/Assets.h"
#include "engine/picture/Sprite.h"

// One of "AC01" to "AC46". Progress only counts in the story modes, and at exactly 100 it is granted for good.
struct Achievement {
  RECORD(Achievement)
  enum Status { LOCKED, UNLOCKED, HIDDEN };

  std::string Id;
  float Progress = 0;
  std::string Name, Description;  // for authors; players read the terms Achievements/<id>_NAME and _DESC
  engine::Ref<engine::Sprite> Image;
  Status CurrentStatus = LOCKED;
  bool CanBeHidden = false;
  bool PreserveProgressInNewGamePlus = false;

  void AddProgress(float progress) { Advance(progress, 99.99f); }
  void AddProgressSafeTo99(float progress) { Advance(progress, 99.9f); }  // by steps that don't add up to 100
  void Grant();
  bool IsGranted() const { return Progress == 100; }
  void Reset() { Progress = 0; }

 private:
  void Advance(float progress, float enough);
};

// Any number of these lie in content/data/Achievements.
class AchievementList : public engine::DataAsset {
  DESCRIBED(AchievementList, engine::DataAsset)
  std::vector<Achievement> achievementList;
};

// The table of achievements. Others advance an entry of it, or go by its id.
class AchievementsManager : public GameSystem, public PersistentInterface {
 public:
  static constexpr std::string_view ACHIEVEMENTS_PERSITENT_ID = "ID_ACHIEVEMENTS_MANAGER";

  struct AchievementPersistenceData : PersistentData {
    DESCRIBED(AchievementPersistenceData, PersistentData)
    AchievementPersistenceData() : PersistentData(std::string(ACHIEVEMENTS_PERSITENT_ID)) {}
    std::vector<Achievement> achievements;
  };

  std::map<std::string, Achievement> Achievements;  // by id
  bool ShowPopUp = false;                           // when one is granted; the options switch it on

  // An unknown id changes nothing and is said in the log.
  void AddAchievementProgress(const std::string& achievementId, float progress);
  void GrantAchievement(const std::string& achievementId);
  bool CheckAchievementGranted(const std::string& achievementId) const;
  float CheckAchievementProgress(const std::string& achievementId) const;
  void CheckFlagsToGrantAC19();  // all bones of the ossuary were found
  void CheckProgressToAC46();    // after whatever may have raised the share of the game that is done
  void PrepareForNewGamePlus();

  void Initialize() override;
  void AllInitialized() override;

  std::string GetPersistenID() const override { return std::string(ACHIEVEMENTS_PERSITENT_ID); }
  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string& dataPath) override;
  void ResetPersistence() override;

 private:
  template <class Table>
  static auto* Find(Table& achievements, const std::string& achievementId, std::string_view operation);
};
