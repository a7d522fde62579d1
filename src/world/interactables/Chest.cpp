#include "world/interactables/Chest.h"

#include "audio/FMODAudioManager.h"
#include "inventory/Items.h"
#include "player/Zerizazu.h"
#include "ui/UIController.h"

DESCRIBE(Chest::ChestPersistenceData,
         FIELDS(AlreadyUsed) SAVED_AS("Tools.Level.Interactables.Chest+ChestPersistenceData"))
DESCRIBE(Chest, FIELDS(mode, activationSound, soundDelay))

void Chest::OnUpdate() {
  if (!BeingUsed && mode == ChestMode::Interactable && PlayerInRange && !consumed && InteractionTriggered()) Try();
  if (BeingUsed) PlayerReposition();
}

// He may have put on what it needs since he stepped up to it.
void Chest::Try() {
  if (!needObject) return Use();
  SetLocked(!HasRequiredItem());
  if (!Locked()) return Use();
  const BaseInventoryObject* item = requiredItem.GetInvObject();
  UIController::instance->ShowPopUpObjectNeeded(item ? item->caption : "");
}

engine::Sequence Chest::OnUse() {
  ShowPlayer(false);
  Core::Audio->PlaySfx(activationSound, soundDelay);
  interactableAnimator->Set("USED", true);
  interactorAnimator->SetTrigger("USED");
  Player()->SetOrientation(orientation);
  while (!consumed) co_await engine::EndOfFrame();
  ShowPlayer(true);
}

std::unique_ptr<PersistentData> Chest::GetCurrentPersistentState(const std::string&, bool) {
  Log::Trace("Chest", "Getting current persistence.");
  auto data = CreatePersistentData<ChestPersistenceData>();
  data->AlreadyUsed = consumed;
  return data;
}

void Chest::SetCurrentPersistentState(const PersistentData& data, bool, const std::string&) {
  Log::Trace("Chest", "Setting current persistence.");
  SetConsumed(dynamic_cast<const ChestPersistenceData&>(data).AlreadyUsed);
  interactableAnimator->Set("NOANIMUSED", consumed);
}
