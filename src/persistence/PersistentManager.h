#pragma once
#include <optional>
#include <vector>

#include "core/Core.h"
#include "core/PersistentInterface.h"
#include "persistence/SnapShot.h"

class Level;

// Saves and loads the game in numbered slots. Every level change saves the current slot and then applies the saved
// records to the new level. Loading a good slot copies it to its backup; a damaged one (see SlotFile) is replaced by
// it.
class PersistentManager : public GameSystem, public PersistentInterface {
 public:
  using PersistentData = ::PersistentData;
  using PercentageType = ::PercentageType;
  using SnapShot = ::SnapShot;

  static constexpr int MAX_SLOTS = 3;     // the menus offer slots 0 to 2
  static constexpr int SCRATCH_SLOT = 9;  // for a run that opens a level directly; no later run reads it
  static constexpr std::string_view APP_SETTINGS_PATH = "/app_settings";

  struct PersitentPersistenceData : PersistentData {
    DESCRIBED(PersitentPersistenceData, PersistentData)
    PersitentPersistenceData() : PersistentData(std::string(EVENT_PERSITENT_ID)) {}
    bool Corrupted = false;                  // set only by GetSlotData
    std::string CurrentDomain, CurrentZone;  // "D01", "Z02"
    bool HasBackup = false;                  // set only by GetSlotData
    float Percent = 0;                       // the completion percentage
    float Purge = 0;
    float Time = 0;                 // seconds played
    float TimeAtSlotAscension = 0;  // seconds played at the last conversion to a new game plus
    bool IsNewGamePlus = false;
    bool CanConvertToNewGamePlus = false;  // set only by GetSlotData
    int NewGamePlusUpgrades = 0;
  };
  struct DEBUGPersistence : PersistentData {  // a filler record, see DEBUG_SaveAllData
    DESCRIBED(DEBUGPersistence, PersistentData)
    bool boolean1 = false, boolean2 = false;
    float value1 = 1230.4f, value2 = 9191;
  };
  struct PublicSlotData;  // in progression/PublicSlotData.h

  // ---- the current slot; while it is -1, nothing is saved
  static int GetAutomaticSlot() { return CurrentSaveSlot; }
  static void SetAutomaticSlot(int slot) { CurrentSaveSlot = slot; }
  static void ResetAutomaticSlot() { CurrentSaveSlot = NOT_INITIALIZED_SLOT; }

  // ---- saving. fullSave is false only for the saves made by a level change.
  void SaveGame(bool fullSave) { SaveGame(CurrentSaveSlot, fullSave); }
  void SaveGame(int slot, bool fullSave);                      // also makes it the current slot
  void SaveGameForMobile(const std::string& screenshot = {});  // at a prie-dieu; a PNG's bytes for the cloud copy
  void RestoreStored();                                        // refills the player and saves
  bool SaveBeforeLeaving();  // gives a busy disk a moment; false if nothing was written

  // True while the disk is full or read-only. The slot then still holds an earlier save.
  bool LastSaveFailed = false;
  bool cloudSaveEnabled = false;  // the next write of a slot is also uploaded

  // ---- loading. Both loads reset the game first; they answer false if neither the slot nor its backup can be played.
  bool LoadGame(int slot);  // makes it the current slot and respawns the player at its checkpoint
  bool LoadGameWithOutRespawn(int slot);
  bool LoadGameSnapShot(int slot, SnapShot& snapshot) const;
  bool LoadGameBackupSnapShot(int slot, SnapShot& snapshot) const;
  std::optional<PublicSlotData> GetSlotData(int slot) const;  // nothing for an empty slot
  void ResetCurrent();                                        // applies the current level's last saved records again

