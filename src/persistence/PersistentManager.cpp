/*
 * Saves and loads the game as one SnapShot, which stays in memory as currentSnapshot and is
 * printed to the slot's file. A save collects records from the level's objects, filed under the
 * level's name, and from the registered participants; a load hands them back. Leaving a level
 * stores its records, and entering one gives them to its objects again. The Inside flags keep a
 * save from running within another save, a load or a level change. Loading a slot also weighs its
 * file against the backup and renews one from the other.
 */
#include "persistence/PersistentManager.h"

#include <algorithm>
#include <filesystem>
#include <nlohmann/json.hpp>

#include "core/GameConstants.h"
#include "core/LogicManager.h"
#include "core/util/Text.h"
#include "enemies/spawning/EnemySpawner.h"
#include "engine/base/Trace.h"
#include "engine/files/Files.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Time.h"
#include "inventory/InventoryManager.h"
#include "levels/LevelManager.h"
#include "levels/SpawnManager.h"
#include "map/NewMapManager.h"
#include "persistence/FileTools.h"
#include "persistence/PersistentObject.h"
#include "persistence/SavedText.h"
#include "persistence/SlotFile.h"
#include "persistence/cloud/CloudMobileSaveManager.h"
#include "player/Zerizazu.h"
#include "progression/AlmsManager.h"
#include "progression/GameModeManager.h"
#include "progression/GuiltManager.h"
#include "progression/PublicSlotData.h"

namespace fs = std::filesystem;
using engine::Json;

// Saves carry the class names given by SAVED_AS, so these strings must stay as they are even if a
// class is renamed.
DESCRIBE(PersistentManager::PersitentPersistenceData,
         FIELDS(Corrupted, CurrentDomain, CurrentZone, HasBackup, Percent, Purge, Time, TimeAtSlotAscension,
                IsNewGamePlus, CanConvertToNewGamePlus, NewGamePlusUpgrades)
             SAVED_AS("Framework.Managers.PersistentManager+PersitentPersistenceData"))
DESCRIBE(PersistentManager::DEBUGPersistence,
         FIELDS(boolean1, boolean2, value1, value2) SAVED_AS("Framework.Managers.PersistentManager+DEBUGPersistence"))

// Logs a participant's exception, so that the others still get their turn.
template <class F>
static void Try(const std::string& what, F call) {
  try {
    call();
  } catch (const std::exception& failure) {
    Log::Error("** " + what + ": " + failure.what() + "\n" + engine::TraceOf(failure));
  }
}

// ---- participants

void PersistentManager::Initialize() {
  persistenceSystems.clear();
  currentSnapshot.Clear();
  PersistentManager::ResetPersistence();
  // The manager takes part in its own saves, since play time and percentage are a record like the
  // others.
  AddPersistentManager(*this);
  FileTools::OnWritten.Add(this, &PersistentManager::OnFileWritten);
}

// The program ends, so this is the last chance of a save that a busy disk has held up.
void PersistentManager::Dispose() {
  constexpr float kSeconds = 3;
  FileTools::Finish(kSeconds);
}

// Adding a participant twice changes nothing, so none is asked twice in one save.
void PersistentManager::AddPersistentManager(PersistentInterface& participant) {
  if (std::ranges::find(persistenceSystems, &participant) == persistenceSystems.end())
    persistenceSystems.push_back(&participant);
}

std::vector<PersistentInterface*> PersistentManager::InOrder() const {
  std::vector<PersistentInterface*> sorted = persistenceSystems;
  // Stable, so participants of equal order keep the order in which they were added: A, B and C
  // with orders 10, 0 and 0 come out as B, C, A.
  std::ranges::stable_sort(sorted, {}, &PersistentInterface::GetOrder);
  return sorted;
}

static std::vector<PersistentObject*> SavedObjects() {
  std::vector<PersistentObject*> objects = engine::Scene::FindAll<PersistentObject>();
  // Saving and loading both use this list, so an object that ignores persistence is left out of
  // both.
  std::erase_if(objects, [](const PersistentObject* object) { return object->IsIgnoringPersistence(); });
  return objects;
}

static std::string WithoutId(const PersistentObject& object) {
  return "Persisten Error: Object " + object.Host().name + " has persistence and not UniqueId component";
}

void PersistentManager::ResetAll() {
  Log::Debug("[Persistence]", "Reset all");
  currentSnapshot.Clear();
  for (PersistentInterface* participant : InOrder()) participant->ResetPersistence();
  // The player's stats are handled apart from the participants, here as in saving and loading,
  // because there may be no player.
  if (Core::Logic->Zerizazu) Core::Logic->Zerizazu->Stats.ResetPersistence();
}

