#pragma once
#include "core/PoolClaim.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/scene/Component.h"

// Makes the child renderers show what the source renderer shows, in every frame.
class ReplicateSprite : public engine::Component {
  COMPONENT(ReplicateSprite, engine::Component)
  // Authored.
  engine::Ref<engine::SpriteRenderer> sourceRenderer;
  std::vector<engine::Ref<engine::SpriteRenderer>> childRenderers;

 protected:
  void LateTick() override;
};

// Spawns an effect several times, at random places within `range`.
class MultipleVFX : public engine::Component {
  COMPONENT(MultipleVFX, engine::Component)
  // Authored.
  engine::Ref<engine::Object> vfx;  // the template
  int number = 0;
  float delayBetweenEffects = 0;  // seconds
  float range = 0;
  glm::vec2 offset{0};

  void Play();

 protected:
  void Begin() override;

 private:
  engine::Sequence Burst();
  PoolClaim _effects;
};
