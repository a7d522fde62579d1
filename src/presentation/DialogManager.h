#pragma once
#include "core/GameSystem.h"

// Conversations.
class DialogManager : public GameSystem {};
