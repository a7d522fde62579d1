// A flash of lightning: the sky and all that is lit turn pale, and what is dark stands out against them.
uniform vec4 _Color;

vec4 Shade(vec4 pixel) {
  const float kStrength = 0.7;
  float light = smoothstep(0.03, 0.5, Brightness(pixel.rgb));
  vec3 lit = mix(vec3(0.03, 0.04, 0.1), _Color.rgb, light);
  return vec4(mix(pixel.rgb, lit, kStrength), pixel.a);
}
