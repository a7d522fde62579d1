/*
 * Holds at most one movement loop for a platform: starting a new one ends the last, and stopping
 * or destroying the platform ends it too.
 */
#include "world/mechanisms/MovingPlatformParts.h"

#include "audio/FMODAudioManager.h"
#include "core/Core.h"
#include "core/util/Text.h"
#include "player/FloorDistanceChecker.h"
#include "player/Zerizazu.h"

void MovingPlatformParts::PlayMovementLoop(const glm::vec3& position, engine::STOP_MODE stopOfTheLastOne) {
  // With no loop authored, a start changes nothing.
  if (IsBlank(MovingPlatformLoop)) return;
  // The old loop is ended before its handle is overwritten; afterwards nothing here could stop it.
  _movementLoopFx.stop(stopOfTheLastOne);
  _movementLoopFx.release();
  _movementLoopFx = Core::Audio->CreateEvent(MovingPlatformLoop, position);
  _movementLoopFx.start();
}

MovingPlatformParts::~MovingPlatformParts() { FMODAudioManager::StopEvent(_movementLoopFx); }

void MovingPlatformParts::StopMovementLoop() {
  // Without a loop there is no stop sound either.
  if (!_movementLoopFx) return;
  PlayStop();
  _movementLoopFx.stop(engine::STOP_MODE::IMMEDIATE);
  _movementLoopFx.release();
}

void MovingPlatformParts::PlayStop() const {
  if (!IsBlank(MovingPlatformStop) && _spriteRenderer && _spriteRenderer->Visible())
    Core::Audio->PlaySfx(MovingPlatformStop);
}

void MovingPlatformParts::Carries(const engine::Collider& other, bool carries) {
  if (other.Host().tag != "Zerizazu") return;
  // The tag sits on the collider's object, but the player component may be on one above it.
  const auto* player = other.Host().GetAbove<Zerizazu>();
  if (player && player->FloorChecker) player->FloorChecker->OnMovingPlatform = carries;
}
