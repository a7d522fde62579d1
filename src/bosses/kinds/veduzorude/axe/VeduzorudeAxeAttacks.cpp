#include "bosses/kinds/veduzorude/axe/VeduzorudeAxeAttacks.h"

#include "bosses/kinds/veduzorude/VeduzorudeBehaviour.h"

DESCRIBE(VeduzorudeAxeAttacks)

void VeduzorudeAxeAttacks::Prepare() {
  // TODO(VeduzorudeAxeBehaviour): pool and spawn both axes, with the damage AXE_DMG and their resting points
}

void VeduzorudeAxeAttacks::ShowBothAxes(bool) {
  // TODO(VeduzorudeAxeBehaviour): shows or hides both
}

void VeduzorudeAxeAttacks::LetAxesSeekRest() {
  // TODO(VeduzorudeAxeBehaviour): SetSeek(true) on both
}

// ---- launchers

// TODO(FollowSplineAndSpinAxesAround_EnemyAction): start it
EnemyAction& VeduzorudeAxeAttacks::LaunchAction_FlyAndSpin() { return OnlyWait(); }

// TODO(LaunchTwoAxesHorizontal_EnemyAction): start it
EnemyAction& VeduzorudeAxeAttacks::LaunchAction_DualThrow() { return OnlyWait(); }

// TODO(JumpSmash_EnemyAction): start it
EnemyAction& VeduzorudeAxeAttacks::LaunchAction_JumpSmash() { return OnlyWait(); }

// TODO(LaunchTwoAxesHorizontal_EnemyAction): start it
EnemyAction& VeduzorudeAxeAttacks::LaunchAction_DualThrowCross() { return OnlyWait(); }

// TODO(FlyAndLaunchTwoAxes_EnemyAction): start it
EnemyAction& VeduzorudeAxeAttacks::LaunchAction_FlyAndToss() { return OnlyWait(); }

// TODO(LaunchAxesToZerizazu_EnemyAction): start it
EnemyAction& VeduzorudeAxeAttacks::LaunchAction_FollowAndTossAxes() { return OnlyWait(); }

// TODO(LaunchBallsToZerizazu_EnemyAction): start it
EnemyAction& VeduzorudeAxeAttacks::LaunchAction_FollowAndLavaBall() { return OnlyWait(); }

// TODO(JumpSmash_EnemyAction): start it
EnemyAction& VeduzorudeAxeAttacks::LaunchAction_JumpSmashWithPillars() { return OnlyWait(); }

// TODO(LaunchCrawlerAxesToZerizazu_EnemyAction): start it
EnemyAction& VeduzorudeAxeAttacks::LaunchAction_FollowAndTossCrawlerAxes() { return OnlyWait(); }

// TODO(MultiStompNLavaBalls_EnemyComboAction): start it
EnemyAction& VeduzorudeAxeAttacks::LaunchComboAction_StompNLavaBalls() { return OnlyWait(); }
