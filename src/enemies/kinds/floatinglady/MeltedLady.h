#pragma once
#include "core/PoolClaim.h"
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/EnemyStates.h"
#include "enemies/kinds/floatinglady/FloatingLady.h"
#include "engine/math/Curve.h"

class BossInstantProjectileAttack;

// She takes aim, tilts, and shoots at where the player was, several times at each place.
class MeltedLady : public FloatingLady {
  COMPONENT(MeltedLady, FloatingLady)
  engine::Ref<BossInstantProjectileAttack> Attack;

 protected:
  void OnAwake() override;
  void OnStart() override;
  void React(const Hit& hit) override;
};

class MeltedLadyAnimatorInyector : public FloatingLadyAnimatorInjector {
  COMPONENT(MeltedLadyAnimatorInyector, FloatingLadyAnimatorInjector)
  // Authored.
  engine::Curve AttackAnimationCurve = engine::Curve::Smooth();  // of the tilt
  float RecoilLapse = 0.15f, RecoilDistance = 0.5f;              // seconds, units

  void Hurt() override;

  // The clip of a shot calls these four, in this order.
  void GetTarget();
  void SetTargetRotation(float timeLapse);
  void LaunchProjectile();
  void SetDefaultRotation(float timeLapse);

  void AttackAnimationEvent() {}
  float GetShotRotation() const;  // degrees
  void Recoil(glm::vec2 dir);     // to that point

 private:
  glm::vec3 _target{0};
};

class MeltedLadyAttackBehaviour : public EnemyStateBehaviour {
  DESCRIBED(MeltedLadyAttackBehaviour, EnemyStateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo&) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};

// Deals her contact damage. It can also throw a boomerang, which none of her clips asks for.
class MeltedLadyAttack : public EnemyAttack {
  COMPONENT(MeltedLadyAttack, EnemyAttack)
  // Authored; without all three it throws nothing.
  engine::Ref<engine::Object> pool;  // where the boomerang appears
  engine::Ref<engine::Object> projectileTemplate, target;

  using EnemyAttack::CurrentWeaponAttack;
  void CurrentWeaponAttack() override;

 protected:
  void OnStart() override;

 private:
  Hit _weaponHit;
  PoolClaim _boomerangs;
};
