/*
 * Keeps the list of named blockers and decides which device counts as the main input, while rumble
 * calls are passed on to the RumbleSystem. Update looks at what is held and hands a change to
 * SetMainInput, which stores it and lets SendInputChangedEvent tell the listeners.
 * TouchControllerVisibility sets the type Mouse from outside, and it then stays until a key or a
 * joystick is used.
 */
#include "input/InputManager.h"

#include <algorithm>

#include "core/util/Text.h"
#include "input/ControlRemapManager.h"
#include "input/RumbleSystem.h"

using engine::Controller;
using engine::ControllerKind;

// ---- blockers

void InputManager::SetBlocker(engine::NameId name, bool blocking) {
  // A name is stored at most once, so one removal undoes any number of settings, and repeated
  // calls with the same value raise no event.
  if (blocking && !HasBlocker(name)) {
    inputBlockers.push_back(name);
    OnInputLocked();
    Log::Trace("Input", {"The input blocker <color=green>", name.Text(), "</color> has been enabled."});
  } else if (!blocking && HasBlocker(name)) {
    std::erase(inputBlockers, name);
    // Raised for each removed name, even if others still block, and before inputBlocked is
    // refreshed below: a listener that asks InputBlocked() at once gets the old answer.
    OnInputUnlocked();
    Log::Trace("Input", {"The input blocker <color=yellow>", name.Text(), "</color> has been disabled."});
  }
  // Refreshed even if the list did not change. After RemoveBlockers, clearing a name that is no
  // longer set is enough to turn the flag off.
  inputBlocked = !inputBlockers.empty();
}

bool InputManager::HasBlocker(engine::NameId name) const {
  return std::ranges::find(inputBlockers, name) != inputBlockers.end();
}

void InputManager::RemoveBlockers() {
  // OnInputUnlocked is not raised for the dropped names.
  inputBlockers.clear();
  Log::Trace("Input", "All blockers have been removed.");
}

void InputManager::ResetManager() {
  SendInputChangedEvent();
  RemoveBlockers();
}

// ---- which device is in use

void InputManager::Start() {
  engine::Warn("BLOCKING INPUT until main menu is fully shown");
  SetBlocker("InitialBlocker", true);
  // The type comes first, because ActiveController() chooses by it.
  _activeControllerType = JoystickConnected() ? ControllerKind::Joystick : ControllerKind::Keyboard;
  _mainController = ActiveController();
  SendInputChangedEvent();
}

void InputManager::SendInputChangedEvent() {
  // Goes by the real type, not by the debug override. Mouse has no event here;
  // TouchControllerVisibility raises OnFingersTakeOver for it.
  if (_activeControllerType == ControllerKind::Joystick) JoystickPressed();
  if (_activeControllerType == ControllerKind::Keyboard) KeyboardPressed();
}

void InputManager::Update() {
  if (!Core::ControlRemapManager->ListeningForInputDone()) return;
  const bool padIsGone = _activeControllerType == ControllerKind::Joystick && !_mainController;
  const bool mouseIsFinger = _activeControllerType == ControllerKind::Mouse;  // TouchControllerVisibility has set it
  // The keyboard is asked first, so it wins over a joystick held in the same frame. It also takes
  // over when the pad in use is unplugged.
  if (padIsGone || engine::Input::Keyboard().AnyHeld() || (engine::Input::Mouse().AnyHeld() && !mouseIsFinger))
    return SetMainInput(ControllerKind::Keyboard, &engine::Input::Keyboard());
  const Controller* joystick = engine::Input::Player().LastUsed(ControllerKind::Joystick);
  if (joystick && (joystick->AnyHeld() || AxisTouched())) SetMainInput(ControllerKind::Joystick, joystick);
}

void InputManager::SetMainInput(ControllerKind type, const Controller* controller) {
  // Both are compared, so changing from one pad to another raises JoystickPressed again although
  // the type stays the same.
  if (type == _activeControllerType && controller == _mainController) return;
  _activeControllerType = type;
  _mainController = controller;
  SendInputChangedEvent();
  Log::Trace("Input", "Main input is " + UpperCase(engine::NameOf(type)) + ".");
}

Controller* InputManager::LastJoystick() const {
  const engine::InputPlayer& player = engine::Input::Player();
  Controller* last = player.LastUsed(ControllerKind::Joystick);
  return last ? last : player.First(ControllerKind::Joystick);
}

// Never null: with the type Keyboard or Mouse, or without a joystick, it is the keyboard.
Controller* InputManager::ActiveController() const {
  Controller* joystick = _activeControllerType == ControllerKind::Joystick ? LastJoystick() : nullptr;
  return joystick ? joystick : &engine::Input::Keyboard();
}

bool InputManager::AxisTouched() const {
  const Controller* joystick = engine::Input::Player().LastUsed(ControllerKind::Joystick);
  return joystick && joystick->AnyAxis();
}

bool InputManager::JoystickConnected() const {
  return std::ranges::any_of(engine::Input::Controllers(),
                             [](const Controller* one) { return one->kind == ControllerKind::Joystick; });
}

JoystickType InputManager::ActiveJoystickModel() const {
  return UseDebugControllers ? debugJoystickType : GetJoystickType(LastJoystick());
}

// The name is put in lower case, so the parts must be lower case, too. The first list that matches
// wins: "Xbox Wireless Controller" gives XBOX by "xbox". An unknown name also counts as XBOX, and
// None is left for a missing joystick.
JoystickType InputManager::GetJoystickType(const Controller* joystick) {
  if (!joystick) return JoystickType::None;
  const std::string name = LowerCase(joystick->name);
  const auto contains = [&](std::string_view part) { return name.find(part) != name.npos; };
  if (std::ranges::any_of(std::initializer_list<std::string_view>{"xinput", "xbox", "gamesir", "easysmx", "razer"},
                          contains))
    return JoystickType::XBOX;
  if (std::ranges::any_of(std::initializer_list<std::string_view>{"dualshock", "dualsense", "playstation"}, contains))
    return JoystickType::PlayStation;
  return contains("switch") ? JoystickType::Switch : JoystickType::XBOX;
}

// ---- rumble

void InputManager::ApplyRumble(RumbleData* rumble) {
  // Without a rumble or a RumbleSystem the call does nothing.
  if (auto* system = RumbleSystem::Instance(); rumble && system) system->ApplyRumble(*rumble);
}

void InputManager::StopRumble(std::string_view id) {
  if (auto* system = RumbleSystem::Instance()) system->StopRumble(id);
}

void InputManager::StopAllRumbles() {
  if (auto* system = RumbleSystem::Instance()) system->StopAllRumbles();
}

std::vector<std::string> InputManager::AppliedRumbles() const {
  auto* system = RumbleSystem::Instance();
  return system ? system->AppliedRumbles() : std::vector<std::string>();
}

bool InputManager::IsRumbling() const {
  auto* system = RumbleSystem::Instance();
  return system && system->IsRumbling();
}

void InputManager::OnGUI() {
  DebugResetLine();
  DebugDrawTextLine("******    Input");
  DebugDrawTextLine("Blockers");
  DebugDrawTextLine("------------------------");
  for (const engine::NameId& blocker : inputBlockers) DebugDrawTextLine(std::string(blocker.Text()));
}
