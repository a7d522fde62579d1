#pragma once
#include "projectiles/Projectile.h"

class GhostTrailGenerator;
class ProjectileWeapon;

// A straight one that a parry stops dead. For that its hit must name the projectile itself as the attacker, and the
// player's sword must not ask which way attackers face (CheckParryEnemyDirection).
class ParriableProjectile : public StraightProjectile {
  COMPONENT(ParriableProjectile, StraightProjectile)
  // Authored.
  engine::Ref<engine::Animator> animator;  // it has the state "FLY"
  std::string parryAnimationTrigger;
  engine::Ref<engine::Object> spawnOnCollision;  // the template of what it leaves, unless it was parried

  engine::Event<ParriableProjectile&> OnProjectileParried;

  void Init(const glm::vec3& origin, const glm::vec3& target, float speed) override;
  void Init(const glm::vec3& direction, float speed) override;
  void PlayFlying();

  void OnParry();
  void PlayParry();
  void OnParryAnimation();  // it stands still, and the world trembles
  void ShakeWave() const;
  void OnDeathAnimation();  // for the end of the clip that a parry leads to

 protected:
  void OnAwake() override;
  void OnStart() override;

 private:
  void ShowGhostTrail(bool shown);
  void OnWeaponDeath(ProjectileWeapon&);

  engine::Ref<ProjectileWeapon> projectileWeapon;
  engine::Ref<GhostTrailGenerator> ghostTrail;
  bool parried = false;
};
