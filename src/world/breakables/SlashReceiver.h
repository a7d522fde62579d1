#pragma once
#include "entities/combat/DamageArea.h"
#include "world/Actionables.h"

// Uses other objects each time it is hit.
class SlashReceiver : public PersistentObject, public PlainActionable, public IDamageable {
  COMPONENT(SlashReceiver, PersistentObject)
  using DAMAGEABLE_DIRECTION_LOCK = DamageableDirection;

  // Authored.
  std::vector<engine::Ref<engine::Object>> OnHitUse;  // every IActionable on them, but for other receivers
  DAMAGEABLE_DIRECTION_LOCK receiveHitsFrom = DAMAGEABLE_DIRECTION_LOCK::BOTH;
  std::string HitSoundFx;

  void Use() override { Damage({.DamageAmount = 100}); }
  void Damage(Hit hit) override;
  glm::vec3 GetPosition() const override { return Position(); }
};

// Pushes the Body on its object when it is used, twice as hard when a SlashReceiver passes a heavy hit on.
class ActionableForce : public engine::Component, public PlainActionable {
  COMPONENT(ActionableForce, engine::Component)
  // Authored.
  float force = 10;
  bool fromZerizazu = true;  // away from the player; otherwise the impulse is always (1, 1)
  glm::vec2 forceOriginOffset{0};

  void Use() override { Impact(1); }
  void HeavyUse() { Impact(2); }
  void Impact(float mult);
};

// A prop that only answers a hit with a sound.
class ImpacteableObject : public engine::Component, public IDamageable {
  COMPONENT(ImpacteableObject, engine::Component)
  // Authored.
  std::string onImpactSound;
  bool bleedOnImpact = false, sparksOnImpact = true;
  engine::Ref<DamageArea> damageArea;

  void Damage(Hit) override;
  bool BleedOnImpact() const override { return bleedOnImpact; }
  bool SparkOnImpact() const override { return sparksOnImpact; }
  glm::vec3 GetPosition() const override { return Position(); }
};
