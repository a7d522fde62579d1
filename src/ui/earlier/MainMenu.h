// The screens of this folder came before those that the game has now. Nothing opens them but the scene
// "earlier-screens", which the tests load.
#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Sequence.h"

// The title menu before NewMainMenu. Its animator shows the page of each state.
class MainMenu : public engine::Component {
  COMPONENT(MainMenu, engine::Component)
  enum class MenuState { IDLE, DISCLAIMER, DISCLAIMER_TEXT, FADEOUT };

  // Authored.
  engine::Ref<engine::Object> importMenu, successMenu;
  float disclaimerWait = 5;  // seconds before a key passes the disclaimer
  float fadingWait = 0.5f;   // seconds from that key to the fade

  static inline engine::Ref<MainMenu> instance;
  MenuState currentState = MenuState::IDLE;

  void SetState(MenuState state);
  void InternalPlay() { Start(LoadSequence()); }
  void OnImportFinished();

  // ---- the buttons; they act only in the state IDLE
  void Play() { BeginGame("Play pressed, starting the game..."); }
  void Continue() { BeginGame("Continue pressed, starting the game..."); }
  void OpenImportMenu();
  void CloseImportMenu() { ReturnFrom(*importMenu); }
  void ExitSucessMenu() { ReturnFrom(*successMenu); }
  void ChangeLanguage();
  void ExitGame();

 protected:
  void Wake() override;
  void Begin() override;
  void Tick() override;

 private:
  static constexpr const char* ANIMATOR_STATE = "STATE";

  bool Idle() const { return currentState == MenuState::IDLE; }
  void BeginGame(const char* trace);
  void ReturnFrom(engine::Object& panel);
  engine::Sequence LoadSequence();

  float timeWaiting = 0;
  bool _loading = false;
};

// Return, or the pad's lowest button, closes the import panel.
class ImportGamepadClose : public engine::Component {
  COMPONENT(ImportGamepadClose, engine::Component)
  engine::Ref<MainMenu> menu;

 protected:
  void Tick() override;
};

// The same for the panel that tells of its success.
class ImportSuccess : public engine::Component {
  COMPONENT(ImportSuccess, engine::Component)
  engine::Ref<MainMenu> menu;

 protected:
  void Tick() override;
};
