#pragma once
#include "world/interactables/Interactable.h"

// A thing whose use only plays the trigger "INTERACTED" on both animators. A level script says what follows.
class CustomInteraction : public Interactable {
  COMPONENT(CustomInteraction, Interactable)
  bool useOnce = false;  // authored

  void Activate() {}
  glm::vec2 InteractionPosition() const;  // where the player is walked to

  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string& dataPath) override;

 protected:
  void OnUpdate() override;
  void InteractionEnd() override;
  engine::Sequence OnUse() override;
};
