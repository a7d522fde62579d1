#pragma once
#include "world/interactables/CollectibleItem.h"

// The pick-up that marks a guilt drop. Taking it does not stop the player: the marker plays "TAKE" and vanishes.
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

// Links a marker to its drop in GuiltManager. Until it is taken, interactables within 1 unit ignore the button.
class InteractableGuiltDrop : public engine::Component {
  COMPONENT(InteractableGuiltDrop, engine::Component)
  // Authored: the sound and the seconds of the pop-up after taking it.
  std::string sound = "event:/Key Event/UseQuestItem";
  float timeToWait = 2;

  std::string dropId;

  void SetDropId(const std::string& id);
  void SetOverlappedInteractable();
  void ReleaseOverlappedDoors();
  void OnUsePost();

 protected:
  void Begin() override;
  void Tick() override { Cover(true); }               // an execution may have cleared the flag
  void Gone() override { ReleaseOverlappedDoors(); }  // they may outlive the marker

 private:
  void Cover(bool covered);

  std::vector<engine::Ref<Interactable>> overlappedInteractables;
  engine::Ref<Pickups::CollectibleItem> guiltDropCollective;
  bool _taken = false;
};
