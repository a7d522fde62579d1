#pragma once
#include <string>
#include <vector>

#include "core/Core.h"
#include "engine/scene/Component.h"
#include "entities/combat/Hit.h"

class MasterShaderEffects;
namespace engine {
class Animator;
class BoxCollider;
class SpriteRenderer;
}  // namespace engine

// One of the arms that carry the saint. It breaks after a number of hits, however hard they are.
class VozevudodSaintHolder : public engine::Component, public IDamageable {
  COMPONENT(VozevudodSaintHolder, engine::Component)
  static Core::SimpleEvent OnHolderCollapse;

  // Authored.
  int Id = 0;       // chooses its look
  int MaxLife = 1;  // hits
  std::string DamageSoundId, DownFallSoundId;

  bool IsCollapsed = false;

  void Damage(Hit hit) override;
  void EnableDamageArea(bool enable);
  void GetDown();  // leaves the body, so that it crumbles where it stands
  void SetDefaultLocalPosition();
  void Heal() { _currentLife = MaxLife; }
  void OnDisappear();  // a clip event

  bool BleedOnImpact() const override { return true; }
  glm::vec3 GetPosition() const override { return Position(); }

 protected:
  void Begin() override;

 private:
  engine::Ref<engine::Animator> Animator;
  engine::Ref<engine::SpriteRenderer> SpriteRenderer;
  engine::Ref<MasterShaderEffects> DamageEffect;
  engine::Ref<engine::BoxCollider> DamageArea;
  engine::Ref<engine::Object> _defaultParent;
  glm::vec2 _defaultLocalPosition{0};
  int _currentLife = 0;
};

// Counts the broken holders. One that breaks in the same swing as the last counts for the next collapse.
class BsHolderManager : public engine::Component {
  COMPONENT(BsHolderManager, engine::Component)
  // Authored.
  std::vector<engine::Ref<VozevudodSaintHolder>> Holders;
  int holdersToFall = 3;  // later phases raise it

  Core::SimpleEvent OnBossCollapse;
  int CollapsedHoldersAmount = 0;

  void EnableHoldersDamageArea(bool enable);
  void SetDefaultLocalPositions();
  void HealHolders();

 protected:
  void Begin() override { VozevudodSaintHolder::OnHolderCollapse.Add(this, &BsHolderManager::OnHolderCollapse); }

 private:
  void OnHolderCollapse();
};
