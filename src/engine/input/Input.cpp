/*
 * Keeps one shared state of all input and brings it up to date in each run of the Input stage.
 * Devices, tests and scripts call the injecting methods, which write to the controllers and to
 * pending values; queries read what Sample last made of them. Sample goes in a fixed order:
 * devices, controllers, fingers and mouse, then listening mappers, which may capture a press, then
 * the two players, then rumble. Controllers are owned here and given to both players.
 */
#include "engine/input/Input.h"

#include <algorithm>
#include <memory>

#include "engine/input/Actions.h"
#include "engine/input/Devices.h"
#include "engine/input/InputMapper.h"
#include "engine/scene/Frame.h"

namespace engine {

Event<Controller&> Input::OnConnected;
Event<Controller&> Input::OnLeaving;

struct Finger {
  Touch touch;
  glm::vec2 next{0};
  // A lifted finger stays listed until its end has been shown in a frame.
  bool down = true;
  bool seen = false;  // in a frame, by SampleFingers
};

struct InputState {
  InputState();
  std::vector<std::unique_ptr<Controller>> owned;
  // The same objects as in owned, in a form that Controllers() can hand out; both lists change
  // together.
  std::vector<Controller*> controllers;
  Controller* keyboard = nullptr;
  Controller* mouse = nullptr;
  InputPlayer player, system;

  glm::vec2 pointer{0}, nextPointer{0};
  float wheel = 0, nextWheel = 0;
  std::vector<Finger> fingers;
  std::vector<Touch> touches;
  std::string typed, nextTyped;

  Ref<Controller> rumbling;
  float motors[2] = {};
  double motorsSet = 0;

