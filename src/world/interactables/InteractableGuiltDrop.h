#pragma once
#include "world/interactables/CollectibleItem.h"

// The guilt that a death left behind, as the player sees it. He takes it in passing: it vanishes, and he moves on.
class GuiltDropCollectibleItem : public Pickups::CollectibleItem {
  COMPONENT(GuiltDropCollectibleItem, Pickups::CollectibleItem)
  // Authored.
  float VanishAnimDuration = 0.45f;
  std::string VanishingGuiltFx;

  void PlayVanishGuilt();

 protected:
  void OnUpdate() override;
  engine::Sequence UseCorroutine() override;
  void InteractionStart() override;
  void InteractionEnd() override;

 private:
  bool _vanishing = false;
};

// Ties that to the drop which it stands for. While it lies there, the doors and altars under it don't get the button.
class InteractableGuiltDrop : public engine::Component {
  COMPONENT(InteractableGuiltDrop, engine::Component)
  // Authored: of the words that say that it was taken.
  std::string sound = "event:/Key Event/UseQuestItem";
  float timeToWait = 2;

  std::string dropId;

  void SetDropId(const std::string& id);
  void SetOverlappedInteractable();
  void ReleaseOverlappedDoors();
  void OnUsePost();

 protected:
  void Begin() override;
  void Tick() override { Cover(true); }               // whatever else covered them may have let go
  void Gone() override { ReleaseOverlappedDoors(); }  // their level may stay in memory

 private:
  void Cover(bool covered);

  std::vector<engine::Ref<Interactable>> overlappedInteractables;
  engine::Ref<Pickups::CollectibleItem> guiltDropCollective;
  bool _taken = false;
};
