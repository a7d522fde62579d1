#pragma once
#include "core/Ability.h"

// Walks the player to a place for a door, an altar or a cutscene: what others ask of it.
class DrivePlayer : public Ability {};
