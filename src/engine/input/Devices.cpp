/*
 * Turns SDL events into calls on Input, and gives names to the elements of keyboards, mice and
 * pads. Poll drains SDL's queue and AwaitEvent blocks for one event; both pass what they get to
 * Hear, which hands it to a small handler that converts places, button numbers and axis values.
 * Open pads stand in one table by SDL's instance id, through which button, axis and removal events
 * find their Controller, and Rumble finds the device. Pads, the event watch and the first reading
 * of the layout wait for a Poll with video running.
 */
#include "engine/input/Devices.h"

#include <SDL.h>

#include <unordered_map>

#include "engine/app/Application.h"
#include "engine/input/Actions.h"
#include "engine/input/Input.h"
#include "engine/picture/Window.h"

namespace engine {

// ---- elements

void Devices::NameKeys(Controller& keyboard) {
  // The scancode is the element number, so key events need no table. SDL answers with an empty
  // name, not null, for a code that has none.
  for (int code = 0; code < SDL_NUM_SCANCODES; ++code)
    if (const char* name = SDL_GetScancodeName(SDL_Scancode(code)); *name) keyboard.AddElement(code, name);
}

// A Latin letter or sign, as it stands on a key; empty for others, since such keyboards have Latin letters as well.
static std::string LatinOn(SDL_Keycode key) {
  // Small and capital Latin-1 letters lie 0x20 apart: 0xE4 (ä) becomes 0xC4 (Ä). 0xF7 is the
  // division sign, and 0xFF has its capital outside this block.
  const bool accented = key >= 0xE0 && key < 0xFF && key != 0xF7;  // SDL leaves these small
  const std::string printed = SDL_GetKeyName(accented ? key - 0x20 : key);
  // The size counts UTF-8 bytes, so an accented letter has two and passes by its code instead. A
  // Cyrillic letter such as 0x444 gives an empty text.
  return printed.size() == 1 || (key >= 0x80 && key < 0x250) ? printed : "";
}

// Only keys with one letter differ; the digits stay, since some layouts print them above another sign.
void Devices::ReadLayout(Controller& keyboard) {
  for (int code = 0; code < SDL_NUM_SCANCODES; ++code) {
    const std::string& name = keyboard.NameOf(code);
    if (name.size() != 1 || std::isdigit(name[0])) continue;
    // On a French layout the element "Q" gets the text "A" here, while its name stays "Q".
    keyboard._elements[code].printed = LatinOn(SDL_GetKeyFromScancode(SDL_Scancode(code)));
  }
}

void Devices::NameButtons(Controller& mouse) {
  // The place in this list is the element number, and the first three follow MouseButton, which
  // Input casts to an element.
  static constexpr const char* kNames[] = {"Left Mouse Button", "Right Mouse Button", "Middle Mouse Button",
                                           "Mouse Button 4", "Mouse Button 5"};
  for (int button = 0; button < 5; ++button) mouse.AddElement(button, kNames[button]);
  mouse.AddElement(kWheelUp, "Mouse Wheel Up", true);
  mouse.AddElement(kWheelDown, "Mouse Wheel Down", true);
}

static constexpr const char* kPadButtons[SDL_CONTROLLER_BUTTON_MAX] = {
    "Button 1",   "Button 2",          "Button 3",           "Button 4",      "Back",           "Guide",
    "Start",      "Left Stick Button", "Right Stick Button", "Left Shoulder", "Right Shoulder", "D-Pad Up",
    "D-Pad Down", "D-Pad Left",        "D-Pad Right",        "Misc",          "Paddle 1",       "Paddle 2",
    "Paddle 3",   "Paddle 4",          "Touch Pad"};

// The halves of an axis, the positive one of the device first: its vertical axes point down.
static constexpr const char* kPadAxes[SDL_CONTROLLER_AXIS_MAX][2] = {{"Left Stick Right", "Left Stick Left"},
                                                                     {"Left Stick Down", "Left Stick Up"},
                                                                     {"Right Stick Right", "Right Stick Left"},
                                                                     {"Right Stick Down", "Right Stick Up"},
                                                                     {"Left Trigger", nullptr},
                                                                     {"Right Trigger", nullptr}};

// Axis halves are numbered after the buttons. With 21 buttons, axis 1 gives 23 for down and 24 for
// up.
static int HalfOf(int axis, int half) { return SDL_CONTROLLER_BUTTON_MAX + 2 * axis + half; }

void Devices::NamePad(Controller& joystick) {
  for (int button = 0; button < SDL_CONTROLLER_BUTTON_MAX; ++button) joystick.AddElement(button, kPadButtons[button]);
  // NameOf puts this word in the names of three pad families. The loop must come first, as it
  // names the same button "Guide".
  if (joystick.name.find("PlayStation") != std::string::npos)
    joystick.AddElement(SDL_CONTROLLER_BUTTON_GUIDE, "PS Button");
  for (int axis = 0; axis < SDL_CONTROLLER_AXIS_MAX; ++axis)
    for (int half = 0; half < 2; ++half)
      if (kPadAxes[axis][half]) joystick.AddElement(HalfOf(axis, half), kPadAxes[axis][half], true);
}

// ---- gamepads

struct Pad {
  SDL_GameController* device;
  // Owned by Input, and gone once Input::Disconnect returns.
  Controller* joystick;
};
static std::unordered_map<SDL_JoystickID, Pad> pads;

// Players know their pad by its maker's name for the family, which some drivers shorten.
static std::string NameOf(SDL_GameController* device) {
  switch (SDL_GameControllerGetType(device)) {
    case SDL_CONTROLLER_TYPE_PS3:
      return "PlayStation 3 Controller";
    case SDL_CONTROLLER_TYPE_PS4:
      return "PlayStation 4 Controller";
    case SDL_CONTROLLER_TYPE_PS5:
      return "PlayStation 5 Controller";
    default:
      break;
  }
  const char* name = SDL_GameControllerName(device);
  return name ? name : "Controller";
}

static bool StartPads() {
  // "Button 1" is the lowest one of every pad, whatever letter a maker has printed on it.
  SDL_SetHint(SDL_HINT_GAMECONTROLLER_USE_BUTTON_LABELS, "0");
  // Starting the subsystem queues an added event for each pad that is already plugged in, so those
  // reach Connect too.
  if (SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER) == 0) return true;
  Warn(std::string("gamepads cannot be used: ") + SDL_GetError());
  return false;
}

