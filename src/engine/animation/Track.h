#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/classes/ValueType.h"
#include "engine/scene/Object.h"

namespace engine {

// The value of a track at one moment: up to four numbers, or a reference to an asset.
struct TrackValue {
  float numbers[4] = {};
  Ref<Described> reference;
};

// A value that clips can animate, under the name that their files use. A service registers its own:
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

  // Returns all kinds with that name.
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

// Checks that an authored time lies after the last one and within the clip, and reports an error if not.
bool TimeRises(const Reader& at, float time, float last, float seconds);

// How a value moves over the seconds of a clip. Files give a list of [time, value], or one value that stays.
class Keys {
 public:
  Keys() = default;
  Keys(const Reader& from, float seconds, const std::function<void(TrackValue&, const Reader&)>& read);

  void Add(float time, const TrackValue& value);  // times must rise
  // Call it after the last Add. Smooth keys are interpolated and have slope 0 where the value turns back; others jump.
  // A loop that ends on its first value is smooth across the seam too.
  void Finish(bool smooth, bool loops);
  void At(float time, TrackValue& value) const;
  bool Empty() const { return _times.empty(); }

 private:
  struct Key {
    TrackValue value;
    float slopes[4] = {};
  };
  std::vector<float> _times;
  std::vector<Key> _keys;
  bool _smooth = false;
};

// One animated value of one object.
struct Track {
  std::string object;                   // a path from the animator's object; empty for that object
  std::vector<const TrackKind*> kinds;  // all of one name; the first that fits the object is used
  Keys keys;
};

}  // namespace engine
