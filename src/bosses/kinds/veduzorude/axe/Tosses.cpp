/*
 * Hovers the boss near the top of the arena and drops its axes one after the other. AxeTossAction
 * holds the common loop: take up an axe, turn to the player, wind up, release, let it fall, and in
 * the end call both axes back. The two attacks differ in TakeUp and Fall, one with blasts and the
 * other with axes that crawl away along the floor. The throw index picks the axe, even for the
 * first and odd for the second, and all the steps have to agree on that.
 */
#include "bosses/kinds/veduzorude/axe/Tosses.h"

#include "bosses/kinds/veduzorude/axe/VeduzorudeAxeAttacks.h"
#include "bosses/kinds/veduzorude/ground/VeduzorudeGroundAttacks.h"
#include "enemies/attacks/AreaAttacks.h"

namespace VeduzorudeActions {

engine::Sequence AxeTossAction::BaseCoroutine() {
  const glm::vec2 hover(Here().x, Bounds().high.y - _options.belowTop);
  co_await ACT_MOVE_CHARACTER.StartAction(*owner, *Mind().agent, hover).waitForCompletion;
  for (int i = 0; i < numThrows; ++i) {
    co_await TakeUp(i);
    co_await ACT_LOOK.StartAction(*owner).waitForCompletion;
    co_await WindUp();
    Release(i);
    // The axe lands on the floor 1.5 units ahead of the boss. At x 4 and with a direction of -1
    // that is x 2.5.
    co_await Fall(i, {Here().x + 1.5f * Mind().GetDirFromOrientation(), Bounds().low.y});
  }
  // Fall may return while its last move still runs, as the crawling one does. Calling the axes
  // back before its end would have two moves pull at one axe.
  co_await ACT_MOVE_AXE_FULL.waitForCompletion;

  for (const int i : {0, 1})
    if (!Mind().IsWieldingAxe() && !Axe(i).active) Axes().ShowAxe(true, i == 0);  // the last throw has hidden it
  const glm::vec2 chest = Here() + glm::vec2(0, 1.5f), ahead(Mind().GetDirFromOrientation(), 0);
  co_await CallAxes(chest + ahead, chest - ahead, 0.2f);
  FinishAction();
}

// The farther the player is to its right, the longer it winds up; one to its left gets the shortest time.
engine::Sequence AxeTossAction::WindUp() {
  Mind().LookAtZerizazu(true);
  if (_options.hums) Audio().PlayDashCharge_AUDIO();
  MeleeWindUp();
  // The share of the arena's width that lies between them. With the player 6 to the right in a
  // width of 24 it is 0.25, so a minimum of 0.4 s becomes 0.4 + 0.5 + 0.125 = 1.025 s.
  const float remoteness = glm::clamp(Mind().GetDirToZerizazu().x / Bounds().Size().x, 0.f, 1.f);
  const float seconds = minAnticipationSeconds + 0.5f + 0.5f * remoteness;
  ACT_KEEPDISTANCE.StartAction(*owner, seconds, true, false, -Mind().GetDirFromOrientation(), 0);
  // The warning sounds partway through the drift: with a share of 0.6 and a wind-up of 1 s, it
  // comes at 0.6 s. The await on the drift then covers the remainder.
  co_await Wait(seconds * _options.warningShare);
  Audio().PlayAxeThrowPreattack_AUDIO();
  co_await ACT_KEEPDISTANCE.waitForCompletion;
  Audio().StopDashCharge_AUDIO();
  Audio().PlayAxeThrow_AUDIO();
  Animator().SetMeleeAnticipation(false);
  co_await Wait(0.1f);
}

void AxeTossAction::Release(int throwIndex) const {
  const bool usingFirstAxe = throwIndex % 2 == 0;
  Mind().ShowCurrentWeapon(false);
  // Hides the axe of the throw before. With keepsLastPair the final throw skips this: of 4 throws
  // the first three hide the other axe, and the fourth leaves both out.
  if (!_options.keepsLastPair || throwIndex < numThrows - 1) Axes().ShowAxe(false, !usingFirstAxe);
  Axes().ShowAxe(true, usingFirstAxe, Here() + glm::vec2(Mind().GetDirFromOrientation(), 1.2f));
  Animator().SetMeleeHold(false);
}

void AxeTossAction::DoOnStop() {
  ClearMeleePose();
  // A stop can come during the wind-up, before the hum is ended there.
  Audio().StopDashCharge_AUDIO();
}

// ---- with blasts

engine::Sequence LaunchAxesToZerizazu_EnemyAction::TakeUp(int throwIndex) {
  VeduzorudeAxeBehaviour& currentAxe = Axe(throwIndex % 2);
  // Each axe has been thrown once by the third throw, so from then on it has to be fetched. A
  // blast goes off where it is, and 0.3 s later it swings back to the boss.
  if (throwIndex >= 2) {
    const glm::vec2 axeStartingPos = Here() + glm::vec2(Mind().GetDirFromOrientation(), 1.5f);
    Axes().verticalFastBlastAxeAttack->SummonAreaOnPoint(currentAxe.Position());
    co_await Wait(0.3f);
    co_await SwingAxeTo(*owner, currentAxe, axeStartingPos, ACT_MOVE_AXE_X, ACT_MOVE_AXE_Y, true).waitForCompletion;
  }
  // The loose axe gives way to the one in the boss's hands, and Release swaps them back.
  currentAxe.SetVisible(false);
  Mind().ShowCurrentWeapon(true);
}

engine::Sequence LaunchAxesToZerizazu_EnemyAction::Fall(int throwIndex, glm::vec2 targetPos) {
  constexpr float travelTime = 0.3f;
  engine::Object& axe = Axe(throwIndex % 2).Host();
  // A short jolt, mostly upwards and a little against the boss's direction, comes before the fall.
  co_await engine::Tween::PunchPosition(axe, {-0.2f * Mind().GetDirFromOrientation(), 1, 0}, 0.1f, 2, 0.1f);
  co_await ACT_MOVE_AXE_FULL.StartAction(*owner, targetPos, travelTime, Ease::OutQuad, &axe).waitForCompletion;
  Audio().PlayAxeHitsGround_AUDIO();
  co_await Wait(0.7f * travelTime);
  Axes().verticalNormalBlastAxeAttack->SummonAreas(axe.Position(), {1, 0, 0}, EntityOrientation::Right);
  Axes().verticalNormalBlastAxeAttack->SummonAreas(axe.Position(), {-1, 0, 0}, EntityOrientation::Left);
  co_await engine::NextFrame();
}

// ---- crawling

engine::Sequence LaunchCrawlerAxesToZerizazu_EnemyAction::TakeUp(int throwIndex) {
  Axe(throwIndex % 2).SetVisible(false);
  // With the weapon still in its hands there is nothing to summon, so the 0.4 s are saved.
  if (Mind().IsWieldingAxe()) co_return;
  Mind().DoSummonWeaponAnimation();
  co_await Wait(0.4f);
}

engine::Sequence LaunchCrawlerAxesToZerizazu_EnemyAction::Fall(int throwIndex, glm::vec2 targetPos) {
  constexpr float kBeyondBounds = 2, kOvershoot = 1.4f;
  engine::Object& axe = Axe(throwIndex % 2).Host();
  co_await ACT_MOVE_AXE_FULL.StartAction(*owner, targetPos, 0.2f, Ease::InSine, &axe).waitForCompletion;
  // The side is settled at the landing. The axe crawls off to where the player is then, and
  // doesn't follow a later change of side.
  const bool exitsRight = Player().Position().x > targetPos.x;
  Audio().PlayAxeHitsGround_AUDIO();
  Mind().groundAttacks->shockwave->SummonAreaOnPoint(glm::vec3(targetPos, 0));
  Mind().ShakeWave(false);
  co_await Wait(0.1f);
  const glm::vec2 exit(exitsRight ? Bounds().high.x + kBeyondBounds : Bounds().low.x - kBeyondBounds, axe.Position().y);
  // InBack makes the axe draw back before it rushes off. The exit takes 2 s but only 1 s is
  // awaited, so the next throw can begin while this axe is still crawling.
  ACT_MOVE_AXE_FULL.StartAction(*owner, exit, 2, Ease::InBack, &axe, true, {}, true, true, kOvershoot);
  co_await Wait(1);
}

}  // namespace VeduzorudeActions
