#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/animation/Animator.h"
#include "engine/input/Input.h"

class Entity;
class Sword;
class UnlockableSkill;

// Base of what an entity casts: the player's dash, parry, healing and prayers. A cast lasts until StopCast is called or
// the button is released. The cooldown runs from the start of the cast.
class Ability : public engine::Component {
  COMPONENT(Ability, engine::Component)
  // Authored.
  bool ConsumeFervour = false;  // subclasses must check HasEnoughFervour; Cast does not
  float MinFervourConsumption = 5;
  engine::Ref<::Sword> SwordHeart;  // a cast costs less while this heart is equipped
  float ReducePercentageByHeart = 5;
  std::vector<engine::Ref<engine::Component>> DisableAbilities;  // switched off during a cast
  std::string abilityDescription;
  float cooldown = 0;
  std::string triggerCode;  // the input action by which the player casts it
  std::string TutorialId;
  bool useUnlocableSkill = false;           // needs an unlocked skill
  std::vector<std::string> unlocableSkill;  // ids of a chain of skills, the lowest first

  engine::Ref<Entity> EntityOwner;
  engine::Ref<engine::Animator> Animator;
  std::string castInformation;      // the result of the last call of Cast, as text
  std::string LastUnlockedSkillId;  // for kinds whose strength follows their skill
  bool IsUsingAbility = false;      // between the start of a cast and its end

  void Cast();
  void StopCast();
  bool Casting() const { return castTime > 0; }
  float CastingTime() const { return castTime; }
  bool ReadyToUse() const { return timeCount <= 0; }
  void StartCooldown() { timeCount = cooldown; }
  void SetCooldown(float newCooldown) { cooldown = timeCount = newCooldown; }
  bool HasEnoughFervour() const;
  UnlockableSkill* GetLastUnlockedSkill() const;  // the last of unlocableSkill before the first locked one
  // Also false while it is switched off, as most are in the arcade.
  bool CanExecuteSkilledAbility() const { return Enabled() && (!useUnlocableSkill || GetLastUnlockedSkill()); }
  void ReloadOwner();

  virtual float FervorConsumption() const;
  virtual std::string Description() const { return abilityDescription; }
  virtual std::string CastInformation() const { return castInformation; }
  virtual void OnDamageReceived() {}
  virtual void OnDead() {}

 protected:
  virtual void OnAwake() {}  // called even without an EntityOwner
  virtual void OnStart();
  virtual void OnUpdate() {}
  virtual void OnFixedUpdate() {}
  virtual bool Condition() { return true; }
  virtual void OnCastStart();
  virtual void OnFixedCastStart() {}  // in the next physics step
  virtual void OnCastEnd(float castingTime);
  virtual void OnCooldownFinished() {}
  virtual void ToggleAbilities(bool toggle);

  void Wake() final;
  void Begin() final;
  void Tick() final;
  void PhysicsStep() final;

  engine::Ref<engine::InputPlayer> InputPlayer;
  float timeCount = 0;  // seconds of cooldown left
  float castTime = 0;   // above 0 during a cast

 private:
  std::string_view WhyNot();
  void UpdateInput();
  void UpdateCooldown();

  std::optional<engine::Action> _trigger;
  bool fixedCastScheduled = false;
};
