/*
 * Plays the bow attacks as coroutines that move the boss, draw and aim the bow, pause as a warning
 * and then let the arrows go. Line shots work in two stages: the path is traced and shown first,
 * and Fire later shoots along the very segments that were stored. Attacks that leave arrows or
 * spikes standing release or clear them at a later step, and some do so again in DoOnStop, since a
 * stopped coroutine does not reach that step.
 */
#include "bosses/kinds/veduzorude/bow/BowActions.h"

#include "bosses/kinds/veduzorude/bow/VeduzorudeBowAttacks.h"
#include "camera/CameraManager.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/ProjectileAttacks.h"
#include "engine/math/Random.h"

namespace VeduzorudeActions {

static constexpr glm::vec2 kAimDown{0, -1};
// Traced lines start at the bow and not at her own position, so this offset is added to where she
// stands.
static constexpr glm::vec2 kToBow = VeduzorudeBowAttacks::kBowOffset;

// ---- straight at the player

engine::Sequence FastShot_EnemyAction::ApproachAndShoot(float height, float speedFactor) {
  const glm::vec2 way = Mind().GetDirToZerizazu();
  // With the player less than 1 unit below her, or higher, she only matches the height: a way of
  // (4, -0.5) moves her down by 0.5. Otherwise she moves one unit towards the player: (3, -4)
  // gives (0.6, -0.8).
  co_await Fly(Here() + (way.y > -1 ? glm::vec2(0, way.y) : Projectile::Unit(way)));
  // Measured again because she has moved. It then stays fixed through the wait, so a player who
  // moves away during waitTime is not followed.
  const glm::vec2 direction = Mind().GetDirToZerizazu();
  Aim(direction);
  Mind().ShowGlint(false);
  co_await Wait(waitTime);
  StraightProjectile* shot = Bow().bulletTimeProjectileAttack->Shoot(direction, {0, height}, 1);
  // The cast gives null for another kind of projectile and also when there was no shot, and then
  // nothing is sped up.
  if (auto* arrow = dynamic_cast<BulletTimeProjectile*>(shot)) arrow->Accelerate(speedFactor);
  Audio().PlayArrowFire_AUDIO();
  // A unit vector against the shot, which the callers scale to push her back.
  _recoil = -Projectile::Unit(direction);
}

void FastShot_EnemyAction::LowerBow() const {
  Mind().ClearRotationAndFlip();
  Mind().LookAtZerizazu(false);
}

engine::Sequence FastShot_EnemyAction::BaseCoroutine() {
  ShowIdle();
  Mind().LookAtZerizazu(false);
  co_await UntilIdle(1);
  DrawBow(true);
  co_await ApproachAndShoot(1.25f, 5.2f);
  DrawBow(false);
  co_await Wait(0.12f);
  // After a shot straight to the right from x = 5, the recoil carries her back to 3.5.
  co_await Move(Here() + _recoil * 1.5f, 0.2f, Ease::OutBack);
  LowerBow();
  FinishAction();
}

engine::Sequence FastShots_EnemyAction::BaseCoroutine() {
  Animator().SetBlink(false);
  Mind().SetGhostTrail(false);
  for (int shot = 0; shot < numShots; ++shot) {
    Animator().SetBow(true);
    co_await ApproachAndShoot(1, 1.1f);
    co_await Move(Here() + _recoil * 0.8f, 0.1f, Ease::OutExpo);
    Animator().SetBow(false);
    co_await Wait(0.3f);
    // Tested only after a full shot and its recoil, so a throwback ends the series between shots
    // and not in the middle of one.
    if (Mind().throwbackExtraTime > 0) break;
  }
  Mind().SetGhostTrail(true);
  LowerBow();
  FinishAction();
}

engine::Sequence ChargedShot_EnemyAction::BaseCoroutine() {
  constexpr float kGlintBeforeRelease = 0.6f;
  // The player's half picks the edge directly, without the minus sign with which the ricochet shot
  // picks the opposite one.
  const float edge = EdgeOf(Bounds(), HalfOf(Bounds(), Player().Position()), 0.5f);
  co_await Move({edge, Bounds().low.y + 0.2f}, 0.1f, Ease::InCubic);
  Mind().ClearRotationAndFlip();
  DrawBow(true);
  // Stored because it is needed again after the release, when her rotation has been cleared and
  // she must still face the way she shot.
  const glm::vec2 direction = Bow().Inwards();
  Aim(direction);
  Mind().PlayChargeEnergy(anticipationtWaitTime - 1, false, true);
  Bow().StartChargingArrow();
  co_await engine::NextFrame();
  // The wait is split so that the glint comes 0.6 seconds before the release. With an anticipation
  // of 2 seconds it shows after about 1.4, and the arrow leaves after about 2.
  co_await Wait(anticipationtWaitTime - kGlintBeforeRelease);
  Mind().ShowGlint(false);
  co_await Wait(kGlintBeforeRelease);

  Bow().ReleaseChargedArrow();
  co_await engine::NextFrame();
  Mind().ClearRotationAndFlip();
  Mind().LookAtDirUsingOrientation(direction);
  Mind().SetGhostTrail(true);
  // The recovery belongs to the attack, which counts as finished only when it is over.
  co_await ACT_TIRED.StartAction(*owner, recoveryTime, true).waitForCompletion;
  FinishAction();
}

// ---- along a line that is shown first

engine::Sequence LineShotAction::Fire(float idleTimeout) {
  // The segments must have been traced before this. The wait is the time the player has to get off
  // the line that is shown.
  co_await Wait(waitTime);
  Animator().SetBow(false);
  co_await Wait(0.15f);
  BowReset();
  Audio().PlayArrowFireFast_AUDIO();
  // One arrow flies along each stored segment, started one frame apart. With no segments nothing
  // is shot, and the rest still runs.
  for (const Segment& segment : _traced) {
    Bow().ShootRicochetArrow(segment.start, segment.end);
    co_await engine::NextFrame();
  }
  co_await UntilIdle(idleTimeout);
}

glm::vec2 ShootRicochetArrow_EnemyAction::CalculateBounceDirection(glm::vec2 direction, const engine::Hit& hit) {
  // On a floor with normal (0, 1), a direction of (1, -1) is reflected to (1, 1) and shortened to
  // about (0.71, 0.71).
  return Projectile::Unit(glm::reflect(direction, hit.normal));
}

engine::Sequence ShootRicochetArrow_EnemyAction::BaseCoroutine() {
  // These values hold only within a combo, where she shoots from where she is. Alone, she first
  // blinks to a corner, and both are replaced.
  glm::vec2 start = Here() + glm::vec2(0.5f, -0.1f), direction(launchToTheRight ? 1.3f : -1.3f, -1);
  if (!isPartOfCombo) {
    const float side = HalfOf(Bounds(), Player().Position());
    const glm::vec2 corner(EdgeOf(Bounds(), -side), Bounds().low.y);
    start = corner + kToBow;
    // Points towards the player's half at a random slant: a side of 1 and a roll of 2 give (2,
    // -1).
    direction.x = side * engine::Random::Range(1.f, 3.f);
    co_await Blink(corner, 0.15f, true, true);
  }
  Animator().SetBow(true);
  co_await Wait(0.3f);
  Mind().SetGhostTrail(false);
  // The combo runs two of these at once, one to each side, so both use the same downward pose.
  Aim(isPartOfCombo ? kAimDown : direction);
  co_await Trace(start, direction);
  co_await Fire(5);
  FinishAction();
}

engine::Sequence ShootRicochetArrow_EnemyAction::Trace(glm::vec2 start, glm::vec2 direction) {
  constexpr float kOffTheWall = 0.01f;
  _traced.clear();
  // Each round adds one segment, so numBounces of 3 gives the first stretch and two more after
  // bounces. A ray that hits nothing ends the trace early and keeps the segments found so far.
  while (int(_traced.size()) < numBounces) {
    const engine::Hit wall = VeduzorudeBehaviour::ThrowRay(start, direction, mask);
    if (!wall) co_return;
    _traced.push_back({start, wall.point});
    Bow().ShowRicochetArrowTrail(start, wall.point);
    direction = CalculateBounceDirection(wall.point - start, wall);
    // Starting slightly off the wall keeps the next ray from hitting the same wall again at once.
    // The direction is a unit vector here, so the gap is exactly 0.01.
    start = wall.point + direction * kOffTheWall;
    co_await engine::NextFrame();
  }
}

engine::Sequence ShootLaserArrow_EnemyAction::BaseCoroutine() {
  constexpr float kScatter = 0.2f, kLead = 0.5f, kReach = 100;
  ShowIdle();
  co_await UntilIdle(1);
  co_await Fly(Bounds().Centre() + glm::vec2(0, 1.5f));
  const glm::vec2 start = Here() + kToBow;
  glm::vec2 direction = Mind().GetDirToZerizazu(start);
  direction.x += engine::Random::Range(-kScatter, kScatter);
  // Leads a player in motion by shifting the aim half a unit to the side they face, on top of the
  // random scatter of up to 0.2.
  if (Player().IsJumping() || Player().IsDashing()) direction.x += kLead * SignOf(Player().Status.Orientation);
  Animator().SetBow(true);
  co_await Wait(0.3f);

  Mind().SetGhostTrail(false);
  Aim(direction);
  const engine::Hit floor = VeduzorudeBehaviour::ThrowRay(start, direction, mask);
  // Without a floor in the way the line ends 100 units off, so there is always one segment to
  // shoot along. Unit is needed to make that length exact.
  const glm::vec2 end = floor ? floor.point : start + Projectile::Unit(direction) * kReach;
  // Replaces whatever an earlier shot left in the list.
  _traced.assign(1, {start, end});
  Bow().ShowRicochetArrowTrailFast(start, end);
  co_await engine::NextFrame();
  co_await Fire(1);
  FinishAction();
}

// ---- from one stop after the other

engine::Sequence ShootMineArrows_EnemyAction::BaseCoroutine() {
  for (int stop = 0; stop < numBlinks; ++stop) {
    if (stop == 0) {
      co_await AimFirstArrow();
    } else {
      // The row is counted with one point more than there are stops, so her last stop is not the
      // last point of the row.
      co_await Move(PointOfRow(originPoint, endPoint, stop, numBlinks + 1), 0.2f, Ease::InCubic);
      Animator().PlayBlinkshot();
    }
    Bow().ShootMineArrow();
    co_await engine::NextFrame();
    co_await Wait(blinksWaitTime);
  }
  co_await Wait(afterEndReachedWaitTime);
  // The mines go live together, only after the last has been placed and a pause has passed.
  Bow().ActivateMines();
  co_await engine::NextFrame();
  // Not awaited, so the steps below run while she is still on her way to the middle.
  Move(Bounds().Centre(), 0.2f, Ease::InCubic);
  Animator().SetBlink(false);
  Mind().SetGhostTrail(true);
  co_await Wait(afterEndReachedWaitTime);
  FinishAction();
}

engine::Sequence ShootMineArrows_EnemyAction::AimFirstArrow() {
  constexpr float kWarningLength = 11;
  co_await Fly(originPoint);
  DrawBow(true);
  Animator().SetBlink(false);
  // The warning line starts one step behind the bow. If she faces right, with a direction of (1,
  // 0), its 11 units run from 1 behind the bow to 10 in front of it.
  const glm::vec2 direction = Bow().Inwards(), start = Here() + kToBow - direction;
  Aim(direction);
  Bow().ShowMineArrowTrail(start, start + direction * kWarningLength);
  co_await engine::NextFrame();
  co_await Wait(anticipationtWaitTime);
  Animator().SetBow(false);
  Animator().SetBlink(true);
}

engine::Sequence SpikesBlinkShots_EnemyAction::BaseCoroutine() {
  // The stops cover the middle two thirds of the arena: with a width of 18 they reach 6 units to
  // each side of the centre.
  const glm::vec2 top(Bounds().Centre().x, Bounds().high.y), spread(Bounds().Size().x / 3, 0);
  const int first = engine::Random::Range(0, numBlinks);
  ShowIdle();
  co_await UntilIdle(1);
  for (int i = 0; i < numBlinks; ++i) {
    // Steps of two keep neighbouring stops from following each other. With numBlinks 5 and first 1
    // the order is 2, 4, 1, 3, 0. It takes an odd numBlinks to reach each stop once.
    glm::vec2 stop = PointOfRow(top - spread, top + spread, (i + first) * 2 % numBlinks, numBlinks);
    stop.x += engine::Random::Range(-0.5f, 0.5f);
    const auto arrived = i == 0 ? Fly(stop) : Move(stop, 0.2f, Ease::InCubic);
    co_await arrived;
    DrawBow(true);
    Animator().SetBlink(false);
    Mind().ClearRotationAndFlip();
    Aim(kAimDown);
    // The sides are closed just once, during the first wind-up.
    if (i == 0) Bow().CloseOffSides();
    Audio().PlayVerticalPreattack_AUDIO();
    co_await Wait(anticipationtWaitTime);
    Animator().SetBlink(true);
    Bow().ShootSpikeSummoningArrow();
    co_await engine::NextFrame();
    co_await Wait(blinksWaitTime);
  }
  Bow().verticalSlowBlastArrowAttack->ClearAll();
  BowReset();
  FinishAction();
}

void SpikesBlinkShots_EnemyAction::DoOnStop() {
  BowAction::DoOnStop();
  // A stopped attack does not get to the ClearAll at its end, so the spikes are cleared here as
  // well.
  Bow().verticalSlowBlastArrowAttack->ClearAll();
}

// ---- arrows that hang in the air

// She rises over her arrows, but not out of the picture.
static glm::vec2 WithHaloInPicture(glm::vec2 point) {
  constexpr float kHaloAbove = 3.7f;
  const engine::CameraRig& rig = *CameraManager::Instance->CameraRig;
  // With the camera at y = 5 and a picture 12 units high, the upper edge is at 11 and she rises no
  // higher than 7.3.
  return {point.x, std::min(point.y, rig.Position().y + rig.ScreenSize().y / 2 - kHaloAbove)};
}

engine::Sequence FreezeTimeBlinkShots_EnemyAction::BaseCoroutine() {
  const glm::vec2 middle = Bounds().Centre() + glm::vec2(0, 3.5f), half(5, 0);
  Animator().SetBlink(true);
  Mind().SetGhostTrail(false);
  co_await Wait(1);
  for (int i = 0; i < numBullets; ++i) {
    glm::vec2 stop = PointOfRow(middle - half, middle + half, i, numBullets);
    if (doRandomDisplacement) stop.y += 0.8f * float(engine::Random::Range(-1, 1));  // down or not at all
    co_await Move(stop, 0.15f, Ease::InOutQuad);
    (Bow().*setBulletMethod)();
    co_await engine::NextFrame();
    co_await Wait(waitTime);
  }
  co_await Move(WithHaloInPicture(middle + glm::vec2(-0.5f, 1.75f)), 0.5f, Ease::InOutQuad);
  Animator().SetBlink(false);
  Mind().SetGhostTrail(true);
  Mind().ClearRotationAndFlip();
  // The ricochet combo sets no such method: its arrows stay in the air until it releases them
  // itself.
  if (activateMethod) (Bow().*activateMethod)();
  co_await engine::NextFrame();
  FinishAction();
}

engine::Sequence FreezeTimeMultiShots_EnemyAction::BaseCoroutine() {
  const float side = HalfOf(Bounds(), Player().Position());
  // The row climbs from low at the edge away from the player to high at the edge on the player's
  // side.
  const glm::vec2 from(EdgeOf(Bounds(), -side), Bounds().low.y + 1),
      to(EdgeOf(Bounds(), side, -2), Bounds().high.y + 1);
  Animator().SetBlink(false);
  DrawBow(numJumps > 0);
  for (int i = 0; i < numJumps; ++i) {
    const glm::vec2 point = PointOfRow(from, to, i, numJumps);
    // She shoots at even stops and only passes through odd ones: with numJumps 5 she shoots at 0,
    // 2 and 4 and hops at 1 and 3.
    const bool hops = i % 2 == 1;
    if (hops)
      co_await HopTo(point, i < numJumps - 1);
    else
      co_await ShootFrom(point);
    // The series can be cut short after a hop. HopTo may have drawn the bow for the next shot, so
    // it has to be reset here.
    if (hops && Body().IsDedari && Mind().CanUseLaserShotAttack()) {
      BowReset();
      Mind().SetExtraRecoverySeconds(-0.5f);
      break;
    }
    Mind().ClearRotationAndFlip();
  }
  FinishAction();
}

engine::Sequence FreezeTimeMultiShots_EnemyAction::ShootFrom(glm::vec2 point) {
  // The callback turns the bow to the player during the move, so the aim is up to date when she
  // arrives.
  ACT_MOVE.StartAction(*owner, point, waitTime, Ease::OutQuad, nullptr, true,
                       {&Mind(), &VeduzorudeBehaviour::AimToZerizazuWithBow});
  co_await ACT_MOVE.waitForCompletion;
  DrawBow(false);
  (Bow().*setBulletMethod)();
  co_await engine::NextFrame();
  Mind().LookAtZerizazu(false);
  co_await UntilIdle(1);
  Bow().ActivateMultiFrozenArrows();
  co_await engine::NextFrame();
}

engine::Sequence FreezeTimeMultiShots_EnemyAction::HopTo(glm::vec2 point, bool drawsAgain) {
  co_await Move(point, waitTime, Ease::InQuad);
  // Not after the last hop, since no shot follows it.
  if (drawsAgain) DrawBow(true);
  co_await engine::NextFrame();
  Mind().LookAtZerizazu(true);
  co_await engine::NextFrame();
}

void FreezeTimeMultiShots_EnemyAction::DoOnStop() {
  BowAction::DoOnStop();
  // Releases arrows that were set but not yet let go when the attack was stopped, or they would be
  // left hanging.
  Bow().ActivateMultiFrozenArrows();
}

engine::Sequence FreezeTimeNRicochetShots_EnemyComboAction::BaseCoroutine() {
  ACT_FREEZE.StartAction(*owner, {.numBullets = numBullets,
                                  .waitTime = freezeTimeWaitTime,
                                  .setBulletMethod = &VeduzorudeBowAttacks::SetFrozenArrowVariation});
  co_await ACT_FREEZE.waitForCompletion;
  LineShot ricochet{
      .numBounces = numBounces, .waitTime = ricochetWaitTime, .mask = Bow().ricochetMask, .isPartOfCombo = true};
  // Both ricochets are started before either is awaited, so that they run side by side, the second
  // to the right.
  ACT_RICOCHET_1.StartAction(*owner, ricochet);
  ricochet.launchToTheRight = true;
  ACT_RICOCHET_2.StartAction(*owner, ricochet);
  co_await ACT_RICOCHET_1.waitForCompletion;
  co_await ACT_RICOCHET_2.waitForCompletion;
  // The frozen arrows wait for both ricochets to end, so the player dodges those with the arrows
  // still hanging in the air.
  Bow().ActivateFrozenArrows();
  FinishAction();
}

}  // namespace VeduzorudeActions
