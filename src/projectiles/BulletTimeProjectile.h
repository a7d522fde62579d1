#pragma once
#include <vector>

#include "engine/scene/Layers.h"
#include "projectiles/Projectile.h"

class ProjectileWeapon;

// A straight shot that hangs almost still, at its launcher's speed, until it is told to accelerate.
class BulletTimeProjectile : public StraightProjectile {
  COMPONENT(BulletTimeProjectile, StraightProjectile)
  // Authored.
  engine::Curve accelerationCurve;  // the share of the speed range over the share of the time
  float secondsToAccelerate = 1;
  float minVelocity = 1, maxVelocity = 10;  // units a second
  bool slowOnHit = false;                   // a hit sets the acceleration to this share of its time, even a later one:
  float reductionOnHit = 0.5f;

  float maxVelocityModifier = 1;
  int flight = 0;  // counts its uses, so that one can tell it from what its pool hands out later

  void Accelerate(float modifier);  // begins anew at minVelocity; the modifier multiplies maxVelocity

 protected:
  void OnAwake() override;
  void OnEnable() override { ++flight; }

 private:
  engine::Sequence Acceleration();
  void OnHitsSomething(ProjectileWeapon&);

  engine::Ref<ProjectileWeapon> projectileWeapon;
  float counter = 0;  // seconds of the acceleration
};

// Shots that hang in the air and wait for their release. One that has died or was reused meanwhile is left alone.
class FrozenShots {
 public:
  enum class Order { AsSet, Random };

  void Add(StraightProjectile* shot);  // ignores any other kind
  bool Empty() const { return _waiting.empty(); }
  void ReleaseAll(float factor);
  engine::Sequence Release(float delay, Order order);  // those that wait now, one by one; several may run at once
  void SwitchOff();

 private:
  struct Entry {
    engine::Ref<BulletTimeProjectile> shot;
    int flight;

    bool Hangs() const { return shot && shot->flight == flight && shot->Host().Active(); }
    bool operator==(const Entry& other) const { return shot.Get() == other.shot.Get() && flight == other.flight; }
  };
  std::vector<Entry> _waiting;
};

// Beside a ProjectileWeapon: leaves a platform on the ground below the place where the shot dies.
class SpawnPlatformOnProjectileDeath : public engine::Component {
  COMPONENT(SpawnPlatformOnProjectileDeath, engine::Component)
  // Authored.
  engine::Ref<engine::Object> platform;  // a template
  engine::LayerMask groundSnapLayerMask;
  float heightOffset = 0.5f;  // units above the ground
  bool onlyOnGround = true;   // without it there is no platform at all

 protected:
  void Begin() override;

 private:
  void OnProjectileDeath(ProjectileWeapon&);
};
