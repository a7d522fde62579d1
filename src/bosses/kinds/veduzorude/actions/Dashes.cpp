/*
 * Runs one dash of the boss, and the longer attack built around it: blink to a point, aim, dash
 * through the player, recover. The dash component reports its end or a block through events, which
 * set flags that the waiting coroutine polls each frame. The attack starts the dash without
 * waiting, changes poses while it runs, and joins it afterwards.
 */
#include "bosses/kinds/veduzorude/actions/Dashes.h"

#include "enemies/attacks/MovingAttacks.h"
#include "projectiles/Projectile.h"

namespace VeduzorudeActions {

engine::Sequence Dash_EnemyAction::BaseCoroutine() {
  parried = finished = false;
  // The handlers stay subscribed after a run, so they are removed before being added; otherwise a
  // second dash would call them twice.
  dashAttack->OnDashBlockedEvent.Remove(this, &Dash_EnemyAction::DashAttack_OnDashBlocked);
  dashAttack->OnDashFinishedEvent.Remove(this, &Dash_EnemyAction::DashAttack_OnDashFinished);
  dashAttack->OnDashBlockedEvent.Add(this, &Dash_EnemyAction::DashAttack_OnDashBlocked);
  dashAttack->OnDashFinishedEvent.Add(this, &Dash_EnemyAction::DashAttack_OnDashFinished);
  dashAttack->unblockable = unblockable;
  Audio().PlaySwordDash_AUDIO();
  dashAttack->Dash(owner->Host(), dir, distance, 0, true);
  while (!finished) co_await engine::NextFrame();
  FinishAction();
}

void Dash_EnemyAction::DashAttack_OnDashBlocked(BossDashAttack&) {
  if (finished) return;  // it is another action's dash with the same component
  Mind().ShakeWave(true);
  // Both flags are set together: `finished` releases the waiting loop, and `parried` stays
  // readable for the caller until the next dash.
  parried = finished = true;
}

// ---- from out of sight

engine::Sequence BlinkAndDashToZerizazu_EnemyAction::BaseCoroutine() {
  constexpr float kBeyondPlayer = 5;
  if (!skipReposition) co_await ACT_BLINK.StartAction(*owner, point, 0.4f, false, true).waitForCompletion;
  Mind().SetGhostTrail(false);
  // Fixed before the aiming starts, so a player who moves during the anticipation is not followed.
  const glm::vec2 direction = Projectile::Unit(Mind().GetDirToZerizazu());
  const glm::vec2 dashPoint = glm::vec2(Player().Position()) + direction * kBeyondPlayer;
  co_await Aim(direction, dashPoint);
  Animator().SetCharge(true);
  co_await Wait(0.1f);

  Animator().SetBlink(endBlinkOut);
  dashAttack->checkCollisions = false;
  Audio().PlaySwordDash_AUDIO();
  ACT_DASH.StartAction(*owner, dashPoint - Here(), dashAttack, distance, false);
  co_await Wait(0.2f);
  Animator().SetCharge(false);
  co_await Wait(0.2f);

  Mind().ClearRotationAndFlip();
  Mind().LookAtDirUsingOrientation(direction);
  Animator().SetLunge(false);
  co_await Wait(0.15f);
  Mind().SetGhostTrail(true);
  co_await ACT_DASH.waitForCompletion;
  co_await Wait(0.25f);
  if (!endBlinkOut) {
    // The dash may end deep in the floor or behind a wall, where the next attack could neither be seen nor leap.
    const glm::vec2 inside = glm::clamp(Here(), Bounds().low, Bounds().high);
    // An overshoot of up to 1 unit is left alone. With the right edge at 10, ending at 10.8
    // changes nothing, but from 12 it slides back to 10.
    if (glm::distance(Here(), inside) > 1) co_await Move(inside, 0.4f, Ease::OutCubic);
    co_await UntilIdle();
    Mind().ClearRotationAndFlip();
  }
  FinishAction();
}

engine::Sequence BlinkAndDashToZerizazu_EnemyAction::Aim(glm::vec2 direction, glm::vec2 dashPoint) {
  Mind().LookAtZerizazuUsingOrientation();
  Mind().AimMeleeDirection(direction, Mind().GetAngleDifference());
  Audio().PlaySwordDashPreattack_AUDIO();
  Mind().ShowGlint(true);
  Animator().PlayChargeAnticipation(false);
  // Read after the pose has been turned. Both ends of the trail get the same shift, so it stays
  // parallel to the dash.
  const glm::vec2 lift = Animator().GetCurrentUp() * 1.25f;
  if (showDashTrail)
    co_await ACT_TRAIL.StartAction(*owner, Here() + lift, dashPoint + lift, anticipation).waitForCompletion;
  else
    co_await Wait(anticipation);
}

}  // namespace VeduzorudeActions
