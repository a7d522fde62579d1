#pragma once
#include "core/Core.h"
#include "engine/math/Curve.h"

// Carries something along a straight line, as fast as its curve says: the push of a hit, lunges, charges, projectiles.
// Step by step, so that walls and slopes on the way can do their part.
class MotionLerper : public engine::Component {
  COMPONENT(MotionLerper, engine::Component)
  // Authored.
  engine::Ref<engine::Object> motionObject;  // none: its own
  float TimeTakenDuringLerp = 1;
  float distanceToMove = 10;
  engine::Curve speedCurve = engine::Curve::Linear();  // the travelled part over the elapsed part of the time

  Core::SimpleEvent OnLerpStart, OnLerpStop;

  bool IsLerping() const { return _isLerping; }
  void StartLerping(const glm::vec3& dir);
  void StopLerping();  // OnLerpStop is raised also if it stood still

 protected:
  void Wake() override;
  void Tick() override;

 private:
  glm::vec3 _way{0};
  float _travelled = 0;  // the part of it that lies behind
  double timeStartedLerping = 0;
  bool _isLerping = false;
};
