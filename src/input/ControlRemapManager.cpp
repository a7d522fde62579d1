#include "input/ControlRemapManager.h"

#include <algorithm>

#include "core/Log.h"
#include "engine/input/Actions.h"

void ControlRemapManager::SetListeningForInput(bool listening) {
  if (_listeningForInput && !listening) timeSinceStoppingListening = ListeningCooldown;
  _listeningForInput = listening;
}

void ControlRemapManager::Update() {
  if (!_listeningForInput && timeSinceStoppingListening > 0) --timeSinceStoppingListening;
}

static ElementMap LastIn(const engine::ControllerMap* map, const engine::ActionInfo& action, engine::Pole range) {
  if (!map) return {};
  const auto& bindings = map->Bindings();
  const auto found = std::find_if(bindings.rbegin(), bindings.rend(), [&](const engine::Binding& one) {
    return one.action == action.id && (!action.axis || one.pole == range);
  });
  return found == bindings.rend() ? ElementMap() : ElementMap{map, &*found};
}

static std::string GetActionNameWithPolarity(const engine::ActionInfo& action, engine::Pole range) {
  if (!action.axis) return action.name;
  return action.name + (range == engine::Pole::Negative ? " Neg" : " Pos");
}

// Whoever plays with the keyboard has the mouse, too, and what he has put there is shown first.
ElementMap ControlRemapManager::FindLastElementMapByInputAction(engine::Action inputAction, engine::Pole axisRange,
                                                                const engine::Controller& controller) const {
  if (!inputAction) return {};
  const engine::ActionInfo& action = engine::Actions::All()[inputAction.Index()];
  const engine::InputPlayer& player = engine::Input::Player();
  const engine::Controller& mouse = engine::Input::Mouse();
  if (controller.kind == engine::ControllerKind::Keyboard && player.Has(mouse))
    if (const ElementMap onMouse = LastIn(player.Map(mouse, DEFAULT_CATEGORY), action, axisRange)) return onMouse;
  const std::string_view category = action.name.starts_with("UI") ? MENU_CATEGORY : DEFAULT_CATEGORY;
  const ElementMap found = LastIn(player.Map(controller, category), action, axisRange);
  if (!found && player.Has(mouse))
    engine::Note("FindFirstElementMapByActionName: actionElementMap not found! actionName: " +
                 GetActionNameWithPolarity(action, axisRange));
  return found;
}
