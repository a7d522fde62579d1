#pragma once
#include "entities/combat/Attack.h"
#include "player/sword/Combo.h"
#include "player/sword/ZerizazuSword.h"

class AttackArea;
class ICollisionEmitter;
class PlatformCharacterController;
class PlatformCharacterInput;
class Zerizazu;
struct Collider2DParam;

// Builds the Hit of every stroke for ZerizazuSword. While WindowAttackOpen is set, each new object in the attack area
// causes one strike. Which stroke follows which is decided by Combo.
class ZerizazuAttack : public Attack {
  COMPONENT(ZerizazuAttack, Attack)
  static constexpr int MAX_COMBO_CHARGE = 2;  // hits that must land before "Combo_3"

  // Authored.
  engine::Ref<::Combo> Combo;
  std::string SimpleEnemyHit, HeavyEnemyHit, CriticalEnemyHit;  // sounds
  float HeavyAttackMultiplier = 1, ParryMultiplier = 2;         // for heavy hits; the second during a parry
  float airAttackImpulse = 6;                                   // units a second of the bounce off an air hit
  float LifeDrainedByPrayerUse = 0;                             // with PR04 a hit heals this times 100 times its damage
  float FirstComboTierExecutionBonus = 3, SecondComboTierExecutionBonus = 6;

  engine::Event<ZerizazuAttack&> OnAttackTriggered;  // raised in every frame in which IsAttackTriggered holds

  engine::Ref<Weapon> CurrentZerizazuWeapon;
  ZerizazuSword::AttackColor AttackColor = ZerizazuSword::AttackColor::Default;
  bool IsHeavyAttackPrayerEquipped = false;  // every hit has the type Heavy

  bool HoldsLegs() const { return _holdsLegs; }                                // he can't walk during the blow
  void SetAttacking(bool attacking) { IsAttacking = _holdsLegs = attacking; }  // for the arcade, which has no combo
  void OpenWindow(bool open) { WindowAttackOpen = open; }                      // animation events tell when he hits

  int CurrentLevel() const { return _currentLevel; }  // of the sword: 1 or 2
  void SetCurrentLevel(int level) { _currentLevel = level < 2 ? 1 : 2; }
  float AttackSpeed() const { return _attackSpeed; }
  void SetAttackSpeed(float speed);
  bool IsAttackTriggered() const;  // attack was pressed within the last 0.15 s
  bool IsDemakeMode() const;
  const ZerizazuSword* Sword() const;
  ZerizazuSword* Sword();

  bool IsRunningBasicCombo() const { return IsAttacking; }
  bool IsRunningCombo() const { return Combo->IsRunningCombo(); }
  bool IsRunningUpgradedCombo() const { return Combo->IsRunningUpgradedCombo(); }
  void ChargeCombo() { Combo->ChargeCombo(); }
  void ResetCombo() { Combo->ResetCombo(); }  // called when an enemy dies
  bool IsComboCharged() const { return Combo->IsComboCharged(); }
  bool IsFinalComboAvailable() const;
  float GetExecutionBonus() const;
  bool PlayerHasSwordHeart() const;  // HE10, with which ordinary strokes destroy projectiles
  bool CheckCriticalHit() const;
  void ClearHitEntityList() { _hitEntities.clear(); }  // the next stroke may hit the same objects again

  void CurrentWeaponAttack(::DamageType damageType) override { CurrentWeaponAttack(damageType, true); }
  void CurrentWeaponAttack(::DamageType damageType, bool applyDamageTypeMultipliers) override;

 protected:
  void OnAwake() override;
  void OnStart() override;
  void OnUpdate() override;

 private:
  void FollowCombo();
  void ShapeAttackArea();
  bool UsesDefaultAttackArea() const;
  void OnStayAttackArea(ICollisionEmitter& area, const Collider2DParam& target);
  void HitImpulse();
  Hit MakeHit(::DamageType damageType, bool multiplied) const;
  void ZerizazuOnEntityDie();

  engine::Ref<Zerizazu> _zerizazu;
  engine::Ref<PlatformCharacterInput> _playerInput;
  engine::Ref<PlatformCharacterController> ZerizazuController;
  engine::Ref<AttackArea> _playerAttackArea;
  glm::vec2 _defaultWeaponColliderSize{0}, _defaultWeaponColliderOffset{0};
  float _playerAttackAreaOriginalHeight = 0, _playerAttackAreaCrouchHeight = 0;

  std::vector<engine::Ref<engine::Object>> _hitEntities;  // struck since the window opened
  bool _holdsLegs = false;
  bool WindowAttackOpen = false;
  int _currentLevel = 1;
  int _currentImpulses = 0;  // bounces since the player last stood
  float _attackSpeed = 1;
  float _deltaAttackTimeThreshold = 10;  // seconds since the button went down
};
