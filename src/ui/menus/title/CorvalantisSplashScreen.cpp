#include "core/Log.h"
#include "engine/content/Scenes.h"
#include "engine/video/VideoPlayer.h"

// Plays the opening clip with the VideoPlayer of its object, and then shows the next scene. Nothing skips the clip.
class CorvalantisSplashScreen : public engine::Component {
  COMPONENT(CorvalantisSplashScreen, engine::Component)
  std::string postSplashScene = "Landing";  // authored

 protected:
  void Wake() override {
    _next = engine::Scenes::Load(postSplashScene, engine::Scenes::Mode::Single, /*holdBack=*/true);
    engine::VideoPlayer& video = Need<engine::VideoPlayer>();
    video.OnEnded.Add(this, &CorvalantisSplashScreen::ShowNextScene);
    video.OnPrepared.Add(this, &CorvalantisSplashScreen::PlayClip);
    video.Prepare();
    if (video.IsPrepared()) return;
    Log::Error("The opening clip can't be played");
    ShowNextScene(video);
  }

 private:
  void PlayClip(engine::VideoPlayer& video) { video.Play(); }
  void ShowNextScene(engine::VideoPlayer&) { _next->Allow(); }

  std::shared_ptr<engine::SceneLoad> _next;  // loads while the clip plays
};

DESCRIBE(CorvalantisSplashScreen, FIELDS(postSplashScene))
