#pragma once
#include "engine/content/Assets.h"
#include "engine/input/InputPlayer.h"
#include "engine/interface/Text.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/picture/TextRenderer.h"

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

// Shows the key or button of an action on the device in use: in a level (gpIcon, gpText) or on a screen (uiIcon,
// uiText).
class InputIcon : public engine::Component {
  COMPONENT(InputIcon, engine::Component)
  enum class AxisCheck { None, Positive, Negative };
  // Authored.
  int action = 0;                         // -1: an empty key
  AxisCheck axisCheck = AxisCheck::None;  // which side of an axis
  engine::Ref<engine::SpriteRenderer> gpIcon;
  engine::Ref<engine::TextRenderer> gpText;
  engine::Ref<engine::Image> uiIcon;
  engine::Ref<engine::Text> uiText;
  bool isControlsRemappingInputIcon = false;  // the controls menu sets the glyph, not `action`
  bool invisibleTouchIcon = false;            // shows nothing while keyboard or mouse is in use
  bool deactivateTouchIcon = false;           // the picture's object is switched off while there is no sprite

  void RefreshIcon();
  void SetIconByButtonKey(std::string_view buttonName);
  void Fade(float value, float time);  // to that alpha
  void MakeClickable();                // on a screen: its object receives touches

  static ButtonDescription GetButtonDescriptionByButtonKey(std::string_view buttonName);
  static std::string LastLetter(std::string_view buttonName);  // stands on a key without a picture of its own
  static std::string TouchIconOf(engine::Action action, engine::Pole side);  // empty if no touch control shows it

 protected:
  void Wake() override;
  void Begin() override;
  void OnDisable() override { OfferInteractButton(false); }

 private:
  static constexpr std::string_view KEYBOARD_ICON_LAYOUT_PATH = "Input/KeyboardIconLayout",
                                    XBOX_ICON_LAYOUT_PATH = "Input/XBOXIconLayout",
                                    PLAYSTATION_ICON_LAYOUT_PATH = "Input/PSIconLayout",
                                    GENERIC_ICON_LAYOUT_PATH = "Input/GenericIconLayout";

  static const InputIconLayout* FindIconLayout();  // of the device that is in use
  static const InputIconLayout* FindBlankIconLayout();
  void RefreshBlankIcon();
  void Show(const ButtonDescription& shown);
  void OfferInteractButton(bool offered);

  bool _offersInteractButton = false;
};
