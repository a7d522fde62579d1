/*
 * Runs a chain of linked fire traps from its core. Begin drops empty entries, cuts loops in the
 * links and sets the damage; with AutoLoops it also hides the chain and starts Loop, which comes
 * round again through OnCycleFinish. Work on the links is done either at once, by ForEachTrapFrom,
 * or trap by trap with pauses, by Walk; both recurse, so CutLoops has to come first. Walks report
 * their end through the shared ElmFireLoopEndReached, for which Loop waits before its next pass.
 */
#include "world/traps/ElmFireTrapManager.h"

#include <algorithm>

#include "core/Core.h"
#include "progression/GameModeManager.h"
#include "world/traps/ElmFireTrapAttack.h"

DESCRIBE(ElmFireTrapManager,
         FIELDS(elmFireTrapNodes, AutoLoops, WaitTimeToStart, WaitTimeToShowEachTrap, WaitTimeBeforeStartCharging,
                ChargingTime, WaitTimeBeforeStartHiding, WaitTimeToHideEachTrap, DamageForNG, DamageForNGPlus,
                enableTraps)
             CALLS(EnableTraps, DisableTraps, InstantHideElmFireTraps, RecursiveSetUpTrapDamage, StartLoopCoroutine))

// Calls back with a trap and then with all that follow it. The chain must have no loop.
template <class F>
static void ForEachTrapFrom(ElmFireTrap& trap, const F& visit) {
  visit(trap);
  trap.ForEachLink([&](ElmFireTrap& link) { ForEachTrapFrom(link, visit); });
}

void ElmFireTrapManager::Wake() {
  _elmFireTrap = Get<ElmFireTrap>();
  // The chain is followed from its core, so a manager on any other object switches itself off.
  if (!_elmFireTrap || _elmFireTrap->linkType != ElmFireTrap::LinkType::Core) SetEnabled(false);
}

// Whoever created the chain may have called RecursiveSetUpTrapDamage before this.
void ElmFireTrapManager::Begin() {
  // Must come first: the core count and the search for the finisher below use each node without a
  // test.
  std::erase_if(elmFireTrapNodes, [](const ElmFireTrap* node) { return !node; });
  _elmFireTrap->CutLoops();
  // With no core or with several, the error is logged and the finish event stays unconnected, but
  // the rest of Begin still runs.
  if (CheckForUniqueChainCore()) SubscribeCycleFinishEvent();
  if (AutoLoops) {
    InstantHideElmFireTraps();
    StartLoopCoroutine();
  }
  const bool plus = Core::GameModeManager->IsCurrentMode(GameModeManager::GAME_MODES::NEW_GAME_PLUS);
  if (!_damageIsSet) RecursiveSetUpTrapDamage(plus ? DamageForNGPlus : DamageForNG);
}

bool ElmFireTrapManager::CheckForUniqueChainCore() const {
  const auto isCore = [](const ElmFireTrap* node) { return node->linkType == ElmFireTrap::LinkType::Core; };
  if (std::ranges::count_if(elmFireTrapNodes, isCore) == 1) return true;
  engine::Error("There isn't ONE core trap in the chain!");
  return false;
}

void ElmFireTrapManager::SubscribeCycleFinishEvent() {
  // Takes the first listed trap without a target. If the chain branches into several ends, the
  // others do not reset the core's cycle.
  const auto finisher = std::ranges::find_if(elmFireTrapNodes, [](const ElmFireTrap* node) { return !node->target; });
  if (finisher != elmFireTrapNodes.end()) (*finisher)->OnCycleFinished.Add(this, &ElmFireTrapManager::OnCycleFinished);
}

void ElmFireTrapManager::SetTrapsEnabled(bool enabled) {
  for (ElmFireTrap* node : elmFireTrapNodes)
    if (node) node->SetEnabled(enabled);
}

void ElmFireTrapManager::RecursiveSetUpTrapDamage(float damage) {
  // Keeps Begin from replacing this damage with the authored one.
  _damageIsSet = true;
  _elmFireTrap->CutLoops();
  ForEachTrapFrom(*_elmFireTrap, [damage](ElmFireTrap& trap) {
    if (trap.Attack) trap.Attack->ProximityHitAttack.DamageAmount = damage;
    trap.SetDamage(damage);
  });
}

