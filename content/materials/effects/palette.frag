// Leaves a picture no more than a few colours.
uniform vec4 _ColorPalette[32];
uniform float _PaletteSize;  // how many of them count
uniform bool DITHERING;      // mixes the two nearest ones, pixel by pixel

vec4 Shade(vec4 pixel) {
  vec3 nearest = pixel.rgb, second = pixel.rgb;
  float best = 100.0, next = 100.0;
  for (int i = 0; i < 32; ++i) {
    if (float(i) >= _PaletteSize) break;
    vec3 colour = _ColorPalette[i].rgb;
    float apart = distance(colour, pixel.rgb);
    if (apart < best) {
      next = best, second = nearest;
      best = apart, nearest = colour;
    } else if (apart < next) {
      next = apart, second = colour;
    }
  }
  if (DITHERING && next < 100.0) {
    ivec2 at = ivec2(targetUv * _TargetSize) % 2;
    float threshold = (float((at.x ^ at.y) * 2 + at.y) + 0.5) / 4.0;
    if (best / (best + next + 0.0001) > threshold) nearest = second;
  }
  return vec4(nearest, pixel.a);
}
