#pragma once
#include "engine/picture/SpriteRenderer.h"
#include "world/interactables/Interactable.h"

// A thing whose use only plays the trigger "INTERACTED" on both animators. A level script says what follows.
class CustomInteraction : public Interactable {
  COMPONENT(CustomInteraction, Interactable)
  // Authored.
  bool useOnce = false;
  float stepsBeside = 0;  // units: he walks to a place so far from it, and they look at each other; 0: he stays
  engine::Ref<engine::SpriteRenderer> speaker;  // turns to him; his picture looks to the right

  void Activate() {}
  glm::vec2 InteractionPosition() const;  // where the player is walked to

  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string& dataPath) override;

 protected:
  void OnUpdate() override;
  void InteractionEnd() override;
  engine::Sequence OnUse() override;
};
