#pragma once
#include "engine/content/Assets.h"

namespace engine {
class TreeNode;

// A parsed file of content/trees, shared by every BehaviourTree that runs it:
//
//   {"for": ["NunBehaviour", "Nun"], "first": [
//     {"if": "IsAttacking", "do": "StopMovement"},
//     {"if": ["not TargetCanBeVisible", "Awaken"], "do": "Idle"},
//     {"if": "DistanceToTarget > MinAttackDistance", "do": "Chase target.position"},
//     ["LookAtTarget target", "Attack", "wait AttackCoolDown"]]}
//
// "for" lists the classes in which names are looked up, in order; their components are found around the tree's object.
// The root repeats for ever. A node is
//   a list               one after the other, as long as they succeed
//   {"first": [...]}     the first that succeeds, asked from the top in every frame
//   {"if": , "do": }     "do" as long as "if" holds, which is asked in every frame
//   {"repeat": }         again in the next frame until it fails, or so many "times"; then it has succeeded
//   {"not": }            fails where the other succeeds
// or a text:
//   "Attack"  "Chase target.position"  "SetPhase 'second' 2 FAST"   a call; one that answers false fails
//   "IsAwake"  "not IsAwake"  "DistanceToTarget >= 4.5"             a test
//   "IsAwake = true"                                                sets a field or property
//   "count down WaitTime"                                           by the seconds of this frame, down to 0
//   "wait 0.5"  "wait AttackCoolDown"
//   "animator ATTACK"  "animator WALK = false"                      sets a parameter
class TreeFile : public Asset {
  DESCRIBED(TreeFile, Asset)
  TreeFile();
  ~TreeFile() override;

  std::vector<const ClassInfo*> receivers;  // the classes in "for"
  std::unique_ptr<const TreeNode> top;
  int nodes = 0;
};

}  // namespace engine