  // ---- the files of a slot
  bool ExistSlot(int slot) const;
  bool ExistBackupSlot(int slot) const;
  bool DeleteSaveGame(int slot);          // and its backup
  bool CopyBackup(int slot, int toSlot);  // to be played there, while the slot itself can't be read
  // Renames a damaged slot's file and its backup, so that a new game can use the slot. False if one can't be renamed.
  bool SetSlotAside(int slot);
  bool BackupSlot(int slot);
  bool RestoreBackup(int slot);
  static std::string GetSaveGameFile(int slot);
  static std::string GetSaveGameBackupFile(int slot);
  static std::string GetSaveGameInternalName(int slot);  // the slot's folder, for participants' own files
  static std::string GetSaveGameBackupInternalName(int slot);
  static std::string CreateAndGetSaveGameInternalDir(int slot);
  static std::string GetSceneKeyName(std::string_view scene);

  // ---- the settings folder, and the app-settings file that all slots share
  static std::string GetPlatformDirectory();
  static std::string GetPathAppSettings(std::string_view fileName);  // creates the folder
  static bool TryToReadFile(const std::string& filePath, std::string& text);
  // Null if the file is missing, empty or damaged; the log says which. AppSettings::Read is the simpler one.
  static engine::Json ReadAppSettings(const std::string& filePath,
                                      const std::string& parseErrorPrefix = "Parsing error: ");
  // Sets these keys and keeps all others. A file that is damaged or can't be read stays as it is: no text.
  static std::optional<std::string> WriteAppSettings(const engine::Json& keys);  // the text that it wrote

  // ---- called by LevelManager
  void OnBeforeLevelLoad(const Level* oldLevel, const Level* newLevel);
  void OnLevelLoaded(const Level* oldLevel, const Level* newLevel);
  void ApplyBeadRewardsFix();  // OnLevelLoaded calls it at the first visit to the main menu

  // ---- time and progress
  float LastTimeStored = 0;  // seconds since the program started, when TimeStored was taken
  float TimeStored = 0;      // seconds played until then
  float TimeAtSlotAscension = 0;
  float GetCurrentTimePlayed() const;
  float GetCurrentTimePlayedForAC44() const { return GetCurrentTimePlayed() - TimeAtSlotAscension; }
  float PercentCompleted() const;
  void PrepareForNewGamePlus();

  // ---- for developers
  void HACK_EnableNewGamePlusInCurrent();
  void DEBUG_SaveAllData(int slot, int mapReveals, int elementPerScene);  // saves all items, and filler in every level

  void AddPersistentManager(PersistentInterface& participant);
  void ResetAll();  // to the state of a new game

  void Initialize() override;
  void Dispose() override;

  std::string GetPersistenID() const override { return std::string(EVENT_PERSITENT_ID); }
  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string& dataPath) override;
  void ResetPersistence() override;

 private:
  static constexpr int NOT_INITIALIZED_SLOT = -1;
  static constexpr std::string_view REWARDS_FIX_KEY = "REWARDS_FIX";
  static constexpr std::string_view BACKUP_SUFIX = "_backup", EVENT_PERSITENT_ID = "ID_PERSISTENT_MANAGER";

  void SaveSnapShot(SnapShot& snapshot, std::string_view scene, bool fullSave, const std::string& dataPath);
  bool SaveGame_Internal(int slot);
  void OnFileWritten(const std::string& path, bool written);
  void LoadSnapShot(const SnapShot& snapshot, std::string_view scene, bool isloading, const std::string& dataPath);
  bool IsLevelChanging() const;
  std::vector<PersistentInterface*> InOrder() const;

  static inline int CurrentSaveSlot = NOT_INITIALIZED_SLOT;
  static inline bool FixHasBeenApplied = false;  // ApplyBeadRewardsFix has run since the program started
  SnapShot currentSnapshot;                      // of the current slot
  uint32_t _savedToLeaveIn = 0;                  // the frame of the last save before leaving
  bool InsideLoadLevelProcess = false, InsideSaveProcess = false, InsideLoadProcess = false;
  std::vector<PersistentInterface*> persistenceSystems;  // the participants, in the order of registration
};
