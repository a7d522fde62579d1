#pragma once
#include "core/Core.h"
#include "entities/combat/Weapon.h"

class BloodSpawner;
class SwordAnimatorInyector;
class SwordSpark;
class SwordSparkSpawner;
class Zerizazu;

// The player's sword. A blow reaches everything inside its area, bleeds or sparks where it lands, and is felt in the
// picture and in the hands. The sword also decides which blows of others a parry turns aside.
class ZerizazuSword : public Weapon {
  COMPONENT(ZerizazuSword, Weapon)
  enum class AttackType { Crouch, Basic1, Basic2, Combo, Air1, Air2, GroundUpward, AirUpward };
  enum class AttackColor { Default, Red };

  // The trail that a blow leaves: of which blow, at which level of the sword, and 1 if it is red.
  struct SwordSlash {
    SwordSlash(AttackType type, int level, int color) : Type(type), Level(level), Color(color) {}
    AttackType Type;
    int Level, Color;
  };

  // Of the attack area while the player gathers strength, and afterwards.
  static constexpr glm::vec2 MaxSizeAttackCollider{3.5f, 2.5f}, MinSizeAttackCollider{2.8f, 1};

  bool CheckParryEnemyDirection = true;  // authored: only who looks at the player is parried

  Core::SimpleEventParam OnParry;  // with the enemy, if it was one
  Core::SimpleEvent OnSwordHit;    // a blow has found somebody

  engine::Ref<SwordAnimatorInyector> SlashAnimator;

  void Attack(Hit swordHit) override;
  void OnHit(Hit hit) override;
  bool SuccessParryChance(const Hit& hit);                          // turns the blow aside, if that can be done
  bool IsEnemySameDirection(const engine::Object* attacker) const;  // it looks at the player, if that is asked for
  SwordSpark* GetSwordSparks(const glm::vec3& position);

 protected:
  void OnAwake() override;
  void OnStart() override;

 private:
  void ShowImpact(IDamageable& target, const Hit& hit);
  void Bleed(glm::vec2 at, DamageType damageType);
  void OnEnemyDamaged(engine::Object* damaged, const Hit& hit);

  engine::Ref<Zerizazu> _zerizazu;
  engine::Ref<SwordSparkSpawner> _swordSparkSpawner;
  engine::Ref<BloodSpawner> _bloodSpawner;
};
