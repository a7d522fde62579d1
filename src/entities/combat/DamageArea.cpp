/*
 * Covers the victim's side of a hit. DamageArea passes each hit it is given to onTakeDamage and
 * answers questions about the hurt box's measures, DamageAreaSwapper turns its object with the
 * owner's orientation, and CustomDamageEffectsTrait shows pooled effects where it is told to.
 */
#include "entities/combat/DamageArea.h"

#include "core/PoolManager.h"
#include "core/util/GameplayUtils.h"
#include "entities/Entity.h"

DESCRIBE(DamageArea::TakeDamageEvent, FIELDS(calls))
DESCRIBE(DamageArea, FIELDS(onTakeDamage, enemyAttackAreaLayer, RecoverTime, damageAreaCollider))
DESCRIBE(DamageAreaSwapper)
DESCRIBE(CustomDamageEffectsTrait, FIELDS(fx, bloodFx) CALLS(SpawnDamageEffect, SpawnBloodEffect))

void DamageArea::Wake() {
  OwnerEntity = Host().GetAbove<Entity>(engine::Search::All);
  // An authored collider takes precedence. Owner and collider are both looked up before OnAwake,
  // so subclasses can use them there.
  if (!damageAreaCollider) damageAreaCollider = Get<engine::Collider>();
  OnAwake();
}

void DamageArea::TakeDamageEvent::operator()(const Hit& hit) const {
  // Calls bound in files run first and do not receive the hit; listeners added in code follow and
  // do.
  for (const engine::BoundCall& call : calls) call();
  Event::operator()(hit);
}

// The base passes on every hit and ignores the force flag; applying RecoverTime is left to
// subclasses.
void DamageArea::TakeDamage(Hit hit, bool) { onTakeDamage(hit); }

// Like Center and TopCenter, this needs a collider, either authored or found in Wake.
float DamageArea::DamageAreaLenght() const { return damageAreaCollider->WorldBounds().Size().y; }

glm::vec3 DamageArea::Center() const { return glm::vec3(damageAreaCollider->WorldBounds().Centre(), 0); }

glm::vec3 DamageArea::TopCenter() const {
  const engine::Rect bounds = damageAreaCollider->WorldBounds();
  return {bounds.Centre().x, bounds.high.y, 0};
}

// ---- DamageAreaSwapper

void DamageAreaSwapper::OnStart() {
  if (const DamageArea* area = EntityOwner->EntityDamageArea) _collider = area->DamageAreaCollider();
  if (!_collider) engine::Error("Damage Area Collider must be set in Damage Area");
}

void DamageAreaSwapper::OnUpdate() {
  if (_collider) MirrorX(Host(), EntityOwner->Status.Orientation);
}

// ---- CustomDamageEffectsTrait

static void ShowEffect(engine::Object* effect, const glm::vec3& position, bool mirrored) {
  PoolManager* pools = PoolManager::Instance();
  const auto* shown = effect && pools ? pools->ReuseObject(*effect, position, glm::quat(1, 0, 0, 0)) : nullptr;
  // The flip is written on every spawn, false included, because a reused object may still be
  // mirrored from its last use. Without a template or a pool manager nothing is shown.
  if (auto* renderer = shown ? shown->GameObject()->GetBelow<engine::SpriteRenderer>() : nullptr)
    renderer->flipX = mirrored;
}

void CustomDamageEffectsTrait::OnStart() {
  constexpr int kPrepared = 3;
  PreparePoolOnce(bloodFx, kPrepared);
  PreparePoolOnce(fx, kPrepared);
}

void CustomDamageEffectsTrait::SpawnDamageEffect(glm::vec3 position, bool right) { ShowEffect(fx, position, right); }
void CustomDamageEffectsTrait::SpawnBloodEffect(glm::vec3 position, bool right) {
  ShowEffect(bloodFx, position, right);
}
