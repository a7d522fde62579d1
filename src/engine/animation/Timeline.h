#pragma once
#include "engine/animation/Animated.h"
#include "engine/animation/ClipPlayer.h"

namespace engine {

// Plays one clip from its start, once unless it loops, moving objects and calling operations on the way.
class Timeline : public Animated {
  COMPONENT(Timeline, Animated)
  // Authored.
  Ref<ClipSet> clips;
  std::string clip;
  bool playsAtOnce = false;  // plays whenever it is enabled

  void Play();                       // restarts it if it is playing
  void Stop() { _playing = false; }  // leaves everything as it is
  bool Playing() const { return _playing; }

 protected:
  void OnEnable() override;
  void OnDisable() override;
  void Advance() override;

 private:
  ClipPlayer _player;
  int _plays = 0;
  bool _playing = false;
};

}  // namespace engine
