/*
 * Runs the life of an item's effect: the item's messages trigger it, conditions may hold it back,
 * and a timer repeats or ends it. Most triggers lead to ApplyEffect, which tries the subclass's
 * OnApplyEffect and then sets the timer that Tick counts down. Three fields carry the state:
 * _applied lets Tick work, IsWatingConditions marks a trigger whose conditions fail, and timeLeft
 * above zero means that a timer runs. For OnceOnTimer and OnAbilityCast, _applied can be true
 * before OnApplyEffect has been called.
 */
#include "inventory/ObjectEffect.h"

#include <algorithm>

#include "audio/FMODAudioManager.h"
#include "core/LogicManager.h"
#include "engine/math/Random.h"
#include "engine/scene/Time.h"
#include "entities/Ability.h"
#include "player/Zerizazu.h"
#include "player/prayers/PrayerUse.h"

DESCRIBE(ObjectEffect::Condition, FIELDS(type, value))
DESCRIBE(ObjectEffect, FIELDS(effectType, abilityName, LimitTime, EffectTime, UsePrayerDurationAddition,
                              TriggerOnlyOnce, OnlyWhenUsingPrayer, percentToExecute, PingTime, TimeToWait,
                              UseWhenCastingPrayer, Conditions, StoppingConditions, ActivationFxSound))

void ObjectEffect::Wake() {
  InvObj = Get<BaseInventoryObject>();
  // This check and the next only log; a wrongly authored effect keeps running.
  if (effectType == EffectType::OnEquip && !(InvObj && InvObj->IsEquipable()))
    ShowError("For OnEquip event you need an equipable object");
  if (effectType == EffectType::OnUse && !Get<Prayer>()) ShowError("Only Prayers can use OnUse type");
  OnAwake();
}

Zerizazu* ObjectEffect::Player() { return Core::Logic->Zerizazu; }
void ObjectEffect::ShowError(const std::string& text) const { Log::Error("Item Effect", Host().name + ": " + text); }
void ObjectEffect::PlayFxSound(const std::string& eventId) { Core::Audio->PlaySfx(eventId); }

bool ObjectEffect::IsCastingPrayer() {
  return Player() && Player()->PrayerCast && Player()->PrayerCast->IsUsingAbility;
}

bool ObjectEffect::IsEventTrigger() const {
  return effectType == EffectType::OnHitEnemy || effectType == EffectType::OnHitReceived ||
         effectType == EffectType::OnBreakBreakable || effectType == EffectType::OnKillEnemy;
}

// ---- conditions

bool ObjectEffect::Holds(const Condition& condition) {
  const Zerizazu* player = Player();
  if (!player) return false;
  const float life = player->Stats.Life.Current();
  switch (condition.type) {
    case ConditionType::WhenLifeUnderPercent:
      // Multiplied out to avoid a division, and equality counts: with a value of 30 and a maximum
      // of 150, a life of 45 holds and 46 doesn't.
      return condition.value * player->Stats.Life.CurrentMax() >= life * 100;
    case ConditionType::WhenExecutionDone:
      return player->IsOnExecution;
    case ConditionType::WhenHeavyAttackDone:
      return player->IsAttackCharged();
    case ConditionType::WhenDamageReceived:
      // Asking changes the answer: a drop from 100 to 80 holds once, and the next call compares 80
      // with 80. The first call compares with 0 and so fails for any life above that.
      return life < std::exchange(prevFrameHealth, life);
    case ConditionType::WhenNoFlasksLeft:
      return player->Stats.Flask.Current() <= 0;
  }
  return false;
}

bool ObjectEffect::CheckAllApplyingConditions() {
  // An empty list holds. The search ends at the first condition that fails, so a
  // WhenDamageReceived behind it isn't asked and keeps its old life value.
  return std::ranges::all_of(Conditions, [this](const Condition& one) { return Holds(one); });
}

bool ObjectEffect::CheckAnyStoppingCondition() {
  return std::ranges::any_of(StoppingConditions, [this](const Condition& one) { return Holds(one); });
}

