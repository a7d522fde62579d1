#include "player/states/Parrying.h"

#include "input/InputManager.h"
#include "player/PlatformCharacterInput.h"

DESCRIBE(ParrySuccessBehaviour)
DESCRIBE(ParryRepostBehaviour)
DESCRIBE(GuardToIdleBehaviour)

// It reads the button itself, since the parry blocks the player's input.
void ParrySuccessBehaviour::Update(float) {
  _zerizazu->Status.Invulnerable = true;
  if (_zerizazu->PlatformCharacterInput->Player().WentDown(InputActions::Attack)) _animator->Play("ParryRiposte");
}
