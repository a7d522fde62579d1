/*
 * Mixes and multiplies colours by channel and turns them from and to JSON. Read takes hex text by
 * way of ParseColour or an array of numbers; Write gives an array of four, so a colour read as
 * text comes out as numbers.
 */
#include "engine/math/Colour.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <nlohmann/json.hpp>

namespace engine {

Colour Mix(const Colour& from, const Colour& to, float share) {
  share = std::clamp(share, 0.f, 1.f);
  const auto mix = [share](float one, float other) { return one + (other - one) * share; };
  return {mix(from.r, to.r), mix(from.g, to.g), mix(from.b, to.b), mix(from.a, to.a)};
}

Colour operator*(const Colour& one, const Colour& other) {
  return {one.r * other.r, one.g * other.g, one.b * other.b, one.a * other.a};
}

bool ParseColour(std::string_view text, Colour& colour) {
  if ((text.size() != 7 && text.size() != 9) || text[0] != '#') return false;
  float* const parts[] = {&colour.r, &colour.g, &colour.b, &colour.a};
  // Digits go here first, so a bad one further on leaves the caller's colour untouched. Alpha
  // starts at 1, which stays for the short form.
  Colour parsed;
  float* const into[] = {&parsed.r, &parsed.g, &parsed.b, &parsed.a};
  for (size_t i = 1; i < text.size(); i += 2) {
    int value = 0;
    for (const char digit : text.substr(i, 2)) {
      const bool number = digit >= '0' && digit <= '9';
      // Sets the bit that turns capitals into small letters. For "F8", 15 × 16 + 8 gives 248,
      // stored as about 0.973.
      const char letter = char(digit | 0x20);
      if (!number && (letter < 'a' || letter > 'f')) return false;
      value = value * 16 + (number ? digit - '0' : letter - 'a' + 10);
    }
    *into[i / 2] = float(value) / 255;
  }
  for (int i = 0; i < 4; ++i) *parts[i] = *into[i];
  return true;
}

void Read(Colour& value, const Reader& from) {
  const Json& json = from.json();
  if (json.is_string()) {
    if (!ParseColour(json.get_ref<const std::string&>(), value)) from.Expected("\"#rrggbb\" or \"#rrggbbaa\"");
    return;
  }
  const auto number = [](const Json& part) { return part.is_number(); };
  if (!json.is_array() || json.size() < 3 || json.size() > 4 || !std::all_of(json.begin(), json.end(), number))
    return from.Expected("a colour");
  // Numbers are taken as they are, without clamping to 0..1.
  value = {json[0].get<float>(), json[1].get<float>(), json[2].get<float>(),
           json.size() > 3 ? json[3].get<float>() : 1};
}

void Write(const Colour& value, Json& to) { to = Json::array({value.r, value.g, value.b, value.a}); }

}  // namespace engine
