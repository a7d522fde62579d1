#pragma once
#include "engine/classes/ClassInfo.h"

namespace engine {

// Something that data reads or sets by its name: a field, or an operation that answers (Locked, GetLocked) and one that
// takes the value (Locked, SetLocked). Looked up once, when the data is loaded.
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
bool Orders(Relation relation);        // only numbers can stand in it
bool Holds(const Value& value);        // true, a number that isn't 0, something that exists
Value Example(const ValueType& type);  // some value of that type, to ask what suits

}  // namespace engine
