#pragma once
#include <vector>

#include "engine/scene/Component.h"
#include "engine/trees/TreeFile.h"

namespace engine {

// One BehaviourTree's progress in one node: the index of the running part, or the seconds left.
struct TreeProgress {
  int at = 0;
  float left = 0;
};

// Runs a behaviour tree from content/trees, one tick a frame. While it or its object is switched off the tree is
// suspended, and later resumes where it stood.
class BehaviourTree : public Component {
  COMPONENT(BehaviourTree, Component)
  // Authored.
  Ref<TreeFile> tree;   // a change takes effect at the next start
  bool starts = false;  // true: it starts without a call of StartTree

  // Each may be called from inside a node of the same tree: no other node runs then.
  void StartTree();  // also resumes a paused one; does nothing while it runs
  void Pause();
  void Resume();
  void Stop();
  bool Running() const { return _state == State::Running; }  // also while it is suspended
  bool Paused() const { return _state == State::Paused; }
  const ClassInfo* MissingClass() const;  // one of the file's "for" that no component around this object has

 protected:
  void OnEnable() override;
  void Begin() override;
  void OnDisable() override;

 private:
  friend class TreeTick;
  friend class Trees;
  enum class State : uint8_t { Stopped, Running, Paused };
  bool Ticks() const { return Running() && Component::Running(); }
  bool FindReceivers();

  State _state = State::Stopped;
  uint32_t _run = 0;           // counts starts and stops, so that a tick notices that its tree was stopped meanwhile
  Ref<TreeFile> _runningTree;  // the file of this run
  std::vector<Ref<Component>> _receivers;  // the component of each class in the file's "for"
  std::vector<TreeProgress> _progress;     // for each node
};

}  // namespace engine
