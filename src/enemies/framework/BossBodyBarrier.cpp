/*
 * Moves the player sideways out of a box, a little in each frame, until he no longer overlaps it,
 * and disables the box when the Enemy above it dies.
 */
#include "enemies/framework/BossBodyBarrier.h"

#include <algorithm>

#include "core/LogicManager.h"
#include "enemies/framework/Enemy.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Time.h"
#include "entities/motion/PlatformCharacterController.h"
#include "player/Zerizazu.h"

DESCRIBE(BossBodyBarrier, CALLS(EnableCollider, DisableCollider))

void BossBodyBarrier::Begin() {
  if (Enemy* enemy = Host().GetAbove<Enemy>()) enemy->OnDeath.Add(this, &BossBodyBarrier::EnemyOnEntityDie);
}

void BossBodyBarrier::LateTick() {
  constexpr float kHalfWidth = 0.35f, kHeight = 1.6f;  // of the player
  Zerizazu* player = Core::Logic->Zerizazu;
  if (!player || player->Status.Dead || !BossBodyBarrierCollider->Enabled() || !BossBodyBarrierCollider->IsTrigger())
    return;
  const engine::Rect box = BossBodyBarrierCollider->WorldBounds();
  const glm::vec3 at = player->Position();
  // How far he is inside, from the nearer side. In a box 3 wide, 1 from its centre, that is 1.5 +
  // 0.35 - 1 = 0.85; at 60 frames a second he then moves 16 / 60, about 0.27, in this frame.
  const float depth = box.Size().x / 2 + kHalfWidth - std::abs(at.x - box.Centre().x);
  if (depth <= 0 || at.y >= box.high.y || at.y + kHeight <= box.low.y) return;

  const float side = at.x < box.Centre().x ? -1 : 1, step = std::min(depth, kPushSpeed * engine::Time::delta);
  // The ray starts at his middle and reaches past his side by the step, so he is never pushed into
  // a wall.
  const engine::LayerMask walls = player->PlatformCharacterController->SmartPlatformCollider()->LayerCollision;
  if (!engine::Physics::Ray({at.x, at.y + kHeight / 2}, {side, 0}, kHalfWidth + step, walls))
    player->SetPosition(at + glm::vec3(side * step, 0, 0));
}
