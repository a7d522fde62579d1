#pragma once
#include "core/PoolObject.h"
#include "entities/combat/AttackArea.h"

// Delivers a hit to everything that can be damaged inside its areas: a sword, a claw, a beam, an explosion.
class Weapon : public PoolObject {
  COMPONENT(Weapon, PoolObject)
  engine::Ref<Entity> WeaponOwner;
  std::vector<engine::Ref<AttackArea>> AttackAreas;

  virtual void Attack(Hit weapondHit) = 0;
  virtual void OnHit(Hit weaponHit) = 0;  // called once for each attack that has a target
  virtual void SetHit(Hit) {}             // gives a pooled weapon its hit in advance

  // Collects the targets for AttackDamageableEntities. One with two colliders inside is listed, and hit, twice.
  const std::vector<engine::Ref<IDamageable>>& GetDamageableEntities();
  // The same for a round area, in which each counts once.
  const std::vector<engine::Ref<IDamageable>>& GetDamageableEntitiesWithCircleArea(const CircleAttackArea& area);
  void AttackDamageableEntities(Hit weaponHit);
  void ClearDamageableEntities() { DamageableEntities.clear(); }

 protected:
  virtual void OnAwake() {}
  virtual void OnStart() {}
  virtual void OnUpdate() {}
  virtual void OnFixedUpdate() {}

  void Wake() final;
  void Begin() final { OnStart(); }
  void Tick() final { OnUpdate(); }
  void PhysicsStep() final { OnFixedUpdate(); }

  void ListEachOnce();  // drops the repeated entries of DamageableEntities

  std::vector<engine::Ref<IDamageable>> DamageableEntities;
};
