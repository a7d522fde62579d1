/*
 * Moves the boss's two axes between its hands and the air. Showing and fusing swap the held weapon
 * for the loose pair, while calling, loosening and placing move the loose axes about. Reposition
 * mode makes an axe harmless in flight, so it is switched on before a move and off on arrival.
 * LoosenAxes and PlaceAxes work as a pair: the first switches the mode on, and the second switches
 * it off.
 */
#include "bosses/kinds/veduzorude/axe/AxeHandling.h"

#include "bosses/kinds/veduzorude/actions/Movement.h"
#include "bosses/kinds/veduzorude/axe/VeduzorudeAxeAttacks.h"

namespace VeduzorudeActions {

engine::Sequence ShowAxes_EnemyAction::BaseCoroutine() {
  Mind().axeAttacks->ShowBothAxes(true);
  Animator().SetVeduzorudeWeapon(VEDUZORUDE_WEAPON::HAND);
  co_await Wait(0.1f);
  FinishAction();
}

engine::Sequence FuseAxes_EnemyAction::BaseCoroutine() {
  Mind().axeAttacks->ShowBothAxes(false);
  Animator().SetVeduzorudeWeapon(VEDUZORUDE_WEAPON::AXE);
  co_await Wait(0.1f);
  FinishAction();
}

// ---- calling one back

engine::Sequence CallAxe_EnemyAction::BaseCoroutine() {
  co_await Wait(secondsBeforeAttraction);
  axe->SetRepositionMode(true);
  // A point in the upper half of the arena lets the vertical move lead, and one in the lower half
  // the horizontal move.
  const bool high = pointA.y > Bounds().Centre().y;
  co_await SwingAxeTo(*owner, *axe, pointA, ACT_MOVE_AXE_X, ACT_MOVE_AXE_Y, high).waitForCompletion;
  axe->SetRepositionMode(false);
  FinishAction();
}

EnemyAction& SwingAxeTo(EnemyBehaviour& owner, VeduzorudeAxeBehaviour& axe, glm::vec2 point,
                        MoveEasing_EnemyAction& alongX, MoveEasing_EnemyAction& alongY, bool yLeads) {
  // Two moves to the same point, one for each axis. The leading axis shoots off and overshoots,
  // while the other first draws back, which bends the path. The vertical move takes 0.4 s and the
  // horizontal 0.6 s, so awaiting the returned one covers both.
  alongY.StartAction(owner, point, 0.4f, yLeads ? Ease::OutBack : Ease::InBack, &axe.Host(), true, {}, false, true);
  return alongX.StartAction(owner, point, 0.6f, yLeads ? Ease::InBack : Ease::OutBack, &axe.Host(), true, {}, true,
                            false);
}

// ---- an axe that follows the boss

engine::Sequence KeepDistanceFromVeduzorudeUsingAgent_EnemyAction::BaseCoroutine() {
  auto& axe = static_cast<VeduzorudeAxeBehaviour&>(*owner);
  axe.ActivateAgent(true);
  // The target is renewed at each step because the boss moves on meanwhile. The loop also ends
  // once the reference to the boss is empty. The owner is an axe, so the boss's own Wait isn't
  // available here.
  for (float counter = 0; counter < seconds && ama; counter += kKeepDistanceStep) {
    axe.SeekTarget(glm::vec2(ama->Position()) + glm::vec2(horizontalOffset, verticalOffset));
    co_await engine::Seconds(kKeepDistanceStep);
  }
  axe.ActivateAgent(false);
  FinishAction();
}

// ---- both at once

VeduzorudeAxeBehaviour& AxeAction::Axe(int index) const { return *Axes().axes[index]; }

auto AxeAction::CallAxes(glm::vec2 first, glm::vec2 second, float secondsBeforeAttraction) -> WaitUntilActionFinishes {
  ACT_CALLAXE1.StartAction(*owner, first, &Axe(0), secondsBeforeAttraction);
  return ACT_CALLAXE2.StartAction(*owner, second, &Axe(1), secondsBeforeAttraction).waitForCompletion;
}

// Shows the axes first if they are neither in its hands nor in the air, as after the lava balls and the combo.
void AxeAction::LoosenAxes() const {
  for (const int i : {0, 1}) {
    // An axe that is already out stays where it is. The second argument picks the axe: true for
    // the first, false for the second.
    if (Mind().IsWieldingAxe() || !Axe(i).active) Axes().ShowAxe(true, i == 0);
    Axe(i).SetRepositionMode(true);
  }
  Mind().ShowCurrentWeapon(false);
}

engine::Sequence AxeAction::PlaceAxes(glm::vec2 first, glm::vec2 second, float seconds) {
  Axes().SetAxesSeek(false);
  ACT_MOVE_AXE1.StartAction(*owner, first, seconds, Ease::InOutQuad, &Axe(0).Host());
  co_await ACT_MOVE_AXE2.StartAction(*owner, second, seconds, Ease::InOutQuad, &Axe(1).Host()).waitForCompletion;
  for (const int i : {0, 1}) Axe(i).SetRepositionMode(false);
}

void AxeAction::StopFlights() const {
  // These actions belong to the axes and not to the boss's action, so stopping the latter's sub
  // actions doesn't reach them.
  for (const int i : {0, 1}) Axe(i).axeSplineFollowAction.StopAction();
}

}  // namespace VeduzorudeActions
