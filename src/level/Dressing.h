#pragma once
#include <string>

#include "engine/picture/Sprite.h"
#include "engine/scene/Object.h"

// Everything below it wears the pictures of another folder, where that has some of the same names. So the same pieces
// build a monastery and a crypt.
class Dressing : public engine::Component {
  COMPONENT(Dressing, engine::Component)
 public:
  std::string pictures = "monastery";

  engine::Sprite* Find(std::string_view picture) const;  // by its name alone; none: there is no such picture

 protected:
  void Wake() override;
};
