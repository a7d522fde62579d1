/*
 * Wakes the fool when his target is near, steers his chase and deals his damage. The behaviour
 * starts the tree by distance, and Chase turns and walks him. FoolAttack strikes on its own,
 * through the attack area and through a timer on the contact damage, so neither kind of hit waits
 * for the tree.
 */
#include "enemies/kinds/fool/Fool.h"

#include "core/LogicManager.h"
#include "engine/scene/Time.h"
#include "entities/combat/ContactDamage.h"
#include "player/Zerizazu.h"

DESCRIBE(Fool, CALLS(ReuseObject))
DESCRIBE(FoolBehaviour, FIELDS(ActivationDistance, MaxVisibleHeight) CALL(Chase, void(glm::vec3))
                            CALLS(ChargeExplosion, TargetCanBeVisible, CanWalk))
DESCRIBE(FoolAttack)
DESCRIBE(FoolAnimatorInyector, CALLS(StopWalk))

Fool::Fool() {
  gravityScaleOnceLanded = 0;
  hitSteps = {HitStep::Hurt, HitStep::Sleep, HitStep::Death};
}

// ---- his decisions

void FoolBehaviour::OnUpdate() {
  if (DistanceToTarget() <= ActivationDistance) StartBehaviour();
}

void FoolBehaviour::Chase(glm::vec3 position) {
  constexpr float kTooNearToTurn = 1;
  // At 0.5 units he keeps the way he faces, and at 1.5 he turns; without the gap he could flip
  // each frame as the player passes through him.
  if (DistanceToTarget() > kTooNearToTurn) LookAtTarget(position);
  const Zerizazu* player = Core::Logic->Zerizazu;
  // The base is named outright because his own CanWalk returns true, and calling that one would
  // drop the check that stops him.
  if (!EnemyBehaviour::CanWalk() || IsDead() || !player || player->Status.Dead) return StopMovement();
  Walk();
}

void FoolBehaviour::ChargeExplosion() {
  StopMovement();
  StopBehaviour();
}

void FoolBehaviour::Death() {
  StopMovement();
  Entity->AnimatorInyector->Death();
}

// ---- his nails and sounds

Hit FoolAttack::WeaponHit() const {
  Hit hit = MakeHit();
  hit.DamageType = DamageType::Normal;
  return hit;
}

void FoolAttack::OnStart() {
  WeaponAttack::OnStart();
  ContactDamage = EntityOwner->Host().GetBelow<::ContactDamage>();
  // The attack area is optional: without one he still repeats the contact hit.
  if (auto* area = Host().GetBelow<AttackArea>()) area->OnStay.Add(this, &FoolAttack::OnStay);
}

void FoolAttack::OnStay(ICollisionEmitter&, const Collider2DParam&) {
  const Zerizazu* player = Core::Logic->Zerizazu;
  const bool turns = static_cast<Enemy&>(*EntityOwner).EnemyBehaviour->TurningAround;
  if (!turns && player && player->Status.IsGrounded) CurrentWeaponAttack();
}

void FoolAttack::OnUpdate() {
  const bool touches = ContactDamage && ContactDamage->IsTargetOverlapped && !EntityOwner->Status.Dead;
  // Without a touch the timer is held at its full 0.1, so a touch must last that long before this
  // hits. With frames of 0.03 seconds it falls to 0.07, 0.04, 0.01 and -0.02, and the fourth frame
  // hits.
  contactDamageCoolDown = touches ? contactDamageCoolDown - engine::Time::delta : coolDown;
  if (contactDamageCoolDown > 0) return;
  contactDamageCoolDown = coolDown;
  if (Zerizazu* player = Core::Logic->Zerizazu) ContactAttack(*player);
}

static constexpr EntitySound kSounds[] = {{"PlayFootStep", FoolAudio::FootStepEventKey, EntitySound::Motion},
                                          {"PlayDeath", FoolAudio::DeathEventKey, EntitySound::Motion}};
DESCRIBE(FoolAudio, DescribeSounds<kSounds>(info);)
