#pragma once
#include "engine/scene/Component.h"

// Marks sloping ground. Above it a falling player's collider keeps its normal width.
SUBCLASS(Slope, engine::Component)
