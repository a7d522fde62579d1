/*
 * Fades a button prompt in and out as the player enters and leaves the sensors, and as input is
 * locked and unlocked. The icon is copied from the glyph; ShowNotification starts a short wait,
 * after which MayShow decides whether FadeIn runs. An interactable that always shows its icon
 * takes another path: its prompt appears in Begin, and Tick hides it.
 */
#include "input/InputNotifier.h"

#include <algorithm>

#include "engine/content/Copy.h"
#include "engine/tween/Tween.h"
#include "entities/senses/CollisionSensor.h"
#include "world/interactables/Interactable.h"

DESCRIBE(InputNotifier,
         FIELDS(action, requiresInteractable, connectToInteractable, showWhenInputBlocked, glyph, sensor, fadeTime))

void InputNotifier::Begin() {
  if (!Ready()) return;
  CreateInputIcon();
  if (connectToInteractable && connectToInteractable->AllwaysShowIcon()) {
    AllwaysShow = Showing = true;
    // Leaves before the events are connected, so neither the sensors nor the input lock can hide
    // this prompt.
    return FadeIn();
  }
  for (CollisionSensor* one : sensor) {
    if (!one) continue;
    one->OnZerizazuEnter.Add(this, &InputNotifier::ShowNotification);
    one->OnZerizazuExit.Add(this, &InputNotifier::HideOnceHeLeft);
  }
  Core::Input->OnInputLocked.Add(this, &InputNotifier::HideNotification);
  Core::Input->OnInputUnlocked.Add(this, &InputNotifier::ShowNotification);
}

void InputNotifier::CreateInputIcon() {
  inputIcon = engine::Copy(*glyph, &Host()).Get<InputIcon>();
  inputIcon->action = action;
  // Starts transparent, so that FadeIn has something to raise.
  inputIcon->gpIcon->colour.a = inputIcon->gpText->colour.a = 0;
}

bool InputNotifier::InteractableCanBeConsumed() const {
  return connectToInteractable && connectToInteractable->CanBeConsumed();
}
bool InputNotifier::InteractableIsBeingUsed() const {
  return connectToInteractable && connectToInteractable->BeingUsed;
}
bool InputNotifier::InteractablePlayerInside() const {
  return connectToInteractable && connectToInteractable->PlayerInRange;
}
bool InputNotifier::InteractableLocked() const { return connectToInteractable && connectToInteractable->Locked(); }

void InputNotifier::Tick() {
  // Goes on once the interactable is in use or can no longer be consumed. Clearing Showing makes
  // the fade-out start just once.
  if (!AllwaysShow || !Showing || (InteractableCanBeConsumed() && !InteractableIsBeingUsed())) return;
  Showing = false;
  HideNotification();
}

// The order matters: asking a lever whether it is locked launches its events.
bool InputNotifier::MayShow() const {
  if (requiresInteractable && (!InteractableCanBeConsumed() || !InteractablePlayerInside() || InteractableLocked()))
    return false;
  return showWhenInputBlocked || !Core::Input->InputBlocked();
}

void InputNotifier::ShowNotification() {
  if (!Ready() || !Host().Active() || Host().Destroyed()) return;
  if (!inputIcon) CreateInputIcon();
  Start(DelayerShowNotification(), _comes);
}

engine::Sequence InputNotifier::DelayerShowNotification() {
  // The wait also lets InputManager refresh InputBlocked(), which still has its old value while
  // OnInputUnlocked is raised.
  co_await engine::Seconds(0.1);
  if (!MayShow()) co_return;
  // The key's letter must not be mirrored together with the thing that it belongs to.
  const auto mirrors = [](const engine::Object* object) { return object->LocalScale().x < 0; };
  // Example: under a parent with x scale -1, an own scale of 1 becomes -1, and the product is
  // positive again. If both signs agree already, nothing is changed.
  if (Host().Parent() && mirrors(Host().Parent()) != mirrors(&Host()))
    Host().SetLocalScale(Host().LocalScale() * glm::vec3(-1, 1, 1));
  FadeIn();
}

void InputNotifier::FadeIn() {
  inputIcon->Fade(1, fadeTime);
  inputIcon->RefreshIcon();
  if (auto* spriteRenderer = Get<engine::SpriteRenderer>()) engine::Tween::Alpha(*spriteRenderer, 1, fadeTime);
}

void InputNotifier::HideOnceHeLeft() {
  if (std::ranges::none_of(sensor, [](const CollisionSensor* one) { return one && one->HoldsZerizazu(); }))
    HideNotification();
}

void InputNotifier::HideNotification() {
  if (inputIcon) inputIcon->Fade(0, fadeTime);
}
