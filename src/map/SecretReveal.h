#pragma once
#include <string>

#include "engine/classes/Describe.h"

// A field of a breakable wall: which secret of the world map is revealed when it breaks.
struct SecretReveal {
  RECORD(SecretReveal)
  bool RevealSecret = false;
  std::string MapId, SecretId;
  bool UseMapIdInsteadOfCurrentMap = false;

  void Reveal() const;
};
