// The previews of the skins.
uniform bool PALETTE_ON;
uniform sampler2D _PaletteTex;

vec4 Shade(vec4 pixel) { return PALETTE_ON ? vec4(Recoloured(_PaletteTex), pixel.a) : pixel; }
