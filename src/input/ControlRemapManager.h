#pragma once
#include <map>

#include "core/GameSystem.h"
#include "engine/input/Input.h"
#include "engine/input/InputMapper.h"

// A binding, and the map of a controller that holds it. Empty: there is none. It is valid until that map changes.
struct ElementMap {
  const engine::ControllerMap* map = nullptr;
  const engine::Binding* binding = nullptr;
  explicit operator bool() const { return binding; }
  const std::string& ElementName() const { return map->PrintedOn(*binding); }  // as the player reads it
};

// Holds the player's own key and button bindings: it captures new ones, finds conflicts, and keeps a file for each
// device (ControlRemapFiles.cpp). Actions go by their names with polarity: "Jump", "Move Vertical Neg".
class ControlRemapManager : public GameSystem {
 public:
  using InputMappedDelegate = engine::Event<const std::string&, int>;  // the new button, and the id of its binding
  static inline InputMappedDelegate InputMappedEvent;                  // loses its listeners when listening stops

  static engine::InputPlayer& player() { return engine::Input::Player(); }
  static engine::Controller* controller();  // the device in hand
  static engine::ControllerMap* controllerMap();
  static engine::ControllerMap* mouseControllerMap();

  // ---- the rows of the controls menu
  static std::vector<std::string> GetAllActionNamesInOrder();
  static std::string LocalizeActionName(std::string_view actionName);
  static std::vector<std::pair<std::string, ElementMap>> GetRebindeableAemsByActionName(
      const std::vector<std::string>& actionNames);

  // ---- capturing
  void StartListeningInput(int actionElementMapId);  // the next key or button replaces that binding
  void StopListeningInput();
  // ListeningForInputDone is false for a moment longer. Until it is true, a press doesn't change which device counts as
  // the one in use.
  bool listeningForInput() const { return _listeningForInput; }
  bool ListeningForInputDone() const { return !_listeningForInput && timeSinceStoppingListening == 0; }
  static void RestoreDefaultMaps();  // of the device in hand

  // ---- looking up; with a keyboard, what is bound to the mouse wins
  static std::string GetActionNameWithPolarity(engine::Action inputAction, engine::Pole axisRange);
  // The key or button that screens show for an action. The axis range is ignored for an action that is a button.
  static ElementMap FindLastElementMapByInputAction(engine::Action inputAction, engine::Pole axisRange,
                                                    const engine::Controller& controller);
  static ElementMap FindLastElementMapByActionName(std::string_view actionName, const engine::ControllerMap* map,
                                                   const engine::ControllerMap* mouseMap);
  static std::vector<ElementMap> FindAllElementMapsByActionName(std::string_view actionName,
                                                                const engine::ControllerMap* map,
                                                                const engine::ControllerMap* mouseMap);

  // ---- conflicts: two actions on one button; each is counted from both sides
  int CountConflictingActions(const engine::ControllerMap* map = controllerMap(),
                              const engine::ControllerMap* mouseMap = mouseControllerMap()) const;
  std::map<int, std::string> GetAllCurrentConflictingButtonsByAemId() const;

  // ---- files; one that is missing, damaged or written for another device gives the defaults
  void LoadKeyboardAndMouseControlsSettingsFromFile();
  void InitialLoadJoystickControlsSettingsFromFile();
  void LoadJoystickControlsSettingsFromFile(engine::Controller& joystick);
  void WriteControlsSettingsToFile();
  static void DeleteDeprecatedControlsSettingsFiles();
  static bool FixOldActions(engine::ControllerKind mapType, int requiredAction);  // true: it restored the defaults
  static std::string GetPathControlsSettings(const engine::Controller& device,
                                             std::string_view prefix = CONTROLS_SETTINGS_PATH);

  void Initialize() override;
  void Update() override;

 private:
  static constexpr std::string_view DEFAULT_CATEGORY = "Default", MENU_CATEGORY = "Menu";
  static constexpr std::string_view CONTROLS_SETTINGS_PATH = "/keybinding_settings";
  static constexpr std::string_view OLD_CONTROLS_SETTINGS_PATH = "/controls_settings";
  static constexpr int ListeningCooldown = 30;  // frames

  static bool OnIsElementAllowed(const engine::InputMapper::Candidate& info);
  static engine::InputMapper::Answer OnConflictFound(const engine::InputMapper::Conflict& data);
  void OnInputMapped(engine::ControllerMap& map, const engine::Binding& added);
  void OnStopped();
  void ActiveInputChanged();
  void OnControllerConnected(engine::Controller& device);
  void DefineConflictingActions();
  std::vector<ElementMap> RivalsOf(const std::string& actionName, const engine::ControllerMap* map,
                                   const engine::ControllerMap* mouseMap) const;
  void MendLoadedMap(const engine::ControllerMap& map);
  void WriteMap(const engine::ControllerMap& map);
  static void LoadDefaults(engine::ControllerKind kind);

  std::map<std::string, std::vector<std::string>> conflictingActions;  // what may not share a button with each action
  engine::InputMapper keyboardAndJoystickInputMapper, mouseInputMapper;
  int currentActionElementMapId = -1;  // the binding that is being replaced
  bool definedConflictingActions = false, readControlsSetting = false;
  bool _listeningForInput = false;
  int timeSinceStoppingListening = 0;  // frames left
  engine::Ref<engine::ControllerMap> prevControllerMap;
  std::map<std::string, std::string> joystickSettingsCache;  // the text of each pad's file, by its path
};