// ---- saving

void PersistentManager::SaveGame(int slot, bool fullSave) {
  Log::Raw("**** Persistent: SAVEGAME");
  // Set before anything else, since SaveSnapShot writes to CurrentSaveSlot and is not told the
  // slot.
  CurrentSaveSlot = slot;
  if (slot == NOT_INITIALIZED_SLOT) return Log::Error("Trying to save slot without initializing");
  SaveSnapShot(currentSnapshot, Core::LevelManager->GetCurrentLevelName(), fullSave,
               CreateAndGetSaveGameInternalDir(slot));
}

void PersistentManager::SaveGameForMobile(const std::string& screenshot) {
  const std::string line = "[PersistenceManager] SaveGameForMobile Trying to save slot " +
                           std::string(CurrentSaveSlot < 0 ? "without initializing" : "in") +
                           " slot=" + std::to_string(CurrentSaveSlot);
  // Lets the coming save go to the cloud as well, if the cloud has such a slot. SaveGame_Internal
  // clears the flag after use, so other saves stay on the disk.
  cloudSaveEnabled = CurrentSaveSlot >= 0 && CurrentSaveSlot < CloudMobileSaveFile::kSlots;
  if (cloudSaveEnabled)
    Log::Raw(line);
  else
    Log::Error(line);
  // Has to come before the save, which is what hands the slot to the cloud.
  if (auto* copy = CloudMobileSaveManager::Instance().FindSlot(CurrentSaveSlot)) copy->screenShot = screenshot;
  SaveGame(true);
}

void PersistentManager::RestoreStored() {
  Log::Debug("[Persistence]", "RestoreStored");
  if (Core::Logic->Zerizazu) {
    EntityStats& stats = Core::Logic->Zerizazu->Stats;
    stats.Refill();
    // From level 2 on fervour is filled; below that it is emptied, whatever Refill has made of it.
    if (Core::Alms->GetPrieDieuLevel() > 1)
      stats.Fervour.SetToCurrentMax();
    else
      stats.Fervour.SetCurrent(0);
  }
  Core::InventoryManager->ResetObjectsEffects();
  // Comes last, so that the file holds the refilled stats.
  SaveGame(true);
}

// Waits up to about half a second for a busy disk, so that the answer is known on return: a
// finished write clears LastSaveFailed through OnFileWritten. The frame noted on success lets
// OnBeforeLevelLoad skip a second save.
bool PersistentManager::SaveBeforeLeaving() {
  constexpr float kSeconds = 0.5f;
  SaveGame(true);
  FileTools::Finish(kSeconds);
  if (!LastSaveFailed) _savedToLeaveIn = engine::Time::frame;
  return !LastSaveFailed;
}

// A level change that failed never reaches OnLevelLoaded, so the flag alone would block all later saves.
bool PersistentManager::IsLevelChanging() const {
  return InsideLoadLevelProcess && Core::LevelManager->InsideChangeLevel;
}

// The callers in this file pass currentSnapshot, which is also what SaveGame_Internal prints.
// Records put into another snapshot would not reach the file.
void PersistentManager::SaveSnapShot(SnapShot& snapshot, std::string_view scene, bool fullSave,
                                     const std::string& dataPath) {
  const auto refused = [](int number, const std::string& inside) {
    Log::Error("*** SAVEERROR " + std::to_string(number) + ". SAVE INSIDE " + inside +
               " PROCESS, PLEASE LOOK TRACE AND CALL A DEVELOPER");
  };
  if (IsLevelChanging()) return refused(1, "LOAD LEVEL");
  if (InsideSaveProcess) return refused(2, "SAVE");
  if (InsideLoadProcess) return refused(3, "LOAD");
  // Set only after the three checks, so a refused save leaves the flag of the running one alone. A
  // participant that asks for a save while giving its record is refused with number 2.
  InsideSaveProcess = true;

  SnapShot::Records& objects = snapshot.sceneElements[GetSceneKeyName(scene)];
  // An object that has gone since the last save thus leaves no record. The records of other levels
  // stay as they were.
  objects.clear();
  for (PersistentObject* object : SavedObjects())
    Try("SaveSnapShot, error persistent.GetCurrentPersistentState", [&] {
      // An object may give no record and is then passed over; for a participant, below, that is
      // logged as an error.
      const std::shared_ptr<const PersistentData> record = object->GetCurrentPersistentState(dataPath, fullSave);
      if (record && record->UniqId.empty()) return Log::Error(WithoutId(*object));
      if (record) objects[record->UniqId] = record;
    });

  const auto save = [&](const std::string& what, PersistentInterface& participant) {
    const std::string failed = "SaveSnapShot, error " + what + ".GetCurrentPersistentState";
    Try(failed, [&] {
      const std::shared_ptr<const PersistentData> record = participant.GetCurrentPersistentState(dataPath, fullSave);
      if (!record) return Log::Error("** " + failed + ": " + participant.GetPersistenID() + " gives no record");
      snapshot.commonElements[record->UniqId] = record;
    });
  };
  for (PersistentInterface* participant : InOrder()) save("item", *participant);
  // Has to follow the loop, in which the manager's own record with its percentage and times is
  // made.
  const auto own = snapshot.Find<PersitentPersistenceData>(std::string(EVENT_PERSITENT_ID));
  if (auto* copy = CloudMobileSaveManager::Instance().FindSlot(CurrentSaveSlot); copy && own)
    copy->Populate(own->Percent, own->Time, own->TimeAtSlotAscension);
  if (Core::Logic->Zerizazu)
    save("stats", Core::Logic->Zerizazu->Stats);
  else
    Log::Error("** SaveSnapShot, error stats.GetCurrentPersistentState: there is no player");

  SaveGame_Internal(CurrentSaveSlot);
  InsideSaveProcess = false;
}

