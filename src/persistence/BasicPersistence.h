#pragma once
#include "core/PersistentInterface.h"

// The saved record of a level object whose whole state is one flag.
struct BasicPersistence : PersistentData {
  DESCRIBED(BasicPersistence, PersistentData)
  bool triggered = false;
};
