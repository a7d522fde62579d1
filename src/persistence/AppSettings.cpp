/*
 * Reads the settings that belong to no slot and merges changed keys into them. A write goes
 * through PersistentManager::WriteAppSettings first; only if that refuses, and the caller allows
 * it, is the file copied and rebuilt. The text that went to the disk then goes to the cloud, too.
 */
#include "persistence/AppSettings.h"

#include <nlohmann/json.hpp>

#include "engine/files/Files.h"
#include "persistence/FileTools.h"
#include "persistence/PersistentManager.h"
#include "persistence/SavedText.h"
#include "persistence/cloud/CloudMobileSaveManager.h"

static std::string AppSettingsPath() {
  return PersistentManager::GetPathAppSettings(PersistentManager::APP_SETTINGS_PATH);
}

engine::Json AppSettings::Read(const std::string& parseErrorPrefix) {
  const std::string path = AppSettingsPath();
  // ReadNewest also finds a text that still waits for a busy file, so this is empty only if there
  // is neither.
  if (!FileTools::ReadNewest(path)) return engine::Json::object();  // the first start: there is none yet
  engine::Json settings = PersistentManager::ReadAppSettings(path, parseErrorPrefix);
  return settings.is_object() ? settings : engine::Json::object();
}

// A file that can't be read now may well be good, so only one that could be copied is replaced.
static std::optional<std::string> RebuildAppSettings(const engine::Json& keys) {
  const std::string path = AppSettingsPath();
  const std::optional<std::string> damaged = engine::Files::Read(path);
  if (!damaged || !engine::Files::Write(path + "_damaged", *damaged)) return {};
  if (!SavedText::FromBase64(*damaged))
    engine::Note("Something went wrong! File is not empty but probably not base64. >> Exception: not Base64");
  // Holds the given keys only; whatever else the damaged file had survives in its copy.
  const std::string text = SavedText::Of(keys);
  FileTools::SaveSecure(path, text);
  return text;
}

bool AppSettings::WriteAndUpload(const engine::Json& keys, const std::string& writer, IfDamaged ifDamaged) {
  std::optional<std::string> text = PersistentManager::WriteAppSettings(keys);
  // WriteAppSettings gives nothing if the present settings can't be read as an object.
  if (!text && ifDamaged == IfDamaged::Rebuild) text = RebuildAppSettings(keys);
  if (!text) return false;
  engine::Note(writer);
  engine::Note(writer + " before UploadCloudMobileSaveFileAppSettings");
  CloudMobileSaveManager::Instance().Mirror(CloudDataType::AppSettings, *text);
  engine::Note(writer + " after UploadCloudMobileSaveFileAppSettings");
  return true;
}
