#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/animation/Animator.h"
#include "engine/input/Input.h"

class Entity;
class Sword;
class UnlockableSkill;

// Something that an entity can do once in a while: the player's dash, parry, healing and prayers. A cast lasts until
// its kind, StopCast or the released button ends it; the cool-down runs from its start on.
class Ability : public engine::Component {
  COMPONENT(Ability, engine::Component)
  // Authored.
  bool ConsumeFervour = false;  // kinds ask HasEnoughFervour before they cast: Cast doesn't
  float MinFervourConsumption = 5;
  engine::Ref<::Sword> SwordHeart;  // while the player wears this one, a cast costs less
  float ReducePercentageByHeart = 5;
  std::vector<engine::Ref<engine::Component>> DisableAbilities;  // switched off during a cast
  std::string abilityDescription;
  float cooldown = 0;
  std::string triggerCode;  // the input action by which the player casts it
  std::string TutorialId;
  bool useUnlocableSkill = false;           // it has to be learned
  std::vector<std::string> unlocableSkill;  // ids of a chain of skills, the lowest first

  engine::Ref<Entity> EntityOwner;
  engine::Ref<engine::Animator> Animator;
  std::string castInformation;      // what became of the last try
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
  UnlockableSkill* GetLastUnlockedSkill() const;  // the highest of its chain that is owned without a gap below
  bool CanExecuteSkilledAbility() const { return !useUnlocableSkill || GetLastUnlockedSkill(); }
  void ReloadOwner();

  virtual float FervorConsumption() const;
  virtual std::string Description() const { return abilityDescription; }
  virtual std::string CastInformation() const { return castInformation; }
  virtual void OnDamageReceived() {}
  virtual void OnDead() {}

 protected:
  virtual void OnAwake() {}  // also without an owner
  virtual void OnStart();
  virtual void OnUpdate() {}
  virtual void OnFixedUpdate() {}
  virtual bool Condition() { return true; }
  virtual void OnCastStart();
  virtual void OnFixedCastStart() {}  // in the next physics step
  virtual void OnCastEnd(float castingTime);
  virtual void OnCooldownFinished() {}
  virtual void ToggleAbilities(bool toggle);

  void Wake() override;
  void Begin() override;
  void Tick() override;
  void PhysicsStep() override;

  engine::Ref<engine::InputPlayer> InputPlayer;
  float timeCount = 0;  // left of the cool-down
  float castTime = 0;   // above 0 during a cast

 private:
  std::string_view WhyNot();
  void UpdateInput();
  void UpdateCooldown();

  std::optional<engine::Action> _trigger;
  bool fixedCastScheduled = false;
};
