// A light that flickers like a flame. Each has its own offset, or all would flicker alike.
uniform float _NoiseOffset;  // from 0 to 1

vec4 Shade(vec4 pixel) {
  float time = _Time + 100.0 * _NoiseOffset;
  float flicker = sin(time * 7.3) + sin(time * 11.9) + sin(time * 19.1);
  pixel.a *= 0.88 + 0.04 * flicker;
  return pixel;
}
