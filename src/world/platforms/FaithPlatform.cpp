/*
 * Shows and hides a path's steps as feet come and go. The sensor's events schedule delayed calls
 * for this platform and its targets, which end in SetShown and a tween of the sprite's colour. The
 * reveal flag acts at once, without the delays, and setting it shows first platforms alone.
 */
#include "world/platforms/FaithPlatform.h"

#include "core/Core.h"
#include "core/EventManager.h"
#include "engine/tween/Tween.h"
#include "entities/senses/CollisionSensor.h"

DESCRIBE(FaithPlatform, FIELDS(swichTime, activationDelay, deactivationDelay, activeColor, disabledColor))

static const engine::OperationName kShowAction("ShowAction"), kHideAction("HideAction");

void FaithPlatform::Wake() {
  AppearingPlatform::Wake();
  Core::Events->OnFlagChanged.Add(this, &FaithPlatform::OnFlagChanged);
  if (!collisionSensor) return;
  collisionSensor->SensorTriggerEnter.Add(this, &FaithPlatform::OnFeetEnter);
  collisionSensor->SensorTriggerExit.Add(this, &FaithPlatform::OnFeetExit);
}

// The flag may have been set in an earlier level.
void FaithPlatform::Begin() {
  AppearingPlatform::Begin();
  if (firstPlatform && Core::Events->GetFlag(kRevealFlag)) ShowAction();
}

void FaithPlatform::OnFlagChanged(const std::string& flag, bool active) {
  if (flag != kRevealFlag) return;
  if (active && firstPlatform) ShowAction();
  if (!active && showing) HideAction();
}

void FaithPlatform::OnFeetEnter(engine::Collider& other) {
  if (other.Host().tag != kFeetTag) return;
  Show(activationDelay);
  ShowNextPlatform(activationDelay);
}

void FaithPlatform::OnFeetExit(engine::Collider& other) {
  if (other.Host().tag != kFeetTag || !Host().Active()) return;
  Hide(deactivationDelay);
  HideNextPlatform(deactivationDelay);
}

void FaithPlatform::Show(float delay) {
  // Feet that leave at 0 s with a deactivationDelay of 2 and return at 1 s drop the hide due at 2
  // s, so the platform stays shown.
  CancelCalls(kHideAction);
  CallAfter(delay, kShowAction);
}

void FaithPlatform::Hide(float delay) {
  // A first platform stays when the feet leave; it goes when the flag is cleared.
  if (firstPlatform) return;
  CancelCalls(kShowAction);
  CallAfter(delay, kHideAction);
}

void FaithPlatform::ShowNextPlatform(float delay) {
  // Reaches one link along the path: next->Show does not go on to the targets of next.
  for (const engine::Object* object : target) {
    auto* next = object ? object->Get<FaithPlatform>() : nullptr;
    if (!next) continue;
    EffectToNextPlatform(*next);
    next->Show(delay);
  }
}

void FaithPlatform::HideNextPlatform(float delay) {
  for (const engine::Object* object : target)
    if (auto* next = object ? object->Get<FaithPlatform>() : nullptr) next->Hide(delay);
}

void FaithPlatform::ShowAction() {
  SetShown(true);
  FadeTo(activeColor);
}

void FaithPlatform::HideAction() {
  SetShown(false);
  FadeTo(disabledColor);
}

void FaithPlatform::FadeTo(const engine::Colour& colour) {
  if (!spriteRenderer) return;
  // A tween still running towards the other colour would compete with the new one.
  engine::Tween::Kill(*spriteRenderer);
  engine::Tween::Colour(*spriteRenderer, colour, swichTime);
}
