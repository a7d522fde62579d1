/*
 * Gives the giant his body, his smash with its row of waves, the link to his animation graph, and
 * his sounds. The behaviour orders a step by setting a flag; the walking state turns that flag
 * into stick input and reports the end of the step. A smash hits first, then lays its waves and
 * fires them in a sequence that StopAttack can cut short. When the attack state ends, the
 * cool-down starts again and IsAttacking is cleared a little later.
 */
#include "enemies/kinds/varivo/Varivo.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "core/PoolManager.h"
#include "core/util/GameplayUtils.h"
#include "enemies/attacks/VarivoGroundWave.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/framework/EnemyInputs.h"
#include "enemies/kinds/varivo/VarivoBehaviour.h"
#include "entities/motion/PlatformCharacterController.h"
#include "entities/motion/RootMotionDriver.h"

// ---- his body

DESCRIBE(Varivo, CALLS(SetOrientationAtStart))

Varivo::Varivo() {
  using enum HitStep;
  hitSteps = {Ignore, Execution, Blink, Hurt, Sleep, React};
}

void Varivo::OnAwake() {
  HeavyWalker::OnAwake();
  Attack = Host().GetBelow<VarivoAttack>();
}

VarivoAnimatorInyector& Varivo::Driver() const { return static_cast<VarivoAnimatorInyector&>(*AnimatorInyector); }

// EnablePhysics gives him his gravity when it enables the controller.
void Varivo::SetPositionAtStart() {
  HeavyWalker::SetPositionAtStart();
  if (!Controller->Enabled()) Controller->PlatformCharacterPhysics().SetGravityScale(0);
  // Read after the base class has placed him, so that this is where he really stands.
  StartPosition = Position();
}

// The slack of one unit lets him count as home without hitting the exact spot; at a distance of
// exactly 1 he is there.
bool Varivo::IsAwayFromStart() const { return glm::distance(glm::vec2(Position()), StartPosition) > 1; }

void Varivo::SetOrientationAtStart(glm::vec3 targetPos) {
  SetOrientation(targetPos.x > Position().x ? EntityOrientation::Right : EntityOrientation::Left, true, true);
}

// ---- his smash

DESCRIBE(VarivoAttack, FIELDS(GroundWave, WavesAmount, WavesSpawningLapse, GroundWavesSpacing, SpawnWaves))

void VarivoAttack::OnStart() {
  WeaponAttack::OnStart();
  GroundWaveRoot = EntityOwner->Host().GetBelow<RootMotionDriver>();
  // Room for two rows, 6 for 3 waves, so a new smash can lay its row while the last one is still
  // out.
  _waves.Claim(GroundWave, 2 * WavesAmount);
}

Hit VarivoAttack::WeaponHit() const {
  Hit hit = MakeHit();
  hit.DamageElement = ::DamageElement::Normal;
  hit.Unnavoidable = true;
  return hit;
}

void VarivoAttack::CurrentWeaponAttack() {
  WeaponAttack::CurrentWeaponAttack();
  if (SpawnWaves && GroundWave) Start(LayWaves(), _spawning);
}

glm::vec3 VarivoAttack::GroundWavePosition() const {
  return MirroredPoint(GroundWaveRoot->Host(), EntityOwner->Status.Orientation);
}

engine::Sequence VarivoAttack::LayWaves() {
  // From here on StopAttack no longer reaches the waves of the smash before.
  _varivoGroundWaves.clear();
  for (int i = 0; i < WavesAmount; ++i) {
    // The first wave lies at the root itself. With a spacing of 2 and him facing left, the third
    // is at 2 * 2 * -1 = -4. If the pool gives none, its place stays empty and the others keep
    // theirs.
    const float spacing = float(i) * GroundWavesSpacing * SignOf(EntityOwner->Status.Orientation);
    if (engine::Object* laid = TakeFromPool(GroundWave, GroundWavePosition() + glm::vec3(spacing, 0, 0)))
      _varivoGroundWaves.emplace_back(laid->GetBelow<VarivoGroundWave>())->SetOwner(*EntityOwner);
    co_await engine::EndOfFrame();
  }
  co_await TriggerWaves(_varivoGroundWaves);
}

