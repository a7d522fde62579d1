#pragma once
#include "engine/tween/Tween.h"
#include "projectiles/Projectile.h"

// A shot thrown in an arc. If it hits nothing at its target, it keeps falling, faster and faster.
class CurvedProjectile : public Projectile {
  COMPONENT(CurvedProjectile, Projectile)
  // Authored.
  glm::vec2 xDisplacementAtTarget{0};  // range of a random shift of the landing point, in units
  float yDisplacementAtPeak = 4;       // units above the higher of start and target
  bool faceVelocityDirection = false;  // turns along its velocity in every frame

  int OriginalDamage = 0;  // the launcher sets it before Init

  virtual void Init(const glm::vec3& origin, const glm::vec3& target, float itsSpeed);

 protected:
  void OnUpdate() override;
  void OnDisable() override;

 private:
  static constexpr float kFallGrowth = 1.1f;  // of the vertical speed after the arc, in each 1/60 s
  static constexpr float kMaxFallSpeed = 30;  // units a second

  void Fall();

  float speed = 0;
  glm::vec2 lastPos{0};
  engine::Tween _arc;  // the horizontal tween, which lasts as long as the arc
};
