#include "engine/interface/Graphic.h"
#include "engine/texts/Texts.h"
#include "input/InputManager.h"

// Shows one of four pictures of the controls, by the language and the device in hand. To fingers, and in a language
// without pictures, it shows the last one.
class InputScheme : public engine::Component {
  COMPONENT(InputScheme, engine::Component)
  engine::Ref<engine::Image> keyboardSpanish, keyboardEnglish, gamepadSpanish, gamepadEnglish;  // authored

  void Refresh() {
    const std::string& language = engine::Texts::Current().name;
    const bool spanish = language == "Spanish";
    if (!spanish && language != "English") return;
    const engine::ControllerKind device = Core::Input->ActiveControllerType();
    if (device == engine::ControllerKind::Keyboard) SetActiveScheme(spanish ? keyboardSpanish : keyboardEnglish);
    if (device == engine::ControllerKind::Joystick) SetActiveScheme(spanish ? gamepadSpanish : gamepadEnglish);
  }

 protected:
  void Begin() override {
    Core::Input->KeyboardPressed.Add(this, &InputScheme::Refresh);
    Core::Input->JoystickPressed.Add(this, &InputScheme::Refresh);
    engine::Texts::OnLanguageChanged.Add(this, &InputScheme::Refresh);
    Refresh();
  }

 private:
  void SetActiveScheme(engine::Image* image) {
    for (const auto& picture : {keyboardSpanish, keyboardEnglish, gamepadSpanish, gamepadEnglish}) {
      if (!picture) return engine::Error("Main menu input scheme has no image. One of its four fields is empty.");
      picture->SetEnabled(false);
    }
    image->SetEnabled(true);
  }
};

DESCRIBE(InputScheme, FIELDS(keyboardSpanish, keyboardEnglish, gamepadSpanish, gamepadEnglish))
