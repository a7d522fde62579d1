#pragma once
#include "entities/combat/Weapon.h"

class MasterShaderEffects;

// One of the shields that circle the player. It strikes whatever enters its area, and destroys projectiles.
class ZerizazuShield : public Weapon {
  COMPONENT(ZerizazuShield, Weapon)
  // Authored.
  float Strength = 0;
  ::DamageType DamageType = ::DamageType::Normal;
  ::DamageElement DamageElement = ::DamageElement::Normal;
  std::string HitSoundFx;

  engine::Ref<::AttackArea> AttackArea;

  void Attack(Hit weapondHit) override;
  void OnHit(Hit) override {}
  void SmallDistortion();

 protected:
  void OnAwake() override;
  void OnUpdate() override;

 private:
  void OnEnterAttackArea(ICollisionEmitter&, const Collider2DParam&);

  engine::Ref<MasterShaderEffects> shieldEffects;
  Hit _shieldHit;
};

// Turns its children around itself, evenly spaced.
class Orbit : public engine::Component {
  COMPONENT(Orbit, engine::Component)
  float radius = 0;  // units
  float period = 1;  // seconds for a turn

 protected:
  void Tick() override;

 private:
  float _angle = 0;  // radians
};

// The pooled ring of shields. It follows the player, opens when it is taken, and closes before it goes back.
class ZerizazuShieldSystem : public PoolObject {
  COMPONENT(ZerizazuShieldSystem, PoolObject)
  // Authored.
  glm::vec2 OffSetPosition{0};  // of its centre, from the player
  float Radious = 2;            // units, when it is open
  float Frequency = 2;          // seconds for a turn
  float FollowSpeed = 3;        // the share of the way to the player that it goes in a second
  float deployTime = 5;         // seconds to open

  void OnObjectReuse() override { DeployShields(deployTime); }
  void DeployShields(float time);
  void SetShieldsOwner(Entity& owner);
  void DisposeShield(float time);

 protected:
  void Wake() override { _orbit = Get<Orbit>(); }
  void LateTick() override { FollowPlayer(); }

 private:
  void FollowPlayer();

  engine::Ref<Orbit> _orbit;
};

// Keeps the player's ring of shields, which leaves with him.
class ShieldSystemPrayer : public engine::Component {
  COMPONENT(ShieldSystemPrayer, engine::Component)
  engine::Ref<engine::Object> ShieldSystem;  // authored: the template

  void InstantiateShield();
  void DisposeShield();

 protected:
  void Begin() override;
  void OnDisable() override;

 private:
  engine::Ref<ZerizazuShieldSystem> _instantiatedShield;
};
