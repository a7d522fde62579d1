/*
 * Fires the bow's shots and keeps what they leave behind. The launchers at the end turn
 * repetitions and the state of the shield, or of the boss's life, into numbers for a stored
 * action, and the methods above them are the single steps such an action can call. Mines and
 * frozen arrows take two steps: setting one puts it on a list, and a later Activate call sets off
 * the whole list. Single arrows, fans and mines have separate lists, so setting off one kind
 * leaves the others hanging.
 */
#include "bosses/kinds/veduzorude/bow/VeduzorudeBowAttacks.h"

#include "bosses/kinds/veduzorude/ground/VeduzorudeGroundAttacks.h"
#include "camera/CameraManager.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/BossInstantProjectileAttack.h"
#include "enemies/attacks/ProjectileAttacks.h"
#include "screen/ScreenFreezeManager.h"
#include "screen/ShockwaveManager.h"

DESCRIBE(VeduzorudeBowAttacks,
         FIELDS(bulletTimeProjectileAttack, arrowTrailInstantProjectileAttack, arrowTrailFastInstantProjectileAttack,
                ricochetArrowInstantProjectileAttack, mineArrowProjectileAttack, arrowInstantProjectileAttack,
                instantProjectileAttack, chargedArrowExplosionAttack, verticalBlastArrowAttack,
                verticalSlowBlastArrowAttack, ricochetMask, bowAimTarget) CALLS(DoDummyAttack, UpdateBowAimRotation))

static constexpr float kBlastUpwards = 270;  // degrees; at 0 a blast points to the left

glm::vec2 VeduzorudeBowAttacks::Inwards() const {
  // The half the boss stands in, negated: from the right half the result points left, from the
  // left half it points right.
  return {-VeduzorudeActions::HalfOf(mind->battleBounds, mind->Position()), 0};
}

void VeduzorudeBowAttacks::UpdateBowAimRotation() {
  mind->Animator().SetBow(true);
  mind->AimToPointWithBow(bowAimTarget);
}

void VeduzorudeBowAttacks::DoDummyAttack() {
  engine::Note("<DUMMY ATTACK>");
  instantProjectileAttack->Shoot(mind->Position(), mind->GetDirToZerizazu());
}

// ---- the charged arrow

void VeduzorudeBowAttacks::StartChargingArrow() { mind->Audio().PlayAttackCharge_AUDIO(); }

void VeduzorudeBowAttacks::ReleaseChargedArrow() {
  // The blast has to run across the arena and not into the near wall. In the right half
  // Inwards().x is negative, so the angle is 0, which points left; in the left half it is 180.
  chargedArrowExplosionAttack->SummonAreaOnPoint(mind->Position() + glm::vec3(0, 1, 0), Inwards().x < 0 ? 0 : 180);
  mind->groundAttacks->shockwave->SummonAreaOnPoint(mind->Position());
  mind->ShakeWave(true);
  mind->Animator().SetBow(false);
}

// ---- lines

void VeduzorudeBowAttacks::ShowRicochetArrowTrail(glm::vec2 startPoint, glm::vec2 endPoint) {
  // Shoot takes a start and a direction, not two points. From (2, 1) to (5, 5) the direction is
  // (3, 4); passing endPoint itself would tilt the line.
  arrowTrailInstantProjectileAttack->Shoot(startPoint, endPoint - startPoint);
  mind->Audio().PlayLaserPreattack_AUDIO();
}

void VeduzorudeBowAttacks::ShowRicochetArrowTrailFast(glm::vec2 startPoint, glm::vec2 endPoint) {
  arrowTrailFastInstantProjectileAttack->Shoot(startPoint, endPoint - startPoint);
  mind->Audio().PlayHorizontalPreattack_AUDIO();
}

void VeduzorudeBowAttacks::ShootRicochetArrow(glm::vec2 startPoint, glm::vec2 endPoint) {
  // Takes the same two points as the trails, so a shot given the points of its warning lies
  // exactly on it. Unlike them it plays no sound.
  ricochetArrowInstantProjectileAttack->Shoot(startPoint, endPoint - startPoint);
}

