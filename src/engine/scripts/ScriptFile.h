#pragma once
#include "engine/content/Assets.h"

namespace engine {

// What a file in content/scripts says, shared by all who run it.
class ScriptFile : public Asset {
  DESCRIBED(ScriptFile, Asset)
};

}  // namespace engine
