#include "world/interactables/Chest.h"

#include "audio/FMODAudioManager.h"
#include "player/Zerizazu.h"

DESCRIBE(Chest::ChestPersistenceData,
         FIELDS(AlreadyUsed) SAVED_AS("Tools.Level.Interactables.Chest+ChestPersistenceData"))
DESCRIBE(Chest, FIELDS(mode, activationSound, soundDelay))

void Chest::OnUpdate() {
  // He may put on what it needs while he stands before it.
  if (PlayerInRange && needObject && blocked == HasRequiredItem()) SetLocked(!blocked);
  if (!BeingUsed && mode == ChestMode::Interactable && PlayerInRange && !consumed && InteractionTriggered()) Use();
  if (BeingUsed) PlayerReposition();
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
  // Passes the flag itself, so loading an unopened state also clears the animator's value.
  interactableAnimator->Set("NOANIMUSED", consumed);
}
