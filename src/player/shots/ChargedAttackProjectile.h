#pragma once
#include "player/shots/PlayerShot.h"

class MotionLerper;

// The wave of a charged attack with CHARGED_3. Its MotionLerper carries it along the ground until it meets an enemy or
// a wall.
class ChargedAttackProjectile : public PlayerShot {
  COMPONENT(ChargedAttackProjectile, PlayerShot)
  // Authored.
  engine::LayerMask EnemyLayer, BlockLayer;
  std::string HitSound;

  void Dispose() { Destroy(); }

 protected:
  void OnAwake() override;
  void Launch() override;

 private:
  Hit GetHit() const;
  void AttackAreaOnEnter(ICollisionEmitter& area, const Collider2DParam& other);
  void Impact();
  void OnLerpStop();

  engine::Ref<::MotionLerper> MotionLerper;
  Hit _chargedAttackHit;
  bool _hasImpact = false;
};

// Returns the wave to its pool when the state ends.
class ChargedAttackProjectileVanishBehaviour : public engine::StateBehaviour {
  DESCRIBED(ChargedAttackProjectileVanishBehaviour, engine::StateBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo& state) override;
};