// ---- showing and hiding

void ElmFireTrapManager::InstantHideElmFireTraps() {
  // Disabling goes by the authored list, hiding by the links from the core.
  DisableTraps();
  InstantHideElmFireTrapRecursively(*_elmFireTrap);
}

void ElmFireTrapManager::InstantHideElmFireTrapRecursively(ElmFireTrap& elmFireTrap) {
  elmFireTrap.CutLoops();
  ForEachTrapFrom(elmFireTrap, [](ElmFireTrap& trap) {
    if (trap.Collider) trap.Collider->SetEnabled(false);
    if (trap.Animator) trap.Animator->Play("Hidden");
  });
}

void ElmFireTrapManager::ShowElmFireTrapRecursively(ElmFireTrap& elmFireTrap, float waitTime,
                                                    float lightningChargeLapse, bool applyChargingTimeToAll) {
  StartWalk(elmFireTrap, true, waitTime, lightningChargeLapse, applyChargingTimeToAll);
}

void ElmFireTrapManager::HideElmFireTrapRecursively(ElmFireTrap& elmFireTrap, float waitTime) {
  StartWalk(elmFireTrap, false, waitTime, kKeepChargingTime, false);
}

void ElmFireTrapManager::StartWalk(ElmFireTrap& trap, bool show, float waitTime, float chargingTime, bool toAll) {
  trap.CutLoops();
  // Cleared before the start, because a walk that begins at a trap without a target sets it
  // without any wait.
  ElmFireLoopEndReached = false;
  Start(Walk(&trap, show, waitTime, chargingTime, toAll));
}

// Each link gets a sequence of its own, so branches advance side by side. With a waitTime of 0.5,
// three traps in a row switch at 0, 0.5 and 1 second, and the third sets the end flag.
engine::Sequence ElmFireTrapManager::Walk(engine::Ref<ElmFireTrap> trap, bool show, float waitTime, float chargingTime,
                                          bool toAll) {
  if (chargingTime >= 0) trap->chargingTime = chargingTime;
  if (trap->Animator) {
    trap->Animator->Set("SHOW", show);
    trap->Animator->Set("HIDE", !show);
  }
  if (!trap->target) {
    ElmFireLoopEndReached = true;
    co_return;
  }
  co_await engine::Seconds(waitTime);
  // The trap may have been destroyed during the wait.
  if (!trap) co_return;
  // Without toAll the links receive -1, which fails the test for 0 or more above, so they keep
  // their own chargingTime.
  const float passedOn = toAll ? chargingTime : kKeepChargingTime;
  trap->ForEachLink([&](ElmFireTrap& link) { Start(Walk(&link, show, waitTime, passedOn, toAll)); });
}

// ---- the endless loop

void ElmFireTrapManager::StartLoopCoroutine() {
  if (elmFireTrapNodes.empty()) return;
  // Removed before it is added, as each pass comes through here again and one finish must start
  // one loop.
  OnCycleFinish.Remove(this, &ElmFireTrapManager::StartLoopCoroutine);
  OnCycleFinish.Add(this, &ElmFireTrapManager::StartLoopCoroutine);
  Start(Loop());
}

engine::Sequence ElmFireTrapManager::Loop() {
  const engine::Ref<ElmFireTrap> first = elmFireTrapNodes.front();
  co_await engine::Seconds(WaitTimeToStart);
  ShowElmFireTrapRecursively(*first, WaitTimeToShowEachTrap, ChargingTime, true);
  // Counts from the first trap's appearance, not the last one's. Four traps at 0.5 seconds need
  // 1.5 before the last is told to show; a shorter time enables the chain earlier.
  co_await engine::Seconds(WaitTimeBeforeStartCharging);
  first->SetCurrentCycleCooldownToMax();
  EnableTraps();
  co_await engine::Seconds(WaitTimeBeforeStartHiding);
  DisableTraps();
  HideElmFireTrapRecursively(*first, WaitTimeToHideEachTrap);
  // The hiding walk has just cleared the flag, so a value left by the showing walk does not end
  // this wait.
  co_await engine::Until([this] { return ElmFireLoopEndReached; });
  OnCycleFinish();
}
