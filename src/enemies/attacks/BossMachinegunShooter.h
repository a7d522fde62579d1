#pragma once
#include "core/PoolClaim.h"
#include "engine/animation/Animator.h"
#include "engine/math/Curve.h"

class BossStraightProjectileAttack;

// Fires bursts through a straight launcher. The gun's clip calls OnMachinegunRevolution once for each turn of the
// barrel, so the animator's speed sets the rate of fire.
class BossMachinegunShooter : public engine::Component {
  COMPONENT(BossMachinegunShooter, engine::Component)
  // Authored: the gun.
  engine::Ref<BossStraightProjectileAttack> projectileAttack;  // its template is an AcceleratedProjectile
  engine::Ref<engine::Animator> machinegunAnimator;            // has the flag "FIRE"
  engine::Ref<engine::Object> muzzleFlashEffect;

  // Authored: a burst.
  float maxDuration = 7;              // seconds
  engine::Curve fireRateChangeCurve;  // from 0 to 1 over the burst; drives the animator's speed and the scatter
  float minAnimSpeed = 1, maxAnimSpeed = 3;
  float dispersionAtMaxSpeed = 1;  // units by which a shot may miss
  bool useVerticalDispersion = false;

  // Authored: where deflected shots fly.
  bool useBounceBackData = false;
  engine::Ref<engine::Object> bouncebackOwner;
  glm::vec2 bouncebackOffset{0};

  void StartAttack(engine::Object* target);
  void StopMachinegun();
  void OnMachinegunRevolution();
  void Shoot(float dispersion, bool verticalDispersion);

 protected:
  void Begin() override;

 private:
  static constexpr glm::vec2 kAimOffset{0, 1.4f};  // from the target's position
  static constexpr float kShotAcceleration = 10;   // units a second, each second
  static constexpr int kBouncebackDamage = 4;
  static constexpr engine::AnimatorId kFire = "FIRE";

  engine::Sequence Burst();

  float _currentDisp = 0;
  engine::Ref<engine::Object> _currentTarget;
  PoolClaim _flashes;
};
