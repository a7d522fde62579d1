#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyStates.h"
#include "enemies/framework/TreeWalkerBehaviour.h"
#include "entities/audio/EntityAudio.h"

// A stoker with a furnace on his back. He pumps it up for a moment, and then holds a jet of flame before him. No hit
// stops or stuns him.
class Firethrower : public WalkingEnemy {
  COMPONENT(Firethrower, WalkingEnemy)
  Firethrower();

 protected:
  void TakeHit(const Hit& hit) override;
};

class FirethrowerBehaviour : public TreeWalkerBehaviour {
  COMPONENT(FirethrowerBehaviour, TreeWalkerBehaviour)
  enum class ATTACK_STATE { NOT_ATTACKING, CHARGING, THROWING_FIRE };

  // Authored.
  float chargeTime = 1, attackDuration = 1;             // seconds
  engine::Ref<engine::Object> attackPlaceholderParent;  // carries the flame's areas, and is mirrored with him

  ATTACK_STATE currentAttackState = ATTACK_STATE::NOT_ATTACKING;

  bool IsFreeToMove() const { return currentAttackState == ATTACK_STATE::NOT_ATTACKING; }

  void Idle() override;
  void Wander() override;
  using TreeWalkerBehaviour::Chase;
  void Chase(glm::vec3 position);
  void Attack() override;

  void ChangePlaceholderDirection(float dir) { attackPlaceholderParent->SetLocalScale({dir, 1, 1}); }
  void OnAttackAnimationFinished();
  void Death() override;

 protected:
  void Tick() override { OnUpdate(); }

 private:
  engine::Sequence ThrowFire();
  void Aim();
  void LogOnce(std::string_view line);

  engine::SequenceHandle _attack;
  std::string_view _lastLogged;
};

// The flame has three areas, from the nozzle outwards. It hits in every physics step whoever stays in one that is lit.
class FirethrowerAttack : public WeaponAttack {
  COMPONENT(FirethrowerAttack, WeaponAttack)
  enum class FIRE_LEVEL { NONE, START, GROWING, LOOP };
  FirethrowerAttack() { buildsHitOnce = true; }

  engine::Ref<AttackArea> fireStartArea, fireMainArea, fireEndArea;  // authored

  void SetFireLevel(FIRE_LEVEL level);

 protected:
  void OnStart() override;

 private:
  void OnStayFireArea(ICollisionEmitter&, const Collider2DParam&) { CurrentWeaponAttack(); }
  void OnOwnerDeath() { SetFireLevel(FIRE_LEVEL::NONE); }
};

SUBCLASS(FirethrowerWeapon, MeleeWeapon)

class FirethrowerAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(FirethrowerAnimatorInyector, EnemyAnimatorInyector)
  using FIRE_LEVEL = FirethrowerAttack::FIRE_LEVEL;

  engine::Ref<FirethrowerAttack> attack;  // authored

  void Charge() { Set("CHARGE", true); }
  void StopAttack() { Set(AttackParam, false); }

  // ---- for the clips
  void FireStartAnimationEvent() { attack->SetFireLevel(FIRE_LEVEL::START); }
  void FireGrowingtAnimationEvent() { attack->SetFireLevel(FIRE_LEVEL::GROWING); }
  void FireMainAnimationEvent() { attack->SetFireLevel(FIRE_LEVEL::LOOP); }
  void AttackEndAnimationEvent() { attack->SetFireLevel(FIRE_LEVEL::NONE); }
  void Dispose();
};

class FireThrowerAudio : public EntityAudio {
  COMPONENT(FireThrowerAudio, EntityAudio)
  static constexpr const char *AttackEventKey = "FireThrowerAttack", *WalkEventKey = "FireThrowerFootsteps",
                              *DeathEventKey = "FireThrowerDeath";

 protected:
  void OnStart() override;
};

class FirethrowerAttackEndBehaviour : public EnemyStateBehaviour {
  DESCRIBED(FirethrowerAttackEndBehaviour, EnemyStateBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override {
    BehaviourAs<FirethrowerBehaviour>(animator).OnAttackAnimationFinished();
  }
};

SUBCLASS(FirethrowerTurnAroundBehaviour, EnemyTurnBehaviour)

// Marks the flame of a fire-thrower. It does nothing itself. Unused so far.
SUBCLASS(FirethrowerAttackBehaviour, engine::Component)
