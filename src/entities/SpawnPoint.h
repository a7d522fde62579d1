#pragma once
#include "engine/scene/Component.h"

// Marks a position at which other components spawn objects.
SUBCLASS(SpawnPoint, engine::Component)
