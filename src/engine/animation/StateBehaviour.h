#pragma once
#include "engine/base/NameId.h"
#include "engine/classes/Describe.h"

namespace engine {
class Animator;

// The hashed name of a state or parameter.
using AnimatorId = NameId;

struct StateInfo {
  AnimatorId id;
  float time = 0;    // 1 is one run of its clip; it counts on through loops and beyond the end
  float length = 1;  // of its clip, in seconds
  bool IsName(AnimatorId name) const { return id == name; }
};

// What the game does while a state plays. An animator has one object of it for each state that names it, or for each
// group, which is called for all of the group's states. Its authored fields stand in the graph:
//   "Run": {"does": {"MoveAnimationBehaviour": {"stepDustType": "Running"}}}
//
// All calls may play states, switch the object off or destroy it. The first update comes a frame after the enter call.
// No exit call comes when the object is switched off: what a pooled thing set here, it must clear when it comes back.
class StateBehaviour : public Described {
  DESCRIBED(StateBehaviour, Described)
  virtual void OnStateEnter(Animator&, const StateInfo&) {}
  virtual void OnStateUpdate(Animator&, const StateInfo&) {}
  virtual void OnStateExit(Animator&, const StateInfo&) {}
};

}  // namespace engine
