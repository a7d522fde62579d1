#pragma once
#include "core/GameSystem.h"

// The skills that the player can unlock.
class SkillManager : public GameSystem {};
