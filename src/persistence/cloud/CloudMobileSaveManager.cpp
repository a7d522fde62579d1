/*
 * Mirrors the local save and settings files to the cloud through a helper that carries out the
 * requests. Initialize has to come first: it makes the records that requests and waits refer to,
 * and reads the switch from disk. Each new text goes through Mirror into its record and then to
 * the helper, if CheckMobileHelper allows it. Downloads are asynchronous: a sequence waits for
 * each record's flags to change and then puts the cloud copy in place, unless a local file exists.
 */
#include "persistence/cloud/CloudMobileSaveManager.h"

#include <filesystem>

#include "core/Core.h"
#include "core/util/Text.h"
#include "engine/files/Files.h"
#include "engine/scene/Scene.h"
#include "persistence/FileTools.h"
#include "persistence/cloud/GoogleCloudMobileSaveHelper.h"
#include "progression/BossRushManager.h"
#include "progression/ColorPaletteManager.h"

DESCRIBE(CloudMobileSaveManager)

static void Tell(const std::string& line) { engine::Note("[CloudMobileSaveManager] " + line); }
static std::string TruthText(bool value) { return value ? "True" : "False"; }

CloudMobileSaveManager& CloudMobileSaveManager::Instance() {
  // Relies on Wake having set singleton by the time Add returns.
  if (!singleton) engine::Object::Create("CloudMobileSaveManager", engine::Scene::Kept()).Add<CloudMobileSaveManager>();
  return *singleton;
}

void CloudMobileSaveManager::Wake() {
  // A second instance removes its own host and leaves the first one in charge.
  if (singleton) return Host().Destroy();
  singleton = this;
  Host().Keep();
  cloudSyncPath = engine::Files::Folder() + "/Savegames/cloudSync";
}

void CloudMobileSaveManager::Initialize() {
  Tell("Initialize");
  if (!initialized) {  // made once, since requests under way refer to the records
    for (int slot = 0; slot < CloudMobileSaveFile::kSlots; ++slot)
      cloudSaves[slot] = std::make_unique<CloudMobileSaveFileSlot>(slot);
    cloudAppSettings = std::make_unique<CloudMobileSaveFileAppSettings>();
    cloudBossRush = std::make_unique<CloudMobileSaveFileBossRush>();
    cloudOptions = std::make_unique<CloudMobileSaveFileOptions>();
  }
  // The marker file means off: if it exists, mirroring is disabled, and without it mirroring is
  // on.
  cloudSaveEnabled = !CheckCloudSync();
  initialized = true;
}

void CloudMobileSaveManager::InitializeWithNetwork() {
  if (!CheckMobileHelper()) return;
  Tell("InitializeWithNetwork before DownloadAll");
  DownloadAll();
  Tell("InitializeWithNetwork after DownloadAll");
}

// The gate that requests pass through. The helper is made on the first call that finds mirroring
// enabled and the records made. The sign-in is asked for anew at each call, so a request refused
// now may be accepted later.
bool CloudMobileSaveManager::CheckMobileHelper() {
  if (!cloudSaveEnabled || !initialized) return false;
  const char* what =
      mobileHelper ? "GoogleCloudMobileSaveHelper is already created" : "creating GoogleCloudMobileSaveHelper";
  if (!mobileHelper) mobileHelper = std::make_unique<GoogleCloudMobileSaveHelper>();
  Tell("CheckMobileHelper " + std::string(what) + " result=" + TruthText(mobileHelper->isAuthenticated()));
  return mobileHelper->isAuthenticated();
}

CloudMobileSaveFileSlot* CloudMobileSaveManager::FindSlot(int slot) const {
  // Null for a number outside 0 to 9, and also before Initialize, when the slots are still empty.
  return slot >= 0 && slot < CloudMobileSaveFile::kSlots ? cloudSaves[slot].get() : nullptr;
}

CloudMobileSaveFile* CloudMobileSaveManager::Find(CloudDataType cloudDataType, int slot) const {
  if (cloudDataType == CloudDataType::Slot) return FindSlot(slot);
  for (CloudMobileSaveFile* file : Files())
    if (file->cloudDataType == cloudDataType) return file;
  return nullptr;
}

std::vector<CloudMobileSaveFile*> CloudMobileSaveManager::Files() const {
  // Before Initialize the pointers would be null, so callers get an empty list and Find answers
  // null.
  if (!initialized) return {};
  std::vector<CloudMobileSaveFile*> files{cloudAppSettings.get(), cloudOptions.get(), cloudBossRush.get()};
  for (const auto& slot : cloudSaves) files.push_back(slot.get());
  return files;
}

// ---- the switch

bool CloudMobileSaveManager::CheckCloudSync() {
  cloudSync = LocalFileExist(cloudSyncPath);
  Tell("CheckCloudSync cloudSyncPath " + cloudSyncPath);
  Tell(cloudSync ? "CheckCloudSync cloudSync file exist" : "CheckCloudSync cloudSync file does not exist");
  Tell("CheckCloudSync cloudSync is " + TruthText(cloudSync));
  return cloudSync;
}

