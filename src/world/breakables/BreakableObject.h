#pragma once
#include "core/Core.h"
#include "engine/animation/Animator.h"
#include "engine/picture/SpriteRenderer.h"
#include "entities/combat/DamageArea.h"
#include "world/Actionables.h"
#include "world/interactables/Interactable.h"

// A prop that breaks at the first hit, and is back when the player has rested. BreakableManager remembers it by its
// name and its level, so no two props of a level may have one name.
class BreakableObject : public PersistentObject, public PlainActionable, public IDamageable {
  COMPONENT(BreakableObject, PersistentObject)
  struct BreakablePersistenceData : PersistentData {
    DESCRIBED(BreakablePersistenceData, PersistentData)
    bool broken = false;
  };

  // Authored.
  std::string destroySound;
  std::string breakTrigger = "BROKEN";
  bool bleedOnImpact = false, sparksOnImpact = true;
  engine::Ref<engine::SpriteRenderer> spriteRenderer;
  engine::Ref<engine::Animator> animator;  // has the states "idle" and "broken"; without one the prop ignores hits
  engine::Ref<DamageArea> damageArea;
  bool SoftDisableWhenBroken = false;  // a prop that is found broken shows its shards, instead of nothing

  static inline Core::ObjectEvent OnDead;  // raised by Use, not by a hit
  Core::SimpleEvent OnBreak;

  int GetHashId() const;
  bool IsBroken() const;  // as the registry has it
  void Use() override;
  void Damage(Hit hit) override;
  void Restore();
  void SoftDisable();
  void HardDisable() { Show(false); }
  float GetAttackDirection(const engine::Object& attacker) const;  // 1 from the right, -1 from the left

  bool BleedOnImpact() const override { return bleedOnImpact; }
  bool SparkOnImpact() const override { return sparksOnImpact; }
  glm::vec3 GetPosition() const override { return Position(); }
  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string& dataPath) override;

 protected:
  void Begin() override;

 private:
  void OnUsePrieDieu() { Restore(); }
  void Show(bool shown);
  void EnableHurtBox(bool enable);

  bool destroyed = false;
};

// The hurt box of a prop.
class BreakableDamageArea : public DamageArea {
  COMPONENT(BreakableDamageArea, DamageArea)
  bool GrantsFervour = true;  // authored; unused so far
};

// Uses other objects a while after the BreakableObject on its object has broken. Unused so far.
class BreakableInteractor : public Interactable {
  COMPONENT(BreakableInteractor, Interactable)
  // Authored.
  std::vector<engine::Ref<engine::Object>> InteractionTargets;
  float InteractionTimeout = 0;  // seconds

  static void ActivateActionable(const std::vector<engine::Ref<engine::Object>>& objects) {
    UseFirstActionables(objects);
  }

 protected:
  void OnAwake() override;

 private:
  void OnBroken();
  void ActivateTargets() { ActivateActionable(InteractionTargets); }

  engine::Ref<BreakableObject> BreakableTrigger;
};
