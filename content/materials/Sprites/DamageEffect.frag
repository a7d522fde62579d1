// Two flickering colours. Its materials mostly lend them to characters: see MasterShaderEffects.
uniform vec4 _Color;
uniform vec4 _Highlight;
uniform float _TimeScale;

vec4 Shade(vec4 pixel) {
  float flicker = 0.25 * sin(_Time * _TimeScale);
  return vec4(mix(_Color.rgb, _Highlight.rgb, smoothstep(0.15, 0.5, Brightness(pixel.rgb) + flicker)), pixel.a);
}
