/*
 * Looks up the owning Entity in Wake and forwards the engine's calls to the trait's own hooks only
 * while there is one, so that a hook can use EntityOwner without a check.
 */
#include "core/Trait.h"

#include "engine/base/Log.h"
#include "entities/Entity.h"

DESCRIBE(Trait)

void Trait::Wake() {
  EntityOwner = Host().GetAbove<Entity>(engine::Search::All);
  // OnAwake comes after the search, so the owner is already set in it.
  if (EntityOwner) OnAwake();
}

void Trait::Begin() {
  // A missing owner is reported here alone. The other calls skip their hooks silently.
  if (EntityOwner)
    OnStart();
  else
    engine::Error(Class().name + " has no Entity. Traits won't execute.");
}

void Trait::OnEnable() {
  if (EntityOwner) OnTraitEnable();
}
void Trait::OnDisable() {
  if (EntityOwner) OnTraitDisable();
}
void Trait::PhysicsStep() {
  if (EntityOwner) OnFixedUpdate();
}
void Trait::Tick() {
  if (EntityOwner) OnUpdate();
}
void Trait::LateTick() {
  if (EntityOwner) OnLateUpdate();
}