  Controller& AddController(std::unique_ptr<Controller> controller) {
    controllers.push_back(controller.get());
    return *owned.emplace_back(std::move(controller));
  }
};

// State() is still building its static while this runs, so nothing called from here may go back
// through Input.
InputState::InputState() {
  keyboard = &AddController(std::make_unique<Controller>(ControllerKind::Keyboard, "Keyboard", ""));
  mouse = &AddController(std::make_unique<Controller>(ControllerKind::Mouse, "Mouse", ""));
  Devices::NameKeys(*keyboard);
  Devices::NameButtons(*mouse);
  for (const auto& [name, info] : Actions::Settings().controllers)
    AddController(std::make_unique<CustomController>(name, info.axes, info.buttons));
  for (Controller* controller : controllers) {
    player.Give(*controller);
    system.Give(*controller);
  }
}

static InputState& State() {
  // Made on first use and not destroyed, so that other static objects can use Input at start and
  // exit.
  static auto& state = *new InputState;
  return state;
}

InputPlayer& Input::Player() { return State().player; }
InputPlayer& Input::System() { return State().system; }

// ---- devices

std::span<Controller* const> Input::Controllers() { return State().controllers; }
Controller& Input::Keyboard() { return *State().keyboard; }
Controller& Input::Mouse() { return *State().mouse; }

// The cast holds because this kind is only made as a CustomController, in InputState. An unknown
// name gives null.
CustomController* Input::Custom(std::string_view name) {
  for (Controller* controller : State().controllers)
    if (controller->kind == ControllerKind::Custom && controller->name == name)
      return static_cast<CustomController*>(controller);
  return nullptr;
}

Controller& Input::ConnectJoystick(std::string name, std::string hardwareId) {
  Controller& joystick = State().AddController(
      std::make_unique<Controller>(ControllerKind::Joystick, std::move(name), std::move(hardwareId)));
  Devices::NamePad(joystick);
  Player().Give(joystick);
  System().Give(joystick);
  // Last, so that handlers find a pad with named elements that both players have.
  OnConnected(joystick);
  return joystick;
}

void Input::Disconnect(Controller& joystick) {
  // The reverse of connecting: handlers can still read the pad, and the last step destroys it,
  // after which the reference is dead.
  OnLeaving(joystick);
  Player().Forget(joystick);
  System().Forget(joystick);
  std::erase(State().controllers, &joystick);
  std::erase_if(State().owned, [&](const auto& one) { return one.get() == &joystick; });
}

void Input::Set(Controller& controller, int element, float value) { controller.Set(element, value); }

// ---- raw input

Key::Key(std::string_view name) : _element(Input::Keyboard().Find(name)) {
  if (_element < 0) WarnOnce("there is no key \"" + std::string(name) + '"');
}

bool Input::AnyHeld() {
  const auto held = [](const Controller* controller) { return controller->AnyHeld(); };
  // A touch that ended in this frame still counts. The player is asked too, for actions that were
  // injected without a controller.
  return std::any_of(Controllers().begin(), Controllers().end(), held) || !Touches().empty() || Player().AnyHeld();
}

bool Input::AnyWentDown() {
  const auto down = [](const Controller* controller) { return controller->AnyWentDown(); };
  return std::any_of(Controllers().begin(), Controllers().end(), down) || Player().AnyWentDown() ||
         std::any_of(Touches().begin(), Touches().end(), [](const Touch& touch) { return touch.began; });
}

glm::vec2 Input::Direction() {
  static const int keys[4][2] = {{Key("Left").Element(), Key("A").Element()},
                                 {Key("Right").Element(), Key("D").Element()},
                                 {Key("Down").Element(), Key("S").Element()},
                                 {Key("Up").Element(), Key("W").Element()}};
  static constexpr const char* kStick[4] = {"Left Stick Left", "Left Stick Right", "Left Stick Down", "Left Stick Up"};
  float pushed[4];
  for (int way = 0; way < 4; ++way) {
    // The stronger source counts, not the sum, so arrow and letter together still give 1.
    pushed[way] = std::max(Keyboard().Value(keys[way][0]), Keyboard().Value(keys[way][1]));
    for (const Controller* controller : Controllers())
      if (controller->kind == ControllerKind::Joystick && !controller->Touched().empty())
        pushed[way] = std::max(pushed[way], controller->Value(controller->Find(kStick[way])));
  }
  // Opposite ways cancel out: Left and Right held together give 0.
  return {pushed[1] - pushed[0], pushed[3] - pushed[2]};
}

// ---- the mouse and fingers

glm::vec2 Input::Pointer() { return State().pointer; }
float Input::Wheel() { return State().wheel; }
std::span<const Touch> Input::Touches() { return State().touches; }

static bool AnyTouch(bool (*is)(const Touch&)) {
  return std::any_of(State().touches.begin(), State().touches.end(), is);
}

bool Input::Held(MouseButton button) {
  // With two fingers down, lifting one makes WentUp true while this stays true.
  return Mouse().Held(int(button)) ||
         (button == MouseButton::Left && AnyTouch([](const Touch& touch) { return !touch.ended; }));
}
bool Input::WentDown(MouseButton button) {
  return Mouse().WentDown(int(button)) ||
         (button == MouseButton::Left && AnyTouch([](const Touch& touch) { return touch.began; }));
}
bool Input::WentUp(MouseButton button) {
  return Mouse().WentUp(int(button)) ||
         (button == MouseButton::Left && AnyTouch([](const Touch& touch) { return touch.ended; }));
}

// ---- text entry

const std::string& Input::Typed() { return State().typed; }
void Input::AskForText(bool on) { Devices::AskForText(on); }

// ---- injected input

void Input::SetAxis(Action action, float value) {
  Player().Inject(action, value);
  System().Inject(action, value);
}

void Input::Point(glm::vec2 position) { State().nextPointer = position; }

void Input::TurnWheel(float notches) {
  State().nextWheel += notches;
  const int element = notches > 0 ? Devices::kWheelUp : Devices::kWheelDown;
  // A wheel does not stay pressed, so the release follows at once; the press still counts for one
  // frame.
  Set(Mouse(), element, 1);
  Set(Mouse(), element, 0);
}

void Input::PutFinger(int64_t finger, glm::vec2 position) {
  auto& fingers = State().fingers;
  // Lifted entries are passed over: a finger id that returns before the next frame starts a new
  // touch, and the old one still gets its end.
  auto found = std::find_if(fingers.begin(), fingers.end(),
                            [&](const Finger& one) { return one.down && one.touch.finger == finger; });
  if (found == fingers.end()) {
    fingers.emplace_back().touch.finger = finger;
    found = fingers.end() - 1;
  }
  found->next = position;
  if (found == fingers.begin()) Point(position);
}

void Input::LiftFinger(int64_t finger) {
  // Only marks it; SampleFingers shows the end and removes the entry.
  for (Finger& one : State().fingers)
    if (one.touch.finger == finger) one.down = false;
}

void Input::Type(std::string_view text) { State().nextTyped += text; }

void Input::ReleaseAll() {
  // Goes through a copy of each list, as Set may change which elements are touched.
  for (Controller* controller : Controllers())
    for (const int element : std::vector(controller->Touched())) controller->Set(element, 0);
  for (const ActionInfo& action : Actions::All()) SetAxis(action.id, 0);
  for (Finger& finger : State().fingers) finger.down = false;
}

// ---- once a frame

// However short a touch is, it begins in one frame and ends in a later one.
static void SampleFingers(InputState& state) {
  // A tap put and lifted between two frames: the first frame has began, the second ended, and here
  // in the third it goes.
  std::erase_if(state.fingers, [](const Finger& finger) { return finger.touch.ended; });
  state.touches.clear();
  for (Finger& finger : state.fingers) {
    Touch& touch = finger.touch;
    touch.began = !finger.seen;
    touch.ended = finger.seen && !finger.down;
    touch.moved = finger.seen ? finger.next - touch.position : glm::vec2(0);
    touch.position = finger.next;
    finger.seen = true;
    state.touches.push_back(touch);
  }
}

// Needs the mouse controller sampled and the touches cleared by SampleFingers, since it adds the
// mouse as a touch of its own.
static void SampleMouse(InputState& state) {
  const glm::vec2 moved = state.nextPointer - state.pointer;
  state.pointer = state.nextPointer;
  state.wheel = std::exchange(state.nextWheel, 0.f);
  const Controller& mouse = *state.mouse;
  const int left = int(MouseButton::Left);
  const bool began = mouse.WentDown(left);
  if (mouse.Held(left) || mouse.WentUp(left))
    state.touches.push_back({Touch::kMouse, state.pointer, began ? glm::vec2(0) : moved, began, mouse.WentUp(left)});
}

// Only the pad that was used last rumbles. Pads stop by themselves after a while, so the level is sent again at
// intervals.
static void SendRumble(InputState& state) {
  // Half of the time that Devices::Rumble asks for, so a steady level does not break off.
  constexpr double kAgain = 0.25;  // seconds
  const float left = state.player.Motor(0), right = state.player.Motor(1);
  Controller* pad = state.player.LastUsed(ControllerKind::Joystick);
  if (!pad) pad = state.player.First(ControllerKind::Joystick);
  const bool same = pad == state.rumbling && left == state.motors[0] && right == state.motors[1];
  // Silence is sent once and not again.
  if (same && (left + right == 0 || Time::real < state.motorsSet + kAgain)) return;
  // Otherwise the old pad would go on until its time ran out.
  if (state.rumbling && state.rumbling != pad) Devices::Rumble(*state.rumbling, 0, 0);
  if (pad) Devices::Rumble(*pad, left, right);
  state.rumbling = pad;
  state.motors[0] = left;
  state.motors[1] = right;
  state.motorsSet = Time::real;
}

void Input::Sample() {
  InputState& state = State();
  Devices::Poll();
  for (Controller* controller : state.controllers) controller->Sample();
  SampleFingers(state);
  SampleMouse(state);
  state.typed = std::exchange(state.nextTyped, {});
  // Stands after the controllers, whose fresh presses it reads, and before the players, so that a
  // captured element is marked by the time they sample.
  InputMapper::LookAll();
  state.player.Sample();
  state.system.Sample();
  SendRumble(state);
}

struct InputStage {
  static void Run() { Input::Sample(); }
};
static const StageCallback update(Stage::Input, &InputStage::Run);

}  // namespace engine
