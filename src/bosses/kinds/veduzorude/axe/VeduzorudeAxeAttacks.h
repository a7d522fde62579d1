/*
 * Holds the boss's two axes, the authored throws and one action object for each kind of axe
 * attack. The public launch functions choose a throw and its mirroring, and the private ones fit
 * it to the battle area and start the action. Prepare has to fill the axes before a throw can use
 * them, and Gone puts out the pillars that are left.
 */
#pragma once
#include <optional>

#include "bosses/kinds/veduzorude/VeduzorudeRepertoire.h"
#include "bosses/kinds/veduzorude/axe/Smashes.h"
#include "bosses/kinds/veduzorude/axe/Throws.h"
#include "bosses/kinds/veduzorude/axe/Tosses.h"

class BossStraightProjectileAttack;

// The attacks with the two axes, and the axes themselves.
class VeduzorudeAxeAttacks : public VeduzorudeRepertoire {
  COMPONENT(VeduzorudeAxeAttacks, VeduzorudeRepertoire)
  // Authored.
  engine::Ref<engine::Object> axeTemplate;
  std::vector<engine::Ref<engine::Object>> axeTargets;  // the two resting points
  glm::vec2 axeOffset{0};                               // where an axe appears, from a boss that faces right
  // ThrowAxeAtDir also uses horizontalThrow and writes the end point into control point 3 of its
  // copy, so that spline needs at least four control points.
  SplineThrowData horizontalThrow, crossThrow, straightThrow;
  // These two go to the spin action as they are, without the copies that the three throws above
  // get.
  SplineThrowData aroundThrow, aroundThrow2;                 // their splines have one parent
  SplineThrowData flightPattern;                             // of the boss, around the middle of the battle area
  engine::Ref<BossAreaSummonAttack> verticalBlastAxeAttack;  // the pillars
  engine::Ref<BossAreaSummonAttack> verticalFastBlastAxeAttack, verticalNormalBlastAxeAttack;
  engine::Ref<BossStraightProjectileAttack> lavaBallAttack;

  // Index 0 is the first axe and index 1 the second. Both are empty until Prepare has run.
  std::array<engine::Ref<VeduzorudeAxeBehaviour>, 2> axes;
  // RaisePillar subtracts it from 4 to get the draw order of a pair.
  int numActiveFlamePillarPairs = 0;  // raised so far; it never falls

  // Without a position, the axe appears at axeOffset from the boss, mirrored to the side it faces.
  void ShowAxe(bool show, bool isFirstAxe, std::optional<glm::vec2> axePosition = {});  // hiding never moves it
  void ShowFirstAxe(bool v) { ShowAxe(v, true); }
  void ShowSecondAxe(bool v) { ShowAxe(v, false); }
  void ShowBothAxes(bool v);
  void SetAxesSeek(bool free);

  // These three are unused so far.
  EnemyAction& ThrowAxeAtPlayer();
  EnemyAction& ThrowAxeAtDir(VeduzorudeAxeBehaviour& axe, glm::vec2 dir);
  EnemyAction& SpinAxes(const SplineThrowData& throwData1, const SplineThrowData& throwData2);

  EnemyAction& LaunchAction_FlyAndSpin() { return FollowAndSpinAxes(aroundThrow, aroundThrow2); }
  EnemyAction& LaunchAction_DualThrow() { return LaunchDualAxesSameThrow(horizontalThrow, {0, 0}, false, false); }
  // The start is 1 unit higher than in the plain dual throw, and the second axe's path is flipped
  // top to bottom.
  EnemyAction& LaunchAction_DualThrowCross() { return LaunchDualAxesSameThrow(crossThrow, {0, 1}, false, true); }
  // Here the second path is flipped left to right, so the axes leave to opposite sides.
  EnemyAction& LaunchAction_FlyAndToss() { return LaunchDualAxesVertical(straightThrow, true, false); }
  EnemyAction& LaunchAction_JumpSmash() { return JumpSmashAttack(false); }
  EnemyAction& LaunchAction_JumpSmashWithPillars() { return JumpSmashAttack(true); }
  EnemyAction& LaunchAction_FollowAndTossAxes();
  EnemyAction& LaunchAction_FollowAndTossCrawlerAxes();
  EnemyAction& LaunchAction_FollowAndLavaBall();
  EnemyAction& LaunchComboAction_StompNLavaBalls();

 protected:
  void Prepare() override;
  void Gone() override;

 private:
  // Shared by both spin attacks, so that they stay alike when it is changed.
  static constexpr int kSwells = 3;

  SplineThrowData CopyOf(const SplineThrowData& throwData) const;
  VeduzorudeActions::AxePaths CopiesOf(const SplineThrowData& throwData, bool mirroredX, bool mirroredY) const;
  void CentreFlightPath() const;
  EnemyAction& FollowAndSpinAxes(const SplineThrowData& throwData1, const SplineThrowData& throwData2);
  EnemyAction& LaunchDualAxesSameThrow(const SplineThrowData& throwData, glm::vec2 offset, bool mirroredX,
                                       bool mirroredY);
  EnemyAction& LaunchDualAxesVertical(const SplineThrowData& throwData, bool mirroredX, bool mirroredY);

  EnemyAction& JumpSmashAttack(bool pillars);
  void DoJumpSmash();
  void OnJumpSmashLanded();
  void DoJumpSmashWithPillars();
  void OnJumpSmashWithPillarsLanded();
  // Does nothing more when the summon yields no object. An empty onBurntOut is allowed, as for the
  // second pillar of a pair.
  void RaisePillar(float x, EntityOrientation facing, engine::Callback<> onBurntOut);
  void DoLavaBallJumpSmash();
  void OnLavaBallJumpSmashLanded();

  std::vector<engine::Ref<engine::Object>> _pillars;
  // The launch functions return references to these members, so a caller may hold one only as long
  // as this component lives. Launching the same attack again starts the same object again.
  VeduzorudeActions::LaunchTwoAxesHorizontal_EnemyAction dualAxeThrow_EA;
  VeduzorudeActions::FlyAndLaunchTwoAxes_EnemyAction dualAxeFlyingThrow_EA;
  VeduzorudeActions::SpinAxesAround_EnemyAction spinAxesAround_EA;
  VeduzorudeActions::FollowSplineAndSpinAxesAround_EnemyAction followAndSpinAxes_EA;
  VeduzorudeActions::JumpSmash_EnemyAction jumpSmash_EA;
  VeduzorudeActions::LaunchAxesToZerizazu_EnemyAction launchAxesToZerizazu_EA;
  VeduzorudeActions::LaunchCrawlerAxesToZerizazu_EnemyAction launchCrawlerAxesToZerizazu_EA;
  VeduzorudeActions::LaunchBallsToZerizazu_EnemyAction launchBallsToZerizazu_EA;
  VeduzorudeActions::MultiStompNLavaBalls_EnemyComboAction multiStompNLavaBalls_ECA;
};
