/*
 * Switches a scripted scene's mode on or off in one call: the animator flag, the in-game display
 * and the input blocker all follow the same argument.
 */
#include "ui/overlays/CinematicBars.h"

#include "core/Log.h"
#include "input/InputManager.h"
#include "ui/UIManager.h"
#include "ui/hud/GameplayWidget.h"

DESCRIBE(CinematicBars, CALLS(CinematicMode))

void CinematicBars::CinematicMode(bool active) {
  Log::Trace("Cinematic", std::string("Cinematic mode is ") + (active ? "True" : "False"));
  InCinematicMode = active;
  animator->Set("SHOW", active);
  Core::UI->GameplayUI->Host().SetActive(!active);
  Core::Input->SetBlocker("CINEMATIC_MODE", active);
}
