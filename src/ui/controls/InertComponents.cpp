// Components that a template may carry and that do nothing. No code refers to them, so they need no header.
#include "engine/scene/Component.h"

class ConfigurationWidget : public engine::Component {
  COMPONENT(ConfigurationWidget, engine::Component)
};
class EventInputSwitcher : public engine::Component {
  COMPONENT(EventInputSwitcher, engine::Component)
};
class KeyDisplayer : public engine::Component {
  COMPONENT(KeyDisplayer, engine::Component)
};
class PixelPivot : public engine::Component {
  COMPONENT(PixelPivot, engine::Component)
};
class RestartButton : public engine::Component {
  COMPONENT(RestartButton, engine::Component)
};
class ScreenResizer : public engine::Component {
  COMPONENT(ScreenResizer, engine::Component)
};
class TouchJoystickMenu : public engine::Component {
  COMPONENT(TouchJoystickMenu, engine::Component)
};
class VirtualCanvasScaler : public engine::Component {
  COMPONENT(VirtualCanvasScaler, engine::Component)
};
class UIButtonsFX : public engine::Component {
  COMPONENT(UIButtonsFX, engine::Component)
  void PlayUIButtonClick() {}
  void PlayUIButtonNavigation() {}
};

DESCRIBE(ConfigurationWidget)
DESCRIBE(EventInputSwitcher)
DESCRIBE(KeyDisplayer)
DESCRIBE(PixelPivot)
DESCRIBE(RestartButton)
DESCRIBE(ScreenResizer)
DESCRIBE(TouchJoystickMenu)
DESCRIBE(VirtualCanvasScaler)
DESCRIBE(UIButtonsFX, CALLS(PlayUIButtonClick, PlayUIButtonNavigation))
