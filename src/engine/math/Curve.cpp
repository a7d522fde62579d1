/*
 * Evaluates curves and colour gradients from keys sorted by time, and reads and writes them as
 * JSON. Both At functions hold the end values outside the keys and otherwise find the two
 * neighbours by binary search. They divide by the time between these, so both Read functions
 * accept only rising times.
 */
#include "engine/math/Curve.h"

#include <algorithm>
#include <nlohmann/json.hpp>

namespace engine {

// Gives both keys the slope of the straight line, so that the cubic in At runs along it. Equal
// times get slope 0 instead of a division by zero.
Curve Curve::Linear(float fromTime, float fromValue, float toTime, float toValue) {
  const float slope = toTime == fromTime ? 0 : (toValue - fromValue) / (toTime - fromTime);
  return Curve({{fromTime, fromValue, slope, slope}, {toTime, toValue, slope, slope}});
}

Curve Curve::Smooth(float fromTime, float fromValue, float toTime, float toValue) {
  return Curve({{fromTime, fromValue, 0, 0}, {toTime, toValue, 0, 0}});
}

Curve Curve::Constant(float value) { return Curve({{0, value, 0, 0}}); }

float Curve::At(float time) const {
  if (_keys.empty()) return 0;
  if (time <= _keys.front().time) return _keys.front().value;
  if (time >= _keys.back().time) return _keys.back().value;
  // The first key later than the time. The checks above put the time strictly between the ends, so
  // it has a key before it and is never the end iterator.
  const auto next = std::ranges::upper_bound(_keys, time, {}, &Key::time);
  const Key &from = *(next - 1), &to = *next;
  const float length = to.time - from.time, t = (time - from.time) / length;
  const float t2 = t * t, t3 = t2 * t;
  // A cubic Hermite blend. Slopes are per unit of time, hence the factor length. Smooth() at 0.25
  // gives 3 × 0.0625 - 2 × 0.015625, about 0.156.
  return (2 * t3 - 3 * t2 + 1) * from.value + (t3 - 2 * t2 + t) * length * from.slopeOut +
         (-2 * t3 + 3 * t2) * to.value + (t3 - t2) * length * to.slopeIn;
}

static bool Numbers(const Json& json, size_t least, size_t most) {
  return json.is_array() && json.size() >= least && json.size() <= most &&
         std::all_of(json.begin(), json.end(), [](const Json& part) { return part.is_number(); });
}

void Read(Curve& value, const Reader& from) {
  const Json& json = from.json();
  if (json.is_number()) return void(value = Curve::Constant(json.get<float>()));
  if (json == "linear") return void(value = Curve::Linear());
  if (json == "smooth") return void(value = Curve::Smooth());
  if (!json.is_array() || json.empty())
    return from.Expected("a list of [time, value], \"linear\", \"smooth\" or a number");

  std::vector<Curve::Key> keys;
  std::vector<bool> free;  // the slope follows from the neighbours
  for (size_t i = 0; i < json.size(); ++i) {
    const Reader at = from.At(std::to_string(i), json[i]);
    if (!Numbers(json[i], 2, 4) || json[i].size() == 3)
      return at.Expected("[time, value] or [time, value, slope in, slope out]");
    keys.push_back({json[i][0].get<float>(), json[i][1].get<float>()});
    free.push_back(json[i].size() == 2);
    if (!free.back()) {
      keys.back().slopeIn = json[i][2].get<float>();
      keys.back().slopeOut = json[i][3].get<float>();
    }
    if (i && keys[i].time <= keys[i - 1].time) return at.Wrong("times must rise");
  }
  for (size_t i = 0; i < keys.size(); ++i) {
    // A lone key would divide by zero below, so its slopes stay 0.
    if (!free[i] || keys.size() == 1) continue;
    // An end key stands in for its missing neighbour. For [0, 0], [1, 2], [3, 3] the slopes become
    // 2, 1 and 0.5.
    const auto &before = keys[i ? i - 1 : 0], &after = keys[std::min(i + 1, keys.size() - 1)];
    keys[i].slopeIn = keys[i].slopeOut = (after.value - before.value) / (after.time - before.time);
  }
  value = Curve(std::move(keys));
}

// Writes all four numbers, so slopes worked out by Read are explicit ones when the curve is read
// again.
void Write(const Curve& value, Json& to) {
  to = Json::array();
  for (const auto& key : value.Keys()) to.push_back({key.time, key.value, key.slopeIn, key.slopeOut});
}

Colour Gradient::At(float time) const {
  if (_keys.empty()) return Colour::White();
  if (time <= _keys.front().time) return _keys.front().colour;
  if (time >= _keys.back().time) return _keys.back().colour;
  const auto next = std::ranges::upper_bound(_keys, time, {}, &Key::time);
  const Key &from = *(next - 1), &to = *next;
  return Mix(from.colour, to.colour, (time - from.time) / (to.time - from.time));
}

void Read(Gradient& value, const Reader& from) {
  const Json& json = from.json();
  // Unlike a curve, a gradient may have an empty list; At then gives white.
  if (!json.is_array()) return from.Expected("a list of [time, colour]");
  std::vector<Gradient::Key> keys;
  for (size_t i = 0; i < json.size(); ++i) {
    const Reader at = from.At(std::to_string(i), json[i]);
    if (!json[i].is_array() || json[i].size() != 2 || !json[i][0].is_number()) return at.Expected("[time, colour]");
    keys.push_back({json[i][0].get<float>(), {}});
    Read(keys.back().colour, at.At("1", json[i][1]));
    if (i && keys[i].time <= keys[i - 1].time) return at.Wrong("times must rise");
  }
  value = Gradient(std::move(keys));
}

void Write(const Gradient& value, Json& to) {
  to = Json::array();
  for (const auto& key : value.Keys()) {
    Json colour;
    Write(key.colour, colour);
    to.push_back({key.time, colour});
  }
}

}  // namespace engine
