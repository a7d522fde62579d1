#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/classes/Describe.h"
#include "engine/input/ControllerMap.h"

namespace engine {

// An action of content/project.json: its id and its default bindings. An axis is bound to pairs of elements, the
// negative one first: "A/D".
struct ActionInfo {
  RECORD(ActionInfo)
  int id = -1;
  bool axis = false;
  std::vector<std::string> keys, mouse, pad, touch;

  std::string name, category;  // its keys in the file
};

// The axes and buttons of a controller of the game's own, by name, with their numbers.
struct CustomControllerInfo {
  RECORD(CustomControllerInfo)
  std::map<std::string, int> axes, buttons;
};

// The section "input" of content/project.json.
struct InputSettings {
  RECORD(InputSettings)
  float longPress = 1;     // seconds
  float deadZone = 0.15f;  // a stick's noise below this reads as 0
  float keySpeed = 12;     // how far a key pushes a smoothed axis in a second
  std::map<std::string, CustomControllerInfo> controllers;
  std::map<std::string, std::map<std::string, ActionInfo>> actions;  // by category, then name
};

// All actions, in the order of their numbers. They are read when somebody first asks.
class Actions {
 public:
  static const InputSettings& Settings();
  static const std::vector<ActionInfo>& All();
  static int Index(int id);  // -1: there is none
  static int Index(std::string_view name);
  static const std::vector<std::string>& Categories();

  // Adds the default bindings to a new map.
  static void Bind(ControllerMap& map);
};

// Whether two names mean the same: case does not count, and "_" is a blank.
bool SameName(std::string_view one, std::string_view other);

}  // namespace engine
