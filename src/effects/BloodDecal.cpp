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
  deltaBloodDecalFreezeTime = 0;
  if (bloodDecalAnimator) bloodDecalAnimator->speed = 0;
}

void BloodDecal::Begin() {
  bloodDecalPumper = Host().GetAbove<BloodDecalPumper>();
  levelEffectStore = LevelEffectsStore::OfCurrentLevel();
}

void BloodDecal::Tick() {
  deltaBloodDecalFreezeTime += engine::Time::delta;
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

void BloodDecal::LeaveStain() {
  const SpawnPoint* point = bloodDecalPumper->PermaBloodSpawnPoint();
  if (!permaBlood || !point) return;
  engine::Object& stain = permaBlood->Instance(point->Position(), Host().Rotation());
  if (levelEffectStore) stain.SetParent(levelEffectStore);
}

// ---- BloodDecalPumper

void BloodDecalPumper::Wake() {
  bloodDecalsQuantity = int(bloodDecals.size());
  bloodDecalsKeys.resize(bloodDecals.size());
  std::iota(bloodDecalsKeys.begin(), bloodDecalsKeys.end(), 0);
  lastBloodDecalRandomKey = getBloodDecalRandomKey(bloodDecalsQuantity);
  permaBloodSpawnPoint = Host().GetBelow<SpawnPoint>();
  entity = Host().GetAbove<Entity>();
}

void BloodDecalPumper::Tick() {
  if (!hasPermaBlood || !permaBloodSpawnPoint || !entity) return;
  engine::Object& point = permaBloodSpawnPoint->Host();
  glm::vec3 place = point.LocalPosition();
  place.x = std::abs(place.x) * SignOf(entity->Status.Orientation);
  if (place != point.LocalPosition()) point.SetLocalPosition(place);
}

void BloodDecalPumper::DisposeBloodDecal(BloodDecal* decal) {
  if (decal) decal->Host().SetActive(false);
}

void BloodDecalPumper::addPermaBloodToSceneStore(const PermaBlood& permaBlood) {
  if (!permaBloodSpawnPoint) return;
  const engine::Object& point = permaBloodSpawnPoint->Host();
  Core::Logic->PermaBloodStore->AddPermaBloodToSceneList(
      PermaBloodStorage::IndexOf(engine::Scene::Active()),
      {permaBlood.permaBloodType, glm::vec2(point.Position()), point.Rotation()});
}

int BloodDecalPumper::getBloodDecalRandomKey(int range) { return range < 1 ? 0 : engine::Random::Range(0, range); }

int BloodDecalPumper::getNewBloodDecalKey() {
  if (!bloodDecalsKeys.empty()) {
    const int key = engine::Random::Pick(bloodDecalsKeys);
    std::erase(bloodDecalsKeys, key);
    return key;
  }
  if (bloodDecalsQuantity < 2) return 0;
  const int other = getBloodDecalRandomKey(bloodDecalsQuantity - 1);
  return other < lastBloodDecalRandomKey ? other : other + 1;
}

BloodDecal& BloodDecalPumper::instanceBloodDecal(BloodDecal& prefab, const glm::vec3& position,
                                                 const glm::quat& rotation) {
  BloodDecal& decal = engine::Copy(prefab, position);
  decal.Host().SetRotation(rotation);
  return decal;
}
