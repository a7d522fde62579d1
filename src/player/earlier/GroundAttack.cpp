/*
 * Triggers the attack animation and, after a delay, damages whatever touches the area by then.
 */
#include "player/earlier/GroundAttack.h"

#include "entities/Entity.h"
#include "entities/senses/CollisionSensor.h"

DESCRIBE(GroundAttack, FIELDS(damageDelay, affectedArea))

void GroundAttack::OnAbilityStart() {
  engine::Note("Ground Attack");
  // DamageDelay reads the entity's strength, so it must not start without one.
  if (!entity) return;
  entity->Animator->SetTrigger("ATTACK");
  Start(DamageDelay());
}

engine::Sequence GroundAttack::DamageDelay() {
  co_await engine::Seconds(damageDelay);
  if (!affectedArea) co_return;
  for (Entity* touched : affectedArea->GetTouchedEntities())
    if (touched) touched->Damage(entity->Stats.Strength.Base);
}
