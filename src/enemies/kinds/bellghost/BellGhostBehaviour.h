#pragma once
#include "enemies/framework/FloatingGhostBehaviour.h"

class BellGhostVariantAttack;

enum class BELL_GHOST_TYPES { RAMMING, BULLET };

class BellGhostBehaviour : public RammingGhostBehaviour {
  COMPONENT(BellGhostBehaviour, RammingGhostBehaviour)
  // Authored; the last two only for BULLET.
  BELL_GHOST_TYPES bellGhostVariant = BELL_GHOST_TYPES::RAMMING;
  engine::Ref<BellGhostVariantAttack> bulletAttack;
  float FleeDistance = 2;  // units; three times as many while it shoots

  bool Shoots() const { return bellGhostVariant == BELL_GHOST_TYPES::BULLET; }
  void Appear(float time) override;
  void Chase(engine::Object*) override;
  void Attack() override;
  void LookAtTarget(glm::vec3 targetPos) override;  // the sprite flips when the turn's clip ends

  // ---- for the clips
  void Ramming();
  void Shoot();

 protected:
  void OnAwake() override;
  void OnUpdate() override;

 private:
  static constexpr glm::vec2 minMaxOffsetX{-4, 4}, minMaxOffsetY{-5, 5};
  static constexpr float kShootingGap = 8;

  glm::vec2 HoverPoint() const;
  glm::vec2 RetreatPoint() const;
  void MoveWhileAttacking();
  void RammingVariantAttack();
  void BulletVariantAttack();
  void OnBulletShot();

  glm::vec2 randomOffset{0};  // so that two that shoot hover apart
};
