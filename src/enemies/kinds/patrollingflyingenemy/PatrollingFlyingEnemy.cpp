/*
 * Moves a flier round a spline in a fixed time and lets it strike through its weapon. On spawning,
 * the configurator hands over path, curve and duration; each update then turns elapsed time into a
 * point on the path, faces the flier towards it and puts it there. Until a path and a positive
 * duration are set, it does not move.
 */
#include "enemies/kinds/patrollingflyingenemy/PatrollingFlyingEnemy.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "engine/scene/Time.h"

DESCRIBE(PatrollingFlyingEnemy)
DESCRIBE(PatrollingFlyingEnemyBehaviour, FIELDS(followPath))
DESCRIBE(PatrollingFlyingEnemyAttack)
DESCRIBE(PatrollingFlyingEnemyDeathBehaviour)
DESCRIBE(FlyingPatrollingEnemySpawnConfigurator, FIELDS(path, curve, secondsToCompletePatrol))

void PatrollingFlyingEnemy::SetConfig(engine::Spline* spline, const engine::Curve& curve, float secondsToFullLoop) {
  auto* behaviour = Get<PatrollingFlyingEnemyBehaviour>();
  if (!behaviour) return;
  behaviour->SetPath(spline);
  behaviour->currentCurve = curve;
  behaviour->secondsToFullLoop = secondsToFullLoop;
}

// ---- the flight

void PatrollingFlyingEnemyBehaviour::SetPath(engine::Spline* path) {
  currentPath = path;
  // Remembered once, as the place to which LateTick returns the path.
  if (path) _pathOrigin = path->Position();
}

void PatrollingFlyingEnemyBehaviour::OnUpdate() {
  constexpr float kLooksAhead = 5, kStandsStill = 0.00001f;
  // A duration of zero would break both the division and the fmod below.
  if (!followPath || !currentPath || secondsToFullLoop <= 0) return;
  const glm::vec3 place = currentPath->PointAt(currentCurve.At(_updateCounter / secondsToFullLoop));
  const glm::vec3 step = place - Position();
  // The step is scaled to 5 units, so the point looked at is equally far off at any speed. A step
  // of almost no length has no direction and would divide by zero.
  if (const float way = glm::length(step); way > kStandsStill) LookAtTarget(Position() + step / way * kLooksAhead);
  SetPosition(place);
  // The remainder is kept: in a loop of 4 seconds, 3.99 plus 0.02 wraps to 0.01, so no time is
  // lost between rounds.
  _updateCounter = std::fmod(_updateCounter + engine::Time::delta, secondsToFullLoop);
}

void PatrollingFlyingEnemyBehaviour::Death() {
  followPath = false;
  EnemyBehaviour::Death();
}

void PatrollingFlyingEnemyBehaviour::LateTick() {
  // Otherwise a path dragged along by the flier would shift every later point and the flight would
  // drift away.
  if (currentPath) currentPath->SetPosition(_pathOrigin);
}

void FlyingPatrollingEnemySpawnConfigurator::OnSpawn(Enemy& enemy) {
  // Enemies of another kind are left as they are.
  if (auto* flying = dynamic_cast<PatrollingFlyingEnemy*>(&enemy))
    flying->SetConfig(path, curve, secondsToCompletePatrol);
}

// ---- its blows

void PatrollingFlyingEnemyAttack::OnAwake() { CurrentEnemyWeapon = EntityOwner->Host().GetBelow<Weapon>(); }

void PatrollingFlyingEnemyAttack::CurrentWeaponAttack(::DamageType damageType) {
  if (!CurrentEnemyWeapon) return;
  Hit hit = MakeHit();
  hit.DamageType = damageType;
  hit.Force = 0;
  CurrentEnemyWeapon->Attack(hit);
}

// ---- its sounds

static constexpr EntitySound kSounds[] = {{.operation = "PlayFlap",
                                           .key = "",
                                           .use = EntitySound::Plain,
                                           .onlyIfSeen = true,
                                           .path = PathIn(&PatrollingFlyingEnemyAudio::FlyEventKey)},
                                          {.operation = "PlayDeath",
                                           .key = "",
                                           .use = EntitySound::Plain,
                                           .path = PathIn(&PatrollingFlyingEnemyAudio::DeathEventKey)}};
DESCRIBE(PatrollingFlyingEnemyAudio, FIELDS(DeathEventKey, FlyEventKey) DescribeSounds<kSounds>(info);)
