/*
 * Decides whether an enemy stands or runs at its target, and moves it through the controller's top
 * speed and the input's direction. OnUpdate picks the idle or the chase state from the vision cone
 * and a countdown; the chase state then runs, stops or turns him in its own update. Turns and
 * screams go through the animator: the code here only asks for them, and the state behaviours at
 * the end flip his orientation and hold him still while he screams.
 */
#include "enemies/state/runner/RunnerBehaviour.h"

#include "core/GameplayUtils.h"
#include "enemies/framework/EnemyInputs.h"
#include "enemies/framework/EntityDisplacement.h"
#include "enemies/state/runner/Runner.h"
#include "engine/math/Random.h"
#include "engine/picture/Particles.h"
#include "engine/scene/Time.h"
#include "entities/ContactDamage.h"
#include "entities/VisionCone.h"
#include "entities/platform/PlatformCharacterController.h"

DESCRIBE(RunnerBehaviour, FIELDS(ChasingRemainTime, ChasingImpasse, DecelerationFactor, frenzyFactor, angryParticles))

Runner& RunnerBehaviour::Body() const { return static_cast<Runner&>(*Entity); }

void RunnerBehaviour::OnStart() {
  Body().ContactDamage->OnContactDamage.Add(this, [this](engine::Referable*) { Scream(); });
}

void RunnerBehaviour::OnUpdate() {
  StateMachine& states = *Body().StateMachine;
  if (IsDead() || Entity->IsStunt) {
    states.SwitchState<RunnerIdleState>();
  } else if (Body().VisionCone->CanSeeTarget(Entity->Target, "Zerizazu")) {
    _currentChasingTime = ChasingRemainTime;
    states.SwitchState<RunnerChaseState>();
  } else {
    // The countdown starts at 0, so before the first sighting it falls below 0 at once and he
    // stays idle.
    _currentChasingTime -= engine::Time::delta;
    if (_currentChasingTime < 0) states.SwitchState<RunnerIdleState>();
  }
}

// His work is done.
void RunnerBehaviour::OnPlayerDead() {
  Body().StateMachine->SwitchState<RunnerIdleState>();
  SetEnabled(false);
}

// ---- the chase

void RunnerChaseState::OnStateEnter() {
  if (const engine::Object* target = Mind->Entity->Target) Mind->LookAtTarget(target->Position());
  CurrentChasingImpasse = Mind->ChasingImpasse;
}

void RunnerChaseState::Update() {
  engine::Object* target = Mind->Entity->Target;
  if (!target || Mind->TurningAround || Mind->IsScreaming) return Mind->StopMovement();
  if (!Mind->CanChase()) {
    Mind->StopMovement();
    // At a wall or a ledge he turns only if the target is behind him. With the target ahead,
    // LookAtTarget does nothing and he waits there.
    return Mind->LookAtTarget(target->Position());
  }
  const float ahead = (target->Position().x - Mind->Position().x) * SignOf(Mind->Entity->Status.Orientation);
  // The product is negative once he has passed the target: with an orientation sign of 1, himself
  // at 10 and the target at 8, it is -2. The time spent past the target adds up, since having the
  // target in front again doesn't refill it; only a new chase or the turn below does.
  if (ahead < 0) CurrentChasingImpasse -= engine::Time::delta;
  if (CurrentChasingImpasse >= 0) return Mind->Chase(target);
  CurrentChasingImpasse = Mind->ChasingImpasse;
  Mind->StopMovement();
  Mind->LookAtTarget(target->Position());
}

void RunnerBehaviour::Chase(engine::Object*) {
  Body().Controller->MaxWalkingSpeed = MaxSpeed;
  Body().Input->HorizontalInput = SignOf(Entity->Status.Orientation);
  // A running touch is heavy and takes his full strength. StopMovement puts the normal type and
  // amount back, so a chase has to end through it.
  Entity->EnemyAttack->SetContactDamageType(DamageType::Heavy);
  Entity->EnemyAttack->SetContactDamage(Entity->Stats.Strength.Final());
  Entity->IsChasing = Entity->IsAttacking = true;
  SetAnimator("RUN", true);
}

bool RunnerBehaviour::CanChase() const { return Body().MotionChecker->HitsFloor && !Body().MotionChecker->HitsBlock; }

void RunnerBehaviour::LookAtTarget(glm::vec3 targetPos) {
  // A target at exactly his own x gives 0 and counts as behind him. This method only starts the
  // animation; the orientation changes half way through it, in RunnerTurnAroundBehaviour.
  if ((targetPos.x - Position().x) * SignOf(Entity->Status.Orientation) > 0) return;
  SetAnimator("TURN_AROUND", true);
  SetAnimator("TURNING", true);
}

// ---- stopping

