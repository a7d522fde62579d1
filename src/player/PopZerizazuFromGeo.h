#pragma once
#include "engine/scene/Component.h"

namespace engine {
class BoxCollider;
}

// Stands on a box of floor or wall, and puts a player who got stuck inside it on top or beside it.
class PopZerizazuFromGeo : public engine::Component {
  COMPONENT(PopZerizazuFromGeo, engine::Component)
 protected:
  void Begin() override;
  void OnEnable() override { currentSecondsOnScene = 0; }
  void PhysicsStep() override;

 private:
  static constexpr float MIN_SECONDS_BEFORE_POPUP = 5;  // until the level has settled
  static constexpr float V_THRESHOLD_FOR_CHECKING = 0.5f;
  static constexpr float Y_OFFSET_TO_POP_UP = 0.05f;
  static constexpr float X_OFFSET_TO_POP_SIDEWAYS = 0.5f;

  glm::vec2 WayOut(glm::vec2 player) const;

  engine::Ref<engine::BoxCollider> boxCollider;
  bool checkToPopUpZerizazu = false;
  float currentSecondsOnScene = 0;
};
