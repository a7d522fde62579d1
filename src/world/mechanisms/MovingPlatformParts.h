#pragma once
#include "engine/physics/Collider.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/sound/Sound.h"

// What straight and waypoint platforms share: their sounds, and setting the player's OnMovingPlatform.
class MovingPlatformParts {
 public:
  std::string MovingPlatformLoop, MovingPlatformStop;  // authored sound events; may be empty

  ~MovingPlatformParts();  // silences it

 protected:
  void PlayMovementLoop(const glm::vec3& position, engine::STOP_MODE stopOfTheLastOne);
  void CarryMovementLoop(const glm::vec3& position) { _movementLoopFx.SetPlace(position); }
  void StopMovementLoop();  // a loop that was playing ends with the stop sound
  void PlayStop() const;    // only while the platform is on screen
  static void Carries(const engine::Collider& other, bool carries);

  engine::Ref<engine::BoxCollider> _platformCollider;
  engine::Ref<engine::SpriteRenderer> _spriteRenderer;

 private:
  engine::EventInstance _movementLoopFx;
};
