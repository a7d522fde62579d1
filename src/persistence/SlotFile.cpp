/*
 * Turns the file of one save slot into a checked snapshot and a state that tells callers how far
 * it can be used. The constructor reads the text, has it decoded and parsed into the snapshot, and
 * then runs the checks on records, numbers and checkpoint, of which the first complaint ends the
 * work. CheckAgainst is a later, separate step, since it needs a second file that has been read
 * the same way. Whatever finds damage goes through SetDamaged, which also empties the snapshot.
 */
#include "persistence/SlotFile.h"

#include <algorithm>
#include <cerrno>
#include <cmath>
#include <cstring>
#include <nlohmann/json.hpp>

#include "core/LogicManager.h"
#include "core/util/Text.h"
#include "engine/content/Scenes.h"
#include "engine/files/Files.h"
#include "entities/stats/EntityStats.h"
#include "levels/SpawnManager.h"
#include "persistence/FileTools.h"
#include "persistence/PersistentManager.h"
#include "persistence/SavedText.h"
#include "progression/GameModeManager.h"

// The UniqId that a new record of the same class has: fixed for a game system, empty for a scene object.
static std::string IdOfItsClass(const PersistentData& record) {
  // The record is itself a PersistentData, so a new object of its class is one too and the static
  // cast holds.
  const std::unique_ptr<engine::Described> fresh = record.Class().make();
  return static_cast<const PersistentData&>(*fresh).UniqId;
}

template <class T>
static std::shared_ptr<const T> RecordOf(const SnapShot& snapshot) {
  // T is built only to learn its UniqId. The result is null if the record is absent or of another
  // type.
  return snapshot.Find<T>(T().UniqId);
}

// Each of the Wrong… functions says what is wrong with a snapshot, or answers "".

static std::string WrongRecords(const SnapShot& snapshot) {
  for (const std::string id :
       {"ID_PERSISTENT_MANAGER", "ID_EVENT_MANAGER", "ID_INVENTORY", "ID_CHECKPOINT_MANAGER", "ID_STATS"})
    if (!snapshot.Find(id)) return "it has no record " + id;
  // Only ids that start with "ID_" are compared here; other common records pass unchecked.
  for (const auto& [id, record] : snapshot.commonElements)
    if (id.starts_with("ID_") && IdOfItsClass(*record) != id) return "its record " + id + " is of another class";
  // A non-empty fresh id means that a game system's record lies among the scene objects.
  for (const auto& [level, records] : snapshot.sceneElements)
    for (const auto& [id, record] : records)
      if (!IdOfItsClass(*record).empty()) return "its record " + id + " is of another class";
  return "";
}

static std::string WrongNumbers(const SnapShot& snapshot) {
  using enum EntityStats::StatsTypes;
  constexpr float kLargestBonus = 10'000;
  constexpr int kMostConversions = 10'000;
  for (const auto& [stat, bonus] : RecordOf<EntityStats::StatsPersistenceData>(snapshot)->permanetBonus) {
    // A Life bonus of -5 is refused, while -5 passes for a stat outside these four; 10,001 is
    // refused for each stat.
    const bool onlyGrows = stat == Life || stat == Fervour || stat == BeadSlots || stat == Strength;
    if (std::abs(bonus) > kLargestBonus || (onlyGrows && bonus < 0))
      return "its upgrades of " + std::string(engine::NameOf(stat)) + " are impossible";
  }
  if (RecordOf<PersistentManager::PersitentPersistenceData>(snapshot)->Time < 0) return "its play time is negative";
  const auto mode = RecordOf<GameModeManager::GameModePersistenceData>(snapshot);
  // This record is not among those WrongRecords requires, so a save without it is accepted.
  if (mode && (mode->NewGamePlusUpgrades < 0 || mode->NewGamePlusUpgrades > kMostConversions))
    return "its count of new games plus is impossible";
  return "";
}

static std::string CheckpointOf(const SnapShot& snapshot) {
  return RecordOf<SpawnManager::CheckPointPersistenceData>(snapshot)->activePrieDieuScene;
}

static std::string WrongCheckpoint(const SnapShot& snapshot) {
  const std::string level = CheckpointOf(snapshot);
  // A blank name passes and later becomes NoCheckpoint. Otherwise "D01Z02" has the six characters
  // needed, and passes if the build has a scene "D01Z02_LOGIC".
  const bool inWorld = level.size() >= 6 && level.starts_with('D') && level != LogicManager::CREDITS_LEVEL_NAME;
  if (IsBlank(level) || (inWorld && std::ranges::count(engine::Scenes::Build(), level + "_LOGIC"))) return "";
  return "its checkpoint \"" + level + "\" is no level that can be played";
}

SlotFile::SlotFile(const std::string& path) : _path(path) {
  const std::optional<std::string> text = FileTools::ReadNewest(path);
  if (!text) {
    // errno is copied at once, because later calls such as Exists may overwrite it. If the file
    // does not exist, the state stays Missing.
    const int error = errno;
    if (error == EFBIG) {
      SetDamaged("it is too large");
    } else if (engine::Files::Exists(path)) {
      state = State::DiskFailed;
      diskError = error;
      Log::Error("Persistence", path + " can't be read: " + std::strerror(error));
    }
    return;
  }
  if (!SavedText::ReadFile(*text, "** LoadGame", [&](const engine::Json& json) { snapshot.Read(json, path); })) {
    SetDamaged("it is no saved game");
    return;
  }
  // WrongRecords must stay first: the other two dereference records without testing for null.
  for (const auto check : {WrongRecords, WrongNumbers, WrongCheckpoint}) {
    const std::string reason = check(snapshot);
    if (reason.empty()) continue;
    SetDamaged(reason);
    return;
  }
  state = IsBlank(CheckpointOf(snapshot)) ? State::NoCheckpoint : State::Good;
}

void SlotFile::CheckAgainst(const SlotFile& backup) {
  // The first lost record empties this snapshot and makes CanBePlayed false, so only that one is
  // reported.
  for (const auto& [id, record] : backup.snapshot.commonElements)
    if (CanBePlayed() && id.starts_with("ID_") && !snapshot.Find(id)) SetDamaged("it has lost its record " + id);
}

void SlotFile::SetDamaged(const std::string& reason) {
  state = State::Damaged;
  snapshot.Clear();
  Log::Error("Persistence", _path + " is damaged: " + reason);
}
