vec4 Shade(vec4 pixel) { return pixel; }
