#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/classes/ValueType.h"
#include "engine/scene/Object.h"

namespace engine {

// A value on its way between a clip and what it moves.
struct TrackValue {
  float numbers[4] = {};
  Ref<Described> reference;
};

// What clips can move, by the name that their files use. A service registers what it offers:
//
//   static const TrackKind colour(
//       "colour", [](SpriteRenderer& on) { return on.colour; }, [](SpriteRenderer& on, Colour to) { on.colour = to; });
//
// The first parameter is the component that an object must have, or Object itself. Several kinds may share a name and a
// type of value: the track then moves the first component that the object has. Numbers, vectors and colours move
// smoothly from key to key; truth values and assets jump.
class TrackKind {
 public:
  template <class Get, class Set>
  TrackKind(std::string_view itsName, Get get, Set set) : name(itsName) {
    Fill(get, set, +set);
  }

  // All of a name; they live as long as the program.
  static std::vector<const TrackKind*> Named(std::string_view name);

  std::string_view name;
  bool smooth = false;
  void (*read)(TrackValue& value, const Reader& from) = nullptr;
  Referable* (*find)(const Object& object) = nullptr;
  void (*get)(Referable& on, TrackValue& value) = nullptr;
  void (*set)(Referable& on, const TrackValue& value) = nullptr;

 private:
  static void Add(const TrackKind& kind);

  template <class V>
  static constexpr bool kReference = !std::is_void_v<typename ReferenceTarget<V>::Type>;
  template <class V>
  static void Pack(const V& from, TrackValue& to) {
    if constexpr (kReference<V>)
      to.reference = from.Get();
    else if constexpr (std::is_same_v<V, bool>)
      to.numbers[0] = from;
    else
      std::memcpy(to.numbers, &from, sizeof from);
  }
  template <class V>
  static V Unpack(const TrackValue& from) {
    if constexpr (kReference<V>) {
      return dynamic_cast<typename ReferenceTarget<V>::Type*>(from.reference.Get());
    } else if constexpr (std::is_same_v<V, bool>) {
      return from.numbers[0] != 0;
    } else {
      V value;
      std::memcpy(&value, from.numbers, sizeof value);
      return value;
    }
  }

  template <class Get, class Set, class T, class Passed>
  void Fill(Get, Set, void (*)(T&, Passed)) {
    using V = std::remove_cvref_t<Passed>;
    static_assert(kReference<V> || (std::is_trivially_copyable_v<V> && sizeof(V) <= sizeof TrackValue::numbers));
    smooth = !kReference<V> && !std::is_same_v<V, bool>;
    read = [](TrackValue& value, const Reader& from) {
      V read{};
      TypeOf<V>().read(&read, from);
      Pack(read, value);
    };
    find = [](const Object& object) -> Referable* {
      if constexpr (std::is_same_v<T, Object>)
        return const_cast<Object*>(&object);
      else
        return object.Get<T>();
    };
    get = [](Referable& on, TrackValue& value) { Pack<V>(Get{}(static_cast<T&>(on)), value); };
    set = [](Referable& on, const TrackValue& value) { Set{}(static_cast<T&>(on), Unpack<V>(value)); };
    Add(*this);
  }
};

// How a value moves over the seconds of a clip.
class Track {
 public:
  struct Key {
    float seconds = 0;
    TrackValue value;
    float slopes[4] = {};
  };

  Track(std::string_view kind, std::string object, const Reader& keys, float seconds, bool loops);
  void At(float seconds, TrackValue& value) const;
  const TrackKind* KindOn(const Object& object) const;  // none: the object lacks what it moves

  const std::string object;  // below the animator's own, "" for that one
 private:
  void Smooth(float seconds, bool loops);
  std::vector<const TrackKind*> _kinds;
  std::vector<Key> _keys;
};

}  // namespace engine
