/*
 * Takes the sprint's start burst and footstep clouds from pools that Wake prepares, and mirrors
 * the feet particles to the player's facing when asked.
 */
#include "player/effects/SprintEffects.h"

#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "core/util/GameplayUtils.h"
#include "engine/picture/Particles.h"
#include "player/Zerizazu.h"

DESCRIBE(SprintEffects, FIELDS(feetParticle, startParticles, sprintStartPrefab, sprintFootstepPrefab))

void SprintEffects::Wake() {
  constexpr int kStarts = 4, kSteps = 10;
  PreparePoolOnce(sprintStartPrefab, kStarts);
  PreparePoolOnce(sprintFootstepPrefab, kSteps);
}

void SprintEffects::EmitFeet(const glm::vec3& position) {
  // The footstep is put at depth 0, whatever depth the caller's position has.
  TakeFromPool(sprintFootstepPrefab, {glm::vec2(position), 0});
}

void SprintEffects::EmitOnStart() {
  // Without authored start particles the burst appears at this component's own position.
  TakeFromPool(sprintStartPrefab, startParticles ? startParticles->Position() : Position());
}

void SprintEffects::SetScaleFromOrientation() {
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (player && feetParticle) MirrorX(feetParticle->Host(), player->Status.Orientation);
}
