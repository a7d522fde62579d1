#include "core/PoolManager.h"
#include "core/util/GameplayUtils.h"
#include "inventory/ObjectEffect.h"
#include "levels/SpawnManager.h"
#include "player/Zerizazu.h"
#include "player/prayers/PrayerUse.h"
#include "world/traps/ElmFireTrapManager.h"

// Raises a fire chain before the player, sends lightning along it several times, and lets it die down.
class PR203ElmFireLoopEffect : public ObjectEffect {
  COMPONENT(PR203ElmFireLoopEffect, ObjectEffect)
  // Authored; times are in seconds.
  engine::Ref<engine::Object> ElmFireLoop;  // the chain's template
  int numTraps = 7, NumPulses = 3, BaseLightningDamage = 40;
  float WaitTimeToShowEachTrap = 0.1f, LightningChargeLapse = 0.05f;
  float WaitTimeBetweenPulses = 0.1f, WaitTimeToHideEachTrap = 1;
  float effectTimeToPulsesRatio = 0.6f;  // pulses for each second that is added to prayers

 protected:
  void OnAwake() override {
    SpawnManager::OnPlayerSpawn.Add(this, [this](Zerizazu*) { PreparePoolOnce(ElmFireLoop, 1); });
  }

  bool OnApplyEffect() override {
    constexpr float kAhead = 1.25f;
    const EntityOrientation facing = Player()->Status.Orientation;
    engine::Object* placed = TakeFromPool(ElmFireLoop, Player()->Position() + glm::vec3(SignOf(facing) * kAhead, 0, 0));
    if (!placed) return true;
    MirrorX(*placed, facing);
    ElmFireTrapManager& chain = placed->NeedBelow<ElmFireTrapManager>();
    chain.RecursiveSetUpTrapDamage(PrayerUse::PrayerStrength() * float(BaseLightningDamage));
    const float longer = std::max(Player()->Stats.PrayerDurationAddition.Final(), 0.f);
    chain.Start(Loop(&chain, NumPulses + int(longer * effectTimeToPulsesRatio)));
    return true;
  }

 private:
  // It runs on the chain, so it ends when the next cast takes the chain elsewhere.
  engine::Sequence Loop(engine::Ref<ElmFireTrapManager> chain, int pulses) {
    const engine::Ref<ElmFireTrap> first = chain->elmFireTrapNodes.front();
    const auto traps = float(numTraps);
    chain->InstantHideElmFireTraps();
    first->ResetTrapCycle();
    chain->ShowElmFireTrapRecursively(*first, WaitTimeToShowEachTrap, LightningChargeLapse, true);
    co_await engine::Seconds(WaitTimeToShowEachTrap * traps);
    chain->EnableTraps();
    for (int pulse = 0; pulse < pulses; ++pulse) {
      if (pulse > 0) co_await engine::Seconds(WaitTimeBetweenPulses);
      first->SetCurrentCycleCooldownToMax();
      co_await engine::Seconds(LightningChargeLapse * traps);
    }
    chain->DisableTraps();
    chain->HideElmFireTrapRecursively(*first, WaitTimeToHideEachTrap);
  }
};

DESCRIBE(PR203ElmFireLoopEffect,
         FIELDS(ElmFireLoop, numTraps, NumPulses, BaseLightningDamage, WaitTimeToShowEachTrap, LightningChargeLapse,
                WaitTimeBetweenPulses, WaitTimeToHideEachTrap, effectTimeToPulsesRatio))
