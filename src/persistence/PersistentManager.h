#pragma once
#include <optional>
#include <vector>

#include "core/Core.h"
#include "core/PersistentInterface.h"
#include "persistence/SnapShot.h"

class Level;

// Saves and loads the game in its slots. The slot in play is also written at every level change, and the new level then
// gets back what is known of it. A slot that was loaded has a backup from then on, which stands in for a broken file.
class PersistentManager : public GameSystem, public PersistentInterface {
 public:
  using PersistentData = ::PersistentData;
  using PercentageType = ::PercentageType;
  using SnapShot = ::SnapShot;

  static constexpr int MAX_SLOTS = 3;  // that the menus offer
  static constexpr std::string_view APP_SETTINGS_PATH = "/app_settings";

  struct PersitentPersistenceData : PersistentData {
    DESCRIBED(PersitentPersistenceData, PersistentData)
    PersitentPersistenceData() : PersistentData(std::string(EVENT_PERSITENT_ID)) {}
    bool Corrupted = false;                  // only said to menus, never saved
    std::string CurrentDomain, CurrentZone;  // "D01", "Z02"
    bool HasBackup = false;                  // only said to menus
    float Percent = 0;                       // of the game is done
    float Purge = 0;
    float Time = 0;                 // seconds played
    float TimeAtSlotAscension = 0;  // of these, before it became a new game plus
    bool IsNewGamePlus = false;
    bool CanConvertToNewGamePlus = false;  // only said to menus
    int NewGamePlusUpgrades = 0;
  };
  struct DEBUGPersistence : PersistentData {  // fills a save for developers
    DESCRIBED(DEBUGPersistence, PersistentData)
    bool boolean1 = false, boolean2 = false;
    float value1 = 1230.4f, value2 = 9191;
  };
  struct PublicSlotData;  // in persistence/PublicSlotData.h

  // ---- the slot in play; -1: none, and nothing is saved
  static int GetAutomaticSlot() { return CurrentSaveSlot; }
  static void SetAutomaticSlot(int slot) { CurrentSaveSlot = slot; }
  static void ResetAutomaticSlot() { CurrentSaveSlot = NOT_INITIALIZED_SLOT; }

  // ---- saving. A full save is one at an altar, not at a level change.
  void SaveGame(bool fullSave) { SaveGame(CurrentSaveSlot, fullSave); }
  void SaveGame(int slot, bool fullSave);  // which is in play from then on
  void SaveGameForMobile();                // at an altar
  void RestoreStored();                    // refills the player and saves

  bool cloudSaveEnabled = false;  // the next write of a slot is worth a copy in the cloud

  // ---- loading
  bool LoadGame(int slot);  // and puts the player where he comes back
  bool LoadGameWithOutRespawn(int slot);
  bool LoadGameSnapShot(int slot, SnapShot& snapshot) const;
  bool LoadGameBackupSnapShot(int slot, SnapShot& snapshot) const;
  std::optional<PublicSlotData> GetSlotData(int slot) const;  // nothing for an empty slot
  void ResetCurrent();                                        // the level as it was saved last

  // ---- the files of a slot
  bool ExistSlot(int slot) const;
  bool ExistBackupSlot(int slot) const;
  bool DeleteSaveGame(int slot);  // and its backup
  bool BackupSlot(int slot);
  bool RestoreBackup(int slot);
  static std::string GetSaveGameFile(int slot);
  static std::string GetSaveGameBackupFile(int slot);
  static std::string GetSaveGameInternalName(int slot);  // of the folder for what participants keep there themselves
  static std::string GetSaveGameBackupInternalName(int slot);
  static std::string CreateAndGetSaveGameInternalDir(int slot);
  static std::string GetSceneKeyName(std::string_view scene);

  // ---- settings that belong to no slot. Whoever writes there reads the file first, sets keys of his own and keeps
  // all others.
  static std::string GetPlatformDirectory();
  static std::string GetPathAppSettings(std::string_view fileName);  // in that folder, which is made
  static bool TryToReadFile(const std::string& filePath, std::string& text);
  static engine::Json ReadAppSettings(const std::string& filePath);  // no object: there is nothing to read

  // ---- around every level change
  void OnBeforeLevelLoad(const Level* oldLevel, const Level* newLevel);
  void OnLevelLoaded(const Level* oldLevel, const Level* newLevel);

  // ---- time and progress
  float LastTimeStored = 0;  // seconds since the program started, when TimeStored was taken
  float TimeStored = 0;      // seconds played until then
  float TimeAtSlotAscension = 0;
  float GetCurrentTimePlayed() const;
  float GetCurrentTimePlayedForAC44() const { return GetCurrentTimePlayed() - TimeAtSlotAscension; }
  float PercentCompleted() const;  // of the game
  void PrepareForNewGamePlus();
  void HACK_EnableNewGamePlusInCurrent();

  void AddPersistentManager(PersistentInterface& participant);
  void ResetAll();  // to the state of a new game

  void Initialize() override;

  std::string GetPersistenID() const override { return std::string(EVENT_PERSITENT_ID); }
  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string& dataPath) override;
  void ResetPersistence() override;

 private:
  static constexpr int NOT_INITIALIZED_SLOT = -1;
  static constexpr std::string_view BACKUP_SUFIX = "_backup", EVENT_PERSITENT_ID = "ID_PERSISTENT_MANAGER";

  void SaveSnapShot(SnapShot& snapshot, std::string_view scene, bool fullSave, const std::string& dataPath);
  bool SaveGame_Internal(int slot);
  void LoadSnapShot(const SnapShot& snapshot, std::string_view scene, bool isloading, const std::string& dataPath);
  bool IsLevelChanging() const;
  std::vector<PersistentInterface*> InOrder() const;

  static inline int CurrentSaveSlot = NOT_INITIALIZED_SLOT;
  SnapShot currentSnapshot;  // of the slot in play
  bool InsideLoadLevelProcess = false, InsideSaveProcess = false, InsideLoadProcess = false;
  std::vector<PersistentInterface*> persistenceSystems;  // in the order in which they joined
};
