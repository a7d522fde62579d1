// Stands before every shader. A shader says what becomes of a pixel:
//
//   vec4 Shade(vec4 pixel) { return vec4(pixel.rgb * 0.5, pixel.a); }
//
// It is given the picture's pixel, tinted with the renderer's colour. Its keywords are uniforms of the kind bool.
precision highp float;
precision highp sampler2D;

uniform sampler2D _MainTex;  // the picture
uniform float _Time;         // seconds of the game
uniform float _RealTime;     // seconds that go on while the game stands still
uniform vec2 _TargetSize;    // of what is drawn into, in pixels
uniform vec2 _PictureSize;   // of the texture, in pixels

in vec2 uv;        // of this pixel in the texture, from 0, 0 at the lower left to 1, 1
in vec2 targetUv;  // of this pixel in what is drawn into, likewise
in vec4 tint;
out vec4 fragColour;

vec4 Unpremultiplied(vec4 pixel) { return pixel.a > 0.0 ? vec4(pixel.rgb / pixel.a, pixel.a) : vec4(0.0); }

// The picture at another texture coordinate.
vec4 Picture(vec2 at) { return Unpremultiplied(texture(_MainTex, at)); }

float Brightness(vec3 colour) { return dot(colour, vec3(0.299, 0.587, 0.114)); }

// Looks random, but is always the same for the same coordinate.
float Noise(vec2 at) { return fract(sin(dot(at, vec2(12.9898, 78.233))) * 43758.5453); }

// The pixel in the colours of a skin: it changes as the nearest colour of the palette's upper row does to the one below.
vec3 Recoloured(sampler2D palette) {
  vec3 own = Picture(uv).rgb, change = vec3(0.0);
  float nearest = 4.0;
  for (int i = 0; i < textureSize(palette, 0).x; ++i) {
    vec3 from = texelFetch(palette, ivec2(i, 1), 0).rgb;
    float far = dot(own - from, own - from);
    if (far < nearest) nearest = far, change = texelFetch(palette, ivec2(i, 0), 0).rgb - from;
  }
  return (own + change) * tint.rgb;
}

vec4 Shade(vec4 pixel);

void main() {
  vec4 pixel = Shade(Picture(uv) * tint);
  fragColour = vec4(pixel.rgb * pixel.a, pixel.a);
}
