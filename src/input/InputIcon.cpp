/*
 * Draws the prompt for an action as the key, pad button or touch icon that fits the device in use.
 * RefreshIcon picks the touch icon while fingers are in use; otherwise it gets the binding from
 * ControlRemapManager, and the printed name of the button is looked up in an InputIconLayout. The
 * results meet in Show, which fills whichever icons and texts are set. Fade changes only the
 * opacity, and for Interact it also tells the touch button whether a prompt needs it.
 */
#include "input/InputIcon.h"

#include <algorithm>

#include "core/util/Text.h"
#include "engine/interface/InterfaceSettings.h"
#include "engine/interface/ScreenRect.h"
#include "engine/tween/Tween.h"
#include "input/ControlRemapManager.h"
#include "input/InputManager.h"
#include "input/TouchControllerVisibility.h"
#include "input/TouchHiddenButton.h"

DESCRIBE(ButtonDescription, FIELDS(button, text, icon))
DESCRIBE(InputIconLayout, FIELDS(defaultIcon, buttons))
DESCRIBE(InputIcon, FIELDS(action, axisCheck, gpIcon, gpText, uiIcon, uiText, isControlsRemappingInputIcon,
                           invisibleTouchIcon, deactivateTouchIcon) CALLS(RefreshIcon))

void InputIcon::Wake() {
  if (gpIcon) gpIcon->sprite = nullptr;
  if (uiIcon) uiIcon->sprite = nullptr;
  if (Get<engine::ScreenRect>()) MakeClickable();
}

void InputIcon::MakeClickable() {
  auto* image = Get<engine::Image>();
  // An enabled image is left as it is. Otherwise a fully clear one is put here, which can be hit
  // but not seen.
  if (image && image->Enabled()) return;
  if (!image) image = Host().Add<engine::Image>();
  image->sprite = nullptr;
  image->colour = engine::Colour::Clear();
  image->SetEnabled(true);
}

void InputIcon::Begin() {
  // Icons of the remapping menu don't follow the device and draw nothing on their own.
  if (isControlsRemappingInputIcon) return;
  Core::Input->JoystickPressed.Add(this, &InputIcon::RefreshIcon);
  Core::Input->KeyboardPressed.Add(this, &InputIcon::RefreshIcon);
  TouchControllerVisibility::OnFingersTakeOver.Add(this, &InputIcon::RefreshIcon);
  RefreshIcon();
}

void InputIcon::RefreshIcon() {
  if (action == -1) return RefreshBlankIcon();
  const engine::Pole side = axisCheck == AxisCheck::Positive ? engine::Pole::Positive : engine::Pole::Negative;
  if (TouchControllerVisibility::FingersInUse())
    return Show({"", "", invisibleTouchIcon ? "" : TouchIconOf(action, side)});
  const ElementMap found = Core::ControlRemapManager->FindLastElementMapByInputAction(engine::Action(action), side,
                                                                                      *Core::Input->ActiveController());
  // Without a binding, the icon stays as it was.
  if (found) SetIconByButtonKey(found.ElementName());
}

void InputIcon::RefreshBlankIcon() {
  if (const InputIconLayout* layout = FindBlankIconLayout()) Show({"", "", layout->defaultIcon});
}

void InputIcon::SetIconByButtonKey(std::string_view buttonName) {
  const engine::ControllerKind kind = Core::Input->ActiveControllerType();
  // Affects keys and the mouse only; with a pad the button is still shown.
  const bool hidden =
      invisibleTouchIcon && (kind == engine::ControllerKind::Keyboard || kind == engine::ControllerKind::Mouse);
  Show(hidden ? ButtonDescription() : GetButtonDescriptionByButtonKey(buttonName));
}

