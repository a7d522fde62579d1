/*
 * Shared steps and poses for the boss's sequences. Wait and Move each restart a single sub action
 * and return something to await, so one action can't run two waits of its own side by side. The
 * poses set animator flags that stay set until LeaveStompPose, ClearMeleePose or the calling
 * action releases them.
 */
#include "bosses/kinds/veduzorude/actions/VeduzorudeAction.h"

namespace VeduzorudeActions {

bool WaitUntilAnimationState::operator()() {
  const bool over = ama->Animator().bodyAnimator->IsName(state) || timeElapsed >= timeout;
  // Time is added after the test, so the first check counts as 0 s, and a timeout of 0 ends at
  // once.
  timeElapsed += engine::Time::delta;
  return over;
}

auto VeduzorudeAction::Wait(float seconds) -> WaitUntilActionFinishes {
  ACT_WAIT.StopAction();
  return ACT_WAIT.StartAction(*owner, seconds).waitForCompletion;
}

auto VeduzorudeAction::Move(glm::vec2 to, float seconds, Ease ease) -> WaitUntilActionFinishes {
  ACT_MOVE.StopAction();
  return ACT_MOVE.StartAction(*owner, to, seconds, ease).waitForCompletion;
}

void VeduzorudeAction::SpinPose(bool damage) const {
  Mind().DoSpinAnimation(true, damage);
  Animator().SetWeaponVisible(false);
}

void VeduzorudeAction::StompPose(bool damage) const {
  // Nothing here puts the former melee attack back. The user of the pose has to do that.
  Mind().currentMeleeAttack = Mind().meleeStompAttack;
  SpinPose(damage);
}

engine::Sequence VeduzorudeAction::LeaveStompPose(float timeout) {
  Animator().SetMeleeHold(false);
  co_await UntilIdle(timeout);
  Animator().SetWeaponVisible(true);
}

void VeduzorudeAction::MeleeWindUp() const {
  Animator().SetMeleeAnticipation(true);
  Animator().PlayMeleeAttack();
  Animator().SetMeleeHold(true);
  Mind().ShowGlint(false);
}

void VeduzorudeAction::ClearMeleePose() const {
  Animator().SetMeleeAnticipation(false);
  Animator().SetMeleeHold(false);
}

void VeduzorudeAction::BowReset() const {
  Animator().SetBow(false);
  Animator().SetBlink(false);
  Mind().SetGhostTrail(true);
  Mind().LookAtZerizazu(true);
  Mind().ClearRotationAndFlip();
}

}  // namespace VeduzorudeActions
