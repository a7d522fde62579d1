/*
 * Lets an entity cast an ability, by a trigger or by a call from outside. Wake finds the owner and
 * Begin sets up the trigger; after that Tick reads the input and counts the cooldown. Cast asks
 * WhyNot first, then takes the cost, switches off the components in DisableAbilities and leaves a
 * flag for the next physics step. StopCast ends the cast through OnCastEnd, which switches them on
 * again.
 */
#include "entities/Ability.h"

#include <algorithm>

#include "core/Core.h"
#include "engine/scene/Time.h"
#include "entities/Entity.h"
#include "inventory/InventoryManager.h"
#include "progression/SkillManager.h"

DESCRIBE(Ability, FIELDS(ConsumeFervour, MinFervourConsumption, SwordHeart, ReducePercentageByHeart, DisableAbilities,
                         abilityDescription, cooldown, triggerCode, TutorialId, useUnlocableSkill, unlocableSkill)
                      CALLS(Cast, StopCast, Casting, ReadyToUse))

void Ability::ReloadOwner() {
  EntityOwner = Host().GetAbove<Entity>(engine::Search::All);
  Animator = EntityOwner ? EntityOwner->Host().GetBelow<engine::Animator>() : nullptr;
}

void Ability::Wake() {
  castTime = 0;
  ReloadOwner();
  OnAwake();
}

void Ability::Begin() {
  InputPlayer = &engine::Input::Player();
  castTime = 0;
  if (EntityOwner) OnStart();
  if (!triggerCode.empty()) _trigger.emplace(triggerCode);
}

void Ability::OnStart() { IsUsingAbility = false; }

// ---- casting

std::string_view Ability::WhyNot() {
  // Has to come first, as later checks read the owner's status.
  if (!EntityOwner) return "INVALID OWNER";
  if (Casting()) return "ALREADY CASTING";
  if (!ReadyToUse()) return "ABILITY NOT READY";
  if (EntityOwner->Status.Dead) return "ENTITY DEAD";
  if (EntityOwner->Status.AbilitiesDisabled) return "ABILITIES DISABLED";
  if (!Condition()) return "CONDITION NOT MET";
  return {};
}

void Ability::Cast() {
  castInformation = WhyNot();
  if (!castInformation.empty()) return;
  castInformation = "SUCCESSFULLY EXECUTED";
  castTime = std::max(engine::Time::delta, engine::Time::kSlack);  // a cast also while the game stands still
  // The cooldown counts from the start of the cast, not from its end.
  timeCount = cooldown;
  OnCastStart();
  fixedCastScheduled = true;
  ToggleAbilities(false);
}

void Ability::StopCast() {
  if (!Casting()) return;
  // Called before castTime is cleared, so that it still receives the time.
  OnCastEnd(castTime);
  castTime = 0;
}

void Ability::OnCastStart() {
  if (ConsumeFervour) EntityOwner->SetCurrentFervour(EntityOwner->CurrentFervour() - FervorConsumption());
  IsUsingAbility = true;
}

void Ability::OnCastEnd(float) {
  ToggleAbilities(true);
  IsUsingAbility = false;
}

void Ability::ToggleAbilities(bool toggle) {
  for (engine::Component* ability : DisableAbilities)
    if (ability) ability->SetEnabled(toggle);
}

float Ability::FervorConsumption() const {
  if (!SwordHeart || !Core::InventoryManager->IsSwordEquipped(SwordHeart->id)) return MinFervourConsumption;
  // A cost of 40 with a reduction of 25 becomes 30, as long as the heart is equipped.
  return MinFervourConsumption - MinFervourConsumption * ReducePercentageByHeart / 100;
}

bool Ability::HasEnoughFervour() const {
  return !ConsumeFervour || EntityOwner->CurrentFervour() >= FervorConsumption();
}

UnlockableSkill* Ability::GetLastUnlockedSkill() const {
  UnlockableSkill* last = nullptr;
  for (const std::string& id : unlocableSkill) {
    UnlockableSkill* skill = Core::SkillManager->GetSkill(id);
    // The list has to go from the first level to the last: if the second of three is locked, the
    // first is returned even when the third is unlocked. Null if the first is locked or the list
    // is empty.
    if (!skill || !skill->unlocked) break;
    last = skill;
  }
  return last;
}

// ---- in every frame

void Ability::Tick() {
  if (!EntityOwner) return;
  UpdateInput();
  UpdateCooldown();
  OnUpdate();
}

void Ability::UpdateInput() {
  if (!_trigger || EntityOwner->Host().tag != "Zerizazu") return;
  // A press and release within one frame casts and then stops at once.
  if (InputPlayer->WentDown(*_trigger)) Cast();
  if (InputPlayer->WentUp(*_trigger)) StopCast();
}

void Ability::UpdateCooldown() {
  if (timeCount > 0) {
    timeCount -= engine::Time::delta;
  } else if (timeCount < 0) {
    timeCount = 0;
    OnCooldownFinished();
  }
}

void Ability::PhysicsStep() {
  OnFixedUpdate();
  // The flag is cleared as it is read, so a cast is passed on in one physics step only.
  if (std::exchange(fixedCastScheduled, false)) OnFixedCastStart();
}
