/*
 * Decides when the runner chases, turns, slides to a halt and rages. OnUpdate picks the idle or
 * the chase state from sight and a memory timer, and the chase state then calls Chase or
 * StopMovement each frame. StopMovement doesn't halt him at full speed but starts ReduceSpeed,
 * which ends in Stop. Turning and screaming are driven by animation states, whose flags hold the
 * chase back until the clips are over.
 */
#include "enemies/kinds/runner/RunnerBehaviour.h"

#include "core/util/GameplayUtils.h"
#include "enemies/framework/EntityMotionChecker.h"
#include "engine/math/Random.h"
#include "engine/scene/Time.h"
#include "entities/StateMachine.h"
#include "entities/combat/ContactDamage.h"
#include "entities/motion/PlatformCharacterController.h"

DESCRIBE(RunnerBehaviour, FIELDS(ChasingRemainTime, ChasingImpasse, DecelerationFactor, frenzyFactor, angryParticles)
                              CALLS(Stop, Scream, CanChase))

// ---- its two states

void RunnerIdleState::OnStateEnter() { Mind->StopMovement(); }

void RunnerChaseState::OnStateEnter() {
  Mind->FaceTarget();
  CurrentChasingImpasse = Mind->ChasingImpasse;
}

void RunnerChaseState::Update() {
  // Comes first, so that no new push or turn disturbs a clip that is playing.
  if (Mind->TurningAround || Mind->IsScreaming) return Mind->StopMovement();
  if (!Mind->CanChase()) {
    Mind->StopMovement();
    return Mind->FaceTarget();
  }
  // The count runs only while the target is behind, and he overruns him meanwhile. It isn't
  // refilled when the target is in front again: with an impasse of 0.5, after 0.3 seconds behind,
  // a later 0.2 is enough to bring him to the turn.
  if (Mind->IsTargetBehind() && (CurrentChasingImpasse -= engine::Time::delta) < 0) {
    Mind->StopMovement();
    Mind->FaceTarget();
    CurrentChasingImpasse = Mind->ChasingImpasse;
    return;
  }
  Mind->Chase(Mind->GetTarget());
}

// ---- its choice

void RunnerBehaviour::OnStart() {
  Body().ContactDamage->OnContactDamage.Add(this, &RunnerBehaviour::OnContactDamage);
  if (angryParticles) Entity->OnDeath.Add(angryParticles.Get(), &engine::Particles::Stop);
}

void RunnerBehaviour::OnUpdate() {
  if (!HasTarget()) return;
  StateMachine& machine = *Body().StateMachine;
  // Tested before sight, so a stunned runner doesn't chase a player he can see.
  if (IsDead() || Entity->IsStunt) {
    machine.SwitchState<RunnerIdleState>();
  } else if (CanSeeTarget()) {
    // Refilled while he sees the player. With a value of 2 he keeps chasing for about two seconds
    // after losing sight.
    _currentChasingTime = ChasingRemainTime;
    machine.SwitchState<RunnerChaseState>();
  } else if ((_currentChasingTime -= engine::Time::delta) < 0) {
    machine.SwitchState<RunnerIdleState>();
  }
}

void RunnerBehaviour::OnPlayerDead() {
  Body().StateMachine->SwitchState<RunnerIdleState>();
  // Without this the next OnUpdate could start the chase again.
  SetEnabled(false);
}

// ---- running

bool RunnerBehaviour::IsTargetBehind() {
  const engine::Object* target = GetTarget();
  // A target 3 units to the left of a runner who faces right gives -3, so it is behind. An equal x
  // gives 0 and doesn't count.
  return target && (target->Position().x - Position().x) * SignOf(Entity->Status.Orientation) < 0;
}

void RunnerBehaviour::Chase(engine::Object*) {
  // Needed on each call, because slowing down lowers this limit and Stop leaves it at 0.
  Entity->Controller->SetMaxWalkingSpeed(MaxSpeed);
  Entity->EnemyAttack->SetContactDamageType(DamageType::Heavy);
  Entity->EnemyAttack->SetContactDamage(Entity->Stats.Strength.Final());
  PushStick();
  Entity->IsChasing = Entity->IsAttacking = true;
  Body().AnimatorInjector->Run(true);
}

void RunnerBehaviour::StopMovement() {
  // The states call this repeatedly. Once the first step of ReduceSpeed has lowered the limit, the
  // test fails and no second slowdown starts.
  if (Entity->Controller->MaxWalkingSpeed() >= MaxSpeed) Start(ReduceSpeed());
  Entity->IsChasing = Entity->IsAttacking = false;
  // Takes back the heavy, strength-based touch that Chase gave him.
  Entity->EnemyAttack->SetContactDamageType(DamageType::Normal);
  Entity->EnemyAttack->SetContactDamage(Entity->EnemyAttack->ContactDamageAmount);
  Body().AnimatorInjector->Run(false);
}

