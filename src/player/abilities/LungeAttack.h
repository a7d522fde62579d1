#pragma once
#include "core/Ability.h"

// A thrust out of the dash: what others ask of it.
class LungeAttack : public Ability {};