// True means that the text was handed over, not that it is on the disk; LastSaveFailed tells that.
bool PersistentManager::SaveGame_Internal(int slot) {
  const std::string file = GetSaveGameFile(slot);
  Log::Raw("* SaveGame, saving slot " + std::to_string(slot) + " to file " + file);
  // Set ahead of SaveSecure, because a write that succeeds at once reports before that call
  // returns. Set afterwards, the flag would hide the success.
  LastSaveFailed = true;  // OnFileWritten clears it, which may take some frames
  try {
    // If printing throws, nothing has gone to the disk yet: the old file stays, and LastSaveFailed
    // remains true.
    const std::string text = SavedText::ToBase64(currentSnapshot.Print());
    FileTools::SaveSecure(file, text);
    if (cloudSaveEnabled) CloudMobileSaveManager::Instance().Mirror(CloudDataType::Slot, text, slot);
    cloudSaveEnabled = false;
    return true;
  } catch (const std::exception& failure) {
    Log::Error("** SaveGame error: " + std::string(failure.what()));
    return false;
  }
}

void PersistentManager::OnFileWritten(const std::string& path, bool written) {
  // Writes of settings are reported here, too, so the path has to pick out the current slot.
  if (path == GetSaveGameFile(CurrentSaveSlot)) LastSaveFailed = !written;
}

// ---- loading

static bool LoadGameSnapShotInternal(const std::string& path, SnapShot& snapshot) {
  // The caller's snapshot changes only if the file can be played.
  SlotFile file(path);
  if (file.CanBePlayed()) snapshot = std::move(file.snapshot);
  return file.CanBePlayed();
}

bool PersistentManager::LoadGameSnapShot(int slot, SnapShot& snapshot) const {
  return LoadGameSnapShotInternal(GetSaveGameFile(slot), snapshot);
}
bool PersistentManager::LoadGameBackupSnapShot(int slot, SnapShot& snapshot) const {
  return LoadGameSnapShotInternal(GetSaveGameBackupFile(slot), snapshot);
}

bool PersistentManager::LoadGame(int slot) {
  // LoadGameWithOutRespawn leaves CurrentSaveSlot alone, so whoever means to play the slot has to
  // set it.
  CurrentSaveSlot = slot;
  if (!LoadGameWithOutRespawn(slot)) {
    ResetAutomaticSlot();  // the game has been reset, and must not be saved over the unreadable slot
    return false;
  }
  Core::Logic->EnemySpawner->Reset();
  Core::SpawnManager->FirstSpanw = true;
  Core::SpawnManager->Respawn();
  return true;
}

// Keeps a damaged file under a free name, since somebody may still be able to repair it. False if the disk refuses.
static bool SetAside(const std::string& file) {
  if (!engine::Files::Exists(file)) return true;  // on a read-only disk, renaming a missing file fails, too
  std::error_code failure;
  std::string aside = file + "_damaged";
  // Tries "_damaged", then "_damaged2", "_damaged3" and so on, so that an earlier damaged file is
  // not replaced.
  for (int number = 2; fs::exists(aside, failure); ++number) aside = file + "_damaged" + std::to_string(number);
  fs::rename(file, aside, failure);
  if (failure) Log::Error("Persistence", file + " can't be set aside: " + failure.message());
  return !failure;
}

