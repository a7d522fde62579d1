/*
 * Runs a pick-up that the player takes in passing. The first component plays the vanishing and
 * sends "OnUsePre" and "OnUsePost" to its own object. The second one answers "OnUsePost": it
 * reports the drop to GuiltManager, shows the pop-up and triggers the recovery effect. From its
 * start until then, the second one also keeps a flag raised on the interactables around it, and it
 * lowers the flag when the marker is taken or gone.
 */
#include "world/interactables/InteractableGuiltDrop.h"

#include <glm/geometric.hpp>

#include "audio/FMODAudioManager.h"
#include "core/LogicManager.h"
#include "engine/scene/Scene.h"
#include "localization/LocalizationManager.h"
#include "player/GuiltDropRecover.h"
#include "player/Zerizazu.h"
#include "progression/GuiltManager.h"
#include "ui/UIController.h"

DESCRIBE(GuiltDropCollectibleItem, FIELDS(VanishAnimDuration, VanishingGuiltFx) CALLS(PlayVanishGuilt))
DESCRIBE(InteractableGuiltDrop, FIELDS(sound, timeToWait) CALLS(OnUsePost))

// ---- GuiltDropCollectibleItem

void GuiltDropCollectibleItem::OnUpdate() {
  if (Wanted()) Use();
  if (BeingUsed) PlayerReposition();
}

engine::Sequence GuiltDropCollectibleItem::UseCorroutine() {
  // The flag is never lowered again, so one marker can send its messages and play its animation
  // once at most.
  if (std::exchange(_vanishing, true)) co_return;  // the button was pressed again
  InteractionStart();
  co_await engine::Seconds(VanishAnimDuration);
  InteractionEnd();
}

void GuiltDropCollectibleItem::InteractionStart() {
  static const engine::OperationName kBefore("OnUsePre");
  Host().Send(kBefore);
  interactableAnimator->SetTrigger("TAKE");
  PlayVanishGuilt();
}

void GuiltDropCollectibleItem::InteractionEnd() {
  static const engine::OperationName kAfter("OnUsePost");
  // Consumed comes before the message, so whoever answers "OnUsePost" already finds the marker
  // taken. The object is switched off last, after they have all been told.
  SetConsumed(true);
  Host().Send(kAfter);
  interactableAnimator->Host().Parent()->SetActive(false);
}

void GuiltDropCollectibleItem::PlayVanishGuilt() { Core::Audio->PlaySfx(VanishingGuiltFx); }

// ---- InteractableGuiltDrop

// All markers are copies of one template. With one saved id, the record of a taken marker would hide the next.
void InteractableGuiltDrop::SetDropId(const std::string& id) { dropId = Host().GetOrAdd<UniqueId>()->uniqueId = id; }

void InteractableGuiltDrop::OnUsePost() {
  const Zerizazu* player = Core::Logic->Zerizazu;
  // The order of the tests matters: with no player or a dead one, the exchange isn't reached and
  // the drop can still be taken later.
  if (!player || player->Status.Dead || std::exchange(_taken, true)) return;
  Core::GuiltManager->OnDropTaken(dropId);
  UIController::instance->ShowPopUp(Core::Localization->Get("UI/GET_GUILTDROP_TEXT"), sound, timeToWait, false);
  if (auto* recover = player->Host().GetBelow<GuiltDropRecover>()) recover->TriggerEffect();
  ReleaseOverlappedDoors();
}

// ---- interactables within reach of the marker

void InteractableGuiltDrop::Begin() {
  // Must be known before the search, which skips it. Otherwise the marker would cover its own
  // pick-up.
  guiltDropCollective = Get<Pickups::CollectibleItem>();
  SetOverlappedInteractable();
}

void InteractableGuiltDrop::SetOverlappedInteractable() {
  constexpr float kCovers = 1;
  // The search runs once, so interactables that appear later aren't covered. Depth is ignored: an
  // offset of (0.6, 0.7) has length 0.92 and is covered, one of (0.8, 0.7) has 1.06 and is not.
  for (Interactable* other : engine::Scene::FindAll<Interactable>())
    if (other != guiltDropCollective.Get() && glm::length(glm::vec2(other->Position() - Position())) < kCovers)
      overlappedInteractables.push_back(other);
  Cover(true);
}

void InteractableGuiltDrop::ReleaseOverlappedDoors() {
  // Lower the flags while the list still names their owners. Once it is empty, the Cover(true) of
  // each Tick finds nothing to raise.
  Cover(false);
  overlappedInteractables.clear();
}

void InteractableGuiltDrop::Cover(bool covered) {
  for (Interactable* other : overlappedInteractables)
    if (other) other->OverlappedInteractor = covered;
}
