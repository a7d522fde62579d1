/*
 * Turns an ILocalData into a file of the settings folder and back. LoadData empties the object and
 * fills it only from a text that could be read; SaveData writes through FileTools and mirrors the
 * same text to the cloud. _diskFailed links the two: once a load has set it, saves are refused
 * until another load clears it.
 */
#include "persistence/LocalDataFile.h"

#include <nlohmann/json.hpp>

#include "core/Log.h"
#include "engine/files/Files.h"
#include "persistence/FileTools.h"
#include "persistence/PersistentManager.h"
#include "persistence/SavedText.h"
#include "persistence/cloud/CloudMobileSaveManager.h"

DESCRIBE(ILocalData)

std::string LocalDataFile::GetSaveGameFile() const {
  return PersistentManager::GetPathAppSettings(Data->GetFileName());
}

bool LocalDataFile::LoadData() {
  const std::string path = GetSaveGameFile();
  Log::Raw("* Loading file " + path);
  Data->Clean();
  const std::optional<std::string> file = engine::Files::Read(path);
  _diskFailed = !file && engine::Files::Exists(path);
  const bool read = file && SavedText::ReadFile(*file, "** Loading file", [&](const engine::Json& json) {
                      const std::unique_ptr<engine::Described> read =
                          SavedText::Reader(json, path).Read(json, Data->Class());
                      // The reader makes a new object, so its fields are copied into the one that
                      // the caller owns.
                      engine::CopyRecord(static_cast<engine::Described*>(Data.Get()), read.get(), Data->Class());
                    });
  if (file && !read) {
    Log::Error("Persistence", path + " is damaged, and kept as " + path + "_damaged");
    engine::Files::Write(path + "_damaged", *file);
  }
  return read;
}

bool LocalDataFile::SaveData() {
  const std::string path = GetSaveGameFile();
  Log::Raw("* Saving file " + path);
  try {
    // Thrown, so that the refusal is logged and answered with false like other failures.
    if (_diskFailed) throw std::runtime_error("what it holds could not be read, and is kept");
    const std::string text = SavedText::Of(SavedText::Write(*Data));
    FileTools::SaveSecure(path, text);
    CloudMobileSaveManager::Instance().Mirror(CloudDataType::BossRush, text);
  } catch (const std::exception& failure) {
    Log::Error("** Saving file error: " + std::string(failure.what()));
    return false;
  }
  return true;
}
