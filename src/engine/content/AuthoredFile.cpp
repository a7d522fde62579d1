#include "engine/content/AuthoredFile.h"

#include <algorithm>
#include <fstream>
#include <nlohmann/json.hpp>
#include <sstream>

#include "engine/base/Log.h"
#include "engine/content/Assets.h"

namespace engine {

namespace {
// Receives the parser's events and builds the value. The library's own builder silently keeps the last of two equal
// keys, and searches the object for each key that it adds.
struct Builder {
  using Object = Json::object_t;
  Json result;
  std::vector<Json*> open;  // the containers around the current value, the outermost first
  std::string nextKey;
  std::vector<std::string> mistakes;

  Json& Append(Json value) {
    if (open.empty()) return result = std::move(value);
    if (open.back()->is_array()) return open.back()->emplace_back(std::move(value));
    return open.back()->get_ref<Object&>().emplace_back(std::move(nextKey), std::move(value)).second;
  }
  bool Add(Json value) {
    Append(std::move(value));
    return true;
  }
  bool Open(Json container) {
    open.push_back(&Append(std::move(container)));
    return true;
  }
  std::string Place() const {
    std::string place;
    for (size_t i = 0; i + 1 < open.size(); ++i) {
      const Json& outer = *open[i];
      place += outer.is_array() ? std::to_string(outer.size() - 1) : outer.get_ref<const Object&>().back().first;
      place += '/';
    }
    return place;
  }
  void DropRepeated(Object& object) {
    std::vector<std::pair<std::string_view, size_t>> keys;
    for (size_t i = 0; i < object.size(); ++i) keys.emplace_back((object.begin() + i)->first, i);
    std::ranges::sort(keys);
    std::vector<size_t> repeated;
    for (size_t i = 1; i < keys.size(); ++i)
      if (keys[i].first == keys[i - 1].first) repeated.push_back(keys[i].second);
    std::ranges::sort(repeated, std::greater());
    for (const size_t index : repeated) {
      mistakes.push_back(Place() + (object.begin() + index)->first + ": is given twice");
      object.erase(object.begin() + index);
    }
  }

  // The parser calls these; each returns whether it may go on.
  bool null() { return Add(nullptr); }
  bool boolean(bool value) { return Add(value); }
  bool number_integer(int64_t value) { return Add(value); }
  bool number_unsigned(uint64_t value) { return Add(value); }
  bool number_float(double value, const std::string&) { return Add(value); }
  bool string(std::string& value) { return Add(std::move(value)); }
  bool binary(Json::binary_t&) { return false; }
  bool key(std::string& value) {
    nextKey = std::move(value);
    return true;
  }
  bool start_object(size_t) { return Open(Json::object()); }
  bool start_array(size_t) { return Open(Json::array()); }
  bool end_array() {
    open.pop_back();
    return true;
  }
  bool end_object() {
    DropRepeated(open.back()->get_ref<Object&>());
    return end_array();
  }
  bool parse_error(size_t, const std::string&, const nlohmann::detail::exception& exception) {
    const std::string_view text = exception.what();
    const size_t line = text.find("line ");
    mistakes.emplace_back(text.substr(line == text.npos ? 0 : line));
    return false;
  }
};
}  // namespace

AuthoredFile::AuthoredFile() = default;
AuthoredFile::~AuthoredFile() = default;
AuthoredFile::AuthoredFile(AuthoredFile&&) noexcept = default;

AuthoredFile::AuthoredFile(const std::string& path) {
  Read(path);
  ReportMistakes();
}

AuthoredFile AuthoredFile::Silent(const std::string& path) {
  AuthoredFile file;
  file.Read(path);
  return file;
}

void AuthoredFile::Read(const std::string& path) {
  const std::string& folder = Assets::Folder();
  const bool full = path.starts_with(folder);
  _name = std::make_unique<std::string>(full ? path.substr(folder.size()) : path);
  std::ifstream stream(full ? path : folder + path, std::ios::binary);
  if (!stream) {
    _mistakes.push_back("can't be opened");
    return;
  }
  std::ostringstream text;
  text << stream.rdbuf();
  Builder builder;
  if (Json::sax_parse(text.view(), &builder, Json::input_format_t::json, true, true))
    _json = std::make_unique<const Json>(std::move(builder.result));
  _mistakes = std::move(builder.mistakes);
}

void AuthoredFile::ReportMistakes() {
  for (const std::string& mistake : _mistakes) Error(*_name + ": " + mistake);
  _mistakes.clear();
}

}  // namespace engine
