#pragma once
#include "engine/scene/Component.h"

class Level;

// Shows and hides some objects together with the in-game display, or with the console's debug display.
class HideUIOnCommand : public engine::Component {
  COMPONENT(HideUIOnCommand, engine::Component)
  // Authored.
  bool debugUI = false;  // follow UIManager's ConsoleShowDebugUI
  std::vector<engine::Ref<engine::Object>> controls;

 protected:
  void Begin() override;
  void Tick() override;

 private:
  void OnLevelLoaded(Level*, Level*) { Apply(); }
  void Apply();
  bool lastValue = true;
};
