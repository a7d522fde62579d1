/*
 * Runs an enemy who alternates between blowing a nail and rolling away. Each frame in which he can
 * decide, OnUpdate either carries on an escape or advances the shot clock. EndEscape sets
 * IsCharginAttack, which bars another escape until the clock has run out and Attack has begun.
 * IsShooting then blocks both branches until the clip calls LaunchProjectile, or until
 * StopMovement clears it.
 */
#include "enemies/kinds/roller/Roller.h"

#include "core/util/GameplayUtils.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/framework/EnemyInputs.h"
#include "enemies/framework/EntityMotionChecker.h"
#include "enemies/framework/LivingTarget.h"
#include "engine/math/Random.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Time.h"
#include "entities/DeathFall.h"
#include "entities/senses/CollisionSensor.h"
#include "projectiles/AcceleratedProjectile.h"

DESCRIBE(Roller)
DESCRIBE(RollerBehaviour, FIELDS(ShotDistance, tunnelDetectorYOffset, tunnelDetectorRaySeparation))
DESCRIBE(RollerAttack, FIELDS(launcher))
DESCRIBE(RollerAnimatorInjector, CALLS(LaunchProjectile))

// His sensors report contacts here too.
void Roller::ContactEnter(engine::Collider& other) {
  if (Status.Dead || other.Host().tag != DeathFall::SPIKE_TRAP_TAG) return;
  // A sensor's contact isn't enough: the spikes must also overlap the damage area.
  if (!engine::Physics::Touching(*DamageArea->DamageAreaCollider(), other)) return;
  Kill();
  Animator->Play("Death");
}

// ---- his decisions

void RollerBehaviour::OnUpdate() {
  if (!CanDecide()) return;
  // A clock that has started also holds off an escape: at 0.2 seconds he has to finish the count
  // and shoot before he can flee.
  const bool ready = !IsCharginAttack && !IsShooting && _currentCoolDown <= 0;
  if (ready && DistanceToTarget() <= EscapeDistance) IsEscaping = true;
  if (IsEscaping)
    Escape();
  else if (!IsShooting && HasLivingTarget(*Entity) && (IsCharginAttack || VisualSensor->IsColliding()))
    RunShotClock();
  if (HearingSensor->IsColliding() && !IsEscaping) FaceTarget();
}

void RollerBehaviour::RunShotClock() {
  _currentCoolDown += engine::Time::delta;
  if (_currentCoolDown < ProjectileCoolDown) return;
  _currentCoolDown = 0;
  IsCharginAttack = false;
  IsShooting = true;
  Driver().Attack();
}

void RollerBehaviour::Escape() {
  // Distance and time can both end the roll, but a tunnel overrides them: past MaxRollingTime he
  // still rolls on until he is out.
  const bool pressed = DistanceToTarget() <= ShotDistance && _currentRollingTime < MaxRollingTime;
  if (!pressed && !IsInTunnel()) return EndEscape();
  // The exchange draws the direction once per escape. A blocked way then flips it for the
  // following frames too.
  if (!std::exchange(IsSetRandDir, true)) _rndDir = engine::Random::Chance(0.5f) ? 1 : -1;
  if (!CanWalk()) _rndDir = -_rndDir;
  Roll(_rndDir);
}

void RollerBehaviour::EndEscape() {
  StopMovement();
  IsSetRandDir = IsEscaping = false;
  IsCharginAttack = true;
  FaceTarget();
}

void RollerBehaviour::Roll(float dir) {
  _currentRollingTime += engine::Time::delta;
  IsRolling = true;
  Entity->Input->HorizontalInput = dir;
  Entity->SetOrientation(dir < 0 ? EntityOrientation::Left : EntityOrientation::Right);
  // StopMovement must undo these two lines, or he would stay immune and harmless after the roll.
  Entity->DamageArea->EnableCollider(false);
  Entity->DamageByContact = false;
  Driver().Rolling(true);
  Sounds().PlayRolling();
}

void RollerBehaviour::StopMovement() {
  RollingBehaviour::StopMovement();
  IsShooting = false;  // a stun may have cut off the shot
  Entity->DamageArea->EnableCollider(true);
}

bool RollerBehaviour::IsInTunnel() const {
  constexpr float kLevel = 0.00001f;
  static const engine::LayerMask floors = engine::LayerMask::Named("Floor");
  const EntityMotionChecker& probes = *Entity->MotionChecker;
  for (const float side : {0.5f, -0.5f}) {
    // With a separation of 0.25 the two rays start 0.125 to either side of him. One flat ceiling
    // is enough; a sloped one fails the comparison with a normal pointing straight down.
    const glm::vec2 from = glm::vec2(Position()) + glm::vec2(side * tunnelDetectorRaySeparation, tunnelDetectorYOffset);
    const engine::Hit ceiling = engine::Physics::Ray(from, {0, 1}, probes.RangeGroundDetection, floors);
    if (ceiling && glm::distance(ceiling.normal, glm::vec2(0, -1)) < kLevel) return probes.HitsFloor;
  }
  return false;
}

// ---- his shot

void RollerAttack::OnStart() {
  EnemyAttack::OnStart();
  // The cast drops the fraction, so a strength of 12.7 gives 12.
  launcher->SetProjectileWeaponDamage(int(EntityOwner->Stats.Strength.Final()));
}

void RollerAnimatorInjector::LaunchProjectile() {
  static_cast<RollerAttack&>(*BodyAs<Enemy>().EnemyAttack).FireProjectile();
  BehaviourAs<RollerBehaviour>().IsShooting = false;
}

void RollerAttack::FireProjectile() {
  constexpr int kBounceBackDamage = 10;
  StraightProjectile* shot = launcher->Shoot({SignOf(EntityOwner->Status.Orientation), 0});
  // The cast gives null for a missing shot or one of another type, and the bounce data is then
  // skipped.
  if (auto* nail = dynamic_cast<AcceleratedProjectile*>(shot))
    nail->SetBouncebackData(launcher->projectileSource, {0, 0}, kBounceBackDamage);
}
