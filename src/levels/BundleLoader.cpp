/*
 * Judges by the name's ending alone, so "D07Z01S04_MAIN" counts as main.
 */
#include "levels/BundleLoader.h"

#include "engine/scene/Scene.h"

DESCRIBE(BundleLoader, CALLS(IsMainScene))

bool BundleLoader::IsMainScene() const { return engine::Scene::Active().name.ends_with("MAIN"); }
