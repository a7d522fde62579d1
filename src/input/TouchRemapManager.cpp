/*
 * Keeps one list of remappers, the buttons first and the stick last, and does all layout work
 * through it: switching editing on and off, resizing by pinching, restoring, and converting to and
 * from text. The texts hold no names, so an entry belongs to a control only by its index in that
 * list. Wake has to fill the list and record the authored layout before a text is read. Changes to
 * the mode or the layout as a whole end by deciding again whether the larger touch regions may be
 * used.
 */
#include "input/TouchRemapManager.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <optional>

#include "core/util/Text.h"
#include "screen/ScreenManager.h"

DESCRIBE(TouchRemapManager,
         FIELDS(gameplayController, flaskId, interactId, prayerId, ghost, joystickMaxPositionX, scalingFactor, minSize,
                maxSize, tabletDefaultPositionData, tabletDefaultScaleData, targetTabletResolution))

static glm::vec2 ScreenSize() { return {Core::Screen->CurrentWidth(), Core::Screen->CurrentHeight()}; }

// A screen of 2048 by 1536 gives 1.33 and counts as a tablet; 1920 by 1080 is equal to kWide and
// does not. A height of zero gives false instead of a division by zero.
bool TouchRemapManager::TabletMode() {
  constexpr float kWide = 1.7777778f;
  return ScreenSize().y > 0 && ScreenSize().x / ScreenSize().y < kWide;
}

// In Wake and not in Begin, since the options file is read as soon as the scene has loaded.
void TouchRemapManager::Wake() {
  Instance = this;
  for (const TouchButton* button : gameplayController->GetAllBelow<TouchButton>(engine::Search::All))
    touchRemappers.emplace_back(button->Host().Add<TouchRemapper>());
  masterJoystickRemapper =
      gameplayController->NeedBelow<TouchJoystick>(engine::Search::All).Host().Add<TouchJoystickRemapper>();
  touchRemappers.emplace_back(masterJoystickRemapper.Get());
  for (const auto& remapper : touchRemappers) {
    // Initialize comes first: it finds the button that RemapMode switches, and records the place
    // and size that Restore returns to.
    remapper->Initialize();
    remapper->RemapMode(false);
  }
  for (TouchJoystick* joystick : Host().GetAllBelow<TouchJoystick>(engine::Search::All))
    joysticks.emplace_back(joystick);
  Initialized = true;
}

// Controls that share an id are all returned; an unknown id gives an empty list.
std::vector<engine::Ref<engine::Object>> TouchRemapManager::FindButton(int id) const {
  std::vector<engine::Ref<engine::Object>> found;
  for (const auto& remapper : touchRemappers)
    if (remapper->Id() == id) found.emplace_back(&remapper->Host());
  return found;
}

void TouchRemapManager::SetMoveToTouchPosition(bool floating) {
  if (!floating) masterJoystickRemapper->RestorePosition();
  for (const auto& joystick : joysticks) joystick->moveToTouchPosition = floating;
}

// ---- editing

void TouchRemapManager::ChangeRemapMode(bool remapMode) {
  // The flag is set before the events are raised, because listeners such as TouchRangeAttackButton
  // ask RemapMode() while they handle them.
  _remapMode = remapMode;
  for (const auto& remapper : touchRemappers) remapper->RemapMode(remapMode);
  if (remapMode) {
    OnStartRemap();
  } else {
    ResetTouchRemappersColor();
    HideGhost();
    OnFinishRemap();
  }
  gameplayController->SetActive(remapMode);
  UpdateRegions();
}

void TouchRemapManager::Tick() {
  // Set again in each frame, so a joystick that is connected during editing is switched off too,
  // and comes back afterwards.
  for (engine::Controller* device : engine::Input::Controllers())
    if (device->kind == engine::ControllerKind::Joystick) device->enabled = !_remapMode;
  if (_remapMode && engine::Input::Touches().size() > 1) return Pinch();
  // With fewer than two fingers the pinch is over, and the next one chooses its control afresh.
  scalingTarget = nullptr;
}

void TouchRemapManager::Pinch() {
  const engine::Touch &one = engine::Input::Touches()[0], &other = engine::Input::Touches()[1];
  // The control nearest to the middle between the fingers is chosen once and kept for the whole
  // pinch, even if the fingers drift towards another.
  if (!scalingTarget) {
    const glm::vec3 between((one.position + other.position) / 2.f, 0);
    scalingTarget = *std::ranges::min_element(
        touchRemappers, {}, [&](const TouchRemapper* control) { return glm::distance(control->Position(), between); });
  }
  // Subtracting each finger's movement gives the distance in the frame before. With a
  // scalingFactor of 0.01, fingers that go from 200 to 210 pixels apart add 0.1 to the scale.
  const float before = glm::distance(one.position - one.moved, other.position - other.moved);
  scalingTarget->Scale((glm::distance(one.position, other.position) - before) * scalingFactor, minSize, maxSize);
}

