#pragma once
#include "projectiles/Projectile.h"

// Thrown in an arc. If it meets nothing at its target it falls on, ever more steeply.
class CurvedProjectile : public Projectile {
  COMPONENT(CurvedProjectile, Projectile)
  // Authored.
  glm::vec2 xDisplacementAtTarget{0};  // from, to: it lands somewhere that far to the right of its target
  float yDisplacementAtPeak = 4;       // above the higher of both ends
  bool faceVelocityDirection = false;  // all the way

  int OriginalDamage = 0;  // what its launcher gave it, before Init

  virtual void Init(const glm::vec3& origin, const glm::vec3& target, float itsSpeed);

 protected:
  void OnUpdate() override;
  void OnDisable() override;

 private:
  static constexpr float kSteeper = 1.1f;  // in each frame of the fall

  float speed = 0;
  glm::vec2 lastPos{0};
};
