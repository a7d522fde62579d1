#include "levels/PreloadReferenceHolder.h"

#include "levels/LevelManager.h"

DESCRIBE(PreloadReferenceAsset, FIELDS(enemyTemplates, spritesheets))
DESCRIBE(PreloadReferenceHolder, FIELDS(preloadAsset))

void PreloadReferenceHolder::Wake() { LevelManager::OnLevelLoaded.Add(this, &PreloadReferenceHolder::KeepLoaded); }

// Templates are never released, but a texture is when a whole level has not used it.
void PreloadReferenceHolder::KeepLoaded(Level*, Level*) {
  if (!preloadAsset) return;
  for (engine::Texture* sheet : preloadAsset->spritesheets)
    if (sheet) sheet->Use();
}
