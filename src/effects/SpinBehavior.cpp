/*
 * Adds angularSpeed times the frame's seconds, so frame rate doesn't matter.
 */
#include "effects/SpinBehavior.h"

#include "engine/scene/Time.h"

DESCRIBE(SpinBehavior, FIELDS(angularSpeed))

void SpinBehavior::Tick() { Host().SetLocalTurn(Host().LocalTurn() + angularSpeed * engine::Time::delta); }
