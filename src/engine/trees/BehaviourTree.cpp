#include "engine/trees/BehaviourTree.h"

#include <algorithm>

#include "engine/scene/Frame.h"
#include "engine/trees/TreeNode.h"

namespace engine {
DESCRIBE(BehaviourTree, FIELDS(tree, starts) CALLS(StartTree, Pause, Resume, Stop))

// All owners that are switched on, in the order in which they were.
class Trees {
 public:
  static void Add(BehaviourTree& tree) { _on.push_back(&tree); }
  static void Remove(BehaviourTree& tree) { std::ranges::replace(_on, &tree, nullptr); }

  static void Tick() {
    std::erase(_on, nullptr);
    for (size_t i = 0, end = _on.size(); i < end; ++i) {
      BehaviourTree* owner = _on[i];
      if (!owner || !owner->Ticks()) continue;
      TreeTick tick(*owner);
      owner->_runs->top->Tick(tick);
    }
  }

 private:
  static inline std::vector<BehaviourTree*> _on;
};
static const TurnAt turn(Stage::Trees, &Trees::Tick);

void BehaviourTree::OnEnable() { Trees::Add(*this); }
void BehaviourTree::OnDisable() { Trees::Remove(*this); }
void BehaviourTree::Begin() {
  if (starts) StartTree();
}

void BehaviourTree::StartTree() {
  if (Paused()) return Resume();
  if (Running() || !tree || !FindAsked()) return;
  ++_run;
  _runs = tree;
  _progress.assign(tree->nodes, {});
  _state = State::Running;
}

void BehaviourTree::Pause() {
  if (Running()) _state = State::Paused;
}

void BehaviourTree::Resume() {
  if (Paused()) _state = State::Running;
}

void BehaviourTree::Stop() {
  ++_run;
  _state = State::Stopped;
}

// On the object itself, below it, or above it. What is switched off comes last, such as the splash of a wound, which
// has an animator of its own.
static Component* FindAround(const Object& object, const ClassInfo& type) {
  Component* found = nullptr;
  const auto look = [&](const Object& at) {
    for (const auto& component : at.Components())
      if (!component->Expired() && component->Class().Is(type)) return found = component.get(), true;
    return false;
  };
  if (object.Visit(Search::Active, look) || object.Visit(Search::All, look)) return found;
  for (const Object* above = object.Parent(); above; above = above->Parent())
    if (look(*above)) return found;
  return nullptr;
}

const ClassInfo* BehaviourTree::MissingClass() const {
  if (!tree) return nullptr;
  const auto missing = std::ranges::find_if(tree->asked, [&](auto* type) { return !FindAround(Host(), *type); });
  return missing == tree->asked.end() ? nullptr : *missing;
}

bool BehaviourTree::FindAsked() {
  _asked.clear();
  for (const ClassInfo* type : tree->asked) {
    _asked.push_back(FindAround(Host(), *type));
    if (!_asked.back())
      return Error("the tree \"" + tree->path + "\" finds no " + type->name + " around " + Host().name), false;
  }
  return true;
}

}  // namespace engine
