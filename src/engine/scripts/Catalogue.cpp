// Writes docs/actions.md from the registry.
#include <algorithm>
#include <map>
#include <nlohmann/json.hpp>

#include "engine/scripts/ScriptAction.h"

namespace engine {

constexpr std::string_view kCataloguePreface = R"(# What level scripts can do

Made from the code by `./play --actions > docs/actions.md`; a test fails when the two differ.
[Write a level script](script.md) shows how they are used, and how to add one.

An action finishes at once unless its text says otherwise. A field holds a value or a `$variable`; one that an action
stores into needs a variable. An event names the state that follows, or an entry of an `on`. An omitted field is 0,
false or empty unless a default is shown.
)";

// Types are compared by address, so this relies on TypeOf giving one object for each type. Events
// and colours come first to get their own words; a type with an element that is no list is
// described as that element.
static std::string KindText(const ValueType& type) {
  if (&type == &TypeOf<ScriptEvent>()) return "event";
  if (&type == &TypeOf<Colour>()) return "colour";
  if (type.kind == Kind::List) return "list of " + KindText(*type.element);
  if (type.element) return KindText(*type.element);
  if (type.about) return type.about()->name;
  if (type.kind != Kind::Enum) return std::string(type.name);
  std::string names;
  // Enum values without a name are skipped: "a", "" and "b" give "a/b".
  for (const std::string_view name : type.names)
    if (!name.empty()) names += (names.empty() ? "" : "/") + std::string(name);
  return names;
}

static std::string FieldText(const Field& field, const ScriptAction& action) {
  const std::string name = "`" + std::string(field.name) + "` ";
  if (&field.type == &TypeOf<UnreadField>()) return name + "ignored";
  // The default is whatever the freshly made action holds in this field, written as JSON.
  Json value;
  field.type.write(field.In(static_cast<const Described*>(&action)), value);
  // empty() is true for null, [] and {} but not for "", and JSON false does not equal 0, so each
  // needs its own test.
  const bool shown = !value.empty() && value != "" && value != false && value != 0;
  return name + KindText(field.type) + (shown ? " = " + value.dump() : "");
}

static std::string FieldsText(const ClassInfo& type, const ScriptAction& action) {
  // Fields of the base come first: SetProperty shows target, then property and value.
  std::string text = type.base ? FieldsText(*type.base, action) : "";
  for (const Field& field : type.fields) text += (text.empty() ? "" : "<br>") + FieldText(field, action);
  return text;
}

std::string ScriptAction::Catalogue() {
  // Sorted maps keep the page the same whatever the order of registration. The outer keys are
  // views, so a subject's characters must outlive the action, as those of a literal do.
  std::map<std::string_view, std::map<std::string, std::string>> subjects;
  for (const ClassInfo* type : ClassInfo::All()) {
    const auto action = type->Is(StaticClass()) ? Create(*type) : nullptr;
    if (!action || action->About().subject.empty()) continue;
    const auto [subject, text] = action->About();
    subjects[subject][type->name] = FieldsText(*type, *action) + " | " + std::string(text);
  }
  std::string page(kCataloguePreface);
  for (const auto& [subject, actions] : subjects) {
    page += "\n## " + std::string(subject) + "\n\n| Action | Fields | What it does |\n|---|---|---|\n";
    for (const auto& [name, line] : actions) page += "| `" + name + "` | " + line + " |\n";
  }
  return page;
}

}  // namespace engine
