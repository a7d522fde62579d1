#pragma once
#include "engine/content/Assets.h"

// How one button is shown: by a picture of the sheet Input/all_platform_buttons, with a text over it.
struct ButtonDescription {
  RECORD(ButtonDescription)
  std::string button;  // an element of a controller: "Left Stick Up"
  std::string text;    // "-": none
  std::string icon;
};

// How the buttons of one family of devices are shown.
class InputIconLayout : public engine::DataAsset {
  DESCRIBED(InputIconLayout, engine::DataAsset)
  std::string defaultIcon;  // of the buttons that are not listed
  std::vector<ButtonDescription> buttons;
};

// The picture of the key or button that the player has to press.
class InputIcon {
 public:
  static ButtonDescription GetButtonDescriptionByButtonKey(std::string_view buttonName);

 private:
  static const InputIconLayout* FindIconLayout();  // of the device that is in use
};
