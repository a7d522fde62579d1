#include "world/interactables/VevidaPortal.h"

#include "audio/FMODAudioManager.h"
#include "camera/CameraManager.h"
#include "core/EventManager.h"
#include "input/InputManager.h"
#include "levels/Level.h"
#include "levels/LevelManager.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"
#include "ui/overlays/FadeWidget.h"

DESCRIBE(VevidaPassage, FIELDS(UseFade) CALLS(UsePortal))
DESCRIBE(VevidaPortal, FIELDS(EnterDelay, InteractorAnimation, PortalPreRoot, PortalOnRoot, PortalOffRoot, PortalSound,
                              portalAmbienceSound))
DESCRIBE(VevidaStart, FIELDS(InteractorAnimationTrigger, FadeDelay, FadeTime, spawnOrientation))
DESCRIBE(VevidaExit, FIELDS(InteractorAnimationName, InteractableAnimationTrigger, InteractableAnimationDelay,
                            FadeDelay, FadeTime, SharkSound))

// ---- all three

void VevidaPassage::OnAwake() { LevelManager::OnLevelLoaded.Add(this, &VevidaPassage::OnLevelLoaded); }

void VevidaPassage::ObjectDisable() { FadeWidget::OnFadeShowEnd.Remove(this, &VevidaPassage::OnFadeShowEnd); }

void VevidaPassage::OnUpdate() {
  if (!Player()) return;
  if (!IsUsing && PlayerInRange && InteractionTriggered() && !Locked() && !Player()->IsClimbingLadder && IsOpen())
    UsePortal();
  if (BeingUsed) PlayerReposition();
}

engine::Sequence VevidaPassage::StepIn() {
  IsUsing = true;
  co_await WalkToWaypoint();
  ShowPlayer(false);
  HoldPlayer("VEVIDA_PORTAL");
}

void VevidaPassage::HoldPlayer(const char* blocker) {
  _blocker = blocker;
  Core::Input->SetBlocker(blocker, true);
  Player()->Status.CastShadow = false;
}

void VevidaPassage::FadeAndTravel(float seconds, float delay) {
  FadeWidget::OnFadeShowEnd.Add(this, &VevidaPassage::OnFadeShowEnd);
  FadeWidget::instance->Fade(true, seconds, delay);
}

void VevidaPassage::OnFadeShowEnd() {
  CameraManager::Instance->CameraRig->smoothness = {0, 0};
  FadeWidget::OnFadeShowEnd.Remove(this, &VevidaPassage::OnFadeShowEnd);
  Core::Input->SetBlocker(_blocker, false);
  Travel();
  if (!Core::LevelManager->InsideChangeLevel) ComeBack();
}

// The quest has refused, so no level change will show the player and lift the fade.
void VevidaPassage::ComeBack() {
  constexpr float kFadeSeconds = 0.6f;
  IsUsing = BeingUsed = false;
  Core::Input->SetBlocker("INTERACTABLE", false);
  ShowPlayer(true);
  Player()->Status.CastShadow = true;
  Player()->DamageArea->DamageAreaCollider()->SetEnabled(true);
  CameraManager::Instance->UpdateNewCameraParams();
  FadeWidget::instance->Fade(false, kFadeSeconds);
}

// ---- the portal

void VevidaPortal::OnLevelLoaded(Level* oldLevel, Level* newLevel) {
  VevidaPassage::OnLevelLoaded(oldLevel, newLevel);
  CurrentLevel = newLevel->LevelName;
  IsPortalEnabled = Core::Events->IsVevidaPortalEnabled(CurrentLevel);
  if (IsPortalEnabled && !_eventrefportalAmbienceSound)
    Core::Audio->PlayEventNoCatalog(_eventrefportalAmbienceSound, portalAmbienceSound, glm::vec3(0));
  UpdatePortal();
}

void VevidaPortal::OnDispose() { FMODAudioManager::StopEvent(_eventrefportalAmbienceSound); }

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
  HoldPlayer("DOOR");
  FadeAndTravel(kFadeSeconds, EnterDelay);
  Player()->DamageArea->DamageAreaCollider()->SetEnabled(false);
  FMODAudioManager::StopEvent(_eventrefportalAmbienceSound);
}

void VevidaPortal::Travel() { Core::Events->ActivateVevidaPortalAndTeleport(UseFade); }

// ---- start and goal

engine::Sequence VevidaStart::UseCourrutine() {
  constexpr float kSoundDelay = 0.65f;
  co_await StepIn();
  Core::Audio->PlaySfxOnCatalog("CHECKPOINT_KNEE_START", kSoundDelay);
  interactorAnimator->SetTrigger(InteractorAnimationTrigger);
  co_await engine::Seconds(FadeDelay);
  FadeAndTravel(FadeTime, 0);
}

void VevidaStart::Travel() { Core::Events->CancelVevidaPortalAndReturn(UseFade); }

engine::Sequence VevidaExit::UseCourrutine() {
  co_await StepIn();
  interactorAnimator->Play(InteractorAnimationName);
  co_await engine::Seconds(InteractableAnimationDelay);
  Core::Audio->PlayOneShot(SharkSound);
  interactableAnimator->SetTrigger(InteractableAnimationTrigger);
  co_await engine::Seconds(FadeDelay);
  Core::Audio->StopNamedSound("TeleportAltarVevida");
  FadeAndTravel(FadeTime, 0);
}

void VevidaExit::Travel() { Core::Events->EndVevidaPortalAndReturn(UseFade); }
