/*
 * Builds one Hit at the start, which the weapon below then deals at each entry into the area.
 */
#include "enemies/attacks/ShockwaveAreaAttack.h"

DESCRIBE(ShockwaveAreaAttack, FIELDS(damage, unavoidable, forceGuardslide))

void ShockwaveAreaAttack::OnStart() {
  EnemyAttack::OnStart();
  CurrentEnemyWeapon = Host().GetBelow<Weapon>();
  circleArea = Host().GetBelow<AttackArea>(engine::Search::All);
  circleArea->OnEnter.Add(this, &ShockwaveAreaAttack::OnEnter);

  // Copied from the fields just once: changing damage or unavoidable later doesn't alter the hit.
  HitFields fields = WeaponHitFields();
  fields.force = 0;
  fields.unavoidable = unavoidable;
  fields.forceGuardslide = forceGuardslide;
  _areaAttackHit = fields.BuildHit(&EntityOwner->Host(), float(damage));
  _areaAttackHit.ThrowbackDirByOwnerPosition = true;
}
