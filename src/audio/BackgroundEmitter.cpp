#include "audio/AudioTool.h"

// An AudioTool that adds nothing but a field for levels to state. Unused so far.
class BackgroundEmitter : public AudioTool {
  COMPONENT(BackgroundEmitter, AudioTool)
  float transitionDistance = 0;  // authored; unused so far
};

DESCRIBE(BackgroundEmitter, FIELDS(transitionDistance))
