/*
 * Passes on the engine's own build list, keeping none itself.
 */
#include "levels/GateManager.h"

#include "engine/content/Scenes.h"

DESCRIBE(GateManager)

const std::vector<std::string>& GateManager::getAllScenesInBuild() { return engine::Scenes::Build(); }
