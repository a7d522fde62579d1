#pragma once
#include "enemies/framework/WalkingEnemy.h"

// A walker whose controller, stick, collisions, gravity and tree EnablePhysics switches together. Its template must
// have the controller disabled: enabling it is what starts the tree.
class HeavyWalker : public WalkingEnemy {
  COMPONENT(HeavyWalker, WalkingEnemy)
  void EnablePhysics(bool enable) override { EnablePhysicsAndCollisions(enable); }
  void SetPositionAtStart() override;
  void SetMovementSpeed(float newSpeed);
  bool IsVisible() const { return IsVisibleFrom(SpriteRenderer); }
  void EnableDamageArea();
  void DisableDamageArea();

 protected:
  // Called once a frame, before the landing. Here: on while the player is within ActivationRange. Some kinds stay on.
  virtual void SwitchPhysics();
  void OnEnable() override { Landing = false; }
  void OnUpdate() override;
};
