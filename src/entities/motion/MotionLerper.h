#pragma once
#include "core/Core.h"
#include "core/EntityStatus.h"
#include "engine/math/Curve.h"

// Moves an object along a straight line by a curve: knock-backs, lunges, charges, projectiles. It adds each frame's
// step to the position, so that collisions with walls and slopes still apply.
class MotionLerper : public engine::Component {
  COMPONENT(MotionLerper, engine::Component)
  // Authored.
  engine::Ref<engine::Object> motionObject;  // if empty, its own object
  float TimeTakenDuringLerp = 1;
  float distanceToMove = 10;
  engine::Curve speedCurve = engine::Curve::Linear();  // maps the elapsed fraction to the travelled fraction

  Core::SimpleEvent OnLerpStart, OnLerpStop;

  bool IsLerping() const { return _isLerping; }
  void StartLerping(const glm::vec3& dir);
  void StartLerping(EntityOrientation way, float distance);  // sets distanceToMove
  void StopIfLerping();
  void StopLerping();  // raises OnLerpStop even if it was not lerping

 protected:
  void Wake() override;
  void Tick() override;

 private:
  glm::vec3 _way{0};
  float _travelled = 0;  // the fraction of _way already moved
  double timeStartedLerping = 0;
  bool _isLerping = false;
};
