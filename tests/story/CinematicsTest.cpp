/*
 * Plays cutscenes in the running game and checks what they take over and give back: input,
 * picture, sound, the gameplay display, the level's colour effect and the camera. The fixture
 * writes each event of the cinematics as a word into one string, so a single comparison proves
 * which events came, how often and in what order. The tests start a cutscene, let frames run and
 * then compare that string with the state of the managers.
 */
#include "PresentationTest.h"
#include "audio/AmbientMusicSettings.h"
#include "audio/FMODAudioManager.h"
#include "camera/CameraManager.h"
#include "camera/CameraNumericBoundaries.h"
#include "core/LogicManager.h"
#include "input/InputManager.h"
#include "player/Zerizazu.h"
#include "screen/ScreenMaterialEffectsManager.h"
#include "story/Cinematics.h"
#include "story/CutsceneData.h"
#include "ui/UIController.h"
#include "ui/UIManager.h"
#include "ui/hud/GameplayWidget.h"
#include "ui/overlays/SubtitleWidget.h"

namespace {

class CinematicsTest : public PresentationTest {
 protected:
  CinematicsTest() {
    Core::Cinematics->CinematicStarted.Add(&_listener, [this] { heard += "asked "; });
    Core::Cinematics->VideoStarted.Add(&_listener, [this](const CutsceneData&) { heard += "begun "; });
    Core::Cinematics->CinematicEnded.Add(&_listener, [this](bool cancelled) { heard += cancelled ? "cut " : "over "; });
  }
  // A test may end with a key still down, which would otherwise reach the next one.
  ~CinematicsTest() override { engine::Input::ReleaseAll(); }
  static const SubtitleWidget& Screen() { return *UIController::instance->subtitleWidget; }
  static void Play(const char* name, float fades) {
    Core::Cinematics->StartCutscene(*engine::Assets::Get<CutsceneData>(name), true, fades, fades, true);
  }
  std::string heard;

 private:
  engine::Referable _listener;
};

TEST_F(CinematicsTest, PicturesAreShownAndTold) {
  Play("Cutscenes/Test", 0.2f);
  // With a fade the start is announced at once, while the video has yet to begin.
  EXPECT_EQ(heard, "asked ");
  EXPECT_TRUE(Core::Input->HasBlocker("CINEMATIC"));
  ASSERT_TRUE(RunUntil([&] { return Core::Cinematics->Running(); }, 1));
  RunSeconds(0.5f);
  EXPECT_TRUE(Screen().videoRaw->Enabled());
  EXPECT_EQ(Screen().dialogLine->text, "Once.");
  EXPECT_EQ(Screen().canvasText->alpha, 1);
  const auto& display = *Core::UI->GameplayUI->Get<engine::Group>();
  EXPECT_EQ(display.alpha, 0);
  // Together with the half second before, this outlasts the pictures and the fade that follows
  // them.
  RunSeconds(2.2f);
  EXPECT_EQ(display.alpha, 1);
  EXPECT_EQ(heard, "asked begun over ");
  EXPECT_FALSE(Screen().videoRaw->Enabled());
  EXPECT_EQ(Screen().canvasText->alpha, 0);
  EXPECT_FALSE(Core::Input->InputBlocked());
  // The sound comes back more slowly than the picture, so it gets its own wait.
  RunSeconds(1.5f);
  EXPECT_EQ(Core::Audio->Ambient->Volume(), 1);
}

TEST_F(CinematicsTest, ALongPressBreaksItOff) {
  Play("Cutscenes/Test", 0);
  RunSeconds(0.2f);
  engine::Input::PressKey("Escape");
  // The key stays down all this time, because a short press isn't what is tested here.
  RunSeconds(1.1f);
  // Without a fade the video begins inside the call that starts it, so "begun" comes before
  // "asked".
  EXPECT_EQ(heard, "begun asked cut ");
  EXPECT_FALSE(Core::Input->InputBlocked());
}

TEST_F(CinematicsTest, EachKindEndsOnceAndGivesAllBackWheneverItIsStopped) {
  ScreenMaterialEffectsManager& colours = *CameraManager::Instance->ScreenEffectsManager;
  // The camera wears this material only while the level's effect is on, so its absence shows that
  // the cutscene has set the effect aside.
  const auto wearsLevelsColours = [&] {
    return std::ranges::count(CameraManager::Instance->GameCamera->effects, colours.backlitMat) > 0;
  };
  colours.SetEffect(SCREEN_EFFECTS::BACKLIT);
  for (const char* name : {"Cutscenes/Test", "Cutscenes/CTS06-Chains", "Cutscenes/CTS06-Lantern"})
    for (const float fades : {0.f, 0.2f})
      for (const int frames : {0, 1, 65, 115, -1}) {  // -1: it runs out
        SCOPED_TRACE(std::string(name) + " " + std::to_string(fades) + " " + std::to_string(frames));
        Play(name, fades);
        ASSERT_TRUE(RunUntil([] { return Core::Cinematics->Running(); }, 1));
        // Drops "asked" and "begun", whose order depends on the fade, and leaves room for the
        // ending alone.
        heard.clear();
        EXPECT_FALSE(wearsLevelsColours());
        if (frames >= 0) {
          RunFrames(frames);
          Core::Cinematics->EndCutscene(true);
          // The second call must change nothing: one "cut " and no "over " may be heard.
          Core::Cinematics->EndCutscene(false);
        }
        // Long enough for a cutscene that runs out by itself. Waiting for the input also keeps one
        // round from reaching into the next.
        ASSERT_TRUE(RunUntil([] { return !Core::Input->InputBlocked(); }, 15));
        RunFrames(2);
        EXPECT_EQ(heard, frames < 0 ? "over " : "cut ");
        EXPECT_FALSE(Screen().videoRaw->Enabled());
        EXPECT_TRUE(wearsLevelsColours());
      }
  colours.SetDefault();
  RunSeconds(1.6f);  // each began while the sound was still coming back
  EXPECT_EQ(Core::Audio->Ambient->Volume(), 1);
}

TEST_F(CinematicsTest, OneWithoutPicturesHoldsNobody) {
  Play("Cutscenes/Lost", 0);
  RunSeconds(0.1f);
  // It is cut off inside the starting call, before the start is announced, and "begun" is never
  // heard.
  EXPECT_EQ(heard, "cut asked ");
  EXPECT_FALSE(Core::Input->InputBlocked());
}

TEST_F(CinematicsTest, AFreeCameraComesBack) {
  Enter(kRoom);
  RunSeconds(1.5f);
  const glm::vec3 before = CameraManager::Instance->Position();
  Core::Cinematics->SetFreeCamera(true);
  Core::Cinematics->SetFreeCameraPosition({150, 20, 0});
  Zerizazu& player = *Core::Logic->Zerizazu;
  const glm::vec3 place = player.Position();
  // Entering this trigger would normally bring new limits for the camera, which a free camera must
  // not obey.
  player.Teleport(engine::Scene::FindAny<CameraBoundariesTrigger>()->Position());
  RunSeconds(0.5f);
  EXPECT_EQ(glm::vec2(CameraManager::Instance->Position()), glm::vec2(150, 20)) << "whatever limits he enters";
  // He goes back before the camera is released, so that it has the same place to return to as
  // before.
  player.Teleport(place);
  RunSeconds(0.1f);
  Core::Cinematics->SetFreeCamera(false);
  EXPECT_EQ(CameraManager::Instance->Position(), before);
}

}  // namespace
