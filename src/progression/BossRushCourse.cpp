/*
 * Holds what a boss-rush course consists of and how a run on it is recorded and compared. Tools
 * for authors fill the grade tables, whose intervals run from the best grade down and are meant to
 * join without gaps. A random course draws its order once when its flag is set, and then hands out
 * that same list until the flag is set again. A run's record adds up its time, asks
 * BossRushManager for its grade, and can then be compared with another record.
 */
#include "progression/BossRushCourse.h"

#include <algorithm>

#include "core/Core.h"
#include "core/util/Text.h"
#include "engine/math/Random.h"
#include "progression/BossRushManager.h"

DESCRIBE(ScoreInterval, FIELDS(score, timeRangeInMinutes))
DESCRIBE(BossRushCourse, FIELDS(Scenes, FontRechargingScenes, MaxScoreForFailedRuns, ScoresByMinutesInNormal,
                                ScoresByMinutesInHard, healthFontRechargingVfx, fervourFontRechargingVfx))
DESCRIBE(BossRushRandomCourse, FIELDS(ScenesPool, FixedScenesIndexes, FontRechargingScenesIndexes))
DESCRIBE(BossRushHighScore, FIELDS(CourseId, CourseMode, NumFlasksUsed, NumDodgesAchieved, NumPrayersUsed,
                                   NumBloodPenancesUsed, NumHitsReceived, RunDuration, NumScenesCompleted,
                                   IsTimerActive, Score, IsNewHighScore, WasTheCourseCompleted))

std::string GradeText(BossRushCourseScore grade) {
  return Replaced(Replaced(engine::NameOf(grade), "_MINUS", "-"), "_PLUS", "+");
}

// ---- courses

void BossRushCourse::ResetDefaultMaxScoreForFailedRuns() {
  // The size becomes an int before the subtraction, so an empty course gives -1, clamped to
  // F_MINUS, and not a huge unsigned number. Six scenes give 5, which is E_PLUS.
  MaxScoreForFailedRuns = BossRushCourseScore(std::clamp(int(Scenes.size()) - 1, 0, int(BossRushCourseScore::S_PLUS)));
}

void BossRushCourse::ResetDefaultScores(std::vector<ScoreInterval>& list) const {
  list.clear();
  // The size before the push is the starting minute: S_PLUS gets 0 to 1, S gets 1 to 2. The grade
  // for failed runs gets no interval, as it is what remains when none fits.
  for (int grade = int(BossRushCourseScore::S_PLUS); grade > int(MaxScoreForFailedRuns); --grade)
    list.push_back({BossRushCourseScore(grade), {list.size(), list.size() + 1}});
}

void BossRushCourse::PropagateIntervalModification(std::vector<ScoreInterval>& list) {
  for (float end = 0; ScoreInterval & interval : list) {
    // Moves both ends by the same amount, so an interval keeps its length and starts where the one
    // before it ended. After {0, 2}, an interval {1, 3} becomes {2, 4}.
    interval.timeRangeInMinutes += end - interval.timeRangeInMinutes.x;
    end = interval.timeRangeInMinutes.y;
  }
}

const BossRushCourse::Levels& BossRushRandomCourse::GetScenes() {
  // The exchange clears the flag as it reads it. Without that, each call would shuffle again and a
  // scene index would mean another arena within the same run.
  if (!std::exchange(RandomizeNextScenesList, false)) return RandomizedScenes;
  RandomizedScenes = ScenesPool;
  const auto isFixed = [this](int place) { return std::ranges::count(FixedScenesIndexes, place) > 0; };
  const int count = int(RandomizedScenes.size());
  for (int place = 0; place < count; ++place) {
    if (isFixed(place)) continue;
    const int other = engine::Random::Range(place, count);
    // A draw that hits a fixed place swaps nothing, so fixed scenes stay where the pool has them.
    if (!isFixed(other)) std::swap(RandomizedScenes[place], RandomizedScenes[other]);
  }
  return RandomizedScenes;
}

BossRushCourse::Levels BossRushRandomCourse::GetFontRechargingScenes() const {
  Levels levels;
  // The indexes are places in the drawn order, not in the pool. A negative one turns into a huge
  // size_t and is dropped by the same test as one past the end.
  for (const int place : FontRechargingScenesIndexes)
    if (size_t(place) < RandomizedScenes.size()) levels.push_back(RandomizedScenes[place]);
  return levels;
}

// ---- a run's record

void BossRushHighScore::UpdateTimer() {
  if (IsTimerActive) RunDuration += engine::Time::delta;
}

void BossRushHighScore::CalculateScoreObtained(bool completed) {
  WasTheCourseCompleted = completed;
  // Seconds are rounded up before the whole division into minutes: 119.2 s becomes 120 and counts
  // as minute 2, while 59 s is still minute 0.
  Score = completed ? Core::BossRushManager->GetRankByTimePassed(CourseId, CourseMode, int(std::ceil(RunDuration)) / 60)
                    : Core::BossRushManager->GetRankByNumberOfCompletedBossfights(CourseId, NumScenesCompleted);
}

// Rounded before it is split, or 59.9996 s would be shown as 0 s.
std::string BossRushHighScore::RunDurationInString() const {
  const long long milliseconds = std::llround(double(RunDuration) * 1000);
  // Minutes are not split into hours, so 3723 s reads "62 : 03 : 00". The last part is hundredths
  // of a second.
  return Formatted("%02lld : %02lld : %02lld", milliseconds / 60'000, milliseconds / 1000 % 60,
                   milliseconds % 1000 / 10);
}

bool BossRushHighScore::IsBetterThan(const BossRushHighScore* other) const {
  if (!other) return true;
  // The grade decides first and the time only between equal grades. An exact tie counts as better,
  // so the newer run wins it.
  const bool better = Score == other->Score ? RunDuration <= other->RunDuration : Score > other->Score;
  Log::Debug("**** IsBetterThan Score");
  for (const auto& [label, run] : {std::pair{"* Base: ", this}, {"* Other: ", other}})
    Log::Debug(label + std::string(engine::NameOf(run->Score)) + Formatted("  Duration:%g", run->RunDuration));
  Log::Debug(better ? "*** IS BETTER: True" : "*** IS BETTER: False");
  return better;
}
