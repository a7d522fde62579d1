/*
 * Takes the player through three kinds of passage, whose journeys EventManager carries out. Each
 * use blocks his input and starts a fade. When the screen is black, OnScreenBlack releases the
 * block and calls the Travel of the class at hand. If no change of level has begun by then,
 * ComeBack returns the player to where he was. VevidaPortal starts its fade straight from
 * UsePortal, while the other two first walk him to a waypoint in a sequence.
 */
#include "world/interactables/VevidaPortal.h"

#include "audio/FMODAudioManager.h"
#include "camera/CameraManager.h"
#include "core/EventManager.h"
#include "input/InputManager.h"
#include "levels/Level.h"
#include "levels/LevelManager.h"
#include "player/Zerizazu.h"

DESCRIBE(VevidaPassage, FIELDS(UseFade) CALLS(UsePortal))
DESCRIBE(VevidaPortal, FIELDS(EnterDelay, InteractorAnimation, PortalPreRoot, PortalOnRoot, PortalOffRoot, PortalSound,
                              portalAmbienceSound))
DESCRIBE(VevidaStart, FIELDS(InteractorAnimationTrigger, FadeDelay, FadeTime, spawnOrientation))
DESCRIBE(VevidaExit, FIELDS(InteractorAnimationName, InteractableAnimationTrigger, InteractableAnimationDelay,
                            FadeDelay, FadeTime, SharkSound))

// ---- VevidaPassage

void VevidaPassage::OnAwake() { LevelManager::OnLevelLoaded.Add(this, &VevidaPassage::OnLevelLoaded); }

void VevidaPassage::OnUpdate() {
  if (!Player()) return;
  // IsUsing stays true from the start of a use until ComeBack, so a passage can't be started twice
  // during the animation and the fade.
  if (!IsUsing && PlayerInRange && InteractionTriggered() && !Locked() && !Player()->IsClimbingLadder() && IsOpen())
    UsePortal();
  if (BeingUsed) PlayerReposition();
}

engine::Sequence VevidaPassage::StepIn() {
  IsUsing = true;
  // He is hidden after the walk, so he is seen walking up to the place where the figure takes
  // over.
  co_await WalkToWaypoint();
  ShowPlayer(false);
  HoldPlayerUntilBlack("VEVIDA_PORTAL");
}

void VevidaPassage::HoldPlayerUntilBlack(const char* blocker) {
  // Remembered because OnScreenBlack must release the very blocker that was set: "DOOR" for
  // VevidaPortal, "VEVIDA_PORTAL" after StepIn.
  _blocker = blocker;
  HoldPlayer(blocker);
}

void VevidaPassage::OnScreenBlack() {
  Core::Input->SetBlocker(_blocker, false);
  Travel();
  // Read directly after Travel, so a Travel must begin the change of level within its call. One
  // that began it a frame later would be taken for refused.
  if (!Core::LevelManager->InsideChangeLevel) ComeBack();
}

// EventManager has refused to change the level, which would have shown the player and lifted the fade.
void VevidaPassage::ComeBack() {
  // Undoes what a use has changed, for all three classes. The hurt box is switched on for each,
  // though VevidaPortal alone has switched it off. Without resetting IsUsing the passage could not
  // be used again.
  IsUsing = BeingUsed = false;
  Core::Input->SetBlocker("INTERACTABLE", false);
  ShowPlayer(true);
  Player()->Status.CastShadow = true;
  EnableHurtBox(true);
  CameraManager::Instance->UpdateNewCameraParams();
  LiftFade();
}

// ---- VevidaPortal

void VevidaPortal::OnLevelLoaded(Level* oldLevel, Level* newLevel) {
  VevidaPassage::OnLevelLoaded(oldLevel, newLevel);
  CurrentLevel = newLevel->LevelName;
  IsPortalEnabled = Core::Events->IsVevidaPortalEnabled(CurrentLevel);
  // The handle shows whether the sound already runs, so a further call doesn't start a second one
  // over it.
  if (IsPortalEnabled && !_eventrefportalAmbienceSound)
    Core::Audio->PlayEventNoCatalog(_eventrefportalAmbienceSound, portalAmbienceSound, glm::vec3(0));
  UpdatePortal();
}

void VevidaPortal::OnDispose() { FMODAudioManager::StopEvent(_eventrefportalAmbienceSound); }

// Exactly one of the three roots is active. An enabled portal shows PortalOnRoot whatever the
// quest says; a disabled one shows PortalOffRoot once the quest has started and PortalPreRoot
// before.
void VevidaPortal::UpdatePortal() {
  PortalOnRoot->SetActive(IsPortalEnabled);
  PortalOffRoot->SetActive(!IsPortalEnabled && Core::Events->IsVevidaQuestStarted);
  PortalPreRoot->SetActive(!IsPortalEnabled && !Core::Events->IsVevidaQuestStarted);
}

void VevidaPortal::UsePortal() {
  constexpr float kFadeSeconds = 0.2f;
  IsUsing = true;
  interactorAnimator->SetTrigger(InteractorAnimation);
  Core::Audio->PlayOneShot(PortalSound);
  HoldPlayerUntilBlack("DOOR");
  // The fade itself waits for EnterDelay and then takes 0.2 seconds. This method returns at once,
  // and OnScreenBlack carries on from there.
  FadeOut(kFadeSeconds, EnterDelay);
  EnableHurtBox(false);
  FMODAudioManager::StopEvent(_eventrefportalAmbienceSound);
}

void VevidaPortal::Travel() { Core::Events->ActivateVevidaPortalAndTeleport(UseFade); }

// ---- VevidaStart and VevidaExit

engine::Sequence VevidaStart::UseCourrutine() {
  constexpr float kSoundDelay = 0.65f;
  co_await StepIn();
  Core::Audio->PlaySfxOnCatalog("CHECKPOINT_KNEE_START", kSoundDelay);
  interactorAnimator->SetTrigger(InteractorAnimationTrigger);
  co_await engine::Seconds(FadeDelay);
  // FadeDelay has been waited for above, so the fade gets no delay of its own.
  FadeOut(FadeTime, 0);
}

void VevidaStart::Travel() { Core::Events->CancelVevidaPortalAndReturn(UseFade); }

engine::Sequence VevidaExit::UseCourrutine() {
  co_await StepIn();
  interactorAnimator->Play(InteractorAnimationName);
  // Two waits in a row: with 1 second here and 2 for FadeDelay, the passage moves after 1 second
  // and the fade starts after 3.
  co_await engine::Seconds(InteractableAnimationDelay);
  Core::Audio->PlayOneShot(SharkSound);
  interactableAnimator->SetTrigger(InteractableAnimationTrigger);
  co_await engine::Seconds(FadeDelay);
  Core::Audio->StopNamedSound("TeleportAltarVevida");
  FadeOut(FadeTime, 0);
}

void VevidaExit::Travel() { Core::Events->EndVevidaPortalAndReturn(UseFade); }
