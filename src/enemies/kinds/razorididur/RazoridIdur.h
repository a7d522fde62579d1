#pragma once
#include "core/PoolClaim.h"
#include "enemies/framework/FloatingGhost.h"

class RangedMine;

// What both husks share. A blade cuts one in two; anything else makes it crumble. Its body is only deactivated.
class RazoridIdur : public FloatingGhost {
  COMPONENT(RazoridIdur, FloatingGhost)
 protected:
  void React(const Hit& hit) override;
  void ShowDeath(const Hit& hit) override;
};

// The husk that dashes through the player with its shears. Its sprite is never flipped: it lies below the hurt box,
// which the behaviour mirrors.
class RazoridIdurMelee : public RazoridIdur {
  COMPONENT(RazoridIdurMelee, RazoridIdur)
  void SetOrientation(EntityOrientation orientation, bool = true, bool = false) override {
    Status.Orientation = orientation;
  }
};

// The husk that lays mines. Any hit kills it.
class RazoridIdurRanged : public RazoridIdur {
  COMPONENT(RazoridIdurRanged, RazoridIdur)
 protected:
  void OnUpdate() override;
  void TakeHit(const Hit& hit) override;
};

// ---- their attacks

// Its area is switched on by a dash, and off by the behaviour.
class RazoridIdurMeleeAttack : public FloatingGhostAttack {
  COMPONENT(RazoridIdurMeleeAttack, FloatingGhostAttack)
 protected:
  Hit WeaponHit() const override;
  void OnLerpStart() override;
  void OnLerpStop() override { SetContactDamage(ContactDamageAmount); }
};

SUBCLASS(RazoridIdurRangedAttack, FloatingGhostAttack)

class RazoridIdurRangedVariantAttack : public EnemyAttack {
  COMPONENT(RazoridIdurRangedVariantAttack, EnemyAttack)
  static constexpr int kPooledMines = 6;

  // Authored.
  engine::Ref<engine::Object> MinePrefab;                             // the behaviour sets it before each shot
  engine::Ref<engine::Object> LeftShootingPoint, RightShootingPoint;  // the second serves while the sprite is flipped

  RangedMine* Shoot();  // null if there is no mine to be had

 protected:
  void OnStart() override;

 private:
  PoolClaim _mines;
};

SUBCLASS(RazoridIdurMeleeWeapon, MeleeWeapon)
SUBCLASS(RazoridIdurRangedWeapon, EnemyWeapon)

// ---- their animator and sounds

// The end of a fade sets or clears the behaviour's IsAppear.
class RazoridIdurAnimatorInyector : public FloatingGhostAnimatorInyector {
  COMPONENT(RazoridIdurAnimatorInyector, FloatingGhostAnimatorInyector)
  RazoridIdurAnimatorInyector() { fadeEase = engine::Ease::InCirc; }

  void Appear(float time) override;
  void PlayAppear() { Set("APPEAR", true); }
  void Attack() { SetIfActive("DASH", true); }
  void StopAttack();
  void StartShootingMines() { SetIfActive("SHOOT", true); }
  void StopShootingMines() { SetIfActive("SHOOT", false); }
  using FloatingGhostAnimatorInyector::Death;
  void Death(bool cut);

  // ---- for the clips; each does nothing on the other kind of husk
  void Ramming();
  void ShootAnimationEvent();
  void PlayFiringProjectile();

 protected:
  void OnFadeCompleted() override;

 private:
  void OnFadeInCompleted();
  void OnFadeOutCompleted();
  void SetIfActive(engine::AnimatorId flag, bool value);
};

class RazoridIdurAnimatorBridge : public engine::Component {
  COMPONENT(RazoridIdurAnimatorBridge, engine::Component)
  void PlayChargeAttack() { _husk->Sounds().ChargeAttack(); }  // a clip's event

 protected:
  void Begin() override { _husk = Host().GetAbove<RazoridIdur>(); }

 private:
  engine::Ref<RazoridIdur> _husk;
};

class RazoridIdurAudio : public FloatingGhostAudio {
  COMPONENT(RazoridIdurAudio, FloatingGhostAudio)
  static constexpr const char *AttackRangedEventKey = "RazoridIdurRangedAttack",
                              *AttackMeleEventKey = "RazoridIdurMeleAttack", *AppearEventKey = "RazoridIdurVanishIn",
                              *DeathEventKey = "RazoridIdurRangedDeath", *CutDeathEventKey = "RazoridIdurMeleDeath",
                              *DissapearEventKey = "RazoridIdurVanishOut";

  RazoridIdurAudio() {
    keys = {AppearEventKey, DissapearEventKey, AttackMeleEventKey, AttackMeleEventKey, AttackRangedEventKey};
  }

  void PlayShoot() override;
  void Death(bool cut);
};

// ---- the states of their animations

SUBCLASS(RazoridIdurIdleBehaviour, FloatingGhostIdleBehaviour)
SUBCLASS(RazoridIdurHurtBehaviour, FloatingGhostHurtBehaviour)  // Unused so far.

class RazoridIdurDeathBehaviour : public FloatingGhostDeathBehaviour {
  DESCRIBED(RazoridIdurDeathBehaviour, FloatingGhostDeathBehaviour)
 protected:
  void Remove(FloatingGhost& husk) override { husk.Host().SetActive(false); }
};

// Ends the dash and makes the husk fade.
class RazoridIdurDashingBehaviour : public EnemyStateBehaviour {
  DESCRIBED(RazoridIdurDashingBehaviour, EnemyStateBehaviour)
  float MaxDashTime = 2;  // authored, in seconds
  void OnStateEnter(engine::Animator&, const engine::StateInfo&) override { time = 0; }
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo&) override;

 private:
  float time = 0;
};

class RazoridIdurRangedIdleToShootBehaviour : public EnemyStateBehaviour {
  DESCRIBED(RazoridIdurRangedIdleToShootBehaviour, EnemyStateBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override { Body(animator).IsAttacking = true; }
};

class RazoridIdurRangedShootToIdleBehaviour : public EnemyStateBehaviour {
  DESCRIBED(RazoridIdurRangedShootToIdleBehaviour, EnemyStateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override {
    Body(animator).IsAttacking = false;
  }
};
