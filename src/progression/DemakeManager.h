#pragma once
#include "core/GameSystem.h"

// Enters and leaves the arcade mode.
class DemakeManager : public GameSystem {};
