#pragma once
#include "engine/interface/Canvas.h"
#include "ui/UIController.h"

// A few large words over the whole screen, such as those after a boss. The menu buttons do nothing while it is shown.
class FullMessageWidget : public engine::Component {
  COMPONENT(FullMessageWidget, engine::Component)
  std::map<UIController::FullMensages, engine::Ref<engine::Object>> fullMessagesConfig;  // authored

  // Replaces the message that is shown. With a negative fadeOutTime it stays until Hide.
  engine::SequenceHandle Show(UIController::FullMensages message, float totalTime, float fadeInTime, float fadeOutTime);
  void Hide();

 private:
  engine::Sequence Run(float totalTime, float fadeInTime, float fadeOutTime);
  engine::Group& fullMessageCanvas() const { return *Get<engine::Group>(); }
};
