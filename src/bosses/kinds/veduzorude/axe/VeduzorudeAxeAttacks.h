#pragma once
#include "bosses/kinds/veduzorude/VeduzorudeRepertoire.h"

// The attacks with the two axes, and the axes themselves.
class VeduzorudeAxeAttacks : public VeduzorudeRepertoire {
  COMPONENT(VeduzorudeAxeAttacks, VeduzorudeRepertoire)
  int numActiveFlamePillarPairs = 0;  // raised so far; it never falls

  void ShowBothAxes(bool v);
  void LetAxesSeekRest();

  EnemyAction& LaunchAction_FlyAndSpin();
  EnemyAction& LaunchAction_DualThrow();
  EnemyAction& LaunchAction_JumpSmash();
  EnemyAction& LaunchAction_DualThrowCross();
  EnemyAction& LaunchAction_FlyAndToss();
  EnemyAction& LaunchAction_FollowAndTossAxes();
  EnemyAction& LaunchAction_FollowAndLavaBall();
  EnemyAction& LaunchAction_JumpSmashWithPillars();
  EnemyAction& LaunchAction_FollowAndTossCrawlerAxes();
  EnemyAction& LaunchComboAction_StompNLavaBalls();

 protected:
  void Prepare() override;
};
