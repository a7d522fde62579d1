#include "player/effects/SprintEffects.h"

#include "core/GameplayUtils.h"
#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "engine/picture/Particles.h"
#include "player/Zerizazu.h"

DESCRIBE(SprintEffects, FIELDS(feetParticle, startParticles, sprintStartPrefab, sprintFootstepPrefab))

void SprintEffects::EmitFeet(const glm::vec3& position) {
  constexpr int kPool = 10;
  TakeFromPool(sprintFootstepPrefab, {glm::vec2(position), 0}, {1, 0, 0, 0}, kPool);
}

void SprintEffects::EmitOnStart() {
  constexpr int kPool = 4;
  TakeFromPool(sprintStartPrefab, startParticles ? startParticles->Position() : Position(), {1, 0, 0, 0}, kPool);
}

void SprintEffects::SetScaleFromOrientation() {
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (player && feetParticle) MirrorX(feetParticle->Host(), player->Status.Orientation);
}
