/*
 * Takes the player through a door to another level and lets him out of one. EnterDoor blocks the
 * input and starts a fade; when the screen is covered, OnFadeShowEnd asks the spawn manager for
 * the target door. LeaveSafely is the counterpart on arrival: it places the player and gives back,
 * step by step, what EnterDoor took away. The closed and objectUsed flags are what is saved, and
 * SetClosed keeps the animator in step with the first.
 */
#include "level/Door.h"

#include "core/SpawnManager.h"
#include "core/UIManager.h"
#include "entities/EntityAnimationEvents.h"
#include "entities/platform/PhysicsSwitcher.h"
#include "input/InputManager.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"
#include "presentation/CameraManager.h"
#include "presentation/FMODAudioManager.h"
#include "ui/FadeWidget.h"

DESCRIBE(Door::DoorPersistenceData,
         FIELDS(closed, objectUsed) SAVED_AS("Tools.Level.Interactables.Door+DoorPersistenceData"))
DESCRIBE(Door,
         FIELDS(identificativeName, targetScene, targetDoor, autoEnter, ladderRequired, spawnPoint, exitOrientation,
                startClosed, enterDelay, openSound, useFade) CALLS(EnterDoor, delayedOpen, InstaOpen, ExitDoorSafe))

// ---- open and shut

void Door::SetClosed(bool value) {
  closed = value;
  if (interactableAnimator) interactableAnimator->Set("CLOSED", closed);
}

void Door::delayedOpen() {
  if (interactableAnimator) interactableAnimator->SetTrigger("INSTA_OPEN");
  SetClosed(false);
}

void Door::InstaOpen() {
  static const engine::OperationName kOpen("delayedOpen");
  // Goes through the operation's name, so delayedOpen must stay listed under CALLS in the
  // description above.
  CallAfter(0.1f, kOpen);
}

void Door::ExitFromThisDoor() {
  objectUsed = true;
  delayedOpen();
}

void Door::OnAnimationEvent(const std::string& id) {
  // The door counts as open only from this moment of its animation, not from its start.
  if (id != "OPEN_DOOR") return;
  Core::Audio->PlaySfx(openSound);
  SetClosed(false);
}

// ---- through it

void Door::OnStart() {
  if (AnimatorEvent) AnimatorEvent->OnEventLaunched.Add(this, &Door::OnAnimationEvent);
  SetLocked(false);
  // Nothing changes in the flag itself; this passes it on to the animator, which has not heard of
  // it yet.
  SetClosed(closed);
}

void Door::OnUpdate() {
  if (!Player()) return;
  if (PlayerInRange && InteractionTriggered() && !Locked()) EnterDoor();
  // passingThrougDoor stops an automatic door from entering again in each frame of the fade. If
  // EnterDoor refuses, the flag stays false and the next frame tries again.
  if (PlayerInRange && autoEnter && !Locked() && !passingThrougDoor) EnterDoor();
  if (BeingUsed) PlayerReposition();
}

void Door::EnterDoor() {
  constexpr float kFadeSeconds = 0.2f;
  Zerizazu& player = *Player();
  // Refusing must come before any change below, since the input blocker and the fade listener are
  // only undone by a completed passage.
  if (!CanBeUsed() || (ladderRequired && !player.IsClimbingLadder)) return;
  if (PlayerInRange && interactorAnimator) interactorAnimator->SetTrigger(closed ? "CLOSED_ENTER" : "OPEN_ENTER");
  objectUsed = true;
  Core::Input->SetBlocker("DOOR", true);
  // Added before the fade begins, so that its end can't be missed.
  FadeWidget::OnFadeShowEnd.Add(this, &Door::OnFadeShowEnd);
  // An automatic door fades at once; another waits enterDelay first, which leaves time for the
  // entering animation.
  Core::UI->Fade->Fade(true, kFadeSeconds, autoEnter ? 0 : enterDelay);
  passingThrougDoor = true;
  if (autoEnter) player.Physics->EnablePhysics(false);
  player.Status.CastShadow = false;
  player.DamageArea->DamageAreaCollider()->SetEnabled(false);
  OnDoorEnter();
}

void Door::OnFadeShowEnd() {
  if (CameraManager* camera = CameraManager::Instance) camera->CameraRig->smoothness = {0, 0};
  // The event is shared by all fades. Still listening, the door would send the player off again at
  // the next one.
  FadeWidget::OnFadeShowEnd.Remove(this, &Door::OnFadeShowEnd);
  OnDoorActivated();
}

void Door::OnDoorActivated() {
  Log::Trace("Door", "Door has been activated.");
  Core::SpawnManager->SpawnFromDoor(targetScene, targetDoor, useFade);
}

// A door switched off during the fade must not be called when it ends.
void Door::ObjectDisable() { FadeWidget::OnFadeShowEnd.Remove(this, &Door::OnFadeShowEnd); }

// ---- and back out

void Door::ExitDoorSafe() { Start(LeaveSafely()); }

// What lies around the door must notice him anew, so each step has a frame of its own.
engine::Sequence Door::LeaveSafely() {
  // Held as a Ref because the sequence goes on over several frames.
  const engine::Ref<Zerizazu> player = Player();
  ShowPlayer(true);
  player->Physics->EnableColliders(false);
  player->Physics->EnablePhysics(false);
  co_await engine::EndOfFrame();
  // The colliders are still off here, so the move itself touches nothing on the way.
  player->SetPosition(spawnPoint ? spawnPoint->Position() : Position());
  player->SetOrientation(exitOrientation);
  co_await engine::EndOfFrame();
  player->Physics->EnableColliders(true);
  co_await engine::EndOfFrame();
  player->Physics->EnablePhysics(true);
  // Uses the same blocker name as EnterDoor; with a different one the player would stay without
  // control.
  Core::Input->SetBlocker("DOOR", false);
  player->Status.CastShadow = true;
  player->DamageArea->DamageAreaCollider()->SetEnabled(true);
  OnDoorExit();
}

// ---- saved

std::unique_ptr<PersistentData> Door::GetCurrentPersistentState(const std::string&, bool) {
  auto data = CreatePersistentData<DoorPersistenceData>();
  data->closed = closed;
  data->objectUsed = objectUsed;
  return data;
}

void Door::SetCurrentPersistentState(const PersistentData& data, bool, const std::string&) {
  // The reference cast throws std::bad_cast if the data is of another type.
  const auto& saved = dynamic_cast<const DoorPersistenceData&>(data);
  objectUsed = saved.objectUsed;
  SetClosed(saved.closed);
  // Skips the opening animation for a door that was saved open.
  if (!closed && interactableAnimator) interactableAnimator->SetTrigger("INSTA_OPEN");
}