static void Connect(int index) {
  SDL_GameController* device = SDL_GameControllerOpen(index);
  if (!device) return Warn(std::string("a gamepad cannot be used: ") + SDL_GetError());
  const SDL_JoystickID number = SDL_JoystickInstanceID(SDL_GameControllerGetJoystick(device));
  if (pads.count(number)) return SDL_GameControllerClose(device);  // SDL counts how often a pad is open
  char model[33];
  SDL_JoystickGetGUIDString(SDL_JoystickGetGUID(SDL_GameControllerGetJoystick(device)), model, sizeof model);
  // The right side runs first, so while OnConnected is called the pad is not in the table yet and
  // Rumble does not reach it.
  pads[number] = {device, &Input::ConnectJoystick(NameOf(device), model)};
}

static void Disconnect(SDL_JoystickID number) {
  const auto found = pads.find(number);
  if (found == pads.end()) return;
  // Comes first, so that handlers of OnLeaving still find the device open.
  Input::Disconnect(*found->second.joystick);
  SDL_GameControllerClose(found->second.device);
  pads.erase(found);
}

static void Push(SDL_JoystickID number, int axis, float value) {
  const auto found = pads.find(number);
  if (found == pads.end()) return;
  const float dead = Actions::Settings().deadZone;
  // Stretches what lies beyond the dead zone back to 0 to 1, so nothing jumps at its edge: with
  // 0.2, a value of 0.6 gives 0.5.
  const float strength = std::max(0.f, (std::abs(value) - dead) / (1 - dead));
  // Both halves are set each time, so a stick that leaps from one side to the other lets go of the
  // first.
  Input::Set(*found->second.joystick, HalfOf(axis, 0), value > 0 ? strength : 0);
  Input::Set(*found->second.joystick, HalfOf(axis, 1), value < 0 ? strength : 0);
}

