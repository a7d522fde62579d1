#pragma once
#include "core/GameSystem.h"

// Keys and buttons as the player has set them.
class ControlRemapManager : public GameSystem {
 public:
  // While the player presses the key for an action, and for a moment after, a press says nothing about the device that
  // he plays with.
  bool listeningForInput() const { return _listeningForInput; }
  void SetListeningForInput(bool listening);
  bool ListeningForInputDone() const { return !_listeningForInput && timeSinceStoppingListening == 0; }

  void Update() override;

 private:
  static constexpr int ListeningCooldown = 30;  // frames
  bool _listeningForInput = false;
  int timeSinceStoppingListening = 0;  // frames left
};
