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

// A splash that waits, switched off, below an entity's pumper. Switched on, it stands still for a moment and runs; its
// clip ends by calling Dispose.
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

// Keeps an entity's splashes, and the place on the floor where they leave their stains.
class BloodDecalPumper : public engine::Component {
  COMPONENT(BloodDecalPumper, engine::Component)
  // Authored.
  std::vector<engine::Ref<BloodDecal>> bloodDecals;  // templates of the variants
  bool hasPermaBlood = false;                        // that place turns with the entity

  SpawnPoint* PermaBloodSpawnPoint() const { return permaBloodSpawnPoint; }
  BloodDecal* GetBloodDecal(const glm::vec3& /*position*/) const { return nullptr; }  // splashes are placed by hand
  void DisposeBloodDecal(BloodDecal* decal);
  void addPermaBloodToSceneStore(const PermaBlood& permaBlood);  // it is there again when the player comes back

  // ---- variants
  int getNewBloodDecalKey();  // each one once, in any order; then by chance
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
  std::vector<int> bloodDecalsKeys;  // that have not had their turn
  int bloodDecalsQuantity = 0;
  int lastBloodDecalRandomKey = 0;
};
