// Towards one colour.
uniform float _Amount;
uniform vec4 _Color;

vec4 Shade(vec4 pixel) { return vec4(mix(pixel.rgb, _Color.rgb, _Amount), pixel.a); }
