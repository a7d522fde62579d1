#pragma once
#include "entities/Entity.h"

// How something flies that was shot or thrown. What it does where it lands, and its way back into the pool, are the
// affair of the ProjectileWeapon beside it. A launcher does three things, in this order:
//
//   engine::Object* shot = TakeFromPool(projectileTemplate, muzzle);
//   shot->Get<ProjectileWeapon>()->SetDamage(20);
//   shot->Get<StraightProjectile>()->Init(direction, speed);
//
// The same object flies again and again, and keeps all that its Init doesn't set.
class Projectile : public Entity {
  COMPONENT(Projectile, Entity)
  // Authored.
  bool useOrientation = false;  // it faces left or right as it flies
  bool flipRenderer = false;    // and so does its picture
  float timeToLive = 10;        // seconds, of each flight

  engine::Event<Projectile&> OnLifeEndedEvent;  // in every frame after its time is up

  engine::Ref<Entity> owner;  // only known to those from a ProjectilePool
  glm::vec2 velocity{0};

  void ResetTTL() { _currentTTL = timeToLive; }
  void UpdateOrientation();
  void OnLifeEnded() { OnLifeEndedEvent(*this); }

 protected:
  void OnAwake() override;
  void OnUpdate() override;

  // What flights are made of.
  static glm::vec3 Unit(const glm::vec3& way);  // a length of 1, or none if it is too short to point anywhere
  static glm::vec2 Unit(glm::vec2 way) { return Unit(glm::vec3(way, 0)); }
  static float Share(float elapsed, float seconds) { return seconds > 0 ? elapsed / seconds : 1; }
  void Move();
  void FaceVelocity();
  void CleanTrail() const;
  void CountDown();

  float _currentTTL = 0;  // seconds left
};

class StraightProjectile : public Projectile {
  COMPONENT(StraightProjectile, Projectile)
  bool faceVelocityDirection = false;  // authored: the whole object is turned that way at the launch

  int OriginalDamage = 0;  // what its launcher gave it, before Init

  virtual void Init(const glm::vec3& origin, const glm::vec3& target, float speed);  // it starts where it is
  virtual void Init(const glm::vec3& direction, float speed);                        // of any length
};

// A straight one that is aimed at somebody.
class TargetedProjectile : public StraightProjectile {
  COMPONENT(TargetedProjectile, StraightProjectile)
};

// Where the player's blows meet a projectile: on a child, with a collider on the layer "Enemy". It only tells of them;
// the flight and the weapon decide what follows.
class ProjectileReaction : public engine::Component, public IDamageable {
  COMPONENT(ProjectileReaction, engine::Component)
  // Authored.
  engine::Ref<Projectile> owner;       // none: the one above it
  bool IsPhysical = false;             // every blow reaches it, not only those that destroy projectiles
  bool DestroyedByNormalHits = false;  // whatever reaches it is its end
  std::string hitSound;                // none: that of the blow
  float slowTimeDuration = 0;          // real seconds for which a blow slows the game down
  engine::Curve slowTimeCurve;

  engine::Event<ProjectileReaction&> OnProjectileHit;

  bool DestructorHit = false;  // the last blow was one that destroys projectiles

  bool BleedOnImpact() const override { return false; }
  bool SparkOnImpact() const override { return IsPhysical; }
  void Damage(Hit hit) override;
  glm::vec3 GetPosition() const override { return Position(); }

 protected:
  void Wake() override;
};

// A stock for who takes his projectiles back himself; it grows when it runs out. Unlike the PoolManager, it doesn't
// tell their weapons that they are handed out.
class ProjectilePool : public engine::Component {
  COMPONENT(ProjectilePool, engine::Component)
  engine::Ref<engine::Object> projectileTemplate;  // authored

  void Initialize(int n);
  Projectile* Spawn(const glm::vec3& position, Entity* owner);  // nothing, if the template is no projectile
  void StoreProjectile(Projectile& p);

 private:
  Projectile* Make(const glm::vec3& position) const;

  std::vector<engine::Ref<Projectile>> instantiatedProjectiles;  // those that wait
};
