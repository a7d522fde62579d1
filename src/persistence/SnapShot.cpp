#include "persistence/SnapShot.h"

#include <nlohmann/json.hpp>

#include "persistence/SavedText.h"

using engine::Json;

static Json Write(const SnapShot::Records& records) {
  Json json = Json::object();
  for (const auto& [id, record] : records) json[id] = SavedText::Write(*record);
  return json;
}

static SnapShot::Records Read(const Json& json, const SavedText::Reader& reader) {
  SnapShot::Records records;
  for (const auto& [id, saved] : json.items()) {
    std::shared_ptr<engine::Described> record = reader.Read(saved, PersistentData::StaticClass());
    records[id] = std::dynamic_pointer_cast<const PersistentData>(record);
  }
  return records;
}

Json SnapShot::Write() const {
  Json scenes = Json::object();
  for (const auto& [level, records] : sceneElements) scenes[level] = ::Write(records);
  return {{"commonElements", ::Write(commonElements)}, {"sceneElements", scenes}};
}

void SnapShot::Read(const Json& file, const std::string& path) {
  if (!file.is_object() || !file.contains("commonElements")) throw std::runtime_error(path + " is no saved game");
  const SavedText::Reader reader(file, path);
  Records common = ::Read(file["commonElements"], reader);
  std::map<std::string, Records> scenes;
  if (const auto saved = file.find("sceneElements"); saved != file.end())
    for (const auto& [level, records] : saved->items()) scenes[level] = ::Read(records, reader);

  common.merge(commonElements);
  scenes.merge(sceneElements);
  commonElements = std::move(common);
  sceneElements = std::move(scenes);
}
