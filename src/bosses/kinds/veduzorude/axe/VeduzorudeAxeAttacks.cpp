/*
 * Starts the boss's axe attacks and owns what they need: the two axes, the copies of the throw
 * paths and the flame pillars. A launch function works out a side, a point or a pair of paths from
 * the battle bounds as they are now, hands them to an action member and returns that action.
 * Smashes go on in steps: the action gets a function that starts a leap, and the leap gets a
 * landing function that sets off the waves, spikes and pillars. Raising pillars narrows the battle
 * bounds, which the later launches then read.
 */
#include "bosses/kinds/veduzorude/axe/VeduzorudeAxeAttacks.h"

#include "bosses/kinds/veduzorude/VeduzorudeAnimationEventsController.h"
#include "bosses/kinds/veduzorude/ground/VeduzorudeGroundAttacks.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/ProjectileAttacks.h"
#include "engine/content/Copy.h"
#include "engine/math/Random.h"

DESCRIBE(VeduzorudeAxeAttacks, FIELDS(axeTemplate, axeTargets, axeOffset, horizontalThrow, crossThrow, straightThrow,
                                      aroundThrow, aroundThrow2, flightPattern, verticalBlastAxeAttack,
                                      verticalFastBlastAxeAttack, verticalNormalBlastAxeAttack, lavaBallAttack))

// The axes and the flight path must not move with the boss, so they stand beside it, and leave with its level.
void VeduzorudeAxeAttacks::Prepare() {
  engine::Object* beside = mind->Host().Parent();
  flightPattern.spline->Host().SetParent(beside);
  for (const int i : {0, 1}) {
    // The first axe starts 2 units to the right of the boss and the second 2 units to the left,
    // both 1 unit above it.
    engine::Object& made = engine::Copy(*axeTemplate, mind->Position() + glm::vec3(i == 0 ? 2 : -2, 1, 0), 0, beside);
    made.NeedBelow<VeduzorudeAnimationEventsController>().veduzorudeBehaviour = mind;
    axes[i] = made.Get<VeduzorudeAxeBehaviour>();
    axes[i]->InitDamageData({.AttackingEntity = &mind->Host(), .DamageAmount = mind->GetDamageParameter("AXE_DMG")});
    // The at() call throws if fewer than two resting points were authored.
    axes[i]->target = axeTargets.at(i);
    // This also clears the axe's active flag, so its state machine does not run until ShowAxe
    // brings it out.
    axes[i]->SetVisible(false);
  }
}

// The pillars are pooled, and would burn on in the next fight.
void VeduzorudeAxeAttacks::Gone() {
  // Each raise adds an entry and none is taken out, so a pooled pillar may be listed more than
  // once.
  for (const auto& pillar : _pillars)
    if (pillar) pillar->SetActive(false);
}

// ---- the axes

void VeduzorudeAxeAttacks::ShowAxe(bool show, bool isFirstAxe, std::optional<glm::vec2> axePosition) {
  VeduzorudeAxeBehaviour* axe = axes[isFirstAxe ? 0 : 1];
  if (!axe) return;  // the boss has died before its first frame
  if (!show) return axe->SetVisible(false);
  // The facing mirrors only the x part of the offset. With an offset of (1, 2) and a boss at (10,
  // 0), a direction of -1 puts the axe at (9, 2).
  const glm::vec2 atRest = glm::vec2(mind->Position()) + axeOffset * glm::vec2(mind->GetDirFromOrientation(), 1);
  axe->SetPosition(glm::vec3(axePosition.value_or(atRest), 0));
  // Leaving the seek state switches the steering agent off, so the axe stays at the point just set
  // instead of drifting to its resting point.
  axe->SetSeek(false);
  axe->SetVisible(true);
  axe->SetRepositionMode(false);  // in which a recall that was stopped leaves it
}

// No position is passed on, so both axes appear at the same point beside the boss.
void VeduzorudeAxeAttacks::ShowBothAxes(bool v) {
  ShowFirstAxe(v);
  ShowSecondAxe(v);
}

// With true each axe steers to its own resting point; with false it waits for an action to move
// it. Prepare must have made both axes before this is called.
void VeduzorudeAxeAttacks::SetAxesSeek(bool free) {
  for (const auto& axe : axes) axe->SetSeek(free);
}

// ---- throws

SplineThrowData VeduzorudeAxeAttacks::CopyOf(const SplineThrowData& throwData) const {
  // Duration and curve stay as authored. Only the spline is replaced, because callers move it,
  // mirror it or rewrite its end point, and the authored one must keep its shape.
  SplineThrowData copy = throwData;
  copy.spline = &mind->CopySplineFrom(*throwData.spline);
  return copy;
}

// Each axe gets its own copy, and only the second is mirrored, by a negative scale. With mirroredY
// a point at (3, 2) from the spline's origin becomes (3, -2), so the two axes fly as mirror
// images.
VeduzorudeActions::AxePaths VeduzorudeAxeAttacks::CopiesOf(const SplineThrowData& throwData, bool mirroredX,
                                                           bool mirroredY) const {
  const VeduzorudeActions::AxePaths paths{CopyOf(throwData), CopyOf(throwData)};
  paths[1].spline->Host().SetLocalScale({mirroredX ? -1 : 1, mirroredY ? -1 : 1, 1});
  return paths;
}

