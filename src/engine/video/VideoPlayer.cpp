/*
 * Shows the sprites of a clip one after another in a texture, along with a sound. Prepare collects
 * the sprites, Play sets the clock to 0, and Tick does the rest: it raises the events, starts the
 * sound with the first picture and picks later ones by the time passed.
 */
#include "engine/video/VideoPlayer.h"

#include "engine/picture/Painter.h"
#include "engine/scene/Time.h"
#include "engine/sound/Sounds.h"

namespace engine {
DESCRIBE(VideoClip, FIELDS(pictures, rate))
DESCRIBE(VideoPlayer, FIELDS(clip, target, speed, sound) CALLS(Prepare, Play, Stop))

void VideoPlayer::Prepare() {
  Stop();
  _pictures = clip ? Assets::All<Sprite>(clip->pictures) : std::vector<Sprite*>();
  if (_pictures.empty()) return Error("the video " + (clip ? clip->path : "of " + Host().name) + " has no pictures");
  _preparing = true;
}

void VideoPlayer::Play() {
  if (!IsPrepared()) Prepare();
  _playing = IsPrepared();
  _seconds = 0;
}

void VideoPlayer::Stop() {
  _playing = _preparing = false;
  _shown = 0;
  _sound.stop(STOP_MODE::ALLOWFADEOUT);
  _sound.release();
  _sound.Clear();
}

void VideoPlayer::Tick() {
  // The flag is cleared before the event, so a handler may call Prepare again; if it calls Play,
  // the video starts in this same Tick.
  if (std::exchange(_preparing, false)) OnPrepared(*this);
  if (!_playing) return;
  if (!_shown) {
    _sound = Sounds::Create(sound);
    _sound.start();
    Show(0);
    return OnStarted(*this);
  }
  _seconds += Time::unscaledDelta * speed;
  // At a rate of 12, 0.5 seconds give picture 6.
  const auto picture = size_t(_seconds * clip->rate + Time::kSlack);
  if (picture < _pictures.size()) return Show(picture);
  _playing = false;
  OnEnded(*this);
}

void VideoPlayer::Show(size_t picture) {
  _shown = picture + 1;
  if (!target) return;
  Painter::Begin(target, Rect{{0, 0}, {1, 1}}, Colour::Black());
  Painter::Quad(_pictures[picture]->Region(), Rect{{0, 0}, {1, 1}});
  Painter::End();
}

}  // namespace engine
