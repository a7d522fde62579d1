/*
 * Shifts its object slightly towards the player while they are near, and back to its resting place
 * when they are far. There is no target until SpawnManager reports a spawn. From then on each Tick
 * asks for a move, which MoveTo accepts only when no earlier one is under way.
 */
#include "effects/FourthFaceEyesController.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "levels/SpawnManager.h"
#include "player/Zerizazu.h"

DESCRIBE(FourthFaceEyesController,
         FIELDS(maxDistanceToFollow, maxHorizontalDisplacement, maxVerticalDisplacement, verticalOffset))

void FourthFaceEyesController::Begin() {
  startingPos = Position();
  SpawnManager::OnPlayerSpawn.Add(this, &FourthFaceEyesController::OnPlayerSpawn);
}

void FourthFaceEyesController::OnPlayerSpawn(Zerizazu* player) { target = &player->Host(); }

void FourthFaceEyesController::Tick() {
  if (!target) return;
  if (glm::distance(Position(), target->Position()) > maxDistanceToFollow)
    ReturnToStartingPosition();
  else
    LookAtTarget();
}

void FourthFaceEyesController::LookAtTarget() {
  constexpr float kSeconds = 0.1f;
  const glm::vec3 seen = target->Position();
  MoveTo({Reach(startingPos.x, seen.x, maxHorizontalDisplacement),
          Reach(startingPos.y, seen.y + verticalOffset, maxVerticalDisplacement)},
         kSeconds);
}

void FourthFaceEyesController::ReturnToStartingPosition() {
  constexpr float kSeconds = 0.5f;
  MoveTo(startingPos, kSeconds);
}

// The farther away, the farther they turn.
float FourthFaceEyesController::Reach(float from, float to, float most) const {
  if (maxDistanceToFollow <= 0) return from;
  // With maxDistanceToFollow 10 and most 0.1, a target 5 to the right gives 0.5 * 0.1, so 0.05
  // from the resting place; the clamp keeps it to 0.1 at any distance.
  return from + std::clamp((to - from) / maxDistanceToFollow, -1.f, 1.f) * most;
}

void FourthFaceEyesController::MoveTo(glm::vec2 place, float seconds) {
  // Requests during a move are dropped, not queued: the eyes reach the old goal before they take a
  // new one.
  if (horLookTween || verLookTween) return;
  horLookTween = engine::Tween::MoveX(Host(), place.x, seconds, {.ease = engine::Ease::InQuad});
  verLookTween = engine::Tween::MoveY(Host(), place.y, seconds, {.ease = engine::Ease::InQuad});
}
