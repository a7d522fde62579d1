#pragma once
#include "core/Core.h"
#include "entities/combat/Weapon.h"

class BloodSpawner;
class SwordAnimatorInyector;
class SwordSpark;
class SwordSparkSpawner;
class Zerizazu;

// The player's weapon. It delivers a hit to everything in its attack area, with sparks, blood, camera shake and rumble,
// and decides whether a parry succeeds.
class ZerizazuSword : public Weapon {
  COMPONENT(ZerizazuSword, Weapon)
  enum class AttackType { Crouch, Basic1, Basic2, Combo, Air1, Air2, GroundUpward, AirUpward };
  enum class AttackColor { Default, Red };

  // A slash effect: the kind of stroke, the sword's level, and 1 for red or 0.
  struct SwordSlash {
    SwordSlash(AttackType type, int level, int color) : Type(type), Level(level), Color(color) {}
    AttackType Type;
    int Level, Color;
  };

  bool CheckParryEnemyDirection = true;  // authored: only an enemy that faces the player is parried
  engine::LayerMask TargetLayer;         // authored: the layers of GetOverlappedDamageAreas

  Core::SimpleEventParam OnParry;  // raised with the parried enemy, or null for a projectile
  Core::SimpleEvent OnSwordHit;    // raised for each strike that hits anything

  engine::Ref<SwordAnimatorInyector> SlashAnimator;

  void Attack(Hit swordHit) override;
  void OnHit(Hit hit) override;
  bool SuccessParryChance(const Hit& hit);  // if true, the attacker has been told that it was parried
  bool IsEnemySameDirection(
      const engine::Object* attacker) const;    // true if it faces the player, or if that isn't checked
  float PercentageDrained(float damage) const;  // the life that a hit gives back while PR04 is equipped
  std::vector<engine::Ref<engine::Collider>> GetOverlappedDamageAreas() const;  // in its first attack area
  SwordSpark* GetSwordSparks(const glm::vec3& position);
  void Bleed(glm::vec2 at, DamageType damageType);

 protected:
  void OnAwake() override;
  void OnStart() override;

 private:
  void ShowImpact(IDamageable& target, const Hit& hit);
  void OnEnemyDamaged(engine::Object* damaged, const Hit& hit);
  void OnEntityDead(Entity* entity);

  engine::Ref<Zerizazu> _zerizazu;
  engine::Ref<SwordSparkSpawner> _swordSparkSpawner;
  engine::Ref<BloodSpawner> _bloodSpawner;
};
