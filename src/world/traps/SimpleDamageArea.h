#pragma once
#include "entities/combat/Weapon.h"

class AreaAttackDummyEntity;

// A standing hazard. It hurts all that is inside its attack area when something enters, and again at every tick.
class SimpleDamageArea : public Weapon {
  COMPONENT(SimpleDamageArea, Weapon)
  // Authored.
  bool horizontalDamage = true;  // victims are pushed sideways; otherwise up or down
  std::string SoundHitFx;
  float damage = 0;
  DamageType damageType = DamageType::Normal;
  DamageElement damageElement = DamageElement::Normal;
  bool unavoidable = false;
  float force = 0;
  bool DestroyProjectile = false;
  float secondsBetweenTick = 0.2f;

  engine::Ref<AttackArea> attackArea;

  void SetDamage(float amount);
  void CreateHit();
  AreaAttackDummyEntity* GetDummyEntity() const;  // the attacker of its hits
  void ResetTickCounter() { _tickCounter = secondsBetweenTick; }
  void UpdateTick();
  void Attack(Hit weapondHit) override;
  void OnHit(Hit) override {}

 protected:
  void OnAwake() override;
  void OnStart() override;
  void OnUpdate() override { UpdateTick(); }

 private:
  void OnEnter(ICollisionEmitter&, const Collider2DParam& victim);
  void OnStay(ICollisionEmitter& area, const Collider2DParam& victim);

  Hit _areaAttackHit;
  engine::Ref<engine::Object> _damageEntityDummy;
  float _tickCounter = 0;  // seconds until the next tick
};
