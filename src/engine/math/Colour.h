/*
 * Holds a colour as four floats, with the functions that mix, multiply, parse and store it.
 * Nothing here clamps the channels, and the default is opaque white, which leaves the other colour
 * as it is in a product.
 */
#pragma once
#include <glm/vec4.hpp>

#include "engine/classes/Reader.h"

namespace engine {

// Red, green, blue and alpha from 0 to 1. In files "#rrggbb", "#rrggbbaa" or [r, g, b, a].
struct Colour {
  float r = 1, g = 1, b = 1, a = 1;

  constexpr Colour() = default;
  constexpr Colour(float red, float green, float blue, float alpha = 1) : r(red), g(green), b(blue), a(alpha) {}
  constexpr Colour WithAlpha(float alpha) const { return {r, g, b, alpha}; }
  bool operator==(const Colour&) const = default;

  static constexpr Colour White() { return {1, 1, 1, 1}; }
  static constexpr Colour Black() { return {0, 0, 0, 1}; }
  static constexpr Colour Clear() { return {0, 0, 0, 0}; }
  static constexpr Colour Red() { return {1, 0, 0, 1}; }
};

Colour Mix(const Colour& from, const Colour& to, float share);
Colour operator*(const Colour& one, const Colour& other);
// False for malformed text, which leaves the colour unchanged.
bool ParseColour(std::string_view text, Colour& colour);

void Read(Colour& value, const Reader& from);
void Write(const Colour& value, Json& to);

}  // namespace engine