// In the second half of a turn it looks one way and still slides the other, where its probes don't reach.
bool RunnerBehaviour::SlidesBackOverAnEdge() const {
  const float back = -SignOf(Entity->Status.Orientation);
  if (Entity->Controller->PlatformCharacterPhysics().HSpeed() * back <= 0) return false;
  const EntityMotionChecker& probes = *Body().MotionChecker;
  // Mirrors the forward probe: with an xOffset of 0.5 and facing right, it looks for ground 0.5 to
  // the left.
  const glm::vec2 behind = glm::vec2(probes.Position()) + glm::vec2(probes.xOffset * back, probes.yOffset);
  return !ProbeGround(behind, probes.RangeGroundDetection, probes.BlockLayerMask);
}

engine::Sequence RunnerBehaviour::ReduceSpeed() {
  // From a limit of 6 and a factor of 12 the slide lasts about half a second. A blocked way or an
  // edge behind him breaks it off early, and Stop then halts him at once.
  for (float speed = Entity->Controller->MaxWalkingSpeed(); speed > 0 && CanChase() && !SlidesBackOverAnEdge();) {
    speed -= engine::Time::delta * DecelerationFactor;
    // The last step can pass below zero, hence the clamp.
    Entity->Controller->SetMaxWalkingSpeed(std::max(speed, 0.f));
    co_await engine::NextFrame();
  }
  Stop();
}

void RunnerBehaviour::Stop() {
  Halt();
  Entity->Controller->SetMaxWalkingSpeed(0);
}

void RunnerBehaviour::LookAtTarget(glm::vec3 targetPos) {
  const float ahead = (targetPos.x - Position().x) * SignOf(Entity->Status.Orientation);
  // Only starts the clip; the orientation itself changes halfway through it, in
  // RunnerTurnAroundBehaviour.
  if (ahead <= 0) Body().AnimatorInjector->TurnAround();
}

// ---- rage

bool RunnerBehaviour::LessThanHalfHP() const { return Entity->CurrentLife() < Entity->Stats.Life.CurrentMax() / 2; }

void RunnerBehaviour::Scream() {
  // Losing life isn't enough to enrage him: it takes a scream below half. With a maximum of 100,
  // 49 qualifies and 50 doesn't.
  if (!frenzy && LessThanHalfHP()) SetFrenzy();
  Body().AnimatorInjector->Scream();
}

void RunnerBehaviour::SetFrenzy() {
  frenzy = true;
  Entity->Animator->speed = frenzyFactor;
  SetAnimator("FRENZY", true);
  Entity->Controller->SetMaxWalkingSpeed(Entity->Controller->MaxWalkingSpeed() * frenzyFactor);
  if (angryParticles) angryParticles->Play();
}

// ---- being stunned

void RunnerBehaviour::Execution() {
  EnemyBehaviour::Execution();
  // The stun may have cut off a scream, whose sound would otherwise play on.
  Entity->Sound("StopScream");
  Stop();
  Entity->OfferExecution();
}

void RunnerBehaviour::Alive() {
  EnemyBehaviour::Alive();
  Entity->ComeRoundAtHalfLife();
}

// ---- what its animation does

DESCRIBE(RunnerScreamBehaviour)
DESCRIBE(RunnerTurnAroundBehaviour)

void RunnerScreamBehaviour::OnStateEnter(engine::Animator& animator, const engine::StateInfo&) {
  // Set before stopping, so that the chase state sees it and doesn't push him on.
  BehaviourAs<RunnerBehaviour>(animator).IsScreaming = true;
  BehaviourAs<RunnerBehaviour>(animator).Stop();
}

void RunnerScreamBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  BehaviourAs<RunnerBehaviour>(animator).IsScreaming = false;
}

void RunnerTurnAroundBehaviour::OnStateEnter(engine::Animator& animator, const engine::StateInfo& state) {
  EnemyTurnBehaviour::OnStateEnter(animator, state);
  // These flags outlast a single turn, so each turn has to clear them.
  _turned = _throwScream = false;
}

void RunnerTurnAroundBehaviour::OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) {
  constexpr float kTurns = 0.5f, kMayScream = 0.9f, kChance = 0.3f;
  Enemy& runner = Body(animator);
  if (state.time > kTurns && !std::exchange(_turned, true))
    runner.SetOrientation(Opposite(runner.Status.Orientation), false);
  // The exchange comes before the draw, so there is one draw per turn. Drawing 0.3 anew on each
  // frame would give about 83% after five frames.
  if (state.time > kMayScream && !std::exchange(_throwScream, true) && engine::Random::Chance(kChance))
    BehaviourAs<RunnerBehaviour>(animator).Scream();
}

void RunnerTurnAroundBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo& state) {
  EnemyTurnBehaviour::OnStateExit(animator, state);
  // TurnAround set this, and leaving the state by whatever way has to clear it.
  animator.Set("TURNING", false);
}
