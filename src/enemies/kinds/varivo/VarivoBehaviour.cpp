/*
 * Decides when the giant sleeps, plods forward, goes back to his post, smashes or takes a quick
 * step. The update wakes him through the chase state once he hears the player; after that, seeing
 * leads to the attack state, and only hearing to the chase. The states order steps and smashes
 * through the behaviour, which sets pace, contact damage and animation flags. CurrentAttackLapse
 * ties them together: the attack state acts when it reaches the cool-down, and a finished quick
 * step fills it at once.
 */
#include "enemies/kinds/varivo/VarivoBehaviour.h"

#include "audio/FMODAudioManager.h"
#include "enemies/framework/EntityMotionChecker.h"
#include "enemies/kinds/varivo/Varivo.h"
#include "engine/math/Random.h"
#include "engine/scene/Time.h"
#include "entities/motion/PlatformCharacterController.h"

DESCRIBE(VarivoBehaviour, FIELDS(AttackCooldown, AwaitBeforeBackward, repeatSmashProbability, playOnHurt, OnHurt))

Varivo& VarivoBehaviour::Body() const { return BodyAs<Varivo>(); }

void VarivoBehaviour::OnStart() {
  // Must be read before any change of pace, since SetPace multiplies it.
  originalSpeed = Entity->Controller->MaxWalkingSpeed();
  Entity->OnDeath.Add(this, &VarivoBehaviour::OnDeath);
  Entity->StateMachine->SwitchState<VarivoStateBackwards>();
}

void VarivoBehaviour::OnUpdate() {
  if (IsDead() || Entity->IsStunt) return StopMovement();
  // IsAwake is set by the chase state's update, not here. Nothing sets it back, so he falls asleep
  // no more.
  if (!IsAwake && PlayerHeard) Entity->StateMachine->SwitchState<VarivoStateChase>();
}

// ---- steps

void VarivoBehaviour::SetPace(float factor) {
  Entity->Animator->speed = factor;
  // Always worked out from the original speed, so two quick steps in a row give 1.5 times it and
  // not 2.25. The animation gets the same factor, which keeps the feet in time with the ground.
  Body().SetMovementSpeed(originalSpeed * factor);
}

void VarivoBehaviour::NormalSpeed() {
  Body().Attack->SetContactDamageType(DamageType::Normal);
  SetPace(1);
}

void VarivoBehaviour::SpeedUp(bool changeContactDamage) {
  if (changeContactDamage) Body().Attack->SetContactDamageType(DamageType::Heavy);
  SetPace(kQuickStep);
}

void VarivoBehaviour::SingleStep(bool forward) {
  VarivoAnimatorInyector& driver = Body().Driver();
  // Removed before it is added, so that a step which was broken off without a notice doesn't leave
  // a second subscription.
  driver.OnStepFinished.Remove(this, &VarivoBehaviour::OnStepFinished);
  driver.OnStepFinished.Add(this, &VarivoBehaviour::OnStepFinished);
  driver.Step(forward);
  // Only a step forward makes his touch heavy; both are quick.
  SpeedUp(forward);
}

void VarivoBehaviour::OnStepFinished() {
  Body().Driver().OnStepFinished.Remove(this, &VarivoBehaviour::OnStepFinished);
  NormalSpeed();
  StopMovement();
  // Fills the lapse, so the attack state acts on its next update without waiting. As the last
  // action was a step, that will be a smash.
  CurrentAttackLapse = AttackCooldown;
}

void VarivoBehaviour::StepBackwards() {
  NormalSpeed();
  Body().Driver().Step(false);
}

void VarivoBehaviour::Chase(engine::Object*) {
  NormalSpeed();
  Body().Driver().Step(true);
}

void VarivoBehaviour::StopMovement() {
  // Both are needed: with its flag still set, the walking state would press the stick again.
  ReleaseStick();
  Body().Driver().Stop();
}

// ---- the smash

void VarivoBehaviour::Attack() {
  NormalSpeed();
  ResetAttackCoolDown();
  // Cleared half a second after the smash's animation ends, or by the attack state's exit if that
  // animation isn't playing.
  Entity->IsAttacking = true;
  Body().Driver().Attack();
}

bool VarivoBehaviour::ShouldRepeatSmash() const { return engine::Random::Chance(repeatSmashProbability); }

// ---- what happens to him

void VarivoBehaviour::Damage() {
  if (playOnHurt) Core::Audio->PlaySfx(OnHurt);
}

