#pragma once
#include <map>
#include <optional>

#include "core/GameSystem.h"
#include "engine/scene/Sequence.h"
#include "persistence/LocalDataFile.h"
#include "progression/BossRushCourse.h"

struct Hit;
class Zerizazu;

// Runs the boss-rush mode: timed courses of boss fights, with a hub between them. A run plays a copy of a story slot in
// a slot of its own. Records and unlocked courses belong to no slot.
class BossRushManager : public GameSystem {
 public:
  using BossRushCourseId = ::BossRushCourseId;
  using BossRushCourseMode = ::BossRushCourseMode;
  using BossRushCourseScore = ::BossRushCourseScore;
  static constexpr const char* HUB_SCENE = "D22Z01S00";
  static constexpr const char *HEALTH_FONT_FLAG = "BOSSRUSH_HEALTH_FONT", *FERVOUR_FONT_FLAG = "BOSSRUSH_FERVOUR_FONT";
  static constexpr int BOSSRUSH_SLOT = 7;

  struct CourseData {
    RECORD(CourseData)
    using Records = std::map<BossRushCourseMode, std::optional<BossRushHighScore>>;
    Records highScores, prevHighScores;  // prevHighScores: the record before the current one
    std::map<BossRushCourseMode, bool> unlocked;

    const BossRushHighScore* GetHighScore(BossRushCourseMode mode) const;
    const BossRushHighScore* GetPrevHighScore(BossRushCourseMode mode) const;
    void SetHighScoreIfBetter(BossRushCourseMode mode, BossRushHighScore& score);
    bool IsModeUnlocked(BossRushCourseMode mode) const { return unlocked.contains(mode) && unlocked.at(mode); }
    bool HasAnyModeUnlocked() const;
  };
  class BossRushData : public ILocalData {
    DESCRIBED(BossRushData, ILocalData)
    std::map<BossRushCourseId, CourseData> Data;

    std::string GetFileName() const override { return "BossRushData.config"; }
    void Clean() override { Data.clear(); }
    bool UnlockCourse(BossRushCourseId course, BossRushCourseMode mode);  // true: HARD, and for the first time
  };

  // Of this run, or of the last one.
  BossRushCourseMode currentCourseMode = BossRushCourseMode::NORMAL;
  std::optional<BossRushHighScore> currentScore;

  // ---- a run. Without one, the others do nothing.
  void StartCourse(BossRushCourseId courseId, BossRushCourseMode courseMode, int sourceSlot);  // -1: the game as it is
  void LoadHub(bool whiteFade);
  void LoadCourseNextScene();
  void LoadLastScene();
  bool IsLastScene() const;
  void EndCourse(bool completed);
  bool IsRunning() const;
  BossRushCourseMode GetCurrentBossRushMode() const { return currentCourseMode; }
  std::string GetCurrentRunDurationString() const { return currentScore ? currentScore->RunDurationInString() : ""; }
  void LogHighScoreObtained() const;

  // ---- grades
  BossRushCourse& CourseOf(BossRushCourseId id) const { return *courseScenesByCourseId.at(id); }
  int CountScenesInCourse(BossRushCourseId id) const { return int(CourseOf(id).GetScenes().size()); }
  BossRushCourseScore GetRankByTimePassed(BossRushCourseId id, BossRushCourseMode mode, int minutes) const;
  BossRushCourseScore GetRankByNumberOfCompletedBossfights(BossRushCourseId id, int numBossfightsCompleted) const;

  // ---- records and unlocks
  const BossRushHighScore* GetHighScore(BossRushCourseId courseId, BossRushCourseMode mode) const;
  const BossRushHighScore* GetPrevHighScore(BossRushCourseId courseId, BossRushCourseMode mode) const;
  bool IsModeUnlocked(BossRushCourseId courseId, BossRushCourseMode mode) const;
  std::vector<BossRushCourseId> GetUnlockedCourses() const;
  bool IsAnyCourseUnlocked() const { return !GetUnlockedCourses().empty(); }
  static std::vector<std::string> GetAllCoursesNames();
  void CheckCoursesUnlockBySlots();
  bool DEBUGUnlockCourse(const std::string& courseId);  // for this run of the program; false for an unknown name
  void WaitForDownload();

  void Initialize() override;
  void Update() override;

 private:
  const CourseData& DataOf(BossRushCourseId id) const;  // an empty one, if it has none
  const BossRushCourse::Levels& Scenes() const { return CourseOf(currentCourseId).GetScenes(); }
  void PreparePlayer() const;
  void RechargeFonts() const;
  engine::Sequence ShowScoreAndGoNext(bool complete, bool unlockHard);
  void CheckToGrantBossRushRankSPalette() const;

  void Count(int BossRushHighScore::*counter);
  void OnHit(Zerizazu& player, const Hit& hit);
  void OnDamaged(Zerizazu& player, const Hit& hit);
  void OnPlayerSpawn(Zerizazu* player);
  void OnPrayerStart() { Count(&BossRushHighScore::NumPrayersUsed); }

  std::map<BossRushCourseId, engine::Ref<BossRushCourse>> courseScenesByCourseId;
  BossRushCourseId currentCourseId = BossRushCourseId::COURSE_A_1;
  int currentCourseSceneIndex = -1;  // -1: in the hub, before the first fight
  int SourceSlot = -1;
  double _lastDodge = -1;  // in engine::Time::clock
  BossRushData courseData;
  std::optional<LocalDataFile> configFile;
};
