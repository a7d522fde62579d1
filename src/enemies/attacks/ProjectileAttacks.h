#pragma once
#include "core/PoolClaim.h"
#include "enemies/attacks/EnemyAttack.h"
#include "projectiles/BoomerangProjectile.h"
#include "projectiles/CurvedProjectile.h"
#include "projectiles/SplineFollowingProjectile.h"

// Base of the launchers through which enemies, bosses, traps and prayers shoot. A launcher sits on a child of an
// entity. It creates the pool of its template on its first frame; until then Shoot fires nothing.
class PooledProjectileAttack : public EnemyAttack, public IProjectileAttack {
  COMPONENT(PooledProjectileAttack, EnemyAttack)
  // Authored.
  engine::Ref<engine::Object> projectileTemplate;
  engine::Ref<engine::Object> projectileSource;  // where shots appear; if empty, the launcher's own object
  int poolSize = 3;

  void SetProjectileWeaponDamage(int amount) override;
  void SetProjectileWeaponDamage(Projectile& projectile, int amount) override;

 protected:
  // What a launcher does with a damage below 1.
  struct DamageRule {
    bool stores;   // as its damage for later shots
    bool handsOn;  // to the projectile's weapon
  };
  static constexpr DamageRule kAnyDamage{.stores = true, .handsOn = true};
  static constexpr DamageRule kPositiveDamage{.stores = false, .handsOn = false};
  static constexpr DamageRule kStoresOnlyPositive{.stores = false, .handsOn = true};

  virtual DamageRule Rule() const = 0;
  virtual void StoreDamage(int amount) = 0;
  virtual void HandOnDamage(Projectile& projectile, int amount) = 0;

  void OnStart() override;

  // The pool's next copy, placed at the source. Null if there is no pool yet, or the template is of another kind.
  template <class Kind>
  Kind* Take() {
    engine::Object* shot = TakeObject();
    return shot ? shot->Get<Kind>() : nullptr;
  }

 private:
  engine::Object* TakeObject();

  PoolClaim _projectiles;
};

// Base of the launchers whose shots carry a ProjectileWeapon.
class MuzzleProjectileAttack : public PooledProjectileAttack {
  COMPONENT(MuzzleProjectileAttack, PooledProjectileAttack)
  // Authored.
  engine::Ref<engine::Object> muzzleFlashTemplate;  // may be empty
  int ProjectileDamageAmount = 0;                   // the balance charts overwrite it
  float projectileSpeed = 0;                        // units a second

  void Clear() {}

 protected:
  void StoreDamage(int amount) override { ProjectileDamageAmount = amount; }
  void HandOnDamage(Projectile& projectile, int amount) override;
  void OnStart() override;

  template <class Kind>
  Kind* TakeWithDamage() {
    Kind* shot = Take<Kind>();
    if (!shot) return nullptr;
    shot->OriginalDamage = ProjectileDamageAmount;
    SetProjectileWeaponDamage(*shot, ProjectileDamageAmount);
    return shot;
  }
  void Flash(const glm::vec3& position, glm::vec2 direction) const;

 private:
  PoolClaim _flashes;
};

// Shoots a StraightProjectile or one of its kinds in a direction.
class BossStraightProjectileAttack : public MuzzleProjectileAttack {
  COMPONENT(BossStraightProjectileAttack, MuzzleProjectileAttack)
  StraightProjectile* Shoot(glm::vec2 dir);
  // Position, offset and rotation (Euler angles in degrees) are applied after the launch, and don't change the
  // velocity.
  StraightProjectile* Shoot(glm::vec2 dir, glm::vec2 offset, float hitStrength);
  StraightProjectile* Shoot(glm::vec2 dir, glm::vec2 offset, glm::vec3 rotation, float hitStrength);
  StraightProjectile* Shoot(glm::vec2 dir, glm::vec2 position, glm::vec2 offset, float hitStrength);
  StraightProjectile* Shoot(glm::vec2 dir, glm::vec2 position, glm::vec2 offset, glm::vec3 rotation, float hitStrength);

 protected:
  DamageRule Rule() const override { return kAnyDamage; }
};

// Throws a CurvedProjectile at a point.
class BossCurvedProjectileAttack : public MuzzleProjectileAttack {
  COMPONENT(BossCurvedProjectileAttack, MuzzleProjectileAttack)
  CurvedProjectile* Shoot(glm::vec2 target);

 protected:
  DamageRule Rule() const override { return kPositiveDamage; }
};

// Throws a BoomerangProjectile and reports its return. The owner catches it: BoomerangBlade::Recycle.
class BossBoomerangProjectileAttack : public PooledProjectileAttack {
  COMPONENT(BossBoomerangProjectileAttack, PooledProjectileAttack)
  // Authored.
  float damage = 0;  // a throw rounds it down
  bool unavoidable = false;

  engine::Event<> OnBoomerangReturnEvent;  // once for each throw

  BoomerangProjectile* Shoot(const engine::Object& target) { return Shoot(glm::vec2(target.Position())); }
  BoomerangProjectile* Shoot(glm::vec2 target);
  void SetDamage(float amount);
  void CreateHit();

 protected:
  DamageRule Rule() const override { return kAnyDamage; }
  void StoreDamage(int amount) override { SetDamage(float(amount)); }
  void HandOnDamage(Projectile& projectile, int amount) override;

 private:
  static constexpr float kAimAbove = 1.25f;  // units above the target
  static constexpr float kSpeed = 12;        // units a second

  void OnBoomerangBack(BoomerangProjectile& blade);

  Hit _weaponHit;
};

// Sends a SplineFollowingProjectile along a spline and relays its progress.
class BossSplineFollowingProjectileAttack : public PooledProjectileAttack {
  COMPONENT(BossSplineFollowingProjectileAttack, PooledProjectileAttack)
  float PathFollowingProjectileDamage = 0;  // authored; a shot rounds it down

  engine::Event<BossSplineFollowingProjectileAttack&, float, float> OnPathAdvanced;  // total and elapsed seconds
  engine::Event<BossSplineFollowingProjectileAttack&> OnPathFinished;

  glm::vec2 lastPosition{0};  // where the last shot completed its path

  void Shoot(engine::Spline& spline, const engine::Curve& curve, float totalSeconds);
  // These first move the spline's ends to points in the world: both to `origin`, or to `origin` and `end`.
  void Shoot(engine::Spline& spline, const engine::Curve& curve, float totalSeconds, glm::vec3 origin);
  void Shoot(engine::Spline& spline, const engine::Curve& curve, float totalSeconds, glm::vec3 origin, glm::vec3 end);
  SplineFollowingProjectile* GetCurrentProjectile() const { return _currentProjectile; }

 protected:
  DamageRule Rule() const override { return kStoresOnlyPositive; }
  void StoreDamage(int amount) override { PathFollowingProjectileDamage = float(amount); }
  void HandOnDamage(Projectile& projectile, int amount) override;

 private:
  void OnSplineAdvanced(SplineFollowingProjectile&, float maxSeconds, float elapsedSeconds);
  void OnSplineCompleted(SplineFollowingProjectile& shot);
  void StopListening(SplineFollowingProjectile& shot);

  engine::Ref<SplineFollowingProjectile> _currentProjectile;
};
