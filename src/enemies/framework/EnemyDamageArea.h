#pragma once
#include "entities/combat/DamageArea.h"

class Enemy;

// The hurt box of an enemy or a boss. It accepts one hit a frame.
class EnemyDamageArea : public DamageArea {
  COMPONENT(EnemyDamageArea, DamageArea)
  using EnemyDamagedEvent = engine::Event<engine::Object*, const Hit&>;

  static EnemyDamagedEvent OnDamagedGlobal;
  EnemyDamagedEvent OnDamaged;

  void TakeDamage(Hit hit, bool force = false) override;
  void SetOwner(Enemy* enemy);                  // for a hurt box that is not a child of its enemy
  void ClearAccumDamage() { accumDamage = 0; }  // lets a further hit of this frame through
  void EnableCollider(bool enable) { damageAreaCollider->SetEnabled(enable); }

 protected:
  void OnAwake() override;
  void OnUpdate() override;

 private:
  engine::Ref<Enemy> _enemyEntity;
  uint32_t _lastHitFrame = 0;
  int accumDamage = 0;  // hits accepted in that frame
};
