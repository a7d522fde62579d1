#pragma once
#include "core/GameSystem.h"

// The languages of texts and voices.
class LocalizationManager : public GameSystem {};
