/*
 * Wears down two kinds of scenery by hits and keeps them broken in the save. Damage lowers health;
 * at zero or below it sets destroyed, which bars further hits, and starts DestroyWall, the shared
 * sequence that plays the sound, uses the OnDestroy objects, waits, and then takes away collider
 * and layout sprite. Only the health is saved. Loading derives destroyed from it and sets the end
 * state directly, without DestroyWall, so OnDestroy is not used again.
 */
#include "world/breakables/BreakableWall.h"

#include "audio/FMODAudioManager.h"
#include "core/util/Text.h"
#include "effects/ColorFlash.h"
#include "engine/scene/Layers.h"
#include "engine/scripts/LevelScript.h"
#include "levels/LevelMarkers.h"
#include "screen/ScreenFreezeManager.h"

DESCRIBE(WornDownObject, FIELDS(OnDestroy, health, RemainTimeAfterHit, breakableFrom) CALLS(Use))
DESCRIBE(BreakableWall, FIELDS(Secret, AllowPlaySoundFx, BreakWallFx))
DESCRIBE(BreakableWall::WallPersistenceData,
         FIELDS(Life) SAVED_AS("Tools.Level.Actionables.BreakableWall+WallPersistenceData"))
DESCRIBE(PersistentBreakableObject,
         FIELDS(DamageByHits, DamageEvents, brokenStateName, changeLayerOnDestroy, hitFxSound, breakFxSound, animator))
DESCRIBE(PersistentBreakableObject::DamageEvent, FIELDS(EventName, TriggerValue))
DESCRIBE(PersistentBreakableObject::BreakablePersistentData,
         FIELDS(Life) SAVED_AS("Tools.Level.Actionables.PersistentBreakableObject+BreakablePersistentData"))

void WornDownObject::Wake() {
  layoutElement = Get<LayoutElement>();
  wallCollider = Get<engine::Collider>();
  colorFlash = Get<ColorFlash>();
  // True only when a LayoutElement was found, which is why HideLayout can use the element without
  // a null check.
  layoutMode = layoutElement && layoutElement->category == LevelBuilder::Category::Layout;
}

void WornDownObject::SetColor(const engine::Colour& colour) {
  if (layoutElement && layoutElement->SpriteRenderer) layoutElement->SpriteRenderer->colour = colour.WithAlpha(1);
}

void WornDownObject::HideLayout() {
  if (layoutMode && layoutElement->SpriteRenderer) layoutElement->SpriteRenderer->colour.a = 0;
}

void WornDownObject::BecomeFloor() { Host().SetLayer(engine::Layers::Find("Floor")); }

void WornDownObject::EnableCollider(bool enable) {
  if (wallCollider) wallCollider->SetEnabled(enable);
}

// Callers set destroyed first, so this runs once for each break. The OnDestroy objects react at
// once, while collider and sprite stay for RemainTimeAfterHit seconds, 2 unless authored
// otherwise.
engine::Sequence WornDownObject::DestroyWall() {
  if (layoutMode) SetColor({0, 1, 0});
  PlayBreakSound();
  UseAllActionables(OnDestroy);
  co_await engine::Seconds(RemainTimeAfterHit);
  EnableCollider(false);
  HideLayout();
}

// ---- BreakableWall

void BreakableWall::Tick() {
  // The collider follows the player's side every frame. Once destroyed is set it must be left
  // alone, or this would switch it on again after DestroyWall or a load has turned it off.
  if (!destroyed) EnableCollider(ZerizazuIsFacingDamageableDirection());
}

void BreakableWall::Damage(Hit hit) {
  // Hits can still arrive while DestroyWall waits; without this they would start it again and use
  // OnDestroy twice.
  if (destroyed) return;
  if (layoutMode && colorFlash) colorFlash->TriggerColorFlash();
  health -= hit.DamageAmount;
  // A wall with 150 health has 50 left after one Use, which deals 100, and breaks at the second.
  if (health > 0) return;
  destroyed = true;
  BecomeFloor();
  Secret.Reveal();
  Start(DestroyWall());
}

void BreakableWall::PlayBreakSound() {
  if (AllowPlaySoundFx) Core::Audio->PlaySfx(BreakWallFx);
}

std::unique_ptr<PersistentData> BreakableWall::GetCurrentPersistentState(const std::string&, bool) {
  auto data = CreatePersistentData<WallPersistenceData>();
  data->Life = health;
  return data;
}

void BreakableWall::SetCurrentPersistentState(const PersistentData& data, bool, const std::string&) {
  health = dynamic_cast<const WallPersistenceData&>(data).Life;
  destroyed = health <= 0;
  if (destroyed) BecomeFloor(), HideLayout();
  EnableCollider(!destroyed);
}

// ---- PersistentBreakableObject

void PersistentBreakableObject::Wake() {
  WornDownObject::Wake();
  SendHealthToAnimator();
}

void PersistentBreakableObject::Damage(Hit hit) {
  if (!PlayerStandsOn(breakableFrom, Position()) || destroyed) return;
  HitReaction();
  health -= DamageByHits ? 1 : hit.DamageAmount;
  SendHealthToAnimator();
  // The lower limit keeps a hugely negative health inside the range of int, where the conversion
  // would otherwise be undefined. Fractions are cut off: 2.5 is compared as 2.
  CheckDamageEvents(int(std::max(health, -1e9f)));
  if (health > 0) return PlayFxSound(hitFxSound);
  destroyed = true;
  if (changeLayerOnDestroy) BecomeFloor();
  PlayFxSound(breakFxSound);
  Start(DestroyWall());
}

void PersistentBreakableObject::HitReaction() {
  constexpr float kTimeScale = 0.01f, kSeconds = 0.05f;
  ScreenFreezeManager::SlowTime(kTimeScale, kSeconds);
  if (colorFlash) colorFlash->TriggerColorFlash();
}

void PersistentBreakableObject::SendHealthToAnimator() {
  if (animator) animator->Set("HEALTH", health);
}

void PersistentBreakableObject::CheckDamageEvents(int currentLife) const {
  // Counted hits take exactly 1 each, so no whole value on the way down is jumped over; free
  // damage amounts could skip a TriggerValue.
  if (!DamageByHits) return;
  for (const auto& [name, value] : DamageEvents) {
    if (value != currentLife || IsBlank(name)) continue;
    // Trims the name: in " OPEN " first is 1 and last is 4, so four characters are broadcast.
    const size_t first = name.find_first_not_of(" \t\r\n"), last = name.find_last_not_of(" \t\r\n");
    engine::LevelScript::Broadcast(name.substr(first, last - first + 1));
  }
}

void PersistentBreakableObject::PlayFxSound(const std::string& path) { Core::Audio->PlaySfx(path); }

void PersistentBreakableObject::PlayBreakSound() { Core::Audio->PlaySfxOnCatalog("BREAK_WALL"); }

void PersistentBreakableObject::SetDestroyedState() {
  if (animator && !brokenStateName.empty()) animator->Play(engine::AnimatorId(brokenStateName));
  if (changeLayerOnDestroy) BecomeFloor();
  HideLayout();
}

std::unique_ptr<PersistentData> PersistentBreakableObject::GetCurrentPersistentState(const std::string&, bool) {
  auto data = CreatePersistentData<BreakablePersistentData>();
  data->Life = health;
  return data;
}

void PersistentBreakableObject::SetCurrentPersistentState(const PersistentData& data, bool, const std::string&) {
  health = dynamic_cast<const BreakablePersistentData&>(data).Life;
  SendHealthToAnimator();
  destroyed = health <= 0;
  if (destroyed) SetDestroyedState();
  EnableCollider(!destroyed);
}
