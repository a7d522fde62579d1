#pragma once
#include "engine/interface/Canvas.h"
#include "ui/UIController.h"
#include "ui/controls/ButtonReader.h"

// A few large words over the whole screen, such as those after a boss. The menu buttons do nothing meanwhile.
class FullMessageWidget : public engine::Component, public ButtonReader {
  COMPONENT(FullMessageWidget, engine::Component)
  std::map<UIController::FullMensages, engine::Ref<engine::Object>> fullMessagesConfig;  // authored

  // Replaces the message that is shown. With a negative fadeOutTime it stays until Hide.
  engine::SequenceHandle Show(UIController::FullMensages message, float totalTime, float fadeInTime, float fadeOutTime);
  void Hide();
  // Not behind a menu: the message waits for game time, which the menu has stopped, so neither could be closed.
  bool TakesButtons() const override { return Host().Active() && !UIController::instance->IsShowingScreen(); }

 private:
  engine::Sequence Run(float totalTime, float fadeInTime, float fadeOutTime);
  engine::Group& fullMessageCanvas() const { return Need<engine::Group>(); }
};
