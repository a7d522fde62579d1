#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Sequence.h"

// A panel that Escape fades in and out.
class GameMenu : public engine::Component {
  COMPONENT(GameMenu, engine::Component)
  float speed = 2;  // authored: alpha a second

 protected:
  void Tick() override;

 private:
  engine::Sequence Fade(bool in);
};

// The menu in a level before PauseWidget.
class InGameMenuWidget : public engine::Component {
  COMPONENT(InGameMenuWidget, engine::Component)
  engine::Ref<engine::Object> firstSelected;  // authored
  bool currentlyActive = false;

  void Show(bool b);
  void MainMenu();
  void Reset();  // kills the player
  void Configuration();
  void ChangeLanguage();

  // Shared with MapMenuWidget.
  static bool MayChange(bool opening);
  static void LeaveForMainMenu();
};
