#pragma once
#include "entities/EntityAnimationEvents.h"
#include "player/sword/ZerizazuSword.h"

class MasterShaderEffects;
class ParryDust;
class Zerizazu;

namespace engine {
class Material;
}

// How a wound of one element colours the player.
struct MaterialsPerDamageElement {
  RECORD(MaterialsPerDamageElement)
  DamageElement element = DamageElement::Fire;
  engine::Ref<engine::Material> mat;
};

// What the player's clips call while it fights and suffers.
class ZerizazuAttackAnimations : public AttackAnimationsEvents {
  COMPONENT(ZerizazuAttackAnimations, AttackAnimationsEvents)
  std::vector<MaterialsPerDamageElement> damageMaterials;  // authored

  void SetSwordSlash(ZerizazuSword::AttackType type);
  void CurrentWeaponAttack(DamageType damageType) override;
  void CurrentWeaponRawAttack(DamageType damageType) override;
  void FinishingUpwardCombo() { Strike(DamageType::Heavy, true); }
  void FinishingDownwardCombo() { Strike(DamageType::Heavy, true); }
  void OpenAttackWindow() { OpenWindow(true); }
  void CloseAttackWindow() { OpenWindow(false); }
  void CanLungeAttack(Activation activation);
  void CastActiveRiposte();
  void OpenParryWindow() { OpenParry(true); }
  void CloseParryWindow() { OpenParry(false); }
  void WeaponBlowUp(float weaponBlowUp) override;
  // The fall kills if it costs at least this share of the life that is left.
  void DamageByFall(float fallingDamage, float killByFallDamageThreshold);
  void LevelSleepTime(float sleepTime);
  void ComboCameraShake() { ShakeIfItHit("FinalHitCombo"); }
  void ChargedAttackCameraShake() { ShakeIfItHit("ChargedAttack"); }
  void RaiseParryDust();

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
