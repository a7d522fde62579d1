/*
 * Lends blob shadows from a level's pool to entities and keeps each one under its entity.
 * EntityShadow takes a shadow from BlobShadowManager and binds it with SetEntity; death or
 * RemoveBlobShadow sends it back to the pool. While bound, the shadow probes the floor and sets
 * its alpha, tilt and size in Tick, then follows the hurt box in LateTick. As a returned shadow
 * can go to another entity, EntityShadow compares the shadow's owner with its own before using it.
 */
#include "effects/BlobShadow.h"

#include <algorithm>

#include "core/LogicManager.h"
#include "core/util/GameplayUtils.h"
#include "engine/content/Copy.h"
#include "entities/Entity.h"
#include "entities/combat/DamageArea.h"
#include "levels/LevelInitializer.h"
#include "progression/DemakeManager.h"

DESCRIBE(BlobShadow, FIELDS(floorLayer))
DESCRIBE(BlobShadowManager, FIELDS(blobShadow))
DESCRIBE(EntityShadow, FIELDS(ShadowXOffset, ShadowYOffset) CALLS(AssignBlobShadow, RemoveBlobShadow))

static BlobShadowManager* Shadows() {
  // Null without a current level or a pool in it, so callers check the result.
  const LevelInitializer* level = Core::Logic->CurrentLevelConfig;
  return level ? level->BlobShadowManager.Get() : nullptr;
}

// ---- BlobShadow

void BlobShadow::Wake() {
  blobSpriteRenderer = Get<engine::SpriteRenderer>();
  _blobHeight = blobSpriteRenderer->Bounds().Size().y / 2;
}

void BlobShadow::Begin() {
  if (!_entity) return engine::Error("Blob shadow needs an entity to works");
}

void BlobShadow::SetEntity(Entity& entity) {
  if (_entity) return;
  _entity = &entity;
  // Without a hurt box the shadow neither probes the floor nor follows its entity.
  _entityCollider = entity.EntityDamageArea ? entity.EntityDamageArea->DamageAreaCollider() : nullptr;
  _entityShadow = entity.Host().GetBelow<EntityShadow>();
  entity.Shadow = this;
  entity.Status.CastShadow = true;
  entity.OnDeath.Add(this, &BlobShadow::OnEntityDeath);
  if (const LevelInitializer* level = Core::Logic->CurrentLevelConfig) {
    // This also overwrites the alpha, which Tick sets again unless other code controls it.
    SetLevelColor(level->levelShadowColor);
    SetHidden(level->hideShadows);
  }
}

void BlobShadow::Release() {
  if (!_entity) return;
  // Otherwise the death of this entity would later take the shadow away from its next one.
  _entity->OnDeath.Remove(this, &BlobShadow::OnEntityDeath);
  _entity = nullptr;
  // The next entity starts with the automatic alpha again.
  ManuallyControllingAlpha = false;
}

void BlobShadow::OnEntityDeath() {
  SetShadowAlpha(0);
  // StoreBlobShadow calls Release itself; the call below serves a level without a pool.
  if (BlobShadowManager* shadows = Shadows()) return shadows->StoreBlobShadow(Host());
  Release();
}

void BlobShadow::SetShadowAlpha(float alpha) { blobSpriteRenderer->colour.a = std::clamp(alpha, 0.f, 1.f); }

void BlobShadow::SetLevelColor(const engine::Colour& color) { blobSpriteRenderer->colour = color; }

void BlobShadow::Tick() {
  if (!_entity) return;
  // While the entity is out of view or a reference is missing, the last result stands; it starts
  // as true.
  if (Entity::IsVisibleFrom(_entity->SpriteRenderer) && _entityCollider && _entityShadow) _isOnFloor = IsOnFloor();
  const EntityStatus& status = _entity->Status;
  // The condition becomes an alpha of 1 or 0, with no fading in between.
  if (!ManuallyControllingAlpha) SetShadowAlpha(status.IsGrounded && !status.Dead && status.CastShadow);
  if (_isOnFloor) Tilt();
  const float size = _isOnFloor ? 1 : 0.5f;
  if (Host().LocalScale().x != size) Host().SetLocalScale({size, size, 1});
}

void BlobShadow::LateTick() {
  if (!_entity || !_entityCollider) return;
  const engine::Rect bounds = _entityCollider->WorldBounds();
  SetPosition({bounds.Centre().x, bounds.low.y, 0});
}

