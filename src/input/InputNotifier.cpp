#include "input/InputNotifier.h"

#include "engine/content/Copy.h"
#include "entities/senses/CollisionSensor.h"
#include "world/interactables/Interactable.h"

DESCRIBE(InputNotifier,
         FIELDS(action, requiresInteractable, connectToInteractable, showWhenInputBlocked, glyph, sensor, fadeTime))

void InputNotifier::Begin() {
  if (sensor.empty()) return;
  CreateInputIcon();
  if (connectToInteractable && connectToInteractable->AllwaysShowIcon()) {
    Showing = true;
    return inputIcon->Fade(1, fadeTime);
  }
  for (CollisionSensor* one : sensor) {
    if (!one) continue;
    one->OnZerizazuEnter.Add(this, &InputNotifier::ShowNotification);
    one->OnZerizazuExit.Add(this, &InputNotifier::HideNotification);
  }
  Core::Input->OnInputLocked.Add(this, &InputNotifier::HideNotification);
  Core::Input->OnInputUnlocked.Add(this, &InputNotifier::ShowNotification);
}

void InputNotifier::CreateInputIcon() {
  inputIcon = engine::Copy(*glyph, &Host()).Get<InputIcon>();
  inputIcon->action = action;
  inputIcon->gpIcon->colour.a = inputIcon->gpText->colour.a = 0;
}

void InputNotifier::Tick() {
  if (!Showing || (connectToInteractable->CanBeConsumed() && !connectToInteractable->BeingUsed)) return;
  Showing = false;
  HideNotification();
}

// Asked last, being locked may have consequences.
bool InputNotifier::MayShow() const {
  if (Core::Input->InputBlocked() && !showWhenInputBlocked) return false;
  if (!requiresInteractable) return true;
  return connectToInteractable && connectToInteractable->CanBeConsumed() && connectToInteractable->PlayerInRange &&
         !connectToInteractable->Locked();
}

void InputNotifier::ShowNotification() {
  if (Host().Active()) Start(DelayerShowNotification(), _comes);
}

engine::Sequence InputNotifier::DelayerShowNotification() {
  co_await engine::Seconds(0.1);
  if (!MayShow()) co_return;
  inputIcon->RefreshIcon();
  inputIcon->Fade(1, fadeTime);
}

void InputNotifier::HideNotification() { inputIcon->Fade(0, fadeTime); }
