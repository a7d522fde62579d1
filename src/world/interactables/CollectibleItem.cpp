#include "world/interactables/CollectibleItem.h"

#include "audio/FMODAudioManager.h"
#include "entities/EntityAnimationEvents.h"
#include "player/Zerizazu.h"

DESCRIBE(Pickups::CollectibleItem, FIELDS(height, collectItemSound))

namespace Pickups {

void CollectibleItem::OnStart() {
  animationEvent = AnimatorEvent;
  // Without the event source the sound and the removal would never come, so the object is switched
  // off instead.
  if (animationEvent) return animationEvent->OnEventLaunched.Add(this, &CollectibleItem::OnAnimationEvent);
  Log::Error("Collectible", "Missing references on collectible. Disabling item.");
  Host().SetActive(false);
}

void CollectibleItem::OnUpdate() {
  if (Wanted()) {
    // Stays set for the whole use; InteractionEnd clears it.
    Player()->IsPickingCollectibleItem = true;
    Use();
  }
  if (BeingUsed) PlayerReposition();
}

std::string_view CollectibleItem::Animation() const {
  if (height == CollectibleHeight::Halfheight) return "Halfheight Collection";
  if (height == CollectibleHeight::Floor) return "Floor Collection";
  Log::Error("Collectible", "Error selecting animation.");
  return {};
}

engine::Sequence CollectibleItem::OnUse() {
  ShowPlayer(false);
  if (interactorAnimator) interactorAnimator->Play(Animation());
  while (!consumed) co_await engine::EndOfFrame();
  ShowPlayer(true);
}

void CollectibleItem::OnAnimationEvent(const std::string& id) {
  if (id == "INTERACTION_START") Core::Audio->PlaySfx(collectItemSound);
  // The item vanishes in the middle of the clip, before it counts as consumed.
  if (id == "REMOVE_ITEM") interactableAnimator->Host().SetActive(false);
}

void CollectibleItem::InteractionEnd() {
  SetConsumed(true);
  Player()->IsPickingCollectibleItem = false;
}

std::unique_ptr<PersistentData> CollectibleItem::GetCurrentPersistentState(const std::string&, bool) {
  return SaveConsumed();
}

void CollectibleItem::SetCurrentPersistentState(const PersistentData& data, bool, const std::string&) {
  RestoreConsumed(data);
  if (consumed) interactableAnimator->Host().SetActive(false);
}

}  // namespace Pickups
