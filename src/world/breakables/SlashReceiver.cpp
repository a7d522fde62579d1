/*
 * Turns hits into uses, pushes or sounds. SlashReceiver::Damage checks the player's side and then
 * uses the actionables on its OnHitUse objects; ActionableForce can be one of these and turns the
 * call into an impulse on its Body.
 */
#include "world/breakables/SlashReceiver.h"

#include "audio/FMODAudioManager.h"
#include "core/LogicManager.h"
#include "engine/physics/Body.h"
#include "player/Zerizazu.h"

DESCRIBE(SlashReceiver, FIELDS(OnHitUse, receiveHitsFrom, HitSoundFx) CALLS(Use))
DESCRIBE(ActionableForce, FIELDS(force, fromZerizazu, forceOriginOffset) CALLS(Use, HeavyUse, Impact))
DESCRIBE(ImpacteableObject, FIELDS(onImpactSound, bleedOnImpact, sparksOnImpact, damageArea))

void SlashReceiver::Damage(Hit hit) {
  if (!PlayerStandsOn(receiveHitsFrom, Position())) return;
  for (const engine::Object* object : OnHitUse) {
    if (!object) continue;
    for (IActionable* actionable : object->GetAll<IActionable>()) {
      // Receivers may list each other or themselves; using them here could recurse without end.
      if (dynamic_cast<SlashReceiver*>(actionable)) continue;
      auto* pushed = hit.DamageType == DamageType::Heavy ? dynamic_cast<ActionableForce*>(actionable) : nullptr;
      pushed ? pushed->Impact(2) : actionable->Use();
    }
  }
  Core::Audio->PlaySfx(HitSoundFx);
}

void ActionableForce::Impact(float mult) {
  constexpr float kNothing = 0.00001f;
  glm::vec2 impulse(1, 1);
  if (const Zerizazu* player = Core::Logic->Zerizazu; player && fromZerizazu) {
    const glm::vec2 away = glm::vec2(Position() - player->Position()) - forceOriginOffset;
    // A zero vector cannot be normalized. With away (3, 4), force 10 and mult 2 the impulse is
    // (12, 16), whatever the distance.
    impulse = glm::length(away) > kNothing ? glm::normalize(away) * force * mult : glm::vec2(0);
  }
  if (auto* body = Get<engine::Body>()) body->AddImpulse(impulse);
}

void ImpacteableObject::Damage(Hit) { Core::Audio->PlaySfx(onImpactSound); }
