#pragma once
#include "world/interactables/Interactable.h"

// Base of the doors and portals that lead to another level: the steps from their use until the screen is black.
class LevelExit : public Interactable {
  COMPONENT(LevelExit, Interactable)

 protected:
  void HoldPlayer(const char* blocker);  // blocks his input, and hides his shadow
  void EnableHurtBox(bool enable);       // the player's
  void FadeOut(float seconds, float delay);
  static void LiftFade();            // for a player who stays in this level after all
  virtual void OnScreenBlack() = 0;  // FadeOut is over
  void ObjectDisable() override;     // OnScreenBlack is not called any more

 private:
  void OnFadeShowEnd();
};
