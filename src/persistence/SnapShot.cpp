#include "persistence/SnapShot.h"

#include <nlohmann/json.hpp>

#include "persistence/SavedText.h"

using engine::Json;

// Prints a map as a JSON object. The snapshot is too large to be built as one JSON value within a frame.
template <class Map, class F>
static std::string PrintMap(const Map& map, F printValue) {
  std::string text = "{";
  for (const auto& [key, value] : map) {
    if (text.size() > 1) text += ',';
    ((text += SavedText::PrintKey(key)) += ':') += printValue(key, value);
  }
  return text += '}';
}

static std::string PrintRecords(const SnapShot::Records& records) {
  return PrintMap(records,
                  [](const std::string&, const auto& record) { return SavedText::Print(SavedText::Write(*record)); });
}

std::string SnapShot::Print() const {
  const auto printLevel = [this](const std::string& level, const Records& records) -> const std::string& {
    PrintedLevel& printed = _printed[level];
    if (printed.records != records) printed = {records, PrintRecords(records)};
    return printed.text;
  };
  return "{\"commonElements\":" + PrintRecords(commonElements) +
         ",\"sceneElements\":" + PrintMap(sceneElements, printLevel) + '}';
}

static const Json& ExpectObject(const Json& json) {
  if (!json.is_object()) throw std::runtime_error("expected a map of records");
  return json;
}

static SnapShot::Records ReadRecords(const Json& json, const SavedText::Reader& reader) {
  SnapShot::Records records;
  for (const auto& [id, saved] : ExpectObject(json).items()) {
    const std::shared_ptr<engine::Described> record = reader.Read(saved, PersistentData::StaticClass());
    records[id] = std::static_pointer_cast<const PersistentData>(record);
  }
  return records;
}

void SnapShot::Read(const Json& file, const std::string& path) {
  if (!file.contains("commonElements") || !file.contains("sceneElements"))
    throw std::runtime_error(path + " is no saved game");
  const SavedText::Reader reader(file, path);
  SnapShot read;
  read.commonElements = ReadRecords(file["commonElements"], reader);
  for (const auto& [level, records] : ExpectObject(file["sceneElements"]).items())
    read.sceneElements[level] = ReadRecords(records, reader);
  *this = std::move(read);
}
