#pragma once
#include "world/traps/ElmFireTrap.h"

// Controls a fire chain from the object of its core: shows and hides it trap by trap, sets its damage, and lets the
// core start its next cycle once the lightning has reached the chain's end. Prayers and bosses drive it too.
class ElmFireTrapManager : public engine::Component {
  COMPONENT(ElmFireTrapManager, engine::Component)
  // Authored; times are in seconds.
  std::vector<engine::Ref<ElmFireTrap>> elmFireTrapNodes;  // every trap of the chain, the core first
  bool AutoLoops = false;                                  // shows, strikes and hides without end, by these times
  float WaitTimeToStart = 0, WaitTimeToShowEachTrap = 0, WaitTimeBeforeStartCharging = 0;
  float ChargingTime = 0, WaitTimeBeforeStartHiding = 0, WaitTimeToHideEachTrap = 0;
  float DamageForNG = 0, DamageForNGPlus = 0;
  bool enableTraps = true;

  bool ElmFireLoopEndReached = false;  // a walk that shows or hides has reached the first end of the chain
  engine::Event<> OnCycleFinish;       // at the end of each pass of the loop

  // A disabled trap counts none of its timers. Lightnings that are on their way go on.
  void EnableTraps() { SetTrapsEnabled(true); }
  void DisableTraps() { SetTrapsEnabled(false); }
  void OnEnableTrapPropertyChange() { SetTrapsEnabled(enableTraps); }

  void InstantHideElmFireTraps();  // and disables them
  void InstantHideElmFireTrapRecursively(ElmFireTrap& elmFireTrap);
  // A lightningChargeLapse of 0 or more becomes the chargingTime of the first trap, or of all.
  void ShowElmFireTrapRecursively(ElmFireTrap& elmFireTrap, float waitTime, float lightningChargeLapse,
                                  bool applyChargingTimeToAll);
  void HideElmFireTrapRecursively(ElmFireTrap& elmFireTrap, float waitTime);
  void RecursiveSetUpTrapDamage(float damage);
  void StartLoopCoroutine();

 protected:
  void Wake() override;
  void Begin() override;

 private:
  static constexpr float kKeepChargingTime = -1;

  void SetTrapsEnabled(bool enabled);
  bool CheckForUniqueChainCore() const;
  void SubscribeCycleFinishEvent();
  void OnCycleFinished() { _elmFireTrap->ResetTrapCycle(); }
  void StartWalk(ElmFireTrap& trap, bool show, float waitTime, float chargingTime, bool toAll);
  engine::Sequence Walk(engine::Ref<ElmFireTrap> trap, bool show, float waitTime, float chargingTime, bool toAll);
  engine::Sequence Loop();

  engine::Ref<ElmFireTrap> _elmFireTrap;
  bool _damageIsSet = false;
};
