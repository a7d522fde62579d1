/*
 * Passes lightning along a chain of flames, one link at a time. The core counts a cooldown and
 * calls ChargeLightnings, which takes a beam from the pool for each link and shows the warning;
 * after chargingTime CastLightnings makes the beams strike, and after targetLightningChargeTimeout
 * the linked traps do the same. A trap without a target raises OnCycleFinished instead. The core
 * stays blocked until ResetTrapCycle is called, so whoever runs the chain has to call it after the
 * end is reached.
 */
#include "world/traps/ElmFireTrap.h"

#include "core/PoolManager.h"
#include "engine/animation/StateBehaviour.h"
#include "engine/math/Motion.h"
#include "engine/math/Random.h"
#include "engine/tween/Tween.h"
#include "projectiles/TileableBeamLauncher.h"
#include "world/traps/ElmFireTrapAttack.h"

DESCRIBE(ElmFireTrap, FIELDS(linkType, maxTimeActive, maxTimeInactive, target, hasMoreTargets, additionalTargets,
                             lightningCycleCooldown, chargingTime, targetLightningChargeTimeout, LightningPrefab)
                          CALLS(AnimEvent_ActivateCollider, AnimEvent_DeactivateCollider, SetCurrentCycleCooldownToMax))

// ---- ElmFireTrapCore

void ElmFireTrapCore::Update() {
  // The cooldown does not count during a cycle, so it measures the pause between cycles and not
  // the time from start to start.
  if (_isLightningCycleRunning) return;
  _currentCycleCooldown += engine::Time::delta;
  if (_currentCycleCooldown < _fireTrap.lightningCycleCooldown) return;
  _currentCycleCooldown = 0;
  StartLightningCycle();
}

void ElmFireTrapCore::StartLightningCycle() {
  _isLightningCycleRunning = true;
  _fireTrap.ChargeLightnings();
}

// A full cooldown passes the test in the next Update. Set during a cycle, it is kept and takes
// effect once ResetCycle has been called.
void ElmFireTrapCore::SetCurrentCycleCooldownToMax() { _currentCycleCooldown = _fireTrap.lightningCycleCooldown; }

void ElmFireTrap::SetCurrentCycleCooldownToMax() {
  if (_trapCore) _trapCore->SetCurrentCycleCooldownToMax();
}

void ElmFireTrap::ResetTrapCycle() {
  if (_trapCore) _trapCore->ResetCycle();
}

// ---- ElmFireTrap

void ElmFireTrap::Wake() {
  // Only a core gets this object; on joints and static traps the two cycle calls above do nothing.
  if (linkType == LinkType::Core) _trapCore.emplace(*this);
  Animator = Host().GetBelow<engine::Animator>();
  Collider = Host().GetBelow<engine::CircleCollider>();
  Attack = Get<ElmFireTrapAttack>();
}

void ElmFireTrap::Begin() {
  if (Animator) Animator->Play("Burning", engine::Random::Unit());
  _lightnings.Claim(LightningPrefab, 1);
}

void ElmFireTrap::Tick() {
  if (_trapCore) _trapCore->Update();
  if (linkType == LinkType::Static) UpdateStaticTimers();
}

// Lightnings belong to a pool that outlives the level.
void ElmFireTrap::Gone() {
  // Only beams that are still charging are listed, since CastLightnings clears the list. One that
  // has struck is switched off by ElmFireLightningStateBehaviour.
  for (const TileableBeamLauncher* lightning : ChargedLightnings)
    if (lightning) lightning->Host().SetActive(false);
}

void ElmFireTrap::UpdateStaticTimers() {
  if (!Collider || !Animator) return;
  // The collider tells whether the flame burns, and the clips switch it through their events.
  // After a trigger the old state therefore goes on counting until the clip reaches its event.
  const bool burns = Collider->Enabled();
  float& timer = burns ? currentTimeActive : currentTimeInactive;
  timer += engine::Time::delta;
  if (timer <= (burns ? maxTimeActive : maxTimeInactive)) return;
  // Both are cleared because the timer of the state being left may have gained some time during
  // the last change.
  currentTimeActive = currentTimeInactive = 0;
  Animator->SetTrigger(burns ? engine::AnimatorId("HIDE") : engine::AnimatorId("SHOW"));
}

// Walks depth first and marks the traps on the current path. In A to B to C to A, C finds A marked
// and loses its target; otherwise the lightning would circle without reaching an end. The mark is
// taken off on the way back, so two branches that meet in the same trap are left alone.
void ElmFireTrap::CutLoops() {
  const auto cut = [this](engine::Ref<ElmFireTrap>& link) {
    if (!link) return;
    if (!link->_onPath) return link->CutLoops();
    engine::Warn(Host().name + ": a link of the fire chain leads back to " + link->Host().name);
    link = nullptr;
  };
  _onPath = true;
  cut(target);
  if (target && hasMoreTargets)
    for (auto& more : additionalTargets) cut(more);
  _onPath = false;
}

