/*
 * Runs an enemy that moves slowly as it wanders, speeds up as it chases and thrusts a spear when
 * told to attack. The behaviour's decisions set flags on the animator, and the animator's states
 * answer: the turn state flips the orientation, and the hurt state restarts the behaviour that
 * Damage paused. Speed changes are tweens, and a pair of flags keeps repeated calls from starting
 * the same tween again. The looping sounds follow the animator's state.
 */
#include "enemies/kinds/bishop/Bishop.h"

#include "core/util/GameplayUtils.h"
#include "enemies/framework/EntityMotionChecker.h"
#include "engine/math/Random.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "entities/motion/PlatformCharacterController.h"

DESCRIBE(Bishop)

Bishop::Bishop() {
  using enum HitStep;
  hitSteps = {Execution, Hurt, Death, React, Blink, Push};
}

// The damage type is ignored, so hits of different types push him equally far.
void Bishop::HitDisplacement(const glm::vec3& enemyPos, DamageType) {
  static_cast<BishopBehaviour&>(*EnemyBehaviour).HitDisplacement(enemyPos);
}

// ---- his decisions

DESCRIBE(BishopBehaviour, FIELDS(MaxSpeed, MinSpeed, MinDistanceToTarget, HurtDisplacement, WanderingTime,
                                 RequestTurning) CALLS(IsBlock, CanTurn, IsExecuted, TurnAround))

void BishopBehaviour::OnStart() { Entity->OnDeath.Add(this, &BishopBehaviour::OnDeath); }

BishopAnimatorInyector& BishopBehaviour::Driver() const {
  return static_cast<BishopAnimatorInyector&>(*Entity->AnimatorInyector);
}

// The getter reads the current limit, so a change of pace sets out from the speed he has, even
// from the 0 that StopMovement leaves. The lambdas capture the controller and not the behaviour.
void BishopBehaviour::TweenSpeed(float speed, float seconds) {
  PlatformCharacterController* controller = Entity->Controller;
  engine::Tween::Value(
      controller, [controller] { return controller->MaxWalkingSpeed(); },
      [controller](float now) { controller->SetMaxWalkingSpeed(now); }, speed, seconds);
}

void BishopBehaviour::Wander() {
  if (TurningAround) return StopMovement();
  Driver().Chasing(false);
  // The exchange yields false only on the first call after a chase or a stop, so one tween is
  // started and not one a frame. Clearing the other flag below lets the next Chase start its own.
  if (!std::exchange(_isMinSpeed, true)) TweenSpeed(MinSpeed, kSlowingSeconds);
  _isMaxSpeed = false;
  SetIsChasing(false);
  // Only wandering adds to this time. TurnAround sets it back to 0, so CanTurn has to be earned
  // anew after a turn.
  _currentWanderingTime += engine::Time::delta;
  PushStick();
}

void BishopBehaviour::Chase(engine::Object*) {
  if (IsDead()) return StopMovement();
  if (IsBlock()) {
    Entity->Controller->SetMaxWalkingSpeed(0);
    return Driver().Idle();
  }
  Driver().Chasing(true);
  // The duration is drawn anew for each speed-up, between 0.5 and 5.5 seconds, so he does not
  // always gather speed at the same rate.
  if (!std::exchange(_isMaxSpeed, true)) TweenSpeed(MaxSpeed, engine::Random::Range(kQuickestSpeedUp, kSlowestSpeedUp));
  _isMinSpeed = false;
  SetIsChasing(true);
  PushStick();
}

void BishopBehaviour::Attack() {
  // Must come before Driver().Attack(), since Chasing also clears the attack flag.
  Driver().Chasing(false);
  // With the target behind him he turns instead of thrusting, and the attack has to be ordered
  // again.
  if (RequestTurning) return TurnAround();
  if (!TurningAround && !Entity->IsStunt) Driver().Attack();
}

void BishopBehaviour::LookAtTarget(glm::vec3 targetPos) {
  // True when side and facing disagree: a target on the right while he faces left gives true ==
  // true, and he turns. A target at exactly his own x counts as on the left.
  RequestTurning = (targetPos.x > Position().x) == (Entity->Status.Orientation == EntityOrientation::Left);
  if (RequestTurning) TurnAround();
}

void BishopBehaviour::TurnAround() {
  _currentWanderingTime = 0;
  StopMovement();
  Driver().TurnAround();
}

void BishopBehaviour::StopMovement() {
  Halt();
  Entity->Controller->SetMaxWalkingSpeed(0);
  // With both flags clear, the next Wander or Chase starts a fresh tween up from 0.
  _isMaxSpeed = _isMinSpeed = false;
}

void BishopBehaviour::Damage() {
  PauseBehaviour();
  StopMovement();
  Driver().Damage();
}

