/*
 * Gives scripts the controls of Vevida's challenges: opening the portals, running the countdown
 * and putting the player back at the start. The countdown lives in the UI, and showing, starting,
 * stopping and hiding it are separate calls, so a script has to combine them. One call waits for
 * the countdown to run out and finishes then.
 */
#include "actions/Actions.h"
#include "core/EventManager.h"
#include "levels/SpawnManager.h"
#include "ui/UIController.h"
#include "ui/hud/VevidaTimer.h"

namespace actions {
namespace {

const ScriptCall kVevidaRows[] = {
    {"VevidaQuestStart", "Opens the portals.", [] { Core::Events->StartVevidaQuest(); }},
    {"ShowVevidaTimer",
     "Shows the countdown, with a new time if asked.",
     {"SetTargetTime", "TargetTime"},
     [](bool setTime, float seconds) {
       // The new time is set before the countdown is shown, so the old one does not appear first.
       // Without setTime the given seconds are ignored.
       if (setTime) UIController::instance->SetVevidaTimerTargetTime(seconds);
       UIController::instance->ShowVevidaTimer();
     }},
    {"StartVevidaTimer", "Starts the countdown.", [] { UIController::instance->StartVevidaTimer(); }},
    {"StopVevidaTimer", "Stops the countdown.", [] { UIController::instance->StopVevidaTimer(); }},
    {"HideVevidaTimer", "Hides the countdown.", [] { UIController::instance->HideVevidaTimer(); }},
    {"WaitForVevidaTimerToRunOut", "Finishes when the countdown runs out.",
     [](ScriptAction& action) { action.ListenOnce(VevidaTimer::OnTimerRunOut, [&] { action.Finish(); }); }},
    {"GetVevidaClosedPortals",
     "Stores how many portals are closed.",
     {"output"},
     [] { return int(Core::Events->GetVevidaClosedPortals().size()); }},
    {"RespawnVevida",
     "Puts the player back at the challenge's start; a null colour is black.",
     {{"UseFade", true}, {"FadeColor", "#ffffff", "#000000"}},
     [](bool fade, engine::Colour colour) { Core::SpawnManager->RespawnVevidaSameLevel(fade, colour); }},
};
const ScriptTable kVevidaTable("Vevida's challenges", kAction, kVevidaRows);

}  // namespace
}  // namespace actions
