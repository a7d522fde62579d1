#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Particles;
}

// Shows the effects at the start of a sprint and at each of its steps.
class SprintEffects : public engine::Component {
  COMPONENT(SprintEffects, engine::Component)
  // Authored.
  engine::Ref<engine::Particles> feetParticle, startParticles;
  engine::Ref<engine::Object> sprintStartPrefab, sprintFootstepPrefab;

  void EmitFeet(const glm::vec3& position);
  void EmitOnStart();
  void SetScaleFromOrientation();

 protected:
  void Wake() override;
};