// Chooses between the slot's file and its backup, renews one from the other, and loads the chosen
// snapshot without placing the player. Since ResetAllData comes first, the running game is gone
// even if the answer is false.
bool PersistentManager::LoadGameWithOutRespawn(int slot) {
  Log::Raw("**** Persistent: LOADGAME");
  Core::Logic->ResetAllData();
  SlotFile file(GetSaveGameFile(slot)), backup(GetSaveGameBackupFile(slot));
  // The file may be intact and only out of reach now, so neither it nor the backup is touched.
  if (file.state == SlotFile::State::DiskFailed) return false;
  file.CheckAgainst(backup);
  const bool useBackup = file.IsWorseThan(backup);
  if (!useBackup && !file.CanBePlayed()) return false;

  // Makes the slot's folder before BackupSlot needs it, since DirectoryCopy throws if its source
  // is missing.
  const std::string dataPath = CreateAndGetSaveGameInternalDir(slot);
  if (useBackup) {
    Log::Warning("Loading backup for corrupted slot " + std::to_string(slot));
    // Moved away first, because RestoreBackup writes to the same name.
    SetAside(GetSaveGameFile(slot));
    RestoreBackup(slot);
  } else if (file.state == SlotFile::State::Good || backup.state != SlotFile::State::DiskFailed) {
    // A good file always becomes the new backup. One that can be played but is not in state Good
    // does so only if the old backup could be looked at, since an unreadable backup may be the
    // better of the two.
    BackupSlot(slot);
  }
  // Taken from what was already read, so the game loads even if the disk refused the copies above.
  currentSnapshot = std::move(useBackup ? backup.snapshot : file.snapshot);
  currentSnapshot.Print();  // now, so that the first save finds the levels already printed
  // Passing true for isloading tells a loaded slot from a mere level change; the manager's own
  // SetCurrentPersistentState takes over the play time only then.
  LoadSnapShot(currentSnapshot, "", true, dataPath);
  return true;
}

void PersistentManager::LoadSnapShot(const SnapShot& snapshot, std::string_view scene, bool isloading,
                                     const std::string& dataPath) {
  const auto warn = [](int number, const std::string& inside) {
    Log::Error("*** SAVEERROR " + std::to_string(number) + ". LOAD INSIDE " + inside +
               " PROCESS, PLEASE LOOK TRACE AND CALL A DEVELOPER");
  };
  // Where a save would be refused, a load is logged and carried out all the same.
  if (IsLevelChanging()) warn(4, "LOAD LEVEL");
  if (InsideSaveProcess) warn(5, "SAVE");
  if (InsideLoadProcess) warn(6, "LOAD");
  // While this is set, saves are refused with number 3, so a half-restored state does not get into
  // the file.
  InsideLoadProcess = true;

  // A level without an entry has not been saved in this game, and its objects are left as they
  // are.
  if (const auto level = snapshot.sceneElements.find(GetSceneKeyName(scene)); level != snapshot.sceneElements.end())
    for (PersistentObject* object : SavedObjects()) {
      // Has to equal the UniqId of the object's record, which is the key that SaveSnapShot used.
      const std::string id = object->GetPersistenID();
      const auto record = level->second.find(id);
      if (id.empty())
        Log::Warning(WithoutId(*object));
      else if (record == level->second.end())
        Log::Raw("*** LoadSnapShot -- NO DATA FOR " + object->Host().name);
      else
        Try("LoadSnapShot, error persistent.SetCurrentPersistentState",
            [&] { object->SetCurrentPersistentState(*record->second, isloading, dataPath); });
    }

  // A participant without a record, such as one added after the game was saved, is skipped without
  // a log entry and keeps its present state.
  const auto load = [&](const std::string& what, PersistentInterface& participant) {
    if (const auto record = snapshot.Find(participant.GetPersistenID()))
      Try("LoadSnapShot, error " + what + ".SetCurrentPersistentState",
          [&] { participant.SetCurrentPersistentState(*record, isloading, dataPath); });
  };
  for (PersistentInterface* participant : InOrder()) load("item", *participant);
  if (Core::Logic->Zerizazu) load("stats", Core::Logic->Zerizazu->Stats);
  InsideLoadProcess = false;
}

