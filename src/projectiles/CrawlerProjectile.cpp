/*
 * Drives a shot whose path follows the surface under it. Init picks the side and snaps it to the
 * ground. Each update that is not frozen first corrects the turn at walls and ledges, then moves
 * along the turned axis, so the step already follows the new surface.
 */
#include "projectiles/CrawlerProjectile.h"

#include "core/util/GameplayUtils.h"
#include "enemies/framework/EntityMotionChecker.h"
#include "engine/math/Motion.h"

DESCRIBE(CrawlerProjectile,
         FIELDS(motionChecker, acceleration, anim, minAnimSpeed, maxAnimSpeed, minSpeed, maxSpeed, particleTransform))

void CrawlerProjectile::Init(const glm::vec3& direction, float speed) {
  StraightProjectile::Init(direction, speed);
  SetOrientation(direction.x < 0 ? EntityOrientation::Left : EntityOrientation::Right, false);
  if (particleTransform) particleTransform->SetLocalScale({SignOf(Status.Orientation), 1, 1});
  if (motionChecker) motionChecker->SnapToGround(Host(), kLaunchSnap, kSkin);
}

void CrawlerProjectile::OnUpdate() {
  const float seconds = engine::Time::delta;
  if (seconds == 0) return;
  FollowGround();
  // At a turn of 90 degrees, a velocity of (5, 0) moves it straight up.
  SetPosition(Position() + Host().Rotation() * glm::vec3(velocity * seconds, 0));
  CountDown();
  velocity += acceleration * SignOf(Status.Orientation) * seconds;
  // A speed of 10 between 4 and 16 is halfway, so animation speeds 0.6 and 1 give 0.8.
  if (anim)
    anim->speed =
        engine::Lerp(minAnimSpeed, maxAnimSpeed, engine::InverseLerp(minSpeed, maxSpeed, std::abs(velocity.x)));
}

void CrawlerProjectile::FollowGround() {
  if (!motionChecker || (motionChecker->HitsFloor && !motionChecker->HitsBlock)) return;
  // A wall wins over a missing floor.
  Host().SetTurn(Host().Turn() + (motionChecker->HitsBlock ? crawlUp : crawlDown) * SignOf(Status.Orientation));
  motionChecker->SnapToGround(Host(), kTurnSnap, kSkin);
}
