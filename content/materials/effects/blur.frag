// Out of focus.
uniform float _Radius;  // in pixels

vec4 Shade(vec4 pixel) {
  vec3 sum = pixel.rgb;
  float weight = 1.0;
  for (int ring = 1; ring <= 3; ++ring)
    for (int i = 0; i < 8; ++i) {
      float angle = (float(i) + 0.5 * float(ring)) * 0.7854;
      vec2 aside = vec2(cos(angle), sin(angle)) * _Radius * float(ring) / 3.0;
      float share = exp(-float(ring * ring) / 4.5);
      sum += Picture(uv + aside / _PictureSize).rgb * share;
      weight += share;
    }
  return vec4(sum / weight, pixel.a);
}