// Before each use, since the battle area moves in the fight with all weapons.
void VeduzorudeAxeAttacks::CentreFlightPath() const {
  flightPattern.spline->SetPosition(glm::vec3(mind->battleBounds.Centre(), 0));
}

// The axe must be placed before the direction is measured from it. ThrowAxeAtDir adds the same
// position back, so the flight ends at the target point itself.
EnemyAction& VeduzorudeAxeAttacks::ThrowAxeAtPlayer() {
  axes[0]->SetPosition(mind->Position() + glm::vec3(2, 1, 0));
  return ThrowAxeAtDir(*axes[0], mind->GetTargetPosition(0) - glm::vec2(axes[0]->Position()));
}

// The length of dir counts, as it is the offset to the end of the flight: from (1, 2), a dir of
// (3, 0) ends at (4, 2).
EnemyAction& VeduzorudeAxeAttacks::ThrowAxeAtDir(VeduzorudeAxeBehaviour& axe, glm::vec2 dir) {
  return axe.axeSplineFollowAction.StartAction(axe, glm::vec2(axe.Position()) + dir, CopyOf(horizontalThrow));
}

EnemyAction& VeduzorudeAxeAttacks::SpinAxes(const SplineThrowData& throwData1, const SplineThrowData& throwData2) {
  return spinAxesAround_EA.StartAction(*mind, {kSwells, {throwData1, throwData2}});
}

EnemyAction& VeduzorudeAxeAttacks::FollowAndSpinAxes(const SplineThrowData& throwData1,
                                                     const SplineThrowData& throwData2) {
  CentreFlightPath();
  return followAndSpinAxes_EA.StartAction(*mind, {kSwells, flightPattern, {throwData1, throwData2}});
}

EnemyAction& VeduzorudeAxeAttacks::LaunchDualAxesSameThrow(const SplineThrowData& throwData, glm::vec2 offset,
                                                           bool mirroredX, bool mirroredY) {
  constexpr float kFromWall = 1.4f;
  const engine::Rect& bounds = mind->battleBounds;
  const bool fromRight = mind->SideAwayFromPlayer(bounds, -1) > 0;
  // The throw starts 1.4 units inside one wall, at the lower edge of the bounds. With bounds from
  // x = 0 to 20 that is 18.6 with direction -1, or 1.4 with direction 1, and the width passed on
  // is 23 in both cases.
  const glm::vec2 point(fromRight ? bounds.high.x - kFromWall : bounds.low.x + kFromWall, bounds.low.y);
  return dualAxeThrow_EA.StartAction(*mind, 2, point + offset, bounds.Size().x + 3, fromRight ? -1 : 1,
                                     CopiesOf(throwData, mirroredX, mirroredY));
}

EnemyAction& VeduzorudeAxeAttacks::LaunchDualAxesVertical(const SplineThrowData& throwData, bool mirroredX,
                                                          bool mirroredY) {
  CentreFlightPath();
  // The value passed on doubles from 4 to 8 once the shield is broken.
  return dualAxeFlyingThrow_EA.StartAction(*mind, mind->IsShieldBroken() ? 8 : 4,
                                           CopiesOf(throwData, mirroredX, mirroredY));
}

EnemyAction& VeduzorudeAxeAttacks::LaunchAction_FollowAndTossAxes() {
  // The two values fill AxeToss in the order of its fields: a wind-up of at least 1 second, then
  // the number of throws.
  return launchAxesToZerizazu_EA.StartAction(*mind, 1, mind->repetitions);
}

EnemyAction& VeduzorudeAxeAttacks::LaunchAction_FollowAndTossCrawlerAxes() {
  return launchCrawlerAxesToZerizazu_EA.StartAction(*mind, 1, mind->repetitions);
}

// ---- jump smashes

EnemyAction& VeduzorudeAxeAttacks::JumpSmashAttack(bool pillars) {
  const engine::Rect& bounds = mind->battleBounds;
  const glm::vec2 jumpOrigin(mind->SideAwayFromPlayer(bounds, -1) > 0 ? bounds.high.x : bounds.low.x, bounds.low.y);
  // The action gets this function to call later, so pillars is captured by value and does not
  // depend on this call's frame.
  const auto jump = [this, pillars] { pillars ? DoJumpSmashWithPillars() : DoJumpSmash(); };
  return jumpSmash_EA.StartAction(*mind, jumpOrigin, jump, pillars);
}

// The landing point is looked up when the leap starts, not when the attack is launched, so it
// follows a player who has moved in the meantime.
void VeduzorudeAxeAttacks::DoJumpSmash() {
  mind->groundAttacks->Leap(mind->GetPointBelowZerizazu(false), {this, &VeduzorudeAxeAttacks::OnJumpSmashLanded});
}

