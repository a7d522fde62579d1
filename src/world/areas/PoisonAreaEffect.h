#pragma once
#include "engine/picture/Material.h"
#include "entities/combat/Hit.h"
#include "world/areas/AreaEffect.h"

// Hurts all that is inside it at each interval, with a toxic hit that can't be dodged.
class PoisonAreaEffect : public AreaEffect {
  COMPONENT(PoisonAreaEffect, AreaEffect)
  // Authored.
  float DamageAmount = 0;
  std::string DamageAudioEffect;
  engine::Ref<engine::Material> DamageEffectMaterial;  // the colours of the victim's blink; may be empty

  // For the clip of a fog that comes and goes. The relic that protects the player uses EnableEffect.
  void Clear(bool cleared) { _cleared = cleared; }

 protected:
  void OnAwake() override;
  void OnStayAreaEffect() override;

 private:
  static constexpr float kBlinkSeconds = 0.2f;

  void Poison(engine::Object& victim);
  void PoisonEntity(class Entity& entity, const engine::Object& victim);

  Hit _hit;
  bool _cleared = false;
  std::vector<engine::Ref<engine::Object>> _victims;  // a copy of Population, which a death changes
};
