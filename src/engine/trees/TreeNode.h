#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/animation/Animator.h"
#include "engine/classes/Property.h"
#include "engine/trees/BehaviourTree.h"

namespace engine {

enum class Outcome : uint8_t { Failed, Done, Running };

// One tick of one owner's tree.
class TreeTick {
 public:
  explicit TreeTick(BehaviourTree& owner) : _owner(owner), _run(owner._run) {}

  // The tree was stopped by one of its own nodes: nothing more runs, and nobody touches the progress, which may be a
  // new run's already.
  bool Stopped() const { return _owner._run != _run; }
  // It was stopped, paused or switched off: the next node has to wait.
  bool Held() const { return Stopped() || !_owner.Ticks(); }

  TreeProgress& Progress(const TreeNode& of);
  void Forget(const TreeNode& node);  // it and all below it start from the beginning
  Component& Asked(int index) const { return *_owner._asked[index]; }

 private:
  BehaviourTree& _owner;
  const uint32_t _run;
};

class TreeNode {
 public:
  virtual ~TreeNode() = default;
  virtual Outcome Tick(TreeTick& tick) const = 0;

  int number = 0, end = 0;  // its own, and the one after the last below it
  bool takesTime = false;
};
using NodePointer = std::unique_ptr<TreeNode>;

struct ListNode : TreeNode {
  std::vector<NodePointer> parts;
};
struct SequenceNode : ListNode {
  Outcome Tick(TreeTick& tick) const override;
};
struct FirstNode : ListNode {
  Outcome Tick(TreeTick& tick) const override;
};

struct WhileNode : TreeNode {
  NodePointer condition, action;
  Outcome Tick(TreeTick& tick) const override;
};

struct RepeatNode : TreeNode {
  NodePointer part;
  int times = 0;  // 0: until it fails
  Outcome Tick(TreeTick& tick) const override;
};

struct NotNode : TreeNode {
  NodePointer part;
  Outcome Tick(TreeTick& tick) const override;
};

// Stands for one that could not be read.
struct FailingNode : TreeNode {
  Outcome Tick(TreeTick&) const override { return Outcome::Failed; }
};

// ---- what a text says

// A value in a text: a constant, or what one of the asked classes answers.
struct TreeTerm {
  std::string text;  // as written
  Value constant;
  int asked = -1;
  Property property;
  bool place = false;   // the position of the object that is answered
  bool isName = false;  // a word that no asked class knows, perhaps of an enumeration

  Value Get(const TreeTick& tick) const;
  Value Example() const;  // something of its kind, to ask what suits
};

// A text's node. What its operations throw is reported and counts as failing.
struct TextNode : TreeNode {
  std::string place;  // in its file, for messages
  Outcome Tick(TreeTick& tick) const final;
  virtual Outcome Do(TreeTick& tick) const = 0;
};

struct CallNode : TextNode {
  int asked = 0;
  const Operation* operation = nullptr;
  std::vector<TreeTerm> terms;
  mutable std::vector<Value> arguments;  // room, so that a call needs no memory
  Outcome Do(TreeTick& tick) const override;
};

struct TestNode : TextNode {
  TreeTerm left, right;
  Relation relation = Relation::None;  // none: left itself must hold
  Outcome Do(TreeTick& tick) const override;
};

struct SetNode : TextNode {
  int asked = 0;
  Property property;
  TreeTerm value;
  Outcome Do(TreeTick& tick) const override;
};

struct CountDownNode : TextNode {
  int asked = 0;
  Property property;
  Outcome Do(TreeTick& tick) const override;
};

struct WaitNode : TextNode {
  TreeTerm seconds;
  Outcome Do(TreeTick& tick) const override;
};

struct AnimatorNode : TextNode {
  int asked = 0;
  AnimatorId parameter;
  TreeTerm value;
  Outcome Do(TreeTick& tick) const override;
};

}  // namespace engine
