/*
 * Runs two tracks that meet in servicesReady. StartServices begins loading the menu's scene and
 * asks for the sign-in, whose callback goes on to PreInitCore; meanwhile Tick steps through the
 * states and can't leave FADEIN before that. An answered prompt starts the fade out, and HandOver
 * then lets the loaded scene appear.
 */
#include "ui/menus/title/Landing.h"

#include "audio/FMODAudioManager.h"
#include "core/Core.h"
#include "core/Log.h"
#include "engine/input/Input.h"
#include "engine/picture/Window.h"
#include "engine/scene/Time.h"
#include "engine/sound/Sounds.h"
#include "levels/LevelManager.h"
#include "persistence/cloud/CloudMobileSaveManager.h"
#include "ui/menus/OptionsWidget.h"

DESCRIBE(Landing,
         FIELDS(preInitCore, waitToPress, waitToFadeout, mainMenu, loadingIcon, soundPressKey, landingAnimator))

void Landing::Wake() {
  currentState = MenuState::FADEIN;
  timeWaiting = 0;
  SetMainMenu(false);
  // The banks come first, since UseStoredBasics needs them.
  FMODAudioManager::LoadBanks();
  OptionsWidget::UseStoredBasics();
  engine::Window::OnResized.Add(this, [] { OptionsWidget::UseStoredBasics(); });  // the scaling depends on the size
}

void Landing::SetMainMenu(bool status) {
  mainMenu->SetActive(status);
  loadingIcon->SetActive(!status);
}

engine::Sequence Landing::StartServices() {
  co_await engine::NextFrame();
  // Comes before the sign-in, because its callback opens the way to HandOver, which uses
  // preloadMenu.
  PreloadMainMenu();
  CloudMobileSaveManager::Instance().Initialize();
  Log::Debug("[Landing] google auth");
  engine::Store::Current().SignIn({this, &Landing::OnSignInResultAndroid});
}

void Landing::PreloadMainMenu() {
  preloadMenu = engine::Scenes::Load("MainMenu_MAIN", engine::Scenes::Mode::Single, /*holdBack=*/true);
}

// A failed sign-in only skips the cloud's network part; PreInitCore runs either way, so the player
// still gets the prompt.
void Landing::OnSignInResultAndroid(engine::StoreStatus signInStatus) {
  const bool signedIn = signInStatus == engine::StoreStatus::Success;
  Log::Raw("[CloudMobileSaveManager] OnSignInAndroidResult " + std::string(signedIn ? "success" : "no success") +
           " signInStatus=" + std::string(engine::NameOf(signInStatus)));
  if (CloudMobileSaveManager& cloud = CloudMobileSaveManager::Instance(); signedIn) {
    cloud.InitializeWithNetwork();
    Log::Raw("[CloudMobileSaveManager] OnSignInAndroidResult after Initialize downloadReady=" +
             std::string(cloud.downloadReady ? "True" : "False"));
  }
  PreInitCore();
}

void Landing::PreInitCore() {
  servicesReady = true;
  if (preInitCore && !Core::preinit) {
    Core::Instance()->PreInit();
    engine::Time::scale = 1;
  }
  SetMainMenu(true);
}

// A key, mouse button or touch counts while it is held; a pad's button only in the frame of its press.
static bool PromptAnswered() {
  using engine::Input;
  return Input::Keyboard().AnyHeld() || Input::Mouse().AnyHeld() || !Input::Touches().empty() || Input::AnyWentDown();
}

void Landing::Tick() {
  timeWaiting += engine::Time::delta;
  switch (currentState) {
    case MenuState::FADEIN:
      // The later of the two decides: with waitToPress at 1, services ready after 0.4 seconds give
      // the prompt at 1 second, and services ready after 3 seconds give it at 3.
      if (timeWaiting >= waitToPress && servicesReady) currentState = MenuState::PRESS;
      break;
    case MenuState::PRESS:
      if (!PromptAnswered()) break;
      // Must be noted now, as the finger or mouse button may be up again by the next frame.
      answeredByFinger = engine::Input::Mouse().AnyHeld() || !engine::Input::Touches().empty();
      FadeOut();
      break;
    case MenuState::FADEOUT:
      if (timeWaiting <= waitToFadeout) break;
      // Set before the start, so that HandOver is started just once.
      currentState = MenuState::NOTHING;
      Start(HandOver());
      break;
    case MenuState::NOTHING:
      break;
  }
}

// The menu lies before the same hill, so this picture stays until the menu has appeared behind it.
engine::Sequence Landing::HandOver() {
  constexpr float kSecondsOfGone = 0.8f;
  // The menu's scene is loaded in Single mode, so without this the object, and this sequence with
  // it, would go when the scene changes.
  Host().Keep();
  preloadMenu->Allow();
  while (!Core::LevelManager || !Core::LevelManager->currentLevel || Core::LevelManager->InsideChangeLevel)
    co_await engine::NextFrame();
  landingAnimator->SetTrigger(ANIMATOR_GONE);
  co_await engine::Seconds(kSecondsOfGone);
  Host().Destroy();
}

void Landing::FadeOut() {
  landingAnimator->SetTrigger(ANIMATOR_FADEOUT);
  engine::EventInstance sound = engine::Sounds::Create(soundPressKey);  // the audio manager may not exist yet
  sound.start();
  // FMOD frees a released instance only after it has stopped, so the sound still plays to its end.
  sound.release();
  // From here on the time counts towards waitToFadeout.
  timeWaiting = 0;
  currentState = MenuState::FADEOUT;
}
