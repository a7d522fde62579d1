/*
 * Chooses a picture anew whenever the device, the use of fingers or the language changes. The
 * events carry nothing that is used here: Refresh reads the present state itself, so one handler
 * serves them all, and SetActiveScheme keeps at most one picture on.
 */
#include "engine/interface/Graphic.h"
#include "engine/texts/Texts.h"
#include "input/InputManager.h"
#include "input/TouchControllerVisibility.h"

// Shows one of four pictures of the controls, by the language and the device in hand. In a language without pictures it
// shows the last one, and to fingers none.
class InputScheme : public engine::Component {
  COMPONENT(InputScheme, engine::Component)
  engine::Ref<engine::Image> keyboardSpanish, keyboardEnglish, gamepadSpanish, gamepadEnglish;  // authored

  void Refresh() {
    if (TouchControllerVisibility::FingersInUse()) return SetActiveScheme(nullptr);
    const std::string& language = engine::Texts::Current().name;
    const bool spanish = language == "Spanish";
    // Leaves before anything is switched, which is what keeps the last picture.
    if (!spanish && language != "English") return;
    const engine::ControllerKind device = Core::Input->ActiveControllerType();
    // Spanish with a keyboard gives keyboardSpanish, English with a pad gamepadEnglish; another
    // kind of device changes nothing.
    if (device == engine::ControllerKind::Keyboard) SetActiveScheme(spanish ? keyboardSpanish : keyboardEnglish);
    if (device == engine::ControllerKind::Joystick) SetActiveScheme(spanish ? gamepadSpanish : gamepadEnglish);
  }

 protected:
  void Begin() override {
    Core::Input->KeyboardPressed.Add(this, &InputScheme::Refresh);
    Core::Input->JoystickPressed.Add(this, &InputScheme::Refresh);
    TouchControllerVisibility::OnFingersTakeOver.Add(this, &InputScheme::Refresh);
    engine::Texts::OnLanguageChanged.Add(this, &InputScheme::Refresh);
    // The first picture must not wait for an event.
    Refresh();
  }

 private:
  // Null switches all four off. Each field must be filled, since an empty one ends the call before
  // a picture is enabled.
  void SetActiveScheme(engine::Image* image) {
    for (const auto& picture : {keyboardSpanish, keyboardEnglish, gamepadSpanish, gamepadEnglish}) {
      if (!picture) return engine::Error("Main menu input scheme has no image. One of its four fields is empty.");
      picture->SetEnabled(false);
    }
    if (image) image->SetEnabled(true);
  }
};

DESCRIBE(InputScheme, FIELDS(keyboardSpanish, keyboardEnglish, gamepadSpanish, gamepadEnglish))
