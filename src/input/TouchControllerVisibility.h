#pragma once
#include "engine/scene/Component.h"

// Shows and hides the touch controls. A machine without touch controls has no such component.
class TouchControllerVisibility : public engine::Component {
  COMPONENT(TouchControllerVisibility, engine::Component)
  static inline engine::Ref<TouchControllerVisibility> Instance;

  engine::Ref<engine::Object> flaskButton;  // authored

  static void FlaskButtonEnable(bool enable);  // called when the flasks change; does nothing without touch controls

 protected:
  void Wake() override { Instance = this; }
};
