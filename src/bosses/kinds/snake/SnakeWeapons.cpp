/*
 * Hands a bite's authored settings to the hit its base class builds, and sets one animator
 * parameter across a group of beam explosions.
 */
#include "bosses/kinds/snake/SnakeWeapons.h"

DESCRIBE(SnakeWeapon)
DESCRIBE(SnakeMeleeAttack, FIELDS(Unavoidable, Unparriable, Unblockable, ForceGuardSlideDirection,
                                  CheckOrientationsForGuardslide, Damage))
DESCRIBE(SnakeBeamAttack)
DESCRIBE(SnakeBeamExplosionsCoordinator, FIELDS(Animators) CALLS(PlayBeams, StopBeams, PlayWarning))

void SnakeMeleeAttack::CreateHit() {
  unavoidable = Unavoidable;
  unparriable = Unparriable;
  unblockable = Unblockable;
  forceGuardSlideDirection = ForceGuardSlideDirection;
  checkOrientationsForGuardslide = CheckOrientationsForGuardslide;
  damage = Damage;
  MeleeAttack::CreateHit();
}

void SnakeMeleeAttack::SetDamage(int damage) {
  if (damage < 0) return;
  // CreateHit is what copies Damage over, so the hit is rebuilt for the new value to count; zero
  // is accepted.
  Damage = float(damage);
  CreateHit();
}

void SnakeBeamExplosionsCoordinator::SetAll(engine::AnimatorId parameter, bool value) {
  for (const auto& animator : Animators) animator->Set(parameter, value);
}