bool CloudMobileSaveManager::CreateCloudSync() {
  if (LocalFileExist(cloudSyncPath)) return true;
  engine::Files::Write(cloudSyncPath, "");
  // Looks at the disk again instead of trusting the write, so a failed write gives false.
  return CheckCloudSync();
}

bool CloudMobileSaveManager::DeleteCloudSync() {
  // Errors are not reported here; the check below shows whether the file is really gone.
  std::error_code seenBelow;
  std::filesystem::remove(cloudSyncPath, seenBelow);
  return CheckCloudSync();
}

bool CloudMobileSaveManager::Switch(bool on) {
  // What counts is the marker file afterwards, not the wish. Asked for on, with the file removed,
  // this gives !false, so on; if the file can't be removed, it gives !true, and mirroring stays
  // off.
  on = !(on ? DeleteCloudSync() : CreateCloudSync());
  cloudSaveEnabled = true;  // CheckMobileHelper refuses requests without it, also delAll
  on ? UploadAll() : delAll();
  // The real setting is stored only after the requests above have been made, because they need the
  // switch to be on.
  return cloudSaveEnabled = on;
}

// ---- uploads

void CloudMobileSaveManager::Mirror(CloudDataType cloudDataType, const std::string& text, int slot) {
  CloudMobileSaveFile* file = Find(cloudDataType, slot);
  if (!file) return;
  // The text is stored and marked even if Upload is then refused, so a later UploadAll can still
  // send it.
  file->savePayload(text);
  Upload(*file);
}

void CloudMobileSaveManager::Upload(CloudMobileSaveFile& file) {
  if (!CheckMobileHelper()) return;
  Tell("UploadCloudMobileSaveFile" + file.Label() + " before UploadSave");
  // No second request is made while the helper is busy with this file. A text that came through
  // Mirror has been marked by savePayload already.
  if (!mobileHelper->isProcessing(file.cloudDataType, file.slot)) {
    file.needToUpload = true;
    mobileHelper->UploadSave(file.cloudDataType, file.slot);
  }
  Tell("UploadCloudMobileSaveFile" + file.Label() + " after UploadSave");
}

void CloudMobileSaveManager::UploadIfKnown(CloudMobileSaveFile* file) {
  if (file) Upload(*file);
}

void CloudMobileSaveManager::UploadCloudMobileSaveFileSlotAll() {
  // Upload makes the same check, but the loop dereferences the slots, which are null before
  // Initialize.
  if (!CheckMobileHelper()) return;
  for (const auto& slot : cloudSaves) Upload(*slot);
}

void CloudMobileSaveManager::UploadAll() {
  UploadCloudMobileSaveFileAppSettings();
  UploadCloudMobileSaveFileOptions();
  UploadCloudMobileSaveFileBossRush();
  UploadCloudMobileSaveFileSlotAll();
}

void CloudMobileSaveManager::UploadSave(int slot) {
  PrintCloudSave(slot);
  if (CheckMobileHelper() && !mobileHelper->isProcessing(CloudDataType::Slot, slot))
    mobileHelper->UploadSave(CloudDataType::Slot, slot);
}

// ---- downloads

void CloudMobileSaveManager::DownloadAll() {
  DownloadCloudMobileSaveFileAppSettings();
  DownloadCloudMobileSaveFileOptions();
  DownloadCloudMobileSaveFileBossRush();
  DownloadCloudMobileSaveFileSlotAll();
}

void CloudMobileSaveManager::DownloadCloudMobileSaveFileSlotAll() {
  // Download accepts null, so this loop needs no check of its own.
  for (const auto& slot : cloudSaves) Download(slot.get());
}

void CloudMobileSaveManager::Download(CloudMobileSaveFile* file) {
  if (!file || !CheckMobileHelper()) return;
  if (!mobileHelper->isProcessing(file->cloudDataType, file->slot)) {
    // For the log only: "Slot3" becomes "slot3" and then "slot 3".
    const std::string what = Replaced(LowerCase(file->Label()), "slot", "slot ");
    Tell("before DownloadSave " + what);
    mobileHelper->DownloadSave(file->cloudDataType, file->slot);
    Tell("after DownloadSave " + what);
  }
  // The wait starts even if a download was already under way, so several sequences may wait for
  // one file. The first to go on clears cloudReady, and the others then end without placing
  // anything.
  WaitForDownload(file->cloudDataType, file->slot);
}

void CloudMobileSaveManager::DownloadSave(int slot) {
  if (!FindSlot(slot)) return;
  Tell("DownloadSave save name " + FindSlot(slot)->cloudName);
  PrintCloudSave(slot);
  if (!CheckMobileHelper()) return;
  Tell("before DownloadSave");
  Tell("after DownloadSave");
}

void CloudMobileSaveManager::WaitForDownload(CloudDataType cloudDataType, int slot) {
  if (!CheckMobileHelper()) return;
  // The sequence holds a reference to the record and may go on long after this call, so records
  // must not be replaced while it waits.
  if (CloudMobileSaveFile* file = Find(cloudDataType, slot)) Start(PlaceWhenRead(*file));
}

