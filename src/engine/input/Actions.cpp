/*
 * Reads the project's input section once into a table of actions sorted by id, and answers lookups
 * from it by id or by name. The index of an action is its place in that sorted list. Bind walks
 * the same list to fill a controller's map with the default bindings of its category.
 */
#include "engine/input/Actions.h"

#include <algorithm>

#include "engine/content/Project.h"

namespace engine {

// Name and category are left out, since ReadTable takes them from the keys around each action.
DESCRIBE(ActionInfo, FIELDS(id, axis, keys, mouse, pad, touch))
DESCRIBE(CustomControllerInfo, FIELDS(axes, buttons))
DESCRIBE(InputSettings, FIELDS(longPress, deadZone, keySpeed, controllers, actions))

bool SameName(std::string_view one, std::string_view other) {
  // Only ASCII letters are folded: 'A' is 65 and becomes 97, 'a'. Other bytes must match exactly.
  const auto plain = [](char letter) {
    return letter == '_' ? ' ' : letter >= 'A' && letter <= 'Z' ? letter + 32 : letter;
  };
  return std::equal(one.begin(), one.end(), other.begin(), other.end(),
                    [&](char a, char b) { return plain(a) == plain(b); });
}

// byId leads from an id to a place in `all`, with -1 for ids that no action has.
struct ActionTable {
  InputSettings settings;
  std::vector<ActionInfo> all;
  std::vector<std::string> categories;
  std::vector<int> byId;
};

static ActionTable ReadTable() {
  const Reader& section = Project::Section("input");
  ActionTable table;
  TypeOf<InputSettings>().read(&table.settings, section);
  for (const auto& [category, actions] : table.settings.actions) {
    table.categories.push_back(category);
    for (const auto& [name, action] : actions) {
      if (action.id < 0) {
        section.Wrong("actions/" + category + "/" + name + ": needs an id");
        continue;
      }
      // Id 5 as the first one makes six entries, the other five being -1. The list is as long as
      // the highest id needs.
      if (table.byId.size() <= size_t(action.id)) table.byId.resize(action.id + 1, -1);
      // The 0 only marks the id as taken; the real place is known after sorting. Of two actions
      // with one id, the first by category and name stays.
      if (std::exchange(table.byId[action.id], 0) != -1) {
        section.Wrong("actions/" + category + "/" + name + ": another action has the same id");
        continue;
      }
      ActionInfo& info = table.all.emplace_back(action);
      info.name = name;
      info.category = category;
    }
  }
  std::sort(table.all.begin(), table.all.end(), [](const auto& one, const auto& other) { return one.id < other.id; });
  // Ids 7 and 2 are sorted to 2, 7, so byId[2] becomes 0 and byId[7] becomes 1.
  for (size_t i = 0; i < table.all.size(); ++i) table.byId[table.all[i].id] = int(i);
  return table;
}

// Never deleted, so references into it hold even while other statics are destroyed at exit.
static const ActionTable& Table() {
  static const auto& table = *new ActionTable(ReadTable());
  return table;
}

const InputSettings& Actions::Settings() { return Table().settings; }
const std::vector<ActionInfo>& Actions::All() { return Table().all; }
const std::vector<std::string>& Actions::Categories() { return Table().categories; }

// A negative id turns into a huge size_t, so one comparison covers both ends.
int Actions::Index(int id) {
  const auto& byId = Table().byId;
  return size_t(id) < byId.size() ? byId[id] : -1;
}

// If actions in two categories share a name, the one with the lower id is found.
int Actions::Index(std::string_view name) {
  const auto& all = All();
  const auto found = std::find_if(all.begin(), all.end(), [&](const auto& one) { return SameName(one.name, name); });
  return found == all.end() ? -1 : int(found - all.begin());
}

static const std::vector<std::string>& DefaultsOf(const ActionInfo& action, ControllerKind kind) {
  switch (kind) {
    case ControllerKind::Keyboard:
      return action.keys;
    case ControllerKind::Mouse:
      return action.mouse;
    case ControllerKind::Joystick:
      return action.pad;
    default:
      return action.touch;
  }
}

// An element that this controller lacks costs only that one binding, with a warning.
static void BindElement(ControllerMap& map, const ActionInfo& action, Pole pole, const std::string& name) {
  const int element = map.controller->Find(name);
  if (element < 0) return WarnOnce("action \"" + action.name + "\": " + map.controller->name + " has no " + name);
  map.Add(action.id, pole, element);
}

void Actions::Bind(ControllerMap& map) {
  for (const ActionInfo& action : All()) {
    if (action.category != map.category) continue;
    for (const std::string& text : DefaultsOf(action, map.kind)) {
      // For an axis "A/D" is split at 1 into "A", negative, and "D", positive; without a slash the
      // whole text is the positive side. A button's text is never split, so it may contain a
      // slash.
      const size_t middle = action.axis ? text.find('/') : std::string::npos;
      if (middle != std::string::npos) BindElement(map, action, Pole::Negative, text.substr(0, middle));
      BindElement(map, action, Pole::Positive, middle == std::string::npos ? text : text.substr(middle + 1));
    }
  }
}

}  // namespace engine
