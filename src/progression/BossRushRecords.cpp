// The grades, records and unlocks of BossRushManager.
#include <nlohmann/json.hpp>

#include "persistence/cloud/CloudMobileSaveManager.h"
#include "progression/BossRushManager.h"
#include "progression/ColorPaletteManager.h"
#include "progression/PublicSlotData.h"

// A missing record is saved as null.
static void Read(std::optional<BossRushHighScore>& record, const engine::Reader& from) {
  // Null leaves the record as it was. Otherwise emplace puts a record with default values in
  // place, which the reader then fills.
  if (!from.json().is_null()) engine::TypeOf<BossRushHighScore>().read(&record.emplace(), from);
}
static void Write(const std::optional<BossRushHighScore>& record, engine::Json& to) {
  // Writes nothing for an empty record, so the null in the file is the value that the caller
  // passed in.
  if (record) engine::TypeOf<BossRushHighScore>().write(&*record, to);
}

DESCRIBE(BossRushManager::CourseData, FIELDS(highScores, prevHighScores, unlocked))
DESCRIBE(BossRushManager::BossRushData, FIELDS(Data) SAVED_AS("Framework.Managers.BossRushManager+BossRushData"))

// ---- grades

BossRushCourseScore BossRushManager::GetRankByTimePassed(BossRushCourseId id, BossRushCourseMode mode,
                                                         int minutes) const {
  // Grades a completed run by its whole minutes. The table must have the best grade first, because
  // the search stops at the first match.
  const BossRushCourse& course = CourseOf(id);
  for (const auto& [grade, range] :
       mode == BossRushCourseMode::HARD ? course.ScoresByMinutesInHard : course.ScoresByMinutesInNormal) {
    // From here on the table could give nothing better than the grade for failed runs, which a
    // completed run gets at least.
    if (grade <= course.MaxScoreForFailedRuns) break;
    // The upper end is excluded, so minute 2 belongs to {2, 3} and not to {1, 2}. A time in a gap
    // or past the last interval falls through to the return below.
    if (range.x <= float(minutes) && float(minutes) < range.y) return grade;
  }
  return course.MaxScoreForFailedRuns;
}

BossRushCourseScore BossRushManager::GetRankByNumberOfCompletedBossfights(BossRushCourseId id,
                                                                          int numBossfightsCompleted) const {
  const int fights = CountScenesInCourse(id);
  // Avoids a division by zero for a course without scenes.
  if (fights == 0) return BossRushCourseScore::F_MINUS;
  // The count can exceed the fights by one after a win, so it is capped. With six fights and
  // E_PLUS (5) as the limit, a defeat in the third gives a share of 0.5, then 2.5, cut to 2, which
  // is F_PLUS.
  const float share = float(std::min(numBossfightsCompleted, fights)) / float(fights);
  return BossRushCourseScore(int(share * float(CourseOf(id).MaxScoreForFailedRuns)));
}

// ---- records

static const BossRushHighScore* RecordIn(const BossRushManager::CourseData::Records& records, BossRushCourseMode mode) {
  const auto found = records.find(mode);
  // There are two ways to have no record: no entry for the mode, or an entry with an empty
  // optional. The pointer leads into the map, so a later record for the same mode changes what it
  // shows.
  return found != records.end() && found->second ? &*found->second : nullptr;
}

const BossRushHighScore* BossRushManager::CourseData::GetHighScore(BossRushCourseMode mode) const {
  return RecordIn(highScores, mode);
}
const BossRushHighScore* BossRushManager::CourseData::GetPrevHighScore(BossRushCourseMode mode) const {
  return RecordIn(prevHighScores, mode);
}

void BossRushManager::CourseData::SetHighScoreIfBetter(BossRushCourseMode mode, BossRushHighScore& score) {
  // Set before the copy below, so the stored record and the caller's run carry the same flag. A
  // failed run is never a record, however good its grade.
  score.IsNewHighScore = score.WasTheCourseCompleted && score.IsBetterThan(GetHighScore(mode));
  // The old best moves to prevHighScores as the new one takes its place. For the first record of a
  // mode, what moves is an empty optional.
  if (score.IsNewHighScore) prevHighScores[mode] = std::exchange(highScores[mode], score);
}

const BossRushManager::CourseData& BossRushManager::DataOf(BossRushCourseId id) const {
  // One shared empty entry, so that a lookup creates nothing in the map. EndCourse relies on this
  // when it tests whether a course has an entry.
  static const CourseData none;
  const auto found = courseData.Data.find(id);
  return found == courseData.Data.end() ? none : found->second;
}

const BossRushHighScore* BossRushManager::GetHighScore(BossRushCourseId courseId, BossRushCourseMode mode) const {
  return DataOf(courseId).GetHighScore(mode);
}
const BossRushHighScore* BossRushManager::GetPrevHighScore(BossRushCourseId courseId, BossRushCourseMode mode) const {
  return DataOf(courseId).GetPrevHighScore(mode);
}

void BossRushManager::WaitForDownload() {
  const CloudMobileSaveFile* copy = CloudMobileSaveManager::Instance().Find(CloudDataType::BossRush);
  // Reads the file again only if a cloud copy is known and marked for sync; otherwise the data in
  // memory stays.
  if (copy && copy->sync) configFile->LoadData();
}

