/*
 * Holds the movement and time to live that the projectile kinds share, the straight shot, the
 * receiver of hits on a projectile and a small pool. A launch turns a direction into a velocity,
 * and each update moves the shot by it and counts down. Nothing here destroys a shot: the end of
 * its life and a hit on it are both raised as events for others to act on.
 */
#include "projectiles/Projectile.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "audio/FMODAudioManager.h"
#include "effects/ResetTrailRendererOnEnable.h"
#include "engine/content/Copy.h"
#include "engine/math/Motion.h"
#include "screen/ScreenFreezeManager.h"

DESCRIBE(Projectile, FIELDS(useOrientation, flipRenderer, timeToLive))

void Projectile::OnAwake() { spriteRenderer = Host().GetBelow<engine::SpriteRenderer>(); }

void Projectile::OnUpdate() {
  UpdateOrientation();
  Move();
  CountDown();
}

void Projectile::UpdateOrientation() {
  // A velocity.x of 0 counts as left, so this includes a shot that flies straight up.
  if (useOrientation) SetOrientation(velocity.x > 0 ? EntityOrientation::Right : EntityOrientation::Left, flipRenderer);
}

void Projectile::Move() { SetPosition(Position() + glm::vec3(velocity * engine::Time::delta, 0)); }

void Projectile::CountDown() {
  _currentTTL -= engine::Time::delta;
  // Exactly 0 does not end the life yet. With 0.01 seconds left, a frame of 0.02 leaves -0.01 and
  // raises the event.
  if (_currentTTL < 0) OnLifeEnded();
}

// A zero velocity has no direction, so the object is turned to 0 instead.
void Projectile::FaceVelocity() { Host().SetTurn(velocity == glm::vec2(0) ? 0 : engine::AngleOf(velocity)); }

void Projectile::CleanTrail() const {
  if (auto* cleaner = Host().GetBelow<ResetTrailRendererOnEnable>()) cleaner->Clean();
}

glm::vec3 Projectile::Unit(const glm::vec3& way) {
  constexpr float kShortest = 0.00001f;
  const float length = glm::length(way);
  // Dividing by a length of zero would give invalid numbers that spread into the position. So a
  // shot whose origin and target coincide gets no velocity and stays where it is.
  return length > kShortest ? way / length : glm::vec3(0);
}

// ---- StraightProjectile

DESCRIBE(StraightProjectile, FIELDS(faceVelocityDirection))

void StraightProjectile::Init(const glm::vec3& origin, const glm::vec3& target, float speed) {
  // Calls the virtual overload, so a subclass that overrides only the version with a direction is
  // still reached.
  Init(Unit(target - origin), speed);
  CleanTrail();
}

void StraightProjectile::Init(const glm::vec3& direction, float speed) {
  // The direction is normalised in three dimensions and then loses its z. With (3, 0, 4) and a
  // speed of 10 the velocity is (6, 0).
  velocity = Unit(direction) * speed;
  if (faceVelocityDirection) FaceVelocity();
}

// ---- ProjectileReaction

DESCRIBE(ProjectileReaction,
         FIELDS(owner, IsPhysical, DestroyedByNormalHits, hitSound, slowTimeDuration, slowTimeCurve))

void ProjectileReaction::Wake() {
  if (!owner) owner = Host().GetAbove<Projectile>();
}

void ProjectileReaction::Damage(Hit hit) {
  constexpr float kSlow = 0.1f;
  if (!IsPhysical && !hit.DestroysProjectiles) return;
  // Must be set before the event is raised, because ProjectileWeapon::OnReaction reads it to
  // decide whether the shot dies.
  DestructorHit = hit.DestroysProjectiles;
  Core::Audio->EventOneShotPanned(hitSound.empty() ? hit.HitSoundId.Text() : hitSound, Position());
  if (slowTimeDuration != 0) ScreenFreezeManager::SlowTime(kSlow, slowTimeDuration, slowTimeCurve);
  OnProjectileHit(*this);
}

// ---- ProjectilePool

DESCRIBE(ProjectilePool, FIELDS(projectileTemplate))

Projectile* ProjectilePool::Make(const glm::vec3& position) const {
  // Checked before copying, so that an unsuitable template leaves no stray object in the scene.
  if (!projectileTemplate || !projectileTemplate->Get<Projectile>()) return nullptr;
  return engine::Copy(*projectileTemplate, position).Get<Projectile>();
}

void ProjectilePool::Initialize(int n) {
  for (int i = 0; i < n; ++i)
    if (Projectile* made = Make(Position())) StoreProjectile(*made);
}

Projectile* ProjectilePool::Spawn(const glm::vec3& position, Entity* owner) {
  // An empty reference at the back would otherwise make Spawn return null although a new copy
  // could be made.
  std::erase_if(instantiatedProjectiles, [](const auto& stored) { return !stored; });  // some left with their level
  Projectile* projectile = instantiatedProjectiles.empty() ? Make(position) : instantiatedProjectiles.back().Get();
  if (!projectile) return nullptr;
  if (!instantiatedProjectiles.empty()) instantiatedProjectiles.pop_back();
  projectile->SetPosition(position);
  projectile->Host().SetTurn(0);
  // Activated after it has been placed, so that OnEnable finds the new position and turn. The
  // owner is set only afterwards, so OnEnable must not rely on it.
  projectile->Host().SetActive(true);
  projectile->owner = owner;
  return projectile;
}

void ProjectilePool::StoreProjectile(Projectile& p) {
  const auto same = [&](const engine::Ref<Projectile>& stored) { return stored.Get() == &p; };
  // An object stored twice would be handed out for two flights at once.
  if (std::ranges::none_of(instantiatedProjectiles, same)) instantiatedProjectiles.push_back(&p);
  p.Host().SetActive(false);
}
