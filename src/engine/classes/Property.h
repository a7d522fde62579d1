#pragma once
#include "engine/classes/ClassInfo.h"

namespace engine {

// A value that data reads or sets by name: a field, or a getter operation (Locked, GetLocked) with a setter
// operation (Locked, SetLocked). It is looked up once, when the data is loaded.
class Property {
 public:
  Property() = default;
  Property(const ClassInfo& of, std::string_view name);

  explicit operator bool() const { return _reads || _writes; }
  const ValueType* Reads() const { return _reads; }    // empty: it can't be read
  const ValueType* Writes() const { return _writes; }  // empty: it can't be set
  Value Get(Described& of) const;
  void Set(Described& of, const Value& value) const;

 private:
  const Field* _field = nullptr;
  const Operation *_getter = nullptr, *_setter = nullptr;
  const ValueType *_reads = nullptr, *_writes = nullptr;
};

enum class Relation : uint8_t { None, Equal, Unequal, Less, AtMost, More, AtLeast };
Relation RelationFrom(std::string_view sign);  // "==", "<=" ...
bool Holds(double left, Relation is, double right);
bool Holds(const Value& left, Relation is, const Value& right);
bool Orders(Relation relation);  // true for <, <=, >, >=, which need numbers
bool Holds(const Value& value);  // true for true, a number that isn't 0, a text that isn't empty, a live reference
Value Example(const ValueType& type);  // any value of that type, for checking whether a parameter would take it

}  // namespace engine
