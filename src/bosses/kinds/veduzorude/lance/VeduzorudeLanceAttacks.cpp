#include "bosses/kinds/veduzorude/lance/VeduzorudeLanceAttacks.h"

#include "bosses/kinds/veduzorude/VeduzorudeBehaviour.h"
#include "enemies/attacks/AreaAttacks.h"

DESCRIBE(VeduzorudeLanceAttacks, FIELDS(verticalCrystalBeam))

void VeduzorudeLanceAttacks::Prepare() {}

bool VeduzorudeLanceAttacks::DoCrystalLancesPlatformsExist() const {
  // TODO(VeduzorudeCrystal): whether the scene has any
  return false;
}

void VeduzorudeLanceAttacks::DestroyCrystalLancesPlatforms(float, float) {
  // TODO(VeduzorudeCrystal): MultiplyCurrentTimeToLive on each
}

void VeduzorudeLanceAttacks::OnCrystalExplode(const engine::Component& crystal) {
  verticalCrystalBeam->SummonAreaOnPoint(crystal.Position(), 270);
}

// ---- launchers

// TODO(BlinkAndDashToZerizazu_EnemyAction): start it
EnemyAction& VeduzorudeLanceAttacks::LaunchAction_JumpBackNDash() { return OnlyWait(); }

// TODO(BlinkAndDashToZerizazu_EnemyAction): start it
EnemyAction& VeduzorudeLanceAttacks::LaunchAction_LanceBlinkDash() { return OnlyWait(); }

// TODO(ShootFrozenLances_EnemyAction): start it
EnemyAction& VeduzorudeLanceAttacks::LaunchAction_FreezeTimeLances() { return OnlyWait(); }

// TODO(HorizontalBlinkDashes_EnemyAction): start it
EnemyAction& VeduzorudeLanceAttacks::LaunchAction_HorizontalBlinkDashes() { return OnlyWait(); }

// TODO(DiagonalBlinkDashes_EnemyAction): start it
EnemyAction& VeduzorudeLanceAttacks::LaunchAction_DiagonalBlinkDashes() { return OnlyWait(); }

// TODO(MultiFrontalDash_EnemyAction): start it
EnemyAction& VeduzorudeLanceAttacks::LaunchAction_MultiFrontalDash() { return OnlyWait(); }

// TODO(DoubleShootFrozenLances_EnemyAction): start it
EnemyAction& VeduzorudeLanceAttacks::LaunchAction_FreezeTimeHail() { return OnlyWait(); }

// TODO(ShootFrozenLances_EnemyAction): start it
EnemyAction& VeduzorudeLanceAttacks::LaunchAction_FreezeTimeLancesOnZerizazu() { return OnlyWait(); }

// TODO(FreezeTimeNHorizontalDashes_EnemyComboAction): start it
EnemyAction& VeduzorudeLanceAttacks::LaunchComboAction_FreezeTimeNHorizontalDashes() { return OnlyWait(); }
