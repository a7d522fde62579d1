#pragma once
#include "engine/scene/Component.h"

// Keeps its object, such as a pupil, offset from its parent towards the player.
class LookAtZerizazu : public engine::Component {
  COMPONENT(LookAtZerizazu, engine::Component)
  // Authored, in units.
  float radius = 0;       // the largest offset
  float maxDistance = 0;  // the offset shrinks while the player is nearer than this

  engine::Ref<engine::Object> target;

 protected:
  void Tick() override;

 private:
  static constexpr float kFollow = 0.2f;  // the fraction of the remaining way that a frame covers
};
