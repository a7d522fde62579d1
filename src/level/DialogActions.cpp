// What level scripts do to let people talk.
#include "core/LogicManager.h"
#include "engine/scripts/LevelScript.h"
#include "engine/scripts/ScriptAction.h"
#include "player/Zerizazu.h"
#include "presentation/DialogManager.h"

namespace {

// {"DialogStart": {"conversation": "DLG_0101", "answer1": "give", "answer2": "leave"}}: finishes when the conversation
// does, unless an answer leads away.
class DialogStart : public engine::ScriptAction {
  // Enter starts the conversation and End hears how it closed. The script goes on only from End,
  // either through one of the answer events or through Finish.
  DESCRIBED(DialogStart, engine::ScriptAction)
  engine::ScriptValue<std::string> conversation;
  engine::ScriptValue<bool> modal = true, useOnlyLast = false;
  engine::ScriptValue<bool> dontCloseWidetAtEnd = false, useFullScreenBackgound = false;
  engine::ScriptValue<bool> enablePlayerDialogueMode = true;  // the player stands and listens
  engine::ScriptValue<bool> remainDialogueMode = false;       // and goes on doing so
  engine::ScriptValue<float> purge = 0;                       // tears that are asked for
  engine::ScriptEvent answer1, answer2, answer3, answer4, answer5;

 protected:
  void Enter() override {
    const std::string id = conversation;
    if (id.empty()) Log::Warning("The script " + Script().script->path + " starts a conversation without a name");
    // The fourth argument says whether to close the widget, hence the negation. The purge loses
    // its fraction: 12.9 asks for 12.
    const bool started = Core::Dialog->StartConversation(id, modal, useOnlyLast, !dontCloseWidetAtEnd,
                                                         int(float(purge)), useFullScreenBackgound);
    // Listens only to a conversation that really started; otherwise the end of some other one
    // would be taken for this one's.
    if (started) Core::Dialog->OnDialogFinished.Add(this, &DialogStart::End);
    SetDialogueMode(enablePlayerDialogueMode);
  }

 private:
  static void SetDialogueMode(bool on) {
    // Without a player or his animator there is nothing to set, and the conversation runs all the
    // same.
    if (const auto& player = Core::Logic->Zerizazu; player && player->Animator)
      player->Animator->Set("IS_DIALOGUE_MODE", on);
  }
  void End(const std::string&, int response) {
    // The event belongs to the dialog manager, not to one conversation, so a listener left behind
    // would also answer the next.
    Core::Dialog->OnDialogFinished.Remove(this, &DialogStart::End);
    // A widget that stays open keeps the player in dialogue mode, even if enablePlayerDialogueMode
    // is off.
    SetDialogueMode(dontCloseWidetAtEnd || (enablePlayerDialogueMode && remainDialogueMode));
    const engine::ScriptEvent* answers[] = {&answer1, &answer2, &answer3, &answer4, &answer5};
    // Response 0 raises answer1 and 4 raises answer5. A negative response becomes a huge number as
    // size_t, so it finishes the action just as 5 would.
    if (size_t(response) < std::size(answers))
      Raise(*answers[response]);
    else
      Finish();
  }
};
DESCRIBE(DialogStart,
         FIELDS(conversation, modal, useOnlyLast, dontCloseWidetAtEnd, useFullScreenBackgound, enablePlayerDialogueMode,
                remainDialogueMode, purge, answer1, answer2, answer3, answer4, answer5))

}  // namespace
