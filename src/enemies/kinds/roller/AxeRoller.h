#pragma once
#include "enemies/attacks/LastingAttacks.h"
#include "enemies/attacks/ProjectileAttacks.h"
#include "enemies/kinds/roller/RollingEnemy.h"
#include "engine/tween/Tween.h"

class GhostTrailGenerator;

// A flenser under a hide full of blades. He lobs cleavers, and rolls through a player who comes near.
class AxeRoller : public RollingEnemy {
  COMPONENT(AxeRoller, RollingEnemy)
  AxeRoller();

  engine::Ref<class AxeRollerAttack> AxeAttack;
  engine::Ref<class AxeRollerMeleeAttack> RollingAttack;
  engine::Ref<::GhostTrailGenerator> GhostTrailGenerator;

 protected:
  void OnAwake() override;
  void React(const Hit& hit) override;
};

class AxeRollerBehaviour : public RollingBehaviour {
  COMPONENT(AxeRollerBehaviour, RollingBehaviour)
  static constexpr float HurtAnimDuration = 0.55f;           // seconds
  static constexpr float BackwardsRangeBlockDetection = -6;  // units: the probe for walls looks behind him

  // Authored.
  float FirstProjectileWaitTime = 1;       // seconds
  engine::LayerMask keepRollingLayerMask;  // he does not stop inside another collider of these layers
  float HurtDisplacement = 1;              // units
  int MaxHitReactions = 3;                 // flinches in his life

  bool IsHurting = false;

  bool CanSeeZerizazu() { return CanSeeTarget(); }
  bool CanRoll() const { return CanWalk(); }
  bool HasAnotherRollerBehind() const;

  void AnticipateRoll();  // he curls up; the clip then calls Roll
  void Roll();
  void RollBackwards();
  void StopMovement() override;

  void HitDisplacement(const glm::vec3& attakingEntityPos);
  void RollIfCantSeeZerizazu();
  void Execution() override;
  void Alive() override;

 protected:
  void OnUpdate() override;

 private:
  AxeRoller& Body() const { return BodyAs<AxeRoller>(); }
  void KeepRolling();
  void RunThrowClock();
  void EndFlinch() { IsHurting = false; }

  int currentHitReactionsDone = 0;
  bool hasAlreadyAttackedBefore = false;
  float normalRangeBlockDetection = 0;  // kept while he rolls backwards
};

class AxeRollerAttack : public EnemyAttack {
  COMPONENT(AxeRollerAttack, EnemyAttack)
  // Authored.
  engine::Ref<BossCurvedProjectileAttack> launcher;
  float MaxProjectileDistance = 0;  // units

  void FireProjectile();

 protected:
  void OnStart() override;
};

// The roll's strike, at whatever enters the area of the weapon below it.
class AxeRollerMeleeAttack : public MeleeAttack {
  COMPONENT(AxeRollerMeleeAttack, MeleeAttack)
  bool damageOnEnterArea = false;  // while he rolls
  bool IsCurrentlyDealingDamage() const override { return damageOnEnterArea; }

 protected:
  void OnStart() override;
};

SUBCLASS(AxeRollerMeleeWeapon, MeleeWeapon)

class AxeRollerAnimatorInjector : public RollingAnimatorInjector {
  COMPONENT(AxeRollerAnimatorInjector, RollingAnimatorInjector)
  // ---- for the behaviour
  void StopAttack() { Set("STOP_ATTACK", true); }
  void Damage();
  void Rolling(bool isRolling) override;
  void Death() override;

  // ---- for the clips
  void StartMoving() { BehaviourAs<AxeRollerBehaviour>().Roll(); }
  void StopMoving() { OwnerBehaviour()->StopMovement(); }
  void StopAttackIfZerizazuIsTooFar() { StopMoving(); }
  void LaunchProjectile();
};
