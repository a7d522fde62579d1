#pragma once
#include <vector>

#include "engine/scene/Component.h"
#include "engine/trees/TreeFile.h"

namespace engine {

// Decides what its object does: runs a tree from content/trees, one tick in every frame. Switching it or its object off
// holds the tree, which later goes on where it stood.
class BehaviourTree : public Component {
  COMPONENT(BehaviourTree, Component)
 public:
  // Authored.
  Ref<TreeFile> tree;
  bool starts = false;  // by itself; otherwise somebody calls StartTree

  // Each may be called from inside a node of the same tree.
  void StartTree();  // from the top; a paused one goes on, a running one is left alone
  void Pause();
  void Resume();
  void Stop();
  bool Running() const { return _state == State::Running; }  // also while it is held
  bool Paused() const { return _state == State::Paused; }

 protected:
  void Begin() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  friend class TreeRun;
  enum class State : uint8_t { Stopped, Running, Paused };
  static void TickAll();

  State _state = State::Stopped;
  uint32_t _run = 0;  // counts starts and stops, so that a tick notices that its tree was stopped meanwhile
  std::vector<Ref<Component>> _asked;         // for each class that the file names
  std::vector<TreeFile::Progress> _progress;  // for each node
};

}  // namespace engine
