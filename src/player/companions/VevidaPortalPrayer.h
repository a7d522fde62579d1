#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "engine/scene/Layers.h"
#include "player/companions/HoveringSummon.h"

class BossAreaSummonAttack;
class GhostTrailGenerator;
class VevidaPortalPrayerAttack;

// The woman of the portals. At each stroke of the player she breaks out of her mirror and dives at the ground ahead,
// where a row of pillars rises.
class VevidaPortalPrayer : public HoveringSummon {
  COMPONENT(VevidaPortalPrayer, HoveringSummon)
  engine::Ref<VevidaPortalPrayerAttack> Attack;
  engine::Ref<GhostTrailGenerator> GhostTrail;

 protected:
  void OnAwake() override;
};

class VevidaPortalPrayerBehaviour : public SummonBehaviour {
  COMPONENT(VevidaPortalPrayerBehaviour, SummonBehaviour)
  enum class VevidaPortalState { Idle, Follow, Attack, Vanish };

  // Authored: her dive, in units.
  float HorizontalAttackDistance = 4;
  float VerticalAttackDistance = 1;  // where there is no floor
  float MaxDistanceToHitGround = 9;
  engine::LayerMask FloorMask;
  engine::Ref<BossAreaSummonAttack> Pillar;
  engine::Ref<engine::Object> PortalShatteringVfx, LandingVfx;  // templates

  VevidaPortalState currentState = VevidaPortalState::Idle;
  bool ReappearFlag = false;  // she was called again before she had gone

  void SetState(VevidaPortalState state) { currentState = state; }  // the attack's clip ends the attack with this
  void Follow() override { currentState = VevidaPortalState::Follow; }
  glm::vec3 GetMasterOffSetPosition() const override;

  // ---- for her attack state
  void BeginDive();
  void EndDive();

 protected:
  void OnAttack() override;
  void OnMasterDead() override;
  void Begin() override;
  void Tick() override;

 private:
  static constexpr float _attackCoolDown = 0.2f;  // seconds from the player's stroke to her dive
  static constexpr float kHopSeconds = 0.1f, kShortestFall = 0.1f, kLongestFall = 0.5f, kSinkSeconds = 1;
  static constexpr float kHop = 1, kAboveFloor = 0.3f, kPillarsAbove = 5;  // units
  static constexpr glm::vec2 kLandingOffset{0.7f, -0.6f};
  static constexpr float kPillarShare = 0.2f;  // of her power

  VevidaPortalPrayer& VevidaPortal() const { return static_cast<VevidaPortalPrayer&>(*Summon); }
  glm::vec2 GetActionDirection();  // where the dive ends; sets reachedGround
  void ForwardMovement();
  void StartAttack();
  void ResumeAnimation() { Summon->Animator->speed = 1; }
  void FinishAttack();
  void CheckAndSpawnLandingVfx();

  float _currentAttackCoolDown = 0;
  bool reachedGround = false;
};

// Hits each target once between StartAttacking and StopAttacking.
class VevidaPortalPrayerWeapon : public Weapon {
  COMPONENT(VevidaPortalPrayerWeapon, Weapon)
  void StartAttacking(const Hit& weaponHit);
  void StopAttacking() { isDealingDamage = false; }
  void Attack(Hit weaponHit) override;
  void OnHit(Hit weaponHit) override { static_cast<HoveringSummon&>(*WeaponOwner).FeelHit(weaponHit); }

 protected:
  void OnUpdate() override;

 private:
  Hit hit;
  bool isDealingDamage = false;
  std::vector<engine::Ref<IDamageable>> alreadyDamaged;
};

class VevidaPortalPrayerAttack : public Attack, public IDirectAttack, public IPaintAttackCollider {
  COMPONENT(VevidaPortalPrayerAttack, Attack)
  std::string HitSound;  // authored

  void SetDealsDamage(bool deals);
  bool IsCurrentlyDealingDamage() const override { return dealsDamage; }
  void CreateHit() override;
  void SetDamage(int damage) override;

 protected:
  void OnAwake() override { vevidaPortalWeapon = Host().GetBelow<VevidaPortalPrayerWeapon>(); }
  void OnStart() override { CreateHit(); }

 private:
  Hit vevidaPortalHit;
  engine::Ref<VevidaPortalPrayerWeapon> vevidaPortalWeapon;
  bool dealsDamage = false;
};
