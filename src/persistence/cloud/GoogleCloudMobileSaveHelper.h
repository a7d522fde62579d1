#pragma once
#include <map>

#include "engine/classes/Reader.h"
#include "engine/stores/Store.h"
#include "persistence/cloud/ICloudMobileSaveHelper.h"

// The back end in use: it keeps each file as a saved game of the engine's Store. Every request opens the saved game
// first, and goes on when the store has answered. Nothing that fails is tried again before the next request.
class GoogleCloudMobileSaveHelper : public ICloudMobileSaveHelper {
 public:
  GoogleCloudMobileSaveHelper();

  void UploadSave(CloudDataType cloudDataType, int slot) override;
  void DownloadSave(CloudDataType cloudDataType, int slot) override;
  void DeleteSave(CloudDataType cloudDataType, int slot) override;
  void getAll() override;
  void delAll() override;

  // Of two versions of the app settings, the one that has unlocked more wins; a tie goes to the original.
  void ResolveConflict(engine::SavedGameConflict& conflict);
  static int GetNumberUnlockedInAppSettings(const std::string& cloudData);
  static engine::Json ParseAppSettings(const std::string& cloudData);  // null if it is empty or damaged

 private:
  using Status = engine::StoreStatus;
  using SavedGame = engine::SavedGame;

  bool MayAsk(const std::string& request) const;
  void Open(const CloudMobileSaveFile& file, engine::Store::Opened opened);
  void Release(const CloudMobileSaveFile& file) { setProcessing(false, file.cloudDataType, file.slot); }

  void BeginUpload(CloudMobileSaveFile& file);
  void OnOpenToSave(CloudMobileSaveFile& file, Status status, const SavedGame& metaData);
  void OnGameSave(CloudMobileSaveFile& file, Status status);

  void BeginDownload(CloudMobileSaveFile& file);
  void OnOpenToLoad(CloudMobileSaveFile& file, Status status, const SavedGame& metaData);
  void OnLoad(CloudMobileSaveFile& file, Status status, const std::string& data);

  void OnDelete(Status status, const SavedGame& metaData);
  void onFetchAll(Status status, const std::vector<SavedGame>& list);
  void onDeleteFetchAll(Status status, const std::vector<SavedGame>& list);

  std::map<const CloudMobileSaveFile*, std::string> _sent;  // the texts of the commits that are under way
};
