#pragma once
#include "world/interactables/Interactable.h"

// The inventory has a CollectibleItem of its own: the bones for the ossuary.
namespace Pickups {

// A pick-up that lies in the level. Its item is given by another component of its object, at the message "OnUsePost".
class CollectibleItem : public Interactable {
  COMPONENT(CollectibleItem, Interactable)
  enum class CollectibleHeight { Halfheight, Floor };

  // Authored.
  CollectibleHeight height = CollectibleHeight::Halfheight;
  std::string collectItemSound;

  std::string_view Animation() const;  // the stand-in's animator state for this height

  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string& dataPath) override;

 protected:
  void OnStart() override;
  void OnUpdate() override;
  void InteractionEnd() override;
  engine::Sequence OnUse() override;
  bool Wanted() const { return !BeingUsed && PlayerInRange && !consumed && InteractionTriggered(); }

  engine::Ref<::AnimatorEvent> animationEvent;

 private:
  void OnAnimationEvent(const std::string& id);
};

}  // namespace Pickups
