#include "input/InputIcon.h"

#include <algorithm>

#include "core/Text.h"
#include "input/InputManager.h"

DESCRIBE(ButtonDescription, FIELDS(button, text, icon))
DESCRIBE(InputIconLayout, FIELDS(defaultIcon, buttons))

// Keys are all alike, so the general layout has a blank one for them.
const InputIconLayout* InputIcon::FindIconLayout() {
  const bool joystick = Core::Input->ActiveControllerType() == engine::ControllerKind::Joystick;
  const JoystickType model = joystick ? Core::Input->ActiveJoystickModel() : JoystickType::Generic;
  const char* path = model == JoystickType::PlayStation ? "Input/PSIconLayout"
                     : model == JoystickType::XBOX      ? "Input/XBOXIconLayout"
                                                        : "Input/GenericIconLayout";
  return engine::Assets::Get<InputIconLayout>(path);
}

ButtonDescription InputIcon::GetButtonDescriptionByButtonKey(std::string_view buttonName) {
  const InputIconLayout* layout = FindIconLayout();
  if (!layout) return {};
  const auto& buttons = layout->buttons;
  const auto found = std::find_if(buttons.rbegin(), buttons.rend(), [name = UpperCase(buttonName)](const auto& one) {
    return UpperCase(one.button) == name;
  });
  if (found == buttons.rend())
    return {std::string(buttonName), std::string(1, buttonName.empty() ? ' ' : buttonName.back()), layout->defaultIcon};
  ButtonDescription description = *found;
  if (description.text == "-") description.text = "";
  return description;
}
