#pragma once
#include <array>
#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Sequence.h"
#include "persistence/cloud/ICloudMobileSaveHelper.h"

// Mirrors the ten slots, the app settings, the boss-rush records and the options to the player's cloud. Code that
// writes one of these files passes its text to Mirror. After the sign-in, each cloud copy is placed where the local
// file is missing; nothing is ever merged. While nobody is signed in, or the mirroring is off, every request does
// nothing.
class CloudMobileSaveManager : public engine::Component {
  COMPONENT(CloudMobileSaveManager, engine::Component)
  static CloudMobileSaveManager& Instance();

  bool initialized = false;  // the records exist; the landing screen sees to that
  bool downloadReady = false;
  std::string cloudSyncPath;  // of the empty marker file that switches the mirroring off
  bool cloudSync = false;     // the marker existed at the last look
  bool cloudSaveEnabled = true;
  std::unique_ptr<ICloudMobileSaveHelper> mobileHelper;
  std::array<std::unique_ptr<CloudMobileSaveFileSlot>, CloudMobileSaveFile::kSlots> cloudSaves;
  std::unique_ptr<CloudMobileSaveFileAppSettings> cloudAppSettings;
  std::unique_ptr<CloudMobileSaveFileBossRush> cloudBossRush;
  std::unique_ptr<CloudMobileSaveFileOptions> cloudOptions;

  void Initialize();
  void InitializeWithNetwork();
  bool CheckMobileHelper();  // whether requests are made
  bool IsUnderWay(CloudDataType type) const { return mobileHelper && mobileHelper->isProcessing(type, 0); }

  CloudMobileSaveFile* Find(CloudDataType cloudDataType, int slot = 0) const;  // none before Initialize
  CloudMobileSaveFileSlot* FindSlot(int slot) const;
  std::vector<CloudMobileSaveFile*> Files() const;  // settings, options, boss rush, slots

  // ---- the switch. The first three answer whether the marker exists afterwards.
  bool CheckCloudSync();
  bool CreateCloudSync();
  bool DeleteCloudSync();
  bool Switch(bool on);  // on uploads everything, off deletes every copy; answers whether it is on now

  // ---- uploads
  void Mirror(CloudDataType cloudDataType, const std::string& text, int slot = 0);
  void Upload(CloudMobileSaveFile& file);
  void UploadCloudMobileSaveFileAppSettings() { UploadIfKnown(cloudAppSettings.get()); }
  void UploadCloudMobileSaveFileBossRush() { UploadIfKnown(cloudBossRush.get()); }
  void UploadCloudMobileSaveFileOptions() { UploadIfKnown(cloudOptions.get()); }
  void UploadCloudMobileSaveFileSlot(int slot) { UploadIfKnown(FindSlot(slot)); }
  void UploadCloudMobileSaveFileSlotAll();
  void UploadAll();
  void UploadSave(int slot);  // without marking the record

  // ---- downloads
  void DownloadAll();
  void DownloadCloudMobileSaveFileAppSettings() { Download(cloudAppSettings.get()); }
  void DownloadCloudMobileSaveFileBossRush() { Download(cloudBossRush.get()); }
  void DownloadCloudMobileSaveFileOptions() { Download(cloudOptions.get()); }
  void DownloadCloudMobileSaveFileSlot(int slot) { Download(FindSlot(slot)); }
  void DownloadCloudMobileSaveFileSlotAll();
  void DownloadSave(int slot);  // only logs
  void WaitForDownload(CloudDataType cloudDataType, int slot);
  static bool LocalFileExist(const std::string& path);
  void PopulateLocalFile(CloudMobileSaveFile& cloudFile);  // unused so far, like the next
  void PopulateLocalFiles();

  // ---- deleting and listing
  void DeleteCloudMobileSaveFileSlot(int slot);
  void getAll();
  void delAll();
  void PrintCloudSave(int slot) const;

 protected:
  void Wake() override;

 private:
  void UploadIfKnown(CloudMobileSaveFile* file);
  void Download(CloudMobileSaveFile* file);
  engine::Sequence PlaceWhenRead(CloudMobileSaveFile& file);

  static inline engine::Ref<CloudMobileSaveManager> singleton;
};
