#pragma once
#include <string>

#include "engine/math/Colour.h"
#include "engine/math/Rect.h"

namespace engine {

// Text for developers, over everything, for this frame. Places are pixels of the window from its upper left corner;
// what does not fit into the width is cut.
void DebugText(std::string text, glm::vec2 corner, glm::vec2 size, int fontSize, const Colour& colour = {},
               const Colour& background = Colour(0, 0, 0, 0.2f));

}  // namespace engine
