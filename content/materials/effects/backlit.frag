// Only outlines remain, in front of a glow that rises from the ground.
uniform vec4 _Color;

vec4 Shade(vec4 pixel) {
  float light = smoothstep(0.0, 0.5, Brightness(pixel.rgb));
  vec3 glow = _Color.rgb * (0.35 + 0.65 * (1.0 - view.y));
  return vec4(glow * light * 1.3, pixel.a);
}
