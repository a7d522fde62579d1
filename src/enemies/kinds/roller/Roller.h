#pragma once
#include "enemies/attacks/ProjectileAttacks.h"
#include "enemies/kinds/roller/RollingEnemy.h"

// A cooper who lives in his cask. He blows nails at the player, and rolls away from him. Nothing hurts him meanwhile.
class Roller : public RollingEnemy {
  COMPONENT(Roller, RollingEnemy)
 protected:
  void ContactEnter(engine::Collider& other) override;  // spikes kill him
  engine::LayerMask ContactLayers() const override { return engine::LayerMask::Named("Trap"); }
};

class RollerBehaviour : public RollingBehaviour {
  COMPONENT(RollerBehaviour, RollingBehaviour)
  // Authored, in units.
  float ShotDistance = 0;  // he rolls on while the player is this near
  float tunnelDetectorYOffset = 1, tunnelDetectorRaySeparation = 0.25f;

  bool IsEscaping = false;
  bool IsCharginAttack = false;  // after an escape the shot clock runs even if he sees nobody
  bool IsShooting = false;       // until the nail has left; he escapes only then

  void Roll(float dir);
  void StopMovement() override;
  bool IsInTunnel() const;  // he never stops under a low ceiling

 protected:
  void OnUpdate() override;

 private:
  void Escape();
  void EndEscape();
  void RunShotClock();

  bool IsSetRandDir = false;
  float _rndDir = 1;  // of this escape
};

class RollerAttack : public EnemyAttack {
  COMPONENT(RollerAttack, EnemyAttack)
  engine::Ref<BossStraightProjectileAttack> launcher;  // authored; it shoots an AcceleratedProjectile

  void FireProjectile();

 protected:
  void OnStart() override;
};

class RollerAnimatorInjector : public RollingAnimatorInjector {
  COMPONENT(RollerAnimatorInjector, RollingAnimatorInjector)
  void LaunchProjectile();
};
