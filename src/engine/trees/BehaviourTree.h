#pragma once
#include <vector>

#include "engine/scene/Component.h"
#include "engine/trees/TreeFile.h"

namespace engine {

// How far an owner is in a node.
struct TreeProgress {
  int at = 0;
  float left = 0;
};

// Decides what its object does: runs a tree from content/trees, one tick in every frame. Switching it or its object off
// holds the tree, which later goes on where it stood.
class BehaviourTree : public Component {
  COMPONENT(BehaviourTree, Component)
 public:
  // Authored.
  Ref<TreeFile> tree;   // another one counts from the next start on
  bool starts = false;  // by itself; otherwise somebody calls StartTree

  // Each may be called from inside a node of the same tree: no other node runs then.
  void StartTree();  // from the top; a paused one goes on, a running one is left alone
  void Pause();
  void Resume();
  void Stop();
  bool Running() const { return _state == State::Running; }  // also while it is held
  bool Paused() const { return _state == State::Paused; }

 protected:
  void OnEnable() override;
  void Begin() override;
  void OnDisable() override;

 private:
  friend class TreeTick;
  friend class Trees;
  enum class State : uint8_t { Stopped, Running, Paused };
  bool Ticks() const { return Running() && Component::Running(); }
  bool FindAsked();

  State _state = State::Stopped;
  uint32_t _run = 0;    // counts starts and stops, so that a tick notices that its tree was stopped meanwhile
  Ref<TreeFile> _runs;  // the file of this run
  std::vector<Ref<Component>> _asked;   // for each class that the file names
  std::vector<TreeProgress> _progress;  // for each node
};

}  // namespace engine
