#pragma once
#include <glm/vec2.hpp>
#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {
class BoxCollider;
class SpriteRenderer;
}  // namespace engine

// "Veduzorude's spike", without its s: a rock that rises out of the floor and sinks back; a BossSpawnedGeoAttack tells
// it when. It is a platform while it rises, and solid once it is up.
class VeduzorudEpike : public engine::Component {
  COMPONENT(VeduzorudEpike, engine::Component)
  static constexpr std::string_view PLATFORM_LAYER = "OneWayDown", FLOOR_LAYER = "Floor";

  // Authored.
  std::string appearSound;
  float minHeight = 1, maxHeight = 3;  // units that it rises
  engine::Ref<engine::Object> dustTemplate;
  glm::vec2 effectOffset{0};  // of the dust; only x is used

  void Show(float timeToShow, float delay, float heightPercentage);  // from the height at which it is
  void Hide();
  void PutDown();  // at once, to its authored height
  void ToPlatformLayer();
  void ToFloorLayer();

 protected:
  void Wake() override;

 private:
  void BreakGround();
  void LiftPlayer();
  void ShowRenderers(bool shown);

  std::vector<engine::Ref<engine::SpriteRenderer>> renderers;
  engine::Ref<engine::BoxCollider> _rock;
  float _authoredHeight = 0;
  float initialLocalHeight = 0;  // from which it rose last
};
