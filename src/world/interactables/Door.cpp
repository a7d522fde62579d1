/*
 * Takes the player from one level to another through paired doors, and brings him out on the far
 * side. OnUpdate asks CheckRequirements, then EnterDoor holds the player and starts the fade, and
 * the black screen triggers OnDoorActivated, which asks the spawn manager for the target. On
 * arrival ExitFromThisDoor settles the lock and LeaveSafely puts the player down over several
 * frames. The closed and objectUsed flags are what survives in the save.
 */
#include "world/interactables/Door.h"

#include "audio/FMODAudioManager.h"
#include "core/GameConstants.h"
#include "engine/content/ObjectKey.h"
#include "engine/scene/Scene.h"
#include "entities/EntityAnimationEvents.h"
#include "entities/motion/PhysicsSwitcher.h"
#include "input/InputManager.h"
#include "inventory/InventoryManager.h"
#include "levels/LevelManager.h"
#include "levels/SpawnManager.h"
#include "persistence/PersistentManager.h"
#include "player/Zerizazu.h"
#include "ui/UIController.h"

DESCRIBE(Door::DoorPersistenceData,
         FIELDS(closed, objectUsed) SAVED_AS("Tools.Level.Interactables.Door+DoorPersistenceData"))
DESCRIBE(Door, FIELDS(identificativeName, targetScene, targetDoor, autoEnter, ladderRequired, spawnPoint,
                      exitOrientation, startClosed, enterDelay, openSound, useFade, objectNeeded, objectId,
                      removeObject, showMessageIfNot, showMessageOnOpen, soundPopupIfNot, soundPopupOpen)
                   CALLS(EnterDoor, delayedOpen, InstaOpen, ExitDoorSafe))

// "leadsTo": "D01Z01S02" in a room's scene. The two doors between two rooms are each named after the level that they
// lead to, so this key says all three names, and the id under which the door is saved.
static const engine::ObjectKey leadsTo("leadsTo", {&Door::StaticClass(), &UniqueId::StaticClass()},
                                       [](engine::Object& object, const engine::Reader& from) {
                                         Door& door = object.Need<Door>();
                                         engine::TypeOf<std::string>().read(&door.targetScene, from);
                                         const std::string& scene = object.InScene().name;
                                         door.identificativeName = door.targetScene;
                                         // Cuts the scene's name at the first underscore; a name
                                         // without one is taken whole. In a scene "D01Z01S01_X",
                                         // leading to "D01Z01S02", this door is named "D01Z01S02",
                                         // its target door is "D01Z01S01" and its id
                                         // "D01Z01S01-door-D01Z01S02".
                                         door.targetDoor = scene.substr(0, scene.find('_'));
                                         object.Need<UniqueId>().uniqueId =
                                             door.targetDoor + "-door-" + door.targetScene;
                                       });

// ---- opening

void Door::SetClosed(bool value) {
  closed = value;
  // The flag holds even for a door without an animator, such as an open passage.
  if (interactableAnimator) interactableAnimator->Set("CLOSED", closed);
}

void Door::delayedOpen() {
  if (interactableAnimator) interactableAnimator->SetTrigger("INSTA_OPEN");
  SetClosed(false);
}

void Door::InstaOpen() {
  // The operation is found by name, so delayedOpen must stay in the CALLS list above.
  static const engine::OperationName kOpen("delayedOpen");
  CallAfter(0.1f, kOpen);
}

// The key may be used up: without a save, this side would ask for it again after a crash.
void Door::ExitFromThisDoor() {
  // Has to be read before the next line sets objectUsed, or the save would never happen.
  const bool unlocked = objectNeeded && !objectUsed;
  objectUsed = true;
  delayedOpen();
  if (unlocked) Core::Persistence->SaveGame(true);
}

void Door::OnAnimationEvent(const std::string& id) {
  if (id != "OPEN_DOOR") return;
  Core::Audio->PlaySfx(openSound);
  // The door counts as closed until its clip reaches this event, so EnterDoor can still choose the
  // closed animation.
  SetClosed(false);
}

// ---- leaving through it

void Door::OnStart() {
  if (AnimatorEvent) AnimatorEvent->OnEventLaunched.Add(this, &Door::OnAnimationEvent);
  SetLocked(false);
  // Changes nothing in the flag; it hands the current value to the animator again.
  SetClosed(closed);
  if (autoEnter) EnableInputIcon(false);
}

void Door::OnUpdate() {
  if (!Player() || Player()->Status.Dead) return;  // a blow may throw a corpse into a passage
  // Leaving the sensors ends the approach, so an automatic door may name its missing item again
  // next time.
  if (!PlayerInRange) _told = false;
  if (PlayerInRange && InteractionTriggered() && !Locked() && CheckRequirements()) EnterDoor();
  // The passing flag stops an automatic door from being entered again in the frames while the fade
  // runs.
  if (PlayerInRange && autoEnter && !Locked() && !passingThrougDoor && CheckRequirements()) EnterDoor();
  if (BeingUsed) PlayerReposition();
}

bool Door::EnterTriggered() { return engine::Input::Player().Axis(InputActions::Move_Vertical) > 0; }

