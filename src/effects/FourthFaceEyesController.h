#pragma once
#include "engine/tween/Tween.h"

class Zerizazu;

// Moves a pair of eyes towards the player, within the maximum displacements.
class FourthFaceEyesController : public engine::Component {
  COMPONENT(FourthFaceEyesController, engine::Component)
  // Authored.
  float maxDistanceToFollow = 10;  // beyond it they rest
  float maxHorizontalDisplacement = 0.1f, maxVerticalDisplacement = 0.1f;
  float verticalOffset = 0;  // of what they look at, above the player's feet

  void LookAtTarget();
  void ReturnToStartingPosition();

 protected:
  void Begin() override;
  void Tick() override;

 private:
  void OnPlayerSpawn(Zerizazu* player);
  float Reach(float from, float to, float most) const;
  void MoveTo(glm::vec2 place, float seconds);

  engine::Ref<engine::Object> target;
  glm::vec2 startingPos{0};  // at rest
  engine::Tween horLookTween, verLookTween;
};