void BossRushManager::CheckToGrantBossRushRankSPalette() const {
  // Asks for a record of S_MINUS or better in both modes of all the listed courses, 12 in total.
  // The first that is missing or lower ends the search.
  for (const BossRushCourseId id : kBossRushCourses)
    for (const BossRushCourseMode mode : {BossRushCourseMode::NORMAL, BossRushCourseMode::HARD})
      if (const BossRushHighScore* best = GetHighScore(id, mode); !best || best->Score < BossRushCourseScore::S_MINUS)
        return;
  Core::ColorPaletteManager->UnlockBossRushRankSColorPalette();
}

// ---- unlocks

bool BossRushManager::CourseData::HasAnyModeUnlocked() const {
  return IsModeUnlocked(BossRushCourseMode::NORMAL) || IsModeUnlocked(BossRushCourseMode::HARD);
}

bool BossRushManager::BossRushData::UnlockCourse(BossRushCourseId course, BossRushCourseMode mode) {
  // The exchange stands first so that it opens the mode in any case, and creates the entry if
  // there is none. It yields the old state: the first HARD unlock returns true, a second one
  // false, and NORMAL gives false even when it is new.
  return !std::exchange(Data[course].unlocked[mode], true) && mode == BossRushCourseMode::HARD;
}

bool BossRushManager::IsModeUnlocked(BossRushCourseId courseId, BossRushCourseMode mode) const {
  return DataOf(courseId).IsModeUnlocked(mode);
}

std::vector<BossRushCourseId> BossRushManager::GetUnlockedCourses() const {
  std::vector<BossRushCourseId> ids;
  // The map is sorted by enum value, which gives the same order as the menu.
  for (const auto& [id, data] : courseData.Data)
    if (data.HasAnyModeUnlocked()) ids.push_back(id);
  return ids;
}

std::vector<std::string> BossRushManager::GetAllCoursesNames() {
  std::vector<std::string> names;
  for (const BossRushCourseId id : kBossRushCourses) names.emplace_back(engine::NameOf(id));
  return names;
}

bool BossRushManager::DEBUGUnlockCourse(const std::string& courseId) {
  BossRushCourseId id;
  // An unknown name leaves before id is read, as it has no value until EnumFrom sets it.
  if (!engine::EnumFrom(courseId, id)) return false;
  courseData.UnlockCourse(id, BossRushCourseMode::NORMAL);
  return true;
}

// A slot opens a course by the flag of that course, or by `otherwise` if it has no such flag.
static bool SlotOpens(const PersistentManager::PublicSlotData& slot, BossRushCourseId id,
                      const std::string& otherwise) {
  if (!slot.flags) return false;
  // The course's own flag comes first and, if the slot has it, decides alone: when it is false,
  // the other flag is not asked.
  for (const std::string& flag : {std::string(engine::NameOf(id)) + "_UNLOCKED", otherwise})
    if (slot.flags->flags.contains(flag)) return slot.flags->flags.at(flag);
  return false;
}

// Opens courses from what the story slots and the records show. It gives NORMAL only; HARD comes
// from winning the course in EndCourse.
void BossRushManager::CheckCoursesUnlockBySlots() {
  using enum ::BossRushCourseId;
  using enum ::BossRushCourseMode;
  const auto won = [this](BossRushCourseId id, BossRushCourseMode mode) {
    const BossRushHighScore* best = GetHighScore(id, mode);
    return best && best->WasTheCourseCompleted;
  };
  bool changed = false;
  const auto unlockIf = [&](BossRushCourseId id, bool earned) {
    // A course that is already open is passed over, so several slots with the same progress don't
    // mark the data as changed again.
    if (earned && !DataOf(id).HasAnyModeUnlocked()) courseData.UnlockCourse(id, NORMAL), changed = true;
  };
  for (int number = 0; number < PersistentManager::MAX_SLOTS; ++number) {
    const auto slot = Core::Persistence->GetSlotData(number);
    // Empty and corrupted slots are skipped. The conditions below that rest on records alone are
    // also tested inside the loop, so they need at least one readable slot.
    if (!slot || !slot->persistence || slot->persistence->Corrupted) continue;
    unlockIf(COURSE_A_1, slot->persistence->IsNewGamePlus || slot->persistence->CanConvertToNewGamePlus);
    // Winning the first course in NORMAL opens its HARD mode, and that opens the second course
    // here. The third follows the second in the same way.
    unlockIf(COURSE_A_2, IsModeUnlocked(COURSE_A_1, HARD));
    unlockIf(COURSE_A_3, IsModeUnlocked(COURSE_A_2, HARD));
    unlockIf(COURSE_B_1, SlotOpens(*slot, COURSE_B_1, "SANTOS_DEDARI_DEFEATED"));
    // Needs a win in HARD on all four earlier courses; an unlocked mode is not enough.
    unlockIf(COURSE_C_1,
             won(COURSE_A_1, HARD) && won(COURSE_A_2, HARD) && won(COURSE_A_3, HARD) && won(COURSE_B_1, HARD));
    // Both modes of COURSE_C_1 must be won, and the slot now looked at must have the flag, so
    // another slot may be the one that opens the course.
    unlockIf(COURSE_D_1,
             won(COURSE_C_1, NORMAL) && won(COURSE_C_1, HARD) && SlotOpens(*slot, COURSE_D_1, "PONTIFF_HUSK_DEFEATED"));
  }
  // One save after the loop covers all slots, and none is made when nothing new was opened.
  if (changed) configFile->SaveData();
}
