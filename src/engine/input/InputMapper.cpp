/*
 * Waits for the next press on one map's controller and turns it into a binding. Start puts the
 * mapper on a shared list, LookAll goes through that list, Look picks the first fresh press that
 * the filter accepts, and Capture settles conflicts before it changes the map. One capture, even a
 * cancelled one, ends the listening.
 */
#include "engine/input/InputMapper.h"

#include <algorithm>
#include <utility>

namespace engine {

static std::vector<Ref<InputMapper>>& Listeners() {
  static auto& listeners = *new std::vector<Ref<InputMapper>>;
  return listeners;
}

void InputMapper::Start(ControllerMap& map, int action, Pole pole, int replacedBinding) {
  _map = &map;
  _action = action;
  _pole = pole;
  _replaced = replacedBinding;
  // A second Start while listening only changes the target, so the mapper is not listed twice.
  if (!std::exchange(_listening, true)) Listeners().push_back(this);
}

void InputMapper::Stop() {
  if (!std::exchange(_listening, false)) return;
  std::erase_if(Listeners(), [this](const Ref<InputMapper>& one) { return one == this; });
  OnStopped();
}

void InputMapper::LookAll() {
  if (Listeners().empty()) return;
  // Goes through a copy, as Stop erases from the list itself.
  for (const Ref<InputMapper>& mapper : std::vector(Listeners()))
    if (mapper && mapper->_listening) mapper->Look();  // a callback may have stopped or destroyed others
  std::erase_if(Listeners(), [](const Ref<InputMapper>& one) { return !one; });
}

void InputMapper::Look() {
  if (!_map || !_map->controller) return Stop();
  Controller& controller = *_map->controller;
  for (const int element : std::vector(controller.Touched())) {
    if (!controller.WentDown(element)) continue;
    if (allows && !allows({*_map, element})) continue;
    controller._elements[element].captured = true;
    Capture(element);
    return Stop();
  }
}

void InputMapper::Capture(int element) {
  std::vector<Binding> others = _map->On(element);
  // The binding about to be replaced is no conflict, so its own element can be pressed again.
  std::erase_if(others, [this](const Binding& other) { return other.id == _replaced; });
  if (!others.empty()) {
    const bool locked = std::any_of(others.begin(), others.end(), [](const Binding& other) { return other.locked; });
    const Conflict conflict{*_map, {-1, _action, _pole, element}, others, locked};
    const Answer answer = onConflict ? onConflict(conflict) : locked ? Answer::Cancel : Answer::Replace;
    if (answer == Answer::Cancel) return;
    if (answer == Answer::Replace)
      for (const Binding& other : others) _map->Remove(other.id);
  }
  _map->Remove(_replaced);
  const Binding added = *_map->Find(_map->Add(_action, _pole, element));
  OnMapped(*_map, added);
}

}  // namespace engine
