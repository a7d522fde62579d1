#include "player/Zerizazu.h"

#include "engine/physics/Body.h"
#include "entities/AttackArea.h"
#include "entities/DamageArea.h"
#include "player/PlatformCharacterInput.h"

DESCRIBE(Zerizazu, FIELDS(Normal, Heavy, Critical, obtainsFervour, GuiltDrop, AllowEquipSwords, Cherubs))

void Zerizazu::OnAwake() {
  RigidBody = Get<engine::Body>();
  AttackArea = Host().GetBelow<::AttackArea>();
}

void Zerizazu::OnStart() { LevelSleepTime = {Normal, Heavy, Critical}; }

void Zerizazu::OnUpdate() { Status.IsVisibleOnCamera = IsVisibleFrom(SpriteRenderer); }

void Zerizazu::Damage(Hit hit) {
  if (EntityDamageArea) EntityDamageArea->TakeDamage(std::move(hit));
}

void Zerizazu::SetOrientation(EntityOrientation orientation, bool allowFlipRenderer, bool searchForRenderer) {
  Entity::SetOrientation(orientation, allowFlipRenderer, searchForRenderer);
}
