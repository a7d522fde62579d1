#pragma once
#include "engine/content/Assets.h"
#include "engine/sound/Sound.h"
#include "entities/Ability.h"

class RootMotionDriver;
class Zerizazu;

// Throws a blade of light when the ranged button is released. An event of the throwing clip launches the projectile;
// only one flies at a time.
class RangeAttack : public Ability {
  COMPONENT(RangeAttack, Ability)
  static constexpr float MinHeightActivation = 1;  // units above the ground that a throw in the air needs

  // Authored.
  engine::Ref<engine::Object> RangeAttackProjectile, RangeExplosion;  // templates
  std::string FireRangeAttackFx;
  float abilityTimeThreshold = 0.2f;  // seconds after the last projectile, climb or sword stroke

  bool ProjectileIsRunning = false;  // the projectile writes it

  void InstanceProjectile();
  void InstantiateExplosion(const glm::vec3& position);
  void StopCastRangeAttack() { StopCast(); }

 protected:
  void OnStart() override;
  void OnUpdate() override;
  void OnCastStart() override;
  void OnCastEnd(float castingTime) override;
  void OnDisable() override { _pressedKeyDown = false; }

 private:
  bool HoldsOn() const;
  bool RangeAttackCancelledByAbility();
  void OnButtonReleased();
  void CastRangeAttack();

  engine::Ref<Zerizazu> _zerizazu;
  engine::Ref<RootMotionDriver> _rootMotion;
  engine::EventInstance _rangeAttackFxInstance;
  bool _pressedKeyDown = false;    // the button went down while the ability listened
  bool _holdsOn = false;           // to a ladder or a ledge, as of the last update
  float currentTimeThreshold = 0;  // seconds since the last refusal
};

// The damage of the thrown blade and of its explosion, by the level of the sword.
class RangeAttackBalance : public engine::DataAsset {
  DESCRIBED(RangeAttackBalance, engine::DataAsset)
  struct AttackDamage {
    RECORD(AttackDamage)
    int SwordLevel = 0;
    float Damage = 0;
  };
  std::vector<AttackDamage> AttackDamagesByLevel;

  float GetDamageBySwordLevel() const;  // the last entry for a level beyond the list, 0 for a gap in it
};
