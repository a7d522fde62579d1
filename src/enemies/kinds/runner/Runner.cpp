#include "enemies/kinds/runner/Runner.h"

#include <cmath>

#include "audio/FMODAudioManager.h"
#include "core/util/GameplayUtils.h"
#include "enemies/kinds/runner/RunnerBehaviour.h"
#include "engine/scene/Time.h"
#include "entities/StateMachine.h"
#include "entities/combat/ContactDamage.h"
#include "entities/motion/PlatformCharacterController.h"

// ---- the body

DESCRIBE(Runner)

void Runner::OnAwake() {
  WalkingEnemy::OnAwake();
  Audio = Host().GetBelow<RunnerAudio>();
  AnimatorInjector = Host().GetBelow<RunnerAnimatorInjector>();
  StateMachine = Host().GetBelow<::StateMachine>();
  ContactDamage = Host().GetBelow<::ContactDamage>();
}

void Runner::Die() { AnimatorInjector->Death(); }

// ---- his touch

DESCRIBE(RunnerAttack)

void RunnerAttack::OnStart() {
  EnemyAttack::OnStart();
  _touch = EntityOwner->Host().GetBelow<ContactDamage>();
  if (_touch) _touch->OnContactDamage.Add(this, [this](engine::Referable* touched) { damageableTarget = touched; });
}

void RunnerAttack::OnUpdate() {
  auto* inside = dynamic_cast<IDamageable*>(damageableTarget.Get());
  if (EntityOwner->Status.Dead || !inside || !_touch->IsTargetOverlapped) {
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
  Set(Turning, true);
}

void RunnerAnimatorInjector::Death() {
  EnemyAnimatorInyector::Death();
  SetPlayerOrientation();
}

void RunnerAnimatorInjector::SetPlayerOrientation() {
  const auto& player = Body().Target;
  if (player) OwnerEntity->SetOrientation(Opposite(FacingTowards(player->Position().x, OwnerEntity->Position().x)));
}

void RunnerAnimatorInjector::OnUpdate() {
  constexpr float kStands = 0.5f;  // units a second
  Set("SLIDING", std::abs(Body().Controller->PlatformCharacterPhysics().HSpeed()) > kStands);
}

void RunnerAnimatorInjector::EndSlide() { static_cast<RunnerBehaviour&>(*Body().EnemyBehaviour).Stop(); }

// ---- his sounds

static constexpr EntitySound kSounds[] = {{"PlayRun", RunnerAudio::RunEventKey, EntitySound::Motion},
                                          {"PlaySlide", RunnerAudio::SlideEventKey, EntitySound::Motion},
                                          {"PlayDeath", RunnerAudio::DeathEventKey, EntitySound::Death}};
DESCRIBE(RunnerAudio, FIELDS(ScreamEventKey) DescribeSounds<kSounds>(info);
         CALLS(PlayScream, StopScream, SetScreamParam))

void RunnerAudio::PlayScream() {
  StopScream();
  Core::Audio->PlayEventNoCatalog(Held(kScream), ScreamEventKey, Position());
}
