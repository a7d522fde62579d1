#pragma once
#include "engine/sound/Sound.h"
#include "entities/combat/Weapon.h"

// The weapon of a thrown boomerang, beside a BoomerangProjectile. It deals the hit that its thrower hands over to
// whatever enters its attack area, and flies until somebody calls Recycle.
class BoomerangBlade : public Weapon {
  COMPONENT(BoomerangBlade, Weapon)
  std::string hitSound, flightSound;  // authored

  engine::Ref<Entity> AttackingEntity;
  engine::Ref<::AttackArea> AttackArea;

  void SetHit(Hit hit) override;  // with the blade's own hitSound
  void SetOwner(Entity* enemy) { AttackingEntity = WeaponOwner = enemy; }
  void Recycle();
  void PlayFlightFx();
  void StopFlightFx();

  void OnObjectReuse() override { PlayFlightFx(); }
  void Attack(Hit hit) override;
  void OnHit(Hit) override {}

 protected:
  void OnAwake() override;
  void OnStart() override;
  void OnDisable() override { StopFlightFx(); }

 private:
  void OnEnter(ICollisionEmitter&, const Collider2DParam&) { Attack(_hit); }

  Hit _hit;
  engine::EventInstance _flyingBladeAudioInstance;
};
