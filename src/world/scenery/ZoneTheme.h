#pragma once
#include <string>

#include "engine/math/Colour.h"
#include "engine/picture/Sprite.h"
#include "engine/scene/Object.h"

// Everything below it wears the pictures of another folder, where that has some of the same names, and figures the
// variant called after that folder: altar-undercroft. So the same pieces build a monastery and a crypt.
class ZoneTheme : public engine::Component {
  COMPONENT(ZoneTheme, engine::Component)
 public:
  std::string pictures = "world/monastery";
  engine::Colour light{1, 0.5f, 0.2f, 0.45f};  // of its flames and windows

  engine::Sprite* Find(std::string_view picture) const;  // by its name alone; none: there is no such picture

 protected:
  void Wake() override;
};