static void PlaceCloudCopy(CloudMobileSaveFile& file) {
  FileTools::SaveSecure(file.localPath, file.cloudPayload);
  // Set directly, since savePayload would mark a text for upload that has just come from the
  // cloud.
  file.localPayload = file.cloudPayload;
}

// If the download fails, it waits until the program ends.
engine::Sequence CloudMobileSaveManager::PlaceWhenRead(CloudMobileSaveFile& file) {
  co_await engine::Until([&file] { return !file.needToDownload; });
  // The flag is also false if PopulateLocalFile or another wait has placed the copy already.
  if (!file.cloudReady) co_return;
  const std::string line =
      "WaitForDownload" + Replaced(file.Label(), "Settings", "Setting") + " we have cloud save file";
  Tell(line + " begin");
  file.cloudReady = false;
  // An existing local file wins and is not touched. The downloaded text is then replaced by the
  // local one in memory, so that both payloads agree.
  if (LocalFileExist(file.localPath))
    file.cloudPayload = file.localPayload;
  else
    PlaceCloudCopy(file);
  file.sync = true;
  // Both managers are told only after the copy has been placed or dropped, and only if they exist.
  if (&file == cloudAppSettings.get() && Core::ColorPaletteManager) Core::ColorPaletteManager->WaitForDownload();
  if (&file == cloudBossRush.get() && Core::BossRushManager) Core::BossRushManager->WaitForDownload();
  Tell(line + " finish");
}

bool CloudMobileSaveManager::LocalFileExist(const std::string& path) { return engine::Files::Exists(path); }

void CloudMobileSaveManager::PopulateLocalFile(CloudMobileSaveFile& cloudFile) {
  if (!CheckMobileHelper() || LocalFileExist(cloudFile.localPath)) return;
  // Neither ready nor still to be downloaded means that there is nothing to place, so this leaves
  // without a log line.
  if (!cloudFile.cloudReady && !cloudFile.needToDownload) return;
  const auto tell = [&](const std::string& state) {
    Tell("CheckMobileHelper PopulateLocalFile " + state + " saving=" + cloudFile.localPath);
  };
  tell("waiting");
  // Despite the "waiting" in the log, nothing blocks here: a copy not read yet is left to a later
  // call or to PlaceWhenRead.
  if (!cloudFile.cloudReady) return tell("needToDownload=" + TruthText(cloudFile.needToDownload) + " no");
  tell("ready");
  PlaceCloudCopy(cloudFile);
  // A PlaceWhenRead still waiting for this file sees the cleared flag and does not write it again.
  cloudFile.cloudReady = false;
  cloudFile.sync = true;
}

void CloudMobileSaveManager::PopulateLocalFiles() {
  Tell("PopulateLocalFiles");
  // The records are dereferenced below and don't exist before Initialize.
  if (!initialized) return;
  PopulateLocalFile(*cloudAppSettings);
  PopulateLocalFile(*cloudBossRush);
  PopulateLocalFile(*cloudOptions);
  for (const auto& slot : cloudSaves) PopulateLocalFile(*slot);
}

// ---- deleting and listing

void CloudMobileSaveManager::DeleteCloudMobileSaveFileSlot(int slot) {
  Tell("ClDeleteCloudMobileSaveFileSlot");
  // This is also the way taken when mirroring is off or nobody is signed in. Only the record in
  // memory is cleared then, and no request goes to the cloud.
  if (!CheckMobileHelper()) {
    // Without this, UploadAll would upload the deleted game when the mirroring is switched on again.
    if (FindSlot(slot)) FindSlot(slot)->Reset();
    return;
  }
  Tell("DeleteCloudMobileSaveFileSlot before DeleteSave");
  mobileHelper->DeleteSave(CloudDataType::Slot, slot);
  Tell("DeleteCloudMobileSaveFileSlot after DeleteSave");
}

void CloudMobileSaveManager::getAll() {
  if (!CheckMobileHelper()) return;
  Tell("before getAll");
  mobileHelper->getAll();
  Tell("after getAll");
}

void CloudMobileSaveManager::delAll() {
  if (!CheckMobileHelper()) return;
  Tell("before delAll");
  mobileHelper->delAll();
  Tell("after delAll");
}

void CloudMobileSaveManager::PrintCloudSave(int slot) const {
  constexpr float kMostPercent = 150;
  const CloudMobileSaveFileSlot* file = FindSlot(slot);
  if (!file) return;
  Tell(Formatted("cloud slot %d local slot %d", file->slot, slot));
  Tell("save name " + file->cloudName);
  Tell("localPath " + file->localPath);
  Tell(Formatted("percent %g", file->percent));
  Tell(Formatted("time %g", file->time));
  Tell(Formatted("timeAscention %g", file->timeAscention));
  // 7,384 seconds give 123 minutes and 2 hours, logged as "2h 3m"; 300 seconds give just "5m". The
  // percentage is capped at 150 in this summary, while the line above logs it as it is.
  const int minutes = int(file->time / 60), hours = minutes / 60;
  Tell("playtime " + (hours ? Formatted("%dh ", hours) : "") +
       Formatted("%dm completed %g", minutes % 60, std::min(file->percent, kMostPercent)));
}
