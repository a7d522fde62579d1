/*
 * Keeps the registry of described classes and calls their operations by name. Register gives a
 * class its number and makes it findable by name; lookups of fields and operations then walk from
 * a class to its bases. Call asks Find for the overload whose parameters fit the values best, by
 * the scores of MatchScore, and runs it. Operation names are compared as numbers, which are handed
 * out once for each text and never taken back.
 */
#include "engine/classes/ClassInfo.h"

#include <algorithm>

#include "engine/base/ByName.h"

namespace engine {

namespace {
// Number 0 stands for no name, and texts[0] is the empty text for it. The other entries point at
// the keys of numbers, which stay in place when the map grows.
struct Names {
  ByName<int> numbers;
  std::vector<const std::string*> texts{&none};
  const std::string none;
};
Names& AllNames() {
  static auto& names = *new Names;
  return names;
}

std::vector<ClassInfo*>& Classes() {
  static auto& classes = *new std::vector<ClassInfo*>;
  return classes;
}

std::unordered_multimap<std::string_view, const ClassInfo*>& ClassesByName() {
  static auto& classes = *new std::unordered_multimap<std::string_view, const ClassInfo*>;
  return classes;
}
}  // namespace

// An int scores 4 for an int parameter but 1 for a float, so the int overload wins. An enum's 2
// lies between them, and counts only if SetEnumeration accepts the value.
int MatchScore(const ValueType& parameter, const Value& value) {
  enum { kNot = 0, kConverted = 1, kNamed = 2, kExactly = 4 };
  const bool truth = std::holds_alternative<bool>(value), whole = std::holds_alternative<int>(value);
  const bool number = std::holds_alternative<float>(value), text = std::holds_alternative<std::string>(value);
  const bool object = std::holds_alternative<Ref<Object>>(value),
             described = std::holds_alternative<Ref<Described>>(value);
  switch (parameter.kind) {
    case Kind::Bool:
      return truth ? kExactly : kNot;
    case Kind::Int:
      return whole ? kExactly : kNot;
    case Kind::Float:
      return number ? kExactly : whole ? kConverted : kNot;
    case Kind::String:
      return text ? kExactly : kNot;
    case Kind::Enum: {
      int unused;
      return whole || text ? (SetEnumeration(unused, parameter.names, value) ? kNamed : kNot) : kNot;
    }
    case Kind::Vector:
      return std::holds_alternative<glm::vec3>(value) ? kExactly : object || described ? kConverted : kNot;
    case Kind::Object:
      return object ? kExactly : described || Empty(value) ? kConverted : kNot;
    case Kind::Reference:
      return described ? kExactly : object || Empty(value) ? kConverted : kNot;
    case Kind::Record: {
      const auto* record = std::get_if<RecordValue>(&value);
      return record && record->type == parameter.about() ? kExactly : kNot;
    }
    default:
      return kNot;
  }
}

OperationName::OperationName(std::string_view name) {
  if (name.empty()) return;
  Names& all = AllNames();
  auto entry = all.numbers.find(name);
  if (entry == all.numbers.end()) {
    entry = all.numbers.emplace(name, int(all.texts.size())).first;
    all.texts.push_back(&entry->first);
  }
  _number = entry->second;
}

const std::string& OperationName::Text() const { return *AllNames().texts[_number]; }

int Operation::MatchScore(std::span<const Value> arguments) const {
  if (arguments.size() != parameters.size()) return 0;
  // Starts at 1 so that a call without arguments is a match and not a 0. One int passed for a
  // float gives 1 + 1 = 2, passed for an int 1 + 4 = 5.
  int sum = 1;
  for (size_t i = 0; i < arguments.size(); ++i) {
    const int one = engine::MatchScore(*parameters[i], arguments[i]);
    if (!one) return 0;
    sum += one;
  }
  return sum;
}

bool ClassInfo::Is(const ClassInfo& other) const {
  for (const ClassInfo* info = this; info; info = info->base)
    if (info == &other) return true;
  return false;
}

const Field* ClassInfo::FindField(std::string_view fieldName) const {
  for (const ClassInfo* info = this; info; info = info->base)
    for (const Field& field : info->fields)
      if (field.name == fieldName) return &field;
  return nullptr;
}

std::span<const Operation* const> ClassInfo::Find(OperationName wanted) const {
  // The list is kept even if it stays empty. It points into the operations of this class and its
  // bases, so add none to them after the first search: a new one could be missed, or move those
  // pointed to.
  const auto [entry, added] = _found.try_emplace(wanted.Number());
  if (added)
    for (const ClassInfo* info = this; info; info = info->base)
      for (const Operation& operation : info->operations)
        if (operation.name == wanted) entry->second.push_back(&operation);
  return entry->second;
}

const Operation* ClassInfo::Find(OperationName wanted, std::span<const Value> arguments) const {
  const Operation* best = nullptr;
  int most = 0;
  // Only a higher score replaces the best, so on a tie the nearest class wins and its operation
  // hides the base's.
  for (const Operation* operation : Find(wanted))
    if (const int score = operation->MatchScore(arguments); score > most) {
      best = operation;
      most = score;
    }
  return best;
}

const ClassInfo* ClassInfo::Named(std::string_view wanted, const ClassInfo* family) {
  // Classes of different families may share a name, so the entries under it are tried until the
  // family fits too.
  for (auto [entry, end] = ClassesByName().equal_range(wanted); entry != end; ++entry)
    if (entry->second->family == family) return entry->second;
  return nullptr;
}

const std::vector<ClassInfo*>& ClassInfo::All() { return Classes(); }

ClassInfo& ClassInfo::Register(std::unique_ptr<ClassInfo> info) {
  if (info->savedName.empty()) info->savedName = info->name;
  info->number = int(Classes().size());
  Classes().push_back(info.get());
  // The keys of this map are views of the strings inside info, so neither of its names may change
  // from here on.
  ClassesByName().emplace(info->name, info.get());
  if (info->savedName != info->name) ClassesByName().emplace(info->savedName, info.get());
  return *info.release();  // for as long as the program runs
}

bool Call(Described& on, OperationName name, std::span<const Value> arguments, Value* result) {
  const Operation* operation = on.Class().Find(name, arguments);
  if (!operation) return false;
  try {
    operation->run(*operation, on, arguments.data(), result);
  } catch (...) {
    // A call that threw still returns true below; false means only that no operation fitted the
    // name and arguments.
    ReportException(on.Class().name + "::" + name.Text());
  }
  return true;
}

ClassInfo& Described::StaticClass() {
  static ClassInfo& info = []() -> ClassInfo& {
    auto made = std::make_unique<ClassInfo>();
    made->name = "Described";
    return ClassInfo::Register(std::move(made));
  }();
  return info;
}

}  // namespace engine
