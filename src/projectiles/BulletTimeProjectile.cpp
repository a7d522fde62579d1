/*
 * Speeds up shots that hang in the air, keeps lists of those waiting, and leaves platforms where
 * shots die. FrozenShots notes a shot with its flight number and later calls Accelerate on it if
 * that flight still hangs. Accelerate runs a sequence that raises the speed along a curve and
 * keeps the direction. The platform component works apart from these, on the weapon's death event.
 */
#include "projectiles/BulletTimeProjectile.h"

#include "core/PoolManager.h"
#include "core/util/GameplayUtils.h"
#include "engine/math/Motion.h"
#include "engine/math/Random.h"
#include "projectiles/ProjectileWeapon.h"

DESCRIBE(BulletTimeProjectile,
         FIELDS(accelerationCurve, secondsToAccelerate, minVelocity, maxVelocity, slowOnHit, reductionOnHit))
DESCRIBE(SpawnPlatformOnProjectileDeath, FIELDS(platform, groundSnapLayerMask, heightOffset, onlyOnGround))

void BulletTimeProjectile::OnAwake() {
  StraightProjectile::OnAwake();
  projectileWeapon = Get<ProjectileWeapon>();
  if (projectileWeapon) projectileWeapon->OnProjectileHitsSomething.Add(this, &BulletTimeProjectile::OnHitsSomething);
}

void BulletTimeProjectile::Accelerate(float modifier) {
  maxVelocityModifier = modifier;
  // A second call must not leave two sequences writing the velocity.
  StopSequences();
  if (Host().Active()) Start(Acceleration());
}

engine::Sequence BulletTimeProjectile::Acceleration() {
  const float fastest = maxVelocity * maxVelocityModifier;
  // The clock is a member so that OnHitsSomething can set it while the loop waits: with 1 second
  // and a reduction of 0.5, a hit at 0.8 puts it back to 0.5.
  for (counter = 0; counter < secondsToAccelerate;) {
    counter += engine::Time::delta;
    velocity = Unit(velocity) * engine::Lerp(minVelocity, fastest, accelerationCurve.At(counter / secondsToAccelerate));
    co_await engine::NextFrame();
  }
  // Ends exactly at full speed whatever the curve's last value; with no time to accelerate, the
  // loop is skipped and this applies at once.
  velocity = Unit(velocity) * fastest;
}

void BulletTimeProjectile::OnHitsSomething(ProjectileWeapon&) {
  if (slowOnHit) counter = secondsToAccelerate * reductionOnHit;
}

// ---- FrozenShots

void FrozenShots::Add(StraightProjectile* shot) {
  if (auto* frozen = dynamic_cast<BulletTimeProjectile*>(shot)) _waiting.push_back({frozen, frozen->flight});
}

void FrozenShots::ReleaseAll(float factor) {
  for (const Entry& entry : _waiting)
    if (entry.Hangs()) entry.shot->Accelerate(factor);
  _waiting.clear();
}

engine::Sequence FrozenShots::Release(float delay, Order order) {
  // Works on a copy, because _waiting may change during the pauses. This object must outlive the
  // sequence, which returns to _waiting after them.
  std::vector<Entry> due = _waiting;
  for (int i = 0; i < int(due.size()); ++i) {
    // Draws the next shot from those not yet handled, a shuffle done one step at a time.
    if (order == Order::Random) std::swap(due[i], due[engine::Random::Range(i, int(due.size()))]);
    // Erasing claims the shot: if another release has taken it, this one skips it without a pause.
    if (!std::erase(_waiting, due[i]) || !due[i].Hangs()) continue;
    due[i].shot->Accelerate(1);
    co_await engine::Seconds(delay);
  }
}

void FrozenShots::SwitchOff() {
  for (const Entry& entry : _waiting)
    if (entry.Hangs()) entry.shot->Host().SetActive(false);
  _waiting.clear();
}

// ---- SpawnPlatformOnProjectileDeath

void SpawnPlatformOnProjectileDeath::Begin() {
  PreparePool(platform, 2);
  Need<ProjectileWeapon>().OnProjectileDeath.Add(this, &SpawnPlatformOnProjectileDeath::OnProjectileDeath);
}

void SpawnPlatformOnProjectileDeath::OnProjectileDeath(ProjectileWeapon&) {
  const engine::Hit ground = ProbeGround(Position(), 100, groundSnapLayerMask);
  // With no ground within the probe's 100 units, no platform appears.
  if (ground && onlyOnGround) TakeFromPool(platform, {ground.point.x, ground.point.y + heightOffset, 0});
}
