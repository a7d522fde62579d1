#pragma once
#include "core/PoolClaim.h"
#include "enemies/framework/FloatingGhost.h"

class RootMotionDriver;

// A dead ringer in his shroud. One variant hovers over the player and rams him; the other keeps away and shoots.
class BellGhost : public FloatingGhost {
  COMPONENT(BellGhost, FloatingGhost)
 protected:
  void React(const Hit& hit) override;
  void ShowDeath(const Hit& hit) override;
};

SUBCLASS(BellGhostAttack, FloatingGhostAttack)
SUBCLASS(BellGhostWeapon, EnemyWeapon)

// The shot of the BULLET variant, aimed at the player's head.
class BellGhostVariantAttack : public EnemyAttack {
  COMPONENT(BellGhostVariantAttack, EnemyAttack)
  static constexpr int MAX_PROJECTILES_POOLED = 2;

  // Authored.
  engine::Ref<engine::Object> bulletSpawnPoint;  // has a RootMotionDriver
  engine::Ref<Entity> owner;
  engine::Ref<engine::Object> projectilePrefab;  // a template with a TargetedProjectile
  float projectileSpeed = 0;                     // units a second

  engine::Ref<engine::Object> target;

  using EnemyAttack::CurrentWeaponAttack;
  void CurrentWeaponAttack() override;

 protected:
  void OnStart() override;

 private:
  engine::Ref<RootMotionDriver> rootMotion;
  PoolClaim _shots;
};

class BellGhostAnimatorInyector : public FloatingGhostAnimatorInyector {
  COMPONENT(BellGhostAnimatorInyector, FloatingGhostAnimatorInyector)
  void Hurt();
  bool IsTurning() const { return Host().Active() && OwnerEntity->Animator->IsName(_turnAroundAnim); }
  void OnTurning();

  // ---- for the clips
  void ShootAnimationEvent();
  void PlayFiringProjectile() { BodyAs<BellGhost>().Sounds().PlayShoot(); }

 protected:
  void OnAwake() override;

 private:
  static constexpr engine::AnimatorId _turnAroundAnim = "TurnAround";
};

// On the animator's object: takes the clips' events of the ram and the death.
class BellGhostAnimatorBridge : public engine::Component {
  COMPONENT(BellGhostAnimatorBridge, engine::Component)
  void PlayBrokenBell();
  void PlayChargeAttack() { _bellGhost->Sounds().ChargeAttack(); }
  void Ramming();

 protected:
  void Begin() override { _bellGhost = Host().GetAbove<BellGhost>(); }

 private:
  engine::Ref<BellGhost> _bellGhost;
};

class BellGhostAudio : public FloatingGhostAudio {
  COMPONENT(BellGhostAudio, FloatingGhostAudio)
  static constexpr const char *HurtEventKey = "BellGhostHurt", *AttackEventKey = "BellGhostAttack",
                              *AppearEventKey = "BellGhostAppearing", *BrokenBellEventKey = "BellGhostBrokenBell",
                              *DeathEventKey = "BellGhostDeath", *DissapearEventKey = "BellGhostDissapearing",
                              *FloatingEventKey = "BellGhostFloating", *ChargeEventKey = "BellGhostCharge",
                              *ShootEventKey = "GhostShoot", *VariantHurtKey = "GhostHurt";

  BellGhostAudio() { keys = {AppearEventKey, DissapearEventKey, AttackEventKey, ChargeEventKey, ShootEventKey}; }

  void PlayFloating();
  void Hurt() { PlayOnce(HurtEventKey); }
  void HurtVariant();
  void BrokenBell() { PlayOnce(BrokenBellEventKey); }
  void Death();
};

// ---- the states of its animation

class BellGhostIdleBehaviour : public FloatingGhostIdleBehaviour {
  DESCRIBED(BellGhostIdleBehaviour, FloatingGhostIdleBehaviour)
 protected:
  void OnHovering(FloatingGhost& ghost) override { static_cast<BellGhostAudio&>(ghost.Sounds()).PlayFloating(); }
};

SUBCLASS(BellGhostTurnAroundBehaviour, EnemyTurnBehaviour)

// For the shot: it faces the player again afterwards.
class BellGhostVariantBAttackBehaviour : public GenericEnemyAttackBehaviour {
  DESCRIBED(BellGhostVariantBAttackBehaviour, GenericEnemyAttackBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo& state) override;
};

class BellGhostHurtBehaviour : public FloatingGhostHurtBehaviour {
  DESCRIBED(BellGhostHurtBehaviour, FloatingGhostHurtBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo& state) override;
};

class BellGhostDeathBehaviour : public FloatingGhostDeathBehaviour {
  DESCRIBED(BellGhostDeathBehaviour, FloatingGhostDeathBehaviour)
 protected:
  void Remove(FloatingGhost& ghost) override { ghost.Root->Destroy(); }
};
