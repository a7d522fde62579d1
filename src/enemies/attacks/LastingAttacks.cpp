#include "enemies/attacks/LastingAttacks.h"

#include "entities/Entity.h"

DESCRIBE(MeleeWindowAttack, FIELDS(damage, unavoidable, unparriable, unblockable, forceGuardSlideDirection,
                                   checkOrientationsForGuardslide) CALLS(OpenWindow, CloseWindow))
DESCRIBE(TickingBeamAttack, FIELDS(damage, BeamAttackOwner, hitSound, damageType, damageElement, force, unavoidable,
                                   unparryable, unblockable, forceGuardslide))

void MeleeWindowAttack::OnAwake() {
  CurrentEnemyWeapon = Host().GetBelow<Weapon>();
  CreateHit();
  auto* area = Host().GetBelow<AttackArea>(engine::Search::All);
  if (!area) return;
  area->OnEnter.Add(this, &MeleeWindowAttack::OnOverlap);
  area->OnStay.Add(this, &MeleeWindowAttack::OnOverlap);
}

void MeleeWindowAttack::OnOverlap(ICollisionEmitter&, const Collider2DParam&) {
  if (std::exchange(_open, false)) CurrentWeaponAttack();
}

void MeleeWindowAttack::CurrentWeaponAttack() {
  if (CurrentEnemyWeapon && !EntityOwner->Status.Dead) CurrentEnemyWeapon->Attack(WeaponHit);
}

void MeleeWindowAttack::CreateHit() {
  const HitFields fields{HitSound, DamageType, DamageElement, Force, unavoidable, unparriable, unblockable};
  WeaponHit = fields.BuildHit(&EntityOwner->Host(), damage);
  WeaponHit.ForceGuardSlideDirection = forceGuardSlideDirection;
  WeaponHit.CheckOrientationsForGuardslide = checkOrientationsForGuardslide;
  WeaponHit.OnGuardCallback = {this, [this](const Hit&) { OnAttackGuarded(); }};
}

void MeleeWindowAttack::SetDamage(int amount) {
  if (amount < 0) return;
  damage = float(amount);
  CreateHit();
}

void TickingBeamAttack::CreateHit() {
  _beamHit = BuildHit(BeamAttackOwner ? &BeamAttackOwner->Host() : &Host(), float(damage));
}

void TickingBeamAttack::SetDamage(int amount) {
  if (amount < 0) return;
  damage = amount;
  CreateHit();
}

void TickingBeamAttack::OnUpdate() {
  tickCounter += engine::Time::delta;
  if (tickCounter <= TIME_BETWEEN_TICKS) return;
  tickCounter = 0;
  Attack(_beamHit);
}

void TickingBeamAttack::Attack(Hit hit) {
  GetDamageableEntities();
  ListEachOnce();
  AttackDamageableEntities(std::move(hit));
}
