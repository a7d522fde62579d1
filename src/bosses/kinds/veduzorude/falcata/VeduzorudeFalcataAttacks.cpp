/*
 * Turns the falcata's attacks into running actions. A launcher reads the mind's state at that
 * moment, such as its repetitions or its shield, packs it into parameters and starts the action
 * that the class keeps for that attack. The caller gets back a reference to that same action.
 * Prepare stocks the pool from which SpawnClone takes its clones.
 */
#include "bosses/kinds/veduzorude/falcata/VeduzorudeFalcataAttacks.h"

#include "core/PoolManager.h"
#include "enemies/attacks/MovingAttacks.h"
#include "enemies/attacks/ProjectileAttacks.h"
#include "world/breakables/SimpleDamageableObject.h"

DESCRIBE(VeduzorudeFalcataAttacks, FIELDS(slashDashAttack, falcataSlashProjectileAttack, ghostProjectileAttack,
                                          cloneTemplate, dodgeDistance, dodgeSplineData))

void VeduzorudeFalcataAttacks::Prepare() { PreparePoolOnce(cloneTemplate, 2); }

void VeduzorudeFalcataAttacks::SpawnClone() {
  // If the pool yields nothing, no clone appears. Otherwise it stands where the boss is, flipped
  // when the boss faces left.
  if (const engine::Object* clone = TakeFromPool(cloneTemplate, mind->Position()))
    clone->Need<SimpleDamageableObject>().SetFlip(mind->GetDirFromOrientation() < 0);
}

void VeduzorudeFalcataAttacks::ShootGhostProjectile(glm::vec2, glm::vec2 dir) {
  // Mirrored for the left, so it is turned only by its slope.
  const glm::vec3 rotation(0, dir.x < 0 ? 180 : 0, engine::AngleOf({std::abs(dir.x), dir.y}));
  // The direction keeps its sign although the rotation is mirrored: for (-1, 1) the turn is 180
  // about the vertical and the slope 45.
  ghostProjectileAttack->Shoot(dir, glm::vec2(0), rotation, 1);
}

// ---- launchers

EnemyAction& VeduzorudeFalcataAttacks::LaunchAction_FalcataBlinkBehindAndDash() {
  // Three units to the side the player has his back to, and one unit above the point below him.
  const glm::vec2 behind(mind->BesideZerizazu(-3 * SignOf(mind->Player().Status.Orientation)), 1);
  return blinkDash_EA.StartAction(*mind, mind->GetPointBelowZerizazu(true) + behind, slashDashAttack, 0.5f, false,
                                  false, true, 15);
}

EnemyAction& VeduzorudeFalcataAttacks::LaunchAction_SpinAttack() {
  return spinAttack.StartAction(*mind, {.numberOfLoops = mind->repetitions});
}

EnemyAction& VeduzorudeFalcataAttacks::LaunchAction_FalcataSlashProjectile() {
  return falcataSlashProjectile_EA.StartAction(*mind,
                                               {.dirs = {mind->GetDirToZerizazu()}, .meleeAnticipationSeconds = 0.15f});
}

EnemyAction& VeduzorudeFalcataAttacks::LaunchAction_FalcataSlashBarrage() {
  const bool bare = mind->IsShieldBroken();
  // A broken shield adds two slashes and takes the start away from the right: with 4 repetitions
  // it throws 6.
  return falcataSlashBarrage_EA.StartAction(
      *mind,
      {.n = mind->repetitions + (bare ? 2 : 0), .startsFromRight = !bare, .distance = 5, .anticipationSeconds = 0.4f});
}

EnemyAction& VeduzorudeFalcataAttacks::LaunchAction_MultiLunge() { return quickLunge_EA.StartAction(*mind, {.n = 3}); }

EnemyAction& VeduzorudeFalcataAttacks::LaunchAction_Counter() {
  return falcataCounter_EA.StartAction(*mind, {.evadeDistance = dodgeDistance});
}

EnemyAction& VeduzorudeFalcataAttacks::LaunchAction_ChainDash() {
  return chainDash_EA.StartAction(*mind, {.n = mind->repetitions});
}

EnemyAction& VeduzorudeFalcataAttacks::LaunchAction_FalcataCombo() {
  // Empty parameters leave Spin at its default of 2 loops, whatever the mind's repetitions are.
  return falcataSlashStorm_ECA.StartAction(*mind, {});
}

EnemyAction& VeduzorudeFalcataAttacks::LaunchAction_GhostProjectile() {
  return ghostProjectile_EA.StartAction(*mind, {.anticipationSeconds = 0.8f});
}
