// What level scripts do to tell something: conversations and cutscenes.
#include "core/LogicManager.h"
#include "engine/scripts/LevelScript.h"
#include "engine/scripts/ScriptCall.h"
#include "player/Zerizazu.h"
#include "story/Cinematics.h"
#include "story/CutsceneData.h"
#include "story/DialogManager.h"

namespace {

// {"DialogStart": {"conversation": "DLG_0101", "answer1": "give", "answer2": "leave"}}: finishes when the conversation
// does, unless an answer leads away.
class DialogStart : public engine::ScriptAction {
  DESCRIBED(DialogStart, engine::ScriptAction)
  engine::ScriptValue<std::string> conversation;
  // Together with the other defaults, a script that names just a conversation gets a modal one
  // that closes its widget at the end and then releases the player.
  engine::ScriptValue<bool> modal = true, useOnlyLast = false;
  // The first has two effects: it is passed on inverted to StartConversation, and it keeps the
  // dialogue pose in End.
  engine::ScriptValue<bool> dontCloseWidetAtEnd = false, useFullScreenBackgound = false;
  engine::ScriptValue<bool> enablePlayerDialogueMode = true;  // the player stands and listens
  engine::ScriptValue<bool> remainDialogueMode = false;       // and goes on doing so
  engine::ScriptValue<float> purge = 0;                       // tears that are asked for
  engine::ScriptEvent answer1, answer2, answer3, answer4, answer5;

 protected:
  // A missing name only causes a warning, and the start is still tried with it. The manager's
  // answer then decides whether to listen.
  void Enter() override {
    const std::string id = conversation;
    if (id.empty()) Log::Warning("The script " + Script().script->path + " starts a conversation without a name");
    // The tears are cut down to a whole number, so 99.9 asks for 99.
    const bool started = Core::Dialog->StartConversation(id, modal, useOnlyLast, !dontCloseWidetAtEnd,
                                                         int(float(purge)), useFullScreenBackgound);
    // Subscribes only after a successful start. Otherwise the end of some other conversation would
    // be taken for the end of this one.
    if (started) Core::Dialog->OnDialogFinished.Add(this, &DialogStart::End);
    SetDialogueMode(enablePlayerDialogueMode);
  }
  // Covers a script that leaves this state while the conversation still runs; End must not act on
  // an action that has been left. After a normal end the listener has been removed already.
  void Exit() override { Core::Dialog->OnDialogFinished.Remove(this, &DialogStart::End); }

 private:
  // A level without a player, or a player without an animator, is passed over silently.
  static void SetDialogueMode(bool on) {
    if (const auto& player = Core::Logic->Zerizazu; player && player->Animator)
      player->Animator->Set("IS_DIALOGUE_MODE", on);
  }
  void End(const std::string&, int response) {
    // Removed before an event is raised or the action finishes, so a conversation that follows
    // from it can't call End here again.
    Core::Dialog->OnDialogFinished.Remove(this, &DialogStart::End);
    // The pose stays if the widget stays open, or if it was enabled and is to remain.
    // remainDialogueMode alone has no effect: with enablePlayerDialogueMode false and the widget
    // closing, the result is false.
    SetDialogueMode(dontCloseWidetAtEnd || (enablePlayerDialogueMode && remainDialogueMode));
    const engine::ScriptEvent* answers[] = {&answer1, &answer2, &answer3, &answer4, &answer5};
    // Responses 0 to 4 raise answer1 to answer5. The cast turns a negative response into a huge
    // number, so one comparison sends both -1 and 5 to Finish.
    if (size_t(response) < std::size(answers))
      Raise(*answers[response]);
    else
      Finish();
  }
};
// Lists the same fields as the class, so one that is added there belongs here as well.
DESCRIBE(DialogStart,
         FIELDS(conversation, modal, useOnlyLast, dontCloseWidetAtEnd, useFullScreenBackgound, enablePlayerDialogueMode,
                remainDialogueMode, purge, answer1, answer2, answer3, answer4, answer5))

// {"CutscenePlay": {"cutscene": "Cutscenes/CTS01-Ash", "onSuccess": "wake", "onFailure": "wake"}}: the second if it was
// broken off.
class CutscenePlay : public engine::ScriptAction {
  DESCRIBED(CutscenePlay, engine::ScriptAction)
  engine::Ref<CutsceneData> cutscene;
  engine::ScriptValue<bool> muteAudio = true, useStartFade = true, useEndFade = true, useSubtitleBackground = true;
  engine::ScriptValue<float> timeStartFade = DEFAULT_FADE, timeEndFade = DEFAULT_FADE;
  engine::ScriptEvent onSuccess, onFailure;

 protected:
  // Without a cutscene it finishes and raises neither event. Otherwise it finishes as soon as the
  // cutscene has started, and the events come later, provided the state has not been left by then.
  void Enter() override {
    if (!cutscene) return Finish();
    // Subscribed before the start, so that an end during StartCutscene is heard too.
    Core::Cinematics->CinematicEnded.Add(this, &CutscenePlay::End);
    // A fade that is switched off is passed on as 0 seconds, whatever time the script gives for
    // it.
    const float start = useStartFade ? float(timeStartFade) : 0, end = useEndFade ? float(timeEndFade) : 0;
    Core::Cinematics->StartCutscene(*cutscene, muteAudio, start, end, useSubtitleBackground);
    Finish();
  }
  // Leaving the state ends the interest in the cutscene but does not stop the cutscene.
  void Exit() override { Core::Cinematics->CinematicEnded.Remove(this, &CutscenePlay::End); }

 private:
  static constexpr float DEFAULT_FADE = 1.5f;
  void End(bool cancelled) { Raise(cancelled ? onFailure : onSuccess); }
};
DESCRIBE(CutscenePlay, FIELDS(cutscene, muteAudio, useStartFade, timeStartFade, useEndFade, timeEndFade,
                              useSubtitleBackground, onSuccess, onFailure))

const engine::ScriptCall calls[] = {
    {"CutsceneStop", [] { Core::Cinematics->EndCutscene(true); }},
};

}  // namespace
