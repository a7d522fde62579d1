#include "bosses/kinds/veduzorude/bow/VeduzorudeBowAttacks.h"

#include "bosses/kinds/veduzorude/VeduzorudeBehaviour.h"
#include "enemies/attacks/BossInstantProjectileAttack.h"

DESCRIBE(VeduzorudeBowAttacks, FIELDS(instantProjectileAttack, bowAimTarget) CALLS(DoDummyAttack))

void VeduzorudeBowAttacks::Prepare() {}

void VeduzorudeBowAttacks::DoDummyAttack() {
  engine::Note("<DUMMY ATTACK>");
  instantProjectileAttack->Shoot(mind->Position(), mind->GetDirToZerizazu());
}

// ---- launchers

// TODO(ShootRicochetArrow_EnemyAction): start it
EnemyAction& VeduzorudeBowAttacks::LaunchAction_RicochetShot() { return OnlyWait(); }

// TODO(FreezeTimeBlinkShots_EnemyAction): start it
EnemyAction& VeduzorudeBowAttacks::LaunchAction_FreezeTimeBlinkShots() { return OnlyWait(); }

// TODO(ShootMineArrows_EnemyAction): start it
EnemyAction& VeduzorudeBowAttacks::LaunchAction_MineShots() { return OnlyWait(); }

// TODO(FreezeTimeMultiShots_EnemyAction): start it
EnemyAction& VeduzorudeBowAttacks::LaunchAction_FreezeTimeMultiShots() { return OnlyWait(); }

// TODO(FastShot_EnemyAction): start it
EnemyAction& VeduzorudeBowAttacks::LaunchAction_FastShot() { return OnlyWait(); }

// TODO(FastShots_EnemyAction): start it
EnemyAction& VeduzorudeBowAttacks::LaunchAction_FastShots() { return OnlyWait(); }

// TODO(ChargedShot_EnemyAction): start it
EnemyAction& VeduzorudeBowAttacks::LaunchAction_ChargedShot() { return OnlyWait(); }

// TODO(SpikesBlinkShots_EnemyAction): start it
EnemyAction& VeduzorudeBowAttacks::LaunchAction_SpikesBlinkShot() { return OnlyWait(); }

// TODO(ShootLaserArrow_EnemyAction): start it
EnemyAction& VeduzorudeBowAttacks::LaunchAction_LaserShot() { return OnlyWait(); }

// TODO(FreezeTimeNRicochetShots_EnemyComboAction): start it
EnemyAction& VeduzorudeBowAttacks::LaunchComboAction_FreezeTimeNRicochetShots() { return OnlyWait(); }
