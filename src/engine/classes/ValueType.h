/*
 * Gives a C++ type a table of functions over void pointers, so that code which has only a field's
 * address and its ValueType can read, write, copy and exchange the value. TypeOf returns the
 * table: plain types have their own versions, and others are built once by MakeType, which picks a
 * branch from the type's traits. Lists and dictionaries call the tables of their elements, so they
 * can be nested. A pointer passed in must lead to the very T the table was made for, since the
 * casts are unchecked.
 */
#pragma once
#include <map>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/classes/EnumNames.h"
#include "engine/classes/Reader.h"
#include "engine/classes/Value.h"

namespace engine {
class ClassInfo;

enum class Kind : uint8_t { Bool, Int, Float, String, Enum, Vector, Object, Reference, Record, List, Map, Other };

// What the engine can do with one type of value: read it from a file, write it, copy it, pass it on.
struct ValueType {
  Kind kind = Kind::Other;
  std::string_view name;                      // for messages
  std::span<const std::string_view> names{};  // of an enumeration, by number
  // A function rather than a pointer, so that building a table doesn't call StaticClass while that
  // class may still be registering its own fields.
  const ClassInfo* (*about)() = nullptr;      // a record's fields, or the class that a reference may point to
  const ValueType* element = nullptr;         // of a list or dictionary, or T::Wrapped of a type that says so

