#pragma once
#include "core/GameSystem.h"

// Shows on demand what the camera does.
class CamerasManager : public GameSystem {};
