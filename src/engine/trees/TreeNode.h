#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/animation/Animator.h"
#include "engine/classes/Property.h"
#include "engine/trees/BehaviourTree.h"

namespace engine {

enum class NodeStatus : uint8_t { Failure, Success, Running };

// The context of one tick of one BehaviourTree.
class TreeTick {
 public:
  explicit TreeTick(BehaviourTree& owner) : _owner(owner), _run(owner._run) {}

  // True if a node has stopped the tree during this tick. No node may run or write its progress then, since a new run
  // may have begun.
  bool Stopped() const { return _owner._run != _run; }
  // True if the tree was stopped, paused or switched off, so that the next node must not run.
  bool Interrupted() const { return Stopped() || !_owner.Ticks(); }

  TreeProgress& Progress(const TreeNode& of);
  void Reset(const TreeNode& node);  // resets the progress of the node and of all below it
  Component& Receiver(int index) const { return *_owner._receivers[index]; }

 private:
  BehaviourTree& _owner;
  const uint32_t _run;
};

class TreeNode {
 public:
  virtual ~TreeNode() = default;
  virtual NodeStatus Tick(TreeTick& tick) const = 0;

  int number = 0, end = 0;  // its index, and the index after its last descendant
  bool takesTime = false;
};
using NodePointer = std::unique_ptr<TreeNode>;

struct CompositeNode : TreeNode {
  std::vector<NodePointer> parts;
};
struct SequenceNode : CompositeNode {
  NodeStatus Tick(TreeTick& tick) const override;
};
struct SelectorNode : CompositeNode {
  NodeStatus Tick(TreeTick& tick) const override;
};

struct WhileNode : TreeNode {
  NodePointer condition, action;
  NodeStatus Tick(TreeTick& tick) const override;
};

struct RepeatNode : TreeNode {
  NodePointer part;
  int times = 0;  // 0: until it fails
  NodeStatus Tick(TreeTick& tick) const override;
};

struct InverterNode : TreeNode {
  NodePointer part;
  NodeStatus Tick(TreeTick& tick) const override;
};

// Stands in for a node that could not be parsed.
struct FailingNode : TreeNode {
  NodeStatus Tick(TreeTick&) const override { return NodeStatus::Failure; }
};

// ---- nodes that are written as a text

// A constant, or a property of one of the classes in "for".
struct Operand {
  std::string text;  // as written
  Value constant;
  int receiver = -1;  // the index in TreeFile::receivers; -1: it is a constant
  Property property;
  bool place = false;   // the operand is the position of the property's object
  bool isName = false;  // a word that is no property; it may name an enumeration value

  Value Get(const TreeTick& tick) const;
  Value Example() const;  // a value of its type, for checking arguments at load
};

// Base of these nodes. An exception from an operation is logged, and the node fails.
struct TextNode : TreeNode {
  std::string place;  // in its file, for messages
  NodeStatus Tick(TreeTick& tick) const final;
  virtual NodeStatus Do(TreeTick& tick) const = 0;
};

struct CallNode : TextNode {
  int receiver = 0;
  const Operation* operation = nullptr;
  std::vector<Operand> operands;
  mutable std::vector<Value> arguments;  // a buffer, so that a call allocates nothing
  NodeStatus Do(TreeTick& tick) const override;
};

struct TestNode : TextNode {
  Operand left, right;
  Relation relation = Relation::None;  // None tests the left operand alone
  NodeStatus Do(TreeTick& tick) const override;
};

struct SetNode : TextNode {
  int receiver = 0;
  Property property;
  Operand value;
  NodeStatus Do(TreeTick& tick) const override;
};

struct CountDownNode : TextNode {
  int receiver = 0;
  Property property;
  NodeStatus Do(TreeTick& tick) const override;
};

struct WaitNode : TextNode {
  Operand seconds;
  NodeStatus Do(TreeTick& tick) const override;
};

struct AnimatorNode : TextNode {
  int receiver = 0;
  AnimatorId parameter;
  Operand value;
  NodeStatus Do(TreeTick& tick) const override;
};

}  // namespace engine
