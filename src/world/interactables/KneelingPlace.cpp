/*
 * Supplies the steps that an altar's own sequence strings together. Kneeling hides the player and
 * lets an animated figure act for him, while talking hands over to the dialog manager. Both end
 * with a callback, which changes a field that the waiting sequence checks once a frame. The
 * animation listener is attached while the object is enabled, and the dialog listener for one
 * conversation at a time.
 */
#include "world/interactables/KneelingPlace.h"

#include "audio/FMODAudioManager.h"
#include "entities/EntityAnimationEvents.h"
#include "player/Zerizazu.h"
#include "story/DialogManager.h"

DESCRIBE(KneelingPlace, FIELDS(entityRenderer, kneeStartId, kneeEndId, kneeStartDelay, kneeEndDelay))

void KneelingPlace::ShowLook(std::initializer_list<engine::Object*> looks, int level) {
  // With three looks, level 2 shows the second, and levels 0, 3 and 7 all show the third.
  const int last = int(looks.size()), wanted = level >= 1 && level < last ? level : last;
  int number = 0;
  for (engine::Object* look : looks) {
    const bool shown = ++number == wanted;
    // An empty entry has been counted already, so the looks after it keep their levels. If the
    // wanted one is empty, interactableAnimator stays as it was.
    if (!look) continue;
    look->SetActive(shown);
    if (shown) interactableAnimator = look->Get<engine::Animator>();
  }
  CheckAnimationEvents();
}

void KneelingPlace::ObjectEnable() {
  if (AnimatorEvent) AnimatorEvent->OnEventLaunched.Add(this, &KneelingPlace::OnAnimationEvent);
}
void KneelingPlace::ObjectDisable() {
  if (AnimatorEvent) AnimatorEvent->OnEventLaunched.Remove(this, &KneelingPlace::OnAnimationEvent);
}
void KneelingPlace::OnAnimationEvent(const std::string& id) {
  // This is the clip's event, sent when he is down. StandUp uses the same word for a trigger,
  // which starts the way up.
  if (id == "KNEE_END") zerizazuKneeing = false;
}

void KneelingPlace::OnUpdate() {
  if (!BeingUsed && PlayerInRange && InteractionTriggered()) Use();
  if (BeingUsed) PlayerReposition();
}

// ---- kneeling

void KneelingPlace::LetFigureTakeOver() {
  ShowPlayer(false);
  if (entityRenderer) entityRenderer->flipX = Player()->Status.Orientation == EntityOrientation::Left;
}

void KneelingPlace::KneelDown() {
  LetFigureTakeOver();
  Core::Audio->PlaySfxOnCatalog(kneeStartId, kneeStartDelay);
  interactorAnimator->SetTrigger("KNEE_START");
  zerizazuKneeing = true;
}

engine::Sequence KneelingPlace::WaitUntilKneeling() {
  while (zerizazuKneeing) co_await engine::NextFrame();
}

void KneelingPlace::StandUp() {
  interactorAnimator->SetTrigger("KNEE_END");
  Core::Audio->PlaySfxOnCatalog(kneeEndId, kneeEndDelay);
}

// ---- talking

engine::Sequence KneelingPlace::StartConversationAndWait(std::string id, int purge) {
  // Reset before the start: an answer left from an earlier conversation would end the wait below
  // at once.
  DialogResponse = kNoAnswerYet;
  Core::Dialog->OnDialogFinished.Add(this, &KneelingPlace::DialogEnded);
  Player()->Animator->Set("IS_DIALOGUE_MODE", true);
  // A refused start brings no callback to wait for, so the end is played by hand. It removes the
  // listener, leaves the dialogue mode and sets -1, and the loop is passed without waiting.
  if (!Core::Dialog->StartConversation(id, true, false, true, purge, false)) DialogEnded(id, kDeclined);
  while (DialogResponse == kNoAnswerYet) co_await engine::NextFrame();
  co_await engine::NextFrame();
}

void KneelingPlace::DialogEnded(const std::string&, int response) {
  Core::Dialog->OnDialogFinished.Remove(this, &KneelingPlace::DialogEnded);
  Player()->Animator->Set("IS_DIALOGUE_MODE", false);
  DialogResponse = response;
}

engine::Sequence KneelingPlace::ShowMessage(std::string id, float time) {
  Core::Dialog->ShowMessage(id, 0, "", time, true);
  // Real time, so the wait ends even while the game's time stands still.
  co_await engine::RealSeconds(time);
}
