#pragma once
#include "enemies/framework/WalkingEnemy.h"

// A walker whose controller, stick, collisions, gravity and tree are switched together. They are on while the player
// is within ActivationRange. Its template must have the controller disabled: enabling it is what starts the tree.
class HeavyWalker : public WalkingEnemy {
  COMPONENT(HeavyWalker, WalkingEnemy)
  void EnablePhysics(bool enable) override { EnablePhysicsAndCollisions(enable); }
  void SetPositionAtStart() override;
  void SetMovementSpeed(float newSpeed);
  bool IsVisible() const { return IsVisibleFrom(SpriteRenderer); }
  void EnableDamageArea();
  void DisableDamageArea();

 protected:
  virtual void SwitchPhysics();  // once a frame, before the landing
  void OnEnable() override { Landing = false; }
  void OnUpdate() override;
};
