#pragma once
#include <glm/vec2.hpp>
#include <span>
#include <string_view>

#include "engine/base/Event.h"
#include "engine/input/InputPlayer.h"

namespace engine {
class Reader;

// One action as the project states it.
struct ActionInfo {
  int id;
  std::string name;
  std::string category;
  bool axis;
};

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
  int64_t finger = 0;
  glm::vec2 position{0};
  glm::vec2 moved{0};  // since the last frame
  bool began = false;
  bool ended = false;  // lifted in this frame; gone in the next
};

// All that is pressed, sampled once at the start of each frame: "went down" and "went up" hold for exactly that one.
class Input {
 public:
  static InputPlayer& Player();
  static InputPlayer& System();  // keeps every controller and the default maps, whatever the player changes

  // ---- devices
  static std::span<Controller* const> Controllers();
  static Controller& Keyboard();
  static Controller& Mouse();
  static CustomController* Custom(std::string_view name);
  static Event<Controller&> OnConnected;
  static Event<Controller&> OnLeaving;  // it can still be read

  // ---- past all bindings
  static bool AnyHeld();  // any key, button or touch
  static bool AnyWentDown();
  static bool Held(Key key);
  static bool WentDown(Key key);
  static bool WentUp(Key key);
  static glm::vec2 Direction();  // arrow keys, the letters beside them and left sticks, -1 to 1 on both axes

  // ---- the mouse as a finger and a finger as the mouse
  static glm::vec2 Pointer();  // where the mouse or the first finger is, or was last
  static bool Held(MouseButton button);
  static bool WentDown(MouseButton button);
  static bool WentUp(MouseButton button);
  static float Wheel();  // notches turned in this frame; up is positive
  static std::span<const Touch> Touches();
  static glm::vec2 ScreenSize();        // of the window in pixels; without one 640 by 360
  static std::string_view TypedText();  // in this frame, for input fields

  // ---- the door for tests, scripts and everything else that presses without hands. It counts from the next frame on;
  // what goes down and up before that is seen as pressed for one frame.
  static void Press(Action action);
  static void Release(Action action);
  static void SetAxis(Action action, float value);
  static void PressKey(Key key);
  static void ReleaseKey(Key key);
  static void Press(MouseButton button);
  static void Release(MouseButton button);
  static void Point(glm::vec2 position);  // moves the mouse
  static void Turn(float notches);        // of the wheel
  static void Type(std::string_view text);
  static void ReleaseAll();
  // A gamepad that is not there; its elements are set by hand.
  static Controller& Connect(std::string name, std::string hardwareId);
  static void Disconnect(Controller& controller);
  static void Set(Controller& controller, int element, float value);

  // ---- what the project calls its actions; also read by itself on first use
  static void Read(const Reader& section);
  static std::span<const ActionInfo> Actions();
  static const ActionInfo* Info(Action action);

 private:
  static void Sample();
};

}  // namespace engine
