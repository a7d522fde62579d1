#pragma once
#include "engine/animation/Animator.h"
#include "engine/content/Scenes.h"
#include "engine/stores/Store.h"

// The screen that asks for any key. Behind it the sound banks are loaded, the store is asked to sign the player in, the
// game systems are made, and the menu's scene is loaded.
class Landing : public engine::Component {
  COMPONENT(Landing, engine::Component)
  enum class MenuState { FADEIN, PRESS, FADEOUT, NOTHING };

  // Authored.
  bool preInitCore = false;
  float waitToPress = 1;                 // seconds before a key counts
  float waitToFadeout = 1;               // seconds from the key to the menu's scene
  engine::Ref<engine::Object> mainMenu;  // the prompt
  engine::Ref<engine::Object> loadingIcon;
  std::string soundPressKey = "event:/Key Event/RelicCollected";
  engine::Ref<engine::Animator> landingAnimator;

  MenuState currentState = MenuState::NOTHING;
  static inline bool answeredByFinger = false;  // or by the mouse; whoever shows the touch controls asks for it

  void OnSignInResultAndroid(engine::StoreStatus signInStatus);
  void PreInitCore();
  void PreloadMainMenu();
  void SetMainMenu(bool status);  // shows the prompt, or else the loading icon

 protected:
  void Wake() override;
  void Begin() override { Start(StartServices()); }
  void Tick() override;

 private:
  static constexpr const char* ANIMATOR_FADEOUT = "FADEOUT";
  static constexpr const char* ANIMATOR_GONE = "GONE";

  engine::Sequence StartServices();
  void FadeOut();
  engine::Sequence HandOver();

  std::shared_ptr<engine::SceneLoad> preloadMenu;
  float timeWaiting = 0;  // seconds in the current state
  bool servicesReady = false;
};
