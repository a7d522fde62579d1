/*
 * Carries the cloud records to and from the engine's Store as saved games, in chains of callbacks.
 * An upload runs from UploadSave through BeginUpload, Open and OnOpenToSave to OnGameSave, a
 * download from DownloadSave through BeginDownload, Open and OnOpenToLoad to OnLoad. Open marks
 * the record as being processed, and the step that ends a chain has to Release it, or isProcessing
 * would go on answering true. needToUpload and needToDownload stay set when the store reports a
 * failure, so the work is still due at the next request. Listing and deleting do without the mark.
 */
#include "persistence/cloud/GoogleCloudMobileSaveHelper.h"

#include <ctime>
#include <nlohmann/json.hpp>

#include "core/util/Text.h"
#include "persistence/SavedText.h"
#include "persistence/cloud/CloudMobileSaveManager.h"

using engine::Store;

namespace {

const std::string kClient = "[GoogleCloudMobileSaveHelper] ";

// How the log speaks of each CloudDataType.
struct ClientWords {
  std::string record, opening, opened;
};
const ClientWords& WordsFor(const CloudMobileSaveFile& file) {
  // The row is picked by the number of the CloudDataType, so the rows must stay in the enum's
  // order and a new type needs a row of its own.
  static const ClientWords kWords[] = {
      {"cloudSaves", "OpenWithAutomaticConflictResolution slot ", "opened for download"},
      {"cloudAppSettings ", "OpenWithManualConflictResolution app_settings", "AppSettings opened for download "},
      {"cloudBossRush", "OpenWithAutomaticConflictResolution BossRush", " opened for download "},
      {"cloudOptions", "OpenWithAutomaticConflictResolution options_settings", "opened for download "}};
  return kWords[int(file.cloudDataType)];
}

bool IsSlot(const CloudMobileSaveFile& file) { return file.cloudDataType == CloudDataType::Slot; }
std::string Step(const CloudMobileSaveFile& file, const char* step) {
  return kClient + "On" + std::string(engine::NameOf(file.cloudDataType)) + step;
}
std::string WithStatus(const std::string& name, engine::StoreStatus status) {
  return name + " status:" + std::string(engine::NameOf(status));
}

std::string LocalTime(std::time_t time) {
  char text[32] = "";
  // localtime gives null for a time it cannot convert, and the text then stays empty. The format
  // fills 19 characters, well within the buffer.
  if (const std::tm* local = std::localtime(&time)) std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S", local);
  return text;
}

// Looks the record up in the manager and logs the failure itself, so callers only have to skip
// their work on null.
CloudMobileSaveFile* RecordFor(const std::string& request, CloudDataType type, int slot) {
  CloudMobileSaveFile* file = CloudMobileSaveManager::Instance().Find(type, slot);
  if (file) return file;
  engine::Error(kClient + request +
                (type == CloudDataType::Slot ? " invalid slot " + std::to_string(slot)
                                             : " invalid cloudType " + std::to_string(int(type))));
  return nullptr;
}

void Describe(const engine::SavedGame& game, const std::string& heading) {
  engine::Note(kClient + heading + game.name);
  engine::Note(kClient + "cloud TotalTimePlayed: " + Formatted("%.0f s", game.secondsPlayed));
  engine::Note(kClient + "cloud Description: " + game.description);
  engine::Note(kClient + "cloud LastModifiedTimestamp: " + LocalTime(game.modified));
}

void DeleteFromStore(const engine::SavedGame& game) {
  Describe(game, "cloud filename to delete: ");
  Store::Current().Delete(game);
}

}  // namespace

GoogleCloudMobileSaveHelper::GoogleCloudMobileSaveHelper() {
  // The sign-in is looked up once, here. MayAsk goes by this answer, so a later sign-in takes
  // effect only with a helper that is made after it.
  authenticated = Store::Current().SignedIn();
  engine::Note(kClient + (authenticated ? "Android user is authenticated" : "Android user is not authenticated yet"));
}

bool GoogleCloudMobileSaveHelper::MayAsk(const std::string& request) const {
  if (!authenticated) engine::Error(kClient + "Error " + request + " not authenticated");
  return authenticated;
}

