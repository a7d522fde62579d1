/*
 * Supplies the body, repeated touch damage, animation and sounds of an enemy who runs into the
 * player; RunnerBehaviour decides when he runs. ContactDamage reports what he touched, and
 * RunnerAttack times further hits for as long as the overlap lasts. The injector derives sliding
 * from the real speed and hands the end of the slide back to the behaviour.
 */
#include "enemies/kinds/runner/Runner.h"

#include <cmath>

#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/kinds/runner/RunnerBehaviour.h"
#include "engine/scene/Time.h"
#include "entities/combat/ContactDamage.h"
#include "entities/motion/PlatformCharacterController.h"

// ---- the body

DESCRIBE(Runner)

void Runner::OnAwake() {
  WalkingEnemy::OnAwake();
  AnimatorInjector = Host().GetBelow<RunnerAnimatorInjector>();
  ContactDamage = Host().GetBelow<::ContactDamage>();
}

void Runner::OnEnable() {
  Landing = false;
  if (DamageArea && DamageArea->DamageAreaCollider()) DamageArea->EnableCollider(true);
}

// ---- his touch

DESCRIBE(RunnerAttack)

void RunnerAttack::OnStart() {
  EnemyAttack::OnStart();
  _touch = EntityOwner->Host().GetBelow<ContactDamage>();
  // Only records what was touched. The hits from here come later, out of OnUpdate.
  if (_touch) _touch->OnContactDamage.Add(this, [this](engine::Referable* touched) { damageableTarget = touched; });
}

void RunnerAttack::OnUpdate() {
  auto* inside = dynamic_cast<IDamageable*>(damageableTarget.Get());
  // The target is set only by the event of _touch, so a target that isn't null means _touch was
  // found at the start; that is why it is read last.
  if (EntityOwner->Status.Dead || !inside || !_touch->IsTargetOverlapped) {
    // Time doesn't add up across touches: after 0.8 seconds of overlap and a step away, the next
    // touch waits a full second again.
    contactDamageCoolDown = kBetweenHits;
    return;
  }
  contactDamageCoolDown -= engine::Time::delta;
  if (contactDamageCoolDown > 0) return;
  contactDamageCoolDown = kBetweenHits;
  ContactAttack(*inside);
}

// ---- his animation

DESCRIBE(RunnerAnimatorInjector, CALLS(EndSlide))

void RunnerAnimatorInjector::TurnAround() {
  Set(Around, true);
  // Stays on for the whole turn; RunnerTurnAroundBehaviour clears it on exit.
  Set(Turning, true);
}

void RunnerAnimatorInjector::Death() {
  EnemyAnimatorInyector::Death();
  SetPlayerOrientation();
}

void RunnerAnimatorInjector::SetPlayerOrientation() {
  const auto& player = BodyAs<Runner>().Target;
  if (!player) return;
  // Sets the side at once, without the turning clip. At an equal x he faces left.
  const bool toTheRight = player->Position().x > OwnerEntity->Position().x;
  OwnerEntity->SetOrientation(toTheRight ? EntityOrientation::Right : EntityOrientation::Left);
}

void RunnerAnimatorInjector::OnUpdate() {
  constexpr float kStands = 0.5f;  // units a second
  // Uses the speed in either direction: -2 counts as sliding, 0.3 doesn't.
  Set("SLIDING", std::abs(BodyAs<Runner>().Controller->PlatformCharacterPhysics().HSpeed()) > kStands);
}

void RunnerAnimatorInjector::EndSlide() { BehaviourAs<RunnerBehaviour>().Stop(); }

// ---- his sounds

static constexpr EntitySound kSounds[] = {{"PlayRun", RunnerAudio::RunEventKey, EntitySound::Motion},
                                          {"PlaySlide", RunnerAudio::SlideEventKey, EntitySound::Motion},
                                          {.operation = "PlayScream",
                                           .key = "scream",
                                           .use = EntitySound::Restarted,
                                           .evenIfUnseen = true,
                                           .path = PathIn(&RunnerAudio::ScreamEventKey)},
                                          {"StopScream", "scream", EntitySound::Stopped},
                                          {"SetScreamParam", "scream", EntitySound::Moves},
                                          {"PlayDeath", RunnerAudio::DeathEventKey, EntitySound::Death}};
// The three scream rows share one key, so StopScream and SetScreamParam reach the sound that
// PlayScream began. RunnerBehaviour calls StopScream by name when he is stunned.
DESCRIBE(RunnerAudio, FIELDS(ScreamEventKey) DescribeSounds<kSounds>(info);)
