// Characters and things that get hurt, change sides or wear other colours.
uniform bool COLOR_LERP_ON;  // towards one colour
uniform float _LerpAmount;
uniform vec4 _LerpColor;

uniform bool COLORIZE_ON;  // in tones of one colour
uniform float _ColorizeStrength;
uniform vec4 _ColorizeColor;
uniform vec4 _ColorizeMultColor;

uniform bool DAMAGE_EFFECT_ON;  // two flickering colours
uniform vec4 _DamageEffectColor;
uniform vec4 _DamageEffectHighlight;
uniform float _DamageEffectTimescale;

uniform bool PALETTE_ON;  // in the colours of a skin
uniform sampler2D _PaletteTex;

vec4 Shade(vec4 pixel) {
  if (PALETTE_ON) pixel.rgb = Recoloured(_PaletteTex);
  // Light from above falls on the upper edge of each limb, so that a dark cloak stands out before a dark wall. A pixel of
  // the picture is two of the target.
  if (texture(_MainTex, uv + 2.0 * dFdy(uv)).a < 0.5 && Brightness(pixel.rgb) < 0.3) pixel.rgb += vec3(0.37, 0.36, 0.42);
  float brightness = Brightness(pixel.rgb);
  if (COLORIZE_ON) {
    vec3 tone = _ColorizeColor.rgb * (0.25 + 1.5 * brightness) * _ColorizeMultColor.rgb;
    pixel.rgb = mix(pixel.rgb, tone, _ColorizeStrength);
  }
  if (COLOR_LERP_ON) pixel.rgb = mix(pixel.rgb, _LerpColor.rgb, _LerpAmount);
  if (DAMAGE_EFFECT_ON) {
    float flicker = 0.25 * sin(_Time * _DamageEffectTimescale);
    pixel.rgb = mix(_DamageEffectColor.rgb, _DamageEffectHighlight.rgb, smoothstep(0.15, 0.5, brightness + flicker));
  }
  return pixel;
}
