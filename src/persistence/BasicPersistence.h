#pragma once
#include "core/PersistentInterface.h"

// What is saved of level objects that are either set off or not.
struct BasicPersistence : PersistentData {
  DESCRIBED(BasicPersistence, PersistentData)
  bool triggered = false;
};
