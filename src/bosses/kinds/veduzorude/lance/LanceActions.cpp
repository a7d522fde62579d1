/*
 * Plays the lance's rows and dashes. A row hangs its lances one by one and then releases them
 * together; two rows can run side by side. The dashes share a base that trails the beam, decides
 * whether walls stop them and undoes poses, sound and beam on a stop. Each kind of dash then
 * repeats the same round: take a place, wind up, set the wall check, dash and recover, with the
 * last dash of the wall and diagonal kinds left stuck. The combo chains a row and the horizontal
 * dashes.
 */
#include "bosses/kinds/veduzorude/lance/LanceActions.h"

#include "bosses/kinds/veduzorude/ground/VeduzorudeGroundAttacks.h"
#include "bosses/kinds/veduzorude/lance/VeduzorudeLanceAttacks.h"
#include "enemies/attacks/MovingAttacks.h"
#include "projectiles/TileableBeamLauncher.h"

namespace VeduzorudeActions {

// ---- rows

engine::Sequence ShootFrozenLances_EnemyAction::BaseCoroutine() {
  constexpr float kHalfGap = 1.1f;
  VeduzorudeLanceAttacks& lance = *Mind().lanceAttacks;
  // Within a unit of its place it does not blink, and so the row starts at once.
  if (glm::distance(Here(), targetPosition) > 1) co_await Blink(targetPosition, anticipationtWaitTime, true, true);
  if (shouldSpin) StompPose(true);
  for (int k = 0; k < numLances; ++k) {
    const glm::vec2 point = PointOfRow(originPoint, endPoint, k, numLances);
    // Leaves a hole for the player: with a gap at 5, points between 3.9 and 6.1 get no lance. A
    // skipped point costs no time either.
    if (gap && std::abs(point.x - *gap) < kHalfGap) continue;
    hail ? lance.SetFrozenHail(point) : lance.SetFrozenLance(point);
    // At least one frame passes between two lances, even when the time between them is 0.
    co_await engine::NextFrame();
    co_await Wait(timeBetweenLances);
  }
  if (shouldSpin) co_await LeaveStompPose();
  if (afterEndReachedWaitTime > 0) co_await Wait(afterEndReachedWaitTime);
  // Released only now, after the whole row hangs and the extra wait is over.
  hail ? lance.ActivateFrozenHail() : lance.ActivateFrozenLances();
  co_await engine::NextFrame();
  FinishAction();
}

void ShootFrozenLances_EnemyAction::DoOnStop() {
  if (shouldSpin) Animator().SetMeleeHold(false);
}

engine::Sequence DoubleShootFrozenLances_EnemyAction::BaseCoroutine() {
  LanceRow row = first;
  // Split between the rows and rounded down: a total of 9 gives two rows of 4.
  row.numLances = totalNumLances / 2;
  ACT_SHOOT_1.StartAction(*owner, row);
  row.originPoint = secondOriginPoint;
  row.endPoint = secondEndPoint;
  ACT_SHOOT_2.StartAction(*owner, row);
  // Both rows are already running, so these two waits together last only as long as the longer
  // row.
  co_await ACT_SHOOT_1.waitForCompletion;
  co_await ACT_SHOOT_2.waitForCompletion;
  FinishAction();
}

// ---- what the dashes share

void LanceDashAction::TrailBeam(glm::vec2 way) const {
  Mind().ActivateBeam();
  // The beam points against the dash: on a way of (10, 0) it is turned towards the left, behind
  // the lance.
  Mind().beamLauncher->Host().SetTurn(engine::AngleOf(-way));
}

// A dash that begins inside the floor, as the low horizontal ones do, never stops: it would end at once.
void LanceDashAction::StopAtWalls(bool stops) const {
  const bool sunk = Mind().IsInsideGround(Here() + glm::vec2(0, 0.15f), Mind().floorMask);
  // The flag sits on the one attack that all these dashes use, so each dash has to set it afresh
  // before it starts, or it would inherit the choice of the dash before.
  Lance().lanceDashAttack->checkCollisions = stops && !sunk;
}

void LanceDashAction::PrepareEnd(bool sticks) const {
  // The wall check is set in both cases, since a dash that does not stick has to turn it off.
  StopAtWalls(sticks);
  if (!sticks) return;
  Animator().SetBlink(false);
  Animator().SetStuck(true);
}

void LanceDashAction::DoOnStop() {
  Mind().beamLauncher->Host().SetActive(false);  // at once: a death ends the behaviour's sequences
  Audio().StopDashCharge_AUDIO();
  Animator().SetStuck(false);
  Animator().SetHorizontalCharge(false);
  Mind().ClearRotationAndFlip();
}

// ---- from wall to wall

engine::Sequence HorizontalBlinkDashes_EnemyAction::BaseCoroutine() {
  const engine::Rect bounds = Bounds();
  const float fromMiddle = Player().GetPosition().x - bounds.Centre().x;
  // Normally it starts on the player's side: if he is 3 units right of the middle, side is 1, or
  // -1 when the dashes start away from him. The side then changes with every dash.
  float side = (startDashesAwayFromZerizazu ? fromMiddle < 0 : fromMiddle > 0) ? 1 : -1;
  for (int dash = 0; dash < numDashes; ++dash, side = -side) {
    // Dashes alternate between two heights: the first, third and so on start 1 unit below the
    // lower bound, the others 3 above it.
    const glm::vec2 start(EdgeOf(bounds, side), bounds.low.y + (dash % 2 ? 3 : -1));
    if (dash == 0)
      co_await OpenWithLances(start);
    else
      co_await Blink(start, 0.15f, false, true);
    co_await DashAcross({EdgeOf(bounds, -side, -0.5f) - start.x, 0}, dash == numDashes - 1);
  }
  co_await Wait(0.1f);
  Animator().SetStuck(false);
  co_await Wait(0.6f);
  Animator().SetHorizontalCharge(false);
  FinishAction();
}

engine::Sequence HorizontalBlinkDashes_EnemyAction::OpenWithLances(glm::vec2 start) {
  // The row is 3.3 units wide, centred over the player, and begins on the side towards which the
  // boss faces.
  const glm::vec2 above(Player().Position().x, Lance().LanceRowHeight()),
      half(Mind().GetDirFromOrientation() * 1.65f, 0);
  // The row's targetPosition is the start of the first dash, so this action also brings the boss
  // there and no blink of its own is needed.
  ACT_LANCES.StartAction(*owner, {.numLances = 3,
                                  .originPoint = above + half,
                                  .endPoint = above - half,
                                  .targetPosition = start,
                                  .anticipationtWaitTime = 0.1f,
                                  .afterEndReachedWaitTime = 0.2f});
  co_await ACT_LANCES.waitForCompletion;
  co_await Wait(1.5f);
}

engine::Sequence HorizontalBlinkDashes_EnemyAction::DashAcross(glm::vec2 way, bool last) {
  Mind().LookAtDirUsingOrientation(way);
  Mind().PlayChargeEnergy(1, true, true);
  Animator().PlayChargeAnticipation(true);
  co_await Wait(delay);
  Animator().SetCharge(true);
  Lance().lastX = Here().x;
  TrailBeam(way);
  Audio().PlaySwordDashPreattack_AUDIO();
  Mind().ShowGlint(false);
  co_await Wait(0.3f);

  // Only the last dash may stick in a wall; the ones before it run their full length so that the
  // next can start from the other side.
  PrepareEnd(last);
  ACT_DASH.StartAction(*owner, way, Lance().lanceDashAttack, glm::length(way), true);
  Animator().SetCharge(false);
  Animator().SetLunge(true);
  co_await ACT_DASH.waitForCompletion;
  Animator().SetLunge(false);
  if (last) {
    Mind().ClearRotationAndFlip();
    Mind().ApplyStuckOffset();
  }
  // After the last dash the beam goes at once; between dashes it gets 0.3 seconds to fade while
  // the boss recovers.
  Mind().DeactivateBeam(last ? 0 : 0.3f);
  co_await Wait(last ? 1 : 0.4f);
}

// ---- down through the player

static constexpr glm::vec2 kDiagonal{5, 3};

glm::vec2 DiagonalBlinkDashes_EnemyAction::GetOriginPoint(bool startFromRight, const VeduzorudeBehaviour& ama,
                                                          glm::vec2 distanceToPlayer) {
  constexpr float kFromEdges = 4;
  const glm::vec2 point = glm::vec2(Player().GetPosition()) + distanceToPlayer * glm::vec2(startFromRight ? 1 : -1, 1);
  // Near a wall the clamp can put it on the other side of the player: with bounds of -10 and 10
  // and the player at 8, a start from the right gives 13, held to 6. Lurk therefore turns it to
  // the player only after placing it.
  return {glm::clamp(point.x, ama.battleBounds.low.x + kFromEdges, ama.battleBounds.high.x - kFromEdges), point.y};
}

engine::Sequence DiagonalBlinkDashes_EnemyAction::BaseCoroutine() {
  bool startFromRight = Player().GetPosition().x >= Bounds().Centre().x;
  for (int dash = 0; dash < numDashes; ++dash, startFromRight = !startFromRight) {
    const bool last = dash == numDashes - 1;
    co_await Lurk(startFromRight, last);
    co_await Plunge(last);
    if (last) Mind().ApplyStuckOffset();
    // It counts as stuck only where there is solid floor. Without it there is no spike wave, and
    // the long vulnerable pause shrinks to 0.1 seconds.
    const bool stuck = last && Mind().HasSolidFloorBelow(false);
    if (stuck) Mind().groundAttacks->SpikeWave(Here(), 1, 14, true, 1.5f);
    Animator().SetLunge(false);
    Mind().DeactivateBeam(0.3f);
    Mind().ClearRotationAndFlip();
    co_await Wait(stuck ? vulnerabilityTime : 0.1f);
  }
  Animator().SetStuck(false);
  co_await Wait(0.4f);
  FinishAction();
}

engine::Sequence DiagonalBlinkDashes_EnemyAction::Lurk(bool startFromRight, bool last) {
  Audio().PlayDashCharge_AUDIO();
  // It blinks where it stands, so that the jump to the new place below happens after the blink.
  co_await Blink(Here(), 0.01f, false, true);
  co_await Wait(0.1f);
  PlaceAt(GetOriginPoint(startFromRight, Mind(), kDiagonal));
  Mind().LookAtZerizazuUsingOrientation();
  Animator().PlayChargeAnticipation(false);
  ACT_KEEPDISTANCE.StartAction(*owner, last ? longAnticipationDelay : shortAnticipationDelay, true, true, true,
                               Bounds().low.x + 0.5f, Bounds().high.x - 0.5f, false, 0, 0);
  co_await ACT_KEEPDISTANCE.waitForCompletion;
}

engine::Sequence DiagonalBlinkDashes_EnemyAction::Plunge(bool last) {
  // The direction comes from the facing and not from the side that was asked for, so it still
  // leads towards the player after a clamp. Facing left it is (-5, -3).
  const glm::vec2 way = kDiagonal * glm::vec2(Mind().GetDirFromOrientation(), -1);
  // A recoil of one unit that is not awaited. The pause below lasts at least 0.4 seconds, so the
  // recoil is over before the dash; a shorter pause would let the two moves overlap.
  Move(Here() - Projectile::Unit(way), 0.4f, Ease::OutQuad);
  Mind().ShowGlint(!last);
  if (last) {
    Audio().StopDashCharge_AUDIO();
    Mind().PlayChargeEnergy(1, false, true);
    Audio().PlayBeamDashPreattack_AUDIO();
  } else {
    Audio().PlaySwordDashPreattack_AUDIO();
  }
  co_await Wait(last ? 0.5f : 0.4f);

  Mind().LookAtDirUsingOrientation(way);
  Mind().AimMeleeDirection(way, Mind().lanceRotationDiference);
  Animator().SetCharge(true);
  TrailBeam(way);
  PrepareEnd(last);
  Audio().StopDashCharge_AUDIO();
  Mind().SmallDistortion();
  // The offset to the player is only about 5.8 long, so a dash of 15 carries on well past him
  // unless, as the last one can, it is stopped by a wall.
  ACT_DASH.StartAction(*owner, way, Lance().lanceDashAttack, 15, last);
  co_await Wait(0.2f);
  Animator().SetCharge(false);
  co_await ACT_DASH.waitForCompletion;
}

// ---- level at the player

engine::Sequence MultiFrontalDash_EnemyAction::BaseCoroutine() {
  int parries = 0;
  Mind().PlayAnticipationGrunt(VeduzorudeBehaviour::VEDUZORUDE_GRUNTS::MULTI_FRONTAL_GRUNT);
  for (int dash = 0; dash < numDashes; ++dash) {
    co_await ACT_LOOK.StartAction(*owner).waitForCompletion;
    if (dash == 0) co_await Fly({Here().x, Mind().GetPointBelowZerizazu(true).y});  // or it would pass above him
    co_await RecoilAndDash(dash == 0 ? 0.3f : 0);
    // Every dash has to be parried: with 3 dashes the third parry breaks the shield at once, and a
    // single miss rules it out.
    if (ACT_DASH.parried && ++parries == numDashes) Mind().InstantBreakShield();
    co_await Wait(0.6f);
    const float x = glm::clamp(Here().x - 3 * Mind().GetDirFromOrientation(), Bounds().low.x, Bounds().high.x);
    // It leaps back 3 units, within the battle area, and hurts as it lands. There are no spikes,
    // and as the bounce is off, the height of 1 has no effect.
    ACT_STOMP.StartAction(*owner, glm::vec2(x, Here().y), false, true, false, false, 1);
    co_await ACT_STOMP.waitForCompletion;
    co_await Wait(Mind().throwbackExtraTime);
    // A player who has gone to the top ends the series early, since the dashes are level.
    if (Mind().IsZerizazuInTop()) break;
  }
  Animator().SetBlink(false);
  co_await Wait(0.4f);
  // It tires only after a full set of parries, the same condition that broke the shield.
  if (parries >= numDashes) co_await ACT_TIRED.StartAction(*owner, 3, true).waitForCompletion;
  FinishAction();
}

engine::Sequence MultiFrontalDash_EnemyAction::RecoilAndDash(float extraAnticipation) {
  const float toPlayer = Projectile::Unit(Mind().GetPointBelowZerizazu(true) - Here()).x;
  const glm::vec2 way = Projectile::Unit(glm::vec2(toPlayer + Mind().GetDirFromOrientation(), 0));
  // The recoil takes the extra time and 40 percent of the wind-up: with 0.5 seconds and 0.3 extra
  // it lasts 0.5 of the 0.8 that pass before the dash, so it is over in time.
  const float recoilSeconds = extraAnticipation + 0.4f * anticipationSeconds;
  Move(Here() - way * 1.5f, recoilSeconds, Ease::OutQuad);
  ACT_LUNGE.StartAction(*owner, recoilSeconds, 0, 0.15f, true);
  Audio().PlaySwordDashPreattack_AUDIO();
  Mind().ShowGlint(true);
  co_await Wait(anticipationSeconds + extraAnticipation);
  // Zeroed right before the dash, so that the wait after the stomp counts only what this dash and
  // its stomp have added.
  Mind().throwbackExtraTime = 0;
  StopAtWalls(true);
  co_await ACT_DASH.StartAction(*owner, way, Lance().lanceDashAttack, 20, false).waitForCompletion;
}

// ---- the combo

engine::Sequence FreezeTimeNHorizontalDashes_EnemyComboAction::BaseCoroutine() {
  constexpr float kStepsToGap = 3;
  const glm::vec2 player = Player().GetPosition();
  // Worked out from where the player stands as the combo starts; the hole does not follow him.
  if (skipOne) row.gap = player.x - HalfOf(Bounds(), player) * kStepsToGap;
  // The dashes have to wait for the row to finish and then for the mind's last bullet to go, or
  // both would come at the player together.
  co_await ACT_LANCES.StartAction(*owner, row).waitForCompletion;
  while (!Mind().bullets.Empty()) co_await engine::NextFrame();
  co_await ACT_DASHES.StartAction(*owner, dashes).waitForCompletion;
  FinishAction();
}

}  // namespace VeduzorudeActions
