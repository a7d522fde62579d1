#pragma once
#include "world/interactables/Interactable.h"

enum class ChestMode { Interactable };

// A chest that opens once. Its item is given by another component of its object, at the message "OnUsePost".
class Chest : public Interactable {
  COMPONENT(Chest, Interactable)
  struct ChestPersistenceData : PersistentData {
    DESCRIBED(ChestPersistenceData, PersistentData)
    bool AlreadyUsed = false;
  };

  // Authored.
  ChestMode mode = ChestMode::Interactable;
  std::string activationSound;
  float soundDelay = 0;

  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string& dataPath) override;

 protected:
  void OnUpdate() override;
  void InteractionEnd() override { SetConsumed(true); }
  engine::Sequence OnUse() override;
};
