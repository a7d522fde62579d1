// How ControlRemapManager reads and writes the bindings, a file for each device.
#include <algorithm>
#include <filesystem>

#include "analytics/MetricManager.h"
#include "core/util/Text.h"
#include "engine/analytics/Analytics.h"
#include "engine/files/Files.h"
#include "engine/input/Actions.h"
#include "input/ControlRemapManager.h"
#include "input/InputManager.h"
#include "persistence/FileTools.h"
#include "persistence/PersistentManager.h"

using engine::ControllerKind;
using engine::ControllerMap;

// ---- paths

// The pad reports its own name, so ".." and slashes are replaced: the file must stay in the folder.
static std::string DevicePartOf(const engine::Controller& device) {
  // The keyboard and the mouse go by the name of their kind; only a pad is told apart by its own
  // name.
  if (device.kind != ControllerKind::Joystick) return LowerCase(engine::NameOf(device.kind));
  std::string part = Replaced(LowerCase(device.name), "..", "_");
  // Spaces and control characters go, too: "Pad: A/B" gives "pad__a_b". The letter is unsigned,
  // since a byte beyond ASCII can be negative as a plain char and would then count as below the
  // space.
  const auto unsafe = [](unsigned char letter) {
    return letter <= ' ' || letter == 127 || letter == '/' || letter == '\\' || letter == ':';
  };
  std::ranges::replace_if(part, unsafe, '_');
  return part;
}

// Neither the hardware id nor the category of a map is part of the path, so pads of one name share
// a file, and so would two maps of one device.
std::string ControlRemapManager::GetPathControlsSettings(const engine::Controller& device, std::string_view prefix) {
  return PersistentManager::GetPathAppSettings(prefix) + "_" + DevicePartOf(device) + ".xml";
}

static bool IsUnknownPad(const ControllerMap& map) {
  return map.kind == ControllerKind::Joystick && map.controller->hardwareId.empty();
}

// Covers only devices that the player has a map for at this moment. The error code takes a
// failure, so a file that can't be removed doesn't stop the loading that follows.
void ControlRemapManager::DeleteDeprecatedControlsSettingsFiles() {
  std::error_code ignored;
  for (const ControllerMap* map : player().Maps())
    if (map->category == DEFAULT_CATEGORY && !IsUnknownPad(*map))
      std::filesystem::remove(GetPathControlsSettings(*map->controller, OLD_CONTROLS_SETTINGS_PATH), ignored);
}

// ---- loading

static void ResetMap(ControllerMap& map) {
  map.Clear();
  engine::Actions::Bind(map);
}

// False if the text is empty or damaged; the map then stays as it was.
static bool ApplyMapText(ControllerMap& map, const std::string& text, const std::string& path, const std::string& who) {
  // Both loaders run ResetMap first, so after a failure the map holds the defaults.
  if (map.FromText(text)) return true;
  engine::Error(who +
                (text.empty() ? ": there is no data inside the controls settings file with path: "
                              : ": the file is damaged, or for another device: ") +
                path);
  return false;
}

void ControlRemapManager::LoadKeyboardAndMouseControlsSettingsFromFile() {
  const std::string who = "LoadKeyboardAndMouseControlsSettingsFromFile";
  for (const engine::Controller* device : {&engine::Input::Keyboard(), &engine::Input::Mouse()}) {
    ControllerMap& map = *player().Map(*device, DEFAULT_CATEGORY);
    const std::string path = GetPathControlsSettings(*device);
    // Comes before the file is tried, so the defaults are in place whether it is missing,
    // unreadable or damaged. An unreadable file becomes an empty text, which ApplyMapText turns
    // down.
    ResetMap(map);
    if (engine::Files::Exists(path))
      ApplyMapText(map, engine::Files::Read(path).value_or(""), path, who);
    else
      engine::Note(who + ": file not found, loading deafult maps");
  }
  // Waits until both files are read, as an action that the player moved to the mouse would
  // otherwise seem to have no button.
  MendLoadedMap(*player().Map(engine::Input::Keyboard(), DEFAULT_CATEGORY));
}

void ControlRemapManager::InitialLoadJoystickControlsSettingsFromFile() {
  for (engine::Controller* joystick : player().Controllers(ControllerKind::Joystick))
    LoadJoystickControlsSettingsFromFile(*joystick);
}

