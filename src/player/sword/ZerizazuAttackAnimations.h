#pragma once
#include "entities/EntityAnimationEvents.h"
#include "player/sword/ZerizazuSword.h"

class MasterShaderEffects;
class ParryDust;
class Zerizazu;

namespace engine {
class Material;
}

// The material with which the player blinks after a hit of one element.
struct MaterialsPerDamageElement {
  RECORD(MaterialsPerDamageElement)
  DamageElement element = DamageElement::Fire;
  engine::Ref<engine::Material> mat;
};

// Receives the animation events of the player's combat clips: strikes, hit and parry windows, projectiles, sounds. It
// also tints his sprite when he is damaged.
class ZerizazuAttackAnimations : public AttackAnimationsEvents {
  COMPONENT(ZerizazuAttackAnimations, AttackAnimationsEvents)
  std::vector<MaterialsPerDamageElement> damageMaterials;  // authored

  void SetSwordSlash(ZerizazuSword::AttackType type);
  void CurrentWeaponAttack(DamageType damageType) override;
  void WeaponBlowUp(float) override {}
  void CurrentWeaponRawAttack(DamageType damageType) override;
  void FinishingUpwardCombo() { Strike(DamageType::Heavy, true); }
  void FinishingDownwardCombo() { Strike(DamageType::Heavy, true); }
  void OpenAttackWindow() { OpenWindow(true); }
  void CloseAttackWindow() { OpenWindow(false); }
  void CanLungeAttack(Activation activation);
  void CastActiveRiposte();
  void OpenParryWindow() { OpenParry(true); }
  void CloseParryWindow() { OpenParry(false); }
  // The fall kills if it costs at least this share of the life that is left.
  void DamageByFall(float fallingDamage, float killByFallDamageThreshold);
  void LevelSleepTime(float sleepTime);
  void ComboCameraShake() { ShakeIfItHit("FinalHitCombo"); }
  void ChargedAttackCameraShake() { ShakeIfItHit("ChargedAttack"); }
  void RaiseParryDust();
  void PrayerUseAttack();  // strikes around the player as a plunge's landing does
  void InstanceRangeAttackProjectile();
  void FireChargedAttackProjectile();
  // Clips may call these; they do nothing.
  void TriggerParryEffect() {}
  void PlayLoadingChargeAttack() {}
  void PlayLoadedChargedAttack() {}

 protected:
  void Wake() override;
  void OnStart() override;

 private:
  void Strike(DamageType damageType, bool multiplied);
  void OpenWindow(bool open);
  void OpenParry(bool open);
  void ShakeIfItHit(const char* preset);
  void OnDamaged(Zerizazu& damaged, const Hit& hit);

  engine::Ref<Zerizazu> _zerizazu;
  engine::Ref<MasterShaderEffects> _spriteEffects;
  engine::Ref<ParryDust> _parryDust;
};