  void (*read)(void* value, const Reader& from) = nullptr;
  void (*write)(const void* value, Json& to) = nullptr;
  void (*copy)(void* to, const void* from) = nullptr;  // references into a tree that is being copied lead into the copy
  Value (*get)(const void* value) = nullptr;           // empty for what no Value can hold
  bool (*set)(void* value, const Value& from) = nullptr;  // false: another kind, and nothing was written
};

// The ValueType of T. To add a type of your own, declare beside it:
//   void Read(T& value, const Reader& from);
//   void Write(const T& value, Json& to);
template <class T>
const ValueType& TypeOf();

// These declarations must come before a use of the type, or the general template at the end would
// be instantiated for it.
template <>
const ValueType& TypeOf<bool>();
template <>
const ValueType& TypeOf<int>();
template <>
const ValueType& TypeOf<unsigned>();
template <>
const ValueType& TypeOf<float>();
template <>
const ValueType& TypeOf<double>();
template <>
const ValueType& TypeOf<std::string>();
template <>
const ValueType& TypeOf<glm::vec2>();
template <>
const ValueType& TypeOf<glm::vec3>();
// MakeType would treat this as a Reference and hand it out as a Ref<Described>, while Value has a
// place of its own for Ref<Object>.
template <>
const ValueType& TypeOf<Ref<Object>>();

// Reads a bool, a number, a string or a vector.
void Read(Value& value, const Reader& from);

// ---- the parts that need no template, in ValueType.cpp

void ReadRecord(void* record, const ClassInfo& type, const Reader& from);
void WriteRecord(const void* record, const ClassInfo& type, Json& to);
void CopyRecord(void* to, const void* from, const ClassInfo& type);
void ReadEnumeration(int& value, std::span<const std::string_view> names, const Reader& from);
void WriteEnumeration(int value, std::span<const std::string_view> names, Json& to);
bool SetEnumeration(int& value, std::span<const std::string_view> names, const Value& from);

// A reference in a file is a path: to an object of the same tree ("../Gate"), to a template or to an asset.
using Fits = bool (*)(Described&);
// fits tells the untyped code whether an object is of the wanted C++ class; type is null when that
// class has no StaticClass.
Described* ReadReference(const Reader& from, Fits fits, const ClassInfo* type);
void WriteReference(const Described* to, Json& json);
Described* CopiedReference(Described* original);
Described* ReferenceIn(const Value& value, Fits fits);  // given an object, looks there for a component that fits

// Calls back for each element or member, and names its place.
void ReadList(const Reader& from, void* list, void (*add)(void* list, const Reader& element));
void ReadDictionary(const Reader& from, void* dictionary,
                    void (*add)(void* dictionary, std::string_view key, const Reader& member));
Json& AddElement(Json& list);
Json& AddMember(Json& dictionary, std::string_view key);
void MakeList(Json& json);
void MakeDictionary(Json& json);

template <class T>
struct ReferenceTarget {
  using Type = void;
};
template <class T>
struct ReferenceTarget<Ref<T>> {
  using Type = T;
};
// Only a vector with the default allocator counts, and below only a map with the default order and
// allocator; another container needs Read and Write of its own.
template <class T>
inline constexpr bool kIsList = false;
template <class T>
inline constexpr bool kIsList<std::vector<T>> = true;
template <class T>
inline constexpr bool kIsDictionary = false;
template <class K, class V>
inline constexpr bool kIsDictionary<std::map<K, V>> = true;

template <class T>
ValueType MakeType() {
  using Target = typename ReferenceTarget<T>::Type;
  ValueType type;
  // These are defaults that a branch may replace. Types that keep this get and set, such as lists,
  // can't pass through a Value.
  type.copy = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
  type.get = [](const void*) { return Value(); };
  type.set = [](void*, const Value&) { return false; };

  if constexpr (std::is_enum_v<T>) {
    type.kind = Kind::Enum;
    type.name = "name";
    type.names = EnumNames<T>();
    type.read = [](void* value, const Reader& from) {
      // Starts from the present value, so that an unknown name leaves it unchanged.
      int number = int(*static_cast<T*>(value));
      ReadEnumeration(number, EnumNames<T>(), from);
      *static_cast<T*>(value) = T(number);
    };
    type.write = [](const void* value, Json& to) {
      WriteEnumeration(int(*static_cast<const T*>(value)), EnumNames<T>(), to);
    };
    type.get = [](const void* value) -> Value { return int(*static_cast<const T*>(value)); };
    type.set = [](void* value, const Value& from) {
      int number;
      if (!SetEnumeration(number, EnumNames<T>(), from)) return false;
      *static_cast<T*>(value) = T(number);
      return true;
    };
  } else if constexpr (!std::is_void_v<Target>) {
    // Target need not derive from Described, which is why the casts between them are dynamic in
    // both directions.
    static constexpr Fits fits = [](Described& described) { return dynamic_cast<Target*>(&described) != nullptr; };
    type.kind = Kind::Reference;
    type.name = "reference";
    if constexpr (requires { Target::StaticClass(); })
      type.about = []() -> const ClassInfo* { return &Target::StaticClass(); };
    // A null answer is assigned too, so unlike a plain value the old reference isn't kept.
    type.read = [](void* value, const Reader& from) {
      *static_cast<T*>(value) =
          dynamic_cast<Target*>(ReadReference(from, fits, TypeOf<T>().about ? TypeOf<T>().about() : nullptr));
    };
    type.write = [](const void* value, Json& to) {
      WriteReference(dynamic_cast<const Described*>(static_cast<const T*>(value)->Get()), to);
    };
    type.copy = [](void* to, const void* from) {
      *static_cast<T*>(to) =
          dynamic_cast<Target*>(CopiedReference(dynamic_cast<Described*>(static_cast<const T*>(from)->Get())));
    };
    type.get = [](const void* value) -> Value {
      return Ref<Described>(dynamic_cast<Described*>(static_cast<const T*>(value)->Get()));
    };
    type.set = [](void* value, const Value& from) {
      Described* found = ReferenceIn(from, fits);
      // An empty Value clears the reference and counts as success; another value without a fitting
      // object is refused and the old reference stays.
      if (!found && !Empty(from)) return false;
      *static_cast<T*>(value) = dynamic_cast<Target*>(found);
      return true;
    };
  } else if constexpr (kIsList<T>) {
    using Element = typename T::value_type;
    type.kind = Kind::List;
    type.name = "list";
    type.element = &TypeOf<Element>();
    type.read = [](void* value, const Reader& from) {
      static_cast<T*>(value)->clear();
      ReadList(from, value, [](void* list, const Reader& at) {
        // Each element starts from its defaults and is added even when its read reports a mistake
        // and returns, so [1, "x", 3] gives the ints 1, 0, 3.
        Element element{};
        TypeOf<Element>().read(&element, at);
        static_cast<T*>(list)->push_back(std::move(element));
      });
    };
    type.write = [](const void* value, Json& to) {
      // Comes first so that an empty list is stored as [] and not as null.
      MakeList(to);
      for (const Element& element : *static_cast<const T*>(value)) TypeOf<Element>().write(&element, AddElement(to));
    };
    type.copy = [](void* to, const void* from) {
      auto& copies = *static_cast<T*>(to);
      // The two sides must be different lists, as clearing one would otherwise empty the source.
      copies.clear();
      for (const Element& element : *static_cast<const T*>(from)) {
        Element copy{};
        TypeOf<Element>().copy(&copy, &element);
        copies.push_back(std::move(copy));
      }
    };
  } else if constexpr (kIsDictionary<T>) {
    using Key = typename T::key_type;
    using Member = typename T::mapped_type;
    type.kind = Kind::Map;
    type.name = "dictionary";
    type.element = &TypeOf<Member>();
    type.read = [](void* value, const Reader& from) {
      static_cast<T*>(value)->clear();
      ReadDictionary(from, value, [](void* dictionary, std::string_view name, const Reader& at) {
        Key key{};
        if constexpr (std::is_enum_v<Key>) {
          // Spelling must match exactly here, without the second try with a capital that
          // enumeration values get; the entry is skipped.
          if (!EnumFrom(name, key)) return at.Wrong("no such name");
        } else {
          key = Key(name);
        }
        // The member is created before it is read, so a mistake leaves a default one under the
        // key.
        TypeOf<Member>().read(&(*static_cast<T*>(dictionary))[key], at);
      });
    };
    type.write = [](const void* value, Json& to) {
      MakeDictionary(to);
      // Members come out in the map's order, by text or by enum number, not in the order of the
      // file they were read from.
      for (const auto& [key, member] : *static_cast<const T*>(value)) {
        if constexpr (std::is_enum_v<Key>)
          TypeOf<Member>().write(&member, AddMember(to, NameOf(key)));
        else
          TypeOf<Member>().write(&member, AddMember(to, key));
      }
    };
    type.copy = [](void* to, const void* from) {
      auto& copies = *static_cast<T*>(to);
      copies.clear();
      for (const auto& [key, member] : *static_cast<const T*>(from)) TypeOf<Member>().copy(&copies[key], &member);
    };
  } else if constexpr (requires { T::StaticClass(); }) {
    type.kind = Kind::Record;
    type.name = "record";
    type.about = []() -> const ClassInfo* { return &T::StaticClass(); };
    type.read = [](void* value, const Reader& from) { ReadRecord(value, T::StaticClass(), from); };
    type.write = [](const void* value, Json& to) { WriteRecord(value, T::StaticClass(), to); };
    type.copy = [](void* to, const void* from) {
      *static_cast<T*>(to) = *static_cast<const T*>(from);
      // The assignment first carries over members that aren't described as fields; this then
      // redoes the described ones with their own copy. In the other order the assignment would
      // overwrite the redirected references.
      CopyRecord(to, from, T::StaticClass());
    };
    type.get = [](const void* value) -> Value {
      // The Value owns a copy, so later changes to the field don't reach it.
      return RecordValue{&T::StaticClass(), std::make_shared<const T>(*static_cast<const T*>(value))};
    };
    type.set = [](void* value, const Value& from) {
      const auto* record = std::get_if<RecordValue>(&from);
      // ClassInfo addresses are compared, so a derived record is refused too; the cast below
      // relies on the exact type.
      if (!record || record->type != &T::StaticClass()) return false;
      *static_cast<T*>(value) = *static_cast<const T*>(record->data.get());
      return true;
    };
  } else {
    type.name = "value";
    if constexpr (requires { typename T::Wrapped; }) type.element = &TypeOf<typename T::Wrapped>();
    type.read = [](void* value, const Reader& from) { Read(*static_cast<T*>(value), from); };
    type.write = [](const void* value, Json& to) { Write(*static_cast<const T*>(value), to); };
  }
  return type;
}

template <class T>
const ValueType& TypeOf() {
  // A record's table doesn't visit its fields, so a record that holds a list of its own type
  // doesn't enter this initialisation again.
  static const ValueType type = MakeType<T>();
  return type;
}

}  // namespace engine
