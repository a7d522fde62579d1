#pragma once
#include "engine/animation/Animator.h"
#include "entities/combat/Weapon.h"

// A pooled ring that spreads for a moment. It deals no damage by itself: an attack on its object calls Attack.
class ShockwaveArea : public Weapon {
  COMPONENT(ShockwaveArea, Weapon)
  // Authored.
  engine::Ref<engine::Object> damageArea;  // a child, whose scale is set back to 1 at each reuse
  float duration = 1.2f;                   // seconds until it goes back to its pool
  std::string shockwaveSound;
  float radius = 0, maxAudioDistance = 20, minAudioDistance = 7;  // have no effect

  engine::Ref<::AttackArea> AttackArea;

  void OnObjectReuse() override;
  virtual void Activate();
  void PlayAreaSound();
  void ShockwaveEffect();  // for a clip event: distorts the picture
  void SetOwner(Entity* owner);
  void Attack(Hit weapondHit) override;
  void OnHit(Hit) override { engine::Note("ON AREA HIT"); }

 protected:
  void OnUpdate() override;

 private:
  static constexpr engine::AnimatorId ActivateParam = "ACTIVATE";

  engine::Ref<engine::Animator> _animator;
  float counter = 0;  // seconds since the last reuse
};
