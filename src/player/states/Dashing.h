#pragma once
#include "engine/input/InputPlayer.h"
#include "engine/tween/Tween.h"
#include "player/states/PlayerStateBehaviour.h"

// The state "Dash". It blocks the input and cancels the dash into a lunge, parry, attack, jump, crouch or run, each in
// its own time window.
class DashBehaviour : public PlayerStateBehaviour {
  DESCRIBED(DashBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;

 private:
  const engine::InputPlayer& Buttons() const;
  bool CancelIntoLunge(float time);
  void CancelIntoParry();
  void CancelIntoAttack(float time);
  void CancelIntoJump(float time);
  bool CancelIntoCrouch(float time);
  void CancelIntoRun(float time);
  void StopDash();
  void RaiseStopDust(float delay) const;

  void PushOn();
  void PushedOn();
  void EndPush();

  StateBlocker _blocker;
  engine::Tween _push;
  bool _cancelToParry = false, _addExtraDash = false;
};

class RunAfterDashBehaviour : public PlayerStateBehaviour {
  DESCRIBED(RunAfterDashBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override { StopDash = false; }
  void Update(float time) override;
  void Exit() override;

 private:
  void EndDash();
  bool StopDash = false;  // the dash ability has been stopped
};

class AirDashBehaviour : public PlayerStateBehaviour {
  DESCRIBED(AirDashBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Exit() override;
};

SUBCLASS(DashStopBehaviour, PlayerStateBehaviour)
