#pragma once
#include "engine/base/NameId.h"
#include "engine/math/Curve.h"
#include "entities/combat/DamageArea.h"

class Zerizazu;

// The player's hurt box. It decides whether a hit does damage and starts the hurt animation. It shrinks while he
// crouches, dashes, lunges or jumps forward.
class ZerizazuDamageArea : public DamageArea {
  COMPONENT(ZerizazuDamageArea, DamageArea)
  using PlayerDamagedEvent = engine::Event<Zerizazu&, const Hit&>;
  using PlayerHitEvent = engine::Event<Zerizazu&, const Hit&>;

  static PlayerDamagedEvent OnDamagedGlobal;  // raised after every hit that did damage
  static PlayerHitEvent OnHitGlobal;          // raised before any test, so also for hits that do no damage
  PlayerDamagedEvent OnDamaged;

  // Authored.
  float damageAreaIncrementalXSizeFactor = 0.2f,
        damageAreaIncrementalXOffsetFactor = 0.2f;  // shares by which the low box is wider and shifted
  float InvulnerabilityLapse = 0.5f;                // seconds for which Recover protects him

  bool IsFallingForwardResized = false;                                // the box may shrink to its upper part
  bool PrayerProtectionEnabled = false;                                // set by a prayer: no hit does damage
  glm::vec2 DefaultSkinColliderCenter{0}, DefaultSkinColliderSize{0};  // of his SmartPlatformCollider

  // Protections by their reasons. Each call ends only its own, and he is safe until none is left.
  void Evade(engine::NameId reason, bool on);    // Status.Unattacable: attacks and hazards ignore him
  void Protect(engine::NameId reason, bool on);  // Status.Invulnerable: no hit does damage
  void Recover();                                // evades for a moment, to get away after a blow
  void SetHurt(bool hurt);                       // Status.IsHurt

  void TakeDamage(Hit hit, bool force = false) override;
  bool CanTakeHit(const Hit& hit) const;
  void HitDisplacement(const glm::vec3& enemyPos);  // pushes the player back, on the ground
  void HitDisplacementForce(const glm::vec3& enemyPos);
  void EnableEnemyAttack(bool enable);

  void ResizeDamageArea();  // picks one of the three below
  void SetDefaultDamageArea();
  void SetBottomSmallDamageArea();
  void SetTopSmallDamageArea();

 protected:
  void OnAwake() override;
  void OnStart() override;
  void OnUpdate() override;
  void BumpEnter(engine::Collider& other) override;

 private:
  void BePushed();
  void SetShape(glm::vec2 offset, glm::vec2 size);
  void FeelHit(const Hit& hit) const;
  void SetDamageAnimation(const Hit& hit);
  void RaiseDamageEvent(const Hit& hit);
  void CheckZerizazuKilledEvent(float damage, const engine::Object* attacker) const;

  engine::Ref<Zerizazu> _zerizazu;
  std::vector<engine::NameId> _evades, _protections;  // the reasons that hold now
  engine::Ref<engine::BoxCollider> _damageAreaCollider;
  engine::Curve _pushCurve;  // the authored one of his MotionLerper, which a GuardSlide replaces
  glm::vec2 _damageAreaOriginalOffset{0}, _damageAreaOriginalSize{0};
};
