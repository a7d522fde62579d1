#pragma once
#include <glm/vec2.hpp>
#include <span>
#include <string>
#include <string_view>

#include "engine/base/Event.h"
#include "engine/input/InputPlayer.h"

namespace engine {

// A key of the keyboard by its name: "Escape", "F1", "A". Keep one that is asked for in every frame.
class Key {
 public:
  Key(std::string_view name);
  Key(const char* name) : Key(std::string_view(name)) {}
  int Element() const { return _element; }

 private:
  int _element;
};

enum class MouseButton { Left, Right, Middle };

// A finger on the screen, or the mouse with its left button down. Places are in pixels of the window, from its lower
// left corner.
struct Touch {
  static constexpr int64_t kMouse = -1;
  int64_t finger = kMouse;
  glm::vec2 position{0};
  glm::vec2 moved{0};  // since the last frame
  bool began = false;  // in this frame
  bool ended = false;  // lifted in this frame; gone in the next
};

// All that is pressed, sampled once at the start of each frame: "went down" and "went up" hold for exactly that one.
class Input {
 public:
  static InputPlayer& Player();
  static InputPlayer& System();  // keeps every controller and the default maps, whatever the player changes

  // ---- devices; a new one is given to both players
  static std::span<Controller* const> Controllers();
  static Controller& Keyboard();
  static Controller& Mouse();
  static CustomController* Custom(std::string_view name);
  static Event<Controller&> OnConnected;
  static Event<Controller&> OnLeaving;  // it can still be read

  // ---- raw input, regardless of bindings
  static bool AnyHeld();  // any key, button or touch
  static bool AnyWentDown();
  static bool Held(Key key) { return Keyboard().Held(key.Element()); }
  static bool WentDown(Key key) { return Keyboard().WentDown(key.Element()); }
  static bool WentUp(Key key) { return Keyboard().WentUp(key.Element()); }
  static glm::vec2 Direction();  // arrow keys, the letters that stand like them, and left sticks; -1 to 1 on both axes

  // ---- the pointer: the mouse counts as a finger, and the first finger as the mouse
  static glm::vec2 Pointer();  // where it is, or was last
  static bool Held(MouseButton button);
  static bool WentDown(MouseButton button);
  static bool WentUp(MouseButton button);
  static float Wheel();  // notches turned in this frame, up is positive
  static std::span<const Touch> Touches();

  // ---- text entry
  static void AskForText(bool on);    // shows the on-screen keyboard, where there is one
  static const std::string& Typed();  // the letters of this frame

  // ---- Injecting input, for tests and press scripts; real devices use these calls as well.
  // These count from the next frame on. A press that is released within the same frame is still seen for one frame.
  static void Press(Action action) { SetAxis(action, 1); }
  static void Release(Action action) { SetAxis(action, 0); }
  static void SetAxis(Action action, float value);
  static void PressKey(Key key) { Set(Keyboard(), key.Element(), 1); }
  static void ReleaseKey(Key key) { Set(Keyboard(), key.Element(), 0); }
  static void Point(glm::vec2 position);  // moves the mouse
  static void Press(MouseButton button) { Set(Mouse(), int(button), 1); }
  static void Release(MouseButton button) { Set(Mouse(), int(button), 0); }
  static void TurnWheel(float notches);
  static void PutFinger(int64_t finger, glm::vec2 position);  // on the screen, or moves it there
  static void LiftFinger(int64_t finger);
  static void Type(std::string_view text);
  static void ReleaseAll();

  static Controller& ConnectJoystick(std::string name, std::string hardwareId);
  static void Disconnect(Controller& joystick);
  static void Set(Controller& controller, int element, float value);

 private:
  static void Sample();
  friend struct InputStage;
};

}  // namespace engine
