#pragma once
#include "engine/picture/SpriteRenderer.h"
#include "entities/Ability.h"

// Shakes its object sideways during a cast, which ends after TimeWobbling.
class SpriteWobble : public Ability {
  COMPONENT(SpriteWobble, Ability)
  // Authored.
  engine::Ref<engine::SpriteRenderer> SpriteRenderer;
  float Amplitude = 1.75f, Speed = 40;
  float TimeWobbling = 0;  // seconds

 protected:
  void OnAwake() override;
  void OnUpdate() override;
  void OnCastStart() override;
  void OnCastEnd(float castingTime) override;

 private:
  float _currentTimeWobbling = 0;  // left
  glm::vec3 _startPosition{0};
};
