#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyBehaviour.h"
#include "enemies/spawning/EnemySpawner.h"
#include "engine/math/Curve.h"
#include "engine/math/Spline.h"
#include "entities/audio/EntityAudio.h"

// Flies along the path that its spawn point gives it, again and again.
class PatrollingFlyingEnemy : public Enemy {
  COMPONENT(PatrollingFlyingEnemy, Enemy)
  PatrollingFlyingEnemy() { hitSteps = {HitStep::Hurt, HitStep::Sleep, HitStep::Death}; }
  void SetConfig(engine::Spline* spline, const engine::Curve& curve, float secondsToFullLoop);

 protected:
  void Die() override;
};

class PatrollingFlyingEnemyBehaviour : public EnemyBehaviour {
  COMPONENT(PatrollingFlyingEnemyBehaviour, EnemyBehaviour)
  // Its spawn point writes these.
  engine::Curve currentCurve = engine::Curve::Linear();  // the part of the path over that of the time
  float secondsToFullLoop = 0;
  bool followPath = true;

  void SetPath(engine::Spline* path);

 protected:
  void OnUpdate() override;
  void LateTick() override;

 private:
  engine::Ref<engine::Spline> currentPath;
  glm::vec3 _pathOrigin{0};  // where it stays, whoever carries it
  float _updateCounter = 0;  // seconds since it was at its start
};

class PatrollingFlyingEnemyAttack : public EnemyAttack {
  COMPONENT(PatrollingFlyingEnemyAttack, EnemyAttack)
  using EnemyAttack::CurrentWeaponAttack;
  void CurrentWeaponAttack(::DamageType damageType) override;

 protected:
  void OnAwake() override;
};

class PatrollingFlyingEnemyAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(PatrollingFlyingEnemyAnimatorInyector, EnemyAnimatorInyector)
};

class PatrollingFlyingEnemyAudio : public EntityAudio {
  COMPONENT(PatrollingFlyingEnemyAudio, EntityAudio)
  std::string DeathEventKey, FlyEventKey;  // authored: paths of events
  void PlayFlap();
  void PlayDeath();
};

// Beside the spawn point of one that flies.
class FlyingPatrollingEnemySpawnConfigurator : public EnemySpawnConfigurator {
  COMPONENT(FlyingPatrollingEnemySpawnConfigurator, EnemySpawnConfigurator)
  // Authored.
  engine::Ref<engine::Spline> path;
  engine::Curve curve = engine::Curve::Linear();
  float secondsToCompletePatrol = 2;

 protected:
  void OnSpawn(Enemy& enemy) override;
};
