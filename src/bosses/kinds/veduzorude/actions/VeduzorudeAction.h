#pragma once
#include "bosses/framework/StockActions.h"
#include "bosses/kinds/veduzorude/Veduzorude.h"
#include "bosses/kinds/veduzorude/VeduzorudeAnimatorInyector.h"
#include "bosses/kinds/veduzorude/VeduzorudeAudio.h"
#include "bosses/kinds/veduzorude/VeduzorudeBehaviour.h"
#include "bosses/kinds/veduzorude/VeduzorudeMeleeAttack.h"
#include "player/Zerizazu.h"

// Other bosses have actions of the same names.
namespace VeduzorudeActions {

using engine::Ease;

// ---- what a sequence awaits

// Until the body's animator is in a state, at most for some seconds.
struct WaitUntilAnimationState {
  VeduzorudeBehaviour* ama;
  engine::AnimatorId state;
  float timeout, timeElapsed = 0;

  WaitUntilAnimationState(VeduzorudeBehaviour& mind, engine::AnimatorId itsState, float seconds)
      : ama(&mind), state(itsState), timeout(seconds) {}
  bool operator()();
  engine::Condition<WaitUntilAnimationState> operator co_await() const { return {*this}; }
};

struct WaitUntilIdle : WaitUntilAnimationState {
  explicit WaitUntilIdle(VeduzorudeBehaviour& mind, float seconds = 5)
      : WaitUntilAnimationState(mind, "IDLE", seconds) {}
};

struct WaitUntilNotTurning {
  VeduzorudeBehaviour* ama;

  explicit WaitUntilNotTurning(VeduzorudeBehaviour& mind) : ama(&mind) {}
  bool operator()() const { return !ama->Animator().IsTurning(); }
  engine::Condition<WaitUntilNotTurning> operator co_await() const { return {*this}; }
};

// Base of the boss's actions, whose owner is always its behaviour. A stop calls DoOnStop and then stops ACT_WAIT,
// ACT_MOVE and all that was made with SubAction; a plain member action is left running.
//
//   engine::Sequence Hop_EnemyAction::BaseCoroutine() {
//     StompPose(true);
//     co_await Move(Here() + glm::vec2(0, 2), 0.3f, Ease::OutQuart);
//     co_await Wait(0.5f);
//     co_await LeaveStompPose();
//     FinishAction();
//   }
class VeduzorudeAction : public EnemyAction {
 protected:
  VeduzorudeBehaviour& Mind() const { return static_cast<VeduzorudeBehaviour&>(*owner); }
  Veduzorude& Body() const { return *Mind().Veduzorude; }
  VeduzorudeAnimatorInyector& Animator() const { return Mind().Animator(); }
  VeduzorudeAudio& Audio() const { return Mind().Audio(); }
  engine::Rect& Bounds() const { return Mind().battleBounds; }
  static Zerizazu& Player() { return VeduzorudeBehaviour::Player(); }
  glm::vec2 Here() const { return owner->Position(); }
  void PlaceAt(glm::vec2 point) const { owner->SetPosition(glm::vec3(point, 0)); }

  // ---- steps. They start at once, so they can be awaited later too. Each ends the one of its kind that still runs.
  WaitUntilActionFinishes Wait(float seconds);
  WaitUntilActionFinishes Move(glm::vec2 to, float seconds, Ease ease);
  WaitUntilIdle UntilIdle(float timeout = 5) const { return WaitUntilIdle(Mind(), timeout); }

  // ---- poses
  void SpinPose(bool damage) const;   // it spins with the weapon hidden, until the melee hold is released
  void StompPose(bool damage) const;  // the same, with the stomp as the current melee attack
  engine::Sequence LeaveStompPose(float timeout = 5);  // releases the hold, awaits the idle state, shows the weapon
  void MeleeWindUp() const;                            // with a red glint; it strikes when the anticipation ends
  void ClearMeleePose() const;                         // clears anticipation and hold
  void BowReset() const;

  WaitSeconds_EnemyAction& ACT_WAIT = SubAction<WaitSeconds_EnemyAction>();
  MoveEasing_EnemyAction& ACT_MOVE = SubAction<MoveEasing_EnemyAction>();
};

}  // namespace VeduzorudeActions
