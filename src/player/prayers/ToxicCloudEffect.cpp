/*
 * Drops the first poison cloud as the effect is applied and later ones from a timer in OnUpdate;
 * both ways go through InstantiateToxicCloud, which restarts the timer.
 */
#include "audio/FMODAudioManager.h"
#include "core/PoolManager.h"
#include "engine/scene/Time.h"
#include "inventory/ObjectEffect_Stat.h"
#include "levels/SpawnManager.h"
#include "player/Zerizazu.h"
#include "player/prayers/PrayerUse.h"
#include "world/areas/PoisonAreaEffect.h"

// Leaves a cloud of poison where the player is, again and again while it is applied. Each cloud ends by itself.
class ToxicCloudEffect : public ObjectEffect_Stat {
  COMPONENT(ToxicCloudEffect, ObjectEffect_Stat)
  // Authored.
  engine::Ref<engine::Object> cloudTemplate;
  std::string InstantiateToxicCloudFx;
  float InstantiateLapse = 2;  // seconds between two clouds
  glm::vec2 OffsetInstantiationPosition{0};
  float DamageAmount = 1;

 protected:
  void OnAwake() override {
    ObjectEffect_Stat::OnAwake();
    // The pool is prepared again at each spawn of the player, ahead of the first cast.
    SpawnManager::OnPlayerSpawn.Add(this, [this](Zerizazu*) { PreparePoolOnce(cloudTemplate, kClouds); });
  }

  bool OnApplyEffect() override {
    InstantiateToxicCloud();
    return ObjectEffect_Stat::OnApplyEffect();
  }

  void OnUpdate() override {
    _currentLapse += engine::Time::delta;
    if (_currentLapse > InstantiateLapse) InstantiateToxicCloud();
  }

 private:
  static constexpr int kClouds = 3;

  void InstantiateToxicCloud() {
    // Reset before the pool is asked, so a cloud that could not be had is tried again only after a
    // full lapse.
    _currentLapse = 0;
    const glm::vec3 place = Player()->Position() + glm::vec3(OffsetInstantiationPosition, 0);
    engine::Object* cloud = TakeFromPool(cloudTemplate, place, glm::quat(1, 0, 0, 0), kClouds);
    if (!cloud) return;
    // Pooled clouds come back with their old value, so the damage is set each time: a strength of
    // 1.5 and a DamageAmount of 2 give 3.
    cloud->NeedBelow<PoisonAreaEffect>().DamageAmount = PrayerUse::PrayerStrength() * DamageAmount;
    PlayFxSound(InstantiateToxicCloudFx);
  }

  float _currentLapse = 0;
};

DESCRIBE(ToxicCloudEffect,
         FIELDS(cloudTemplate, InstantiateToxicCloudFx, InstantiateLapse, OffsetInstantiationPosition, DamageAmount))
