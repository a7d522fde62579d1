// Takes colour away, or gives the picture another mood.
uniform float _Saturation;  // 0 is grey, 1 as it was
uniform float _Contrast;    // 1 as it was
uniform vec4 _Shadows;      // dark parts lean to this colour by its alpha
uniform vec4 _Lights;       // bright ones to this

vec4 Shade(vec4 pixel) {
  float brightness = Brightness(pixel.rgb);
  vec3 colour = mix(vec3(brightness), pixel.rgb, _Saturation);
  colour = (colour - 0.25) * _Contrast + 0.25;
  vec3 shadows = colour + _Shadows.rgb * (1.0 - brightness) * 0.25;
  vec3 lights = colour * _Lights.rgb * 1.4;
  colour = mix(colour, shadows, _Shadows.a * (1.0 - brightness));
  colour = mix(colour, lights, _Lights.a * brightness);
  return vec4(max(colour, 0.0), pixel.a);
}
