#pragma once
#include "core/GameSystem.h"

// Writes exceptions that nobody caught to the log.
class ExceptionHandler : public GameSystem {};
