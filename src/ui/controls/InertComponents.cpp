// Components that a template may carry and that do nothing. No code refers to them, so they need no header.
// Unused so far.
#include "engine/scene/Component.h"

SUBCLASS(ConfigurationWidget, engine::Component)
SUBCLASS(EventInputSwitcher, engine::Component)
SUBCLASS(KeyDisplayer, engine::Component)
SUBCLASS(PixelPivot, engine::Component)
SUBCLASS(RestartButton, engine::Component)
SUBCLASS(ScreenResizer, engine::Component)
SUBCLASS(TouchJoystickMenu, engine::Component)
SUBCLASS(VirtualCanvasScaler, engine::Component)

class UIButtonsFX : public engine::Component {
  COMPONENT(UIButtonsFX, engine::Component)
  void PlayUIButtonClick() {}
  void PlayUIButtonNavigation() {}
};

DESCRIBE(UIButtonsFX, CALLS(PlayUIButtonClick, PlayUIButtonNavigation))
