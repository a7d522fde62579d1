#include "bosses/kinds/snake/SnakeWeapons.h"

DESCRIBE(SnakeWeapon)
DESCRIBE(SnakeMeleeAttack, FIELDS(Unavoidable, Unparriable, Unblockable, ForceGuardSlideDirection,
                                  CheckOrientationsForGuardslide, Damage))
DESCRIBE(SnakeBeamAttack, FIELDS(BeamAttackSoundFx))
DESCRIBE(SnakeBeamExplosionsCoordinator, FIELDS(Animators) CALLS(PlayBeams, StopBeams, PlayWarning))

void SnakeMeleeAttack::OnAwake() {
  CreateHit();
  CurrentEnemyWeapon = Host().GetBelow<SnakeWeapon>();
}

void SnakeMeleeAttack::OnStart() {
  EnemyAttack::OnStart();
  AttackArea& area = *CurrentEnemyWeapon->AttackAreas.at(0);
  area.OnEnter.Add(this, &SnakeMeleeAttack::OnEnterOrStayAttackArea);
  area.OnStay.Add(this, &SnakeMeleeAttack::OnEnterOrStayAttackArea);
}

void SnakeMeleeAttack::OnEnterOrStayAttackArea(ICollisionEmitter&, const Collider2DParam&) {
  if (DealsDamage) CurrentWeaponAttack();
}

void SnakeMeleeAttack::CreateHit() {
  const HitFields fields{HitSound, DamageType, DamageElement, Force, Unavoidable, Unparriable, Unblockable};
  WeaponHit = fields.BuildHit(&EntityOwner->Host(), Damage);
  WeaponHit.ForceGuardSlideDirection = ForceGuardSlideDirection;
  WeaponHit.CheckOrientationsForGuardslide = CheckOrientationsForGuardslide;
  WeaponHit.OnGuardCallback = {this, &SnakeMeleeAttack::OnGuardCallback};
}

void SnakeMeleeAttack::SetDamage(int damage) {
  if (damage < 0) return;
  Damage = float(damage);
  CreateHit();
}

void SnakeBeamAttack::CreateHit() {
  hitSound = BeamAttackSoundFx;
  damageElement = DamageElement::Lightning;
  unavoidable = true;
  TickingBeamAttack::CreateHit();
}

void SnakeBeamExplosionsCoordinator::SetAll(engine::AnimatorId parameter, bool value) {
  for (const auto& animator : Animators) animator->Set(parameter, value);
}
