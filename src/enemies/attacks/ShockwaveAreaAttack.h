#pragma once
#include "enemies/attacks/EnemyAttack.h"

// Whenever something enters the attack area below it, the Weapon below it strikes. With a ShockwaveArea it makes a
// ring that hurts, as in Hazards/Shockwave.
class ShockwaveAreaAttack : public EnemyAttack {
  COMPONENT(ShockwaveAreaAttack, EnemyAttack)
  // Authored.
  int damage = 25;
  bool unavoidable = true, forceGuardslide = true;

  engine::Ref<AttackArea> circleArea;

 protected:
  void OnStart() override;

 private:
  void OnEnter(ICollisionEmitter&, const Collider2DParam&) { CurrentEnemyWeapon->Attack(_areaAttackHit); }

  Hit _areaAttackHit;
};