bool Door::SceneNotInBuildIndex() { return !std::ranges::count(engine::Scenes::Build(), engine::Scene::Active().name); }

bool Door::MayEnter() const { return !ladderRequired || Player()->IsClimbingLadder(); }

// Not a plain query: on success it can take the item away and start a sequence, so call it only
// when the player really means to enter. While that sequence waits, further calls return false.
bool Door::CheckRequirements() {
  if (_opens.Running() || !MayEnter()) return false;
  if (!objectNeeded || objectUsed) return true;
  UIController& interface = *UIController::instance;
  const QuestItem* item = Core::InventoryManager->GetQuestItem(objectId);
  const std::string caption = item ? item->caption : "";
  if (!Core::InventoryManager->IsQuestItemOwned(objectId)) {
    // For an automatic door the exchange leaves _told true, so the message comes once per approach
    // although this runs each frame. For a door with a button it stays false, and each refused
    // press shows the message.
    if (showMessageIfNot && !std::exchange(_told, autoEnter)) interface.ShowPopUpObjectNeeded(caption, soundPopupIfNot);
    return false;
  }
  if (showMessageOnOpen) {
    interface.ShowPopUpObjectUse(caption, soundPopupOpen);
    Start(WaitForPopupToEnter(), _opens);
  }
  // Set before the pop-up closes, so the item is not asked for or removed a second time.
  objectUsed = true;
  if (removeObject) Core::InventoryManager->RemoveQuestItem(objectId);
  // With a pop-up the answer is false although the door is unlocked: WaitForPopupToEnter enters it
  // later, and true would make the caller enter at once.
  return !showMessageOnOpen;
}

engine::Sequence Door::WaitForPopupToEnter() {
  while (UIController::instance->IsShowingPopUp()) co_await engine::EndOfFrame();
  EnterDoor();
}

void Door::EnterDoor() {
  // Asked again here because the player may have left the ladder while the pop-up was open, and
  // because EnterDoor can be called from outside.
  if (!MayEnter()) return;
  if (PlayerInRange && interactorAnimator) interactorAnimator->SetTrigger(closed ? "CLOSED_ENTER" : "OPEN_ENTER");
  // Passing through settles the lock for good, even if the item was never asked for.
  objectUsed = passingThrougDoor = true;
  HoldPlayer("DOOR");
  // The authored delay leaves time for the entering animation; a door that is walked into starts
  // fading at once.
  FadeOut(GameConstants::DOOR_FADEOUT_SECONDS, autoEnter ? 0 : enterDelay);
  if (autoEnter) Player()->Physics->EnablePhysics(false);
  EnableHurtBox(false);
  OnDoorEnter();
}

void Door::OnDoorActivated() {
  Log::Trace("Door", "Door has been activated.");
  // Runs once the screen is black, so the change of level is not seen.
  Core::SpawnManager->SpawnFromDoor(targetScene, targetDoor, useFade);
  // The target level is not in the build: the player comes out again instead of staying behind a black screen.
  if (!Core::LevelManager->InsideChangeLevel && targetScene != Core::LevelManager->GetCurrentLevelName())
    Core::SpawnManager->ReturnThroughDoor(identificativeName, useFade);
}

// ---- arriving through it

void Door::ExitDoorSafe() { Start(LeaveSafely()); }

// Each step takes a frame, so that the triggers around the door see the player leave and enter again.
engine::Sequence Door::LeaveSafely() {
  // Kept in a local reference because the sequence goes on over several frames.
  const engine::Ref<Zerizazu> player = Player();
  ShowPlayer(true);
  // Colliders go off before the move, so the player touches nothing on the way to the arrival
  // point. They come back a frame after it, and physics a frame later still, so he is already in
  // place when he can fall or be pushed.
  player->Physics->EnableColliders(false);
  player->Physics->EnablePhysics(false);
  co_await engine::EndOfFrame();
  player->SetPosition(spawnPoint ? spawnPoint->Position() : Position());
  player->SetOrientation(exitOrientation);
  co_await engine::EndOfFrame();
  player->Physics->EnableColliders(true);
  co_await engine::EndOfFrame();
  player->Physics->EnablePhysics(true);
  // Gives control back under the same name that EnterDoor passed to HoldPlayer; the two must
  // match.
  Core::Input->SetBlocker("DOOR", false);
  player->Status.CastShadow = true;
  EnableHurtBox(true);
  OnDoorExit();
}

// ---- saving

std::unique_ptr<PersistentData> Door::GetCurrentPersistentState(const std::string&, bool) {
  auto data = CreatePersistentData<DoorPersistenceData>();
  data->closed = closed;
  data->objectUsed = objectUsed;
  return data;
}

void Door::SetCurrentPersistentState(const PersistentData& data, bool, const std::string&) {
  const auto& saved = dynamic_cast<const DoorPersistenceData&>(data);
  objectUsed = saved.objectUsed;
  SetClosed(saved.closed);
  // A door saved as open skips its opening animation on loading.
  if (!closed && interactableAnimator) interactableAnimator->SetTrigger("INSTA_OPEN");
}