void GoogleCloudMobileSaveHelper::Open(const CloudMobileSaveFile& file, Store::Opened opened) {
  // Marked before the store is asked: if the answer came at once, its Release would otherwise run
  // before the mark was set, and the mark would stay.
  setProcessing(true, file.cloudDataType, file.slot);
  // Only the app settings bring their own conflict resolver; for the other types the choice
  // between versions is left to the store.
  if (file.cloudDataType != CloudDataType::AppSettings) return Store::Current().Open(file.cloudName, opened);
  Store::Current().Open(file.cloudName, {this, &GoogleCloudMobileSaveHelper::ResolveConflict}, opened);
}

// ---- uploads

void GoogleCloudMobileSaveHelper::UploadSave(CloudDataType cloudDataType, int slot) {
  if (!MayAsk("UploadSave")) return;
  if (CloudMobileSaveFile* file = RecordFor("UploadSave", cloudDataType, slot)) BeginUpload(*file);
  engine::Note(kClient + "after android UploadSaveSlot");
}

void GoogleCloudMobileSaveHelper::BeginUpload(CloudMobileSaveFile& file) {
  if (IsSlot(file)) engine::Note(kClient + "before android UploadSaveSlot");
  // Both the flag and a text are needed. Giving up here clears the flag too, so that an empty text
  // is not sent over a good cloud copy.
  if (!file.needToUpload || file.localPayload.empty()) {
    file.needToUpload = false;
    Release(file);
    return engine::Error(kClient + "UploadSave invalid localPayload for " + WordsFor(file).record +
                         (IsSlot(file) ? "[" + std::to_string(file.slot) + "]" : ""));
  }
  // The callback holds a reference to the record, not a copy. The record must therefore outlive
  // the request, and the next step sees whatever was changed in it meanwhile.
  Open(file, {this, [this, &file](Status status, const SavedGame& game) { OnOpenToSave(file, status, game); }});
}

// Sends the file's current localPayload, which may be newer than when the upload was requested.
void GoogleCloudMobileSaveHelper::OnOpenToSave(CloudMobileSaveFile& file, Status status, const SavedGame& metaData) {
  // needToUpload is left set, because BeginUpload turns down a record without it and the text has
  // not been sent.
  if (status != Status::Success) {
    engine::Warn(Step(file, "OpenToSave GooglePlay error opening ") + WithStatus(file.cloudName, status));
    return Release(file);
  }
  if (file.cloudDataType == CloudDataType::AppSettings)
    engine::Warn(Step(file, "OpenToSave GooglePlay  opening ") + WithStatus(file.cloudName, status));
  // BeginUpload has checked this already, but the record may have been emptied while the store was
  // opening the saved game.
  if (file.localPayload.empty()) {
    file.needToUpload = false;
    return Release(file);
  }
  // The mirroring was switched off meanwhile: this copy would come too late to be deleted with the others.
  if (!CloudMobileSaveManager::Instance().cloudSaveEnabled) return Release(file);
  engine::SavedGameUpdate update;
  update.description = "Saved " + file.cloudName + " at " + LocalTime(std::time(nullptr));
  // A slot that came from the cloud and was not played since has no time of its own, and keeps the cloud's.
  if (const float time = IsSlot(file) ? static_cast<CloudMobileSaveFileSlot&>(file).time : 0)
    update.secondsPlayed = time;
  if (!file.screenShot.empty()) update.cover = file.screenShot;
  // Keeps a copy of what is being sent, for OnGameSave to compare. It has to be stored before
  // Commit, since the answer takes it out again and relies on finding it.
  _sent[&file] = file.localPayload;
  Store::Current().Commit(metaData, file.localPayload, update,
                          {this, [this, &file](Status answer, const SavedGame&) { OnGameSave(file, answer); }});
}

void GoogleCloudMobileSaveHelper::OnGameSave(CloudMobileSaveFile& file, Status status) {
  // Takes the sent text out of _sent and compares it with the present one. If "A" was sent and
  // localPayload is "B" by now, current is false, needToUpload keeps its value, and a set flag
  // leads to another upload below. The entry must exist, as an empty node has no mapped value to
  // read.
  const bool current = _sent.extract(&file).mapped() == file.localPayload;
  // Released before the possible new Upload at the end; the other way round, this would wipe out
  // the mark of the upload just begun.
  Release(file);
  if (status != Status::Success)
    return engine::Warn(kClient + "OnGameSave GooglePlay Error Saving " + WithStatus(file.cloudName, status));
  engine::Note(kClient + "OnGameSave " + file.cloudName + " success");
  if (current) file.needToUpload = false;
  // A text that was handed over during the upload has not been sent yet.
  if (file.needToUpload) CloudMobileSaveManager::Instance().Upload(file);
}