// ---- the lightning

void ElmFireTrap::SetDamage(float damage) {
  // Kept for beams taken later; the loop covers those already charging.
  _lightningDamage = damage;
  for (const TileableBeamLauncher* lightning : ChargedLightnings)
    if (auto* attack = lightning ? lightning->Host().GetBelow<BeamAttack>(engine::Search::All) : nullptr)
      attack->lightningHit.DamageAmount = damage;
}

void ElmFireTrap::ChargeLightnings() {
  if (!target) return OnCycleFinished();
  bool complete = true;
  ForEachLink([&](const ElmFireTrap& link) {
    TileableBeamLauncher* lightning = complete ? GetTileableBeam(link) : nullptr;
    // Once a beam is missing this stays false, so no more are taken for the remaining links and no
    // strike is scheduled.
    complete = lightning;
    if (!lightning) return;
    ChargedLightnings.push_back(lightning);
    lightning->ActivateDelayedBeam(0, true);
  });
  if (complete) StartCastLightningsSequence();
}

// Spans a beam between two traps: from (0, 0) to (6, 8) it is placed at (3, 4), turned about 53
// degrees, with a range and collider width of 10.
TileableBeamLauncher* ElmFireTrap::GetTileableBeam(const ElmFireTrap& fireTrap) {
  const glm::vec3 from = Position(), to = fireTrap.Position();
  engine::Object* taken = TakeFromPool(LightningPrefab, (from + to) / 2.f, GetLightningRotation(to));
  auto* lightning = taken ? taken->Get<TileableBeamLauncher>() : nullptr;
  if (!lightning) return nullptr;
  lightning->maxRange = glm::distance(glm::vec2(from), glm::vec2(to));
  if (auto* lightningBeamAttack = taken->GetBelow<BeamAttack>(engine::Search::All)) {
    // Written on every take, because a pooled beam may still carry the damage of its last use.
    lightningBeamAttack->lightningHit.DamageAmount = _lightningDamage.value_or(lightningBeamAttack->damage);
    // BeamAttack also sizes its collider in OnEnable, but from whatever maxRange holds at that
    // moment; this applies the new one.
    lightningBeamAttack->SetColliderWidth(lightning->maxRange);
  }
  return lightning;
}

glm::quat ElmFireTrap::GetLightningRotation(const glm::vec3& targetPos) const {
  return glm::angleAxis(glm::radians(engine::AngleOf(targetPos - Position())), glm::vec3(0, 0, 1));
}

void ElmFireTrap::StartCastLightningsSequence() {
  OnChargeStart(chargingTime);
  After(chargingTime, &ElmFireTrap::CastLightnings);
}

void ElmFireTrap::CastLightnings() {
  for (TileableBeamLauncher* lightning : ChargedLightnings)
    if (lightning) lightning->TriggerBeamBodyAnim();
  ChargedLightnings.clear();
  // The target may have gone during the charge.
  if (target) OnLightningCast(target->Position());
  ChargeTargetLightningsSequence();
}

void ElmFireTrap::ChargeTargetLightningsSequence() {
  After(targetLightningChargeTimeout, &ElmFireTrap::ChargeTargetsLightnings);
}

void ElmFireTrap::ChargeTargetsLightnings() {
  // With several links each branch runs on its own, and each trap at an end raises its own
  // OnCycleFinished.
  ForEachLink([](ElmFireTrap& link) { link.ChargeLightnings(); });
}

// A tween, unlike a sequence, goes on while a pooled chain is switched off, so its cycle always comes to an end.
void ElmFireTrap::After(float seconds, void (ElmFireTrap::*step)()) {
  // The tweened value is ignored; only the completion callback matters.
  engine::Tween::Value(
      this, [] { return 0.f; }, [](float) {}, 1.f, seconds, {.onComplete = {this, step}});
}

// Gives a lightning back to its pool when its animator leaves this state.
class ElmFireLightningStateBehaviour : public engine::StateBehaviour {
  DESCRIBED(ElmFireLightningStateBehaviour, engine::StateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override {
    if (!_beamLauncher) _beamLauncher = animator.Host().GetAbove<TileableBeamLauncher>();
  }
  void OnStateExit(engine::Animator&, const engine::StateInfo&) override {
    if (_beamLauncher) _beamLauncher->Host().SetActive(false);
  }

 private:
  engine::Ref<TileableBeamLauncher> _beamLauncher;
};

DESCRIBE(ElmFireLightningStateBehaviour)
