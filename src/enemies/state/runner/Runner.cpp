/*
 * Wires up an enemy that hurts by touch, and plays its sounds. The enemy finds its helpers below
 * its own object when it awakes. The attack relies on that: it listens to the contact component,
 * remembers whom it reported last, and counts down in its update before it hits.
 */
#include "enemies/state/runner/Runner.h"

#include "engine/scene/Time.h"
#include "entities/ContactDamage.h"
#include "entities/StateMachine.h"
#include "entities/VisionCone.h"
#include "presentation/FMODAudioManager.h"

DESCRIBE(Runner)
DESCRIBE(RunnerAttack)
DESCRIBE(RunnerAnimatorInjector)

void Runner::OnAwake() {
  WalkingEnemy::OnAwake();
  VisionCone = Host().GetBelow<::VisionCone>();
  StateMachine = Host().GetBelow<::StateMachine>();
  ContactDamage = Host().GetBelow<::ContactDamage>();
}

// ---- the touch

void RunnerAttack::OnStart() {
  EnemyAttack::OnStart();
  static_cast<Runner&>(*EntityOwner).ContactDamage->OnContactDamage.Add(this, [this](engine::Referable* touched) {
    damageableTarget = touched;
  });
}

void RunnerAttack::OnUpdate() {
  const Runner& body = static_cast<Runner&>(*EntityOwner);
  if (body.Status.Dead) return;
  auto* touched = dynamic_cast<IDamageable*>(damageableTarget.Get());
  if (touched && body.ContactDamage->IsTargetOverlapped) {
    contactDamageCoolDown -= engine::Time::delta;
    if (contactDamageCoolDown > 0) return;
    ContactAttack(*touched);
  }
  // Reached right after a hit, and also when the target is gone, can't be damaged or no longer
  // overlaps. With kRest = 1 and frames of 0.25 s the hit falls on the fourth frame, while
  // stepping out after the third starts the full second again.
  contactDamageCoolDown = kRest;
}

// ---- sounds

static constexpr EntitySound kSounds[] = {{"PlayRun", "RunnerRun", EntitySound::Motion},
                                          {"PlaySlide", "RunnerSlide", EntitySound::Motion}};
DESCRIBE(RunnerAudio, FIELDS(ScreamEventKey) DescribeSounds<kSounds>(info);
         CALLS(PlayScream, StopScream, SetScreamParam, PlayDeath))

void RunnerAudio::PlayScream() {
  StopScream();
  Core::Audio->PlayEventNoCatalog(_screamEventInstance, ScreamEventKey, Position());
}

void RunnerAudio::PlayDeath() {
  StopScream();
  PlayOneShotEvent("RunnerDeath", FxSoundCategory::Damage);
}