void TouchRemapManager::RestoreMapping() {
  // The authored layout comes first; on a tablet the defaults are then laid over it, and elsewhere
  // the two loads do nothing.
  for (const auto& remapper : touchRemappers) remapper->Restore();
  LoadDefaultTabletPositionData();
  LoadDefaultTabletScaleData();
  ResetTouchRemappersColor();
  HideGhost();
  UpdateRegions();
}

float TouchRemapManager::JoystickMaxPositionX() const { return joystickMaxPositionX * ScreenSize().x; }

void TouchRemapManager::ShowGhost(engine::Sprite* sprite, glm::vec2 position, float size) {
  ghost->Host().SetActive(true);
  ghost->sprite = sprite;
  ghost->Area().SetSize({size, size});
  ghost->SetPosition({position, 0});
}

void TouchRemapManager::ResetTouchRemappersColor() {
  for (const auto& remapper : touchRemappers) remapper->SetInactiveColor();
}

void TouchRemapManager::UpdateRegions() {
  // A single changed control switches off the regions of all buttons, since a region around an
  // unmoved button could reach over a control that was moved next to it.
  const bool asAuthored = std::ranges::none_of(touchRemappers, &TouchRemapper::HasChanges);
  for (const auto& remapper : touchRemappers) remapper->EnableRegion(asAuthored && !_remapMode && !TabletMode());
}

// ---- to texts

template <class Getter>
std::string TouchRemapManager::Serialize(Getter get) {
  std::string text;
  for (const auto& control : touchRemappers) {
    const glm::vec3 value = get(control->Host());
    if (!text.empty()) text += VECTOR_SEPARATOR;
    text += Formatted("(%.2f, %.2f, %.2f)", value.x, value.y, value.z);
  }
  UpdateRegions();
  return text;
}

std::string TouchRemapManager::SerializePositionData() {
  return Serialize([](const engine::Object& control) { return control.Position(); });
}

std::string TouchRemapManager::SerializeScaleData() {
  return Serialize([](const engine::Object& control) { return control.LocalScale(); });
}

// ---- from texts

static std::string_view TakeUpTo(char separator, std::string_view& text) {
  // Without a separator the whole text is taken, and the limit below keeps the removal within it.
  // "a&b" gives "a" and leaves "b"; the next call gives "b" and leaves nothing.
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
    const char* end = number.data() + number.size();
    const auto result = std::from_chars(number.data(), end, value[axis]);
    // The number must fill its whole part, so "12x" and an empty part fail. The finite check is
    // needed because from_chars also reads "inf" and "nan".
    if (result.ec != std::errc() || result.ptr != end || !std::isfinite(value[axis])) return {};
  }
  return value;
}

template <class Setter>
void TouchRemapManager::Deserialize(std::string_view text, Setter set) {
  // Counted by separators, independently of parsing: two of them mean three entries. Parsing stops
  // at the first bad entry, which leaves fewer values than entries.
  const size_t entries = size_t(std::ranges::count(text, VECTOR_SEPARATOR)) + 1;
  std::vector<glm::vec3> values;
  while (const std::optional<glm::vec3> value = ParseVector(TakeUpTo(VECTOR_SEPARATOR, text))) values.push_back(*value);
  // Nothing is applied until the whole text has been read and both counts agree, so a damaged text
  // can't move half of the controls.
  if (entries == touchRemappers.size() && values.size() == entries)
    for (size_t i = 0; i < entries; ++i) set(*touchRemappers[i], values[i]);
  UpdateRegions();
}

void TouchRemapManager::DeserializePositionData(std::string_view serializedData) {
  Deserialize(serializedData,
              [this](TouchRemapper& control, glm::vec3 place) { control.MoveTo(glm::vec2(place) * screenFactor); });
}

void TouchRemapManager::DeserializeScaleData(std::string_view serializedData) {
  Deserialize(serializedData, [this](TouchRemapper& control, glm::vec3 scale) {
    // The limits for pinching also hold for a size from a text: with the default limits, 5 becomes
    // 2.
    control.Host().SetLocalScale({glm::clamp(glm::vec2(scale), minSize, maxSize), scale.z});
  });
}

void TouchRemapManager::LoadDefaultTabletPositionData() {
  if (!TabletMode()) return;
  // Fits the authored places to this screen: at 1024 by 768 the factor is 0.5 for a target of 2048
  // by 1536, and (400, 300) becomes (200, 150). It goes back to 1 afterwards, because other texts
  // are read in plain pixels.
  screenFactor = ScreenSize() / targetTabletResolution;
  DeserializePositionData(tabletDefaultPositionData);
  screenFactor = {1, 1};
}

void TouchRemapManager::LoadDefaultTabletScaleData() {
  if (TabletMode()) DeserializeScaleData(tabletDefaultScaleData);
}
