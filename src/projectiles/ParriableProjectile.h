#pragma once
#include "projectiles/Projectile.h"

class GhostTrailGenerator;
class ProjectileWeapon;

// A straight shot that a parry stops. This works only if its hit names the projectile itself as the attacker and the
// player's sword has CheckParryEnemyDirection off.
class ParriableProjectile : public StraightProjectile {
  COMPONENT(ParriableProjectile, StraightProjectile)
  // Authored.
  engine::Ref<engine::Animator> animator;  // it has the state "FLY"
  std::string parryAnimationTrigger;
  engine::Ref<engine::Object> spawnOnCollision;  // template spawned at its death, unless it was parried

  engine::Event<ParriableProjectile&> OnProjectileParried;

  void Init(const glm::vec3& origin, const glm::vec3& target, float speed) override;
  void Init(const glm::vec3& direction, float speed) override;
  void PlayFlying();

  void OnParry();
  void PlayParry();
  void OnParryAnimation();  // stops the shot and shakes the screen
  void ShakeWave() const;
  void OnDeathAnimation();  // called at the end of the parried clip; destroys the shot

 protected:
  void OnAwake() override;
  void OnStart() override;
  void OnEnable() override { parried = false; }

 private:
  void ShowGhostTrail(bool shown);
  void OnWeaponDeath(ProjectileWeapon&);

  engine::Ref<ProjectileWeapon> projectileWeapon;
  engine::Ref<GhostTrailGenerator> ghostTrail;
  bool parried = false;
};