// ---- mines and spikes

void VeduzorudeBowAttacks::ShowMineArrowTrail(glm::vec2 startPoint, glm::vec2 endPoint) {
  arrowTrailInstantProjectileAttack->Shoot(startPoint, endPoint - startPoint);
  mind->Audio().PlayHorizontalPreattack_AUDIO();
}

void VeduzorudeBowAttacks::ShootMineArrow() {
  const glm::vec2 place = mind->Position();
  // The bow is aimed at a point but the arrow is shot along a direction, hence place + Inwards()
  // here and plain Inwards() in the next call.
  mind->AimToPointWithBow(place + Inwards());
  // Shoot returns the objects it has placed. Their area attacks are kept in the order of the
  // shots, which is the order in which ActivateMines lets them go off.
  for (const engine::Object* placed : mineArrowProjectileAttack->Shoot(place + kBowOffset, Inwards()))
    mines.push_back(placed->Get<BossSpawnedAreaAttack>());
}

void VeduzorudeBowAttacks::ActivateMines() {
  constexpr float kSecondsApart = 0.8f;
  // Without mines the pose and the bow stay as they are, so a call too many does not disturb
  // another action.
  if (mines.empty()) return;
  // The first mine gets 0 seconds, the second 0.8, the third 1.6. A mine that is gone is skipped
  // but keeps its turn, so the others do not move up.
  for (size_t k = 0; k < mines.size(); ++k)
    if (mines[k]) mines[k]->SetRemainingPreparationTime(float(k) * kSecondsApart);
  // Armed mines leave the list. The next series counts from 0 again, and ClearAll no longer
  // recycles these.
  mines.clear();
  mind->ClearRotationAndFlip();
  mind->Animator().SetBow(false);
}

void VeduzorudeBowAttacks::CloseOffSides() {
  // Both blasts stand half a unit outside the bounds: with edges at -10 and 10 they rise at -10.5
  // and 10.5, which leaves the full width between them.
  const engine::Rect& bounds = mind->battleBounds;
  for (const float x : {bounds.low.x - 0.5f, bounds.high.x + 0.5f})
    verticalSlowBlastArrowAttack->SummonAreaOnPoint({x, bounds.low.y, 0}, kBlastUpwards);
}

void VeduzorudeBowAttacks::ShootSpikeSummoningArrow() {
  // The impact lies straight below the origin, at the lower edge of the bounds. With the boss at
  // (3, 9) and that edge at 1, the arrow starts at (4, 9) and the blast and the spikes at (4, 1).
  const glm::vec2 origin = glm::vec2(mind->Position()) + glm::vec2(1, 0), impact(origin.x, mind->battleBounds.low.y);
  arrowInstantProjectileAttack->Shoot(origin, {0, -1});
  mind->Audio().PlayArrowFireFast_AUDIO();
  verticalBlastArrowAttack->SummonAreaOnPoint({impact, 0}, kBlastUpwards);
  ScreenFreezeManager::SlowTime(0.05f, 0.2f);
  CameraManager::Instance->ShockwaveManager->Shockwave(mind->Position(), 0.5f, 0.3f, 2);
  mind->groundAttacks->SpikeWave(impact, 1, 20, true, 1.8f);
  mind->Animator().SetBow(false);
}

void VeduzorudeBowAttacks::ClearAll() {
  // The list is emptied before the first mine is recycled, so the loop walks a copy that no call
  // made by Recycle can change.
  for (BossSpawnedAreaAttack* mine : std::exchange(mines, {}))
    if (mine) mine->Recycle();
  verticalSlowBlastArrowAttack->ClearAll();
}

// ---- frozen arrows

void VeduzorudeBowAttacks::SetFrozenArrowAlong(glm::vec2 direction) {
  mind->Animator().PlayBlinkshot();
  // The arrow joins the boss's own row, not multiBullets, so ActivateFrozenArrows is the call that
  // releases it.
  mind->bullets.Add(bulletTimeProjectileAttack->Shoot(direction));
  mind->AimToPointWithBow(glm::vec2(mind->Position()) + direction);
  mind->Audio().PlayArrowCharge_AUDIO();
}

