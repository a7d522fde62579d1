#pragma once
#include "core/Trait.h"
#include "engine/math/Curve.h"
#include "engine/tween/Tween.h"
#include "entities/combat/Hit.h"

class Enemy;
class EntityMotionChecker;

// Slides its owner along the floor, when a blow pushes it back or its behaviour asks for it; never through a wall nor
// over an edge.
class EntityDisplacement : public Trait {
  COMPONENT(EntityDisplacement, Trait)
  // Authored, for pushes by a blow.
  bool OnHitDisplacement = true;
  float DisplacementByForce = 0;   // units for each unit of its force
  glm::vec2 DistanceFactor{0, 0};  // the attacker's distances for a full push (x) and for none (y)
  float DisplacementTime = 0;
  engine::Curve DisplacementEase = engine::Curve::Linear();

  engine::Ref<EntityMotionChecker> MotionChecker;

  void Move(const Hit& hit);
  void Move(float horDisplacement, float timeLapse, engine::Ease ease);
  float ClampHorizontalDisplacement(glm::vec2 entityPosition, float distance) const;
  float GetHorizontalDisplacement(const Hit& hit) const;
  float GetDisplacementByDistance(glm::vec2 a, glm::vec2 b) const;

 protected:
  void OnAwake() override;
  void OnStart() override;
  void OnUpdate() override;

 private:
  void OnDamaged();
  float Goal(float displacement) const;  // the owner's x after it

  engine::Ref<Enemy> _enemy;    // the owner, if it is one
  engine::Tween _push, _slide;  // by a blow, and by request
};
