#pragma once
#include "engine/animation/Clips.h"
#include "engine/scene/Component.h"

namespace engine {

// Plays one clip once from its start, moving objects and calling operations on the way.
class Timeline : public Component {
  COMPONENT(Timeline, Component)
 public:
  // Authored.
  Ref<ClipSet> clips;
  std::string clip;
  bool playsAtOnce = false;  // whenever it is switched on

  void Play();  // anew if it plays
  void Stop();  // where it stands
  bool Playing() const { return _player.Playing(); }

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  friend class Animators;
  ClipPlayer _player;
};

}  // namespace engine
