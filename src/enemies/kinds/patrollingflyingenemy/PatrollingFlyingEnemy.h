#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyBehaviour.h"
#include "enemies/framework/EnemyStates.h"
#include "enemies/spawning/EnemySpawner.h"
#include "engine/math/Curve.h"
#include "engine/math/Spline.h"
#include "entities/audio/EntityAudio.h"

// Flies along the path that its spawn point gives it, again and again.
class PatrollingFlyingEnemy : public Enemy {
  COMPONENT(PatrollingFlyingEnemy, Enemy)
  PatrollingFlyingEnemy() { hitSteps = {HitStep::Hurt, HitStep::Sleep, HitStep::Death}; }
  void SetConfig(engine::Spline* spline, const engine::Curve& curve, float secondsToFullLoop);
};

class PatrollingFlyingEnemyBehaviour : public EnemyBehaviour {
  COMPONENT(PatrollingFlyingEnemyBehaviour, EnemyBehaviour)
  // Its spawn point writes these.
  engine::Curve currentCurve = engine::Curve::Linear();  // from the loop's elapsed fraction to the spline's parameter
  float secondsToFullLoop = 0;
  bool followPath = true;

  void SetPath(engine::Spline* path);
  void Damage() override {}
  void Death() override;  // it stops where it is

 protected:
  void OnUpdate() override;
  void LateTick() override;

 private:
  engine::Ref<engine::Spline> currentPath;
  glm::vec3 _pathOrigin{0};  // the path is put back here each frame, in case it is the enemy's child
  float _updateCounter = 0;  // seconds since it was at its start
};

class PatrollingFlyingEnemyAttack : public EnemyAttack {
  COMPONENT(PatrollingFlyingEnemyAttack, EnemyAttack)
  using EnemyAttack::CurrentWeaponAttack;
  void CurrentWeaponAttack(::DamageType damageType) override;

 protected:
  void OnAwake() override;
};

SUBCLASS(PatrollingFlyingEnemyAnimatorInyector, EnemyAnimatorInyector)

class PatrollingFlyingEnemyDeathBehaviour : public GenericDeathDestructionBehaviour {
  DESCRIBED(PatrollingFlyingEnemyDeathBehaviour, GenericDeathDestructionBehaviour)
  PatrollingFlyingEnemyDeathBehaviour() { removedAt = 0.9f; }
};

class PatrollingFlyingEnemyAudio : public EntityAudio {
  COMPONENT(PatrollingFlyingEnemyAudio, EntityAudio)
  std::string DeathEventKey, FlyEventKey;  // authored: paths of events
};

// On a spawn point's object: gives the flier its path.
class FlyingPatrollingEnemySpawnConfigurator : public EnemySpawnConfigurator {
  COMPONENT(FlyingPatrollingEnemySpawnConfigurator, EnemySpawnConfigurator)
  // Authored.
  engine::Ref<engine::Spline> path;
  engine::Curve curve = engine::Curve::Linear();
  float secondsToCompletePatrol = 2;

 protected:
  void OnSpawn(Enemy& enemy) override;
};
