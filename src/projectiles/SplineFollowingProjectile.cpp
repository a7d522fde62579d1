/*
 * Init stores the path and restarts the clock; each update then places the projectile for the time
 * so far, raises the advance event and adds the frame's time, until completion stops it.
 */
#include "projectiles/SplineFollowingProjectile.h"

#include "engine/scene/Time.h"

DESCRIBE(SplineFollowingProjectile)

void SplineFollowingProjectile::Init(const glm::vec3&, engine::Spline& spline, float seconds,
                                     const engine::Curve& curve) {
  _spline = &spline;
  _curve = curve;
  totalSeconds = seconds;
  elapsedSeconds = 0;
  SetPosition(spline.PointAt(0));
  play = true;
  finished = false;
}

void SplineFollowingProjectile::OnUpdate() {
  if (!play) return;
  if (!_spline) {  // it left with its level, and the pools stay
    Stop();
    return ForceDestroy();
  }
  SetPosition(_spline->PointAt(_curve.At(Share(elapsedSeconds, totalSeconds))));
  OnSplineAdvancedEvent(*this, totalSeconds, elapsedSeconds);
  elapsedSeconds += engine::Time::delta;
  // A handler of the advance event may have called Stop, and play is tested again so that
  // completion isn't raised then.
  if (play && elapsedSeconds >= totalSeconds) OnTotalSecondsElapsed();
}

void SplineFollowingProjectile::Stop() {
  play = false;
  finished = true;
}

void SplineFollowingProjectile::OnTotalSecondsElapsed() {
  Stop();
  OnSplineCompletedEvent(*this);
}
