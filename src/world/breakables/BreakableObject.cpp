/*
 * Breaks an object once and brings it back as whole or broken when its state is loaded. Damage
 * does the breaking, tells the listeners of OnBreak and the inventory, and records the id in
 * BreakableManager; Restore undoes it. On loading, the manager's ids overrule the saved flag. An
 * interactor on the same object listens to OnBreak and activates its targets after a delay.
 */
#include "world/breakables/BreakableObject.h"

#include "audio/FMODAudioManager.h"
#include "core/LogicManager.h"
#include "engine/physics/Collider.h"
#include "engine/tween/Tween.h"
#include "inventory/InventoryManager.h"
#include "levels/LevelManager.h"
#include "world/breakables/BreakableManager.h"

DESCRIBE(BreakableObject::BreakablePersistenceData,
         FIELDS(broken) SAVED_AS("Tools.Level.Actionables.BreakableObject+BreakablePersistenceData"))
DESCRIBE(BreakableObject, FIELDS(destroySound, breakTrigger, bleedOnImpact, sparksOnImpact, spriteRenderer, animator,
                                 damageArea, SoftDisableWhenBroken) CALLS(Use, Restore))
DESCRIBE(BreakableDamageArea, FIELDS(GrantsFervour))
DESCRIBE(BreakableInteractor, FIELDS(InteractionTargets, InteractionTimeout))

void BreakableObject::Begin() { Core::Logic->OnUsePrieDieu.Add(this, &BreakableObject::OnUsePrieDieu); }

int BreakableObject::GetHashId() const {
  // Objects of the same name in one level share an id, and so count as broken together.
  return int(std::hash<std::string>()(Host().name + Core::LevelManager->GetCurrentLevelName()));
}

bool BreakableObject::IsBroken() const { return Core::Logic->BreakableManager->ContainsBreakable(GetHashId()); }

float BreakableObject::GetAttackDirection(const engine::Object& attacker) const {
  return attacker.Position().x >= (damageArea ? damageArea->Position() : Position()).x ? 1 : -1;
}

void BreakableObject::Use() {
  // The empty hit has no attacker, so the sprite keeps the side it faces.
  Damage({});
  OnDead(&Host());
}

void BreakableObject::Damage(Hit hit) {
  // Without an animator nothing breaks, and a second hit does nothing.
  if (!animator || destroyed) return;
  if (hit.AttackingEntity && spriteRenderer) spriteRenderer->flipX = GetAttackDirection(*hit.AttackingEntity) > 0;
  Core::Audio->PlaySfx(destroySound);
  animator->SetTrigger(engine::AnimatorId(breakTrigger));
  EnableHurtBox(false);
  // Set before OnBreak, so that a listener who damages the object again is turned away at the top.
  destroyed = true;
  OnBreak();
  Core::InventoryManager->OnBreakBreakable(*this);
  Core::Logic->BreakableManager->AddBreakable(GetHashId());
}

void BreakableObject::Restore() {
  // Reads and clears the flag in one step; an object that is whole returns here and stays
  // untouched.
  if (!std::exchange(destroyed, false)) return;
  Show(true);
  if (animator) animator->Play("idle");
  Core::Logic->BreakableManager->RemoveBreakable(GetHashId());
}

void BreakableObject::SoftDisable() {
  EnableHurtBox(false);
  if (animator) animator->Play("broken");
}

void BreakableObject::Show(bool shown) {
  EnableHurtBox(shown);
  if (animator) animator->SetEnabled(shown);
  if (spriteRenderer) spriteRenderer->SetEnabled(shown);
}

void BreakableObject::EnableHurtBox(bool enable) {
  if (damageArea && damageArea->DamageAreaCollider()) damageArea->DamageAreaCollider()->SetEnabled(enable);
}

std::unique_ptr<PersistentData> BreakableObject::GetCurrentPersistentState(const std::string&, bool) {
  auto data = CreatePersistentData<BreakablePersistenceData>();
  data->broken = destroyed;
  return data;
}

// BreakableManager decides, not the saved record: a rest in another level clears only the manager.
void BreakableObject::SetCurrentPersistentState(const PersistentData& data, bool, const std::string&) {
  // Restore needs the saved flag to know if there is anything to undo. Saved as broken but unknown
  // to the manager, the object is shown whole again; saved as whole, Restore returns at once.
  destroyed = dynamic_cast<const BreakablePersistenceData&>(data).broken;
  if (!IsBroken()) return Restore();
  destroyed = true;
  SoftDisableWhenBroken ? SoftDisable() : HardDisable();
}

// ---- BreakableInteractor

void BreakableInteractor::OnAwake() {
  BreakableTrigger = Get<BreakableObject>();
  if (BreakableTrigger) BreakableTrigger->OnBreak.Add(this, &BreakableInteractor::OnBroken);
}

void BreakableInteractor::OnBroken() {
  engine::TweenSequence timeout(this);
  timeout.Wait(InteractionTimeout);
  timeout.Start({.onComplete = {this, &BreakableInteractor::ActivateTargets}});
}
