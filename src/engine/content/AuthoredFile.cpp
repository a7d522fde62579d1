#include "engine/content/AuthoredFile.h"

#include <algorithm>
#include <fstream>
#include <nlohmann/json.hpp>
#include <sstream>

#include "engine/base/Log.h"
#include "engine/content/Assets.h"

namespace engine {

namespace {
// Builds the values as the parser meets them. The library's own builder keeps the last of two equal keys in silence and
// searches an object for each key that it adds.
struct Builder {
  using Object = Json::object_t;
  Json result;
  std::vector<Json*> open;  // each is the last value in the one before
  std::string nextKey;
  std::vector<std::string> mistakes;

  Json& Add(Json value) {
    if (open.empty()) return result = std::move(value);
    if (open.back()->is_array()) return open.back()->emplace_back(std::move(value));
    return open.back()->get_ref<Object&>().emplace_back(std::move(nextKey), std::move(value)).second;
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

  bool null() { return Add(nullptr), true; }
  bool boolean(bool value) { return Add(value), true; }
  bool number_integer(int64_t value) { return Add(value), true; }
  bool number_unsigned(uint64_t value) { return Add(value), true; }
  bool number_float(double value, const std::string&) { return Add(value), true; }
  bool string(std::string& value) { return Add(std::move(value)), true; }
  bool binary(Json::binary_t&) { return false; }
  bool key(std::string& value) { return nextKey = std::move(value), true; }
  bool start_object(size_t) { return open.push_back(&Add(Json::object())), true; }
  bool start_array(size_t) { return open.push_back(&Add(Json::array())), true; }
  bool end_array() { return open.pop_back(), true; }
  bool end_object() {
    DropRepeated(open.back()->get_ref<Object&>());
    return open.pop_back(), true;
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
