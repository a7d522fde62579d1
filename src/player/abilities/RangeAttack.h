#pragma once
#include "entities/Ability.h"

// Throws a blade of light. Others only switch it off and on.
class RangeAttack : public Ability {};
