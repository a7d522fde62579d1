// Outlines in front of a glow that rises from the ground. What stands farther away is lighter, as in haze, so that the
// black ones stand out from it.
uniform vec4 _Color;

vec4 Shade(vec4 pixel) {
  float light = Brightness(pixel.rgb);
  float haze = 0.3 * smoothstep(0.13, 0.19, light) + 0.7 * smoothstep(0.38, 0.62, light);
  vec3 glow = _Color.rgb * (0.45 + 0.75 * (1.0 - targetUv.y));
  return vec4(mix(_Color.rgb * 0.03, glow, haze), pixel.a);
}
