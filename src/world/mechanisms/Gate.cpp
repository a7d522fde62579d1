/*
 * Open sets animator, collider and stored state together, so the gate bars the way exactly while
 * it counts as shut. Without an animator it changes none of them.
 */
#include "world/mechanisms/Gate.h"

#include "audio/FMODAudioManager.h"
#include "core/Core.h"

DESCRIBE(Gate, FIELDS(animator, collision, startOpen, openSound, closeSound) CALLS(OpenAtOnce, IsOpenOrActivated))

void Gate::Wake() {
  SpriteRenderer = Host().GetBelow<engine::SpriteRenderer>(engine::Search::All);
  // Otherwise the gate stays as authored, and Open is not called.
  if (startOpen) Open(true, false, true);
}

void Gate::Open(bool doOpen, bool playAudio, bool instaAction) {
  if (!animator) return;
  // Set before OPEN, so the animator already knows whether to skip the movement.
  animator->Set("INSTA_ACTION", instaAction);
  animator->Set("OPEN", doOpen);
  if (collision) collision->SetEnabled(!doOpen);
  open = doOpen;
  if (playAudio && !instaAction) PlayAudio(doOpen);
}

void Gate::PlayAudio(bool isOpen) const {
  if (SpriteRenderer && SpriteRenderer->Visible()) Core::Audio->PlaySfx(isOpen ? openSound : closeSound);
}
