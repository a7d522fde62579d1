#pragma once
#include "engine/math/Curve.h"
#include "entities/Entity.h"

// Moves a shot and counts down its time to live. The ProjectileWeapon on the same object deals the damage and returns
// the object to its pool. A launcher does three things, in this order:
//
//   engine::Object* shot = TakeFromPool(projectileTemplate, muzzle);
//   shot->Need<ProjectileWeapon>().SetDamage(20);
//   shot->Need<StraightProjectile>().Init(direction, speed);
//
// Pooled copies are reused, so a kind resets the state of a flight in OnEnable or Init.
class Projectile : public Entity {
  COMPONENT(Projectile, Entity)
  // Authored.
  bool useOrientation = false;  // the entity's orientation follows the sign of velocity.x
  bool flipRenderer = false;    // the sprite is flipped with the orientation
  float timeToLive = 10;        // seconds, of each flight

  engine::Event<Projectile&> OnLifeEndedEvent;  // raised in every frame once the time to live is below 0

  engine::Ref<Entity> owner;  // set only by ProjectilePool::Spawn
  glm::vec2 velocity{0};

  void ResetTTL() { _currentTTL = timeToLive; }
  void UpdateOrientation();
  void OnLifeEnded() { OnLifeEndedEvent(*this); }
  static glm::vec3 Unit(const glm::vec3& way);  // normalised; zero for a vector that is nearly zero
  static glm::vec2 Unit(glm::vec2 way) { return Unit(glm::vec3(way, 0)); }

 protected:
  void OnAwake() override;
  void OnUpdate() override;

  // Steps that the kinds of projectile share.
  static float Share(float elapsed, float seconds) { return seconds > 0 ? elapsed / seconds : 1; }
  void Move();
  void FaceVelocity();
  void CleanTrail() const;
  void CountDown();

  float _currentTTL = 0;  // seconds left
};

class StraightProjectile : public Projectile {
  COMPONENT(StraightProjectile, Projectile)
  bool faceVelocityDirection = false;  // authored: Init turns the object along its velocity

  int OriginalDamage = 0;  // the launcher sets it before Init

  virtual void Init(const glm::vec3& origin, const glm::vec3& target, float speed);  // does not move the object
  virtual void Init(const glm::vec3& direction, float speed);                        // of any length
};

// A StraightProjectile under its own name, for attacks that aim at a target.
SUBCLASS(TargetedProjectile, StraightProjectile)

// Receives the player's hits on a projectile. It sits on a child with a collider on the layer "Enemy" and only raises
// OnProjectileHit; the Projectile and the ProjectileWeapon decide what follows.
class ProjectileReaction : public engine::Component, public IDamageable {
  COMPONENT(ProjectileReaction, engine::Component)
  // Authored.
  engine::Ref<Projectile> owner;       // if empty, the Projectile among its parents
  bool IsPhysical = false;             // reacts to every hit, not only to those with DestroysProjectiles
  bool DestroyedByNormalHits = false;  // every hit that it reacts to destroys the projectile
  std::string hitSound;                // if empty, the hit's own sound is played
  float slowTimeDuration = 0;          // real seconds of slow motion after a hit
  engine::Curve slowTimeCurve;

  engine::Event<ProjectileReaction&> OnProjectileHit;

  bool DestructorHit = false;  // the last hit had DestroysProjectiles

  bool SparkOnImpact() const override { return IsPhysical; }
  void Damage(Hit hit) override;
  glm::vec3 GetPosition() const override { return Position(); }

 protected:
  void Wake() override;
};

// A private pool for an owner who stores its projectiles again by hand. It grows when it runs out. Unlike the
// PoolManager it does not call OnObjectReuse.
class ProjectilePool : public engine::Component {
  COMPONENT(ProjectilePool, engine::Component)
  engine::Ref<engine::Object> projectileTemplate;  // authored

  void Initialize(int n);
  Projectile* Spawn(const glm::vec3& position, Entity* owner);  // null if the template has no Projectile
  void StoreProjectile(Projectile& p);

 private:
  Projectile* Make(const glm::vec3& position) const;

  std::vector<engine::Ref<Projectile>> instantiatedProjectiles;  // the stored, inactive ones
};
