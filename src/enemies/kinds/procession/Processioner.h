#pragma once
#include <algorithm>

#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/WalkingEnemy.h"
#include "entities/audio/EntityAudio.h"

class BossStraightProjectileAttack;
class ChainedAngel;
class ContactDamage;
class RootMotionDriver;

// A bearer of the procession. Nothing hurts him, his touch does, and he may carry a ChainedAngel.
class Processioner : public WalkingEnemy {
  COMPONENT(Processioner, WalkingEnemy)
  Processioner() { hitSteps.clear(); }

  // Authored.
  bool ChainedAngelComposition = false;  // he carries one
  engine::Ref<engine::Object> angelTemplate;

  engine::Ref<::ContactDamage> ContactDamage;
  engine::Ref<::ChainedAngel> ChainedAngel;

  void EnablePhysics(bool) override {}

 protected:
  void OnAwake() override;
  void OnUpdate() override;

 private:
  void AddChainedAngel();
  void UpdateChainedAngelPosition();

  engine::Ref<engine::Object> _angelLink;     // the lowest link of the chain
  engine::Ref<RootMotionDriver> _rootMotion;  // where he holds it
};

class ProcessionerBehaviour : public EnemyBehaviour {
  COMPONENT(ProcessionerBehaviour, EnemyBehaviour)
 protected:
  void OnStart() override;
  void OnUpdate() override;  // repeats the contact hit

 private:
  void OnDeath();

  float _contactDamageCooldown = 0;  // seconds of touching since the last hit
};

// Paces to and fro without turning, and shoots at whom he sees. He can be killed.
class ShooterProcessioner : public Processioner {
  COMPONENT(ShooterProcessioner, Processioner)
  ShooterProcessioner() { hitSteps = {HitStep::Hurt, HitStep::Death, HitStep::Flash}; }

  engine::Ref<BossStraightProjectileAttack> ProjectileAttack;

  void OnPlayerSpawn(Zerizazu&) override { EnemyBehaviour->SetEnabled(true); }

 protected:
  void OnAwake() override;
};

class ShooterProcessionerBehaviour : public ProcessionerBehaviour {
  COMPONENT(ShooterProcessionerBehaviour, ProcessionerBehaviour)
  // Authored.
  float MaxDistanceReached = 5;  // units in one direction
  float ShootCoolDown = 3;       // seconds

  bool isMovingForward = true;
  glm::vec3 OriginPosition{0};  // where he last changed direction
  float DistanceToOrigin = 0;

  void Move(bool forward);
  void StopMovement() override { ReleaseStick(); }
  void ResetCoolDown() { _currentShootCoolDown = std::max(_currentShootCoolDown, ShootCoolDown); }

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void Patrol();
  engine::Sequence ChargeAndShoot();

  float _currentShootCoolDown = 0;
};

SUBCLASS(ProcessionerAnimator, EnemyAnimatorInyector)

class ShooterProcessionerAnimator : public ProcessionerAnimator {
  COMPONENT(ShooterProcessionerAnimator, ProcessionerAnimator)
  void Shoot();
  void ChargeLoop(bool charge);
  void Death() override;

  // For the clips.
  void SetAttacking(int attacking) { BodyAs<Enemy>().IsAttacking = attacking > 0; }
  void LaunchProjectile();

 protected:
  void OnStart() override { SetProjectileShootPosition(); }
  void OnDisable() override {
    if (OwnerEntity) BodyAs<Enemy>().Sound("StopChargeLoop");
  }

 private:
  void SetProjectileShootPosition();
};

class ProcesionerAudio : public EntityAudio {
  COMPONENT(ProcesionerAudio, EntityAudio)
  static constexpr const char *WalkEventKey = "ProcessionerFootsteps", *AttackEventKey = "ProcessionerAttack",
                              *DeathEventKey = "ProcessionerDeath", *ChargeLoop = "FireChargeLoop";
};
