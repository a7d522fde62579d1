#pragma once
#include "Fighter.h"
#include "core/Core.h"
#include "engine/input/Input.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scene.h"
#include "ui/UIController.h"
#include "ui/extras/ExtrasMenuWidget.h"
#include "ui/menus/title/NewMainMenu.h"

// In the main menu itself or in a level.
inline bool IsFree() {
  return Core::ready && (engine::Scene::FindAny<NewMainMenu>() ? !UIController::instance->extrasMenu->currentlyActive()
                                                               : Fighter::HasControl());
}

// With the keys that leave a page or answer it, and patience for films and fades.
inline bool FindsTheWayOut(bool (*isOut)() = &IsFree) {
  for (int press = 0; press < 60; ++press) {
    for (int frame = 0; frame < 60; ++frame) {
      if (isOut()) return true;
      engine::Frame::Run();
    }
    // The penitences have no way back; a second Return confirms one.
    static constexpr const char* kKeys[] = {"Backspace", "Backspace", "Escape", "Return", "Return", "E"};
    const char* key = kKeys[press % std::size(kKeys)];
    engine::Input::PressKey(key);
    engine::Frame::Run(), engine::Frame::Run();
    engine::Input::ReleaseKey(key);
  }
  return false;
}
