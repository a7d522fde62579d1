#include "engine/files/StoredJson.h"

#include <algorithm>
#include <nlohmann/json.hpp>

namespace engine {

namespace {
// Builds the value from the parser's events. The library's own builder searches an object for each key that it adds,
// and looks through a whole list again after each object in it if it is to watch the depth. A small file could so take
// hours.
class Builder {
 public:
  explicit Builder(std::vector<std::string>* repeated) : _repeated(repeated) {}
  Json result;

  // The parser calls these; each returns whether it may go on.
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
    KeepOneOfEqual(_open.back()->get_ref<Object&>());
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
  using Object = Json::object_t;

  Json& Append(Json value) {
    if (_open.empty()) return result = std::move(value);
    if (_open.back()->is_array()) return _open.back()->emplace_back(std::move(value));
    return _open.back()->get_ref<Object&>().emplace_back(std::move(_key), std::move(value)).second;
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

  void KeepOneOfEqual(Object& members) {
    std::vector<std::pair<std::string_view, const Json*>> sorted;
    for (const auto& [key, value] : members) sorted.emplace_back(key, &value);
    std::ranges::sort(sorted);
    std::vector<const Json*> dropped;  // in the order of their places, since the members lie in one block
    for (size_t i = 1; i < sorted.size(); ++i)
      if (sorted[i].first == sorted[i - 1].first) dropped.push_back(sorted[_repeated ? i : i - 1].second);
    if (dropped.empty()) return;
    std::ranges::sort(dropped);
    Object kept;
    for (auto& [key, value] : members) {
      if (!std::ranges::binary_search(dropped, &value))
        kept.emplace_back(key, std::move(value));
      else if (_repeated)
        _repeated->push_back(Place() + key);
    }
    members = std::move(kept);
  }
  std::string Place() const {
    std::string place;
    for (size_t i = 0; i + 1 < _open.size(); ++i) {
      const Json& outer = *_open[i];
      place += outer.is_array() ? std::to_string(outer.size() - 1) : outer.get_ref<const Object&>().back().first;
      place += '/';
    }
    return place;
  }

  std::vector<std::string>* _repeated;
  std::vector<Json*> _open;  // the containers around the current value, the outermost first
  std::string _key;
};
}  // namespace

Json ParseJson(std::string_view text, std::vector<std::string>* repeated) {
  Builder builder(repeated);
  Json::sax_parse(text, &builder, Json::input_format_t::json, true, true);
  return std::move(builder.result);
}

Json ParseJsonOrNull(std::string_view text) {
  try {
    return ParseJson(text);
  } catch (const std::runtime_error&) {
    return nullptr;
  }
}

}  // namespace engine
