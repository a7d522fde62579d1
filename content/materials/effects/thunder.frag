// A flash of lightning turns the picture inside out: bright things stand dark against the light.
uniform vec4 _Color;

vec4 Shade(vec4 pixel) {
  float light = smoothstep(0.02, 0.35, Brightness(pixel.rgb));
  return vec4(mix(_Color.rgb, vec3(0.02, 0.02, 0.05), light), pixel.a);
}