void ObjectEffect::CheckNewEventForConditions() {
  if (!Player()) return;
  if (_applied && !CheckAllApplyingConditions()) {
    RemoveEffect();
    // Set after RemoveEffect, which clears this mark and would skip OnRemoveEffect if it were
    // already set.
    IsWatingConditions = true;
  } else if (IsWatingConditions && CheckAllApplyingConditions()) {
    IsWatingConditions = false;
    _applied = OnApplyEffect();
  }
}

// ---- applying and removing

void ObjectEffect::ApplyEffect() {
  if (!Player()) return;
  const bool mayRepeat =
      IsTimeBasedEvent() || effectType == EffectType::OnInitialization || effectType == EffectType::OnAbilityCast;
  if (_applied && !mayRepeat && CheckAllApplyingConditions()) return ShowError("Applied without ending last, ignoring");

  if (!_applied && effectType == EffectType::OnceOnTimer) {
    // Tick ignores an effect that isn't applied, so the wait needs this mark. When the wait is
    // over, ApplyEffect finds it set and takes the other branch.
    _applied = true;  // RunTimer applies it after TimeToWait
    timeLeft = TimeToWait;
  } else {
    timeLeft = 0;
    TryToApply();
  }
  SetTimer();
}

void ObjectEffect::TryToApply() {
  // A failed roll returns before the conditions are asked and leaves the waiting mark as it was.
  if (IsEventTrigger() && percentToExecute < 100 && engine::Random::Range(0, 100) > percentToExecute) return;
  IsWatingConditions = !CheckAllApplyingConditions();
  if (IsWatingConditions) return;
  _applied = OnApplyEffect();
  if (_applied) PlayFxSound(ActivationFxSound);
}

void ObjectEffect::SetTimer() {
  // An instant effect is released at once, without OnRemoveEffect, so that the next event can
  // trigger it again.
  if (IsEventTrigger() && !LimitTime) _applied = false;
  if (!_applied) return;
  // Repeating wins over LimitTime. With neither, timeLeft stays 0 here and no timer ends the
  // effect. A limited one with an EffectTime of 10 and an addition of 2 runs for 12 seconds.
  if (effectType == EffectType::OnUpdate || !TriggerOnlyOnce)
    timeLeft = PingTime;
  else if (LimitTime)
    timeLeft = EffectTime + (UsePrayerDurationAddition ? Player()->Stats.PrayerDurationAddition.Final() : 0);
}

void ObjectEffect::RemoveEffect(bool force) {
  if (!_applied && !IsWatingConditions && !force) return ShowError("Remove without apply");
  if (effectType != EffectType::OnAbilityCast) _applied = false;  // this one stays on, to notice the next cast
  timeLeft = 0;
  // A waiting effect has nothing to undo, unless the caller forces it. The mark is read here, so
  // it is cleared afterwards.
  if (force || !IsWatingConditions) OnRemoveEffect();
  IsWatingConditions = false;
}

void ObjectEffect::Restart() {
  if (_applied) RemoveEffect();
  ApplyEffect();
}

// ---- every frame

void ObjectEffect::Tick() {
  if (!_applied || !Player()) return;
  if (effectType == EffectType::OnAbilityCast) {
    if (!ability) return;
    WatchAbility();
  }
  OnUpdate();
  if (timeLeft <= 0 || (!UseWhenCastingPrayer && IsCastingPrayer())) return;
  if (effectType == EffectType::OnAbilityCast && (LastsAsLongAsTheCast() || !abilityWasCasted)) return;
  if (!CheckAnyStoppingCondition()) return RunTimer();
  // A time-based effect isn't removed: its timer stands still until no stopping condition holds.
  // One that follows an ability also waits for the next cast.
  if (!IsTimeBasedEvent()) RemoveEffect();
  abilityWasCasted = false;
}

