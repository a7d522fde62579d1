#include "input/InputIcon.h"

#include <algorithm>

#include "core/util/Text.h"
#include "engine/interface/InterfaceSettings.h"
#include "engine/tween/Tween.h"
#include "input/ControlRemapManager.h"
#include "input/InputManager.h"

DESCRIBE(ButtonDescription, FIELDS(button, text, icon))
DESCRIBE(InputIconLayout, FIELDS(defaultIcon, buttons))
DESCRIBE(InputIcon, FIELDS(action, axisCheck, gpIcon, gpText))

void InputIcon::Begin() {
  Core::Input->JoystickPressed.Add(this, &InputIcon::RefreshIcon);
  Core::Input->KeyboardPressed.Add(this, &InputIcon::RefreshIcon);
  RefreshIcon();
}

void InputIcon::RefreshIcon() {
  if (action == -1) return RefreshBlankIcon();
  const engine::Pole side = axisCheck == AxisCheck::Positive ? engine::Pole::Positive : engine::Pole::Negative;
  const ElementMap found = Core::ControlRemapManager->FindLastElementMapByInputAction(engine::Action(action), side,
                                                                                      *Core::Input->ActiveController());
  if (found) SetIconByButtonKey(found.ElementName());
}

void InputIcon::RefreshBlankIcon() {
  if (const InputIconLayout* layout = FindBlankIconLayout()) Show({"", "", layout->defaultIcon});
}

void InputIcon::SetIconByButtonKey(std::string_view buttonName) { Show(GetButtonDescriptionByButtonKey(buttonName)); }

void InputIcon::Show(const ButtonDescription& shown) {
  const engine::SpriteSheet* keys = engine::InterfaceSettings::Get().keys;
  gpIcon->sprite = keys ? keys->Find(shown.icon) : nullptr;
  gpText->text = shown.text;
}

void InputIcon::Fade(float value, float time) {
  engine::Tween::Alpha(*gpIcon, value, time);
  engine::Tween::Alpha(*gpText, value, time);
}

// Keys are all alike, so the general layout has a blank one for them.
const InputIconLayout* InputIcon::FindIconLayout() {
  const bool joystick = Core::Input->ActiveControllerType() == engine::ControllerKind::Joystick;
  const JoystickType model = joystick ? Core::Input->ActiveJoystickModel() : JoystickType::Generic;
  const std::string_view path = model == JoystickType::PlayStation ? PLAYSTATION_ICON_LAYOUT_PATH
                                : model == JoystickType::XBOX      ? XBOX_ICON_LAYOUT_PATH
                                                                   : GENERIC_ICON_LAYOUT_PATH;
  return engine::Assets::Get<InputIconLayout>(path);
}

const InputIconLayout* InputIcon::FindBlankIconLayout() {
  const engine::ControllerKind kind = Core::Input->ActiveControllerType();
  const JoystickType model = Core::Input->ActiveJoystickModel();
  if (kind == engine::ControllerKind::Joystick && model != JoystickType::Switch && model != JoystickType::None)
    return FindIconLayout();
  return engine::Assets::Get<InputIconLayout>(kind == engine::ControllerKind::Keyboard ? KEYBOARD_ICON_LAYOUT_PATH
                                                                                       : XBOX_ICON_LAYOUT_PATH);
}

ButtonDescription InputIcon::GetButtonDescriptionByButtonKey(std::string_view buttonName) {
  const InputIconLayout* layout = FindIconLayout();
  if (!layout) return {};
  const auto& buttons = layout->buttons;
  const auto found = std::find_if(buttons.rbegin(), buttons.rend(), [name = UpperCase(buttonName)](const auto& one) {
    return UpperCase(one.button) == name;
  });
  if (found == buttons.rend())
    return {std::string(buttonName), buttonName.empty() ? "" : std::string(1, buttonName.back()), layout->defaultIcon};
  ButtonDescription description = *found;
  if (description.text == "-") description.text = "";
  return description;
}
