/*
 * Takes dash dust from pools and mirrors it to the player's facing. Start dust appears at his
 * position, stop dust ahead of his damage area at ground height, at once or after a delay.
 */
#include "player/effects/DashDustGenerator.h"

#include "core/PoolManager.h"
#include "core/util/GameplayUtils.h"
#include "entities/motion/PlatformCharacterController.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"

DESCRIBE(DashDustGenerator, FIELDS(StopDustSpawnOffsetPos, startDashDustPrefab, stopDashDustPrefab, poolsize))

void DashDustGenerator::OnStart() {
  _zerizazu = dynamic_cast<Zerizazu*>(EntityOwner.Get());
  PreparePoolOnce(startDashDustPrefab, poolsize);
  PreparePoolOnce(stopDashDustPrefab, poolsize);
}

static engine::Object* Place(engine::Object* dust, const glm::vec3& position, int poolSize, const Zerizazu& player) {
  engine::Object* placed = TakeFromPool(dust, position, {1, 0, 0, 0}, poolSize);
  if (placed) MirrorX(*placed, player.Status.Orientation);
  return placed;
}

engine::Object* DashDustGenerator::GetStartDashDust() {
  return Place(startDashDustPrefab, _zerizazu->Position(), poolsize, *_zerizazu);
}

engine::Object* DashDustGenerator::GetStopDashDust() {
  return Place(stopDashDustPrefab, StopDustPosition(), poolsize, *_zerizazu);
}

void DashDustGenerator::GetStopDashDust(float delay) {
  StopSequences();
  Start(StopDustLater(delay));
}

engine::Sequence DashDustGenerator::StopDustLater(float delay) {
  co_await engine::Seconds(delay);
  // Place and facing are read only now, so the dust appears where he is after the delay.
  GetStopDashDust();
}

glm::vec3 DashDustGenerator::StopDustPosition() const {
  constexpr float kAhead = 0.2f;
  if (!_zerizazu->DamageArea) return {};
  const engine::Rect body = _zerizazu->DamageArea->DamageAreaCollider()->WorldBounds();
  const float side = SignOf(_zerizazu->Status.Orientation);
  // For a body 1 wide centred on x = 5, facing left with no authored offset, this is 5 - 0.7 =
  // 4.3.
  const float x = body.Centre().x + side * (body.Size().x / 2 + kAhead + StopDustSpawnOffsetPos);
  const float toGround = _zerizazu->PlatformCharacterController->GroundDist();
  // Where no ground is found, the dust stays level with the bottom of his body.
  return {x, toGround == PlatformCharacterController::kNoGround ? body.low.y : body.low.y - toGround, 0};
}
