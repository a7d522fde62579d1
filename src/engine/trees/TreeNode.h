#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/animation/Animator.h"
#include "engine/classes/Property.h"
#include "engine/trees/BehaviourTree.h"

namespace engine {

enum class Outcome : uint8_t { Failed, Done, Running };

// The context of one tick of one BehaviourTree.
class TreeTick {
 public:
  explicit TreeTick(BehaviourTree& owner) : _owner(owner), _run(owner._run) {}

  // True if one of its own nodes stopped the tree. No node may run or write progress then, since that may already
  // belong to a new run.
  bool Stopped() const { return _owner._run != _run; }
  // True if the tree was stopped, paused or switched off, so that the next node must not run.
  bool Held() const { return Stopped() || !_owner.Ticks(); }

  TreeProgress& Progress(const TreeNode& of);
  void Forget(const TreeNode& node);  // resets the progress of the node and of all below it
  Component& Asked(int index) const { return *_owner._asked[index]; }

 private:
  BehaviourTree& _owner;
  const uint32_t _run;
};

class TreeNode {
 public:
  virtual ~TreeNode() = default;
  virtual Outcome Tick(TreeTick& tick) const = 0;

  int number = 0, end = 0;  // its index, and the index after its last descendant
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

// Replaces a node that could not be parsed.
struct FailingNode : TreeNode {
  Outcome Tick(TreeTick&) const override { return Outcome::Failed; }
};

// ---- nodes that are written as a text

// An operand: a constant, or a property of one of the classes in "for".
struct TreeTerm {
  std::string text;  // as written
  Value constant;
  int asked = -1;
  Property property;
  bool place = false;   // the operand is the position of the property's object
  bool isName = false;  // a word that is no property; it may name an enumeration value

  Value Get(const TreeTick& tick) const;
  Value Example() const;  // a value of its type, for checking arguments at load
};

// Base of these nodes. An exception from an operation is logged, and the node fails.
struct TextNode : TreeNode {
  std::string place;  // in its file, for messages
  Outcome Tick(TreeTick& tick) const final;
  virtual Outcome Do(TreeTick& tick) const = 0;
};

struct CallNode : TextNode {
  int asked = 0;
  const Operation* operation = nullptr;
  std::vector<TreeTerm> terms;
  mutable std::vector<Value> arguments;  // a buffer, so that a call allocates nothing
  Outcome Do(TreeTick& tick) const override;
};

struct TestNode : TextNode {
  TreeTerm left, right;
  Relation relation = Relation::None;  // None tests the left operand alone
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
