#pragma once
#include "projectiles/Projectile.h"

class EntityMotionChecker;
class ProjectileWeapon;

// Falls under its own gravity and bounces off floors and walls. It has no time to live: it ends when its wall bounces
// or its impulse are used up. Turn useOrientation on, so that the motion checker looks the way it flies.
class BouncingProjectile : public StraightProjectile {
  COMPONENT(BouncingProjectile, StraightProjectile)
  // Authored.
  float yImpulse = 10;  // units a second, upward, that a floor gives it
  float gravity = 9.8f;
  bool loseImpulseAfterBounce = false;
  int hits = 5;  // wall bounces
  engine::Ref<EntityMotionChecker> motionChecker;
  std::string BounceFxSound;
  engine::Ref<engine::Object> splashOnBounce;  // template of the effect on floors
  float instantiationCooldown = 0.3f;          // seconds between two splashes

  using StraightProjectile::Init;
  void Init(const glm::vec3& direction, float speed) override;
  void Deactivate();
  bool CanInstanceOnBounce() const { return instantiationCounter <= 0; }

 protected:
  void OnAwake() override;
  void OnEnable() override;
  void OnStart() override;
  void OnUpdate() override;

 private:
  static constexpr float kImpulseKept = 0.95f, kWeakestImpulse = 2;
  static constexpr int kSplashes = 5;

  void BounceOffFloor();
  void BounceOffWall();
  void TurnSprite();

  engine::Ref<ProjectileWeapon> projectileWeapon;
  float instantiationCounter = -1;  // seconds until the next splash
  float currentYImpulse = 0;
  int currentHits = 0;
};
