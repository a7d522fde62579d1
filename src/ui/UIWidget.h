#pragma once
#include "engine/scene/Component.h"

// Base of the widgets that always exist: the fade, the cinematic bars, the in-game display.
SUBCLASS(UIWidget, engine::Component)
