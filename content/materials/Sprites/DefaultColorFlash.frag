// For a moment a thing shows nothing but one colour.
uniform float _FlashAmount;
uniform vec4 _FlashColor;

vec4 Shade(vec4 pixel) { return vec4(mix(pixel.rgb, _FlashColor.rgb, _FlashAmount), pixel.a); }
