#include "engine/files/StoredJson.h"

#include <nlohmann/json.hpp>

namespace engine {

Json ParseStored(std::string_view text) {
  constexpr int kDeepest = 64;
  const auto checkDepth = [](int depth, Json::parse_event_t, Json&) {
    if (depth > kDeepest) throw std::runtime_error("it is nested too deeply");
    return true;
  };
  try {
    return Json::parse(text, checkDepth, true, true);
  } catch (const Json::exception& failure) {
    throw std::runtime_error(failure.what());
  }
}

Json ParseStoredOrNull(std::string_view text) {
  try {
    return ParseStored(text);
  } catch (const std::runtime_error&) {
    return nullptr;
  }
}

}  // namespace engine
