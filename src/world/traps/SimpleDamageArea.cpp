/*
 * Strikes with a Hit prepared in advance, whose attacker is a dummy child object. OnAwake makes
 * the dummy, then OnStart builds the hit around it and listens to the attack area. Entering
 * strikes at once, staying strikes whenever the shared tick counter has run out.
 */
#include "world/traps/SimpleDamageArea.h"

#include "enemies/attacks/AreaOwners.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Time.h"

DESCRIBE(SimpleDamageArea, FIELDS(horizontalDamage, SoundHitFx, damage, damageType, damageElement, unavoidable, force,
                                  DestroyProjectile, secondsBetweenTick) CALLS(SetDamage))

void SimpleDamageArea::OnAwake() {
  _damageEntityDummy = &engine::Object::Create("DamageDummy", &Host());
  _damageEntityDummy->Add<AreaAttackDummyEntity>();
}

void SimpleDamageArea::OnStart() {
  CreateHit();
  attackArea = Host().GetBelow<AttackArea>(engine::Search::All);
  if (!attackArea) return;
  attackArea->OnEnter.Add(this, &SimpleDamageArea::OnEnter);
  attackArea->OnStay.Add(this, &SimpleDamageArea::OnStay);
}

AreaAttackDummyEntity* SimpleDamageArea::GetDummyEntity() const {
  return _damageEntityDummy->Get<AreaAttackDummyEntity>();
}

// The hit holds copies of the authored fields, so a change to one of them needs a new CreateHit to
// take effect.
void SimpleDamageArea::SetDamage(float amount) {
  damage = amount;
  CreateHit();
}

void SimpleDamageArea::CreateHit() {
  _areaAttackHit = {.HitSoundId = SoundHitFx,
                    .AttackingEntity = _damageEntityDummy,
                    .DamageType = damageType,
                    .DamageElement = damageElement,
                    .Unnavoidable = unavoidable,
                    .DestroysProjectiles = DestroyProjectile,
                    .DamageAmount = damage,
                    .Force = force};
}

void SimpleDamageArea::UpdateTick() {
  if (_tickCounter > 0) _tickCounter -= engine::Time::delta;
}

// The victim is pushed away from the dummy.
void SimpleDamageArea::OnEnter(ICollisionEmitter&, const Collider2DParam& victim) {
  const glm::vec3 area = Position(), other = victim.Collider2DArg->Position();
  // The dummy shares one coordinate with the victim, which leaves a push along the other. With the
  // area at (10, 2) and the victim at (12, 3), it goes to (10, 3) for a push to the right, or to
  // (12, 2) for one upwards.
  _damageEntityDummy->SetPosition(horizontalDamage ? glm::vec3(area.x, other.y, 0) : glm::vec3(other.x, area.y, 0));
  ResetTickCounter();
  Attack(_areaAttackHit);
}

void SimpleDamageArea::OnStay(ICollisionEmitter& area, const Collider2DParam& victim) {
  // One counter serves the whole area: the first victim's strike resets it, so others staying
  // inside do not set off another in the same tick.
  if (_tickCounter <= 0) OnEnter(area, victim);
}

void SimpleDamageArea::Attack(Hit weapondHit) {
  GetDamageableEntities();
  AttackDamageableEntities(weapondHit);
}
