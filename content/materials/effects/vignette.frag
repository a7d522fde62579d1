// Darkness closes in from the corners.
uniform float _Amount;    // 1 is black
uniform float _Softness;  // how far it reaches in
uniform vec4 _Color;

vec4 Shade(vec4 pixel) {
  vec2 centred = (targetUv - 0.5) * vec2(_TargetSize.x / _TargetSize.y, 1.0) * 1.1;
  float dark = smoothstep(0.9 - _Softness, 1.15, length(centred)) * _Amount;
  return vec4(mix(pixel.rgb, _Color.rgb, dark), pixel.a);
}