// The direction is read when the arrow is set, so each arrow of a row points to where the player
// was at that moment.
void VeduzorudeBowAttacks::SetFrozenArrow() { SetFrozenArrowAlong(mind->GetDirToZerizazu()); }

void VeduzorudeBowAttacks::SetFrozenArrowVariation() {
  // The arrows point away from a spot 4 above the middle of the upper edge. With that spot at (0,
  // 14), a boss at (-6, 10) shoots along (-6, -4), at (0, 10) straight down and at (6, 10) along
  // (6, -4).
  const glm::vec2 above(mind->battleBounds.Centre().x, mind->battleBounds.high.y + 4);
  SetFrozenArrowAlong(glm::vec2(mind->Position()) - above);
}

void VeduzorudeBowAttacks::SetMultiFrozenArrows(int numArrows, float width) {
  // The second vector is the first turned by a right angle and cut to length 1, so the row stands
  // square to the line of fire.
  const glm::vec2 way = mind->GetDirToZerizazu(), across = Projectile::Unit(glm::vec2(way.y, -way.x));
  for (int k = 0; k < numArrows; ++k) {
    const glm::vec2 offset = VeduzorudeActions::PointOfRow(-across * width, across * width, k, numArrows);
    // The first arrow flies parallel to the line to the player, and each further one leans one
    // more unit to the same side. With way (6, 0), three arrows take (6, 0), (6, -1) and (6, -2).
    multiBullets.Add(bulletTimeProjectileAttack->Shoot(way + across * float(k), offset + glm::vec2(0, 0.9f), 1));
  }
  mind->Audio().PlayArrowCharge_AUDIO();
}

void VeduzorudeBowAttacks::ActivateFrozenArrows() {
  engine::Note("<ACTIVATE FROZEN ARROWS>");
  // With nothing to release, neither the pose nor the sound may change.
  if (mind->bullets.Empty()) return;
  mind->bullets.ReleaseAll(1.1f);
  mind->ClearRotationAndFlip();
  mind->Animator().SetBow(false);
  mind->Audio().PlayArrowFire_AUDIO();
}

void VeduzorudeBowAttacks::ActivateMultiFrozenArrows() {
  engine::Note("<Activate Multi Frozen Arrows>");
  // Only the fan is released. Pose and bow stay untouched, so the calling action has to see to
  // them.
  if (multiBullets.Empty()) return;
  multiBullets.ReleaseAll(1);
  mind->Audio().PlayArrowFire_AUDIO();
}

// ---- launchers. Without its shield the boss shoots more, and sooner.

EnemyAction& VeduzorudeBowAttacks::LaunchAction_FastShot() {
  return fastShot_EA.StartAction(*mind, {.waitTime = mind->IsShieldBroken() ? 0.2f : 0.3f});
}

EnemyAction& VeduzorudeBowAttacks::LaunchAction_FastShots() {
  // The broken shield counts as 1 in the sum: 3 repetitions give 3 shots with the shield and 4
  // without.
  return fastShots_EA.StartAction(*mind, {.waitTime = 0.4f, .numShots = mind->repetitions + mind->IsShieldBroken()});
}

EnemyAction& VeduzorudeBowAttacks::LaunchAction_ChargedShot() {
  // The recovery grows from 4 to 5 seconds once the shield is gone, while the anticipation stays
  // the same.
  return chargedShot_EA.StartAction(*mind,
                                    {.anticipationtWaitTime = 4, .recoveryTime = mind->IsShieldBroken() ? 5.f : 4.f});
}

