#pragma once
#include "engine/scene/Component.h"

// Shows and hides what is drawn on the screen for fingers. A machine without touch controls has none.
class TouchControllerVisibility : public engine::Component {
  COMPONENT(TouchControllerVisibility, engine::Component)
  static inline engine::Ref<TouchControllerVisibility> Instance;

  engine::Ref<engine::Object> flaskButton;  // authored

  static void FlaskButtonEnable(bool enable);  // whoever fills the flasks says so; nothing without touch controls

 protected:
  void Wake() override { Instance = this; }
};
