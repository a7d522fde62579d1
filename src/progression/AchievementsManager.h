#pragma once
#include <map>

#include "core/GameSystem.h"
#include "core/PersistentInterface.h"
#include "progression/Achievement.h"
#include "progression/AchievementsHelpers.h"

class Entity;

// Owns the achievements of the slot in play, saves them with it, and reports their progress to the platform. Callers
// either pass an id or advance an entry of Achievements directly; the same rules apply to both.
class AchievementsManager : public GameSystem, public PersistentInterface {
 public:
  static constexpr std::string_view ACHIEVEMENTS_PERSITENT_ID = "ID_ACHIEVEMENTS_MANAGER";
  static constexpr int TOTAL_NUMBER_OF_ENEMY_DEATHS_FOR_AC41 = 666, TOTAL_NUMBER_OF_BODIES_FOR_AC14 = 26;

  struct AchievementPersistenceData : PersistentData {
    DESCRIBED(AchievementPersistenceData, PersistentData)
    AchievementPersistenceData() : PersistentData(std::string(ACHIEVEMENTS_PERSITENT_ID)) {}
    std::vector<Achievement> achievements;
  };

  std::map<std::string, Achievement> Achievements;  // by id
  std::unique_ptr<IAchievementsHelper> helper;
  bool ShowPopUp = false;  // an option: announce an achievement when it is granted

  // ---- by id, in any case of letters. An unknown id is logged and changes nothing.
  void AddAchievementProgress(const std::string& achievementId, float progress);
  void GrantAchievement(const std::string& achievementId);
  bool CheckAchievementGranted(const std::string& achievementId) const;
  float CheckAchievementProgress(const std::string& achievementId) const;
  void DebugResetAchievement(const std::string& achievementId);
  void DebugReset();

  // ---- the rules of single achievements
  static void CheckFlagsToGrantAC14();  // every fallen pilgrim was heard
  void CheckFlagsToGrantAC19();         // every collectible was found
  // Both map managers report a newly entered zone, MapManager by the first of these, NewMapManager by the second.
  void AddProgressToAC21(const std::string& domain, const std::string& zone);
  // "D01Z02", how many per cent it adds, and whether a new game plus remembers it.
  void CountZoneForAC21(const std::string& zone, float share, bool forcePreserve = false);
  static bool WasCountedForAC21(const std::string& zone);
  void AddProgressToAC39(Entity* entity);  // the first kill of each kind
  void AddProgressToAC41(Entity* entity);  // every kill
  void CheckProgressToAC46();              // call it after anything that may have raised the completion percentage
  void PrepareForNewGamePlus();

  // ---- reporting and listing
  void SetAchievementProgress(const std::string& achievementId, float progress);
  void GetAchievementProgress(const std::string& achievementId, GetAchievementOperationEvent evt);
  // Copies, sorted by id. CurrentStatus is UNLOCKED if any save slot of this installation ever granted it.
  std::vector<Achievement> GetAllAchievements() const;

  void Initialize() override;
  void AllInitialized() override;
  void Dispose() override;
  void OnGUI() override;

  std::string GetPersistenID() const override { return std::string(ACHIEVEMENTS_PERSITENT_ID); }
  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string& dataPath) override;
  void ResetPersistence() override { Achievements = CreateAchievements(); }

 private:
  static constexpr std::string_view AC39_FIX_FLAG = "AC39_FIX";
  static constexpr std::string_view AC21DomainAndZones[] = {
      "D01Z01", "D01Z02", "D01Z03", "D01Z04", "D01Z05", "D02Z01", "D02Z02", "D02Z03", "D03Z01", "D03Z02", "D03Z03",
      "D04Z01", "D04Z02", "D04Z03", "D05Z01", "D05Z02", "D06Z01", "D07Z01", "D08Z01", "D08Z02", "D09Z01", "D17Z01"};

  static std::map<std::string, Achievement> CreateAchievements();
  void CountKindForAC39(const std::string& enemyId);
  void CheckAndApplyAC39Fix();
  void RecalculateAC39Progress();
  static std::string GetNewSystemFlagName(std::string_view enemyId);
  static std::string GetOldSystemFlagName(std::string_view enemyName);

  engine::Ref<AC39Enemies> ac39EnemiesData;
};
