#include "world/interactables/LevelExit.h"

#include "camera/CameraManager.h"
#include "input/InputManager.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"
#include "ui/overlays/FadeWidget.h"

DESCRIBE(LevelExit)

void LevelExit::HoldPlayer(const char* blocker) {
  Core::Input->SetBlocker(blocker, true);
  Player()->Status.CastShadow = false;
}

void LevelExit::EnableHurtBox(bool enable) { Player()->DamageArea->DamageAreaCollider()->SetEnabled(enable); }

void LevelExit::FadeOut(float seconds, float delay) {
  FadeWidget::OnFadeShowEnd.Add(this, &LevelExit::OnFadeShowEnd);
  FadeWidget::instance->Fade(true, seconds, delay);
}

void LevelExit::LiftFade() {
  constexpr float kSeconds = 0.6f;
  FadeWidget::instance->Fade(false, kSeconds);
}

void LevelExit::ObjectDisable() { FadeWidget::OnFadeShowEnd.Remove(this, &LevelExit::OnFadeShowEnd); }

// The camera must stand at the player in the next level, instead of gliding there.
void LevelExit::OnFadeShowEnd() {
  FadeWidget::OnFadeShowEnd.Remove(this, &LevelExit::OnFadeShowEnd);
  if (Player()->Status.Dead) return LiftFade();  // he died on the way, and comes back at his altar
  if (CameraManager* camera = CameraManager::Instance) camera->CameraRig->smoothness = {0, 0};
  OnScreenBlack();
}
