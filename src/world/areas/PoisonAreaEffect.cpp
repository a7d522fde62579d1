/*
 * Hits the creatures inside at each interval, using one hit record whose amount is set anew for
 * each victim. Two switches stop the damage: IsDisabled in the base, and _cleared, which leaves
 * the interval and the enter and exit calls running. The fog sprite reads IsDisabled of the area
 * above it and tints itself by the player's distance. The state behaviour works apart from both
 * and only times a trigger of its animator.
 */
#include "world/areas/PoisonAreaEffect.h"

#include "audio/FMODAudioManager.h"
#include "core/LogicManager.h"
#include "effects/MasterShaderEffects.h"
#include "engine/animation/Animator.h"
#include "engine/math/Motion.h"
#include "engine/scene/Time.h"
#include "player/Zerizazu.h"

DESCRIBE(PoisonAreaEffect, FIELDS(DamageAmount, DamageAudioEffect, DamageEffectMaterial) CALLS(Clear))

void PoisonAreaEffect::OnAwake() {
  _hit = {.AttackingEntity = &Host(),
          .DamageType = DamageType::Simple,
          .DamageElement = DamageElement::Toxic,
          .Unnavoidable = true,
          .DamageAmount = DamageAmount};
}

void PoisonAreaEffect::OnStayAreaEffect() {
  if (_cleared) return;
  _victims = Population;
  for (engine::Object* victim : _victims)
    if (victim) Poison(*victim);
}

void PoisonAreaEffect::Poison(engine::Object& victim) {
  // PoisonEntity leaves its reduced amount in the shared hit. If 10 was reduced to 6 for one
  // victim, the next would start from 6 without this line.
  _hit.DamageAmount = DamageAmount;
  if (auto* entity = victim.GetAbove<Entity>()) {
    if (entity->Status.Dead) return;
    PoisonEntity(*entity, victim);
  } else if (auto* damageable = victim.GetAbove<IDamageable>()) {
    damageable->Damage(_hit);
  }
  // Plays once for each victim, so three creatures give three sounds at one interval. An entity
  // that was already dead has returned above and makes none.
  Core::Audio->PlaySfx(DamageAudioEffect);
}

void PoisonAreaEffect::PoisonEntity(Entity& entity, const engine::Object& victim) {
  if (auto* damageable = dynamic_cast<IDamageable*>(&entity)) {
    _hit.DamageAmount = entity.GetReducedDamage(_hit);
    damageable->Damage(_hit);
  }
  // A dead entity leaves Population at once, without waiting for its colliders to go. The blink
  // below still shows for the hit that killed it.
  if (entity.Status.Dead) std::erase_if(Population, [&](const engine::Object* inside) { return inside == &victim; });
  auto* effects = entity.Host().GetBelow<MasterShaderEffects>();
  if (effects && DamageEffectMaterial) effects->DamageEffectBlink(0, kBlinkSeconds, DamageEffectMaterial);
}

// ---- fog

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
    // Being strictly nearer also keeps a maxReactDistance of 0 from dividing. With 8 units, a
    // player 2 units away gives the weight 1 - 2 / 8 = 0.75 for normalColor; from 8 units on, the
    // sprite keeps its last colour.
    if (distance < maxReactDistance)
      spr->colour = engine::Mix(venomColor, normalColor, 1 - distance / maxReactDistance);
  }

 private:
  engine::Ref<engine::SpriteRenderer> spr;
  engine::Ref<PoisonAreaEffect> poisonArea;
};

DESCRIBE(VenomFog, FIELDS(normalColor, venomColor, maxReactDistance))

// The fog that comes and goes (content/graphs/world/breathing-poison.json): sets "SHOW" or "HIDE" once its state has
// lasted for a while. Files know it by this name, but it has nothing to do with the boss.
class SnakePoisonAreaAnimationBehaviour : public engine::StateBehaviour {
  DESCRIBED(SnakePoisonAreaAnimationBehaviour, engine::StateBehaviour)
  enum class POSION_AREA_TRIGGER { SHOW, HIDE };

  // Authored.
  POSION_AREA_TRIGGER TriggerToSet = POSION_AREA_TRIGGER::SHOW;
  float WaitTimeBeforeSettingTrigger = 0;  // seconds

  void OnStateEnter(engine::Animator&, const engine::StateInfo&) override { timeWaited = 0; }
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo&) override {
    // The time runs on after the limit, so the trigger is set at each further update until the
    // state is left. Only entering a state starts the count again.
    if ((timeWaited += engine::Time::delta) > WaitTimeBeforeSettingTrigger)
      animator.SetTrigger(TriggerToSet == POSION_AREA_TRIGGER::HIDE ? T_HIDE : T_SHOW);
  }

 private:
  static constexpr engine::AnimatorId T_SHOW = "SHOW", T_HIDE = "HIDE";
  float timeWaited = 0;
};
DESCRIBE(SnakePoisonAreaAnimationBehaviour, FIELDS(TriggerToSet, WaitTimeBeforeSettingTrigger))
