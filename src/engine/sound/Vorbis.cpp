// Compiles the stb_vorbis library; other files include only its declarations.
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wall"
#pragma GCC diagnostic ignored "-Wextra"
#pragma GCC diagnostic ignored "-Wpedantic"
#include <stb/stb_vorbis.h>
#pragma GCC diagnostic pop
