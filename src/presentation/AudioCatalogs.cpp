/*
 * Gathers, when a level begins, the catalogues of sound names that its enemies need and registers
 * them with the audio manager. The loader first extends its authored list from the spawn points
 * and then hands over the whole list in order. Authored catalogues therefore go in before the
 * added ones.
 */
#include "presentation/AudioCatalogs.h"

#include <algorithm>
#include <set>

#include "core/Core.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemySpawner.h"
#include "presentation/FMODAudioManager.h"

DESCRIBE(FMODAudioCatalog, FIELDS(OwnerTypeName, SoundEffects, AssociatedCatalog))
DESCRIBE(AudioLoader, FIELDS(AudioCatalogs))

const std::string* FMODAudioCatalog::GetSfx(const std::string& id) const {
  const auto found = SoundEffects.find(id);
  return found == SoundEffects.end() ? nullptr : &found->second;
}

bool AudioLoader::Names(const FMODAudioCatalog* catalog) const {
  return std::ranges::find(AudioCatalogs, catalog, &engine::Ref<FMODAudioCatalog>::Get) != AudioCatalogs.end();
}

// Of each kind of enemy that the level will make, the first catalogue that isn't named yet.
void AudioLoader::AddCatalogItems() {
  // A set, so that ten spawn points with one class of enemy ask for it once.
  std::set<std::string> enemies;
  for (const EnemySpawnPoint* point : engine::Scene::FindAll<EnemySpawnPoint>())
    if (const auto* enemy = point->selectedEnemy ? point->selectedEnemy->GetBelow<Enemy>(engine::Search::All) : nullptr)
      enemies.insert(enemy->Class().name);
  const auto& known = Core::Audio->EnemiesAudioCatalogs;
  for (const std::string& enemy : enemies) {
    const auto found = std::ranges::find_if(
        known, [&](const auto& catalog) { return catalog->OwnerTypeName == enemy && !Names(catalog); });
    if (found == known.end()) continue;
    AudioCatalogs.push_back(*found);
    FMODAudioCatalog* associated = (*found)->AssociatedCatalog;
    // One step only is followed: what the associated catalogue is itself associated with isn't
    // added here.
    if (associated && !Names(associated)) AudioCatalogs.emplace_back(associated);
  }
}

void AudioLoader::Begin() {
  AddCatalogItems();
  for (const auto& catalog : AudioCatalogs)
    if (catalog) Core::Audio->RegisterCatalog(*catalog);
}
