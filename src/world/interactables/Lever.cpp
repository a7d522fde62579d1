/*
 * Moves a lever between up and down and tells its targets and the level's events. A pull runs
 * through OnUse, the clip's event "ACTIVATE" works on the targets, and InteractionEnd flips the
 * state. Scripts set a fixed position instead of flipping it, either with sound, delay and event
 * or at once without them. Loading a save takes the instant way, so a restored lever launches no
 * activation event.
 */
#include "world/interactables/Lever.h"

#include "audio/FMODAudioManager.h"
#include "core/EventManager.h"
#include "engine/picture/SpriteRenderer.h"
#include "entities/EntityAnimationEvents.h"
#include "player/Zerizazu.h"

DESCRIBE(Lever::LeverPersistenceData,
         FIELDS(AlreadyUsed) SAVED_AS("Tools.Level.Interactables.Lever+LeverPersistenceData"))
DESCRIBE(Lever, FIELDS(target, action, mode, animationDelay, onActivation, onDeactivation, onLocked, onUnlocked,
                       activationSound, soundDelay)
                    CALLS(SetLeverUp, SetLeverDown, SetLeverUpInstantly, SetLeverDownInstantly))

void Lever::OnStart() {
  if (AnimatorEvent) AnimatorEvent->OnEventLaunched.Add(this, &Lever::OnAnimationEvent);
}

void Lever::OnUpdate() {
  // CanBeConsumed lets a MultipleActivation lever be pulled from both positions. In the other
  // modes it can be pulled while it is up.
  if (!BeingUsed && PlayerInRange && InteractionTriggered() && CanBeConsumed()) Use();
  if (BeingUsed) PlayerReposition();
}

void Lever::PlayerReposition() { Player()->SetPosition(interactableAnimator->Position()); }

void Lever::OnBlocked(bool isBlocked) const { Core::Events->LaunchEvent(isBlocked ? onLocked : onUnlocked); }

void Lever::PlayAudio(const std::string& key) const {
  // A lever without a sprite below it, or whose sprite isn't visible, moves in silence.
  const auto* picture = Host().GetBelow<engine::SpriteRenderer>();
  if (picture && picture->Visible()) Core::Audio->PlaySfx(key, soundDelay);
}

// ---- pulled by the player

engine::Sequence Lever::OnUse() {
  ShowPlayer(false);
  Player()->SetOrientation(orientation);
  PlayAudio(activationSound);
  interactableAnimator->Set("INSTANT_ANIM", false);
  // `consumed` still holds the position before the pull, as it flips in InteractionEnd. A lever
  // that is up has false here, so it gets ACTIVE = true and the figure's trigger "DOWN".
  interactableAnimator->Set("ACTIVE", !consumed);
  interactorAnimator->SetTrigger(consumed ? "UP" : "DOWN");
  co_await engine::Seconds(animationDelay);
}

void Lever::OnAnimationEvent(const std::string& id) {
  // The targets react at this moment of the clip, whatever animationDelay says.
  if (id == "ACTIVATE") ActivateActionable(target);
}

void Lever::ActivateActionable(const std::vector<engine::Ref<engine::Object>>& objects) const {
  for (const engine::Object* object : objects) {
    // Empty targets and objects without an IActionable are passed over, and the rest are still
    // served.
    IActionable* actionable = object ? object->Get<IActionable>() : nullptr;
    if (!actionable) continue;
    action == LeverAction::Interact ? actionable->Use() : actionable->SetLocked(false);
  }
}

void Lever::InteractionEnd() {
  SetConsumed(!consumed);
  ShowPlayer(true);
  // On a new lever the first pull makes this true and launches onActivation, and the second makes
  // it false and launches onDeactivation.
  SetActive(!active);
}

void Lever::SetActive(bool value) {
  active = value;
  Core::Events->LaunchEvent(active ? onActivation : onDeactivation);
}

// ---- moved by a script

void Lever::SetLeverUp() {
  engine::Note(Host().name + ": SET LEVER UP");
  Start(MoveUp());
}
void Lever::SetLeverDown() {
  engine::Note(Host().name + ": SET LEVER DOWN");
  Start(MoveDown());
}

engine::Sequence Lever::MoveUp() {
  PlayAudio(activationSound);
  interactableAnimator->Set("ACTIVE", false);
  co_await engine::Seconds(animationDelay);
  // Until the delay is over the lever still counts as down, so one with a single activation can't
  // be pulled while it rises.
  SetConsumed(false);
  SetActive(true);
}

engine::Sequence Lever::MoveDown() {
  PlayAudio(activationSound);
  interactableAnimator->Set("ACTIVE", true);
  // Set before the delay, unlike in MoveUp: a lever with a single activation is closed to the
  // player as soon as it starts to fall.
  SetConsumed(true);
  co_await engine::Seconds(animationDelay);
  SetActive(false);
}

void Lever::SetLeverUpInstantly() {
  engine::Note(Host().name + ": SET LEVER UP instant");
  SnapTo(false);
}
void Lever::SetLeverDownInstantly() {
  engine::Note(Host().name + ": SET LEVER DOWN instant");
  SnapTo(true);
}

void Lever::SnapTo(bool down) {
  interactableAnimator->Play(down ? "Down" : "Up", 1);
  // The parameter follows the state just played, so the animator and `consumed` agree on the
  // position.
  interactableAnimator->Set("ACTIVE", down);
  SetConsumed(down);
}

// ---- saving

std::unique_ptr<PersistentData> Lever::GetCurrentPersistentState(const std::string&, bool) {
  auto data = CreatePersistentData<LeverPersistenceData>();
  data->AlreadyUsed = consumed;
  return data;
}

void Lever::SetCurrentPersistentState(const PersistentData& data, bool, const std::string&) {
  // The cast is to a reference, so data of another type throws std::bad_cast instead of being
  // ignored.
  if (dynamic_cast<const LeverPersistenceData&>(data).AlreadyUsed)
    SetLeverDownInstantly();
  else
    SetLeverUpInstantly();
}
