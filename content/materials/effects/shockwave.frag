// A ring that runs outwards and bends what is behind it.
uniform float _CenterX;  // 0 at the left of the screen, 1 at the right
uniform float _CenterY;
uniform float _Radius;  // a share of the screen's height; below 0 there is none

vec4 Shade(vec4 pixel) {
  const float kWidth = 0.07;
  vec2 stretch = vec2(_TargetSize.x / _TargetSize.y, 1.0);
  vec2 away = (targetUv - vec2(_CenterX, _CenterY)) * stretch;
  float reach = length(away), ring = (reach - _Radius) / kWidth;
  if (_Radius <= 0.0 || abs(ring) >= 1.0) return pixel;
  float push = cos(ring * 1.5708) * sin(ring * 3.1416) * 0.02 / (1.0 + _Radius * 1.5);
  vec2 aside = away / max(reach, 0.001) * push / stretch;
  vec4 bent = Picture(uv - aside);
  // Its crest is thin. Were all of the ring as light, one wave after another would make the picture flicker.
  float swell = cos(ring * 1.5708), crest = pow(swell, 24.0);
  return vec4(bent.rgb * (1.0 + 0.1 * swell + 0.45 * crest), pixel.a);
}