// ---- downloads

void GoogleCloudMobileSaveHelper::DownloadSave(CloudDataType cloudDataType, int slot) {
  if (!MayAsk("DownloadSave")) return;
  CloudMobileSaveFile* file = RecordFor("DownloadSave", cloudDataType, slot);
  // A record that was already read has needToDownload cleared, and is not read again until
  // something sets the flag.
  if (file && file->needToDownload) BeginDownload(*file);
  engine::Note(kClient + "after android DownloadSave");
}

void GoogleCloudMobileSaveHelper::BeginDownload(CloudMobileSaveFile& file) {
  engine::Note(kClient + "before android " + WordsFor(file).opening + (IsSlot(file) ? std::to_string(file.slot) : ""));
  Open(file, {this, [this, &file](Status status, const SavedGame& game) { OnOpenToLoad(file, status, game); }});
}

void GoogleCloudMobileSaveHelper::OnOpenToLoad(CloudMobileSaveFile& file, Status status, const SavedGame& metaData) {
  const bool opened = status == Status::Success;
  engine::Warn(Step(file, "OpenToLoad ") + (opened ? WordsFor(file).opened : "GooglePlay error opening ") +
               WithStatus(file.cloudName, status));
  // Only a failure ends the chain here. After a successful opening the mark stays on until OnLoad.
  if (!opened) return Release(file);
  Store::Current().Read(metaData,
                        {this, [this, &file](Status answer, const std::string& data) { OnLoad(file, answer, data); }});
}

static bool IsCloudDataEmpty(const std::string& data, const std::string& name) {
  engine::Note(kClient + "IsCloudDataEmpty " + name +
               (data.empty() ? "data is empty" : "data length " + std::to_string(data.size())));
  return data.empty();
}

// Takes over the result of a successful read. Empty data also counts as an answer: needToDownload
// is cleared, but cloudReady becomes false and cloudPayload keeps its former content, so
// cloudReady has to be checked before the payload is used.
static void ProcessCloudData(CloudMobileSaveFile& file, const std::string& data) {
  file.needToDownload = false;
  file.cloudReady = !IsCloudDataEmpty(data, file.cloudName);
  if (file.cloudReady) file.cloudPayload = data;
}

void GoogleCloudMobileSaveHelper::OnLoad(CloudMobileSaveFile& file, Status status, const std::string& data) {
  // The read is over whatever the status says, so one Release at the top covers both ways out.
  // After an error needToDownload stays set and cloudReady is not touched.
  Release(file);
  const std::string step = kClient + "On" + file.Label() + "Load ";
  // The label changes only the wording of the log line; Slot0 is handled like the other records.
  if (status != Status::Success)
    return engine::Warn(step + "GooglePlay Error " + (file.Label() == "Slot0" ? "ReadBinaryData " : "Reading ") +
                        WithStatus(file.cloudName, status));
  engine::Note(step + " " + file.cloudName + " ReadBinaryData request success");
  ProcessCloudData(file, data);
}

// ---- conflicts of the app settings

void GoogleCloudMobileSaveHelper::ResolveConflict(engine::SavedGameConflict& conflict) {
  const auto& [original, unmerged, originalData, unmergedData, chosen] = conflict;
  const auto choose = [&conflict](const SavedGame& version, const char* why) {
    engine::Note(kClient + "ResolveConflict " + why + version.name);
    conflict.Choose(version);
  };
  // With neither version there is nothing to choose, and the conflict is handed back without a
  // choice.
  if (!original && !unmerged) return;
  if (!original) return choose(*unmerged, "orginal is null use unmerged ");
  if (!unmerged) return choose(*original, "unmerged is null use original ");
  const int inOriginal = GetNumberUnlockedInAppSettings(originalData);
  const int inUnmerged = GetNumberUnlockedInAppSettings(unmergedData);
  engine::Note(kClient + "ResolveConflict  " + original->name + "num unlock original " + std::to_string(inOriginal));
  engine::Note(kClient + "ResolveConflict  " + unmerged->name + "num unlock unmerged " + std::to_string(inUnmerged));
  if (inUnmerged > inOriginal) return choose(*unmerged, " use unmerged ");
  choose(*original, inOriginal > inUnmerged ? "use original " : "are equals use original  ");
}

