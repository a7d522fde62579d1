#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/Patroller.h"
#include "entities/audio/MaterialAudio.h"

class AcolyteAnimatorInyector;

// A server of the foundry's altar who lunges with a candlestick. Nothing hurts him during the lunge; a parry leaves
// him dazed until the next hit. His behaviour tree is enemies/acolyte.
class Acolyte : public Patroller {
  COMPONENT(Acolyte, Patroller)
  // Authored.
  float MinSpeed = 1.4f;    // units a second
  float FreezeTime = 0.1f;  // seconds that his animation stands still at OnEntityAttack

  engine::Ref<::AttackArea> AttackArea;

  AcolyteAnimatorInyector& Driver() const;
  bool IsInAttackState() const { return Animator->IsName("Attack"); }
  engine::BodyType RigidbodyType() const { return Rigidbody->Type(); }
  void SetRigidbodyType(engine::BodyType type) { Rigidbody->SetType(type); }
  void EnableEnemyLayer(bool enable);  // off it, the sword passes through him
  void HitDisplacement(const glm::vec3& enemyPos, DamageType) override { SlideAway(enemyPos, kPush, kPushSeconds); }
  void Parry() override;

 protected:
  void TakeHit(const Hit& hit) override;
  void OnTrapFall() override;
  void SwitchPhysics() override;
  void OnAwake() override;
  void OnStart() override;

 private:
  static constexpr float kPush = 1.5f, kPushSeconds = 0.5f;
  void TakeBlow(const Hit& hit);

  bool _hasEnemyLayer = true;
};

class AcolyteBehaviour : public PatrollerBehaviour {
  COMPONENT(AcolyteBehaviour, PatrollerBehaviour)
  // Authored.
  float rangeGroundDetection = 2, attackRange = 5;  // units
  float AttackTime = 1;                             // seconds between two attacks
  engine::LayerMask TargetLayer;                    // what TargetOnSight looks for

  engine::Ref<engine::Object> Target;  // of IsTargetOnRange; the tree sets it
  bool IsTargetOnRange = false, IsIdleTimeElapsed = false;
  bool IsAttackWindowOpen = false;  // set by the clip

  bool TargetOnRange(engine::Object* target);
  bool TargetOnSight() const;
  bool IsTargetOnSight() const { return TargetOnSight(); }  // the name that trees ask for

  void Idle() override;
  void Wander() override;
  void Chase(engine::Object*) override;  // walks the way he faces
  void StopChase();
  void Attack() override;
  void Damage() override;
  void StopMovement() override;
  void LookAtTarget(glm::vec3 targetPos) override;
  void ReverseOrientation() override;
  void Parry() override;
  void Alive() override;

 protected:
  void OnUpdate() override;
  void OnDeath() override;

 private:
  static constexpr float kProbeAhead = 1.5f;  // half widths
  static constexpr float kSight = 10;         // units
  static constexpr float kParriedAnimatorSpeed = 1.75f;
  static constexpr float parryDistance = 2.5f, kApproachSeconds = 0.5f;

  Acolyte& Body() const { return BodyAs<Acolyte>(); }
  void CountAttackTime();
  engine::Sequence ApproachAfterParry();

  float _deltaAttackTime = 0;  // since the last attack
};

// Strikes once a swing, as soon as the player is in the attack area while the clip holds the window open.
class AcolyteAttack : public WeaponAttack {
  COMPONENT(AcolyteAttack, WeaponAttack)
  bool TriggerAttack = false;  // this swing has struck

 protected:
  void OnUpdate() override;
};

SUBCLASS(AcolyteCandlestick, MeleeWeapon)

class AcolyteAudio : public MaterialAudio {
  COMPONENT(AcolyteAudio, MaterialAudio)
};
