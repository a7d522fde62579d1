#pragma once
#include <memory>
#include <vector>

#include "engine/animation/Animated.h"
#include "engine/animation/AnimationGraph.h"
#include "engine/animation/Clips.h"
#include "engine/animation/StateBehaviour.h"

namespace engine {

// Runs an AnimationGraph with the clips of a ClipSet. In each frame it either changes state, or advances the clip,
// calls its events and updates the state's behaviours.
class Animator : public Animated {
  COMPONENT(Animator, Animated)
  // Authored; all may be written at any time. Changing clips keeps state, time and parameters; changing graph starts
  // afresh. Without a graph each clip is a state that lasts until another one is played.
  Ref<AnimationGraph> graph;
  Ref<ClipSet> clips;
  float speed = 1;        // at 0 transitions and updates still run
  bool realTime = false;  // uses unscaled time, so it runs while the game is paused

  // ---- parameters: flags, triggers and numbers
  void Set(AnimatorId parameter, double value);  // also true and false
  void SetTrigger(AnimatorId trigger) { Set(trigger, true); }
  void ResetTrigger(AnimatorId trigger) { Set(trigger, false); }
  bool Flag(AnimatorId parameter);  // also whether a trigger is set
  double Number(AnimatorId parameter);
  bool HasParameter(AnimatorId parameter);

  // ---- states
  // The state is entered in the animator's next step; the last call wins, and State answers with it at once. Without a
  // time, playing the current state changes nothing; with one it is left and entered again. A time of 1 is one run of
  // the clip.
  void Play(AnimatorId state);
  void Play(AnimatorId state, float time);
  void Skip(float time);  // jumps to a normalised time without leaving the state
  bool HasState(AnimatorId state);

  StateInfo State();  // the current state, or the one that was asked for
  bool IsName(AnimatorId state) { return State().id == state; }

 protected:
  void OnEnable() override;
  void Advance() override;

 private:
  class GraphPlayer;  // the current state and the parameters; in Animator.cpp
  const std::vector<StateBehaviour*>& Behaviours();
  GraphPlayer& Player();
  std::shared_ptr<GraphPlayer> _graphPlayer;
};

}  // namespace engine
