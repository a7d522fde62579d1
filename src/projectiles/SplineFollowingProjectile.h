#pragma once
#include "engine/math/Spline.h"
#include "projectiles/Projectile.h"

// Flies along a spline in a given time. It has no time to live: it stays at the end until something recycles it.
class SplineFollowingProjectile : public Projectile {
  COMPONENT(SplineFollowingProjectile, Projectile)
  engine::Event<SplineFollowingProjectile&, float, float> OnSplineAdvancedEvent;  // total and elapsed seconds
  engine::Event<SplineFollowingProjectile&> OnSplineCompletedEvent;

  bool finished = false;

  // Starts at the spline's first point; `origin` is not used. The curve maps the elapsed fraction of the time to the
  // spline's parameter.
  virtual void Init(const glm::vec3& origin, engine::Spline& spline, float seconds, const engine::Curve& curve);
  bool IsFollowing() const { return play; }
  void Stop();                   // raises no event
  void OnTotalSecondsElapsed();  // stops and raises OnSplineCompletedEvent
  void ForceDestroy() { OnLifeEnded(); }

 protected:
  void OnUpdate() override;

 private:
  engine::Ref<engine::Spline> _spline;
  engine::Curve _curve;
  float totalSeconds = 0, elapsedSeconds = 0;
  bool play = false;
};
