#pragma once
#include <string_view>
#include <vector>

#include "engine/classes/Reader.h"
#include "engine/math/Colour.h"

namespace engine {

// A value over time. It holds its end values outside its keys and may overshoot inside.
// In files [[time, value], …], or with slopes [time, value, slopeIn, slopeOut]; without them it runs smoothly through
// its keys. One of the texts "linear", "smooth", or a number, stands for the usual ones from 0 to 1.
class Curve {
 public:
  struct Key {
    float time = 0, value = 0;
    float slopeIn = 0, slopeOut = 0;
  };

  Curve() = default;
  explicit Curve(std::vector<Key> keys) : _keys(std::move(keys)) {}
  static Curve Linear(float fromTime = 0, float fromValue = 0, float toTime = 1, float toValue = 1);
  static Curve Smooth(float fromTime = 0, float fromValue = 0, float toTime = 1, float toValue = 1);
  static Curve Constant(float value);

  float At(float time) const;  // 0 for an empty curve
  bool Empty() const { return _keys.empty(); }
  float EndTime() const { return _keys.empty() ? 0 : _keys.back().time; }
  const std::vector<Key>& Keys() const { return _keys; }

 private:
  std::vector<Key> _keys;
};

void Read(Curve& value, const Reader& from);
void Write(const Curve& value, Json& to);

// Colours over a time from 0 to 1. In files [[time, colour], …].
class Gradient {
 public:
  struct Key {
    float time = 0;
    Colour colour;
  };

  Gradient() = default;
  explicit Gradient(std::vector<Key> keys) : _keys(std::move(keys)) {}
  Colour At(float time) const;  // white for an empty one
  const std::vector<Key>& Keys() const { return _keys; }

 private:
  std::vector<Key> _keys;
};

void Read(Gradient& value, const Reader& from);
void Write(const Gradient& value, Json& to);

}  // namespace engine
