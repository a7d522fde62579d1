#pragma once
#include <string>
#include <vector>

#include "core/Core.h"
#include "engine/base/NameId.h"
#include "engine/input/Input.h"

class RumbleData;

// The actions of content/project.json by their numbers: player.WentDown(InputActions::Jump).
struct InputActions {
  enum : int {
    Move_Horizontal = 0,
    Move_Vertical = 4,
    Attack = 5,
    Jump = 6,
    Dash = 7,
    Interact = 8,
    Pause = 10,
    Move_RVertical = 20,
    Move_RHorizontal = 21,
    Inventory = 22,
    Flask = 23,
    Prayer = 25,
    Inventory_Left = 28,
    Inventory_Right = 29,
    Parry = 38,
    Dialog_Skip = 39,
    Inventory_Scroll_Up = 43,
    Inventory_Scroll_Down = 45,
    UI_Horizontal = 48,
    UI_Vertical = 49,
    UI_Submit = 50,
    UI_Back = 51,
    UI_Contextual = 52,
    Range_Attack = 57,
    UI_Center = 60,
    UI_Options = 61,
    Inventory_Lore = 64,
    Grab_Cancel = 65
  };
};

enum class JoystickType { None, PlayStation, XBOX, Switch, Generic };

// The game's access to input. Named blockers take the player's control away while a door, a cutscene, a menu or a
// fade is under way, and its events tell button prompts which device is in use.
class InputManager : public GameSystem {
 public:
  Core::SimpleEvent OnInputLocked, OnInputUnlocked;    // a blocker was set, was removed
  Core::SimpleEvent KeyboardPressed, JoystickPressed;  // the main input became this

  void SetBlocker(engine::NameId name, bool blocking);
  bool HasBlocker(engine::NameId name) const;
  // Leaves InputBlocked as it is until the next SetBlocker: after a level change the player moves once the fade is
  // over.
  void RemoveBlockers();
  bool InputBlocked() const { return inputBlocked; }
  void ResetManager();
  void SendInputChangedEvent();

  engine::ControllerKind ActiveControllerType() const {
    return UseDebugControllers ? debugControllerType : _activeControllerType;
  }
  void SetActiveControllerType(engine::ControllerKind type) { _activeControllerType = type; }
  engine::Controller* ActiveController() const;
  bool JoystickConnected() const;
  bool AxisTouched() const;  // of the joystick that was used last
  JoystickType ActiveJoystickModel() const;
  static JoystickType GetJoystickType(const engine::Controller* joystick);

  // Overrides for testing how the game looks with another device.
  bool UseDebugControllers = false;
  engine::ControllerKind debugControllerType = engine::ControllerKind::Keyboard;
  JoystickType debugJoystickType = JoystickType::None;

  void ApplyRumble(RumbleData* rumble);
  void StopRumble(std::string_view id);
  void StopAllRumbles();
  std::vector<std::string> AppliedRumbles() const;
  bool IsRumbling() const;

  void Start() override;
  void Update() override;
  void OnGUI() override;

 private:
  engine::Controller* LastJoystick() const;
  void SetMainInput(engine::ControllerKind type, const engine::Controller* controller);

  std::vector<engine::NameId> inputBlockers;
  bool inputBlocked = false;
  engine::ControllerKind _activeControllerType = engine::ControllerKind::Keyboard;
  engine::Ref<const engine::Controller> _mainController;  // empty once it is unplugged
};
