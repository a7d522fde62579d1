/*
 * Throws up pages from a pool when something in TargetMask enters the heap, and again while it
 * moves about inside. ContactEnter makes the first burst, and Tick the later ones, once both the
 * time and the distance since the last burst suffice. SpawnFlyingPages records place and time for
 * that test. Each page then picks its own flight and speed on reuse.
 */
#include "world/traps/GhostTriggerTrap.h"

#include "audio/FMODAudioManager.h"
#include "core/Core.h"
#include "core/PoolManager.h"
#include "engine/math/Random.h"
#include "engine/scene/Time.h"

DESCRIBE(GhostTriggerTrap,
         FIELDS(TargetMask, GhostTriggerPrefab, NumPages, Offset, TriggerTimeOffset, BlowPaperSheetFx))

void GhostTriggerTrap::ContactEnter(engine::Collider& other) {
  if (!GhostTriggerPrefab || !TargetMask.Has(other.Host().Layer())) return;
  Target = &other.Host();
  TargetIsInsideTrap = true;
  SpawnFlyingPages(Target->Position());
}

void GhostTriggerTrap::ContactExit(engine::Collider& other) {
  if (TargetMask.Has(other.Host().Layer())) TargetIsInsideTrap = false;
}

// The walker's spawn point is compared, not his own place: Offset alone would count as a move in every frame.
void GhostTriggerTrap::Tick() {
  if (!TargetIsInsideTrap || !Target) return;
  _currentTriggerLapse -= engine::Time::delta;
  const glm::vec2 next = glm::vec2(GetSpawnPagesPosition(Target->Position())) + Offset;
  if (_currentTriggerLapse <= 0 && glm::distance(next, glm::vec2(OldSpawnPosition)) > _distanceOffset)
    SpawnFlyingPages(Target->Position());
}

// Keeps x at least 0.1 inside the heap's edges and leaves the height alone. For a heap from 2 to
// 6, a walker at 6.5 gets 5.9. In a heap narrower than 0.2 the right-hand limit wins.
glm::vec3 GhostTriggerTrap::GetSpawnPagesPosition(const glm::vec3& targetPosition) const {
  constexpr float kMargin = 0.1f;
  const engine::Rect heap = TrapCollider->WorldBounds();
  const float x = std::min(std::max(targetPosition.x, heap.low.x + kMargin), heap.high.x - kMargin);
  return {x, targetPosition.y, targetPosition.z};
}

void GhostTriggerTrap::SpawnFlyingPages(const glm::vec3& position) {
  const glm::vec3 place = GetSpawnPagesPosition(position) + glm::vec3(Offset, 0);
  // Includes Offset, as does the point that Tick compares with it.
  OldSpawnPosition = {place.x, place.y, 0};
  _currentTriggerLapse = TriggerTimeOffset;
  PlayBlowPaperSheets();
  for (int pages = engine::Random::Range(1, NumPages + 1); pages > 0; --pages) TakeFromPool(GhostTriggerPrefab, place);
}

void GhostTriggerTrap::PlayBlowPaperSheets() const { Core::Audio->PlaySfx(BlowPaperSheetFx); }

// ---- GhostTriggerEffect

DESCRIBE(GhostTriggerEffect, FIELDS(NumAnimations) CALLS(ResetAnimatorParameter))

void GhostTriggerEffect::PlayRandomAnim() {
  // Flights are numbered from 1, since 0 is the value set when a page has finished.
  Animator->Set("FLY_PAGES", engine::Random::Range(1, NumAnimations + 1));
  Animator->speed = engine::Random::Range(0.5f, 1.f);
}

void GhostTriggerEffect::ResetAnimatorParameter() {
  Animator->Set("FLY_PAGES", 0);
  Destroy();
}
