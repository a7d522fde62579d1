#include "engine/base/NameId.h"

#include <unordered_map>

namespace engine {

NameId NameId::Known(std::string_view text) {
  static auto& texts = *new std::unordered_map<uint32_t, std::string>;  // NameId points into it; the texts never move
  const uint32_t number = NumberOf(text);
  if (!number) return {};
  const auto found = texts.find(number);
  return {number, (found != texts.end() ? found : texts.emplace(number, text).first)->second.c_str()};
}

}  // namespace engine
