#pragma once
#include "engine/scene/Component.h"
#include "entities/combat/Hit.h"

class Enemy;

// The finishing move that a stunned enemy offers: what others ask of it. A blow ends it, and the enemy.
class Execution : public engine::Component, public IDamageable {
 public:
  engine::Ref<Enemy> ExecutedEntity;
  float SafeTimeThreshold = 0.5f;  // for so long it takes no blow
};
