/*
 * Sends both axes along splines while the boss stands at a wall or flies a loop of its own. The
 * axes are first loosened or shown, then brought to their starting places, and then each runs its
 * own spline action. Those actions and the boss's spline follower run on by themselves, so the
 * sequences keep pace with waits derived from the flight durations. On a stop both have to be
 * halted explicitly.
 */
#include "bosses/kinds/veduzorude/axe/Throws.h"

#include "bosses/kinds/veduzorude/axe/VeduzorudeAxeAttacks.h"

namespace VeduzorudeActions {

// ---- across the arena

engine::Sequence LaunchTwoAxesHorizontal_EnemyAction::BaseCoroutine() {
  LoosenAxes();
  co_await ACT_MOVE_AGENT.StartAction(*owner, *Mind().agent, point + glm::vec2(0, 1)).waitForCompletion;
  Mind().LookAtZerizazu(false);
  // dir mirrors the offset sideways. With an axeOffset of (2, 1) and dir -1 the first axe hangs 2
  // units to the left and 1 above, and the second 1.5 below it.
  const glm::vec2 upper = Here() + Axes().axeOffset * glm::vec2(dir, 1);
  co_await PlaceAxes(upper, upper - glm::vec2(0, 1.5f), 0.75f);
  co_await Wait(0.5f);
  for (int volley = 0; volley < n; ++volley) {
    for (const int i : {0, 1}) co_await Throw(i);
    // The next volley starts only after another full flight time of the first axe, counted from
    // the end of the second throw's pose.
    co_await Wait(throwData[0].duration);
  }
  co_await engine::NextFrame();
  FinishAction();
}

engine::Sequence LaunchTwoAxesHorizontal_EnemyAction::Throw(int index) {
  SpinPose(true);
  Audio().PlayAxeThrow_AUDIO();
  VeduzorudeAxeBehaviour& axe = Axe(index);
  axe.axeSplineFollowAction.StartAction(axe, glm::vec2(axe.Position()) + glm::vec2(distance * float(dir), 0),
                                        throwData[index]);
  co_await Wait(0.5f);
  co_await LeaveStompPose();
}

void LaunchTwoAxesHorizontal_EnemyAction::DoOnStop() {
  StopFlights();
  Animator().SetMeleeHold(false);
  Animator().SetWeaponVisible(true);
}

// ---- from above

engine::Sequence FlyAndLaunchTwoAxes_EnemyAction::BaseCoroutine() {
  co_await ACT_MOVE_AGENT.StartAction(*owner, *Mind().agent, Bounds().Centre() + glm::vec2(0, 3)).waitForCompletion;
  co_await ACT_SHOW_AXES.StartAction(*owner).waitForCompletion;
  co_await Wait(1);
  const SplineThrowData& flight = Axes().flightPattern;
  // The blink ends at the start of the loop, so the follower takes over without a jump.
  co_await ACT_BLINK.StartAction(*owner, flight.spline->PointAt(0), 0.3f, true, true).waitForCompletion;
  Mind().splineFollower->SetData(flight);
  Mind().splineFollower->StartFollowing(true);
  for (int pair = 0; pair < n; ++pair) {
    for (const int i : {0, 1}) {
      Audio().PlayAxeThrow_AUDIO();
      Axe(i).axeSplineFollowAction.StartAction(Axe(i), Player().Position(), throwData[i]);
      // The throws alternate at half a flight. With durations of 2 s an axe leaves every second,
      // and each one's turn comes again just as its 2 s are over. The player's position is read
      // anew for each throw.
      co_await Wait(0.5f * throwData[i].duration);
    }
  }
  Mind().splineFollower->followActivated = false;
  co_await Wait(0.5f);
  FinishAction();
}

void FlyAndLaunchTwoAxes_EnemyAction::DoOnStop() {
  StopFlights();
  Mind().splineFollower->followActivated = false;
}

// ---- around itself

engine::Sequence SpinAxesAround_EnemyAction::BaseCoroutine() {
  constexpr float maxradius = 3;
  engine::Object& circles = *throwData[0].spline->Host().Parent();
  for (int swell = 0; swell < n; ++swell) {
    for (const int i : {0, 1}) Axe(i).axeSplineFollowAction.StartAction(Axe(i), throwData[i]);
    // The radius is really a scale on the parent of the paths. Each swell grows to 3 and shrinks
    // to 1 in half a flight each, so it fills exactly one round of the first path.
    for (const float scale : {maxradius, 1.f})
      co_await engine::Tween::Scale(circles, scale, 0.5f * throwData[0].duration, {.ease = Ease::InOutQuad});
  }
  FinishAction();
}

engine::Sequence FollowSplineAndSpinAxesAround_EnemyAction::BaseCoroutine() {
  constexpr float kTurnSeconds = 0.7f;
  Mind().splineFollower->SetData(mainSplineData);
  co_await ACT_BLINK.StartAction(*owner, mainSplineData.spline->PointAt(0), 1, true, true).waitForCompletion;
  LoosenAxes();
  // The axes are taken to the first points of their paths while still harmless. Otherwise they
  // would leap there when the spin starts.
  co_await PlaceAxes(throwData[0].spline->PointAt(0), throwData[1].spline->PointAt(0), 1.5f);
  Mind().splineFollower->StartFollowing(true);
  ACT_SPIN.StartAction(*owner, n, throwData);

  // Rounded down: a loop of 5 s gives 7 turns, which take 4.9 s. A loop shorter than 0.7 s gives
  // none, and then the boss doesn't become interruptable either.
  const int maxPossibleTurns = int(mainSplineData.duration / kTurnSeconds);
  for (int turn = 0; turn < maxPossibleTurns; ++turn) {
    Mind().LookAtZerizazu(false);
    co_await Wait(kTurnSeconds);
  }
  if (maxPossibleTurns > 0) Mind().SetInterruptable(true);
  // The spin has run since before the turns, so this awaits only what is left of its n rounds.
  co_await ACT_SPIN.waitForCompletion;
  EndFlight();
  FinishAction();
}

// Serves the normal end as well as a stop. The axes' own flights are halted by the spin action
// when that is stopped.
void FollowSplineAndSpinAxesAround_EnemyAction::EndFlight() const {
  Mind().SetInterruptable(false);
  Mind().splineFollower->followActivated = false;
}

}  // namespace VeduzorudeActions
