/*
 * Runs the leaps and lava throws of the axe fight. Each attack first gets the loose axes out of
 * the way, calling them back if need be, then winds up with MeleeWindUp or the stomp pose, and
 * strikes by clearing the anticipation flag or by starting the stomps. Sub actions are often
 * started without an await so that they overlap, and are awaited later. The melee flags and the
 * current melee attack are shared state that has to be restored on both the normal and the stopped
 * path.
 */
#include "bosses/kinds/veduzorude/axe/Smashes.h"

#include "bosses/kinds/veduzorude/axe/VeduzorudeAxeAttacks.h"
#include "enemies/attacks/ProjectileAttacks.h"

namespace VeduzorudeActions {

// ---- the jump smash

engine::Sequence JumpSmash_EnemyAction::BaseCoroutine() {
  // Not awaited yet, so the axes can fly in during the blink. It takes about 1.36 s, and the axes
  // arrive after 0.3 + 0.6 = 0.9 s.
  ACT_BLINK.StartAction(*owner, jumpOrigin, 0.3f, true, true);
  const glm::vec2 dir(jumpOrigin.x > Bounds().Centre().x ? -1 : 1, 0);
  if (!Mind().IsWieldingAxe()) {
    // dir points to the middle of the arena, so this is on the wall side. For an origin at (8, 0)
    // right of the centre, dir is -1 and the axes meet at (8.75, 1).
    const glm::vec2 behind = jumpOrigin + glm::vec2(0, 1) - 0.75f * dir;
    Axes().SetAxesSeek(false);
    co_await CallAxes(behind, behind, 0.3f);
  }
  co_await ACT_BLINK.waitForCompletion;

  Axes().ShowBothAxes(false);
  Mind().ShowCurrentWeapon(true);
  MeleeWindUp();
  Audio().PlayAxeSmashPreattack_AUDIO();
  co_await Move(Here() - dir, 0.5f, Ease::OutBack);
  // The jump method returns nothing to await, so the poses and sounds after it follow fixed times.
  // A leap of another length needs other waits.
  jumpMethod();
  co_await Wait(0.6f);
  Animator().SetMeleeAnticipation(false);
  Audio().PlayAxeSmash_AUDIO();
  co_await Wait(1);
  Animator().SetMeleeHold(false);
  if (getTiredAtTheEnd) co_await ACT_TIRED.StartAction(*owner, 3, true).waitForCompletion;
  FinishAction();
}

// ---- lava balls

engine::Sequence LaunchBallsToZerizazu_EnemyAction::BaseCoroutine() {
  Axes().ShowBothAxes(false);
  Mind().ShowCurrentWeapon(false);
  if (keepDistance) {
    // It takes the side away from the player: with the player to its right it goes 2 units inside
    // the left bound.
    const float x = Here().x < Player().Position().x ? Bounds().low.x + 2 : Bounds().high.x - 2;
    co_await Move({x, Bounds().low.y + 1}, 0.1f, Ease::InOutQuad);
  }
  for (int i = 0; i < numThrows; ++i) {
    co_await WindUp();
    Animator().SetMeleeAnticipation(false);
    // The direction is read after the wind-up, so the ball goes to where the player is at the
    // throw.
    Axes().lavaBallAttack->Shoot(Projectile::Unit(Mind().GetDirToZerizazu()), glm::vec2(0), glm::vec3(0), 1);
    Animator().SetMeleeHold(false);
    co_await Wait(0.5f);
  }
  FinishAction();
}

engine::Sequence LaunchBallsToZerizazu_EnemyAction::WindUp() {
  if (keepDistance) co_await ACT_LOOK.StartAction(*owner).waitForCompletion;
  Mind().LookAtZerizazu(true);
  MeleeWindUp();
  Mind().PlayChargeEnergy(anticipationSeconds, false, true);
  if (keepDistance) {
    ACT_KEEPDISTANCE.StartAction(*owner, anticipationSeconds, true, false, true, Bounds().low.x, Bounds().high.x, false,
                                 0, 0);
    co_await ACT_KEEPDISTANCE.waitForCompletion;
  }
  // With keepDistance the drift has already used up the anticipation time, and only 0.1 s is
  // added. For an anticipation of 1 s that makes 1.1 s, against 1 s without the drift.
  co_await Wait(keepDistance ? 0.1f : anticipationSeconds);
}

// ---- the combo

engine::Sequence MultiStompNLavaBalls_EnemyComboAction::BaseCoroutine() {
  co_await ACT_BLINK.StartAction(*owner, Bounds().Centre() + glm::vec2(0, 1.4f), 0.2f, true, false).waitForCompletion;
  co_await Charge();
  const StompAttack stomp{.bounceAfterJump = true, .bounceHeight = 3, .jumpMethod = jumpMethod};
  ACT_STOMP.StartAction(*owner, numJumps, 0.3f, stomp);
  co_await ACT_STOMP.waitForCompletion;
  co_await LeaveStompPose();
  // Charge made the stomp the current melee attack before ACT_STOMP began, so the stomp action
  // restores just that. The axe attack has to be put back here.
  Mind().currentMeleeAttack = Mind().meleeAxeAttack;
  Mind().SetGhostTrail(true);
  co_await Wait(0.3f);
  FinishAction();
}

engine::Sequence MultiStompNLavaBalls_EnemyComboAction::Charge() {
  StompPose(false);
  Audio().PlayAttackCharge_AUDIO();
  Mind().PlayChargeEnergy(0.4f, false, false);
  // The second starts now and is awaited at the end. Calling the axes takes 0.7 s of it, so the
  // charge lasts 1 s whether or not they were out. Another Wait in between would end this one.
  const auto charged = Wait(1);
  const glm::vec2 chest = Here() + glm::vec2(0, 1.75f);
  if (!Mind().IsWieldingAxe()) co_await CallAxes(chest, chest, 0.1f);
  Axes().ShowBothAxes(false);
  Mind().SetGhostTrail(false);
  co_await charged;
}

void MultiStompNLavaBalls_EnemyComboAction::DoOnStop() {
  StopSubs();  // first, since a stomp restores the melee attack that it found
  Animator().SetMeleeHold(false);
  Animator().SetWeaponVisible(true);
  Axes().ShowBothAxes(false);
  Mind().currentMeleeAttack = Mind().meleeAxeAttack;
}

}  // namespace VeduzorudeActions
