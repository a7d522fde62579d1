#pragma once
#include "projectiles/Projectile.h"

class EntityMotionChecker;

// Runs along the ground. At walls and ledges it turns its object by a quarter, so that it climbs around them; its
// velocity is in the object's own frame.
class CrawlerProjectile : public StraightProjectile {
  COMPONENT(CrawlerProjectile, StraightProjectile)
  // Authored.
  engine::Ref<EntityMotionChecker> motionChecker;
  glm::vec2 acceleration{0};  // units a second, each second; negated while it faces left
  engine::Ref<engine::Animator> anim;
  float minAnimSpeed = 0.6f, maxAnimSpeed = 1;    // of that animator, at these two speeds:
  float minSpeed = 4, maxSpeed = 16;              // units a second; they do not limit the shot
  engine::Ref<engine::Object> particleTransform;  // mirrored for a launch to the left

  void Init(const glm::vec3& origin, const glm::vec3& target, float speed) override { Init(target - origin, speed); }
  void Init(const glm::vec3& direction, float speed) override;

 protected:
  void OnUpdate() override;

 private:
  static constexpr float crawlUp = 90, crawlDown = -90;                   // degrees, while it faces right
  static constexpr float kLaunchSnap = 10, kTurnSnap = 2, kSkin = 0.05f;  // units

  void FollowGround();
};
