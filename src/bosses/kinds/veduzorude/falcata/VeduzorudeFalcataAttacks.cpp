#include "bosses/kinds/veduzorude/falcata/VeduzorudeFalcataAttacks.h"

#include "bosses/kinds/veduzorude/VeduzorudeBehaviour.h"
#include "core/PoolManager.h"

DESCRIBE(VeduzorudeFalcataAttacks, FIELDS(cloneTemplate))

void VeduzorudeFalcataAttacks::Prepare() { PreparePoolOnce(cloneTemplate, 2); }

void VeduzorudeFalcataAttacks::SpawnClone() {
  // TODO(DodgeAndCounterAttack_EnemyAction): the clone's template, and its SetFlip while the boss faces left
  TakeFromPool(cloneTemplate, mind->Position());
}

// ---- launchers

// TODO(BlinkAndDashToZerizazu_EnemyAction): start it
EnemyAction& VeduzorudeFalcataAttacks::LaunchAction_FalcataBlinkBehindAndDash() { return OnlyWait(); }

// TODO(FalcataSlashOnFloor_EnemyAction): start it
EnemyAction& VeduzorudeFalcataAttacks::LaunchAction_SpinAttack() { return OnlyWait(); }

// TODO(FalcataSlashProjectile_EnemyAction): start it
EnemyAction& VeduzorudeFalcataAttacks::LaunchAction_FalcataSlashProjectile() { return OnlyWait(); }

// TODO(FalcataSlashBarrage_EnemyAction): start it
EnemyAction& VeduzorudeFalcataAttacks::LaunchAction_FalcataSlashBarrage() { return OnlyWait(); }

// TODO(QuickLunge_EnemyAction): start it
EnemyAction& VeduzorudeFalcataAttacks::LaunchAction_MultiLunge() { return OnlyWait(); }

// TODO(DodgeAndCounterAttack_EnemyAction): start it
EnemyAction& VeduzorudeFalcataAttacks::LaunchAction_Counter() { return OnlyWait(); }

// TODO(ChainDash_EnemyAction): start it
EnemyAction& VeduzorudeFalcataAttacks::LaunchAction_ChainDash() { return OnlyWait(); }

// TODO(FalcataSlashStorm_EnemyComboAction): start it
EnemyAction& VeduzorudeFalcataAttacks::LaunchAction_FalcataCombo() { return OnlyWait(); }
