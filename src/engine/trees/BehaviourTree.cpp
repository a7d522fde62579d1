/*
 * Runs behaviour trees on their objects: once a frame, in the Trees stage, the enabled components
 * that are due get a tick from the top node of their tree. StartTree must first find a component
 * for each receiver class and clear the progress of the nodes.
 */
#include "engine/trees/BehaviourTree.h"

#include <algorithm>

#include "engine/scene/Frame.h"
#include "engine/trees/TreeNode.h"

namespace engine {
DESCRIBE(BehaviourTree, FIELDS(tree, starts) CALLS(StartTree, Pause, Resume, Stop))

// All enabled trees, in the order in which they were enabled.
class Trees {
 public:
  static void Add(BehaviourTree& tree) { _on.push_back(&tree); }
  // Leaves a gap rather than erasing, since a tree may be disabled during Tick, where shifting the
  // list would skip a neighbour. The next Tick closes the gaps.
  static void Remove(BehaviourTree& tree) { std::ranges::replace(_on, &tree, nullptr); }

  static void Tick() {
    std::erase(_on, nullptr);
    // The end is fixed beforehand, so trees enabled meanwhile wait a frame. An index stays good
    // when Add makes the vector move.
    for (size_t i = 0, end = _on.size(); i < end; ++i) {
      BehaviourTree* owner = _on[i];
      if (!owner || !owner->Ticks()) continue;
      TreeTick tick(*owner);
      owner->_runningTree->top->Tick(tick);
    }
  }

 private:
  static inline std::vector<BehaviourTree*> _on;
};
static const StageCallback update(Stage::Trees, &Trees::Tick);

void BehaviourTree::OnEnable() { Trees::Add(*this); }
void BehaviourTree::OnDisable() { Trees::Remove(*this); }
void BehaviourTree::Begin() {
  if (starts) StartTree();
}

void BehaviourTree::StartTree() {
  // A paused tree goes on with its progress; to begin anew, call Stop first.
  if (Paused()) return Resume();
  if (Running() || !tree || !FindReceivers()) return;
  ++_run;
  // Ticks use this one, so a change of tree takes effect at the next start.
  _runningTree = tree;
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

// Looks on the object, below it, then above it. Active objects come first: a switched-off one, such as the splash of a
// wound, may have an animator, too.
static Component* FindAround(const Object& object, const ClassInfo& type) {
  Component* found = nullptr;
  const auto look = [&](const Object& at) {
    for (const auto& component : at.Components())
      if (!component->Expired() && component->Class().Is(type)) {
        found = component.get();
        return true;
      }
    return false;
  };
  if (object.Visit(Search::Active, look) || object.Visit(Search::All, look)) return found;
  // Above the object, only the parents themselves are searched, not their other children.
  for (const Object* above = object.Parent(); above; above = above->Parent())
    if (look(*above)) return found;
  return nullptr;
}

const ClassInfo* BehaviourTree::MissingClass() const {
  if (!tree) return nullptr;
  const auto missing = std::ranges::find_if(tree->receivers, [&](auto* type) { return !FindAround(Host(), *type); });
  return missing == tree->receivers.end() ? nullptr : *missing;
}

bool BehaviourTree::FindReceivers() {
  _receivers.clear();
  for (const ClassInfo* type : tree->receivers) {
    // Kept in the order of tree->receivers, so both lists share their indices.
    _receivers.push_back(FindAround(Host(), *type));
    if (!_receivers.back()) {
      Error("the tree \"" + tree->path + "\" finds no " + type->name + " around " + Host().name);
      return false;
    }
  }
  return true;
}

}  // namespace engine
