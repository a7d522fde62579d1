#pragma once
#include "core/PoolClaim.h"
#include "engine/scene/Component.h"

// Each time it is enabled, it plays a sound and places a pooled effect after a delay.
class CreateFxOnEnable : public engine::Component {
  COMPONENT(CreateFxOnEnable, engine::Component)
  // Authored.
  int n = 0;  // copies that it needs of the effect
  engine::Ref<engine::Object> toInstantiate;
  float delay = 0.1f;  // seconds
  glm::vec2 offset{0};
  std::string fxOneshotSound;

 protected:
  void Wake() override;
  void OnEnable() override { Start(Create()); }

 private:
  engine::Sequence Create();
  PoolClaim _effects;
};