void VarivoBehaviour::Execution() {
  EnemyBehaviour::Execution();
  Entity->Sound("StopAttack");
  // Leaving the attack state reads the animator and resets its trigger, so this comes before the
  // animator's object is switched off at the end.
  Entity->StateMachine->SwitchState<VarivoStateBackwards>();
  Body().Attack->StopAttack();
  Entity->OfferExecution();
  Body().Driver().Host().SetActive(false);
}

void VarivoBehaviour::Alive() {
  EnemyBehaviour::Alive();
  Body().Driver().Host().SetActive(true);
  Entity->ComeRoundAtHalfLife();
}

void VarivoBehaviour::OnDeath() {
  // A quick step may have been under way; this brings the animation back to its ordinary rate and
  // the touch to normal damage.
  NormalSpeed();
  Body().Driver().Death();
  if (auto* box = Entity->SpriteRenderer->Get<engine::BoxCollider>()) box->SetEnabled(false);
}

// ---- the states

// Here and in the chase the rest of the update still runs after a switch: a step that it orders goes on until the
// attack state's first action.
void VarivoStateBackwards::Update() {
  if (!Mind->IsAwake) return;
  if (Mind->PlayerSeen)
    Machine->SwitchState<VarivoStateAttack>();
  else if (Mind->PlayerHeard)
    Machine->SwitchState<VarivoStateChase>();
  _currentAwaitBeforeBackwards += engine::Time::delta;
  // With an AwaitBeforeBackward of 2 he stands for two seconds, then walks back on each update
  // until he is within one unit of his post.
  const bool goesBack = Mind->Body().IsAwayFromStart() && _currentAwaitBeforeBackwards >= Mind->AwaitBeforeBackward;
  goesBack ? Mind->StepBackwards() : Mind->StopMovement();
}

void VarivoStateChase::Update() {
  Mind->IsAwake = true;
  if (Mind->PlayerSeen)
    Machine->SwitchState<VarivoStateAttack>();
  else if (!Mind->PlayerHeard)
    Machine->SwitchState<VarivoStateBackwards>();
  // He stops where the checker finds no floor, even while he hears the player.
  if (!Mind->Entity->MotionChecker->HitsFloor) return Mind->StopMovement();
  if (Mind->HasTarget()) Mind->Chase(Mind->Entity->Target);
}

void VarivoStateAttack::Update() {
  Mind->CurrentAttackLapse += engine::Time::delta;
  // The senses are looked at only after an action, so he doesn't leave this state in the middle of
  // a cool-down when the player slips out of sight.
  if (Mind->CurrentAttackLapse < Mind->AttackCooldown) return;
  Mind->ResetAttackCoolDown();
  Act();
  if (Mind->PlayerSeen) return;
  Mind->PlayerHeard ? Machine->SwitchState<VarivoStateChase>() : Machine->SwitchState<VarivoStateBackwards>();
}

VarivoStateAttack::VARIVO_ACTIONS VarivoStateAttack::GetAction() {
  using enum VARIVO_ACTIONS;
  // Any step is followed by a smash. lastAction starts as a step and outlives the state, so his
  // very first action is a smash too.
  if (lastAction != SMASH || Mind->ShouldRepeatSmash()) return SMASH;
  // From a balance of 0 he steps back, to -1; the next step goes forward, to 0 again. The balance
  // thus never leaves those two values.
  const bool forward = walkBalance < 0;
  walkBalance += forward ? 1 : -1;
  return forward ? STEP_FORWARD : STEP_BACK;
}

// At his post he smashes instead of stepping back; it still counts as a step.
void VarivoStateAttack::Act() {
  using enum VARIVO_ACTIONS;
  // Clears the flags of an earlier step first, so that it doesn't run on into the new action.
  Mind->StopMovement();
  lastAction = GetAction();
  engine::Note("ACTION = " + std::string(engine::NameOf(lastAction)));
  if (lastAction == STEP_FORWARD) return Mind->SingleStep(true);
  if (lastAction == STEP_BACK && Mind->Body().IsAwayFromStart()) return Mind->SingleStep(false);
  Mind->Attack();
}

// A smash that has only been ordered is dropped, and no exit of its animation will clear IsAttacking.
void VarivoStateAttack::OnStateExit() {
  Mind->ResetAttackCoolDown();
  Varivo& body = Mind->Body();
  // If the smash is already playing, its own exit clears the flag later.
  if (!body.Animator->IsName("Attack")) body.IsAttacking = false;
  body.Driver().ResetAttackTrigger();
}
