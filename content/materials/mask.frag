vec4 Shade(vec4 pixel) {
  if (pixel.a < 0.5) discard;
  return pixel;
}
