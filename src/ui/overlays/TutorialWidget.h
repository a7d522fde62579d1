#pragma once
#include "engine/interface/Text.h"
#include "input/InputManager.h"
#include "ui/controls/ButtonReader.h"

// One tutorial page, shown over the game or in a menu. Its texts show the keys of the device in use. It only sets
// WantToExit; the code that showed it hides it.
class TutorialWidget : public engine::Component, public ButtonReader {
  COMPONENT(TutorialWidget, engine::Component)
  struct LocalizationText {
    RECORD(LocalizationText)
    engine::Ref<engine::Text> mesh;
    std::string text;  // a term
  };

  // Authored.
  engine::Ref<engine::Group> rootCanvas;
  engine::Ref<engine::Object> buttonBackMenu, buttonNavLeft, buttonNavRight, buttonNavLeftTouch, buttonNavRightTouch;
  engine::Ref<engine::Text> counter;
  engine::Ref<engine::Object> buttonBackInGame;
  float alphaMenu = 1, alphaInGame = 0.8f;
  std::vector<LocalizationText> texts;

  bool WantToExit = false;  // the player has pressed back
  bool InMenu = false, IsSwowing = false;

  void ShowInMenu(int current, int total) { Show(true, current, total, false); }
  void ShowInGame() { Show(false, 0, 0, true); }
  void Hide();
  bool TakesButtons() const override { return !InMenu && Host().Active(); }  // also while it fades

 protected:
  void Tick() override;

 private:
  void Show(bool inMenu, int current, int total, bool catchInput);
  void ShowControls(bool ofMenu, bool ofGame);
  bool NoticeDevice();  // true if the device has changed
  void OfferToClose();
  void Redraw();

  float _untilOffered = 0;  // seconds until the submit button closes a page over the game
  JoystickType currentJoystick = JoystickType::None;
  engine::ControllerKind currentController = engine::ControllerKind::Keyboard;
};

// Sits on a child of the page and forwards its on-screen buttons to the TutorialWidget.
class TutorialWidgetRoot : public engine::Component {
  COMPONENT(TutorialWidgetRoot, engine::Component)
  void HideWidget() { _widget->Hide(); }

  // For a page in the options.
  void GoBack();
  void Previous();
  void Next();

 protected:
  void Wake() override { _widget = Host().Parent()->Get<TutorialWidget>(); }

 private:
  engine::Ref<TutorialWidget> _widget;
};
