/*
 * Turns what a player's controllers report into one state for each action. Give creates a slot
 * with a map for each category, Take only clears its flag, and Forget drops it with its maps. Once
 * a frame Sample reads the bindings of the given controllers into _pushes, and Advance folds each
 * push into the matching ActionState, which the queries then read. Both arrays get their size from
 * Actions::All() in the constructor and share its order, so the actions must be known before a
 * player is made.
 */
#include "engine/input/InputPlayer.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/input/Actions.h"
#include "engine/input/Input.h"
#include "engine/scene/Time.h"

namespace engine {

Action::Action(int id) : _index(Actions::Index(id)) {
  if (_index < 0) WarnOnce("there is no input action " + std::to_string(id));
}

Action::Action(std::string_view name) : _index(Actions::Index(name)) {
  if (_index < 0) WarnOnce("there is no input action \"" + std::string(name) + '"');
}

// ---- buttons

const InputPlayer::ActionState& InputPlayer::Of(Action action) const {
  // An unknown action has index -1, which as a size_t is larger than any size, so it reads this
  // blank state.
  static const ActionState untouched;
  return size_t(action.Index()) < _actions.size() ? _actions[action.Index()] : untouched;
}

// HeldTime is a sum of frame times; the slack keeps a rounding error from moving the moment to the
// next frame.
bool InputPlayer::HeldFor(Action action, float seconds) const {
  return Held(action) && HeldTime(action) >= seconds - Time::kSlack;
}

// True in one frame of a hold. For 0.5 seconds at 0.1 a frame, that is when heldTime is 0.5 and
// heldTimeBefore 0.4; a frame later both have passed it. WentDown covers 0 seconds, which no
// earlier time can lie below.
bool InputPlayer::PressedFor(Action action, float seconds) const {
  return HeldFor(action, seconds) && (WentDown(action) || Of(action).heldTimeBefore < seconds - Time::kSlack);
}

bool InputPlayer::LongPressDown(Action action) const { return PressedFor(action, Actions::Settings().longPress); }

bool InputPlayer::AnyHeld() const {
  for (size_t i = 0; i < _actions.size(); ++i)
    if (_actions[i].held && !Actions::All()[i].axis) return true;
  return false;
}

// A new press counts even while other buttons are still down.
bool InputPlayer::AnyWentDown() const {
  for (size_t i = 0; i < _actions.size(); ++i)
    if (_actions[i].held && !_actions[i].heldBefore && !Actions::All()[i].axis) return true;
  return false;
}

InputPlayer::InputPlayer() : _actions(Actions::All().size()), _pushes(_actions.size()) {}

// ---- controllers and maps

std::vector<Controller*> InputPlayer::Controllers(ControllerKind kind) const {
  std::vector<Controller*> found;
  for (const ControllerSlot& own : _slots)
    if (own.given && own.controller->kind == kind) found.push_back(own.controller);
  return found;
}

Controller* InputPlayer::First(ControllerKind kind) const {
  const auto found = Controllers(kind);
  return found.empty() ? nullptr : found.front();
}

// A negative LastUsed means never used, so such a controller cannot win and the result may stay
// null. On a tie the earlier slot wins.
static Controller* Latest(Controller* one, Controller* other) {
  if (other->LastUsed() < 0) return one;
  return !one || other->LastUsed() > one->LastUsed() ? other : one;
}

Controller* InputPlayer::LastUsed(ControllerKind kind) const {
  Controller* latest = nullptr;
  for (const ControllerSlot& own : _slots)
    if (own.given && own.controller->kind == kind) latest = Latest(latest, own.controller);
  return latest;
}

Controller* InputPlayer::LastUsed() const {
  Controller* latest = nullptr;
  for (const ControllerSlot& own : _slots)
    if (own.given) latest = Latest(latest, own.controller);
  return latest;
}

InputPlayer::ControllerSlot* InputPlayer::Find(const Controller& controller) {
  const auto found = std::find_if(_slots.begin(), _slots.end(),
                                  [&](const ControllerSlot& own) { return own.controller == &controller; });
  return found == _slots.end() ? nullptr : &*found;
}

bool InputPlayer::Has(const Controller& controller) const {
  const ControllerSlot* own = const_cast<InputPlayer*>(this)->Find(controller);
  return own && own->given;
}

void InputPlayer::Give(Controller& controller) {
  // A controller that comes back keeps the maps it had, with any changed bindings.
  if (ControllerSlot* own = Find(controller)) {
    own->given = true;
    return;
  }
  ControllerSlot& own = _slots.emplace_back(ControllerSlot{&controller, true, {}});
  for (const std::string& category : Actions::Categories()) {
    own.maps.push_back(std::make_unique<ControllerMap>(controller, category));
    Actions::Bind(*own.maps.back());
  }
}

void InputPlayer::Take(Controller& controller) {
  if (ControllerSlot* own = Find(controller)) own->given = false;
}

// Pointers that Maps or Map returned for this controller dangle afterwards, and a later Give
// starts from the defaults again.
void InputPlayer::Forget(const Controller& controller) {
  std::erase_if(_slots, [&](const ControllerSlot& own) { return own.controller == &controller; });
}

std::vector<ControllerMap*> InputPlayer::Maps() const {
  std::vector<ControllerMap*> found;
  for (const ControllerSlot& own : _slots)
    if (own.given)
      for (const auto& map : own.maps) found.push_back(map.get());
  return found;
}

std::vector<ControllerMap*> InputPlayer::Maps(ControllerKind kind) const {
  auto found = Maps();
  std::erase_if(found, [&](const ControllerMap* map) { return map->kind != kind; });
  return found;
}

// A controller that was taken away gives null, although its maps still exist.
ControllerMap* InputPlayer::Map(const Controller& controller, std::string_view category) const {
  for (const ControllerSlot& own : _slots)
    for (const auto& map : own.maps)
      if (own.given && map->controller == &controller && map->category == category) return map.get();
  return nullptr;
}

void InputPlayer::LoadDefaults(ControllerKind kind) {
  for (ControllerMap* map : Maps(kind)) {
    // Emptied first, or changed bindings would stay beside the defaults. Maps of controllers that
    // were taken away are not reached and keep theirs.
    map->Clear();
    Actions::Bind(*map);
  }
}

// ---- rumble

void InputPlayer::SetMotor(int motor, float level) { _motors[motor == 1] = std::clamp(level, 0.f, 1.f); }
float InputPlayer::Motor(int motor) const { return _motors[motor == 1]; }

// ---- once a frame

void InputPlayer::Inject(Action action, float value) {
  if (action) _actions[action.Index()].injected.Set(std::clamp(value, -1.f, 1.f));
}

void InputPlayer::Sample() {
  for (const ControllerSlot& own : _slots) {
    if (!own.given || own.controller->Touched().empty()) continue;
    for (const auto& map : own.maps) {
      for (const Binding& binding : map->Bindings()) {
        const float value = own.controller->Value(binding.element);
        if (!value || own.controller->Captured(binding.element)) continue;
        Push& push = _pushes[Actions::Index(binding.action)];
        // The strongest binding wins instead of adding up: two keys for the same direction give 1,
        // not 2. Keys and sticks stay apart because Advance smooths only the keys.
        float& most = (own.controller->IsAxis(binding.element) ? push.sticks : push.keys)[int(binding.pole)];
        most = std::max(most, value);
      }
    }
  }
  for (size_t i = 0; i < _actions.size(); ++i) {
    Advance(_actions[i], _pushes[i]);
    // Cleared for the next frame, since Sample only ever raises these values.
    _pushes[i] = {};
  }
}

void InputPlayer::Advance(ActionState& state, const Push& push) {
  state.injectedNow = state.injected.Sample(state.injectedNow);
  const float keys = push.keys[0] - push.keys[1];
  const float sticks = push.sticks[0] - push.sticks[1] + state.injectedNow;

  state.rawBefore = state.raw;
  // Opposite pushes cancel out: a key at 1 and a stick at -0.4 give 0.6.
  state.raw = std::clamp(keys + sticks, -1.f, 1.f);
  // When a key is released, or the opposite one pressed, the smoothed axis returns to 0 at once.
  if (keys * state.keys <= 0) state.keys = 0;
  // The furthest the smoothed part may move in this frame. With a keySpeed of 4 and a frame of
  // 0.05 seconds it is 0.2, so a key needs five frames to reach 1.
  const float most = Actions::Settings().keySpeed * Time::unscaledDelta;
  state.keys += std::clamp(keys - state.keys, -most, most);
  state.axis = std::clamp(state.keys + sticks, -1.f, 1.f);
  // Still 0 in the first frame off centre, as rawBefore is 0 then. A jump from one side to the
  // other goes on counting.
  state.offCentre = state.raw && state.rawBefore ? state.offCentre + Time::unscaledDelta : 0;

  // The old values must be saved before the next lines overwrite them, or WentDown, WentUp and
  // PressedFor would see no change.
  state.heldBefore = state.held;
  state.heldTimeBefore = state.heldTime;
  // The sign does not matter, so an axis thrown from 1 to -1 between two frames stays held and is
  // no new press.
  state.held = std::abs(state.raw) >= ButtonBuffer::kDown;
  state.heldTime = state.held && state.heldBefore ? state.heldTime + Time::unscaledDelta : 0;
}

}  // namespace engine
