#pragma once
#include "engine/scene/Component.h"

namespace engine {
class BoxCollider;
}

// Goes on a floor or wall with a box collider. It teleports a player who is stuck inside the box to its top or side.
class PopZerizazuFromGeo : public engine::Component {
  COMPONENT(PopZerizazuFromGeo, engine::Component)
 protected:
  void Begin() override;
  void OnEnable() override { currentSecondsOnScene = 0; }
  void PhysicsStep() override;

 private:
  static constexpr float MIN_SECONDS_BEFORE_POPUP = 5;  // lets the level settle first
  static constexpr float V_THRESHOLD_FOR_CHECKING = 0.5f;
  static constexpr float Y_OFFSET_TO_POP_UP = 0.05f;
  static constexpr float X_OFFSET_TO_POP_SIDEWAYS = 0.5f;

  glm::vec2 WayOut(glm::vec2 player) const;

  engine::Ref<engine::BoxCollider> boxCollider;
  bool checkToPopUpZerizazu = false;
  float currentSecondsOnScene = 0;
};
