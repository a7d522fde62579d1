// An old television: a bulging screen with lines, bleeding colours and dark corners.
uniform bool FLAT_ON;   // a screen without the bulge
uniform bool SHARP_ON;  // colours stay where they are

vec4 Shade(vec4 pixel) {
  vec2 centred = targetUv * 2.0 - 1.0;
  vec2 bulged = FLAT_ON ? centred : centred * (1.0 + 0.03 * centred.yx * centred.yx);
  vec2 at = bulged * 0.5 + 0.5;
  if (at != clamp(at, 0.0, 1.0)) return vec4(0.0, 0.0, 0.0, 1.0);

  vec2 bleed = vec2(SHARP_ON ? 0.0 : 0.8 / _PictureSize.x, 0.0);
  vec3 colour = vec3(Picture(at - bleed).r, Picture(at).g, Picture(at + bleed).b);
  float line = 0.5 + 0.5 * cos(at.y * _PictureSize.y * 2.0944);  // one in three rows
  float corner = 1.0 - 0.25 * dot(centred, centred) * 0.5;
  return vec4(colour * (1.12 - 0.3 * line) * corner, 1.0);
}
