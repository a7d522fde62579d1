/*
 * Registers the calls that move the player, change levels, save, play cutscenes and work on the
 * world map. Most check their ids and hand over to a manager behind Core. Two need more care:
 * PlayerTeleport ends the player's moves before it switches him off and on around the change of
 * place, and CutscenePlay listens for the end of a cutscene before it starts it. Calls that lead
 * out of the current level, such as those of the boss rush, leave their action unfinished.
 */
#include "actions/Actions.h"
#include "input/InputManager.h"
#include "levels/SpawnManager.h"
#include "map/NewMapManager.h"
#include "persistence/PersistentManager.h"
#include "player/abilities/ThrowBack.h"
#include "player/prayers/PrayerUse.h"
#include "progression/BossRushManager.h"
#include "story/Cinematics.h"
#include "story/CutsceneData.h"

namespace actions {
namespace {

constexpr const char* kTravel = "Travel, saving and cutscenes";
// Seconds for each fade when the script names no time. Switching a fade off still wins over it, as
// PlayCutscene then passes 0.
constexpr float DEFAULT_FADE = 1.5f;

// Starts the cutscene and finishes without waiting for it. The event comes from the listener, so
// it reaches a script that is still in the same state when the cutscene ends.
void PlayCutscene(ScriptAction& action, engine::Ref<CutsceneData> cutscene, bool mute, bool fadeIn, float inSeconds,
                  bool fadeOut, float outSeconds, bool subtitleBackground, Event played, Event cancelled) {
  if (cutscene) {
    // Set up before the start, so an end that comes during StartCutscene is not lost. The lambda
    // holds both events by reference for as long as it listens.
    action.Listen(Core::Cinematics->CinematicEnded,
                  [&](bool wasCancelled) { action.Raise(wasCancelled ? cancelled : played); });
    Core::Cinematics->StartCutscene(*cutscene, mute, fadeIn ? inSeconds : 0, fadeOut ? outSeconds : 0,
                                    subtitleBackground);
  }
  // Also reached without a cutscene; the script then goes on and neither event is raised.
  action.Finish();
}

// An unknown level is logged and leaves the respawn point as it was, but the game is saved in both
// cases. The altar's id is passed on without a check.
void SaveWithRespawnPoint(Text level, Text prieDieu) {
  if (Core::LevelManager->HasLevel(level))
    Core::SpawnManager->SetActivePriedieuManually(level, prieDieu);
  else
    Log::Error(ScriptAction::kRuntime, "SaveManually: there is no level '" + level + "'; the respawn point stays");
  Core::Persistence->SaveGame(true);
}

// For a player who is then switched off. That ends his states without their exit calls, so he leaves them here: an
// animator calls them when it loses its graph.
void EndMoves(Zerizazu& player) {
  // The steps below rely on a player with an animator and a ThrowBack ability; neither is tested
  // for null.
  player.LeaveMoves();
  engine::Animator& animator = *player.Animator;
  // Takes the graph out and leaves null in its place, keeping the old one for the line after next.
  const auto graph = std::exchange(animator.graph, nullptr);
  // Called for its effect and not its result: here the animator notices that the graph is gone and
  // makes the exit calls. Without this line the graph would be back before anything had happened.
  animator.State();
  animator.graph = graph;
  if (player.ThrowBack->IsThrown) player.ThrowBack->StopCastThrow();
  // Compares pointers, so the player's own PrayerCast is the one ability that is spared.
  for (Ability* ability : player.Host().GetAllBelow<Ability>(engine::Search::All))
    if (ability != player.PrayerCast) ability->StopCast();  // a prayer lasts on
}

// A field with two parts has a value for when it is left out, and a third part is the value for
// null. So "active" is true if omitted and false if null, while "HidePlayer" just has its default
// of true.
const ScriptCall kTravelRows[] = {
    {"Teleport",
     "Sends the player to a destination of content/data/Teleport.",
     {"teleportId"},
     [](ScriptAction& action, Text id) {
       // The return also skips the Finish below, so after the warning about a blank id the script
       // does not go on from here. The other calls that check an id this way do the same.
       if (action.WarnIfBlank(id, "teleportId")) return;
       Core::SpawnManager->Teleport(id);
       action.Finish();
     }},
    {"TeleportSetActive",
     "Unlocks or locks a destination; null locks.",
     {"teleportId", {"active", true, false}},
     [](ScriptAction& action, Text id, bool active) {
       if (action.WarnIfBlank(id, "teleportId")) return;
       Core::SpawnManager->SetTeleportActive(id, active);
       action.Finish();
     }},
    {"TeleportZerizazuToSafePosition", "Puts the player where he last stood safely.",
     [] { Player().Teleport(Core::LevelManager->LastSafePosition); }},
    {"PlayerTeleport",
     "Puts the player on an object, or on the script's own.",
     {"teleportTarget"},
     [](ScriptAction& action, Field<Target> target) {
       // Worked out first, while neither EndMoves nor the switching off can have had an effect on
       // the object that gives the place.
       const glm::vec3 place = target.Given() ? target->Position() : action.Owner().Position();
       // Must come while the player is still switched on, because switching him off drops his
       // states without their exit calls.
       EndMoves(Player());
       Player().Host().SetActive(false);
       // Set between switching off and on, so the player is at the new place when he becomes
       // active again.
       Player().SetPosition(place);
       Player().Host().SetActive(true);
       action.Finish();
     }},
    {"TeleportToBossRushHub", "Ends the course or returns to its hub. Never finishes.",
     [](ScriptAction&) {
       BossRushManager& rush = *Core::BossRushManager;
       // Exactly one of the two runs: the last scene ends the course, and an earlier one leads
       // back to the hub.
       rush.IsLastScene() ? rush.EndCourse(true) : rush.LoadHub(true);
     }},
    {"TeleportToBossRushNextScene", "Goes on to the course's next fight. Never finishes.",
     [](ScriptAction&) { Core::BossRushManager->LoadCourseNextScene(); }},
    {"StartCinematicsInOtherScene",
     "Changes to a level, broadcasts an event there, and remembers the way back.",
     {"LevelName", "ScriptEventName", {"HidePlayer", true}},
     [](Text level, Text event, bool hidePlayer) {
       Core::LevelManager->ChangeLevelAndPlayEvent(level, event, hidePlayer);
     }},
    {"EndCinematicsInOtherScene", "Returns from StartCinematicsInOtherScene.",
     [] { Core::LevelManager->RestoreFromChangeLevelAndPlayEvent(); }},

    {"CutscenePlay",
     "Starts a cutscene and finishes, so a state that waits for its events must have no \"then\". Skipping raises "
     "onFailure.",
     {"cutscene",
      {"muteAudio", true},
      {"useStartFade", true},
      {"timeStartFade", DEFAULT_FADE},
      {"useEndFade", true},
      {"timeEndFade", DEFAULT_FADE},
      {"useSubtitleBackground", true},
      "onSuccess",
      "onFailure"},
     &PlayCutscene},
    {"CutsceneStop", "Cancels the running cutscene. Never finishes.",
     [](ScriptAction&) { Core::Cinematics->EndCutscene(true); }},
    {"IsSantosCutscenePlaying",
     "Branches on what SetSantosCutscenePlaying set.",
     {"yes", "no"},
     [] { return Core::Cinematics->InSantosCutscene; }},
    {"SetSantosCutscenePlaying",
     "Sets a mark that outlives the level and is not saved.",
     {"isPlaying"},
     [](bool playing) { Core::Cinematics->InSantosCutscene = playing; }},

    {"MapChange",
     "Makes another world map the current one.",
     {"mapId"},
     [](ScriptAction& action, Text map) {
       if (action.WarnIfBlank(map, "mapId")) return;
       Core::NewMapManager->SetCurrentMap(map);
       action.Finish();
     }},
    {"MapRevealSecret",
     "Reveals or hides a secret of the map. Needs a mapId even for the current map.",
     {"mapId", "secretId", {"enableSecret", true}, "useMapIdInsteadOfCurrentMap"},
     [](ScriptAction& action, Text map, Text secret, bool revealed, bool onNamedMap) {
       // The second check is skipped when the first fails, so two blank ids give one warning.
       if (action.WarnIfBlank(map, "mapId") || action.WarnIfBlank(secret, "secretId")) return;
       // The flag decides which map is meant. If mapId names map A while B is current, the secret
       // changes on B unless useMapIdInsteadOfCurrentMap is set.
       Core::NewMapManager->SetSecret(onNamedMap ? map : Core::NewMapManager->GetCurrentMap(), secret, revealed);
       action.Finish();
     }},
};
const ScriptTable kTravelTable(kTravel, kAction, kTravelRows);

// SaveManually and SaveOnlyManually save in the same way; the first tries to set the respawn point
// beforehand.
const ScriptCall kOlderTravelRows[] = {
    {"GetPreviousSceneName",
     "Stores the name of the level before this one.",
     {"storeName"},
     [] { return Core::LevelManager->GetLastSceneName(); }},
    {"SaveManually",
     "Makes an altar the respawn point, and saves.",
     {"levelID", "prieDieuPersistentID"},
     &SaveWithRespawnPoint},
    {"SaveOnlyManually", "Saves.", [] { Core::Persistence->SaveGame(true); }},
    {"InputBlock",
     "Sets or clears a named input blocker.",
     {"inputBlockName", "active"},
     [](Text name, bool active) { Core::Input->SetBlocker(name, active); }},
};
const ScriptTable kOlderTravelTable(kTravel, kOlderAction, kOlderTravelRows);

// Takes the action itself instead of returning a bool, because a blank id needs a third way out.
const ScriptCall kTravelConditionRows[] = {
    {"TeleportIsActive",
     "Branches on whether a destination is unlocked.",
     {"teleportId", "teleportAvailable", "teleportUnavailable"},
     [](ScriptAction& action, Text id, Event available, Event unavailable) {
       // A blank id finishes with neither event, so it does not pass for a locked destination.
       // Unlike the calls above, the action is finished here.
       if (action.WarnIfBlank(id, "teleportId")) return action.Finish();
       action.Finish(Core::SpawnManager->IsTeleportActive(id) ? available : unavailable);
     }},
};
const ScriptTable kTravelConditionTable(kTravel, kCondition, kTravelConditionRows);

}  // namespace
}  // namespace actions
