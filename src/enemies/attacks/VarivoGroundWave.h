#pragma once
#include "enemies/attacks/EnemyAttack.h"

class EntityMotionChecker;

// A pooled crack in the floor that erupts when it is triggered. Its clip calls Attack, and Recycle at its end. It
// vanishes where there is no floor, and when its owner is gone.
class VarivoGroundWave : public EnemyWeapon {
  COMPONENT(VarivoGroundWave, EnemyWeapon)
  // Authored.
  float damageAmountFactor = 0.5f;  // of the owner's Strength
  std::string HitSoundId;

  bool IsSpawned = false;

  void SetOwner(Entity& owner);
  void TriggerWave();
  bool WaitsFor(const Entity& owner) const { return IsSpawned && !_triggered && WeaponOwner == &owner; }
  using EnemyWeapon::Attack;
  void Attack();
  Hit GetHit() const;
  void Recycle();
  void OnObjectReuse() override;

 protected:
  void OnAwake() override;
  void OnUpdate() override;

 private:
  static constexpr float TimeOffset = 0.1f;  // seconds until it first asks for floor
  static constexpr engine::AnimatorId Fire = "FIRE";

  engine::Ref<engine::SpriteRenderer> SpriteRenderer;
  engine::Ref<engine::Animator> Animator;
  engine::Ref<EntityMotionChecker> MotionChecker;
  float _timeSpawned = 0;
  bool _triggered = false;
};
