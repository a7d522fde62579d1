#include "inventory/ObjectEffect_Stat.h"
#include "player/Zerizazu.h"
#include "player/sword/ZerizazuAttack.h"

// Raises the sword to its second level, and makes each of its hits a heavy one.
class HeavyAttackPrayerEffect : public ObjectEffect_Stat {
  COMPONENT(HeavyAttackPrayerEffect, ObjectEffect_Stat)
 protected:
  bool OnApplyEffect() override {
    _attack = Player()->ZerizazuAttack;
    _attack->IsHeavyAttackPrayerEquipped = true;
    prevLevel = _attack->CurrentLevel();
    _attack->SetCurrentLevel(2);
    return ObjectEffect_Stat::OnApplyEffect();
  }
  void OnRemoveEffect() override {
    ObjectEffect_Stat::OnRemoveEffect();
    if (!_attack) return;
    _attack->IsHeavyAttackPrayerEquipped = false;
    _attack->SetCurrentLevel(prevLevel);
  }

 private:
  engine::Ref<ZerizazuAttack> _attack;
  int prevLevel = 1;
};

DESCRIBE(HeavyAttackPrayerEffect)
