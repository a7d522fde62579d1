/*
 * Turns the rows of a script table into action types that scripts can name. For each row, the
 * ScriptTable constructor builds a ClassInfo, lets the row's sample add its fields, registers the
 * type and stores the sample under it. SampleOf finds the sample again by that type.
 */
#include "engine/scripts/ScriptCall.h"

#include <algorithm>
#include <unordered_map>

namespace engine {

// Built on first use, so tables that are static objects elsewhere may register in any order.
static auto& RowSamples() {
  static std::unordered_map<const ClassInfo*, std::shared_ptr<const CallAction>> samples;
  return samples;
}

CallField Unread(const char* name) {
  CallField field(name);
  field.unread = true;
  return field;
}

const CallAction* CallAction::SampleOf(const ClassInfo& type) {
  const auto found = RowSamples().find(&type);
  return found == RowSamples().end() ? nullptr : found->second.get();
}

// The offset counts from the Described part, the same base that Start in ScriptFile.cpp gives.
// Dropping the used name moves the next parameter on to the next name.
void CallAction::AddField(ClassInfo& type, Named& named, const void* field, const ValueType& kind) const {
  if (named.empty()) return Error(type.name + " has a parameter without a field");
  const auto* start = reinterpret_cast<const std::byte*>(static_cast<const Described*>(this));
  type.fields.push_back({named[0].name, static_cast<const std::byte*>(field) - start, kind});
  named = named.subspan(1);
}

void CallAction::Add(ClassInfo& type, Named& named, ScriptEvent& event) const {
  AddField(type, named, &event, TypeOf<ScriptEvent>());
}

ScriptTable::ScriptTable(const char* subject, std::string_view prefix, std::span<const ScriptCall> rows) {
  for (const ScriptCall& row : rows) {
    auto type = std::make_unique<ClassInfo>();
    type->name = row.name;
    if (!prefix.empty()) type->savedName = std::string(prefix) + "." + row.name;
    type->base = &ScriptAction::StaticClass();
    type->family = type->base->family;

    CallAction& sample = *row.sample;
    // With fields {"a", Unread("b")}, named holds a and unread holds b; whatever follows an unread
    // field counts as unread too.
    const auto firstUnread = std::ranges::find(row.fields, true, &CallField::unread);
    CallAction::Named named(row.fields.begin(), firstUnread), unread(firstUnread, row.fields.end());
    sample.AddFields(*type, named);
    if (!named.empty()) Error(type->name + " has a field without a parameter");
    while (!unread.empty()) sample.AddField(*type, unread, &sample._unread, TypeOf<UnreadField>());

    sample._help = {subject, row.text};
    sample._type = &ClassInfo::Register(std::move(type));
    RowSamples()[sample._type] = row.sample;
  }
}

}  // namespace engine
