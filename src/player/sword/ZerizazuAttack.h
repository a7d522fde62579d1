#pragma once
#include "entities/combat/Attack.h"
#include "player/sword/ZerizazuSword.h"

class AttackArea;
class Combo;
class ICollisionEmitter;
class PlatformCharacterController;
class PlatformCharacterInput;
class Zerizazu;
struct Collider2DParam;

// The player's sword arm. It follows the animation: pressed again near the end of a blow, it leads on to the next one
// of the combo. While a clip holds the window open, whoever comes into the sword's area is struck, each once.
class ZerizazuAttack : public Attack {
  COMPONENT(ZerizazuAttack, Attack)
  static constexpr int MAX_COMBO_CHARGE = 2;  // so many blows must have landed before the heavy third one

  // Authored.
  engine::Ref<::Combo> Combo;
  std::string SimpleEnemyHit, HeavyEnemyHit, CriticalEnemyHit;  // sounds
  float HeavyAttackMultiplier = 1, ParryMultiplier = 2;         // of heavy blows; the second answers a parry
  float airAttackImpulse = 6;                                   // how fast the player bounces off what it strikes below

  engine::Event<ZerizazuAttack&> OnAttackTriggered;  // in every frame in which a press is fresh

  engine::Ref<Weapon> CurrentZerizazuWeapon;
  ZerizazuSword::AttackColor AttackColor = ZerizazuSword::AttackColor::Default;
  bool WindowAttackOpen = false;             // now the blade cuts
  bool IsRunningCombo = false;               // the third blow
  bool IsRunningUpgradedCombo = false;       // what was learned to follow it
  bool IsHeavyAttackPrayerEquipped = false;  // every blow is a heavy one

  int CurrentLevel() const { return _currentLevel; }  // of the sword: 1 or 2
  void SetCurrentLevel(int level) { _currentLevel = level < 2 ? 1 : 2; }
  float AttackSpeed() const { return _attackSpeed; }
  void SetAttackSpeed(float speed);
  bool IsAttackTriggered() const;  // the button went down a moment ago
  bool IsDemakeMode() const;
  const ZerizazuSword* Sword() const;
  ZerizazuSword* Sword();

  void ChargeCombo() { ++comboCharge; }
  void ResetCombo() { comboCharge = 0; }  // what it struck is dead, or it turned round
  bool IsComboCharged() const { return comboCharge >= MAX_COMBO_CHARGE; }
  bool IsFinalComboAvailable() const;
  void ClearHitEntityList() { _hitEntities.clear(); }  // the next blow may strike them again

  void CurrentWeaponAttack(::DamageType damageType) override { CurrentWeaponAttack(damageType, true); }
  void CurrentWeaponAttack(::DamageType damageType, bool applyDamageTypeMultipliers) override;

 protected:
  void OnAwake() override;
  void OnStart() override;
  void OnUpdate() override;

 private:
  bool IsRunningBasicCombo();
  void FinishCombo();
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
  int comboCharge = 0;
  int _currentLevel = 1;
  int _currentImpulses = 0;  // bounces since the player last stood
  float _attackSpeed = 1;
  float _deltaAttackTimeThreshold = 10;  // seconds since the button went down
};