// Gives the level's objects and the participants their last stored state again. It comes from
// currentSnapshot, so no save file is read.
void PersistentManager::ResetCurrent() {
  const std::string level = Core::LevelManager->GetCurrentLevelName();
  Log::Trace("Persistence", "ResetCurrent - Reseting data on \"" + level + "\".");
  if (CurrentSaveSlot == NOT_INITIALIZED_SLOT) return;
  LoadSnapShot(currentSnapshot, level, false, CreateAndGetSaveGameInternalDir(CurrentSaveSlot));
}

// Describes a slot from its files alone and leaves currentSnapshot as it is.
std::optional<PersistentManager::PublicSlotData> PersistentManager::GetSlotData(int slot) const {
  SlotFile file(GetSaveGameFile(slot));
  const SlotFile backup(GetSaveGameBackupFile(slot));
  file.CheckAgainst(backup);
  PublicSlotData data;
  data.diskError = file.diskError;
  if (!file.CanBePlayed() && !backup.CanBePlayed()) {
    // A missing file without a playable backup counts as an empty slot; other pairs that can't be
    // played are reported as corrupted.
    if (file.state == SlotFile::State::Missing) return {};
    data.persistence = std::make_shared<PersitentPersistenceData>();
    data.persistence->Corrupted = true;
    return data;
  }

  const bool useBackup = file.IsWorseThan(backup);
  const SnapShot& saved = useBackup ? backup.snapshot : file.snapshot;
  // A copy, since the changes below must not reach the saved record. Neither this record nor the
  // checkpoint is tested for null, so a playable snapshot has to contain both.
  data.persistence =
      std::make_shared<PersitentPersistenceData>(*saved.Find<PersitentPersistenceData>(GetPersistenID()));
  PersitentPersistenceData& shown = *data.persistence;
  const std::string checkpoint =
      saved.Find<SpawnManager::CheckPointPersistenceData>(Core::SpawnManager->GetPersistenID())->activePrieDieuScene;
  const bool inKnownZone = Core::NewMapManager->ZoneHasName({shown.CurrentDomain, shown.CurrentZone, ""});
  // If the saved zone has no name to show, the scene of the active prie-dieu tells the place
  // instead.
  if (!inKnownZone && !IsBlank(checkpoint)) {
    // Characters 0 to 2 and 3 to 5: a scene that begins with "D01Z02" gives "D01" and "Z02".
    shown.CurrentDomain = checkpoint.substr(0, 3);
    shown.CurrentZone = checkpoint.substr(3, 3);
  }
  // This and the next two fields are worked out at each reading; GetCurrentPersistentState does
  // not fill them in.
  shown.CanConvertToNewGamePlus = GameModeManager::CanConvertToNewGamePlus(saved);
  // Doesn't mean that the slot can't be played: it is also set if the backup takes over, or if no
  // place can be told.
  shown.Corrupted = useBackup || (!inKnownZone && IsBlank(checkpoint));
  // A damaged backup counts as well, so this doesn't promise that it can be played.
  shown.HasBackup = backup.state != SlotFile::State::Missing;
  data.penitence = saved.Find<PenitenceManager::PenitencePersistenceData>(Core::PenitenceManager->GetPersistenID());
  data.flags = saved.Find<EventManager::FlagPersistenceData>(Core::Events->GetPersistenID());
  data.achievement =
      saved.Find<AchievementsManager::AchievementPersistenceData>(Core::AchievementsManager->GetPersistenID());
  return data;
}

// ---- level changes

void PersistentManager::OnBeforeLevelLoad(const Level* oldLevel, const Level* newLevel) {
  // Leaving one of these levels, or none at all, stores nothing.
  if (!oldLevel || oldLevel->LevelName == LogicManager::MENU_LEVEL_NAME ||
      oldLevel->LevelName == LogicManager::CREDITS_LEVEL_NAME || oldLevel->LevelName == LogicManager::ATTRACK_NAME)
    return;
  Log::Raw("**** PERSITENT EVENT: OnBeforeLevelLoad " + oldLevel->LevelName);
  if (CurrentSaveSlot == NOT_INITIALIZED_SLOT) return Log::Error("Trying to save slot without initializing");
  InsideLoadLevelProcess = false;  // an earlier change may have failed and left it set
  // Whoever chooses "Save and leave" would wait twice for a slow disk.
  const bool toMenu = newLevel && newLevel->LevelName == LogicManager::MENU_LEVEL_NAME;
  // SaveBeforeLeaving has noted the frame of its save; if the menu is loaded in that same frame,
  // the level is already stored.
  if (!toMenu || _savedToLeaveIn != engine::Time::frame)
    SaveSnapShot(currentSnapshot, oldLevel->LevelName, false, CreateAndGetSaveGameInternalDir(CurrentSaveSlot));
  // Set after the save, which IsLevelChanging could otherwise refuse with number 1.
  InsideLoadLevelProcess = true;
  Log::Trace("Persistence", "Persistence SAVE: " + oldLevel->LevelName);
}

