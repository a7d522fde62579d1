#pragma once
#include "core/PoolClaim.h"
#include "engine/animation/Animator.h"
#include "entities/combat/Hit.h"
#include "world/Actionables.h"

// A marker: when the collider on its object enters a trap or a receiver with the same id, that one fires.
class TrapTriggererArea : public engine::Component {
  COMPONENT(TrapTriggererArea, engine::Component)
  std::string triggerID = "NULL";  // authored
  static bool IsOn(const engine::Collider& collider, const std::string& id);
};

// Sends out a shockwave when a marker touches it, when it is used, or a moment after it was struck.
class TriggerBasedTrap : public engine::Component, public PlainActionable, public IDamageable {
  COMPONENT(TriggerBasedTrap, engine::Component)
  enum class TRIGGER_TRAP_STATES { IDLE, CHARGING, ACTIVE };

  // Authored.
  engine::Ref<engine::Object> toInstantiate;  // a template with a ShockwaveArea
  engine::Ref<engine::Animator> animator;     // may be empty; gets the trigger "ATTACK"
  std::string triggerID;
  glm::vec2 offset{0};                // of the shockwave
  std::string playerLayer = "Water";  // has no effect
  bool reactToPlayer = true;          // a hit charges it
  std::string OnHitSound;
  float cooldown = 1, chargeTime = 0.5f;  // seconds in ACTIVE and in CHARGING
  float minDelay = 0, maxDelay = 0;       // seconds from OnUsed to the shockwave, drawn at random

  TRIGGER_TRAP_STATES currentState = TRIGGER_TRAP_STATES::IDLE;
  float lastDelay = 0;
  engine::Event<TriggerBasedTrap&> OnUsedEvent;

  void Use() override { OnUsed(); }
  virtual void OnUsed();
  void ActivateTrap();
  void Damage(Hit) override;
  glm::vec3 GetPosition() const override { return Position(); }

 protected:
  void Begin() override;
  void Tick() override;
  void ContactEnter(engine::Collider& other) override;

 private:
  static constexpr engine::AnimatorId ATTACK_TRIGGER = "ATTACK";
  engine::Sequence ActivateAfter(float seconds);

  PoolClaim _shockwave;
  engine::Ref<engine::Collider> lastArea;  // of its own last shockwave, which never sets it off
  float _cdCounter = 0, _chargeCounter = 0;
  bool _charged = false;  // it has called OnUsed, and stays in CHARGING for the delay
};

// Uses its targets once in a game, when a marker touches it or it is used.
class TriggerReceiver : public PersistentObject, public PlainActionable {
  COMPONENT(TriggerReceiver, PersistentObject)
  struct TriggerReceiverPersistentData : PersistentData {
    DESCRIBED(TriggerReceiverPersistentData, PersistentData)
    bool used = false;
  };

  // Authored.
  engine::Ref<engine::Animator> animator;  // has the trigger "ACTIVATE" and the state "USED"
  std::vector<engine::Ref<engine::Object>> target;
  std::string triggerID;
  bool showReactionTween = false;
  std::string OnActivationSound;

  void Use() override;
  static void ActivateActionable(const std::vector<engine::Ref<engine::Object>>& objects) {
    UseFirstActionables(objects);
  }
  void SetUsedAnimation();
  void DeactivateCollisions();
  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string& dataPath) override;

 protected:
  virtual void OnUsed() {}
  void ContactEnter(engine::Collider& other) override;

 private:
  bool alreadyUsed = false;
};

// Fires all traps of a level that have one id.
class TriggerTrapManager : public engine::Component {
  COMPONENT(TriggerTrapManager, engine::Component)
  // Authored.
  std::vector<engine::Ref<TriggerBasedTrap>> traps;
  float firstTrapLapse = 2, loopTrapLapse = 5;  // seconds; chime ringers go by them

  float GetFirstTrapLapse() const { return firstTrapLapse; }
  float GetSceneTrapLapse() const { return loopTrapLapse; }
  void Trigger(const std::string& id);
  void LinkToSceneTraps();
};

// Makes a TriggerTrapManager for all traps if the level has none. Unused so far.
class TriggerTrapManagerAutogenerator : public engine::Component {
  COMPONENT(TriggerTrapManagerAutogenerator, engine::Component)
  bool executedFlag = false;

 protected:
  void Begin() override;
};

// Lets an enemy fire the level's traps.
class GlobalTrapTriggerer : public engine::Component {
  COMPONENT(GlobalTrapTriggerer, engine::Component)
  // Authored.
  engine::Ref<TriggerTrapManager> trapManager;  // empty: the first that exists when this wakes
  std::string TriggerTrapID = "SHOCK";

  void TriggerAllTrapsInTheScene();

 protected:
  void Wake() override;
};
