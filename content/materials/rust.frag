// Rust that falls off: bare iron shows as _Multiply sinks from 1 to 0.3.
uniform float _Multiply;

vec4 Shade(vec4 pixel) {
  vec3 iron = Brightness(pixel.rgb) * vec3(1.25, 1.4, 1.45);
  return vec4(mix(iron, pixel.rgb, (_Multiply - 0.3) / 0.7), pixel.a);
}
