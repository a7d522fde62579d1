/*
 * Links a hurt box to the entity above it, announces hits and measures the collider's world
 * bounds.
 */
#include "entities/DamageArea.h"

#include "entities/Entity.h"

DESCRIBE(DamageArea, FIELDS(enemyAttackAreaLayer, RecoverTime, damageAreaCollider))

void DamageArea::Wake() {
  OwnerEntity = Host().GetAbove<Entity>(engine::Search::All);
  OnAwake();
}

// The base removes no life and ignores force; what follows is up to the listeners or an override.
void DamageArea::TakeDamage(Hit hit, bool) { onTakeDamage(hit); }

float DamageArea::DamageAreaLenght() const { return damageAreaCollider->WorldBounds().Size().y; }

glm::vec3 DamageArea::Center() const { return glm::vec3(damageAreaCollider->WorldBounds().Centre(), 0); }

glm::vec3 DamageArea::TopCenter() const {
  const engine::Rect bounds = damageAreaCollider->WorldBounds();
  return {bounds.Centre().x, bounds.high.y, 0};
}