void PersistentManager::OnLevelLoaded(const Level*, const Level* newLevel) {
  const bool inMenu = newLevel && newLevel->LevelName == LogicManager::MENU_LEVEL_NAME;
  // The exchange sets the flag before the repair starts, so only the first arrival in the menu
  // runs it, whatever comes of it.
  if (inMenu && !std::exchange(FixHasBeenApplied, true)) ApplyBeadRewardsFix();
  // Cleared before the load below, which would otherwise be logged as one inside a level change.
  InsideLoadLevelProcess = false;
  if (!newLevel || inMenu) return;
  Log::Raw("**** PERSITENT EVENT: OnLevelLoaded " + newLevel->LevelName);
  if (CurrentSaveSlot == NOT_INITIALIZED_SLOT) return;  // nothing was saved
  // The participants get their records again, too, with isloading false.
  LoadSnapShot(currentSnapshot, newLevel->LevelName, false, CreateAndGetSaveGameInternalDir(CurrentSaveSlot));
}

// ---- the files of a slot

std::string PersistentManager::GetSceneKeyName(std::string_view scene) { return LowerCase(scene); }

// Slot 0 has the folder "savegame_0" and beside it the file "savegame_0.save". The backups of both
// add BACKUP_SUFIX at the very end.
std::string PersistentManager::GetSaveGameInternalName(int slot) {
  return GetPathAppSettings("savegame_" + std::to_string(slot));
}
std::string PersistentManager::GetSaveGameBackupInternalName(int slot) {
  return GetSaveGameInternalName(slot) + std::string(BACKUP_SUFIX);
}
std::string PersistentManager::GetSaveGameFile(int slot) { return GetSaveGameInternalName(slot) + ".save"; }
std::string PersistentManager::GetSaveGameBackupFile(int slot) {
  return GetSaveGameFile(slot) + std::string(BACKUP_SUFIX);
}

static void MakeFolder(const std::string& folder) {
  std::error_code failure;
  // A folder that is already there is no failure.
  fs::create_directories(folder, failure);
  if (failure) Log::Error("The folder " + folder + " can't be made: " + failure.message());
}

std::string PersistentManager::CreateAndGetSaveGameInternalDir(int slot) {
  // The slash at the end lets participants append a file name to dataPath directly.
  const std::string folder = GetSaveGameInternalName(slot) + "/";
  MakeFolder(folder);
  return folder;
}

bool PersistentManager::ExistSlot(int slot) const { return engine::Files::Exists(GetSaveGameFile(slot)); }
bool PersistentManager::ExistBackupSlot(int slot) const { return engine::Files::Exists(GetSaveGameBackupFile(slot)); }

static bool CopySlot(const std::string& file, const std::string& toFile, const std::string& folder,
                     const std::string& toFolder) {
  // A slot without a file is no error, so nothing is logged.
  if (!engine::Files::Exists(file)) return false;
  try {
    FileTools::CopyFile(file, toFile, true);
    // The file is copied before the folder. If the folder then fails, the answer is false although
    // the file has been replaced.
    FileTools::DirectoryCopy(folder, toFolder, true, true);
    return true;
  } catch (const std::exception& failure) {
    Log::Error("Persistence", failure.what());
    return false;
  }
}

bool PersistentManager::BackupSlot(int slot) {
  return CopySlot(GetSaveGameFile(slot), GetSaveGameBackupFile(slot), GetSaveGameInternalName(slot),
                  GetSaveGameBackupInternalName(slot));
}
bool PersistentManager::RestoreBackup(int slot) {
  return CopySlot(GetSaveGameBackupFile(slot), GetSaveGameFile(slot), GetSaveGameBackupInternalName(slot),
                  GetSaveGameInternalName(slot));
}

// Makes the backup of one slot the main file of another; the backup that toSlot has of its own
// stays.
bool PersistentManager::CopyBackup(int slot, int toSlot) {
  return CopySlot(GetSaveGameBackupFile(slot), GetSaveGameFile(toSlot), GetSaveGameBackupInternalName(slot),
                  GetSaveGameInternalName(toSlot));
}

