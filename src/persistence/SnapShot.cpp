/*
 * Converts a snapshot to the JSON text of a save and back. Printing appends piece by piece to one
 * string and reuses the text of levels whose records are unchanged, so its cost depends mainly on
 * what changed since the last time. Reading checks the shape of the file, builds all the records
 * aside and swaps them in at the end.
 */
#include "persistence/SnapShot.h"

#include <algorithm>
#include <functional>
#include <nlohmann/json.hpp>
#include <numeric>

#include "persistence/SavedText.h"

using engine::Json;

// Prints a map as a JSON object. The snapshot is too large to be built as one JSON value within a frame.
template <class Map, class F>
static void PrintMap(const Map& map, std::string& to, F printValue) {
  to += '{';
  for (const auto& [key, value] : map) {
    // A brace at the end means that no member has been written yet, so the first one gets no
    // comma.
    if (to.back() != '{') to += ',';
    ((to += SavedText::PrintKey(key)) += ':') += printValue(key, value);
  }
  to += '}';
}

static void PrintRecords(const SnapShot::Records& records, std::string& to) {
  PrintMap(records, to,
           [](const std::string&, const auto& record) { return SavedText::Print(SavedText::Write(*record)); });
}

const std::string& SnapShot::Print() const {
  const auto printLevel = [this](const std::string& level, const Records& records) -> const std::string& {
    PrintedLevel& printed = _printed[level];
    // This compares ids and shared pointers, not the fields of records, so a changed object must
    // arrive as a new record. A level seen for the first time has no records and the text "{}",
    // which is already right if it is empty.
    if (printed.records == records) return printed.text;
    std::string text;
    PrintRecords(records, text);
    // Keeping the records beside the text also keeps them alive, so a new record can't reuse an
    // old one's address and pass for it.
    printed = {records, std::move(text)};
    return printed.text;
  };
  _text.assign("{\"commonElements\":");
  PrintRecords(commonElements, _text);
  _text += ",\"sceneElements\":";
  PrintMap(sceneElements, _text, printLevel);
  return _text += SavedText::Checksum(_text);
}

static const Json& ExpectObject(const Json& json) {
  // Without this, items() would also walk an array, with its indices as ids.
  if (!json.is_object()) throw std::runtime_error("expected a map of records");
  return json;
}

static SnapShot::Records ReadRecords(const Json& json, const SavedText::Reader& reader) {
  SnapShot::Records records;
  for (const auto& [id, saved] : ExpectObject(json).items()) {
    // Read throws for a class not derived from PersistentData, which makes the static cast below
    // valid.
    const std::shared_ptr<engine::Described> record = reader.Read(saved, PersistentData::StaticClass());
    records[id] = std::static_pointer_cast<const PersistentData>(record);
  }
  return records;
}

// Whether a member was named "checksum" until the disk changed a letter or two. Other unknown members are ignored.
static bool HasDamagedChecksum(const Json& file) {
  constexpr std::string_view kName = "checksum";
  constexpr int kMostWrong = 2;
  return std::ranges::any_of(file.items(), [&](const auto& member) {
    const std::string& key = member.key();
    // "chacksum" differs in one letter and counts as damaged; "elements" has the same length but
    // differs in seven and is ignored. Without this test, a misspelt checksum would look like an
    // unknown member and go unverified.
    if (key.size() != kName.size() || key == kName) return false;
    return std::transform_reduce(key.begin(), key.end(), kName.begin(), 0, std::plus(), std::not_equal_to()) <=
           kMostWrong;
  });
}

void SnapShot::Read(const Json& file, const std::string& path) {
  if (!file.contains("commonElements") || !file.contains("sceneElements"))
    throw std::runtime_error(path + " is no saved game");
  if (HasDamagedChecksum(file)) throw std::runtime_error("the name of its checksum is damaged");
  const SavedText::Reader reader(file, path);
  // An exception on the way leaves the current content untouched, because only this local snapshot
  // is filled. The final move also drops the printed texts of the old content.
  SnapShot read;
  read.commonElements = ReadRecords(file["commonElements"], reader);
  for (const auto& [level, records] : ExpectObject(file["sceneElements"]).items())
    read.sceneElements[level] = ReadRecords(records, reader);
  *this = std::move(read);
}