void InputIcon::Show(const ButtonDescription& shown) {
  constexpr glm::vec2 kLetterAt{0, 2};  // points; the face of a key lies above its middle
  const engine::SpriteSheet* keys = engine::InterfaceSettings::Get().keys;
  engine::Sprite* sprite = keys && !shown.icon.empty() ? keys->Find(shown.icon) : nullptr;
  // Without a sprite the objects are switched off only if deactivateTouchIcon is set; otherwise
  // they stay active and the text can still be seen.
  const bool active = sprite || !deactivateTouchIcon;
  if (gpText) gpText->text = shown.text;
  if (gpIcon) {
    gpIcon->sprite = sprite;
    gpIcon->Host().SetActive(active);
  }
  if (uiIcon) {
    uiIcon->sprite = sprite;
    uiIcon->SetEnabled(sprite != nullptr);  // an image without a sprite would be a plain box
    if (sprite) uiIcon->SetNativeSize();
    uiIcon->Host().SetActive(active);
  }
  if (uiText) {
    uiText->text = shown.text;
    uiText->Area().SetAt(kLetterAt);
  }
}

void InputIcon::Fade(float value, float time) {
  if (gpIcon) engine::Tween::Alpha(*gpIcon, value, time);
  if (gpText) engine::Tween::Alpha(*gpText, value, time);
  if (uiIcon) engine::Tween::Alpha(*uiIcon, value, time);
  if (uiText) engine::Tween::Alpha(*uiText, value, time);
  // The value is the target of the fade, so the button reacts when the fade starts: 1 asks for it,
  // 0 gives it up.
  if (action == InputActions::Interact) OfferInteractButton(value > 0.5f);
}

// The touch button is shown while at least one prompt needs it, since two interactables may stand side by side.
void InputIcon::OfferInteractButton(bool offered) {
  static int offers = 0;
  // Only a change counts, so fading in twice adds one offer. With two prompts shown the count is
  // 2; when one fades out it is 1 and the button stays, and at 0 it goes.
  if (std::exchange(_offersInteractButton, offered) == offered) return;
  offers += offered ? 1 : -1;
  TouchInteractButton* button = TouchInteractButton::Instance;
  if (!button || !button->Running()) return;
  button->Visible = offers > 0;
  button->UpdateVisibility();
}

std::string InputIcon::TouchIconOf(engine::Action action, engine::Pole side) {
  // "Move Vertical Neg" becomes "TOUCH_MOVE VERTICAL NEG". If the sheet has no such sprite, the
  // result is empty and Show draws no icon.
  const std::string icon = "TOUCH_" + UpperCase(ControlRemapManager::GetActionNameWithPolarity(action, side));
  return engine::InterfaceSettings::Get().keys->Find(icon) ? icon : "";
}

// A keyboard uses the generic layout, which has one blank key.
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
  // A pad of the type Switch or None takes the XBOX layout for its blank icon, and so does a
  // mouse.
  if (kind == engine::ControllerKind::Joystick && model != JoystickType::Switch && model != JoystickType::None)
    return FindIconLayout();
  return engine::Assets::Get<InputIconLayout>(kind == engine::ControllerKind::Keyboard ? KEYBOARD_ICON_LAYOUT_PATH
                                                                                       : XBOX_ICON_LAYOUT_PATH);
}

std::string InputIcon::LastLetter(std::string_view buttonName) {
  // For "KEY A" this gives "A". A last letter of two bytes is returned whole, and an empty name
  // gives an empty text.
  size_t start = buttonName.empty() ? 0 : buttonName.size() - 1;
  while (start > 0 && (buttonName[start] & 0xC0) == 0x80) --start;  // an inner byte of one beyond ASCII
  return std::string(buttonName.substr(start));
}

ButtonDescription InputIcon::GetButtonDescriptionByButtonKey(std::string_view buttonName) {
  const InputIconLayout* layout = FindIconLayout();
  if (!layout) return {};
  const auto& buttons = layout->buttons;
  // Searched from the back, so the last of several entries for one button wins. Case doesn't
  // matter; the bytes are unsigned because toupper isn't defined for negative values.
  const auto found = std::find_if(buttons.rbegin(), buttons.rend(), [&](const auto& one) {
    return std::ranges::equal(one.button, buttonName,
                              [](unsigned char a, unsigned char b) { return std::toupper(a) == std::toupper(b); });
  });
  // A button that the layout doesn't list gets the blank icon with its last letter on it: "Q"
  // shows a Q.
  if (found == buttons.rend()) return {std::string(buttonName), LastLetter(buttonName), layout->defaultIcon};
  // A copy, so the change to the text below doesn't reach the shared layout. There, "-" means that
  // no letter is drawn.
  ButtonDescription description = *found;
  if (description.text == "-") description.text = "";
  return description;
}