bool PersistentManager::DeleteSaveGame(int slot) {
  // Otherwise a save still waiting for a busy file would bring the slot back after its deletion.
  FileTools::Cancel(GetSaveGameFile(slot));
  const auto remove = [](const std::string& file, const std::string& folder) {
    std::error_code failure;
    const bool existed = fs::remove(file, failure);
    // If the file can't be removed, existed is false and the folder stays with it.
    if (existed) fs::remove_all(folder, failure);
    if (failure) Log::Error("Persistence", file + " can't be deleted: " + failure.message());
    return existed;
  };
  // The backup goes first: if the program is killed in between, the game as last saved remains, not an older one.
  const bool backup = remove(GetSaveGameBackupFile(slot), GetSaveGameBackupInternalName(slot));
  const bool saved = remove(GetSaveGameFile(slot), GetSaveGameInternalName(slot));
  // The cloud's copy goes with the main file, not with a backup that was left alone.
  if (saved) CloudMobileSaveManager::Instance().DeleteCloudMobileSaveFileSlot(slot);
  return saved || backup;
}

bool PersistentManager::SetSlotAside(int slot) {
  const std::string files[] = {GetSaveGameFile(slot), GetSaveGameBackupFile(slot)};
  // Both files are looked at before either is renamed, so this refusal leaves the slot as it was.
  for (const std::string& file : files)
    if (SlotFile(file).state == SlotFile::State::DiskFailed) return false;  // the file may be intact
  // Stops at the first failure: if the main file can't be renamed, the backup isn't tried. A
  // missing file counts as set aside.
  return std::ranges::all_of(files, SetAside);
}

// ---- settings that belong to no slot

std::string PersistentManager::GetPlatformDirectory() { return engine::Files::Folder() + "/Savegames//"; }

std::string PersistentManager::GetPathAppSettings(std::string_view fileName) {
  const std::string folder = GetPlatformDirectory();
  // Makes the folder on first use. It ends in slashes, so a name is simply appended, and a blank
  // name gives the folder itself.
  if (!engine::Files::Exists(folder)) MakeFolder(folder);
  return IsBlank(fileName) ? folder : folder + std::string(fileName);
}

// False for an empty file as well as for a missing one, but only the missing one is logged as an
// error. The text is empty in both cases.
bool PersistentManager::TryToReadFile(const std::string& filePath, std::string& text) {
  const std::optional<std::string> found = FileTools::ReadNewest(filePath);
  text = found.value_or("");
  if (!found) Log::Error("File at path '" + filePath + "' does not exists!");
  if (found && text.empty()) Log::Raw("File at path '" + filePath + "' is empty.");
  return !text.empty();
}

// Gives a null Json, not an empty object, if nothing usable was found. WriteAppSettings relies on
// that to tell damaged settings from settings without keys.
Json PersistentManager::ReadAppSettings(const std::string& filePath, const std::string& parseErrorPrefix) {
  std::string text;
  if (!TryToReadFile(filePath, text)) return {};
  const std::optional<std::string> json = SavedText::FromBase64(text);
  if (!json) {
    Log::Error("Error while loading settings file: " + filePath + " is not in Base64");
    return {};
  }
  if (json->empty()) return {};
  try {
    return SavedText::Parse(*json);
  } catch (const std::exception& failure) {
    Log::Error(parseErrorPrefix + failure.what());
    return {};
  }
}

std::optional<std::string> PersistentManager::WriteAppSettings(const Json& keys) {
  const std::string path = GetPathAppSettings(APP_SETTINGS_PATH);
  const std::optional<std::string> before = FileTools::ReadNewest(path);
  // An empty text or a missing file may be started afresh. A file that exists but can't be read is
  // neither, and leads to the refusal below instead of being overwritten.
  const bool nothingSet = before ? before->empty() : !engine::Files::Exists(path);
  Json settings = nothingSet ? Json::object() : ReadAppSettings(path);
  if (!settings.is_object()) return {};
  // Replaces equal keys and keeps the others: a=1, b=2 updated with b=3 gives a=1, b=3.
  settings.update(keys);
  const std::string text = SavedText::Of(settings);
  FileTools::SaveSecure(path, text);
  return text;
}

// ---- time and progress

float PersistentManager::GetCurrentTimePlayed() const {
  // The time at the last load plus what the clock has run since: with 600 seconds stored at clock
  // 50, clock 80 gives 630.
  return TimeStored + float(engine::Time::real) - LastTimeStored;
}

