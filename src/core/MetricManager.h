#pragma once
#include "core/GameSystem.h"

// The one gate for design events: counts them and decides which are sent.
class MetricManager : public GameSystem {};
