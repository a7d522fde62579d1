#pragma once
#include "core/PoolClaim.h"
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyBehaviour.h"
#include "engine/math/Curve.h"
#include "entities/audio/EntityAudio.h"

class HomingProjectile;
class Projectile;
class ProjectileWeapon;
class RarazodBehaviour;

// The brazier in Rarazod's arena. It has no hurt box.
class HomingBonfire : public Enemy {
  COMPONENT(HomingBonfire, Enemy)
  HomingBonfire() { UseHealthBar = false; }

 protected:
  void TakeHit(const Hit&) override {}
};

class HomingBonfireAnimationInyector : public EnemyAnimatorInyector {
  COMPONENT(HomingBonfireAnimationInyector, EnemyAnimatorInyector)
  static constexpr engine::AnimatorId Half = "HALF", Full = "FULL", Explode = "EXPLODE";

  void EventAnimation_Attack();  // fires a volley
};

class HomingBonfireAudio : public EntityAudio {
  COMPONENT(HomingBonfireAudio, EntityAudio)
  std::string Brazier_Ignition2, Brazier_Broken;  // authored: paths of events
};

// Fires volleys of homing fireballs, for the brazier and for Rarazod herself.
class HomingBonfireAttack : public EnemyAttack {
  COMPONENT(HomingBonfireAttack, EnemyAttack)
  // Authored.
  engine::Ref<engine::Object> ProjectileWeapon;  // the fireball's template
  int PoolSize = 20;
  glm::vec2 OffsetPosition{0};
  engine::Ref<RarazodBehaviour> rarazodBehaviour;

  // Authored, and set by her attacks.
  int NumProjectiles = 1;
  bool UseCastingPosition = false;  // instead of its owner's position
  glm::vec2 CastingPosition{0};
  float HorizontalSpacingFactor = 1, VerticalSpacingFactor = 1;
  bool ChargesRarazod = false;  // the fireballs fly to her, not to the player

  static glm::vec2 CellOf(int number, int count);  // where a volley's fireball starts, counted from 1
  void FireProjectile();
  bool IsAnyProjectileActive() const;
  void ClearAll();

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  static constexpr float kTargetOffsetFactor = 5, kAbsorbedWithin = 1.3f;
  static constexpr float kChargeSpeedFactor = 2, kChargeTurnFactor = 3;

  void SetupProjectileWeapon(::ProjectileWeapon& projectileWeapon);
  void HomingProjectile_OnLifeEndedEvent(Projectile& projectile);

  bool prevOffestWasPositive = true;
  std::vector<engine::Ref<HomingProjectile>> homingProjectiles;  // all that it has ever fired
  PoolClaim _fireballs;
};

// While it is lit the brazier throws fire at the player, or feeds Rarazod with it. Her attacks light it and put it out.
class HomingBonfireBehaviour : public EnemyBehaviour {
  COMPONENT(HomingBonfireBehaviour, EnemyBehaviour)
  enum class HomingBonfireStates { Idle, Attack, ChargeRarazod };

  // Authored.
  float AttackCooldown = 1;  // seconds between two volleys at the player
  engine::Ref<HomingBonfireAttack> BonfireAttack;
  engine::Ref<engine::Object> HaloMask, RampLight;  // its light
  engine::Curve ChargeRate;                         // seconds between two volleys at her, over the share of the charge
  float TimeToMaxRate = 1;                          // seconds that a charge lasts

  bool IsSpawningRarazod = true;  // it stays idle until her intro is over
  bool IsActive = false, IsChargingRarazod = false, IsFullyCharged = false;
  HomingBonfireStates CurrentState = HomingBonfireStates::Idle;

  void SetupAttack(float attackCooldown, int numProjectiles, bool useCastingPosition, glm::vec2 castingPosition,
                   float horizontalSpacingFactor, float verticalSpacingFactor);
  void SetupAttack(int numProjectiles, glm::vec2 castingPosition, float horizontalSpacingFactor,
                   float verticalSpacingFactor);
  void FireProjectile() { BonfireAttack->FireProjectile(); }
  bool IsAnyProjectileVisible() const { return BonfireAttack->IsAnyProjectileActive(); }

  void ActivateBonfire(bool changeMask, float animDelay, float enlargeDelay);
  void DeactivateBonfire(bool changeMask, bool explode);
  void EnlargeMask();  // its light spreads over the arena, and stays
  void StartChargingRarazod(float timeToMaxRate);
  void StopChargingRarazod() { IsChargingRarazod = BonfireAttack->ChargesRarazod = false; }
  void SetActive(bool active, bool explode);
  void ShowFlames(bool half, bool full);

  void Idle() override;
  void Attack() override;
  void ChargeRarazod();
  void Damage() override {}
  void Wander() override {}
  void Chase(engine::Object*) override {}
  void StopMovement() override {}

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  static constexpr float kSmallest = 0.01f, kSpread = 100, kSpreadingSeconds = 10;  // scales of its light

  void SwitchToState(HomingBonfireStates targetState);
  engine::Sequence LightAfter(float seconds);
  static void Swell(engine::Object& light, glm::vec3 scale, float delay, float hold);

  engine::SequenceHandle _lighting;
};