// Runs for the player's pads at the start and again when one is connected, so it begins from the
// defaults and not from what the map held.
void ControlRemapManager::LoadJoystickControlsSettingsFromFile(engine::Controller& joystick) {
  const std::string who = "LoadJoystickControlsSettingsFromFile", path = GetPathControlsSettings(joystick);
  ControllerMap* map = player().Map(joystick, DEFAULT_CATEGORY);
  if (!map) return;
  ResetMap(*map);
  // A pad that comes back, or another one of the same name, gets its text from memory. WriteMap
  // puts what it saves there, too.
  if (const auto cached = joystickSettingsCache.find(path); cached != joystickSettingsCache.end()) {
    ApplyMapText(*map, cached->second, path, who);
  } else if (engine::Files::Exists(path)) {
    engine::Note("Loading mapping definitions for :" + DevicePartOf(joystick));
    const std::string text = engine::Files::Read(path).value_or("");
    // Only a text that the map accepted is kept; a damaged file is read again the next time.
    if (ApplyMapText(*map, text, path, who)) joystickSettingsCache[path] = text;
  } else {
    engine::Note(who + ": file not found, loading deafult maps. path: " + path);
  }
  MendLoadedMap(*map);
}

// An action that is bound to the mouse counts as one of the keyboard's.
bool ControlRemapManager::FixOldActions(ControllerKind mapType, int requiredAction) {
  const auto holdsIt = [&](const ControllerMap* map) {
    const bool ofType = map->kind == mapType || (mapType == ControllerKind::Keyboard && map == mouseControllerMap());
    return ofType && map->Has(requiredAction);
  };
  if (std::ranges::any_of(player().Maps(), holdsIt)) return false;
  engine::Warn("Missing action: " + std::to_string(requiredAction) + ", restoring default controls for " +
               std::string(engine::NameOf(mapType)));
  // Resets the whole kind, not just the missing action.
  LoadDefaults(mapType);
  return true;
}

// Restores the defaults if the loaded bindings leave an action without a button, or are in conflict.
void ControlRemapManager::MendLoadedMap(const ControllerMap& map) {
  // A file that lacks one of these actions is written again further down. If the defaults are used
  // for another reason, they stay in memory and the file remains as it is.
  const bool lackedLore = FixOldActions(map.kind, InputActions::Inventory_Lore);
  const bool lackedGrabCancel = FixOldActions(map.kind, InputActions::Grab_Cancel);
  // Asks for some button, not the usual one: if Jump has moved to another button, it still counts
  // as bound.
  const auto bound = [&](const engine::Binding& usual) {
    return bool(FindLastElementMapByInputAction(usual.action, usual.pole, *map.controller));
  };
  const ControllerMap& defaults = *engine::Input::System().Map(*map.controller, DEFAULT_CATEGORY);
  if (!std::ranges::all_of(defaults.Bindings(), bound) || CountConflictingActions(&map) > 0) {
    engine::Warn("The bindings of " + map.controller->name + " are incomplete or in conflict; the defaults are used");
    ResetMap(*player().Map(*map.controller, DEFAULT_CATEGORY));
    // Otherwise an action that was moved from a key to the mouse would end up on both.
    if (map.kind == ControllerKind::Keyboard) ResetMap(*mouseControllerMap());
  }
  if (!lackedLore && !lackedGrabCancel) return;
  WriteMap(map);  // only this device: the files of others may not have been read yet
  if (map.kind == ControllerKind::Keyboard) WriteMap(*mouseControllerMap());
}

void ControlRemapManager::OnControllerConnected(engine::Controller& device) {
  if (device.kind != ControllerKind::Joystick) return;
  engine::Note("JOYSTICK Joystick args:" + std::to_string(device.id));
  if (!player().Has(device)) return engine::Note("JOYSTICK is null");
  const std::string model = device.name + ":" + device.hardwareId;
  engine::Note("JOYSTICK is not null " + model);
  if (!engine::Analytics::Started()) engine::Note("Analytics have not started yet");
  Core::Metrics->CustomEvent("JOYSTICK", model);
  LoadJoystickControlsSettingsFromFile(device);
}

// ---- saving

void ControlRemapManager::WriteControlsSettingsToFile() {
  // A menu map has the same path as the default map of its device, so writing it would replace the
  // player's bindings in the file.
  for (const ControllerMap* map : player().Maps())
    if (map->category != MENU_CATEGORY) WriteMap(*map);
  // Last, since pads of the same name share a file.
  if (controller()->kind == ControllerKind::Joystick) WriteMap(*controllerMap());
}

void ControlRemapManager::WriteMap(const ControllerMap& map) {
  // With a conflict nothing is written, and the file and the cache stay as they were.
  if (IsUnknownPad(map) || CountConflictingActions(&map) > 0) return;
  const std::string path = GetPathControlsSettings(*map.controller), text = map.ToText();
  FileTools::SaveSecure(path, text);
  // Keeps the cache in step with the file; a pad that is connected again would otherwise get its
  // older bindings back.
  if (map.kind == ControllerKind::Joystick) joystickSettingsCache[path] = text;
}
