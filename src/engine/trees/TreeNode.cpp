/*
 * Runs the nodes of a tree, from the top down in each tick. Nodes are shared between trees and
 * const, so what one run remembers is kept in its owner's progress entries, which TreeTick finds
 * by node number. Parents combine the answers of their parts, while text nodes read properties and
 * call operations on the receivers. Such a call may stop or pause the tree, so parents ask
 * TreeTick before they write progress or run another part.
 */
#include "engine/trees/TreeNode.h"

#include <algorithm>

#include "engine/scene/Time.h"

namespace engine {

TreeProgress& TreeTick::Progress(const TreeNode& of) { return _owner._progress[of.number]; }

void TreeTick::Reset(const TreeNode& node) {
  std::fill(_owner._progress.begin() + node.number, _owner._progress.begin() + node.end, TreeProgress());
}

NodeStatus SequenceNode::Tick(TreeTick& tick) const {
  int& at = tick.Progress(*this).at;
  while (at < int(parts.size())) {
    const NodeStatus status = parts[at]->Tick(tick);
    // Asked before the index is written, which may belong to a new run by now. While a part is
    // Running the index stays, so the next tick goes on there without asking earlier parts again.
    if (tick.Stopped() || status == NodeStatus::Running) return NodeStatus::Running;
    if (status == NodeStatus::Failure) {
      at = 0;
      return NodeStatus::Failure;
    }
    // The index moves on first, so a tree paused by part 0 resumes with part 1 and doesn't repeat
    // part 0.
    if (++at < int(parts.size()) && tick.Interrupted()) return NodeStatus::Running;
  }
  at = 0;
  return NodeStatus::Success;
}

NodeStatus SelectorNode::Tick(TreeTick& tick) const {
  int& running = tick.Progress(*this).at;  // counted from 1
  for (int i = 0; i < int(parts.size()); ++i) {
    const NodeStatus status = parts[i]->Tick(tick);
    if (tick.Stopped()) return NodeStatus::Running;
    if (status == NodeStatus::Failure) {
      if (tick.Interrupted()) return NodeStatus::Running;
      continue;
    }
    // An earlier part has taken over, so the one that was running must start afresh next time. If
    // parts[2] was running, running is 3; when parts[0] answers, 3 > 1 and parts[2] is reset.
    if (running > i + 1) tick.Reset(*parts[running - 1]);
    running = status == NodeStatus::Running ? i + 1 : 0;
    return status;
  }
  running = 0;
  return NodeStatus::Failure;
}

NodeStatus WhileNode::Tick(TreeTick& tick) const {
  const NodeStatus holds = condition->Tick(tick);
  if (tick.Interrupted()) return NodeStatus::Running;
  if (holds == NodeStatus::Success) return action->Tick(tick);
  tick.Reset(*action);
  return NodeStatus::Failure;
}

NodeStatus RepeatNode::Tick(TreeTick& tick) const {
  const NodeStatus status = part->Tick(tick);
  if (tick.Stopped() || status == NodeStatus::Running) return NodeStatus::Running;
  int& done = tick.Progress(*this).at;
  // With times 3 the first two successes answer Running and the third ends it. With 0 the count,
  // at least 1 here, doesn't match, so only a failure ends it.
  if (status == NodeStatus::Success && ++done != times) return NodeStatus::Running;
  done = 0;
  return NodeStatus::Success;
}

NodeStatus InverterNode::Tick(TreeTick& tick) const {
  const NodeStatus status = part->Tick(tick);
  if (status == NodeStatus::Running) return status;
  return status == NodeStatus::Success ? NodeStatus::Failure : NodeStatus::Success;
}

// ---- nodes that are written as a text

Value Operand::Get(const TreeTick& tick) const {
  if (receiver < 0) return constant;
  Value value = property.Get(tick.Receiver(receiver));
  if (!place) return value;
  glm::vec3 position;
  // TextNode::Tick catches this, and the node fails.
  if (!TypeOf<glm::vec3>().set(&position, value)) throw EmptyReference(text + ": there is none");
  return position;
}

Value Operand::Example() const {
  if (place) return glm::vec3(0);
  return receiver < 0 ? constant : engine::Example(*property.Reads());
}

NodeStatus TextNode::Tick(TreeTick& tick) const {
  try {
    return Do(tick);
  } catch (...) {
    ReportException(place);
  }
  return NodeStatus::Failure;
}

NodeStatus CallNode::Do(TreeTick& tick) const {
  for (size_t i = 0; i < operands.size(); ++i)
    if (operands[i].receiver >= 0) arguments[i] = operands[i].Get(tick);
  Value answer = true;
  operation->run(*operation, tick.Receiver(receiver), arguments.data(), &answer);
  const bool* truth = std::get_if<bool>(&answer);
  // An operation that answers something other than a bool counts as a success.
  return !truth || *truth ? NodeStatus::Success : NodeStatus::Failure;
}

NodeStatus TestNode::Do(TreeTick& tick) const {
  const Value value = left.Get(tick);
  const bool holds = relation == Relation::None ? Holds(value) : Holds(value, relation, right.Get(tick));
  return holds ? NodeStatus::Success : NodeStatus::Failure;
}

NodeStatus SetNode::Do(TreeTick& tick) const {
  property.Set(tick.Receiver(receiver), value.Get(tick));
  return NodeStatus::Success;
}

NodeStatus CountDownNode::Do(TreeTick& tick) const {
  Component& on = tick.Receiver(receiver);
  float left = 0;
  TypeOf<float>().set(&left, property.Get(on));
  property.Set(on, std::max(0.f, left - Time::delta));
  return NodeStatus::Success;
}

NodeStatus WaitNode::Do(TreeTick& tick) const {
  auto& [waits, left] = tick.Progress(*this);
  // The first tick reads the seconds and subtracts nothing; later changes of the property don't
  // alter this wait. At one second a frame, "wait 2" has 2, 1 and 0 left and ends in the third
  // tick.
  if (!waits) {
    waits = true;
    TypeOf<float>().set(&left, seconds.Get(tick));
  } else {
    left -= Time::delta;
  }
  if (left > Time::kSlack) return NodeStatus::Running;
  waits = false;
  return NodeStatus::Success;
}

NodeStatus AnimatorNode::Do(TreeTick& tick) const {
  double number = 0;
  TypeOf<double>().set(&number, value.Get(tick));
  static_cast<Animator&>(tick.Receiver(receiver)).Set(parameter, number);
  return NodeStatus::Success;
}

}  // namespace engine
