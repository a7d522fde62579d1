#include "core/PoolManager.h"
#include "inventory/ObjectEffect_Stat.h"
#include "player/Zerizazu.h"

// Changes a stat, and shows a pooled effect at the player's place as it does.
class PrayerUseVfx : public ObjectEffect_Stat {
  COMPONENT(PrayerUseVfx, ObjectEffect_Stat)
  engine::Ref<engine::Object> Vfx;  // authored: the template

 protected:
  void OnAwake() override {
    ObjectEffect_Stat::OnAwake();
    PreparePoolOnce(Vfx, 1);
  }
  bool OnApplyEffect() override {
    TakeFromPool(Vfx, Player()->Position());
    return ObjectEffect_Stat::OnApplyEffect();
  }
};

DESCRIBE(PrayerUseVfx, FIELDS(Vfx))
