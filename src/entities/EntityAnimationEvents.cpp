#include "entities/EntityAnimationEvents.h"

#include "core/LevelInitializer.h"
#include "core/LogicManager.h"

DESCRIBE(EntityAnimationEvents, CALLS(Rebound))
DESCRIBE(AttackAnimationsEvents, CALLS(CurrentWeaponRawAttack, CurrentWeaponAttack, WeaponBlowUp))
DESCRIBE(AnimatorEvent, CALLS(LaunchEvent))

void EntityAnimationEvents::OnStart() { currentLevel = Core::Logic->CurrentLevelConfig; }
