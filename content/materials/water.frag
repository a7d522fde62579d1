// Water that mirrors what the camera kept of the picture above its surface.
uniform vec4 _Tint;
uniform float _Depth;  // of the water, as a share of the picture's height

vec4 Shade(vec4 pixel) {
  float down = 1.0 - uv.y, row = floor(targetUv.y * _TargetSize.y);
  float shift = (sin(row * 0.9 + _Time * 2.0) + 0.6 * sin(row * 0.37 - _Time * 1.3)) * (0.5 + 2.0 * down) / _TargetSize.x;
  vec3 mirrored = Picture(vec2(clamp(targetUv.x + shift, 0.001, 0.999), down * _Depth + 0.002)).rgb * _Tint.rgb;
  return vec4(down < 0.012 ? _Tint.rgb : mirrored * (1.0 - 0.6 * down), 1.0);
}
