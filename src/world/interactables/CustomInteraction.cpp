/*
 * Runs a use that triggers both animators, can walk the player to a place and can turn a speaker
 * towards him. It may be used again and again unless useOnce is set, because InteractionEnd
 * consumes it in that case alone.
 */
#include "world/interactables/CustomInteraction.h"

#include "player/Zerizazu.h"
#include "player/abilities/DrivePlayer.h"

DESCRIBE(CustomInteraction, FIELDS(useOnce, stepsBeside, speaker) CALLS(Activate))

void CustomInteraction::OnUpdate() {
  if (!BeingUsed && PlayerInRange && !consumed && InteractionTriggered()) Use();
}

glm::vec2 CustomInteraction::InteractionPosition() const {
  if (Waypoint) return Waypoint->Position();
  // Without a waypoint he stands one unit behind the facing direction: at x = 10 and facing right,
  // the place is x = 9.
  return glm::vec2(Position()) + glm::vec2(orientation == EntityOrientation::Right ? -1 : 1, 0);
}

engine::Sequence CustomInteraction::OnUse() {
  if (interactableAnimator) interactableAnimator->SetTrigger("INTERACTED");
  if (interactorAnimator) interactorAnimator->SetTrigger("INTERACTED");
  if (RepositionBeforeInteract) Player()->DrivePlayer->MoveToPosition(InteractionPosition(), orientation);
  if (speaker) speaker->flipX = Player()->Position().x < Position().x;
  if (stepsBeside > 0) co_await StepBeside(stepsBeside);
  // Makes the use last into another frame even when stepsBeside is 0.
  co_await engine::NextFrame();
}

void CustomInteraction::InteractionEnd() {
  if (useOnce) SetConsumed(true);
}

std::unique_ptr<PersistentData> CustomInteraction::GetCurrentPersistentState(const std::string&, bool) {
  return SaveConsumed();
}

void CustomInteraction::SetCurrentPersistentState(const PersistentData& data, bool, const std::string&) {
  RestoreConsumed(data);
}