void VeduzorudeAxeAttacks::OnJumpSmashLanded() {
  mind->ShakeWave(true);
  mind->groundAttacks->SpikeWave(mind->Position(), 0.6f, 15, true, 1.1f);
  mind->groundAttacks->shockwave->SummonAreaOnPoint(mind->Position());
}

void VeduzorudeAxeAttacks::DoJumpSmashWithPillars() {
  glm::vec2 target = mind->GetPointBelowZerizazu(false);
  // The landing point stays 1 unit inside the walls: with bounds from 0 to 20, a player at 20
  // gives 19. The bounds must be at least 2 units wide for this range to exist.
  target.x = glm::clamp(target.x, mind->battleBounds.low.x + 1, mind->battleBounds.high.x - 1);
  mind->groundAttacks->Leap(target, {this, &VeduzorudeAxeAttacks::OnJumpSmashWithPillarsLanded});
}

void VeduzorudeAxeAttacks::OnJumpSmashWithPillarsLanded() {
  mind->ShakeWave(true);
  mind->groundAttacks->SpikeWave(mind->Position(), 1, 15, true, 1.5f);
  // The count goes up first, because RaisePillar derives the draw order of this pair from it.
  ++numActiveFlamePillarPairs;
  // Only this pillar of the pair carries the callback that widens the bounds, so one narrowing is
  // undone once and not twice. Both pillars are placed before the bounds shrink: with bounds from
  // 0 to 20 they stand at -1 and 21.
  RaisePillar(mind->battleBounds.low.x - 1, EntityOrientation::Right,
              {mind.Get(), &VeduzorudeBehaviour::IncreaseBattleBoundsWidth});
  RaisePillar(mind->battleBounds.high.x + 1, EntityOrientation::Left, {});
  mind->DecreaseBattleBoundsWidth();
  mind->groundAttacks->shockwave->SummonAreaOnPoint(mind->Position());
}

void VeduzorudeAxeAttacks::RaisePillar(float x, EntityOrientation facing, engine::Callback<> onBurntOut) {
  engine::Object* pillar =
      verticalBlastAxeAttack->SummonAreaOnPoint({x, mind->battleBounds.low.y, 0}, 0, 1, onBurntOut);
  if (!pillar) return;
  pillar->Need<Entity>().SetOrientation(facing, true, true);
  // Each later pair gets a lower order than the one before: 3 for the first, 2 for the second, and
  // below zero from the fifth on.
  pillar->NeedBelow<engine::SpriteRenderer>().order = 4 - numActiveFlamePillarPairs;
  // Remembered so that Gone can switch it off if the boss leaves while it still burns.
  _pillars.push_back(pillar);
}

// ---- lava

EnemyAction& VeduzorudeAxeAttacks::LaunchAction_FollowAndLavaBall() {
  // A broken shield changes the first value from 1 to 0.8 and the second from 2 to 5.
  if (mind->IsShieldBroken()) return launchBallsToZerizazu_EA.StartAction(*mind, 0.8f, 5, true);
  return launchBallsToZerizazu_EA.StartAction(*mind, 1, 2, true);
}

EnemyAction& VeduzorudeAxeAttacks::LaunchComboAction_StompNLavaBalls() {
  // The leap is passed as a function, so the wall is chosen anew at each call, from where the boss
  // then stands.
  return multiStompNLavaBalls_ECA.StartAction(
      *mind, [this] { DoLavaBallJumpSmash(); }, mind->repetitions);
}

// It leaps to the farther wall; from the very middle, to either one.
void VeduzorudeAxeAttacks::DoLavaBallJumpSmash() {
  const engine::Rect& bounds = mind->battleBounds;
  const float x = mind->Position().x, centre = bounds.Centre().x;
  // The tolerance grows with the coordinates: around x = 10 it is 0.00001. The comparison includes
  // equality, so that a boss at exactly 0 in an arena centred on 0 counts as in the middle.
  const bool inMiddle = std::abs(x - centre) <= 0.000001f * std::max(std::abs(x), std::abs(centre));
  const bool toRight = inMiddle ? engine::Random::Unit() < 0.5f : x < centre;
  const glm::vec2 target = mind->GetPointBelow({toRight ? bounds.high.x : bounds.low.x, bounds.low.y}, false, 100);
  mind->groundAttacks->Leap(target, {this, &VeduzorudeAxeAttacks::OnLavaBallJumpSmashLanded});
}

void VeduzorudeAxeAttacks::OnLavaBallJumpSmashLanded() {
  VeduzorudeGroundAttacks& ground = *mind->groundAttacks;
  mind->ShakeWave(false);
  ground.SpikeWave(mind->Position(), 0.6f, 20, false, 1.5f);
  // The sign points from the wall where the boss landed towards the centre: landing left of it
  // gives 1, otherwise -1.
  ground.shockwave->SummonAreas({mind->Position().x < mind->battleBounds.Centre().x ? 1 : -1, 0, 0});
  for (const float side : {-1.f, 1.f}) ground.flameBladeAttack->Shoot({side, 0}, {0, -0.4f}, 1);
  mind->Audio().PlayGroundAttack_AUDIO();
  ground.shockwave->SummonAreaOnPoint(mind->Position());
}
