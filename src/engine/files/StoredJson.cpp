#include "engine/files/StoredJson.h"

#include <nlohmann/json.hpp>
#include <unordered_map>

namespace engine {

namespace {
// Builds the value from the parser's events. The library's own builder searches an object for each key that it adds, and
// looks through a whole list again after each object in it if it is to watch the depth. A small file could so take hours.
class Builder {
 public:
  Json result;

  bool null() { return Add(nullptr); }
  bool boolean(bool value) { return Add(value); }
  bool number_integer(int64_t value) { return Add(value); }
  bool number_unsigned(uint64_t value) { return Add(value); }
  bool number_float(double value, const std::string&) { return Add(value); }
  bool string(std::string& value) { return Add(std::move(value)); }
  bool binary(Json::binary_t&) { return false; }
  bool key(std::string& value) {
    _key = std::move(value);
    return true;
  }
  bool start_object(size_t) { return Open(Json::object()); }
  bool start_array(size_t) { return Open(Json::array()); }
  bool end_object() {
    KeepLastOfEqual(_open.back()->get_ref<Json::object_t&>());
    return end_array();
  }
  bool end_array() {
    _open.pop_back();
    return true;
  }
  bool parse_error(size_t, const std::string&, const nlohmann::detail::exception& failure) {
    throw std::runtime_error(failure.what());
  }

 private:
  Json& Append(Json value) {
    if (_open.empty()) return result = std::move(value);
    if (_open.back()->is_array()) return _open.back()->emplace_back(std::move(value));
    return _open.back()->get_ref<Json::object_t&>().emplace_back(std::move(_key), std::move(value)).second;
  }
  bool Add(Json value) {
    Append(std::move(value));
    return true;
  }
  bool Open(Json container) {
    constexpr size_t kDeepest = 64;
    if (_open.size() >= kDeepest) throw std::runtime_error("it is nested too deeply");
    _open.push_back(&Append(std::move(container)));
    return true;
  }
  static void KeepLastOfEqual(Json::object_t& members) {
    if (members.size() < 2) return;
    std::unordered_map<std::string_view, const Json*> last;
    for (const auto& [key, value] : members) last[key] = &value;
    if (last.size() == members.size()) return;
    Json::object_t kept;
    for (auto& [key, value] : members)
      if (last[key] == &value) kept.emplace_back(key, std::move(value));
    members = std::move(kept);
  }

  std::vector<Json*> _open;  // the containers around the current value, the outermost first
  std::string _key;
};
}  // namespace

Json ParseStored(std::string_view text) {
  Builder builder;
  Json::sax_parse(text, &builder, Json::input_format_t::json, true, true);
  return std::move(builder.result);
}

Json ParseStoredOrNull(std::string_view text) {
  try {
    return ParseStored(text);
  } catch (const std::runtime_error&) {
    return nullptr;
  }
}

}  // namespace engine
