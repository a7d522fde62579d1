#pragma once
#include "engine/base/Event.h"

namespace engine {
class Controller;

// Reads the real keyboards, mice, fingers and gamepads once a window is open, and feeds Input through the same calls
// that tests use.
class Devices {
 public:
  static void Poll();
  static bool WindowIsLeft();  // minimised, or the player uses another one
  static void AwaitEvent();
  static void Rumble(Controller& joystick, float left, float right);
  static void AskForText(bool on);
  // A phone sends the game to the background, where it may be killed without notice. No frame runs until it returns.
  static inline Event<> OnPutAway;

  // Define the elements of each kind of controller.
  static void NameKeys(Controller& keyboard);
  static void NameButtons(Controller& mouse);
  static void NamePad(Controller& joystick);
  static void ReadLayout(Controller& keyboard);       // what is printed on the keys
  static constexpr int kWheelUp = 5, kWheelDown = 6;  // of the mouse
};

}  // namespace engine
