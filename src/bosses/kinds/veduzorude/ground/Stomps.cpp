/*
 * Runs a stomp as a timed sequence: blink or turn, pose, leap, land, recover. The leap itself
 * belongs to the ground attacks or to a given jump method. The melee attack in use is saved at the
 * start and put back by a normal end and by a stop alike.
 */
#include "bosses/kinds/veduzorude/ground/Stomps.h"

#include "bosses/kinds/veduzorude/ground/VeduzorudeGroundAttacks.h"
#include "enemies/attacks/ClipEffects.h"

namespace VeduzorudeActions {

engine::Sequence StompAttack_EnemyAction::BaseCoroutine() {
  previousMeleeAttack = Mind().currentMeleeAttack;
  if (doBlinkBeforeJump) {
    const glm::vec2 abovePlayer = Mind().GetPointBelowZerizazu(false) + glm::vec2(0, 4);
    co_await ACT_BLINK.StartAction(*owner, abovePlayer, 0.2f, true, true).waitForCompletion;
  } else {
    co_await ACT_LOOK.StartAction(*owner).waitForCompletion;
  }
  StompPose(doStompDamage);
  Animator().bodyAnimator->Need<ClipEffects>().ShowRedGlint(0, 0.2f);
  Leap();
  // Nothing here waits for the landing; the leap is simply given 1.25 seconds before the recovery
  // begins.
  co_await Wait(1.25f);
  if (bounceAfterJump && !doBlinkBeforeJump) co_await Move(Here() + glm::vec2(0, bounceHeight), 0.3f, Ease::OutQuart);

  Mind().LookAtZerizazuUsingOrientation();
  Animator().ClearStompAttackTrigger();
  co_await LeaveStompPose();
  Mind().currentMeleeAttack = previousMeleeAttack;
  FinishAction();
}

// A jump method comes first and ignores usePillars and targetPoint; after a blink the target is
// the player.
void StompAttack_EnemyAction::Leap() const {
  if (jumpMethod) return jumpMethod();
  if (doBlinkBeforeJump) return Mind().groundAttacks->DoSmallJumpSmash(usePillars);
  Mind().groundAttacks->DoSmallJumpSmashToPoint(targetPoint, usePillars);
}

void StompAttack_EnemyAction::DoOnStop() {
  Animator().SetWeaponVisible(true);
  ClearMeleePose();
  // Cleared before the saved attack returns, so that it is the stomp's current attack that stops
  // hurting.
  Mind().currentMeleeAttack->damageOnEnterArea = false;
  Mind().currentMeleeAttack = previousMeleeAttack;
}

// ---- several in a row

engine::Sequence MultiStompAttack_EnemyAction::BaseCoroutine() {
  for (int i = 0; i < n; ++i) {
    co_await ACT_STOMP.StartAction(*owner, stomp).waitForCompletion;
    co_await Wait(secondsBetweenJumps);
  }
  FinishAction();
}

}  // namespace VeduzorudeActions
