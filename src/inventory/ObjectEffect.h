#pragma once
#include "entities/combat/Hit.h"
#include "inventory/ItemListener.h"
#include "inventory/Items.h"

class Ability;
class Zerizazu;

// Base of what an item does; it sits on the item's object. It decides when the effect is applied and removed, and a
// subclass says in OnApplyEffect and OnRemoveEffect what that means.
class ObjectEffect : public engine::Component, public ItemListener {
  COMPONENT(ObjectEffect, engine::Component)
  enum class EffectType {
    OnEquip,
    OnUse,  // the prayer is cast
    OnHitEnemy,
    OnInitialization,  // while the item is owned
    OnUpdate,          // every PingTime while it is equipped
    OnHitReceived,
    OnceOnTimer,  // TimeToWait after it was equipped
    OnBreakBreakable,
    OnKillEnemy,
    OnAdquisition,  // once, when the item becomes owned
    OnZerizazuDead,
    OnAbilityCast
  };
  enum class ConditionType {
    WhenLifeUnderPercent,
    WhenExecutionDone,
    WhenHeavyAttackDone,
    WhenDamageReceived,  // life has dropped since this effect last asked
    WhenNoFlasksLeft
  };
  struct Condition {
    RECORD(Condition)
    ConditionType type = ConditionType::WhenLifeUnderPercent;
    float value = 0;
  };

  // Authored. The event triggers are OnHitEnemy, OnHitReceived, OnBreakBreakable and OnKillEnemy.
  EffectType effectType = EffectType::OnEquip;
  std::string abilityName;  // for OnAbilityCast: the class of one of the player's abilities
  bool LimitTime = false;  // it lasts EffectTime; without this an event trigger acts for an instant, and is not removed
  float EffectTime = 0;    // seconds
  bool UsePrayerDurationAddition = false;
  bool TriggerOnlyOnce = true;                // false: it is applied again every PingTime, with no removal in between
  bool OnlyWhenUsingPrayer = false;           // for event triggers
  int percentToExecute = 100;                 // for event triggers; below 100 the real chance is one per cent more
  float PingTime = 0.4f, TimeToWait = 3;      // seconds
  bool UseWhenCastingPrayer = true;           // false: its timer stands still while a prayer is cast
  std::vector<Condition> Conditions;          // all must hold
  std::vector<Condition> StoppingConditions;  // any one stops it; they are asked only while a timer runs
  std::string ActivationFxSound;

  bool IsApplied() const { return _applied; }
  void ApplyEffect();  // does nothing without a player
  void RemoveEffect(bool force = false);
  virtual bool BlocksSwords() const { return false; }  // while it is applied, the sword heart can't be changed

  void OnAddInventoryObject() override;
  void OnRemoveInventoryObject() override;
  void OnEquipInventoryObject() override;
  void OnUnEquipInventoryObject() override;
  void OnUseInventoryObject() override;
  void OnHitEnemy(const Hit& hit) override { OnHit(EffectType::OnHitEnemy, hit); }
  void OnHitReceived(const Hit& hit) override { OnHit(EffectType::OnHitReceived, hit); }
  void OnKillEnemy(Enemy& enemy) override;
  void OnBreakBreakable(BreakableObject& broken) override;
  void OnZerizazuDead() override;
  void OnZerizazuHealthChanged(float) override { CheckNewEventForConditions(); }
  void OnNumberOfCurrentFlasksChanged(float) override { CheckNewEventForConditions(); }

 protected:
  virtual void OnAwake() {}
  virtual void OnStart() {}
  virtual void OnUpdate() {}  // in every frame in which it is applied and there is a player
  // There is a player. An effect that answers false is not applied: it fires at every trigger and is never removed.
  virtual bool OnApplyEffect() { return false; }
  virtual void OnRemoveEffect() {}  // there may be no player, or a new one to whom the effect was never applied
  virtual void OnDispose() {}

  void Wake() final;
  void Begin() final { OnStart(); }
  void Tick() override;
  void Gone() override { OnDispose(); }

  static Zerizazu* Player();
  bool IsEventTrigger() const;
  bool IsTimeBasedEvent() const { return IsTimerType() || !TriggerOnlyOnce; }
  bool CheckAllApplyingConditions();
  bool CheckAnyStoppingCondition();
  void CheckNewEventForConditions();
  void ShowError(const std::string& text) const;
  static void PlayFxSound(const std::string& eventId);

  engine::Ref<BaseInventoryObject> InvObj;
  bool IsWatingConditions = false;             // triggered, but its conditions don't hold
  Hit currentHit;                              // of the last OnHitEnemy or OnHitReceived
  BreakableObject* breakableObject = nullptr;  // only while OnBreakBreakable applies the effect; unused so far
  float timeLeft = 0;                          // seconds to the timer's next step

 private:
  bool IsTimerType() const { return effectType == EffectType::OnUpdate || effectType == EffectType::OnceOnTimer; }
  bool LastsAsLongAsTheCast() const { return TriggerOnlyOnce && !LimitTime; }
  bool FollowsEquipping() const { return effectType == EffectType::OnEquip || IsTimeBasedEvent(); }
  static bool IsCastingPrayer();
  bool IsTriggeredBy(EffectType event) const;
  bool Holds(const Condition& condition);
  void OnHit(EffectType event, const Hit& hit);
  void Restart();
  void TryToApply();
  void SetTimer();
  void WatchAbility();
  void RunTimer();

  bool _applied = false;
  engine::Ref<Ability> ability;
  bool abilityIsBeingCasted = false, abilityWasCasted = false;
  float prevFrameHealth = 0;
};
