#pragma once
#include "core/GameSystem.h"

// The way into the arcade mode and back.
class DemakeManager : public GameSystem {};
