/*
 * Runs a pooled prop from reuse to destruction. OnObjectReuse gives it fresh health and time; then
 * either hits in Damage or the countdown in Tick lead to DoDestroy, which spawns the authored
 * prefabs, shakes the world, raises OnDamageableDestroyed and finally gives up the object.
 */
#include "world/breakables/SimpleDamageableObject.h"

#include "camera/CameraManager.h"
#include "core/PoolManager.h"
#include "engine/math/Random.h"
#include "engine/picture/RigShaker.h"
#include "engine/picture/SpriteRenderer.h"
#include "screen/ScreenFreezeManager.h"
#include "screen/ShockwaveManager.h"

DESCRIBE(SimpleDamageableObject,
         FIELDS(hpMax, sparkOnImpact, bleedOnImpact, shouldIgnoreFirstHit, hasLimitedDuration, usesRandomDurationRange,
                duration, durationRange, screenshakeOnDeath, shockwaveOnDeath, screenfreezeOnDeath,
                instantiateOnDestroy, instantiationOffset))

void SimpleDamageableObject::Wake() {
  for (engine::Object* prefab : instantiateOnDestroy) PreparePool(prefab, 1);
}

// A pooled object keeps its fields between uses, so those that a use changes are reset here; a
// _destroyed left true would make DoDestroy do nothing.
void SimpleDamageableObject::OnObjectReuse() {
  currentHp = hpMax;
  currentTtl = durationToUse =
      usesRandomDurationRange ? engine::Random::Range(durationRange.x, durationRange.y) : duration;
  firstHitIgnored = _destroyed = false;
}

void SimpleDamageableObject::SetFlip(bool flip) {
  if (auto* sprite = Host().GetBelow<engine::SpriteRenderer>()) sprite->flipX = flip;
}

void SimpleDamageableObject::Tick() {
  if (!hasLimitedDuration) return;
  currentTtl -= engine::Time::delta;
  if (currentTtl < 0) DoDestroy();
}

void SimpleDamageableObject::Damage(Hit hit) {
  // With hpMax 30, hits of 20 and shouldIgnoreFirstHit set, the first hit costs nothing, the
  // second leaves 10 and the third destroys it.
  if (shouldIgnoreFirstHit && !std::exchange(firstHitIgnored, true)) return;
  currentHp -= hit.DamageAmount;
  if (currentHp <= 0) DoDestroy();
}

void SimpleDamageableObject::DoDestroy() {
  // Marked before anything else, so a hit or timeout that arrives during the steps below cannot
  // spawn the prefabs twice.
  if (std::exchange(_destroyed, true)) return;
  for (engine::Object* prefab : instantiateOnDestroy)
    TakeFromPool(prefab, Position() + glm::vec3(instantiationOffset, 0));
  ShakeWorld();
  OnDamageableDestroyed();
  Destroy();
}

void SimpleDamageableObject::ShakeWorld() const {
  constexpr engine::RigShake kShake{
      .seconds = 0.5f, .strength = {0, -1}, .vibrato = 12, .randomness = 0.2f, .angle = 0.01f, .realTime = true};
  const CameraManager* camera = CameraManager::Instance;
  if (!camera) return;
  if (screenfreezeOnDeath) ScreenFreezeManager::SlowTime(0.15f, 0.1f);
  if (shockwaveOnDeath) camera->ShockwaveManager->Shockwave(Position(), 0.3f, 0.1f, 0.4f);
  if (screenshakeOnDeath) camera->RigShake->Shake(kShake);
}
