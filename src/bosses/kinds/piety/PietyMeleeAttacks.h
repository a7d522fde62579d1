#pragma once
#include "enemies/attacks/EnemyAttack.h"

class PietyMonsterBehaviour;

// A blow of the giant, dealt at a clip event with the weapon on its object.
class PietyMeleeAttack : public WeaponAttack {
  COMPONENT(PietyMeleeAttack, WeaponAttack)
  float DamageAmount = 25;  // authored; the charts overwrite it

 protected:
  Hit WeaponHit() const override;
};

class PietyClawAttack : public PietyMeleeAttack {
  COMPONENT(PietyClawAttack, PietyMeleeAttack)
  bool Unavoidable = true;  // authored: a dash does not help against it

 protected:
  Hit WeaponHit() const override;
};

// It also times how long the player has stood at the giant's feet.
class PietyStompAttack : public PietyMeleeAttack {
  COMPONENT(PietyStompAttack, PietyMeleeAttack)
  // Authored.
  engine::Ref<::PietyMonsterBehaviour> PietyMonsterBehaviour;
  float SafeTimeOnStompAttackArea = 0.5f;                        // seconds
  glm::vec2 AttackDamageAreaOffset{0}, AttackDamageAreaSize{1};  // of the hurt box while the hoof is lifted

  glm::vec2 DefaultDamageAreaOffset{0}, DefaultDamageAreaSize{1};

  void SetDamageAreaOffset(glm::vec2 offset) { _hurtBox->SetOffset(offset); }
  void SetDamageAreaSize(glm::vec2 size) { _hurtBox->SetSize(size); }

 protected:
  void OnStart() override;
  void OnUpdate() override { CheckTargetOnRange(); }

 private:
  void CheckTargetOnRange();

  engine::Ref<engine::BoxCollider> _hurtBox;
  float _remainSafeTimeOnStompAttackArea = 0;
};

class PietySmashAttack : public PietyMeleeAttack {
  COMPONENT(PietySmashAttack, PietyMeleeAttack)
  PietySmashAttack() { DamageAmount = 35; }

  engine::Rect Reach() const;  // the rows of roots begin at its sides
};

SUBCLASS(PietyClaw, EnemyWeapon)
SUBCLASS(PietyHoof, EnemyWeapon)
SUBCLASS(PietySmash, EnemyWeapon)

// A trigger around the giant's feet, which sets the behaviour's TargetOnRange.
class PietyFeetAttackArea : public engine::Component {
  COMPONENT(PietyFeetAttackArea, engine::Component)
  // Authored.
  engine::LayerMask TargetLayerMask;
  engine::Ref<::PietyMonsterBehaviour> PietyMonsterBehaviour;

 protected:
  void ContactEnter(engine::Collider& other) override { Count(other, 1); }
  void ContactExit(engine::Collider& other) override { Count(other, -1); }

 private:
  void Count(const engine::Collider& other, int change);

  int _collidersInside = 0;  // the player has several, and is in range until the last has left
};
