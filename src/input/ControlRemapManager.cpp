#include "input/ControlRemapManager.h"

void ControlRemapManager::SetListeningForInput(bool listening) {
  if (_listeningForInput && !listening) timeSinceStoppingListening = ListeningCooldown;
  _listeningForInput = listening;
}

void ControlRemapManager::Update() {
  if (!_listeningForInput && timeSinceStoppingListening > 0) --timeSinceStoppingListening;
}