// Expects levels from 0 to 1, which become SDL's 16-bit motor strengths. A controller that is not
// an open pad is passed over.
void Devices::Rumble(Controller& joystick, float left, float right) {
  constexpr float kStrongest = 0xffff;
  // Longer than the interval at which the level is sent again. Nothing else stops a pad while the game rests.
  constexpr int kMilliseconds = 500;
  for (const auto& [number, pad] : pads)
    if (pad.joystick == &joystick)
      SDL_GameControllerRumble(pad.device, Uint16(left * kStrongest), Uint16(right * kStrongest), kMilliseconds);
}

// ---- what the system reports

void Devices::AskForText(bool on) {
  if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
  if (on)
    SDL_StartTextInput();
  else if (SDL_HasScreenKeyboardSupport())
    SDL_StopTextInput();
}

struct WindowSize {
  explicit WindowSize(Uint32 id) {
    SDL_Window* window = SDL_GetWindowFromID(id);
    // Both sizes stay 1 by 1 for an unknown window, so Place has no zero to divide by then.
    if (!window) return;
    SDL_GetWindowSize(window, &points.x, &points.y);
    SDL_GetWindowSizeInPixels(window, &pixels.x, &pixels.y);
  }
  glm::ivec2 points{1}, pixels{1};
};

// Windows count from their upper left corner, and not always in pixels.
static glm::vec2 Place(Uint32 window, int x, int y) {
  const WindowSize size(window);
  // Aims at the middle of a point. In a window of 800 by 600 points and 1600 by 1200 pixels, the
  // event place 0, 0 becomes 1, 1199.
  return glm::vec2(x + 0.5f, size.points.y - y - 0.5f) * glm::vec2(size.pixels) / glm::vec2(size.points);
}

static void Press(const SDL_MouseButtonEvent& event) {
  static constexpr int kButtons[] = {-1, 0, 2, 1, 3, 4};  // left, middle, right, two more
  // SDL also reports touches as mouse presses; ReadFinger brings those, and they would count
  // twice.
  if (event.which == SDL_TOUCH_MOUSEID || event.button >= std::size(kButtons)) return;
  Input::Point(Place(event.windowID, event.x, event.y));
  Input::Set(Input::Mouse(), kButtons[event.button], event.state == SDL_PRESSED);
}

static void ReadFinger(const SDL_TouchFingerEvent& event) {
  if (SDL_GetTouchDeviceType(event.touchId) != SDL_TOUCH_DEVICE_DIRECT) return;  // a touchpad that moves the mouse
  if (event.type == SDL_FINGERUP) return Input::LiftFinger(event.fingerId);
  // Finger places run from 0 to 1 from the upper left corner: 0.25, 0.25 in 800 by 600 pixels
  // becomes 200, 450.
  Input::PutFinger(event.fingerId, glm::vec2(event.x, 1 - event.y) * glm::vec2(WindowSize(event.windowID).pixels));
}

static bool SwitchesScreen(const SDL_Keysym& key) {
  const bool enter = key.scancode == SDL_SCANCODE_RETURN || key.scancode == SDL_SCANCODE_KP_ENTER;
  return key.scancode == SDL_SCANCODE_F11 || (enter && key.mod & KMOD_ALT);
}

