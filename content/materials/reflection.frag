// What a wet floor shows: it ripples, and fades with the depth.
uniform float _Ripple;  // how much it moves; 0 stands for the usual
uniform vec4 _Tint;

vec4 Shade(vec4 pixel) {
  float ripple = (_Ripple > 0.0 ? _Ripple : 1.0) / _TargetSize.x;
  float row = floor(targetUv.y * _TargetSize.y);
  float shift = sin(row * 0.9 + _Time * 2.0) + 0.6 * sin(row * 0.37 - _Time * 1.3);
  vec4 seen = Picture(vec2(uv.x + shift * ripple, uv.y));
  return vec4(seen.rgb * _Tint.rgb, tint.a);
}
