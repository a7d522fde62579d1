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

void AudioLoader::Add(FMODAudioCatalog* catalog) {
  if (catalog && std::ranges::find(AudioCatalogs, catalog, &engine::Ref<FMODAudioCatalog>::Get) == AudioCatalogs.end())
    AudioCatalogs.emplace_back(catalog);
}

void AudioLoader::AddCatalogItems() {
  std::set<std::string> enemies;
  for (const EnemySpawnPoint* point : engine::Scene::FindAll<EnemySpawnPoint>())
    if (const auto* enemy = point->selectedEnemy ? point->selectedEnemy->GetBelow<Enemy>(engine::Search::All) : nullptr)
      enemies.insert(enemy->Class().name);
  for (FMODAudioCatalog* catalog : engine::Assets::All<FMODAudioCatalog>("FMODCatalogs/Enemies"))
    if (enemies.contains(catalog->OwnerTypeName)) {
      Add(catalog);
      Add(catalog->AssociatedCatalog);
    }
}

void AudioLoader::Begin() {
  AddCatalogItems();
  for (const auto& catalog : AudioCatalogs)
    if (catalog) Core::Audio->RegisterCatalog(*catalog);
}
