#include "player/states/Parrying.h"

DESCRIBE(ParrySuccessBehaviour)
DESCRIBE(ParryRepostBehaviour)
DESCRIBE(GuardToIdleBehaviour)