// Below both sides of the hurt box.
bool BlobShadow::IsOnFloor() const {
  constexpr float kDeepest = 1;
  const engine::Rect bounds = _entityCollider->WorldBounds();
  // For a hurt box from x 2 to 3 with its bottom at y 1, offsets of 0.15 and a half height of 0.1,
  // the probes start at (2.15, 1.25) and (2.85, 1.25) and reach down to y 0.25. Both must hit.
  const float height = bounds.low.y + _entityShadow->ShadowYOffset + _blobHeight;
  const float inside = _entityShadow->ShadowXOffset;
  return ProbeGround({bounds.low.x + inside, height}, kDeepest, floorLayer) &&
         ProbeGround({bounds.high.x - inside, height}, kDeepest, floorLayer);
}

void BlobShadow::Tilt() {
  constexpr float kSlope = 5;  // degrees
  const float slope = _entity->SlopeAngle;
  // The tilt has three fixed steps: a slope of 12 degrees gives 10, one of -5 gives -10, and one
  // of 3 gives 0.
  const float turn = slope >= kSlope ? ShadowRotation : slope <= -kSlope ? -ShadowRotation : 0;
  if (Host().LocalTurn() != turn) Host().SetLocalTurn(turn);
}

// ---- BlobShadowManager

engine::Object& BlobShadowManager::GetBlowShadow(const glm::vec3& position) {
  // Pooled shadows may have been destroyed in the meantime, which leaves empty references in the
  // list.
  std::erase_if(blobShadowList, [](const auto& shadow) { return !shadow; });
  // The position matters only to a new copy. A reused shadow keeps its old place until its
  // LateTick moves it.
  if (blobShadowList.empty()) return engine::Copy(*blobShadow, position, 0, &Host());
  engine::Object& shadow = *blobShadowList.back();
  blobShadowList.pop_back();
  shadow.SetActive(true);
  if (shadow.Parent() != &Host()) shadow.SetParent(&Host());
  return shadow;
}

void BlobShadowManager::StoreBlobShadow(engine::Object& shadow) {
  // A shadow listed twice would be handed to two entities.
  if (std::ranges::find(blobShadowList, &shadow, &engine::Ref<engine::Object>::Get) != blobShadowList.end()) return;
  if (auto* blob = shadow.Get<BlobShadow>()) blob->Release();
  blobShadowList.push_back(&shadow);
  shadow.SetActive(false);
}

// ---- EntityShadow

void EntityShadow::OnStart() {
  // Returning here leaves _wanted false, so OnUpdate does not fetch a shadow either.
  if (DemakeManager::IsRunning()) return;
  AssignBlobShadow();
  EntityOwner->FlagChanged.Add(this, &EntityShadow::OnFlagChanged);
}

// The BlobShadowManager comes and goes with the level's _LOGIC section. An entity in another section is there before
// it, and loses its shadow between two visits.
void EntityShadow::OnUpdate() {
  // A dead entity has lost its shadow through OnDeath and must not get another from the pool.
  if (_wanted && !HasShadow() && !EntityOwner->Status.Dead) AssignBlobShadow();
}

// Since its entity died, the shadow may have found another one.
bool EntityShadow::HasShadow() const { return BlobShadow && BlobShadow->Owner() == EntityOwner.Get(); }

void EntityShadow::AssignBlobShadow() {
  // Set before the checks, so that OnUpdate tries again if there is no pool yet.
  _wanted = true;
  BlobShadowManager* shadows = Shadows();
  if (HasShadow() || !shadows || !shadows->blobShadow || !shadows->blobShadow->Get<::BlobShadow>()) return;
  BlobShadow = shadows->GetBlowShadow(Position()).Get<::BlobShadow>();
  BlobShadow->SetEntity(*EntityOwner);
  // SetEntity applied only the level's setting; this adds the entity's own hide flag.
  ShowOrHide();
}

void EntityShadow::RemoveBlobShadow() {
  // Keeps OnUpdate from fetching a new shadow in the next frame.
  _wanted = false;
  // HasShadow keeps this from taking back a shadow that now belongs to another entity.
  if (BlobShadowManager* shadows = Shadows(); shadows && HasShadow()) shadows->StoreBlobShadow(BlobShadow->Host());
  BlobShadow = nullptr;
}

void EntityShadow::OnFlagChanged(const std::string& flag, bool) {
  if (flag == kHideFlag) ShowOrHide();
}

void EntityShadow::ShowOrHide() {
  const LevelInitializer* level = Core::Logic->CurrentLevelConfig;
  if (level && HasShadow()) BlobShadow->SetHidden(level->hideShadows || EntityOwner->HasFlag(kHideFlag));
}
