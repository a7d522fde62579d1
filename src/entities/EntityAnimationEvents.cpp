/*
 * Takes currentLevel from the level that is current at the start; an OnStart override must call
 * this one to keep that.
 */
#include "entities/EntityAnimationEvents.h"

#include "core/LogicManager.h"
#include "levels/LevelInitializer.h"

DESCRIBE(EntityAnimationEvents, CALLS(Rebound))
DESCRIBE(AttackAnimationsEvents, CALLS(CurrentWeaponRawAttack, CurrentWeaponAttack, WeaponBlowUp))
DESCRIBE(AnimatorEvent, CALLS(LaunchEvent))

void EntityAnimationEvents::OnStart() { currentLevel = Core::Logic->CurrentLevelConfig; }
