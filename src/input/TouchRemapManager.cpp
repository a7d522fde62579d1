#include "input/TouchRemapManager.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <optional>

#include "core/util/Text.h"
#include "screen/ScreenManager.h"

DESCRIBE(TouchRemapManager,
         FIELDS(touchRemappers, tabletDefaultPositionData, tabletDefaultScaleData, targetTabletResolution))

static glm::vec2 ScreenSize() { return {Core::Screen->CurrentWidth(), Core::Screen->CurrentHeight()}; }

bool TouchRemapManager::TabletMode() {
  constexpr float kWide = 1.7777778f;
  return ScreenSize().y > 0 && ScreenSize().x / ScreenSize().y < kWide;
}

// ---- to texts

template <class Getter>
std::string TouchRemapManager::Serialize(Getter get) const {
  std::string text;
  for (const auto& control : touchRemappers) {
    const glm::vec3 value = get(*control);
    if (!text.empty()) text += VECTOR_SEPARATOR;
    text += Formatted("(%.2f, %.2f, %.2f)", value.x, value.y, value.z);
  }
  return text;
}

std::string TouchRemapManager::SerializePositionData() const {
  return Serialize([](const engine::Object& control) { return control.Position(); });
}

std::string TouchRemapManager::SerializeScaleData() const {
  return Serialize([](const engine::Object& control) { return control.LocalScale(); });
}

// ---- from texts

static std::string_view TakeUpTo(char separator, std::string_view& text) {
  const std::string_view taken = text.substr(0, text.find(separator));
  text.remove_prefix(std::min(taken.size() + 1, text.size()));
  return taken;
}

static std::optional<glm::vec3> ParseVector(std::string_view entry) {
  std::string bare(entry);
  std::erase_if(bare, [](char letter) { return letter == '(' || letter == ')' || letter == ' '; });
  std::string_view rest = bare;
  glm::vec3 value(0);
  for (int axis = 0; axis < 3; ++axis) {
    const std::string_view number = TakeUpTo(',', rest);
    const auto result = std::from_chars(number.data(), number.data() + number.size(), value[axis]);
    if (result.ec != std::errc() || !std::isfinite(value[axis])) return {};
  }
  return value;
}

// A control whose entry can't be read stays as it is.
template <class Setter>
void TouchRemapManager::Deserialize(std::string_view text, Setter set) {
  if (size_t(std::ranges::count(text, VECTOR_SEPARATOR)) + 1 != touchRemappers.size()) return;
  for (const auto& control : touchRemappers)
    if (const std::optional<glm::vec3> value = ParseVector(TakeUpTo(VECTOR_SEPARATOR, text))) set(*control, *value);
}

void TouchRemapManager::DeserializePositionData(std::string_view serializedData) {
  Deserialize(serializedData, [this](engine::Object& control, glm::vec3 place) {
    control.SetPosition({glm::vec2(place) * screenFactor, 0});
  });
}

void TouchRemapManager::DeserializeScaleData(std::string_view serializedData) {
  Deserialize(serializedData, [](engine::Object& control, glm::vec3 scale) { control.SetLocalScale(scale); });
}

void TouchRemapManager::LoadDefaultTabletPositionData() {
  if (!TabletMode()) return;
  screenFactor = ScreenSize() / targetTabletResolution;
  DeserializePositionData(tabletDefaultPositionData);
  screenFactor = {1, 1};
}

void TouchRemapManager::LoadDefaultTabletScaleData() {
  if (TabletMode()) DeserializeScaleData(tabletDefaultScaleData);
}
