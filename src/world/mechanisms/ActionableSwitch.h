#pragma once
#include "world/Actionables.h"

// A switch for the level script on its object, which hears each use through ActionableSwitchUsed.
class ActionableSwitch : public engine::Component, public PlainActionable {
  COMPONENT(ActionableSwitch, engine::Component)
  bool isOn = false;
  engine::Event<ActionableSwitch&> OnSwitchUsed;

  void Use() override { ChangeState(!isOn); }
  void ChangeState(bool turnOn);
};

// Switches a list of objects on at one use and off at the next. Until then they stay as they were authored.
// Unused so far.
class GameobjectActivator : public TwoStateActionable {
  COMPONENT(GameobjectActivator, TwoStateActionable)
  // Authored.
  std::vector<engine::Ref<engine::Object>> target;
  bool gameobjectsActivated = false;

  void Use() override { SetActiveState(!gameobjectsActivated); }
  void SetActiveState(bool b);
  bool IsOpenOrActivated() const override { return gameobjectsActivated; }

 protected:
  void RestoreState(bool triggered) override { SetActiveState(triggered); }
};
