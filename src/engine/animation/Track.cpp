/*
 * Keeps the list of kinds that clips can animate, and the curves that give a value for a moment.
 * Keys come in order of time, from a file or through Add. Finish then works out their slopes once,
 * and At only finds the two keys around a time and blends them. Until Finish is called with
 * smooth, values jump from key to key.
 */
#include "engine/animation/Track.h"

#include <algorithm>
#include <nlohmann/json.hpp>

namespace engine {

// ---- kinds

static std::vector<const TrackKind*>& Kinds() {
  // Made at the first call and never destroyed, so kinds that are static objects of other files
  // can register in whatever order those files are initialised.
  static auto& kinds = *new std::vector<const TrackKind*>;
  return kinds;
}

void TrackKind::Add(const TrackKind& kind) { Kinds().push_back(&kind); }

std::vector<const TrackKind*> TrackKind::Named(std::string_view name) {
  std::vector<const TrackKind*> found;
  std::ranges::copy_if(Kinds(), std::back_inserter(found), [&](const TrackKind* kind) { return kind->name == name; });
  return found;
}

// ---- keys

bool TimeRises(const Reader& at, float time, float last, float seconds) {
  // Equal times pass, which lets a value jump: At takes the later of two keys at one moment.
  if (time >= last && time >= 0 && time <= seconds) return true;
  at.Wrong("times must rise and end with the clip");
  return false;
}

Keys::Keys(const Reader& from, float seconds, const std::function<void(TrackValue&, const Reader&)>& read) {
  const Json& json = from.json();
  const auto add = [&](float time, const Reader& at) {
    TrackValue value;
    read(value, at);
    Add(time, value);
  };
  // Only an array that begins with an array is a list of keys: [0, 0.02] is one value, kept as a
  // single key at 0.
  if (!json.is_array() || json.empty() || !json[0].is_array()) {
    add(0, from);
    return;
  }
  size_t index = 0;
  for (const Json& key : json) {
    const Reader at = from.At(index++, key);
    if (!key.is_array() || key.size() != 2 || !key[0].is_number())
      at.Expected("[time, value]");
    else if (const auto time = key[0].get<float>(); TimeRises(at, time, Empty() ? 0 : _times.back(), seconds))
      add(time, at.At(1, key[1]));
  }
}

void Keys::Add(float time, const TrackValue& value) {
  _times.push_back(time);
  _keys.push_back({value, {}});
}

void Keys::Finish(bool smooth, bool loops) {
  _smooth = smooth;
  const size_t count = _keys.size();
  if (!smooth || count < 2) return;
  const auto slope = [&](size_t from, size_t to, int i) {
    return (_keys[to].value.numbers[i] - _keys[from].value.numbers[i]) / (_times[to] - _times[from]);
  };
  // Across the seam, the first and last key get the same slope, from the last span and the first
  // one. With only two equal keys there is no movement to smooth.
  const bool seam = loops && count > 2 && std::ranges::equal(_keys[0].value.numbers, _keys[count - 1].value.numbers);
  for (size_t key = 0; key < count; ++key) {
    const bool end = key == 0 || key == count - 1;
    if (end && !seam) continue;
    for (int i = 0; i < 4; ++i) {
      const float before = end ? slope(count - 2, count - 1, i) : slope(key - 1, key, i);
      const float after = end ? slope(0, 1, i) : slope(key, key + 1, i);
      if (before * after <= 0) continue;  // a local extreme keeps slope 0
      // Slopes of 1 before and 4 after give min(2, 8, 2.5) = 2. Staying within twice the flatter
      // side keeps the curve from overshooting its keys.
      const float steepest = std::min({2 * std::abs(before), 2 * std::abs(after), std::abs(before + after) / 2});
      _keys[key].slopes[i] = std::copysign(steepest, before);
    }
  }
}

void Keys::At(float time, TrackValue& value) const {
  size_t next = 0;
  while (next < _times.size() && _times[next] <= time) ++next;
  // Needs at least one key. Before the first key its value holds, and after the last key that
  // one's.
  const Key& from = _keys[next ? next - 1 : 0];
  if (!next || next == _times.size() || !_smooth) {
    value = from.value;
    return;
  }
  const Key& to = _keys[next];
  // The span is above 0, since the loop has passed every key up to this time, including those with
  // equal times.
  const float span = _times[next] - _times[next - 1], share = (time - _times[next - 1]) / span;
  float numbers[4];  // of its own, so that the compiler computes all four at once
  for (int i = 0; i < 4; ++i) {
    const float difference = to.value.numbers[i] - from.value.numbers[i];
    const float out = span * from.slopes[i], in = span * to.slopes[i];
    // A cubic that meets both keys with their slopes. From 0 to 8 with slopes 0, a share of 0.25
    // gives 1.25, where a straight line would give 2.
    numbers[i] = from.value.numbers[i] +
                 share * (out + share * (3 * difference - 2 * out - in + share * (out + in - 2 * difference)));
  }
  std::ranges::copy(numbers, value.numbers);
}

}  // namespace engine
