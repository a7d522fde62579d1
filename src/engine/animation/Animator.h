#pragma once
#include <memory>
#include <vector>

#include "engine/animation/Animated.h"
#include "engine/animation/AnimationGraph.h"
#include "engine/animation/Clips.h"
#include "engine/animation/StateBehaviour.h"

namespace engine {

// Runs a graph of states over a set of clips. In each frame it makes one change of state, or it lets time pass, calls
// the clip's events and updates the state's behaviours.
class Animator : public Animated {
  COMPONENT(Animator, Animated)
 public:
  // Authored; all may be written at any time. Another clip set keeps state, time and parameters, another graph starts
  // afresh. Without a graph each clip is a state that goes on until another one is played.
  Ref<AnimationGraph> graph;
  Ref<ClipSet> clips;
  float speed = 1;        // at 0 transitions and updates still run
  bool realTime = false;  // for the interface: goes on while the game stands still

  // ---- parameters: flags, triggers and numbers
  void Set(AnimatorId parameter, double value);  // also true and false
  void SetTrigger(AnimatorId trigger) { Set(trigger, true); }
  void ResetTrigger(AnimatorId trigger) { Set(trigger, false); }
  bool Flag(AnimatorId parameter);  // also whether a trigger is set
  double Number(AnimatorId parameter);
  bool HasParameter(AnimatorId parameter);

  // ---- states
  // The last call before the next frame wins, and from then on the answers below are about the new state. Without a
  // time, playing the current state changes nothing; with one it is left and entered again. 1 is one run of the clip.
  void Play(AnimatorId state);
  void Play(AnimatorId state, float time);
  void Skip(float time);  // to another time of the same state, without leaving it
  bool HasState(AnimatorId state);

  StateInfo State();  // the current state, or the one that was asked for
  bool IsName(AnimatorId state) { return State().id == state; }

  // The first behaviour of a class, to hand it what it needs.
  template <class T>
  T* GetBehaviour() {
    for (StateBehaviour* behaviour : Behaviours())
      if (T* found = dynamic_cast<T*>(behaviour)) return found;
    return nullptr;
  }

 protected:
  void OnEnable() override;
  void Advance() override;

 private:
  class Run;  // of one graph, in Animator.cpp
  const std::vector<StateBehaviour*>& Behaviours();
  Run& Now();
  std::shared_ptr<Run> _run;
};

}  // namespace engine
