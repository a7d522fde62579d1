/*
 * Fires a shot that lands at once: a line is cut at the first wall, a band along it damages what
 * it meets, and beams and objects are laid over the stretch. A guard by the player, reported
 * through a callback during the damage, makes Shoot end the beam at the point of the guard and
 * draw a second one mirrored back from it. The hit is built ahead and reused, so a change of
 * damage or strength has to go through the setters. A separate component draws the bounces of a
 * ray for testing.
 */
#include "enemies/attacks/BossInstantProjectileAttack.h"

#include <array>

#include "audio/FMODAudioManager.h"
#include "core/Core.h"
#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "core/util/GameplayUtils.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "engine/math/Motion.h"
#include "engine/physics/Physics.h"
#include "engine/picture/SpriteRenderer.h"
#include "player/Zerizazu.h"
#include "projectiles/Projectile.h"
#include "projectiles/TileableBeamLauncher.h"
#include "screen/ScreenFreezeManager.h"

DESCRIBE(BossInstantProjectileAttack,
         FIELDS(collisionMask, damageMask, maxRange, areaWidth, dealsDamage, unavoidable, canBeParried, damage,
                slowTimeDuration, slowTimeCurve, shotSound, beamLauncherToUse, instantiateOnHit, objectsToInstantiate,
                beamLauncherPoolSize, itemsPoolSize, onHitVfxPoolSize))
DESCRIBE(TestRicochetRay, FIELDS(numBounces, mask))

void BossInstantProjectileAttack::OnStart() {
  constexpr int kBeamsOfAReflection = 2;
  EnemyAttack::OnStart();
  // A guarded shot draws two beams at once, so a smaller pool would not do.
  const int beams = std::max(beamLauncherPoolSize, kBeamsOfAReflection);
  _beams.Claim(beamLauncherToUse, beams);
  _drawn.reserve(beams);
  _placed = MomentPlacer::ClaimPools(objectsToInstantiate, itemsPoolSize);
  _hitEffects.Claim(instantiateOnHit, onHitVfxPoolSize);
}

void BossInstantProjectileAttack::CreateHit() {
  if (!dealsDamage) return;
  HitFields fields = WeaponHitFields();
  fields.unavoidable = unavoidable;
  // A shot that cannot be parried cannot be blocked either.
  fields.unparryable = fields.unblockable = !canBeParried;
  fields.forceGuardslide = canBeParried;
  _hit = fields.BuildHit(&EntityOwner->Host(), _hitStrength * float(damage));
}

void BossInstantProjectileAttack::SetDamage(int amount) {
  damage = amount;
  CreateHit();
}

void BossInstantProjectileAttack::SetDamageStrength(float strength) {
  _hitStrength = strength;
  CreateHit();
}

std::vector<engine::Object*> BossInstantProjectileAttack::Shoot(glm::vec2 origin, glm::vec2 dir) {
  Core::Audio->PlaySfx(shotSound);
  const glm::vec2 end = EndOfLine(origin, dir);
  // Cleared before the band is cast, since the guard callback sets it from within that call.
  _wasBlocked = false;
  if (dealsDamage) HitBand(origin, end - origin);
  if (!_wasBlocked) {
    DrawBeam(origin, dir, end);
    return PlaceAlong(origin, end);
  }
  // Only the horizontal part turns round: (8, -2) goes on as (-8, -2). The mirrored stretch gets a
  // beam and the objects, but no band is cast along it.
  const glm::vec2 mirrored = (end - origin) * glm::vec2(-1, 1);
  const glm::vec2 mirroredEnd = EndOfLine(_blockPoint, mirrored);
  DrawBeam(origin, dir, _blockPoint);
  DrawBeam(_blockPoint, mirrored, mirroredEnd);
  return PlaceAlong(_blockPoint, mirroredEnd);
}

glm::vec2 BossInstantProjectileAttack::EndOfLine(glm::vec2 from, glm::vec2 dir) const {
  const glm::vec2 farthest = from + dir * maxRange;
  const engine::Hit wall = engine::Physics::Segment(from, farthest, collisionMask);
  return wall ? wall.point : farthest;
}

