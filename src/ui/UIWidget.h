#pragma once
#include "engine/scene/Component.h"

// Base of the widgets that are always there: the fade, the bars of cutscenes, the in-game display.
class UIWidget : public engine::Component {
  COMPONENT(UIWidget, engine::Component)
};
