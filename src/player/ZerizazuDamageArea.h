#pragma once
#include "entities/combat/DamageArea.h"

class Zerizazu;

// The player's hurt box. It decides whether a blow is taken, and what follows from it; and it makes itself small while
// the player ducks, dashes or falls forward.
class ZerizazuDamageArea : public DamageArea {
  COMPONENT(ZerizazuDamageArea, DamageArea)
  using PlayerDamagedEvent = engine::Event<Zerizazu&, const Hit&>;
  using PlayerHitEvent = engine::Event<Zerizazu&, const Hit&>;

  static PlayerDamagedEvent OnDamagedGlobal;  // after every damage
  static PlayerHitEvent OnHitGlobal;          // for every blow that arrives, taken or not
  PlayerDamagedEvent OnDamaged;

  // Authored.
  float damageAreaIncrementalXSizeFactor = 0.2f, damageAreaIncrementalXOffsetFactor = 0.2f;  // of the low box
  float InvulnerabilityLapse = 0.5f;  // after the player was hurt on the ground

  bool IsFallingForwardResized = false;                                // the box may shrink to its upper part
  bool PrayerProtectionEnabled = false;                                // nothing is taken
  glm::vec2 DefaultSkinColliderCenter{0}, DefaultSkinColliderSize{0};  // of the collider that walls meet

  void TakeDamage(Hit hit, bool force = false) override;
  bool CanTakeHit(const Hit& hit) const;
  void HitDisplacement(const glm::vec3& enemyPos);  // pushes the player back, on the ground
  void HitDisplacementForce(const glm::vec3& enemyPos);
  void EnableEnemyAttack(bool enable);

  void ResizeDamageArea();  // to one of these, by what the player does
  void SetDefaultDamageArea();
  void SetBottomSmallDamageArea();
  void SetTopSmallDamageArea();

 protected:
  void OnAwake() override;
  void OnStart() override;
  void OnUpdate() override;
  void BumpEnter(engine::Collider& other) override;

 private:
  void SetShape(glm::vec2 offset, glm::vec2 size);
  void FeelHit(const Hit& hit) const;
  void SetDamageAnimation(const Hit& hit);
  void RaiseDamageEvent(const Hit& hit);
  void CheckZerizazuKilledEvent(float damage, const engine::Object* attacker) const;

  engine::Ref<Zerizazu> _zerizazu;
  engine::Ref<engine::BoxCollider> _damageAreaCollider;
  glm::vec2 _damageAreaOriginalOffset{0}, _damageAreaOriginalSize{0};
};
