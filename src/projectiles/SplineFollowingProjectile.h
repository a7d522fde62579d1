#pragma once
#include "engine/math/Spline.h"
#include "projectiles/Projectile.h"

// Flies along a path in a given time. It has no time to live: at the end it waits for its launcher to end it.
class SplineFollowingProjectile : public Projectile {
  COMPONENT(SplineFollowingProjectile, Projectile)
  engine::Event<SplineFollowingProjectile&, float, float> OnSplineAdvancedEvent;  // the seconds in all, and so far
  engine::Event<SplineFollowingProjectile&> OnSplineCompletedEvent;

  bool finished = false;

  // It starts at the path's first point, wherever the origin is. The curve is the part of the path over that of the
  // time.
  virtual void Init(const glm::vec3& origin, engine::Spline& spline, float seconds, const engine::Curve& curve);
  bool IsFollowing() const { return play; }
  void Stop();                   // where it is, without a word
  void OnTotalSecondsElapsed();  // as if it had arrived
  void ForceDestroy() { OnLifeEnded(); }

 protected:
  void OnUpdate() override;

 private:
  engine::Ref<engine::Spline> _spline;
  engine::Curve _curve;
  float totalSeconds = 0, elapsedSeconds = 0;
  bool play = false;
};