void BossInstantProjectileAttack::HitBand(glm::vec2 origin, glm::vec2 way) {
  constexpr float kThickness = 0.1f, kEffectBehindHit = 0.5f;
  const glm::vec2 along = Projectile::Unit(way);
  // A shot to the right has angle 0, so the box is turned by -90 and its width stands upright.
  const float tilt = engine::AngleOf(way) - 90;  // its width lies across the shot
  std::array<engine::Hit, 20> hits;
  const int count = engine::Physics::BoxCast(origin + along * kThickness, {areaWidth, kThickness}, tilt, way,
                                             glm::length(way), damageMask, hits);
  for (const engine::Hit& found : std::span(hits).first(count)) {
    if (!found) continue;  // an earlier hit has removed it
    // The effect lies on the middle line of the shot, half a unit beyond the hit: a hit 6 units
    // away puts it at 6.5.
    const glm::vec2 place = origin + along * (glm::distance(origin, found.point) + kEffectBehindHit);
    if (engine::Object* effect = TakeFromPool(instantiateOnHit, glm::vec3(place, 0)))
      if (auto* sprite = effect->GetBelow<engine::SpriteRenderer>()) sprite->flipX = way.x < 0;
    HitCollider(found);
  }
}

void BossInstantProjectileAttack::HitCollider(const engine::Hit& found) {
  const engine::Object& object = found.collider->Host();
  if (object.tag == "Zerizazu") {
    if (canBeParried) {
      _hit.OnGuardCallback = {this, &BossInstantProjectileAttack::OnZerizazuGuardAttack};
      // Stored before the damage, as the guard callback only sets a flag and Shoot then needs the
      // point.
      _blockPoint = found.point;
    }
    if (Zerizazu* player = Core::Logic->Zerizazu) player->Damage(_hit);
    return;
  }
  if (auto* hurtBox = object.Get<EnemyDamageArea>()) {
    if (auto* victim = dynamic_cast<IDamageable*>(hurtBox->OwnerEntity.Get())) victim->Damage(_hit);
    return;
  }
  // Other victims are sought below the collider first and then above it; only a hit on this last
  // kind slows time by the authored curve.
  IDamageable* victim = object.GetBelow<IDamageable>();
  if (!victim) victim = object.GetAbove<IDamageable>();
  if (!victim) return;
  victim->Damage(_hit);
  if (slowTimeDuration != 0) ScreenFreezeManager::SlowTime(0.1f, slowTimeDuration, slowTimeCurve);
}

void BossInstantProjectileAttack::OnZerizazuGuardAttack(const Hit&) {
  _wasBlocked = true;
  ScreenFreezeManager::SlowTime(0.15f, 0.2f);
}

void BossInstantProjectileAttack::DrawBeam(glm::vec2 from, glm::vec2 dir, glm::vec2 to) {
  engine::Object* object = TakeFromPool(beamLauncherToUse, glm::vec3(from, 0));
  auto* beam = object ? object->Get<TileableBeamLauncher>() : nullptr;
  if (!beam) return;
  object->SetTurn(engine::AngleOf(dir));
  beam->TriggerBeamBodyAnim();
  beam->maxRange = glm::distance(from, to);
  // A pool may hand out a beam that is already listed, so its old entry goes, along with beams
  // that are gone or inactive.
  std::erase_if(_drawn, [object](const auto& drawn) { return !drawn || !drawn->Active() || drawn.Get() == object; });
  _drawn.emplace_back(object);
}

void BossInstantProjectileAttack::HideBeams() {
  for (const auto& beam : _drawn)
    if (beam) beam->SetActive(false);
  _drawn.clear();
}

std::vector<engine::Object*> BossInstantProjectileAttack::PlaceAlong(glm::vec2 from, glm::vec2 to) const {
  std::vector<engine::Object*> placed;
  for (const DashAttackInstantiations& entry : objectsToInstantiate) {
    // dashMoment is a share of the stretch: 0.25 on a way from x 0 to x 8 gives x 2.
    const glm::vec3 point(engine::Lerp(from, to, entry.dashMoment), 0);
    if (engine::Object* object = MomentPlacer::Place(entry, point, to - from, nullptr)) placed.push_back(object);
  }
  return placed;
}

void TestRicochetRay::Tick() {
  constexpr float kReach = 100, kPastHit = 0.01f;
  if (!Core::ready || !Core::Logic->Zerizazu) return;
  glm::vec2 from = Position(), way = glm::vec2(Core::Logic->Zerizazu->Position()) - from;
  for (int ray = 0; ray < numBounces; ++ray) {
    const engine::Hit wall = engine::Physics::Ray(from, way, kReach, mask);
    if (!wall) return;
    GameplayUtils::DrawDebugCross(glm::vec3(wall.point, 0), engine::Colour(0, 1, 0, 1), engine::Time::kFrame);
    // A way of (3, -4) onto a floor with normal (0, 1) becomes (0.6, 0.8).
    way = Projectile::Unit(glm::reflect(wall.point - from, wall.normal));
    // Starts just off the wall, or the next ray could meet the same one at once.
    from = wall.point + way * kPastHit;
  }
}
