#pragma once
#include <map>
#include <vector>

#include "core/EntityStatus.h"
#include "engine/animation/Animator.h"
#include "engine/picture/SpriteRenderer.h"

class BloodDecalPumper;
class Entity;
class PermaBlood;
class SpawnPoint;

// A blood splash, an inactive child of a BloodDecalPumper. When activated it freezes for bloodDecalFreezeTime and then
// plays its clip, which ends by calling Dispose.
class BloodDecal : public engine::Component {
  COMPONENT(BloodDecal, engine::Component)
  // Authored.
  float bloodDecalFreezeTime = 0.1f;
  engine::Ref<::PermaBlood> permaBlood;  // the template of the stain that it leaves; may be empty

  ::PermaBlood* PermaBlood() const { return permaBlood; }
  void PlayBloodDecalAnimation();
  void SetOrientation(EntityOrientation orientation);
  void Dispose();

 protected:
  void Wake() override;
  void OnEnable() override;
  void Begin() override;
  void Tick() override;

 private:
  void LeaveStain();

  engine::Ref<engine::Animator> bloodDecalAnimator;
  engine::Ref<engine::SpriteRenderer> bloodDecalSprite;
  engine::Ref<BloodDecalPumper> bloodDecalPumper;
  engine::Ref<engine::Object> levelEffectStore;
  float deltaBloodDecalFreezeTime = 0;
};

// Holds an entity's blood splashes and the spawn point of the stains that they leave on the floor.
class BloodDecalPumper : public engine::Component {
  COMPONENT(BloodDecalPumper, engine::Component)
  // Authored.
  std::vector<engine::Ref<BloodDecal>> bloodDecals;  // templates of the variants
  bool hasPermaBlood = false;                        // the stains' spawn point mirrors with the entity

  SpawnPoint* PermaBloodSpawnPoint() const { return permaBloodSpawnPoint; }
  BloodDecal* GetBloodDecal(const glm::vec3& /*position*/) const { return nullptr; }  // splashes are placed by hand
  void DisposeBloodDecal(BloodDecal* decal);
  // So that the stain reappears when the scene is loaded again.
  void addPermaBloodToSceneStore(const PermaBlood& permaBlood, glm::vec2 place);

  // ---- variants
  int getNewBloodDecalKey();  // each variant once in random order, then any at random
  static int getBloodDecalRandomKey(int range);
  static BloodDecal& instanceBloodDecal(BloodDecal& prefab, const glm::vec3& position, const glm::quat& rotation);
  void storeBloodDecal(int key, BloodDecal* decal) { bloodDecalsStore.try_emplace(key, decal); }
  void DrainBloodDecalPool() { bloodDecalsStore.clear(); }

 protected:
  void Wake() override;
  void Tick() override;

 private:
  engine::Ref<Entity> entity;
  engine::Ref<SpawnPoint> permaBloodSpawnPoint;
  std::map<int, engine::Ref<BloodDecal>> bloodDecalsStore;
  std::vector<int> bloodDecalsKeys;  // variants not used yet
  int bloodDecalsQuantity = 0;
  int lastBloodDecalRandomKey = 0;
};
