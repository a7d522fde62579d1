#pragma once
#include "core/Core.h"
#include "core/Trait.h"
#include "engine/animation/Animator.h"
#include "engine/picture/SpriteRenderer.h"

// The dust when the sword sticks in a wall: animators on the player, and a copy of a template that stays at the wall.
class WallClimbDust : public Trait {
  COMPONENT(WallClimbDust, Trait)
  // Authored.
  std::vector<engine::Ref<engine::Animator>> WallClimbDustAnimators;
  std::vector<engine::Ref<engine::SpriteRenderer>> SpriteRenderers;  // of these animators
  engine::Ref<engine::Object> WallClimbDustPrefab;                   // the part that stays behind

  Core::SimpleEvent OnDustStore;

  void TriggerDust();
  void StoreClimbDust(engine::Object& cd);

 protected:
  void OnUpdate() override;

 private:
  void PlaceDust(bool mirrored);
  std::vector<engine::Ref<engine::Object>> _climbDustList;  // copies that wait for reuse
  bool _enableAnimators = true;
};

class WallClimbDustBehaviour : public engine::StateBehaviour {
  DESCRIBED(WallClimbDustBehaviour, engine::StateBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo& state) override;
};
