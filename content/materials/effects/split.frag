// Red and blue part, most at the edges.
uniform float _Amount;  // in pixels

vec4 Shade(vec4 pixel) {
  vec2 aside = (targetUv - 0.5) * 2.0 * _Amount / _PictureSize.x;
  return vec4(Picture(uv + aside).r, pixel.g, Picture(uv - aside).b, pixel.a);
}