// The list is taken by value: the next smash clears the member while this may still be waiting
// between two waves.
engine::Sequence VarivoAttack::TriggerWaves(Waves waves) {
  for (const auto& wave : waves) {
    // A wave that is gone is skipped, but its pause is kept. With a lapse of 1, three waves go off
    // at 0, 1 and 2 seconds.
    if (wave) wave->TriggerWave();
    co_await engine::Seconds(WavesSpawningLapse);
  }
}

void VarivoAttack::StopAttack() {
  // The sequence stops first, so that it neither lays nor fires anything more. Waves that no
  // longer wait for him are left alone.
  _spawning.Stop();
  for (const auto& wave : _varivoGroundWaves)
    if (wave && wave->WaitsFor(*EntityOwner)) wave->Recycle();
}

// ---- his animator

DESCRIBE(VarivoAnimatorInyector, CALLS(AttackEvent, AnimatorEvent_Dispose))
DESCRIBE(VarivoWalkBehaviour)
DESCRIBE(VarivoAttackBehaviour)

void VarivoAnimatorInyector::Step(bool forward) {
  Set(forward ? Forward : Backward, true);
  // Forward wins whichever way the order came: Step(true) clears a backward step, and Step(false)
  // during a forward one is undone here.
  if (OwnerEntity->Animator && OwnerEntity->Animator->Flag(Forward)) Set(Backward, false);
}

void VarivoAnimatorInyector::Stop() {
  Set(Forward, false);
  Set(Backward, false);
}

void VarivoAnimatorInyector::AttackEvent() {
  AttackAnimationEvent();
  ResetAttackTrigger();
}

void VarivoWalkBehaviour::OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) {
  constexpr float kStepEndsAt = 0.9f;
  auto& body = BodyAs<Varivo>(animator);
  // The time counts whole loops, so only its fraction tells how far the step is: 2.95 gives 0.95
  // and ends it, 2.4 gives 0.4 and walks on. The notice is sent on each update of the last tenth,
  // so a listener that wants it once must remove itself.
  if (std::fmod(state.time, 1.f) > kStepEndsAt) {
    body.EnemyBehaviour->Halt();
    return body.Driver().NotifyOnStepFinished();
  }
  const float ahead = SignOf(body.Status.Orientation);
  if (animator.Flag(VarivoAnimatorInyector::Forward))
    body.Input->HorizontalInput = ahead;
  else if (animator.Flag(VarivoAnimatorInyector::Backward))
    body.Input->HorizontalInput = -ahead;
}

void VarivoWalkBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  // Otherwise the last input would stay pressed and he would slide on outside the walk.
  Behaviour(animator).ReleaseStick();
}

static engine::Sequence EndAttackLater(engine::Ref<Enemy> body) {
  constexpr float kLingers = 0.5f;
  co_await engine::Seconds(kLingers);
  if (body) body->IsAttacking = false;
}

void VarivoAttackBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  BehaviourAs<VarivoBehaviour>(animator).ResetAttackCoolDown();
  Body(animator).Sound("StopAttack");
  // Started on the core and not on him; the reference is tested after the wait, since he may be
  // gone by then.
  Core::Instance()->Start(EndAttackLater(&Body(animator)));
}

// ---- his sounds

DESCRIBE(VarivoAudio, CALLS(PlayDeath, PlayAttack, StopAttack, PlayLeftLeg, PlayRightLeg, PlayIdle, SetAttackMoveParam))
DESCRIBE(OrlaneAudio)
DESCRIBE(LionheadAudio)

void VarivoAudio::PlayIdle() {
  if (IsSeen() && !Owner->Status.Dead) PlayOneShotEvent("VarivoIdle", FxSoundCategory::Motion);
}

void OrlaneAudio::PlayIdle() {
  if (IsSeen()) PlayOneShotEvent("OrlaneIdle", FxSoundCategory::Motion);
}

void LionheadAudio::PlayDeath() {
  // A held attack sound would otherwise go on over his death. It stops this class's own event,
  // which differs from the one in the base class.
  StopAttack();
  PlayOneShotEvent("LeonDeath", FxSoundCategory::Damage);
}
