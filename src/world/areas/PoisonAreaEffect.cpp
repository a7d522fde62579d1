#include "world/areas/PoisonAreaEffect.h"

#include "audio/FMODAudioManager.h"
#include "core/LogicManager.h"
#include "effects/MasterShaderEffects.h"
#include "engine/math/Motion.h"
#include "player/Zerizazu.h"

DESCRIBE(PoisonAreaEffect, FIELDS(DamageAmount, DamageAudioEffect, DamageEffectMaterial))

void PoisonAreaEffect::OnAwake() {
  _hit = {.AttackingEntity = &Host(),
          .DamageType = DamageType::Simple,
          .DamageElement = DamageElement::Toxic,
          .Unnavoidable = true,
          .DamageAmount = DamageAmount};
}

void PoisonAreaEffect::OnStayAreaEffect() {
  _victims = Population;
  for (engine::Object* victim : _victims)
    if (victim) Poison(*victim);
}

void PoisonAreaEffect::Poison(engine::Object& victim) {
  _hit.DamageAmount = DamageAmount;
  if (auto* entity = victim.GetAbove<Entity>()) {
    if (entity->Status.Dead) return;
    PoisonEntity(*entity, victim);
  } else if (auto* damageable = victim.GetAbove<IDamageable>()) {
    damageable->Damage(_hit);
  }
  Core::Audio->PlaySfx(DamageAudioEffect);
}

void PoisonAreaEffect::PoisonEntity(Entity& entity, const engine::Object& victim) {
  if (auto* damageable = dynamic_cast<IDamageable*>(&entity)) {
    _hit.DamageAmount = entity.GetReducedDamage(_hit);
    damageable->Damage(_hit);
  }
  if (entity.Status.Dead) std::erase_if(Population, [&](const engine::Object* inside) { return inside == &victim; });
  auto* effects = entity.Host().GetBelow<MasterShaderEffects>();
  if (effects && DamageEffectMaterial) effects->DamageEffectBlink(0, kBlinkSeconds, DamageEffectMaterial);
}

// ---- its fog

// A sprite below a poison area. While the poison is switched off, it clears as the player comes near.
class VenomFog : public engine::Component {
  COMPONENT(VenomFog, engine::Component)
  // Authored.
  engine::Colour normalColor, venomColor;
  float maxReactDistance = 0;  // units

 protected:
  void Wake() override {
    spr = Get<engine::SpriteRenderer>();
    poisonArea = Host().GetAbove<PoisonAreaEffect>();
  }
  void Tick() override {
    const Zerizazu* player = Core::Logic->Zerizazu;
    if (!player || !spr || !poisonArea || !poisonArea->IsDisabled) return;
    const float distance = glm::distance(glm::vec2(player->Position()), glm::vec2(Position()));
    if (distance < maxReactDistance)
      spr->colour = engine::Mix(venomColor, normalColor, 1 - distance / maxReactDistance);
  }

 private:
  engine::Ref<engine::SpriteRenderer> spr;
  engine::Ref<PoisonAreaEffect> poisonArea;
};

DESCRIBE(VenomFog, FIELDS(normalColor, venomColor, maxReactDistance))
