#pragma once
#include "engine/base/Event.h"
#include "engine/math/Curve.h"
#include "engine/math/Spline.h"

// The settings of one flight of a SplineFollower.
struct SplineThrowData {
  RECORD(SplineThrowData)
  float duration = 0;  // seconds
  engine::Curve curve = engine::Curve::Linear();
  engine::Ref<engine::Spline> spline;
};

// Moves its object along a spline, once or in a loop.
class SplineFollower : public engine::Component {
  COMPONENT(SplineFollower, engine::Component)
  // Authored.
  engine::Ref<engine::Spline> spline;
  float currentCounter = 0, duration = 10;                // seconds elapsed, and in all
  engine::Curve movementCurve = engine::Curve::Linear();  // maps the elapsed fraction to the spline's parameter
  bool followActivated = false, loop = false;

  engine::Event<glm::vec2> OnMovingToNextPoint;  // raised before the object is moved there
  engine::Event<> OnMovementCompleted;           // raised one frame after the counter reached the duration

  void SetData(const SplineThrowData& data);
  void StartFollowing(bool looping);
  bool HasFinished() const { return currentCounter == duration; }
  glm::vec2 GetDirection() const { return spline ? spline->DirectionAt(Parameter()) : glm::vec3(0); }
  void BeforeMoving(glm::vec2 nextPoint) { OnMovingToNextPoint(nextPoint); }

 protected:
  void Tick() override;

 private:
  float Parameter() const { return movementCurve.At(duration > 0 ? currentCounter / duration : 1); }
};
