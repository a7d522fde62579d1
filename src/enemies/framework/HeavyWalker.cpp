#include "enemies/framework/HeavyWalker.h"

#include <glm/geometric.hpp>

#include "enemies/framework/EnemyDamageArea.h"
#include "entities/motion/PlatformCharacterController.h"

DESCRIBE(HeavyWalker, CALLS(SetMovementSpeed, IsVisible, EnableDamageArea, DisableDamageArea))

void HeavyWalker::OnUpdate() {
  Status.IsVisibleOnCamera = IsVisible();
  if (Status.Dead) DisableDamageArea();
  SwitchPhysics();
  WalkingEnemy::OnUpdate();
}

// A dead player counts, too: to DistanceToTarget he is infinitely far, and a walker would stop in mid-stride.
void HeavyWalker::SwitchPhysics() {
  if (!Landing || !Target || Status.Dead) return;
  EnablePhysics(glm::distance(glm::vec2(Target->Position()), glm::vec2(Position())) <= ActivationRange);
}

// A controller that has not run yet doesn't know its GroundDist.
void HeavyWalker::SetPositionAtStart() {
  const float height = Controller->FindGroundDist();
  if (height != PlatformCharacterController::kNoGround) SetPosition(Position() - glm::vec3(0, height, 0));
}

void HeavyWalker::SetMovementSpeed(float newSpeed) { Controller->SetMaxWalkingSpeed(newSpeed); }

void HeavyWalker::EnableDamageArea() {
  if (DamageArea) DamageArea->EnableCollider(true);
}

void HeavyWalker::DisableDamageArea() {
  if (DamageArea) DamageArea->EnableCollider(false);
}
