#include "ui/overlays/CinematicBars.h"

#include "core/Log.h"
#include "input/InputManager.h"

DESCRIBE(CinematicBars, CALLS(CinematicMode))

void CinematicBars::CinematicMode(bool active) {
  Log::Trace("Cinematic", std::string("Cinematic mode is ") + (active ? "True" : "False"));
  InCinematicMode = active;
  animator->Set("SHOW", active);
  Core::Input->SetBlocker("CINEMATIC_MODE", active);
}
