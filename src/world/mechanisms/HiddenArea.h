#pragma once
#include "core/Core.h"
#include "world/Actionables.h"

// Covers a secret until the player walks into its trigger or something uses it. Then all its sprites fade and all its
// colliders go, for good.
class HiddenArea : public TwoStateActionable {
  COMPONENT(HiddenArea, TwoStateActionable)
  // Authored.
  float disappearTime = 1;  // seconds
  std::string disappearSound;

  static inline Core::SimpleEvent OnUse;

  HiddenArea() { persistState = true; }
  void Use() override;
  void PreviouslyUsed();  // fades without sound, metric or event

 protected:
  bool IsTriggered() const override { return triggered; }
  void ContactEnter(engine::Collider& other) override;
  void RestoreState(bool wasFound) override;

 private:
  bool triggered = false;
};

// Fades the sprite on its object out when it is used. Unused so far.
class Fader : public engine::Component, public PlainActionable {
  COMPONENT(Fader, engine::Component)
  float time = 0;  // authored, in seconds
  void Use() override;
};
