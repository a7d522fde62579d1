#pragma once
#include "engine/animation/StateBehaviour.h"

// Base of the state behaviours that switch a boss's hurt box while its clips play. A kind says which hurt box.
class HurtBoxBehaviour : public engine::StateBehaviour {
  DESCRIBED(HurtBoxBehaviour, engine::StateBehaviour)
  // Authored: whether it can be hit from the state's start, from a share of its clip on, and after the state.
  bool collisionOnEnter = false;
  bool useAnimationPercentage = false, collisionOnPercentage = false;
  float percentageToUse = 0;  // 1 is the clip's end
  bool collisionOnExit = false;

  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;

 protected:
  virtual void Switch(engine::Animator& /*animator*/, bool /*on*/) {}

 private:
  bool collisionOnPercentageUsed = false;  // since the state was entered
};