EnemyAction& VeduzorudeBowAttacks::LaunchAction_RicochetShot() {
  const bool bare = mind->IsShieldBroken();
  // 3 repetitions give 4.5 and so 4 segments, 5 give 7.5 and so 8.
  const int bounces = bare ? mind->repetitions : int(std::lrint(mind->repetitions * 1.5));  // halves go to even
  return shootRicochetArrow_EA.StartAction(*mind,
                                           {.numBounces = bounces, .waitTime = bare ? 1.5f : 2, .mask = ricochetMask});
}

EnemyAction& VeduzorudeBowAttacks::LaunchAction_LaserShot() {
  // The number of segments stays at its default of 1, and the mask is the floor's, not the one for
  // ricochets.
  return shootLaserArrow_EA.StartAction(*mind, {.waitTime = 0.3f, .mask = mind->floorMask});
}

EnemyAction& VeduzorudeBowAttacks::LaunchAction_MineShots() {
  using namespace VeduzorudeActions;
  const engine::Rect& bounds = mind->battleBounds;
  const bool bare = mind->IsShieldBroken();
  // The side is the one away from the player. Both points below use it, so the stops climb along
  // one side, from just under the lower edge to above the upper one.
  const float side = -HalfOf(bounds, mind->Player().Position());
  return shootMineArrows_EA.StartAction(*mind, {.numBlinks = mind->repetitions + (bare ? 2 : 0),
                                                .originPoint = {EdgeOf(bounds, side, 0.45f), bounds.low.y - 0.55f},
                                                .endPoint = {EdgeOf(bounds, side, -2), bounds.high.y + 1.7f},
                                                .anticipationtWaitTime = 2.4f,
                                                .blinksWaitTime = bare ? 0.45f : 0.55f,
                                                .afterEndReachedWaitTime = bare ? 0.5f : 1});
}

EnemyAction& VeduzorudeBowAttacks::LaunchAction_SpikesBlinkShot() {
  const bool bare = mind->IsShieldBroken();
  return spikesBlinkShots_EA.StartAction(*mind, {.numBlinks = mind->repetitions + (bare ? 2 : 0),
                                                 .anticipationtWaitTime = bare ? 1 : 1.2f,
                                                 .blinksWaitTime = bare ? 0.2f : 0.3f});
}

EnemyAction& VeduzorudeBowAttacks::LaunchAction_FreezeTimeBlinkShots() {
  using Bow = VeduzorudeBowAttacks;
  const bool bare = mind->IsShieldBroken();
  // The variation takes its direction from where the boss stands, so its stops are not displaced
  // at random, which would make the fan uneven. Aimed arrows can bear it.
  return freezeTimeBlinkShots_EA.StartAction(
      *mind, {.numBullets = mind->repetitions + (bare ? 4 : 0),
              .waitTime = bare ? 0 : 0.1f,
              .doRandomDisplacement = !bare,
              .setBulletMethod = bare ? &Bow::SetFrozenArrowVariation : &Bow::SetFrozenArrow,
              .activateMethod = &Bow::ActivateFrozenArrows});
}

EnemyAction& VeduzorudeBowAttacks::LaunchAction_FreezeTimeMultiShots() {
  using Bow = VeduzorudeBowAttacks;
  const bool bare = mind->IsShieldBroken();
  return freezeTimeMultiShots_EA.StartAction(
      *mind, {.numJumps = mind->repetitions + (bare ? 4 : 0),
              .waitTime = bare ? 0.7f : 0.9f,
              .setBulletMethod = bare ? &Bow::SetFourMultiFrozenArrows : &Bow::SetThreeMultiFrozenArrows});
}

EnemyAction& VeduzorudeBowAttacks::LaunchComboAction_FreezeTimeNRicochetShots() {
  const bool late = !mind->Veduzorude->IsAboveHalfLife();
  // This one goes by the life left, not by the shield. With 2 repetitions it is 5 arrows and 2
  // segments at first, later 7 and 4.
  return freezeTimeNRicochetShots_ECA.StartAction(*mind, {.numBullets = mind->repetitions + (late ? 5 : 3),
                                                          .numBounces = mind->repetitions + (late ? 2 : 0),
                                                          .ricochetWaitTime = late ? 1.6f : 1.8f});
}
