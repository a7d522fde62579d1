#pragma once
#include "engine/scene/Component.h"

class Zerizazu;

// Moves its object, a snow emitter, to the player's position in every frame while he is alive.
class SnowDropper : public engine::Component {
  COMPONENT(SnowDropper, engine::Component)
  bool isAtPlayerPosition = false;  // from the start
  float maxHeight = 50;             // unused so far

 protected:
  void Begin() override;
  void LateTick() override;

 private:
  void keepPosition(const glm::vec3& playerPosition) { SetPosition(playerPosition); }

  engine::Ref<Zerizazu> _zerizazu;
};