static void Press(const SDL_KeyboardEvent& event) {
  if (event.repeat) return;
  if (SwitchesScreen(event.keysym)) return Window::SetFullscreen(!Window::Fullscreen());
  Input::Set(Input::Keyboard(), event.keysym.scancode, 1);
}

static bool windowIsLeft = false;

static void HearWindow(Uint8 event) {
  if (event == SDL_WINDOWEVENT_SIZE_CHANGED) Window::HandleResize();
  if (event == SDL_WINDOWEVENT_EXPOSED) Window::HandleExposure();
  if (event == SDL_WINDOWEVENT_FOCUS_LOST || event == SDL_WINDOWEVENT_MINIMIZED) windowIsLeft = true;
  if (event == SDL_WINDOWEVENT_FOCUS_GAINED || event == SDL_WINDOWEVENT_RESTORED) windowIsLeft = false;
}

static void Hear(const SDL_Event& event) {
  switch (event.type) {
    case SDL_KEYDOWN:
      Press(event.key);
      break;
    case SDL_KEYUP:
      Input::Set(Input::Keyboard(), event.key.keysym.scancode, 0);
      break;
    case SDL_KEYMAPCHANGED:
      Devices::ReadLayout(Input::Keyboard());
      break;
    case SDL_TEXTINPUT:
      Input::Type(event.text.text);
      break;
    case SDL_MOUSEMOTION:
      if (event.motion.which != SDL_TOUCH_MOUSEID)
        Input::Point(Place(event.motion.windowID, event.motion.x, event.motion.y));
      break;
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
      Press(event.button);
      break;
    case SDL_MOUSEWHEEL:
      Input::TurnWheel(event.wheel.preciseY);
      break;
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP:
      ReadFinger(event.tfinger);
      break;
    case SDL_CONTROLLERDEVICEADDED:
      // Here the number is a device index; in the other pad events it is the instance id.
      Connect(event.cdevice.which);
      break;
    case SDL_CONTROLLERDEVICEREMOVED:
      Disconnect(event.cdevice.which);
      break;
    case SDL_CONTROLLERBUTTONDOWN:
    case SDL_CONTROLLERBUTTONUP:
      if (const auto pad = pads.find(event.cbutton.which); pad != pads.end())
        Input::Set(*pad->second.joystick, event.cbutton.button, event.cbutton.state == SDL_PRESSED);
      break;
    case SDL_WINDOWEVENT:
      HearWindow(event.window.event);
      break;
    case SDL_QUIT:
      windowIsLeft = false;
      Application::OnClosing();
      // Read only after OnClosing has been called, so that a change made by its handlers counts.
      if (Application::unfinished == 0) Application::Quit();
      break;
    case SDL_CONTROLLERAXISMOTION:
      Push(event.caxis.which, event.caxis.axis, event.caxis.value / 32767.f);
      break;
  }
}

bool Devices::WindowIsLeft() { return windowIsLeft; }

void Devices::AwaitEvent() {
  SDL_Event event;
  if (SDL_WaitEvent(&event)) Hear(event);
}

// Phones stop the program before it could poll this event.
static int HearAtOnce(void*, SDL_Event* event) {
  // A watch runs as the event is queued, possibly on another thread.
  const bool leaves = event->type == SDL_APP_WILLENTERBACKGROUND || event->type == SDL_APP_TERMINATING;
  if (leaves) Devices::OnPutAway();
  return 0;
}

void Devices::Poll() {
  if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
  static bool padsWork = true;  // not tried again in every frame once it has failed
  // Runs once, whether the pads start or not, so the watch is not added twice.
  if (padsWork && !SDL_WasInit(SDL_INIT_GAMECONTROLLER)) {
    padsWork = StartPads();
    SDL_AddEventWatch(HearAtOnce, nullptr);
    ReadLayout(Input::Keyboard());
  }
  SDL_Event event;
  while (SDL_PollEvent(&event)) Hear(event);
}

}  // namespace engine
