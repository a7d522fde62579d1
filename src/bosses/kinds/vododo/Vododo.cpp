/*
 * Connects the boss's body to his sounds, his contact damage and his animation graph. Sounds are
 * asked for by name and looked up through a table, and the damage area's collider decides whether
 * touching him hurts. The graph's states search upwards from the animator's object for the brain
 * or the body, to report the two ends of a teleport and to remove him after his death.
 */
#include "bosses/kinds/vododo/Vododo.h"

#include "bosses/kinds/vododo/VododoBehaviour.h"
#include "bosses/kinds/vododo/VododoBossFightPoints.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/framework/EntityMotionChecker.h"

// The last three rows share one event key, so StopAll reaches the spinning sound and none of the
// others.
static constexpr EntitySound kVododoSounds[] = {
    {"PlayDeath", VododoAudio::DeathEventKey, EntitySound::Damage},
    {"PlaySwordlessDash", VododoAudio::SwordlessDashEventKey, EntitySound::Motion},
    {"PlayTeleportOut", VododoAudio::TeleportOutEventKey, EntitySound::Motion},
    {"PlayTeleportIn", VododoAudio::TeleportInEventKey, EntitySound::Motion},
    {"PlayPlunge", VododoAudio::PlungeEventKey, EntitySound::Attack},
    {"PlayToss", VododoAudio::SwordTossEventKey, EntitySound::Attack},
    {"PlayPreDash", VododoAudio::PreDashEventKey, EntitySound::Attack},
    {"PlayHitWall", VododoAudio::SwordStuckEventKey, EntitySound::Attack},
    {"PlayBigDash", VododoAudio::BigDashEventKey, EntitySound::Attack},
    {"PlaySpinSword", VododoAudio::SpinSwordEventKey, EntitySound::Restarted},
    {"StopSpinSword", VododoAudio::SpinSwordEventKey, EntitySound::Stopped},
    {"StopAll", VododoAudio::SpinSwordEventKey, EntitySound::Stopped}};

DESCRIBE(Vododo, FIELDS(BossFightPoints) CALLS(ActivateColliders))
DESCRIBE(VododoAudio, CALLS(EndSwordSpinSound) DescribeSounds<kVododoSounds>(info);)
DESCRIBE(VododoAnimatorInyector)
DESCRIBE(VododoTeleportOutBehaviour)
DESCRIBE(VododoTeleportInBehaviour)
DESCRIBE(VododoDeathBehaviour)

void Vododo::OnStart() {
  BossBody::OnStart();
  Status.CastShadow = true;
}

void Vododo::OnUpdate() { Status.IsGrounded = MotionChecker->HitsFloor; }

// Once he is dead, a call with true switches the collider off as well, so a late call can't make
// the corpse harmful.
void Vododo::ActivateColliders(bool activate) { DamageArea->EnableCollider(activate && !Status.Dead); }

// Switching the collider off through ActivateColliders therefore ends contact damage too, whatever
// the base class answers.
bool Vododo::HurtsByContact() const {
  return BossBody::HurtsByContact() && DamageArea->DamageAreaCollider()->Enabled();
}

// ---- being hit

void Vododo::Guarded(const Hit& hit) {
  engine::Note("GUARDED HIT");
  SleepTimeByHit(hit);
}

void Vododo::Die() {
  BossBody::Die();
  Sound("PlayDeath");
}

// ---- his graph's states

void VododoTeleportOutBehaviour::OnStateEnter(engine::Animator& animator, const engine::StateInfo&) {
  if (auto* behaviour = animator.Host().GetAbove<VododoBehaviour>()) behaviour->OnTeleportOutAnimationStarts();
}

void VododoTeleportInBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  if (auto* behaviour = animator.Host().GetAbove<VododoBehaviour>()) behaviour->OnTeleportInAnimationFinished();
}

void VododoDeathBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  // The body's own object is destroyed, not the animator's, which may sit below it. This waits for
  // the state to be left, so he stays in the scene while it plays.
  if (auto* body = animator.Host().GetAbove<Vododo>()) body->Host().Destroy();
}
