/*
 * Gives scripts their calls for sound events, the level's music and the pad's rumble, mostly by
 * passing the values on to Core::Audio and Core::Input. Named sounds need more: their names are
 * collected in one lasting object, which stops them when the main menu opens. Rows with an empty
 * body let a script pass, while those with NeverFinish hold it.
 */
#include <set>

#include "actions/Actions.h"
#include "audio/AmbientMusicSettings.h"
#include "audio/FMODAudioManager.h"
#include "input/InputManager.h"
#include "input/RumbleSystem.h"
#include "progression/GameModeManager.h"

namespace actions {
namespace {

constexpr const char* kSounds = "Sound and rumble";

// Stops the named sounds of scripts when the main menu opens. It outlives the scripts, as those sounds do.
class ScriptSounds : public engine::Referable {
 public:
  // The first call creates the single instance and with it the subscription to the main menu, so
  // nothing listens before a script has played a named sound. The two arguments change places on
  // the way to PlayNamedSound, which takes the event first.
  static void Play(Text name, Text event) {
    static ScriptSounds self;
    self._names.insert(name);
    Core::Audio->PlayNamedSound(event, name);
  }

 private:
  // Private, so that Play alone can create the object and StopAll is subscribed once, not once for
  // each sound.
  ScriptSounds() { Core::GameModeManager->OnEnterMenuMode.Add(this, &ScriptSounds::StopAll); }
  // Names stay in the set after this and after AudioStopNamedSound, so a stop can also be asked
  // for a sound that has ended already.
  void StopAll() {
    for (const Text& name : _names) Core::Audio->StopNamedSound(name, engine::STOP_MODE::ALLOWFADEOUT);
  }
  // A set, so a name that is played repeatedly is stopped once.
  std::set<Text> _names;
};

// In a field with three parts the second is the value when the script leaves the field out and the
// third the value for null: "value" is 1 if omitted and 0 if null.
const ScriptCall kOlderSoundRows[] = {
    {"AudioOneShot", "Plays a sound event once.", {"audioId"}, [](Text event) { Core::Audio->PlaySfx(event, 0); }},
    {"AudioPlayNamedSound",
     "Starts a sound that is kept under a name; the main menu stops it.",
     {"soundName", "eventName", Unread("audioEvent")},
     &ScriptSounds::Play},
    {"AudioStopNamedSound",
     "Stops such a sound.",
     {"soundName", "stopMode"},
     [](Text name, engine::STOP_MODE mode) { Core::Audio->StopNamedSound(name, mode); }},
    {"AudioSetGlobalParameter",
     "Sets a parameter of the level's music.",
     {{"parameterName", "DANGER", ""}, {"value", 1, 0}},
     [](Text name, float value) { Core::Audio->Ambient->SetSceneParam(name, value); }},
    {"AudioToolStart", "Does nothing.", {Unread("sceneObject"), Unread("fadeTime"), Unread("delay")}, [] {}},
    {"AudioToolStop", "Does nothing.", {Unread("sceneObject"), Unread("fadeTime"), Unread("delay")}, [] {}},
};
const ScriptTable kOlderSoundTable(kSounds, kOlderAction, kOlderSoundRows);

const ScriptCall kSoundRows[] = {
    {"AmbientSet",
     "Changes the level's music and its reverb.",
     {"trackIdentifier", "idReverb"},
     [](Text track, Text reverb) { Core::Audio->Ambient->SetSceneParams(track, reverb, {}, ""); }},
    {"StopCurrentMusic", "Fades the level's music out.", [] { Core::Audio->Ambient->StopCurrent(); }},
    {"RumbleStart",
     "Starts a rumble of the pad.",
     {"rumble"},
     [](engine::Ref<RumbleData> rumble) {
       // Without a rumble nothing starts, and the call still finishes because the function takes
       // no action to finish.
       if (rumble) Core::Input->ApplyRumble(rumble);
     }},
    {"RumbleStop",
     "Stops one rumble, or all.",
     {"allRumbles", "rumble"},
     [](ScriptAction& action, bool all, engine::Ref<RumbleData> rumble) {
       // A missing rumble becomes a blank name, which the check below warns about unless all
       // rumbles are to stop.
       const Text name = rumble ? rumble->Name() : "";
       if (all)
         Core::Input->StopAllRumbles();
       else if (!action.WarnIfBlank(name, "Rumble", "Rumble Stop"))
         Core::Input->StopRumble(name);
       // Stands outside the branches, so the script goes on after the warning as well.
       action.Finish();
     }},
    {"AreaEmitterOneShot", "Does nothing.", {Unread("sceneObject"), Unread("fadeTime"), Unread("delay")}, [] {}},
    {"SequencePlay", "Does nothing. Never finishes.", &NeverFinish},
    {"SequenceStop", "Does nothing. Never finishes.", &NeverFinish},
};
const ScriptTable kSoundTable(kSounds, kAction, kSoundRows);

}  // namespace
}  // namespace actions
