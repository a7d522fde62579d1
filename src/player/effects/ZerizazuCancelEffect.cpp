/*
 * Takes a pooled burst beside the player and triggers the colour flash. Begin must have found the
 * player above this object, because the spawn position reads his facing.
 */
#include "player/effects/ZerizazuCancelEffect.h"

#include "core/PoolManager.h"
#include "core/util/GameplayUtils.h"
#include "effects/MasterShaderEffects.h"
#include "player/Zerizazu.h"

DESCRIBE(ZerizazuCancelEffect, FIELDS(cancelVFX, shaderEffects, Offset))

void ZerizazuCancelEffect::Begin() {
  constexpr int kBursts = 3;
  _zerizazu = Host().GetAbove<Zerizazu>(engine::Search::All);
  PreparePoolOnce(cancelVFX, kBursts);
}

glm::vec2 ZerizazuCancelEffect::GetSpawnPosition() const {
  // Only x is mirrored: with a sign of -1, an Offset of (1, 0.5) becomes (-1, 0.5).
  return glm::vec2(Position()) + Offset * glm::vec2(SignOf(_zerizazu->Status.Orientation), 1);
}

void ZerizazuCancelEffect::PlayCancelEffect() {
  TakeFromPool(cancelVFX, {GetSpawnPosition(), 0}, Host().Rotation());
  if (shaderEffects) shaderEffects->TriggerColorFlash();
}