void ObjectEffect::WatchAbility() {
  // Acts only on the frame in which the cast starts or ends. A repeating effect isn't applied here
  // but by its timer.
  if (abilityIsBeingCasted == ability->IsUsingAbility) return;
  abilityIsBeingCasted = ability->IsUsingAbility;
  if (abilityIsBeingCasted) {
    abilityWasCasted = true;
    if (TriggerOnlyOnce) ApplyEffect();
  } else if (LastsAsLongAsTheCast()) {
    RemoveEffect();
  }
}

void ObjectEffect::RunTimer() {
  // Time beyond zero is dropped: a PingTime of 0.4 with frames of 0.25 seconds fires after two
  // frames, at 0.5.
  timeLeft = std::max(timeLeft - engine::Time::delta, 0.f);
  if (timeLeft > 0) return;
  if (IsTimeBasedEvent())
    ApplyEffect();
  else
    RemoveEffect();
}

// ---- messages of the item

void ObjectEffect::OnAddInventoryObject() {
  if ((effectType == EffectType::OnAdquisition && !_applied) || effectType == EffectType::OnInitialization)
    ApplyEffect();
  // An item that can't be equipped gets its timers started by being owned instead.
  if (!InvObj->IsEquipable() && IsTimeBasedEvent()) ApplyEffect();
}

void ObjectEffect::OnRemoveInventoryObject() {
  if (_applied && effectType == EffectType::OnInitialization) RemoveEffect();
  if (!InvObj->IsEquipable() && IsTimeBasedEvent()) RemoveEffect();
}

void ObjectEffect::OnEquipInventoryObject() {
  if (effectType != EffectType::OnAbilityCast) {
    if (FollowsEquipping()) ApplyEffect();
    return;
  }
  if (!Player()) return;
  // Means only that Tick watches the ability; OnApplyEffect comes with a cast or a ping.
  _applied = true;
  if (!TriggerOnlyOnce) timeLeft = PingTime;
  const std::vector<Ability*> abilities = Player()->Host().GetAllBelow<Ability>(engine::Search::All);
  const auto named = std::ranges::find(abilities, abilityName, [](Ability* one) { return one->Class().name; });
  ability = named == abilities.end() ? nullptr : *named;
}

void ObjectEffect::OnUnEquipInventoryObject() {
  if (!_applied) return;
  if (effectType != EffectType::OnAbilityCast) {
    if (FollowsEquipping()) RemoveEffect();
    return;
  }
  _applied = abilityWasCasted = false;
  timeLeft = 0;
  // This runs even if no cast ever applied the effect, so OnRemoveEffect must cope with having
  // nothing to undo.
  if (!IsWatingConditions) OnRemoveEffect();
}

void ObjectEffect::OnUseInventoryObject() {
  if (effectType == EffectType::OnUse) Restart();
}

bool ObjectEffect::IsTriggeredBy(EffectType event) const {
  return effectType == event && (!OnlyWhenUsingPrayer || IsCastingPrayer());
}

void ObjectEffect::OnHit(EffectType event, const Hit& hit) {
  if (!IsTriggeredBy(event)) return;
  if (_applied) RemoveEffect();
  // Stored between the two calls: the removal still sees the old hit, and OnApplyEffect already
  // sees the new one.
  currentHit = hit;
  ApplyEffect();
}

void ObjectEffect::OnKillEnemy(Enemy&) {
  if (!IsTriggeredBy(EffectType::OnKillEnemy)) return;
  if (_applied && CheckAllApplyingConditions()) RemoveEffect();
  ApplyEffect();
}

void ObjectEffect::OnBreakBreakable(BreakableObject& broken) {
  if (!IsTriggeredBy(EffectType::OnBreakBreakable)) return;
  // Set only around Restart, so an application that a timer makes later finds nullptr.
  breakableObject = &broken;
  Restart();
  breakableObject = nullptr;
}

void ObjectEffect::OnZerizazuDead() {
  if (effectType == EffectType::OnZerizazuDead) ApplyEffect();
}