float PersistentManager::PercentCompleted() const {
  float percent = Core::Events->GetPercentageCompletition() + Core::NewMapManager->GetPercentageCompletition() +
                  Core::SpawnManager->GetPercentageCompletition() + Core::InventoryManager->GetPercentageCompletition();
  if (const Zerizazu* player = Core::Logic->Zerizazu) {
    const EntityStats& stats = player->Stats;
    // Each upgrade weighs the same: 2 of life, 1 of fervour and 3 of the sword add six times the
    // Upgraded value. Without a player they are left out.
    const int upgrades = stats.Life.GetUpgrades() + stats.Fervour.GetUpgrades() + stats.SwordGrade.GetUpgrades();
    percent += float(upgrades) * GameConstants::PercentageValues.at(PercentageType::Upgraded);
  }
  if (Core::GameModeManager->IsCurrentMode(GameModeManager::GAME_MODES::NEW_GAME_PLUS))
    percent += Core::PenitenceManager->GetPercentageCompletition();
  return percent;
}

void PersistentManager::PrepareForNewGamePlus() {
  // Forgets the stored state of the levels, while the participants' records in commonElements
  // stay. The play time runs on, and the next line notes how much of it had passed.
  currentSnapshot.sceneElements.clear();
  TimeAtSlotAscension = GetCurrentTimePlayed();
}

// ---- for developers

static void AddFiller(SnapShot::Records& records, const std::string& idStart) {
  auto filler = std::make_shared<PersistentManager::DEBUGPersistence>();
  // Within one level idStart has to differ from record to record, or a later filler replaces an
  // earlier one.
  filler->UniqId = idStart + "_TEST_ID_VERY_LONG_ID_LIKE_EVERY_IDS";
  records[filler->UniqId] = filler;
}

void PersistentManager::HACK_EnableNewGamePlusInCurrent() {
  const std::string scene(GameModeManager::SCENE_GAMEPLUS);
  // Makes the snapshot look as if that scene had been saved with one object.
  AddFiller(currentSnapshot.sceneElements[scene], scene + "_");
}

void PersistentManager::DEBUG_SaveAllData(int slot, int, int elementPerScene) {
  Core::GuiltManager->DEBUG_AddAllGuilts();
  Core::InventoryManager->TestAddAllObjects();
  for (const std::string& level : Core::LevelManager->DEBUG_GetAllLevelsName()) {
    const std::string scene = GetSceneKeyName(level);
    // Drops the level's real records in favour of the fillers. For the current level, SaveGame
    // then puts the real ones back, since it clears and refills that entry.
    SnapShot::Records& records = currentSnapshot.sceneElements[scene] = {};
    for (int i = 0; i < elementPerScene; ++i)
      AddFiller(records, scene + "_" + std::to_string(i) + "Framework.Managers.PersistentManager");
  }
  SaveGame(slot, true);
}

// ---- its own record

std::unique_ptr<PersistentData> PersistentManager::GetCurrentPersistentState(const std::string&, bool) {
  auto data = std::make_unique<PersitentPersistenceData>();
  data->Percent = PercentCompleted();
  data->Time = GetCurrentTimePlayed();
  data->TimeAtSlotAscension = TimeAtSlotAscension;
  // Without a player Purge keeps the default of a new record.
  if (const Zerizazu* player = Core::Logic->Zerizazu) data->Purge = player->Stats.Purge.Current();
  data->CurrentZone = Core::NewMapManager->CurrentSafeScene.Zone;
  data->CurrentDomain = Core::NewMapManager->CurrentSafeScene.District;
  data->IsNewGamePlus = Core::GameModeManager->IsCurrentMode(GameModeManager::GAME_MODES::NEW_GAME_PLUS);
  data->NewGamePlusUpgrades = Core::GameModeManager->GetNewGamePlusUpgrades();
  return data;
}

void PersistentManager::SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string&) {
  // A level change hands this record back, too. Taking it over then would set the play time back
  // to that of the last save.
  if (!isloading) return;
  // Throws if the record is of another class, which LoadSnapShot logs through Try.
  const auto& saved = dynamic_cast<const PersitentPersistenceData&>(data);
  TimeStored = saved.Time;
  TimeAtSlotAscension = saved.TimeAtSlotAscension;
  // Belongs to TimeStored: GetCurrentTimePlayed counts on from this moment.
  LastTimeStored = float(engine::Time::real);
}

void PersistentManager::ResetPersistence() {
  LastTimeStored = float(engine::Time::real);
  TimeStored = TimeAtSlotAscension = 0;
  // A process that was broken off may have left one of these set, and later saves would then be
  // refused.
  InsideLoadLevelProcess = InsideSaveProcess = InsideLoadProcess = LastSaveFailed = false;
}
