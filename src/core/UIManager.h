#pragma once
#include "core/GameSystem.h"

// Reaches the widgets that are always there, and gives every enemy its health bar.
class UIManager : public GameSystem {};
