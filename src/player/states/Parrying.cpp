#include "player/states/Parrying.h"

#include "input/InputManager.h"
#include "player/PlatformCharacterInput.h"

DESCRIBE(ParrySuccessBehaviour)
DESCRIBE(ParryRepostBehaviour)
DESCRIBE(GuardToIdleBehaviour)

// Reads the button from InputPlayer, since PlatformCharacterInput reports nothing while the parry blocks it.
void ParrySuccessBehaviour::Update(float) {
  _zerizazu->Parry->Protect(true);
  if (_zerizazu->PlatformCharacterInput->Player().WentDown(InputActions::Attack)) _animator->Play("ParryRiposte");
}
