#pragma once
#include "engine/base/Event.h"
#include "engine/picture/RenderTexture.h"
#include "engine/picture/Sprite.h"
#include "engine/scene/Object.h"
#include "engine/sound/Sound.h"

namespace engine {

// A video: the pictures of one folder, in name order. A file of content/data:
//   {"VideoClip": {"pictures": "videos/opening", "rate": 12}}
class VideoClip : public DataAsset {
  DESCRIBED(VideoClip, DataAsset)
  std::string pictures;
  float rate = 12;  // pictures a second
};

// Plays a video into a texture, in real time. It stays on the last picture.
class VideoPlayer : public Component {
  COMPONENT(VideoPlayer, Component)
  Ref<VideoClip> clip;
  Ref<RenderTexture> target;
  float speed = 1;
  std::string sound;  // a sound event that starts with the video

  Event<VideoPlayer&> OnPrepared, OnStarted, OnEnded;

  void Prepare();  // OnPrepared follows in a later frame; a clip without pictures is reported instead
  void Play();     // calls Prepare if needed
  void Stop();
  bool IsPrepared() const { return !_pictures.empty(); }
  bool IsPlaying() const { return _playing; }
  double Seconds() const { return _seconds; }

 protected:
  void Tick() override;
  void OnDisable() override { Stop(); }

 private:
  void Show(size_t picture);

  std::vector<Sprite*> _pictures;
  EventInstance _sound;
  double _seconds = 0;
  size_t _shown = 0;  // counted from 1
  bool _preparing = false, _playing = false;
};

}  // namespace engine
