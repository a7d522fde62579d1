#pragma once
#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"

// Base of plants that play their animation when they are touched.
class Vegetation : public engine::Component {
  COMPONENT(Vegetation, engine::Component)

 protected:
  virtual void Shaking(float timeShaking) = 0;

  engine::Ref<engine::Animator> plantAnimator;
  engine::Ref<engine::BoxCollider> plantCollider;
  bool isShaking = false;
};

// Sways for a while when the player walks through it.
class Bush : public Vegetation {
  COMPONENT(Bush, Vegetation)
  float timeShakingEntityPassing = 1;

 protected:
  void Wake() override;
  void Begin() override;
  void Tick() override;
  void ContactEnter(engine::Collider& other) override { Touch(other); }
  void ContactExit(engine::Collider& other) override { Touch(other); }

 private:
  void Shaking(float timeShaking) override;
  void Touch(const engine::Collider& other);

  float deltaPlayTime = 0;
};
