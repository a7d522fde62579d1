#pragma once
#include "engine/scene/Component.h"

class Zerizazu;

// Holds an emitter of snow above the player for as long as that lives.
class SnowDropper : public engine::Component {
  COMPONENT(SnowDropper, engine::Component)
  bool isAtPlayerPosition = false;  // from the start

 protected:
  void Begin() override;
  void LateTick() override;

 private:
  void keepPosition(const glm::vec3& playerPosition) { SetPosition(playerPosition); }

  engine::Ref<Zerizazu> _zerizazu;
};
