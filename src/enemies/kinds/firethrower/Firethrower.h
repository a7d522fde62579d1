#pragma once
#include "engine/scene/Component.h"

// Marks the flame of a fire-thrower. It does nothing itself.
class FirethrowerAttackBehaviour : public engine::Component {
  COMPONENT(FirethrowerAttackBehaviour, engine::Component)
};
