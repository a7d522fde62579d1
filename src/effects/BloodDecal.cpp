/*
 * Runs blood decals and the stains they leave on the floor. A decal holds its animation still for
 * a while after it is enabled; Dispose then leaves a stain below the pumper's spawn point and
 * switches the decal off. The pumper keeps that spawn point on the side its entity faces, picks
 * random decal keys and records stains in the store under the active scene's index. Dispose
 * depends on the pumper found in Begin and does nothing without one.
 */
#include "effects/BloodDecal.h"

#include <numeric>

#include "core/LogicManager.h"
#include "core/util/GameplayUtils.h"
#include "effects/PermaBlood.h"
#include "engine/content/Copy.h"
#include "engine/math/Random.h"
#include "engine/scene/Time.h"
#include "entities/Entity.h"
#include "entities/SpawnPoint.h"
#include "levels/LevelMarkers.h"

DESCRIBE(BloodDecal, FIELDS(bloodDecalFreezeTime, permaBlood) CALLS(PlayBloodDecalAnimation, SetOrientation, Dispose))
DESCRIBE(BloodDecalPumper, FIELDS(bloodDecals, hasPermaBlood))

// ---- BloodDecal

void BloodDecal::Wake() {
  bloodDecalAnimator = Get<engine::Animator>();
  bloodDecalSprite = Get<engine::SpriteRenderer>();
}

void BloodDecal::OnEnable() {
  // A decal is switched off rather than destroyed, so each time it is enabled the freeze starts
  // anew.
  deltaBloodDecalFreezeTime = 0;
  if (bloodDecalAnimator) bloodDecalAnimator->speed = 0;
}

void BloodDecal::Begin() {
  bloodDecalPumper = Host().GetAbove<BloodDecalPumper>();
  levelEffectStore = LevelEffectsStore::OfCurrentLevel();
}

void BloodDecal::Tick() {
  deltaBloodDecalFreezeTime += engine::Time::delta;
  // The slack keeps a rounding error in the summed frame times from costing one more frame.
  if (bloodDecalAnimator && deltaBloodDecalFreezeTime >= bloodDecalFreezeTime - engine::Time::kSlack)
    bloodDecalAnimator->speed = 1;
}

void BloodDecal::PlayBloodDecalAnimation() {
  if (bloodDecalAnimator) bloodDecalAnimator->Play("PumpBlood");
}

void BloodDecal::SetOrientation(EntityOrientation orientation) {
  bloodDecalSprite->flipX = orientation == EntityOrientation::Left;
}

void BloodDecal::Dispose() {
  if (!bloodDecalPumper) return;
  LeaveStain();
  bloodDecalPumper->DisposeBloodDecal(this);
}

// On the floor below: whoever was struck in the air bleeds down onto it, and above a chasm he leaves nothing.
void BloodDecal::LeaveStain() {
  constexpr float kFall = 10, kAbove = 0.3f, kHalfStain = 0.35f;
  static const engine::LayerMask floors = engine::LayerMask::Named("Floor") | engine::LayerMask::Named("OneWayDown");
  const SpawnPoint* point = bloodDecalPumper->PermaBloodSpawnPoint();
  if (!permaBlood || !point) return;
  // Starts a little above the point, so that a point level with the floor still finds it. The ray
  // ends 9.7 units below the point.
  const glm::vec2 from = glm::vec2(point->Position()) + glm::vec2(0, kAbove);
  const engine::Hit floor = ProbeGround(from, kFall, floors);
  if (!floor) return;
  // Probes 0.35 units to either side, from 0.3 above the floor to 0.3 below it. A small step is
  // accepted, but a miss on one side means no stain.
  for (const float side : {-kHalfStain, kHalfStain})  // nor does one hang over an edge
    if (!ProbeGround(floor.point + glm::vec2(side, kAbove), 2 * kAbove, floors)) return;
  engine::Object& stain = permaBlood->Instance(glm::vec3(floor.point, 0), Host().Rotation());
  // The stain is recorded even if the level has no effects store to hold the object.
  bloodDecalPumper->addPermaBloodToSceneStore(*permaBlood, floor.point);
  if (levelEffectStore) stain.SetParent(levelEffectStore);
}

// ---- BloodDecalPumper

void BloodDecalPumper::Wake() {
  bloodDecalsQuantity = int(bloodDecals.size());
  bloodDecalsKeys.resize(bloodDecals.size());
  // With three decals the keys are 0, 1 and 2, matching their indices in bloodDecals.
  std::iota(bloodDecalsKeys.begin(), bloodDecalsKeys.end(), 0);
  lastBloodDecalRandomKey = getBloodDecalRandomKey(bloodDecalsQuantity);
  permaBloodSpawnPoint = Host().GetBelow<SpawnPoint>();
  entity = Host().GetAbove<Entity>();
}

void BloodDecalPumper::Tick() {
  if (!hasPermaBlood || !permaBloodSpawnPoint || !entity) return;
  engine::Object& point = permaBloodSpawnPoint->Host();
  glm::vec3 place = point.LocalPosition();
  // Taking the absolute value first makes the result independent of the current side: a local x of
  // -0.5 becomes 0.5 facing right and stays -0.5 facing left, however often this runs.
  place.x = std::abs(place.x) * SignOf(entity->Status.Orientation);
  if (place != point.LocalPosition()) point.SetLocalPosition(place);
}

void BloodDecalPumper::DisposeBloodDecal(BloodDecal* decal) {
  if (decal) decal->Host().SetActive(false);
}

void BloodDecalPumper::addPermaBloodToSceneStore(const PermaBlood& permaBlood, glm::vec2 place) {
  if (!permaBloodSpawnPoint) return;
  Core::Logic->PermaBloodStore->AddPermaBloodToSceneList(
      PermaBloodStorage::IndexOf(engine::Scene::Active()),
      {permaBlood.permaBloodType, place, permaBloodSpawnPoint->Host().Rotation()});
}

// Zero decals would give an empty range, so the key is 0 then.
int BloodDecalPumper::getBloodDecalRandomKey(int range) { return range < 1 ? 0 : engine::Random::Range(0, range); }

int BloodDecalPumper::getNewBloodDecalKey() {
  // Each key is drawn once, in random order, before any can come up again.
  if (!bloodDecalsKeys.empty()) {
    const int key = engine::Random::Pick(bloodDecalsKeys);
    std::erase(bloodDecalsKeys, key);
    return key;
  }
  if (bloodDecalsQuantity < 2) return 0;
  const int other = getBloodDecalRandomKey(bloodDecalsQuantity - 1);
  // Skips lastBloodDecalRandomKey without drawing again. If that is 1, a draw of 0 stays 0, 1
  // becomes 2 and 2 becomes 3. This is why the draw above covers one key fewer.
  return other < lastBloodDecalRandomKey ? other : other + 1;
}

BloodDecal& BloodDecalPumper::instanceBloodDecal(BloodDecal& prefab, const glm::vec3& position,
                                                 const glm::quat& rotation) {
  BloodDecal& decal = engine::Copy(prefab, position);
  // The copy takes only the position, so the rotation is set separately.
  decal.Host().SetRotation(rotation);
  return decal;
}
