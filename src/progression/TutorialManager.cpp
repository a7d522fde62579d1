#include "progression/TutorialManager.h"

#include "engine/scene/Object.h"

DESCRIBE(Tutorial, FIELDS(id, description, order, startUnlocked, prefab, unlocked))
