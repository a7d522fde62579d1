// Only outlines remain, in front of a glow that rises from the ground.
uniform vec4 _Color;

vec4 Shade(vec4 pixel) {
  float light = smoothstep(0.38, 0.62, Brightness(pixel.rgb));
  vec3 glow = _Color.rgb * (0.45 + 0.75 * (1.0 - targetUv.y));
  return vec4(mix(_Color.rgb * 0.03, glow, light), pixel.a);
}
