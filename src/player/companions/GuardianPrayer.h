#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "player/companions/HoveringSummon.h"

// The guardian darts forward and strikes when the player does, and shields him when he parries.
SUBCLASS(GuardianPrayer, HoveringSummon)

class GuardianPrayerBehaviour : public SummonBehaviour {
  COMPONENT(GuardianPrayerBehaviour, SummonBehaviour)
  enum class GuardianState { Idle, Follow, Attack, Guard, Vanish };

  // Authored.
  float ActionCooldown = 1;                         // seconds from the end of one action to the next
  float AttackDistance = 3, ShieldDistance = 1.5f;  // units that he darts, at the most

  GuardianState currentState = GuardianState::Idle;

  void SetState(GuardianState state) { currentState = state; }
  void Follow() override { currentState = GuardianState::Follow; }
  bool IsActing() const { return currentState == GuardianState::Attack || currentState == GuardianState::Guard; }
  bool MasterClimbs() const;
  glm::vec3 GetMasterOffSetPosition() const override;
  float GetMaxDisplacement() const;
  float GetActionDirection(float distance) const;  // the x at which a dart ends
  void Dart(float distance, float seconds, const engine::Callback<>& onStart);

 protected:
  void OnAttack() override;
  void OnMasterDead() override;
  void OnEnable() override;
  void Begin() override;
  void Tick() override;

 private:
  void OnShieldCast();
  bool IsReady() const;

  float _currentActionCooldown = 0;
};

class GuardianPrayerWeapon : public Weapon {
  COMPONENT(GuardianPrayerWeapon, Weapon)
  engine::Ref<engine::Object> HitVfx;  // authored: a template, shown on each enemy that is struck

  void Attack(Hit weaponHit) override;
  void OnHit(Hit weaponHit) override { static_cast<HoveringSummon&>(*WeaponOwner).FeelHit(weaponHit); }

 protected:
  void OnStart() override;

 private:
  static constexpr int kHitEffects = 5;
  void ShowHitEffects() const;
};

class GuardianPrayerAttack : public Attack, public IDirectAttack {
  COMPONENT(GuardianPrayerAttack, Attack)
  std::string HitSound;  // authored

  using Attack::CurrentWeaponAttack;
  void CurrentWeaponAttack() override { guardianWeapon->Attack(guardianHit); }
  void CreateHit() override;
  void SetDamage(int damage) override;

 protected:
  void OnAwake() override { guardianWeapon = Host().GetBelow<GuardianPrayerWeapon>(); }
  void OnStart() override { CreateHit(); }

 private:
  Hit guardianHit;
  engine::Ref<GuardianPrayerWeapon> guardianWeapon;
};
