/*
 * Holds the body, animator triggers and sounds that both ladies share. The body keeps its
 * behaviour switched off from awake until the player spawns or the first update comes. A hit goes
 * from React to the animator, which sets the trigger for the flinch; the end of that clip calls
 * TriggerTeleport, which hands control back to the behaviour.
 */
#include "enemies/kinds/floatinglady/FloatingLady.h"

#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/kinds/floatinglady/MeltedLadyBehaviour.h"
#include "entities/motion/RootMotionDriver.h"

DESCRIBE(FloatingLady)

FloatingLady::FloatingLady() {
  hitSteps = {HitStep::Hurt, HitStep::Flash, HitStep::Sleep, HitStep::Death, HitStep::React};
}

void FloatingLady::OnAwake() {
  Enemy::OnAwake();
  Behaviour = Get<MeltedLadyBehaviour>();
  ProjectileLaunchRoot = Host().GetBelow<RootMotionDriver>();
  Behaviour->SetEnabled(false);
}

void FloatingLady::OnPlayerSpawn(Zerizazu&) { Behaviour->SetEnabled(true); }

void FloatingLady::OnUpdate() {
  if (!Landing) SetPositionAtStart();
  // Tested at each update, so a behaviour that was switched off is on again by the next one, even
  // without a player's spawn.
  if (!Behaviour->Enabled()) Behaviour->SetEnabled(true);
}

void FloatingLady::SetPositionAtStart() {
  constexpr float kLongestDrop = 5;
  LandByRay(kLongestDrop);
  Landing = true;
}

void FloatingLady::SetTangible(bool tangible) {
  DamageArea->EnableCollider(tangible);
  DamageByContact = tangible;
}

void FloatingLady::Die() {
  DamageArea->EnableCollider(false);
  AnimatorInyector->Death();
}

// ---- her animator

DESCRIBE(FloatingLadyAnimatorInjector, CALLS(TriggerTeleport))

void FloatingLadyAnimatorInjector::TriggerTeleport() {
  // The hit has stopped any teleport under way, so this call from the clip is what moves a
  // flinching lady.
  if (OwnerEntity->Status.IsHurt) BehaviourAs<MeltedLadyBehaviour>().TeleportToTarget();
}

bool FloatingLadyAnimatorInjector::Flinch() {
  // The result tells the caller whether a new flinch began, so that repeated hits don't restart
  // what goes with it.
  if (!EntityAnimator || EntityAnimator->IsName("Hurt")) return false;
  Set("HURT", true);
  // Takes back an attack asked for but not yet begun, which could otherwise follow the flinch.
  Set(AttackParam, false);
  return true;
}

// ---- her sounds

static constexpr EntitySound kMeltedLadySounds[] = {
    {"Hurt", MeltedLadyAudio::MeltedLadyDamage, EntitySound::Damage},
    {"Appearing", MeltedLadyAudio::AppearingEventKey, EntitySound::Motion},
    {"Disappearing", MeltedLadyAudio::DisappearingEventKey, EntitySound::Motion},
    {"PlayDeath", MeltedLadyAudio::DeathEventKey, EntitySound::Damage},
    {"PlayAttack", MeltedLadyAudio::AttackEventKey, EntitySound::Restarted},
    {"StopAttack", MeltedLadyAudio::AttackEventKey, EntitySound::Stopped},
    {"SetAttackParam", MeltedLadyAudio::AttackEventKey, EntitySound::Moves}};
DESCRIBE(MeltedLadyAudio, DescribeSounds<kMeltedLadySounds>(info);)

void MeltedLadyAudio::OnStart() {
  // Death can cut an attack short before its clip calls StopAttack, and the held sound would go
  // on.
  Owner->OnDeath.Add(this, [this] { StopHeld(AttackEventKey); });
}
