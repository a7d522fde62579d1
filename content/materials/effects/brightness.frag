// The brightness of the options. Black and white stay as they are.
uniform float _Gamma;  // 1 as it was, less is brighter

vec4 Shade(vec4 pixel) { return vec4(pow(max(pixel.rgb, 0.0), vec3(_Gamma)), pixel.a); }
