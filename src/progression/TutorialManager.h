#pragma once
#include "core/GameSystem.h"

// Which tutorials were shown.
class TutorialManager : public GameSystem {};
