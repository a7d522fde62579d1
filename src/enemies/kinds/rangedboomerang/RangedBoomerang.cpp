/*
 * Makes an enemy throw one returning projectile and wait until it is back. The behaviour's Attack
 * hands the target to RangedBoomerangAttack, whose CurrentWeaponAttack takes the projectile from a
 * pool and sends it off. Its return event goes through the attack to the behaviour, which sets
 * RECOVER on the animator, and leaving the recover state clears IsAttacking. Until then Attack
 * refuses and Wander stands still.
 */
#include "enemies/kinds/rangedboomerang/RangedBoomerang.h"

#include "core/PoolManager.h"
#include "enemies/framework/EntityMotionChecker.h"
#include "enemies/spawning/EnemySpawner.h"
#include "projectiles/BoomerangBlade.h"
#include "projectiles/BoomerangProjectile.h"

DESCRIBE(RangedBoomerang)

RangedBoomerang::RangedBoomerang() {
  using enum HitStep;
  hitSteps = {Execution, Hurt, Flash, Death, Sleep};
  gravityScaleOnceLanded = 1;
}

// ---- his decisions

DESCRIBE(RangedBoomerangBehaviour,
         FIELDS(rangedBoomerangAttack, doPatrol) CALL(Chase, void(glm::vec3)) CALLS(CanAttack, ShouldPatrol))

RangedBoomerangBehaviour::RangedBoomerangBehaviour() {
  turning = Turning::AtOnce;
  comesRoundAtHalfLife = true;
  AttackCoolDown = 1.75f;
  // The lapse starts part of the way: 1.25 of 1.75 leaves 0.5 seconds of sight before his first
  // throw.
  _currentAttackLapse = 1.25f;
}

void RangedBoomerangBehaviour::ReadSpawnerConfig(const SpawnBehaviourConfig& config) { doPatrol = !config.dontWalk; }

void RangedBoomerangBehaviour::Tick() {
  if (CanSeeTarget()) CountAttackLapse();
  if (!IsDead() && !Entity->IsStunt) AwakeNearTarget();
}

void RangedBoomerangBehaviour::Wander() {
  if (IsAttacking() || IsHurt()) return StopMovement();
  // The block check is refreshed before CanWalk is asked. When he can't walk he just turns round
  // here, and walks on a later call.
  isBlocked = Entity->MotionChecker->HitsBlock;
  CanWalk() ? Walk() : ReverseOrientation();
}

void RangedBoomerangBehaviour::Attack() {
  if (IsAttacking()) return;
  // CurrentWeaponAttack returns without throwing if no target is set, so this comes before the
  // base attack.
  rangedBoomerangAttack->target = GetTarget();
  FaceTarget();
  TreeWalkerBehaviour::Attack();
}

void RangedBoomerangBehaviour::OnBoomerangRecovered() {
  Entity->Sound("StopThrow");
  static_cast<RangedBoomerangAnimatorInyector&>(*Entity->AnimatorInyector).Recover();
}

// A throw that began while he is stunned would let nothing fly, and he would wait for its return for ever.
void RangedBoomerangBehaviour::Execution() {
  SetAnimator("ATTACK", false);
  Entity->Sound("StopThrow");
  TreeWalkerBehaviour::Execution();
}

void RangedBoomerangBehaviour::Death() {
  // The throw sound is held until it is stopped, and he may die before the projectile returns.
  Entity->Sound("StopThrow");
  TreeWalkerBehaviour::Death();
}

// ---- the throw

DESCRIBE(RangedBoomerangAttack, FIELDS(pool, projectilePrefab, ownerBehaviour))

void RangedBoomerangAttack::OnStart() {
  WeaponAttack::OnStart();
  // One is enough, because a new throw first takes the former projectile back.
  _boomerangs.Claim(projectilePrefab, 1);
}

void RangedBoomerangAttack::CurrentWeaponAttack() {
  if (!target || !Enabled()) return;
  TakeBack();
  engine::Object* thrown = TakeFromPool(projectilePrefab, pool->Position());
  if (!thrown) return;
  _inFlight = thrown->Get<BoomerangProjectile>();
  // The aim is raised from the feet: a target at height 2 is aimed at 3.25.
  _inFlight->Init(thrown->Position(), target->Position() + glm::vec3(0, kAimsAbove, 0), kSpeed);
  // The hit names the projectile as its attacker, not the thrower, and must do so before SetHit
  // passes it on.
  _weaponHit.AttackingEntity = thrown;
  thrown->Need<BoomerangBlade>().SetHit(_weaponHit);
  _inFlight->OnBackToOrigin.Add(this, &RangedBoomerangAttack::OnBoomerangBack);
}

void RangedBoomerangAttack::OnBoomerangBack(BoomerangProjectile&) {
  TakeBack();
  ownerBehaviour->OnBoomerangRecovered();
}

// Emptying _inFlight first makes a repeated call harmless. The handler is removed before
// recycling, since the pooled object may be thrown again and would otherwise report its return
// twice.
void RangedBoomerangAttack::TakeBack() {
  BoomerangProjectile* boomerang = std::exchange(_inFlight, {}).Get();
  if (!boomerang) return;
  boomerang->OnBackToOrigin.Remove(this, &RangedBoomerangAttack::OnBoomerangBack);
  boomerang->Need<BoomerangBlade>().Recycle();
}

void RangedBoomerangAttack::Gone() {
  // A projectile still in the air would later report to an attack that is gone.
  TakeBack();
  WeaponAttack::Gone();
}

// ---- his animator and his sounds

DESCRIBE(RangedBoomerangAnimatorInyector)
DESCRIBE(RangedBoomerangAttackBehaviour)
DESCRIBE(RangedBoomerangRecoverBehaviour)
DESCRIBE(RangedBoomerangAudio,
         CALLS(PlayLeftFootWalk, PlayRightFootWalk, PlayThrow, StopThrow, PlayGrab, PlayDeath, StopAll))
DESCRIBE(BookThrowerAudio)

void RangedBoomerangRecoverBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  Enemy& body = Body(animator);
  // The attack state's exit deliberately leaves this flag set, so the wait for the projectile
  // counts as attacking and ends here.
  body.IsAttacking = false;
  if (!body.Status.Dead && !body.IsStunt) Behaviour(animator).FaceTarget();
}

// A dead owner is silent here, which is why PlayDeath doesn't come this way.
void RangedBoomerangAudio::PlayIfSeenAlive(const char* key, FxSoundCategory category) {
  if (IsSeen() && !Owner->Status.Dead) PlayOneShotEvent(key, category);
}

// The footstep keys are constants of the base class and stay the same for both bodies.
BookThrowerAudio::BookThrowerAudio() {
  ThrowEventKey = "BookThrow";
  GrabEventKey = "BookGrab";
  DeathEventKey = "BookThrowerDeath";
}
