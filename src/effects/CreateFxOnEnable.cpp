/*
 * Claims n copies of the effect on waking; after each enabling it waits, plays the sound and takes
 * one copy from the pool.
 */
#include "effects/CreateFxOnEnable.h"

#include "audio/FMODAudioManager.h"
#include "core/Core.h"
#include "core/PoolManager.h"

DESCRIBE(CreateFxOnEnable, FIELDS(n, toInstantiate, delay, offset, fxOneshotSound))

void CreateFxOnEnable::Wake() { _effects.Claim(toInstantiate, n); }

engine::Sequence CreateFxOnEnable::Create() {
  co_await engine::Seconds(delay);
  Core::Audio->PlayOneShot(fxOneshotSound);
  const PoolManager* pools = PoolManager::Instance();
  // The sound has been played by now, even if there is no pool to take from.
  if (!toInstantiate || !pools || !pools->HasPool(*toInstantiate)) co_return;
  const glm::vec3 place(glm::vec2(Position()) + offset, 0);
  if (engine::Object* effect = TakeFromPool(toInstantiate, place, Host().Rotation()))
    effect->SetLocalScale(Host().LocalScale());
}
