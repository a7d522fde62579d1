#include "audio/AudioTool.h"

// An AudioTool that adds nothing but a field for levels to state.
class BackgroundEmitter : public AudioTool {
  COMPONENT(BackgroundEmitter, AudioTool)
  float transitionDistance = 0;  // authored; nothing reads it
};

DESCRIBE(BackgroundEmitter, FIELDS(transitionDistance))
