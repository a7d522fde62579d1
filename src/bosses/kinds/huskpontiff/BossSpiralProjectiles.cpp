/*
 * Fires a ring of pooled projectiles that widens while it spins. ActivateAttack puts one
 * projectile on each marker below the turning centre, then one tween widens the ring and another
 * speeds up the spin; when the widening ends, Ride carries the projectiles on for the extension
 * time. The projectiles are not children of the markers, so their positions are copied over again
 * and again. Entry i of currentProjectiles belongs to entry i of dummies throughout.
 */
#include "bosses/kinds/huskpontiff/BossSpiralProjectiles.h"

#include <algorithm>
#include <cmath>

#include "core/PoolManager.h"
#include "effects/SpinBehavior.h"
#include "engine/scene/Time.h"
#include "projectiles/Projectile.h"
#include "projectiles/ProjectileWeapon.h"

DESCRIBE(BossSpiralProjectiles, FIELDS(initialRadius, finalRadius, maxAngularSpeed, atkDuration, extensionTime,
                                       radiusGrowthEase, angularSpeedEase, spinningTransform, projectilePrefab,
                                       testAttackNumber, testAttackDuration, testExtensionTime) CALLS(TestAttack))

void BossSpiralProjectiles::Begin() {
  for (int i = 0; i < MAX_PROJECTILES; ++i) {
    dummies.emplace_back(&engine::Object::Create("SpinningDummy_" + std::to_string(i), spinningTransform));
    dummies.back()->SetActive(false);
  }
  PreparePoolOnce(projectilePrefab, MAX_PROJECTILES);
}

void BossSpiralProjectiles::ActivateAttack(int numberOfProjectiles, float duration, float extension) {
  atkDuration = duration;
  extensionTime = extension;
  spinningTransform->SetLocalTurn(0);
  // An earlier ring's tweens and ride must stop before the lists are refilled, or they would set
  // the radius and speed of the new ring. Its projectiles are no longer moved from here and are
  // left to their own time to live.
  radiusTween.Kill();
  speedTween.Kill();
  _riding.Stop();
  PrepareDummies(std::min(numberOfProjectiles, MAX_PROJECTILES));
  SetRadius(initialRadius);
  SetAngularSpeed(0);
  // While it runs, this tween also moves the projectiles, through SetRadius. Its end starts Ride,
  // without which they would stop following the markers.
  radiusTween = engine::Tween::Value(
      this, [this] { return GetCurrentRadius(); }, [this](float radius) { SetRadius(radius); }, finalRadius, duration,
      {.ease = radiusGrowthEase, .realTime = false, .onComplete = {this, [this] { KeepRotating(extensionTime); }}});
  // Full speed comes halfway through the growth: after 2 seconds of a duration of 4.
  speedTween = engine::Tween::Value(
      this, [this] { return GetAngularSpeed(); }, [this](float speed) { SetAngularSpeed(speed); }, maxAngularSpeed,
      duration / 2, {.ease = angularSpeedEase, .realTime = false});
}

void BossSpiralProjectiles::PrepareDummies(int count) {
  for (const auto& dummy : dummies) dummy->SetActive(false);
  currentProjectiles.clear();
  for (int i = 0; i < count; ++i) {
    // Multiplying first keeps the rounding error below one degree: of 7 projectiles the last
    // stands at 308, where 360 / 7 * 6 would give 306. With a count of 0 the loop never gets to
    // the division.
    const int wholeDegrees = i * 360 / count;
    const float angle = glm::radians(float(wholeDegrees));
    dummies[i]->SetLocalPosition(initialRadius * glm::vec3(std::cos(angle), std::sin(angle), 0));
    dummies[i]->SetActive(true);
    engine::Object* ball = TakeFromPool(projectilePrefab, dummies[i]->Position());
    // If the pool gives nothing the ring stays incomplete, and the pairs made so far still match.
    if (!ball) return;
    if (_damage > 0) ball->Need<ProjectileWeapon>().SetDamage(_damage);
    Projectile& flight = *currentProjectiles.emplace_back(ball->Get<Projectile>());
    // Covers growth and spin together, for instance 4 + 1 = 5 seconds; the reset follows so that
    // the count starts from the new value.
    flight.timeToLive = extensionTime + atkDuration;
    flight.ResetTTL();
  }
}

float BossSpiralProjectiles::GetAngularSpeed() const { return spinningTransform->Need<SpinBehavior>().angularSpeed; }
void BossSpiralProjectiles::SetAngularSpeed(float speed) {
  spinningTransform->Need<SpinBehavior>().angularSpeed = speed;
}

void BossSpiralProjectiles::SetRadius(float radius) {
  currentRadius = radius;
  UpdateAllDummies(radius);
}

void BossSpiralProjectiles::UpdateAllDummies(float distance) {
  for (int i = 0; i < int(currentProjectiles.size()); ++i) UpdateDummies(i, distance);
}

void BossSpiralProjectiles::UpdateDummies(int index, float distance) {
  engine::Object& dummy = *dummies[index];
  // The marker's direction is kept and only its length changes: (0, 3) at a distance of 5 becomes
  // (0, 5). A radius of 0 would lose the direction for later calls, so the initial radius must not
  // be 0.
  dummy.SetLocalPosition(Projectile::Unit(dummy.LocalPosition()) * distance);
  if (currentProjectiles[index]) currentProjectiles[index]->SetPosition(dummy.Position());
}

engine::Sequence BossSpiralProjectiles::Ride(float seconds) {
  for (float elapsed = 0; elapsed < seconds; elapsed += engine::Time::delta) {
    // The radius no longer changes, but the centre still turns, so the positions must be copied
    // each frame.
    UpdateAllDummies(currentRadius);
    co_await engine::NextFrame();
  }
}
