#pragma once
#include "engine/interface/Canvas.h"

// Base of the full screens that fade in, pause the game and block the player: the pause menu, the alms, the teleport
// list. Its object needs a Group. UIController closes those among its widgets on the back button.
class BasicUIBlockingWidget : public engine::Component {
  COMPONENT(BasicUIBlockingWidget, engine::Component)
  static constexpr const char* BlockerName = "UIBLOCKING";

  float alphaDurantion = 0.4f;  // authored; seconds of each fade

  bool IsFading = false;  // showing and hiding are refused meanwhile

  void InitializeWidget();  // called once by its owner; leaves it hidden
  // With checkInput it is refused while the player is blocked, with checkMainFade while the screen fade runs.
  void FadeShow(bool checkInput, bool pauseGame = true, bool checkMainFade = true);
  void FadeHide();
  void Hide();  // at once
  engine::Group* GetCanvas() const { return &Need<engine::Group>(); }

  virtual bool GoBack() { return false; }              // true: it went back to an outer page and stays open
  virtual bool AutomaticBack() const { return true; }  // the back button may close it
  virtual bool IsActive() const { return Host().ActiveSelf(); }

 protected:
  virtual void OnWidgetInitialize() {}
  virtual void OnWidgetShow() {}  // when the fade in starts
  virtual void OnWidgetHide() {}  // when the fade out has ended
  virtual void Activate() { Host().SetActive(true); }
  virtual void Deactivate() { Host().SetActive(false); }

  bool PauseGame = true;  // the current show paused the game

 private:
  bool MayShow(bool checkInput, bool checkMainFade) const;
  void Resume();
  void EndFadeShow() { IsFading = false; }
  void EndFadeHide();
};
