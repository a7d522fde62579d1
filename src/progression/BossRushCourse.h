#pragma once
#include <glm/vec2.hpp>
#include <string>
#include <vector>

#include "engine/content/Assets.h"

enum class BossRushCourseId { COURSE_A_1, COURSE_A_2, COURSE_A_3, COURSE_B_1 = 10, COURSE_C_1 = 20, COURSE_D_1 = 30 };
enum class BossRushCourseMode { NORMAL, HARD };
// clang-format off
enum class BossRushCourseScore {
  F_MINUS, F, F_PLUS, E_MINUS, E, E_PLUS, D_MINUS, D, D_PLUS, C_MINUS, C, C_PLUS,
  B_MINUS, B, B_PLUS, A_MINUS, A, A_PLUS, S_MINUS, S, S_PLUS
};
// clang-format on

// In the order of the menu.
inline constexpr BossRushCourseId kBossRushCourses[] = {BossRushCourseId::COURSE_A_1, BossRushCourseId::COURSE_A_2,
                                                        BossRushCourseId::COURSE_A_3, BossRushCourseId::COURSE_B_1,
                                                        BossRushCourseId::COURSE_C_1, BossRushCourseId::COURSE_D_1};

std::string GradeText(BossRushCourseScore grade);  // "S+"

struct ScoreInterval {
  RECORD(ScoreInterval)
  BossRushCourseScore score = BossRushCourseScore::F_MINUS;
  glm::vec2 timeRangeInMinutes{0};  // from x on, and below y
};

// The fights of one course, and what its grades ask for. Each lies in content/data/BossRush under its id.
class BossRushCourse : public engine::DataAsset {
  DESCRIBED(BossRushCourse, engine::DataAsset)
  using Levels = std::vector<std::string>;

  Levels Scenes;                // arenas; each needs a destination "TELEPORT_" + its name
  Levels FontRechargingScenes;  // after these the hub's fonts are full again
  BossRushCourseScore MaxScoreForFailedRuns = BossRushCourseScore::F_MINUS;   // and the least for a completed one
  std::vector<ScoreInterval> ScoresByMinutesInNormal, ScoresByMinutesInHard;  // the best grade first
  engine::Ref<engine::Object> healthFontRechargingVfx, fervourFontRechargingVfx;

  virtual const Levels& GetScenes() { return Scenes; }
  virtual Levels GetFontRechargingScenes() const { return FontRechargingScenes; }

  // ---- for authors
  void ResetDefaultMaxScoreForFailedRuns();
  void ResetDefaultScoresInNormal() { ResetDefaultScores(ScoresByMinutesInNormal); }  // a minute for each grade
  void ResetDefaultScoresInHard() { ResetDefaultScores(ScoresByMinutesInHard); }
  void PropagateIntervalModificationInNormal() { PropagateIntervalModification(ScoresByMinutesInNormal); }
  void PropagateIntervalModificationInHard() { PropagateIntervalModification(ScoresByMinutesInHard); }

 private:
  void ResetDefaultScores(std::vector<ScoreInterval>& list) const;
  static void PropagateIntervalModification(std::vector<ScoreInterval>& list);  // closes the gaps between them
};

// A course whose order is drawn for each run.
class BossRushRandomCourse : public BossRushCourse {
  DESCRIBED(BossRushRandomCourse, BossRushCourse)
  Levels ScenesPool;
  std::vector<int> FixedScenesIndexes, FontRechargingScenesIndexes;

  bool RandomizeNextScenesList = false;

  const Levels& GetScenes() override;  // none before the first draw
  Levels GetFontRechargingScenes() const override;

 private:
  Levels RandomizedScenes;
};

// The record of one run.
struct BossRushHighScore {
  RECORD(BossRushHighScore)
  BossRushCourseId CourseId = BossRushCourseId::COURSE_A_1;
  BossRushCourseMode CourseMode = BossRushCourseMode::NORMAL;
  int NumFlasksUsed = 0, NumDodgesAchieved = 0, NumPrayersUsed = 0, NumBloodPenancesUsed = 0, NumHitsReceived = 0;
  float RunDuration = 0;       // seconds
  int NumScenesCompleted = 0;  // the fights that were begun, and one more for the end
  bool IsTimerActive = false;
  BossRushCourseScore Score = BossRushCourseScore::F_MINUS;
  bool IsNewHighScore = false, WasTheCourseCompleted = false;

  void UpdateTimer();
  void CalculateScoreObtained(bool completed);
  std::string RunDurationInString() const;  // "12 : 34 : 30"
  bool IsBetterThan(const BossRushHighScore* other) const;
};
