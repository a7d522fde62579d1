#pragma once
#include "engine/scene/Component.h"
#include "levels/LevelManager.h"

class Zerizazu;

// Opens the main menu once its level is shown, and closes it when that level is left.
class MainMenuLauncher : public engine::Component {
  COMPONENT(MainMenuLauncher, engine::Component)
  // Authored: where a new game begins, if not where the menu says.
  bool OverwriteInitialScene = false;
  std::string initialSceneName;

 protected:
  void Begin() override;

 private:
  void OnPlayerSpawn(Zerizazu* zerizazu);
  void OnLevelLoaded(Level* oldLevel, Level* newLevel);
  void OnBeforeLevelLoad(Level* oldLevel, Level* newLevel);
};
