/*
 * These attacks build their hit ahead and deal it again whenever an area or a timer asks. Melee
 * kinds get enter and stay events from the area below them, decide in their overrides whether to
 * strike, and end in CurrentWeaponAttack. Beams gather and damage their targets themselves, on a
 * tick counter. A changed damage value counts only once CreateHit has run again, which is why
 * SetDamage calls it.
 */
#include "enemies/attacks/LastingAttacks.h"

#include "entities/Entity.h"

DESCRIBE(MeleeAttack, FIELDS(damage, unavoidable, unparriable, unblockable, forceGuardSlideDirection,
                             checkOrientationsForGuardslide))
DESCRIBE(MeleeWindowAttack, CALLS(OpenWindow, CloseWindow))
DESCRIBE(ArmedAttack)
DESCRIBE(EnterAreaAttack)
DESCRIBE(TickingBeamAttack, FIELDS(damage, BeamAttackOwner, hitSound, damageType, damageElement, force, unavoidable,
                                   unparryable, unblockable, forceGuardslide))
DESCRIBE(BossBeamAttack, FIELDS(BeamAttackSoundFx) CALLS(FireAttack))

void MeleeAttack::OnAwake() {
  CurrentEnemyWeapon = Host().GetBelow<Weapon>();
  CreateHit();
  auto* area = Host().GetBelow<AttackArea>(engine::Search::All);
  // Without an area no event arrives, and only direct calls strike.
  if (!area) return;
  area->OnEnter.Add(this, [this](ICollisionEmitter&, const Collider2DParam&) { OnEnterAttackArea(); });
  area->OnStay.Add(this, [this](ICollisionEmitter&, const Collider2DParam&) { OnStayAttackArea(); });
}

void MeleeAttack::OnEnterOrStayAttackArea() {
  if (IsCurrentlyDealingDamage()) CurrentWeaponAttack();
}

void MeleeAttack::CurrentWeaponAttack() {
  if (Enabled() && CurrentEnemyWeapon && !EntityOwner->Status.Dead) CurrentEnemyWeapon->Attack(WeaponHit);
}

void MeleeAttack::CreateHit() {
  const HitFields fields{HitSound, DamageType, DamageElement, Force, unavoidable, unparriable, unblockable};
  WeaponHit = fields.BuildHit(&EntityOwner->Host(), damage);
  // BuildHit replaces the whole hit, so these flags and the guard callback must be set again at
  // each rebuild.
  WeaponHit.ForceGuardSlideDirection = forceGuardSlideDirection;
  WeaponHit.CheckOrientationsForGuardslide = checkOrientationsForGuardslide;
  WeaponHit.OnGuardCallback = {this, &MeleeAttack::OnGuardedAttack};
}

void MeleeAttack::SetDamage(int amount) {
  // A negative amount keeps the former hit; 0 is accepted and gives a hit without damage.
  if (amount < 0) return;
  damage = float(amount);
  CreateHit();
}

void MeleeWindowAttack::OnEnterAttackArea() {
  // The window closes before the blow, so one opening yields at most one, and it is used up even
  // if the attack is disabled.
  if (std::exchange(_open, false)) CurrentWeaponAttack();
}

void ArmedAttack::Arm() {
  dealsDamage = true;
  // Strikes at once, because those already inside cause no enter event.
  CurrentWeaponAttack();
}

void EnterAreaAttack::OnEnterAttackArea() {
  engine::Note("SOMETHING ENTERS AREA");
  OnEnterOrStayAttackArea();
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
  // A sum that rounding puts just above the tick time counts as equal to it and waits for the next
  // frame.
  if (tickCounter <= TIME_BETWEEN_TICKS + engine::Time::kSlack) return;
  // The remainder is dropped, so a long frame deals one tick, not several.
  tickCounter = 0;
  Attack(_beamHit);
}

void TickingBeamAttack::Attack(Hit hit) {
  GetDamageableEntities();
  // Must stand between gathering and damaging, or a target listed twice would be hurt twice in one
  // tick.
  ListEachOnce();
  AttackDamageableEntities(std::move(hit));
}

void BossBeamAttack::OnAwake() {
  // Without a BeamAttackOwner, the WeaponOwner it already has stays, and OnStart passes that on to
  // the area.
  if (BeamAttackOwner) WeaponOwner = BeamAttackOwner;
  AttackArea = Host().GetBelow<::AttackArea>(engine::Search::All);
}

void BossBeamAttack::OnStart() {
  if (AttackArea) AttackArea->Entity = WeaponOwner;
  CreateHit();
}

void BossBeamAttack::CreateHit() {
  // Always unavoidable, whatever was authored, and the attacker is the beam's own object, not its
  // owner.
  const HitFields fields{.hitSound = BeamAttackSoundFx, .damageElement = damageElement, .unavoidable = true};
  _beamHit = fields.BuildHit(&Host(), float(damage));
}