// Decodes the Base64 text and parses what is inside. Bad Base64 is thrown on purpose, so that it
// ends in the same handler as a parsing error: one log line and a null result, with no exception
// reaching the store's callback.
engine::Json GoogleCloudMobileSaveHelper::ParseAppSettings(const std::string& cloudData) {
  try {
    const std::optional<std::string> text = SavedText::FromBase64(cloudData);
    if (!text) throw std::runtime_error("it is not in Base64");
    return text->empty() ? engine::Json() : SavedText::Parse(*text);
  } catch (const std::exception& failure) {
    engine::Error(kClient + "ParseAppSettings: parsing error: " + failure.what());
    return {};
  }
}

int GoogleCloudMobileSaveHelper::GetNumberUnlockedInAppSettings(const std::string& cloudData) {
  const engine::Json settings = ParseAppSettings(cloudData);
  // Covers the null of an empty or damaged text as well as valid JSON of another kind.
  if (!settings.is_object()) return 0;
  int count = 0;
  // Adds 1 for a key that ends in _UNLOCKED and holds true. {"A_UNLOCKED": true, "B_UNLOCKED":
  // false, "C": true} gives 1.
  for (const auto& [key, value] : settings.items()) count += key.ends_with("_UNLOCKED") && value == true;
  return count;
}

// ---- listing and deleting

void GoogleCloudMobileSaveHelper::getAll() {
  engine::Note(kClient + "GetAll");
  // The list arrives in onFetchAll. The "finish" line below says that the request was handed over,
  // not that the answer is there.
  Store::Current().List({this, &GoogleCloudMobileSaveHelper::onFetchAll});
  engine::Note(kClient + "GetAll finish");
}

void GoogleCloudMobileSaveHelper::onFetchAll(Status status, const std::vector<SavedGame>& list) {
  if (status != Status::Success) return engine::Note(kClient + "onFetchAll no success");
  engine::Note(kClient + "onFetchAll success");
  for (const SavedGame& game : list) Describe(game, "cloud filename: ");
}

void GoogleCloudMobileSaveHelper::delAll() {
  engine::Note(kClient + "delAll");
  Store::Current().List({this, &GoogleCloudMobileSaveHelper::onDeleteFetchAll});
  engine::Note(kClient + "delAll finish");
}

void GoogleCloudMobileSaveHelper::onDeleteFetchAll(Status status, const std::vector<SavedGame>& list) {
  if (status != Status::Success) return engine::Note(kClient + "onDeleteFetchAll no success");
  engine::Note(kClient + "onDeleteFetchAll success");
  // Goes by the store's list and not by the records, so saved games that no record knows are
  // deleted too. The records themselves are not reset here.
  for (const SavedGame& game : list) DeleteFromStore(game);
}

void GoogleCloudMobileSaveHelper::DeleteSave(CloudDataType cloudDataType, int slot) {
  if (!MayAsk("DeleteSave")) return;
  if (CloudMobileSaveFile* file = RecordFor("DeleteSave", cloudDataType, slot)) {
    // The record is reset at once, without waiting for the store, and stays reset even if the
    // opening fails. Reset must leave cloudName alone, as the next line still needs it.
    file->Reset();
    // The saved game has to be opened first, because Delete takes the SavedGame that only the
    // store's answer provides.
    Store::Current().Open(file->cloudName, {this, &GoogleCloudMobileSaveHelper::OnDelete});
  }
  engine::Note(kClient + "after android DeleteSave");
}

void GoogleCloudMobileSaveHelper::OnDelete(Status status, const SavedGame& metaData) {
  if (status != Status::Success)
    return engine::Warn(kClient + WithStatus("OnDelete GooglePlay error opening ", status));
  engine::Warn(kClient + WithStatus("OnDelete  GooglePlay success opening ", status));
  DeleteFromStore(metaData);
}
