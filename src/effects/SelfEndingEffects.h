#pragma once
#include "engine/animation/StateBehaviour.h"

// State behaviours that end an effect when its animator leaves the state. Only the graphs in content/graphs/showcase
// use them: the game's effects are SimpleVFX, which end by their time. Those that hand an effect back to the player's
// spawners are in player/effects.

// Unused so far.
class FireExplosionBehaviour : public engine::StateBehaviour {
  DESCRIBED(FireExplosionBehaviour, engine::StateBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;  // deactivates the effect
};

// Unused so far.
class SnakeLightningExplosionBehaviour : public engine::StateBehaviour {
  DESCRIBED(SnakeLightningExplosionBehaviour, engine::StateBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;  // deactivates its parent
};

// The executions have a component of the same name.
namespace EffectStates {
class ExecutionAwareness : public engine::StateBehaviour {
  DESCRIBED(ExecutionAwareness, engine::StateBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;  // destroys the effect
};
}  // namespace EffectStates
