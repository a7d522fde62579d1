/*
 * Takes a wave from reuse to recycling. OnObjectReuse resets it, SetOwner ties it to an entity,
 * and TriggerWave starts the clip that deals the damage.
 */
#include "enemies/attacks/VarivoGroundWave.h"

#include "enemies/framework/EntityMotionChecker.h"
#include "engine/scene/Time.h"

DESCRIBE(VarivoGroundWave, FIELDS(damageAmountFactor, HitSoundId) CALL(Attack, void()) CALLS(Recycle))

void VarivoGroundWave::OnAwake() {
  SpriteRenderer = Get<engine::SpriteRenderer>();
  Animator = Get<engine::Animator>();
  MotionChecker = Get<EntityMotionChecker>();
}

void VarivoGroundWave::OnObjectReuse() {
  _timeSpawned = 0;
  _triggered = false;
  IsSpawned = true;
}

void VarivoGroundWave::SetOwner(Entity& owner) {
  WeaponOwner = MotionChecker->EntityOwner = &owner;
  for (const auto& area : AttackAreas) area->Entity = &owner;
  SpriteRenderer->flipX = owner.Status.Orientation == EntityOrientation::Left;
}

// A trigger that is set on a recycled wave would fire it at its next use.
void VarivoGroundWave::TriggerWave() {
  if (!IsSpawned) return;
  _triggered = true;
  if (Animator) Animator->SetTrigger(Fire);
}

void VarivoGroundWave::OnUpdate() {
  _timeSpawned += engine::Time::delta;
  if (!IsSpawned || _timeSpawned < TimeOffset) return;
  // Only a wave that still waits depends on its owner; a triggered one plays on without him.
  // SetOwner must therefore come within TimeOffset of the reuse.
  const bool abandoned = !_triggered && !(WeaponOwner && WeaponOwner->Host().Active());
  if (abandoned || !MotionChecker->HitsFloor) Recycle();
}

void VarivoGroundWave::Attack() {
  // GetHit reads the owner's Strength, so there must be an owner. A Strength of 20 with a factor
  // of 0.5 deals 10.
  if (WeaponOwner) Attack(GetHit());
}

Hit VarivoGroundWave::GetHit() const {
  return {.HitSoundId = HitSoundId,
          .AttackingEntity = &Host(),
          .DamageAmount = WeaponOwner->Stats.Strength.Final() * damageAmountFactor};
}

void VarivoGroundWave::Recycle() {
  // From here on TriggerWave and OnUpdate ignore the wave until its next reuse.
  IsSpawned = false;
  Destroy();
}
