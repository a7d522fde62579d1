/*
 * Drives a walking enemy that charges up and then throws a flame. The behaviour picks the moment
 * and runs a timed sequence, which only sets animator parameters. The clips answer with events
 * that light the flame's areas step by step, and a body that stays in a lit area sets off the
 * weapon's attack. The attack state is released when the animator leaves the attack state, or by
 * his death, and not by the sequence itself.
 */
#include "enemies/kinds/firethrower/Firethrower.h"

#include "core/Log.h"
#include "core/util/GameplayUtils.h"
#include "enemies/framework/EntityMotionChecker.h"

DESCRIBE(Firethrower)

Firethrower::Firethrower() {
  gravityScaleOnceLanded = 1;
  blinkSeconds = 0.05f;
}

void Firethrower::TakeHit(const Hit& hit) {
  TakeWound(hit);
  // The wound comes first, so that the blink is decided on his state after the hit.
  if (!FallsDead()) ShowBlink();
  SleepTimeByHit(hit);
}

// ---- his decisions

DESCRIBE(FirethrowerBehaviour, FIELDS(chargeTime, attackDuration, attackPlaceholderParent) CALL(Chase, void(glm::vec3))
                                   CALLS(IsFreeToMove, ChangePlaceholderDirection))

// The tree repeats an order in every frame.
void FirethrowerBehaviour::LogOnce(std::string_view line) {
  // The exchange stores the new line and yields the old one: IDLE, IDLE, WANDER logs two lines.
  // Only a view is kept, so callers must pass text that outlives the call, such as literals.
  if (std::exchange(_lastLogged, line) != line) Log::Debug(line);
}

void FirethrowerBehaviour::Aim() { ChangePlaceholderDirection(SignOf(Entity->Status.Orientation)); }

void FirethrowerBehaviour::Idle() {
  LogOnce("Firethrower: IDLE");
  StopMovement();
}

void FirethrowerBehaviour::Wander() {
  LogOnce("Firethrower: WANDER");
  if (IsAttacking() || IsHurt() || TurningAround) return StopMovement();
  Aim();
  isBlocked = Entity->MotionChecker->HitsBlock;
  // When he can't walk on, he looks at a point one unit behind him, which turns him round. With an
  // orientation sign of 1 at x = 10, that point is x = 9.
  CanWalk() ? Walk() : LookAtTarget(Position() - glm::vec3(SignOf(Entity->Status.Orientation), 0, 0));
}

void FirethrowerBehaviour::Chase(glm::vec3 position) {
  if (IsAttacking() || IsHurt()) return StopMovement();
  TreeWalkerBehaviour::Chase(position);
  // Comes after the base chase, so that the flame's areas follow the orientation it leaves him
  // with.
  Aim();
}

void FirethrowerBehaviour::Attack() {
  if (TurningAround) return;
  StopMovement();
  if (_currentAttackLapse < AttackCoolDown) return;
  // The cooldown restarts even if an attack is still under way and no new one begins.
  ResetCoolDown();
  if (IsFreeToMove()) Start(ThrowFire(), _attack);
}

// With the default times he charges for one second and throws for one, so StopAttack comes two
// seconds after the start. The state stays THROWING_FIRE after that, until
// OnAttackAnimationFinished.
engine::Sequence FirethrowerBehaviour::ThrowFire() {
  auto& driver = static_cast<FirethrowerAnimatorInyector&>(*Entity->AnimatorInyector);
  Aim();  // he may have turned on the spot
  currentAttackState = ATTACK_STATE::CHARGING;
  driver.Charge();
  co_await engine::Seconds(chargeTime);
  currentAttackState = ATTACK_STATE::THROWING_FIRE;
  driver.Attack();
  co_await engine::Seconds(attackDuration);
  driver.StopAttack();
}

void FirethrowerBehaviour::OnAttackAnimationFinished() {
  currentAttackState = ATTACK_STATE::NOT_ATTACKING;
  // Restarted here as well, so that the pause is counted from the end of the attack and not from
  // its beginning.
  ResetCoolDown();
}

void FirethrowerBehaviour::Death() {
  TreeWalkerBehaviour::Death();
  // A sequence left waiting would go on after his death and set the attack parameters again.
  _attack.Stop();
  currentAttackState = ATTACK_STATE::NOT_ATTACKING;
}

// ---- the flame

DESCRIBE(FirethrowerAttack, FIELDS(fireStartArea, fireMainArea, fireEndArea))

void FirethrowerAttack::OnStart() {
  WeaponAttack::OnStart();
  // The three areas must be assigned, as they are used here without a check.
  for (const auto& area : {fireStartArea, fireMainArea, fireEndArea})
    area->OnStay.Add(this, &FirethrowerAttack::OnStayFireArea);
  EntityOwner->OnDeath.Add(this, &FirethrowerAttack::OnOwnerDeath);
  SetFireLevel(FIRE_LEVEL::NONE);
}

// The levels add up, and rely on the order of the enumerators: GROWING lights the start and main
// areas but not the end one, LOOP lights all three, and NONE puts them out.
void FirethrowerAttack::SetFireLevel(FIRE_LEVEL level) {
  fireStartArea->WeaponCollider->SetEnabled(level >= FIRE_LEVEL::START);
  fireMainArea->WeaponCollider->SetEnabled(level >= FIRE_LEVEL::GROWING);
  fireEndArea->WeaponCollider->SetEnabled(level >= FIRE_LEVEL::LOOP);
}

// ---- his animator and his sounds

DESCRIBE(FirethrowerAnimatorInyector, FIELDS(attack) CALLS(FireStartAnimationEvent, FireGrowingtAnimationEvent,
                                                           FireMainAnimationEvent, AttackEndAnimationEvent, Dispose))
DESCRIBE(FirethrowerAttackEndBehaviour)

void FirethrowerAnimatorInyector::Dispose() {
  // The clip may be cut short before its own end event, so the flame is put out here too.
  attack->SetFireLevel(FIRE_LEVEL::NONE);
  EnemyAnimatorInyector::Dispose();
}

static constexpr EntitySound kSounds[] = {
    {"PlayFireThrowing", FireThrowerAudio::AttackEventKey, EntitySound::Restarted},
    {"StopFireThrowing", FireThrowerAudio::AttackEventKey, EntitySound::Stopped},
    {"SetAttackParam", FireThrowerAudio::AttackEventKey, EntitySound::Moves},
    {"PlayWalk", FireThrowerAudio::WalkEventKey, EntitySound::Motion, true},
    {"PlayDeath", FireThrowerAudio::DeathEventKey, EntitySound::Damage}};
DESCRIBE(FireThrowerAudio, DescribeSounds<kSounds>(info);)

void FireThrowerAudio::OnStart() {
  // Death breaks the attack off, so the sound of the flame is stopped here without waiting for a
  // clip event.
  Owner->OnDeath.Add(this, [this] { StopHeld(AttackEventKey); });
}
