/*
 * Runs the lady who fires a beam after a warning. Her animator's Attack marks her as attacking and
 * launches the beam; the attack loop state then keeps "FIRING" set while it burns, and clears the
 * mark on leaving. The mark also decides whether a hit makes her flinch, here and in the shared
 * behaviour. Teleporting out and dying both clear the beam.
 */
#include "enemies/kinds/floatinglady/InkLady.h"

#include "enemies/attacks/ZadudIdevBeamAttack.h"
#include "enemies/kinds/floatinglady/MeltedLadyBehaviour.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "projectiles/BossHomingLaserAttack.h"

DESCRIBE(InkLady, FIELDS(BeamAttackTime))
DESCRIBE(FloatingLadyAttack, FIELDS(BeamAttack))

void InkLady::OnAwake() {
  FloatingLady::OnAwake();
  Attack = Host().GetBelow<BossHomingLaserAttack>();
}

void InkLady::Die() {
  FloatingLady::Die();
  Attack->Clear();
}

void FloatingLadyAttack::OnStart() {
  EnemyAttack::OnStart();
  // The cast drops the fraction, so a Strength of 12.9 deals 12. It is read once, at the start;
  // later changes of Strength don't reach the beam from here.
  if (BeamAttack) BeamAttack->SetDamage(int(EntityOwner->Stats.Strength.Final()));
}

// ---- her animator

DESCRIBE(InkLadyAnimatorInjector, CALLS(LaunchBeam, LookAtTarget, SetBeamPosition))
DESCRIBE(InkLadyAttackLoopBehaviour)

// A lady that was hit from afar may be firing when her first teleport begins, and her beam would stay where she was.
void InkLadyAnimatorInjector::TeleportOut() {
  FloatingLadyAnimatorInjector::TeleportOut();
  Lady().Attack->Clear();
}

void InkLadyAnimatorInjector::Attack() {
  // Without an animator the loop state could not run, and nothing there would clear IsAttacking
  // again.
  if (!EntityAnimator) return;
  FloatingLadyAnimatorInjector::Attack();
  Lady().IsAttacking = true;
  LaunchBeam();
}

void InkLadyAnimatorInjector::Death() {
  Set(AttackParam, false);
  FloatingLadyAnimatorInjector::Death();
}

void InkLadyAnimatorInjector::Hurt() {
  // Has to agree with the test in MeltedLadyBehaviour::OnDamaged. If that one marked her as hurt
  // while this one refused the flinch, no clip would come to teleport her and make her tangible
  // again.
  if (!Lady().IsAttacking) Flinch();
}

void InkLadyAnimatorInjector::LaunchBeam() {
  // 0.9 of 0.55 is 0.495 seconds, so the check comes about 0.055 seconds before the warning ends.
  constexpr float kLastCheck = 0.9f * InkLady::kWarningSeconds;
  InkLady& lady = Lady();
  if (lady.Status.Dead) return;
  // Comes before the launch, because the beam takes her orientation and starts from the mount, and
  // both depend on the side she faces.
  LookAtTarget();
  lady.Attack->DelayedTargetedBeam(lady.Target, InkLady::kWarningSeconds, lady.BeamAttackTime, lady.Status.Orientation,
                                   true);
  Start(CheckIfDeadBeforeFiring(kLastCheck));
}

void InkLadyAnimatorInjector::LookAtTarget() {
  Lady().Behaviour->FaceTarget();
  SetBeamPosition();
}

void InkLadyAnimatorInjector::SetBeamPosition() {
  engine::Object& mount = Lady().Attack->Host();
  glm::vec3 place = mount.LocalPosition();
  // Taking the absolute value first makes repeated calls harmless: an x of 0.8 or -0.8 becomes
  // -0.8 when she is flipped and 0.8 when she isn't.
  place.x = std::abs(place.x) * (Lady().SpriteRenderer->flipX ? -1.f : 1.f);
  mount.SetLocalPosition(place);
}

engine::Sequence InkLadyAnimatorInjector::CheckIfDeadBeforeFiring(float warningDelay) {
  co_await engine::Seconds(warningDelay);
  if (Lady().Status.Dead) Lady().Attack->Clear();
}

void InkLadyAttackLoopBehaviour::OnStateEnter(engine::Animator& animator, const engine::StateInfo&) {
  animator.Set(Firing, true);
  // BeamAttackTime includes the warning, so the default leaves 2 - 0.55 = 1.45 seconds. A time
  // shorter than the warning gives 0, and "FIRING" is cleared without a wait.
  const float seconds = std::max(0.f, BodyAs<InkLady>(animator).BeamAttackTime - InkLady::kWarningSeconds);
  // The wait is started on Core, not on her, so the animator may be gone when it ends;
  // StopFiringAfter tests its Ref for that.
  Core::Instance()->Start(StopFiringAfter(seconds, &animator));
}

engine::Sequence InkLadyAttackLoopBehaviour::StopFiringAfter(float seconds, engine::Ref<engine::Animator> animator) {
  if (seconds > 0) co_await engine::Seconds(seconds);
  if (animator) animator->Set(Firing, false);
}

void InkLadyAttackLoopBehaviour::OnStateUpdate(engine::Animator& animator, const engine::StateInfo&) {
  BehaviourAs<MeltedLadyBehaviour>(animator).TeleportCooldownLapse = 0;
}

void InkLadyAttackLoopBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  // The state may be left before the timed wait is over, so "FIRING" is cleared here as well.
  animator.Set(Firing, false);
  Body(animator).IsAttacking = false;
}

// ---- her sounds

static constexpr EntitySound kInkLadySounds[] = {
    {"Hurt", InkLadyAudio::MeltedLadyDamage, EntitySound::Damage},
    {"Appearing", InkLadyAudio::AppearingEventKey, EntitySound::Motion},
    {"Disappearing", InkLadyAudio::DisappearingEventKey, EntitySound::Motion},
    {"PlayDeath", InkLadyAudio::DeathEventKey, EntitySound::Damage}};
// The keys of InkLadyAudio hide those of the same name in MeltedLadyAudio, so these entries use
// her own events. The beam has no entry: InkLadyBeamAudio asks for its charge directly.
DESCRIBE(InkLadyAudio, DescribeSounds<kInkLadySounds>(info);)
DESCRIBE(InkLadyBeamAudio)

void InkLadyAudio::PlayBeamCharge(engine::EventInstance& instance) {
  // The instance belongs to the caller and is used again for each charge, so the last one is
  // stopped first.
  StopEvent(instance);
  PlayEvent(instance, BeamFireEventKey, false);
}

void InkLadyBeamAudio::Wake() { _audio = engine::Scene::FindAny<InkLadyAudio>(); }

void InkLadyBeamAudio::PlayBeamCharge() {
  if (_audio) _audio->PlayBeamCharge(_beamFireEventInstance);
}
