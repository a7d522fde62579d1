#pragma once
#include "core/GameSystem.h"
#include "engine/input/Input.h"

// A binding, and the map of a controller that holds it. Empty: there is none.
struct ElementMap {
  const engine::ControllerMap* map = nullptr;
  const engine::Binding* binding = nullptr;
  explicit operator bool() const { return binding; }
  const std::string& ElementName() const { return map->ElementName(*binding); }
};

// Holds the player's own key and button bindings.
class ControlRemapManager : public GameSystem {
 public:
  // While the player presses the key for an action, and for a moment after, a press says nothing about the device that
  // he plays with.
  bool listeningForInput() const { return _listeningForInput; }
  void SetListeningForInput(bool listening);
  bool ListeningForInputDone() const { return !_listeningForInput && timeSinceStoppingListening == 0; }

  // The key or button that screens show for an action. The axis range is ignored for an action that is a button.
  ElementMap FindLastElementMapByInputAction(engine::Action inputAction, engine::Pole axisRange,
                                             const engine::Controller& controller) const;

  void Update() override;

 private:
  static constexpr std::string_view DEFAULT_CATEGORY = "Default", MENU_CATEGORY = "Menu";
  static constexpr int ListeningCooldown = 30;  // frames
  bool _listeningForInput = false;
  int timeSinceStoppingListening = 0;  // frames left
};