void RunnerBehaviour::StopMovement() {
  // The chase state calls this in each update while he waits, so a slide may start only from full
  // speed. Once ReduceSpeed has lowered the top speed below MaxSpeed, further calls start no
  // second one.
  if (Body().Controller->MaxWalkingSpeed >= MaxSpeed) Start(ReduceSpeed());
  Entity->EnemyAttack->SetContactDamageType(DamageType::Normal);
  Entity->EnemyAttack->SetContactDamage(Entity->EnemyAttack->ContactDamageAmount);
  Entity->IsChasing = Entity->IsAttacking = false;
  SetAnimator("RUN", false);
}

// A new chase doesn't end an old slide, which goes on slowing him down: he is faster at the start of a chase.
engine::Sequence RunnerBehaviour::ReduceSpeed() {
  float speed = Body().Controller->MaxWalkingSpeed;
  // From 7, with a DecelerationFactor of 2, an undisturbed slide lasts 3.5 seconds. A wall or the
  // end of the floor breaks it off, and Stop then takes away the input too.
  while (speed > 0 && CanChase()) {
    speed = std::max(speed - engine::Time::delta * DecelerationFactor, 0.f);
    Body().Controller->MaxWalkingSpeed = speed;
    co_await engine::NextFrame();
  }
  Stop();
}

void RunnerBehaviour::Stop() {
  Body().Input->HorizontalInput = 0;
  Body().Controller->PlatformCharacterPhysics.Velocity.x = 0;
  Body().Controller->MaxWalkingSpeed = 0;
}

// ---- screams and frenzy

void RunnerBehaviour::Scream() {
  // Falling below half life does nothing by itself: it is noticed here, at the next scream. The
  // flag keeps SetFrenzy from multiplying the speed a second time.
  if (!frenzy && LessThanHalfHP()) SetFrenzy();
  if (Entity->Animator) Entity->Animator->Play("Scream");
}

bool RunnerBehaviour::LessThanHalfHP() const { return Entity->CurrentLife() < Entity->Stats.Life.CurrentMax() / 2; }

void RunnerBehaviour::SetFrenzy() {
  frenzy = true;
  if (Entity->Animator) Entity->Animator->speed = frenzyFactor;
  SetAnimator("RAGE", true);
  Body().Controller->MaxWalkingSpeed *= frenzyFactor;
  if (angryParticles) angryParticles->Play();
}

// ---- his ends

void RunnerBehaviour::Death() {
  SetAnimator("DEATH", true);
  if (Entity->Target) Turn(Opposite(FacingTowards(Entity->Target->Position().x, Position().x)));
}

void RunnerBehaviour::Execution() {
  Stop();
  if (auto* audio = Host().GetBelow<RunnerAudio>()) audio->StopScream();
  WalkingBehaviour::Execution();
}

void RunnerBehaviour::EnableAttack(bool enable) { Entity->EnemyAttack->SetEnabled(enable); }

// ---- states of his animation

DESCRIBE(RunnerScreamBehaviour)
DESCRIBE(RunnerTurnAroundBehaviour)

static RunnerBehaviour& MindOf(Enemy& body) { return static_cast<RunnerBehaviour&>(*body.EnemyBehaviour); }

void RunnerScreamBehaviour::OnStateEnter(engine::Animator& animator, const engine::StateInfo&) {
  RunnerBehaviour& mind = MindOf(Body(animator));
  mind.IsScreaming = true;
  // Stop leaves the top speed at 0, too low for StopMovement to start a slide from while he
  // screams.
  mind.Stop();
}

void RunnerScreamBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  MindOf(Body(animator)).IsScreaming = false;
}

void RunnerTurnAroundBehaviour::OnStateEnter(engine::Animator& animator, const engine::StateInfo& state) {
  EnemyTurnBehaviour::OnStateEnter(animator, state);
  // Without this, a second turn through the same object would neither flip him nor roll for a
  // scream.
  _turned = _throwScream = false;
}

void RunnerTurnAroundBehaviour::OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) {
  constexpr float kFacesTheOtherSide = 0.5f, kMayScream = 0.9f, kScreams = 0.3f;
  Enemy& body = Body(animator);
  if (state.time > kFacesTheOtherSide && !std::exchange(_turned, true))
    body.SetOrientation(Opposite(body.Status.Orientation), false);
  // The flag is set whichever way the roll falls, so a turn rolls once and not again in each later
  // frame.
  if (state.time > kMayScream && !std::exchange(_throwScream, true) && engine::Random::Unit() <= kScreams)
    MindOf(body).Scream();
}

void RunnerTurnAroundBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo& state) {
  EnemyTurnBehaviour::OnStateExit(animator, state);
  animator.Set("TURNING", false);
}
