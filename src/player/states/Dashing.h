#pragma once
#include "engine/input/InputPlayer.h"
#include "engine/tween/Tween.h"
#include "player/states/PlayerStateBehaviour.h"

// The dash can be cut short for another move: each has its moment.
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
  bool StopDash = false;  // it was stopped
};

class AirDashBehaviour : public PlayerStateBehaviour {
  DESCRIBED(AirDashBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Exit() override;
};

class DashStopBehaviour : public PlayerStateBehaviour {
  DESCRIBED(DashStopBehaviour, PlayerStateBehaviour)
};
