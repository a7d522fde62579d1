#pragma once
#include "core/PoolClaim.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "engine/picture/SpriteRenderer.h"
#include "world/Actionables.h"

class CollisionSensor;

// Base of AshPlatform and FaithPlatform: a platform whose collider is on only while it is shown.
class AppearingPlatform : public engine::Component, public PlainActionable {
  COMPONENT(AppearingPlatform, engine::Component)
  // Authored.
  bool firstPlatform = false;                       // the head of a path
  std::vector<engine::Ref<engine::Object>> target;  // the platforms that follow it
  std::string appearSound, disappearSound;          // heard only while it is on screen
  engine::Ref<engine::SpriteRenderer> spriteRenderer;
  engine::Ref<CollisionSensor> collisionSensor;
  engine::Ref<engine::Collider> collision;
  engine::Ref<engine::Animator> animator;             // has the flag "ENABLED"
  engine::Ref<engine::Object> nextPlatformParticles;  // a template; flies to the next platform

  bool showing = false;

  virtual void ShowAction() { SetShown(true); }
  virtual void HideAction() { SetShown(false); }
  void EffectToNextPlatform(const AppearingPlatform& p);

 protected:
  void Wake() override;
  void Begin() override { _particles.Claim(nextPlatformParticles, int(target.size())); }
  void SetShown(bool shown);

 private:
  PoolClaim _particles;
};
