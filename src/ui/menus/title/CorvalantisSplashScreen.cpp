#include "core/Log.h"
#include "engine/content/Scenes.h"
#include "engine/video/VideoPlayer.h"

// Plays the opening clip with the VideoPlayer of its object, and then loads the next scene. Nothing skips the clip.
class CorvalantisSplashScreen : public engine::Component {
  COMPONENT(CorvalantisSplashScreen, engine::Component)
  std::string postSplashScene = "Landing";  // authored

 protected:
  void Wake() override {
    engine::VideoPlayer& video = *Get<engine::VideoPlayer>();
    video.OnEnded.Add(this, &CorvalantisSplashScreen::LoadNextScene);
    video.OnPrepared.Add(this, &CorvalantisSplashScreen::PlayClip);
    video.Prepare();
    if (video.IsPrepared()) return;
    Log::Error("The opening clip can't be played");
    LoadNextScene(video);
  }

 private:
  void PlayClip(engine::VideoPlayer& video) { video.Play(); }
  void LoadNextScene(engine::VideoPlayer&) { engine::Scenes::Load(postSplashScene); }
};

DESCRIBE(CorvalantisSplashScreen, FIELDS(postSplashScene))
