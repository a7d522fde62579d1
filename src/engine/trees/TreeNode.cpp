#include "engine/trees/TreeNode.h"

#include <algorithm>

#include "engine/scene/Time.h"

namespace engine {

TreeProgress& TreeTick::Progress(const TreeNode& of) { return _owner._progress[of.number]; }

void TreeTick::Forget(const TreeNode& node) {
  std::fill(_owner._progress.begin() + node.number, _owner._progress.begin() + node.end, TreeProgress());
}

Outcome SequenceNode::Tick(TreeTick& tick) const {
  int& at = tick.Progress(*this).at;
  while (at < int(parts.size())) {
    const Outcome outcome = parts[at]->Tick(tick);
    if (tick.Stopped() || outcome == Outcome::Running) return Outcome::Running;
    if (outcome == Outcome::Failed) return at = 0, Outcome::Failed;
    if (++at < int(parts.size()) && tick.Held()) return Outcome::Running;
  }
  return at = 0, Outcome::Done;
}

Outcome FirstNode::Tick(TreeTick& tick) const {
  int& running = tick.Progress(*this).at;  // counted from 1
  for (int i = 0; i < int(parts.size()); ++i) {
    const Outcome outcome = parts[i]->Tick(tick);
    if (tick.Stopped()) return Outcome::Running;
    if (outcome == Outcome::Failed) {
      if (tick.Held()) return Outcome::Running;
      continue;
    }
    if (running > i + 1) tick.Forget(*parts[running - 1]);
    running = outcome == Outcome::Running ? i + 1 : 0;
    return outcome;
  }
  return running = 0, Outcome::Failed;
}

Outcome WhileNode::Tick(TreeTick& tick) const {
  const Outcome holds = condition->Tick(tick);
  if (tick.Held()) return Outcome::Running;
  if (holds == Outcome::Done) return action->Tick(tick);
  tick.Forget(*action);
  return Outcome::Failed;
}

Outcome RepeatNode::Tick(TreeTick& tick) const {
  const Outcome outcome = part->Tick(tick);
  if (tick.Stopped() || outcome == Outcome::Running) return Outcome::Running;
  int& done = tick.Progress(*this).at;
  if (outcome == Outcome::Done && ++done != times) return Outcome::Running;
  return done = 0, Outcome::Done;
}

Outcome NotNode::Tick(TreeTick& tick) const {
  const Outcome outcome = part->Tick(tick);
  if (outcome == Outcome::Running) return outcome;
  return outcome == Outcome::Done ? Outcome::Failed : Outcome::Done;
}

// ---- what a text says

Value TreeTerm::Get(const TreeTick& tick) const {
  if (asked < 0) return constant;
  Value value = property.Get(tick.Asked(asked));
  if (!place) return value;
  glm::vec3 position;
  if (!TypeOf<glm::vec3>().set(&position, value)) throw EmptyReference(text + ": there is none");
  return position;
}

Value TreeTerm::Example() const {
  if (place) return glm::vec3(0);
  return asked < 0 ? constant : engine::Example(*property.Reads());
}

Outcome TextNode::Tick(TreeTick& tick) const {
  try {
    return Do(tick);
  } catch (...) {
    ReportException(place);
  }
  return Outcome::Failed;
}

Outcome CallNode::Do(TreeTick& tick) const {
  for (size_t i = 0; i < terms.size(); ++i)
    if (terms[i].asked >= 0) arguments[i] = terms[i].Get(tick);
  Value answer = true;
  operation->run(*operation, tick.Asked(asked), arguments.data(), &answer);
  const bool* truth = std::get_if<bool>(&answer);
  return !truth || *truth ? Outcome::Done : Outcome::Failed;
}

Outcome TestNode::Do(TreeTick& tick) const {
  const Value value = left.Get(tick);
  const bool holds = relation == Relation::None ? Holds(value) : Holds(value, relation, right.Get(tick));
  return holds ? Outcome::Done : Outcome::Failed;
}

Outcome SetNode::Do(TreeTick& tick) const {
  property.Set(tick.Asked(asked), value.Get(tick));
  return Outcome::Done;
}

Outcome CountDownNode::Do(TreeTick& tick) const {
  Component& on = tick.Asked(asked);
  float left = 0;
  TypeOf<float>().set(&left, property.Get(on));
  property.Set(on, std::max(0.f, left - Time::delta));
  return Outcome::Done;
}

Outcome WaitNode::Do(TreeTick& tick) const {
  auto& [waits, left] = tick.Progress(*this);
  if (!waits) {
    waits = true;
    TypeOf<float>().set(&left, seconds.Get(tick));
  } else {
    left -= Time::delta;
  }
  if (left > Time::kSlack) return Outcome::Running;
  return waits = false, Outcome::Done;
}

Outcome AnimatorNode::Do(TreeTick& tick) const {
  double number = 0;
  TypeOf<double>().set(&number, value.Get(tick));
  static_cast<Animator&>(tick.Asked(asked)).Set(parameter, number);
  return Outcome::Done;
}

}  // namespace engine