void BishopBehaviour::HitDisplacement(glm::vec3 attakingEntityPos) {
  // Struck from x = 3 while at x = 5, he is pushed to the right: with the default displacement of
  // 1 the goal is x = 6, as far as FreeWay grants it.
  const float x = Position().x, away = HurtDisplacement * SignOf(FacingTowards(attakingEntityPos.x, x));
  engine::Tween::MoveX(Host(), x + Entity->MotionChecker->FreeWay(Position(), away), HurtAnimDuration);
}

void BishopBehaviour::Execution() {
  EnemyBehaviour::Execution();
  engine::Tween::Kill(Host());  // the push of the last hit
  Entity->Sound("StopAll");
  Driver().Idle();
  StopMovement();
  StopBehaviour();
  Entity->OfferExecution();
}

// The counterpart of Execution, for a bishop who was not finished off: it restarts the behaviour
// that was stopped there.
void BishopBehaviour::Alive() {
  EnemyBehaviour::Alive();
  Entity->ComeRoundAtHalfLife();
  StartBehaviour();
}

// The execution shows the death of a stunned bishop.
void BishopBehaviour::OnDeath() {
  StopMovement();
  StopBehaviour();
  if (!Entity->IsStunt) Driver().Death();
}

// ---- his spear

DESCRIBE(BishopAttack)

Hit BishopAttack::WeaponHit() const {
  Hit hit = MakeHit();
  hit.DamageType = ::DamageType::Normal;
  hit.DamageElement = ::DamageElement::Normal;
  hit.forceGuardslide = true;
  return hit;
}

// ---- his animator

DESCRIBE(BishopAnimatorInyector, CALLS(SpearAttack))
DESCRIBE(BishopTurnBehaviour)
DESCRIBE(BishopHurtBehaviour)

void BishopAnimatorInyector::Chasing(bool isChasing) {
  // Any change between walking, chasing and idling drops a thrust that is still pending.
  Set(AttackParam, false);
  Set(ChasingParam, isChasing);
}

void BishopAnimatorInyector::Attack() {
  if (!OwnerEntity->Status.Dead) Set(AttackParam, true);
}

void BishopAnimatorInyector::Damage() {
  if (OwnerEntity->Status.Dead) return;
  Set(Turn, false);
  Set(AttackParam, false);
  Set(Hurt, true);
}

void BishopAnimatorInyector::Idle() {
  Set(Hurt, false);
  Chasing(false);
}

void BishopAnimatorInyector::Death() {
  Set(Hurt, false);
  Set(AttackParam, false);
  Play("Death");
}

void BishopAnimatorInyector::SpearAttack() {
  // The clip can still reach this event after he has been stunned, and the thrust must not land
  // then.
  if (!BehaviourAs<BishopBehaviour>().IsExecuted()) AttackAnimationEvent();
}

void BishopTurnBehaviour::OnStateEnter(engine::Animator& animator, const engine::StateInfo& state) {
  EnemyTurnBehaviour::OnStateEnter(animator, state);
  // Flips whatever orientation he has instead of aiming at the target, so each entry into the
  // state must stand for exactly one turn.
  Body(animator).SetOrientation(Opposite(Body(animator).Status.Orientation), false);
}

// Death and a stun end this state too.
void BishopHurtBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  // A hit during this state raises the trigger again; left set, it could play the state a second
  // time.
  animator.ResetTrigger(BishopAnimatorInyector::Hurt);
  if (!Body(animator).Status.Dead && !Body(animator).IsStunt) Behaviour(animator).StartBehaviour();
}

// ---- his sounds

static constexpr EntitySound kSounds[] = {{"PlayAttack", BishopAudio::AttackEventKey, EntitySound::Held},
                                          {"StopAttack", BishopAudio::AttackEventKey, EntitySound::Stopped},
                                          {"SetAttackParam", BishopAudio::AttackEventKey, EntitySound::Moves},
                                          {"PlayDeath", BishopAudio::DeathEventKey, EntitySound::Damage}};
DESCRIBE(BishopAudio, DescribeSounds<kSounds>(info); CALLS(StopAll))

void BishopAudio::OnStart() {
  // A hit can break off the thrust before its clip reaches StopAttack, so the held sound is ended
  // here.
  Owner->OnDamaged.Add(this, [this] { StopHeld(AttackEventKey); });
}

void BishopAudio::OnUpdate() {
  LoopDuring("Idle", FloatingEventKey);
  LoopDuring("Chasing", ChasingEventKey);
}

void BishopAudio::LoopDuring(engine::AnimatorId state, const char* key) {
  // Runs every frame for each loop: leaving the state or going out of sight ends the sound, and
  // coming back starts it anew.
  if (!IsSeen() || !Owner->Animator->IsName(state)) return StopHeld(key);
  engine::EventInstance& loop = Held(key);
  if (!loop) PlayEvent(loop, key);
  UpdateEvent(loop);
}

void BishopAudio::StopAll() {
  // The death sound is not in this list, so disabling him does not cut it off here.
  for (const char* key : {AttackEventKey, ChasingEventKey, FloatingEventKey}) StopHeld(key);
}
