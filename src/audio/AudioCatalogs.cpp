/*
 * Turns authored lists of sounds into lookups by short key, and chooses the catalogues that a
 * level needs. Initialize builds the indexes, and the getters search only those, so it has to run
 * before a lookup and again after the lists change. When a level begins, AudioLoader collects the
 * enemy classes of its spawn points, adds the catalogues owned by those classes to the authored
 * ones, and registers the whole list with Core::Audio.
 */
#include "audio/AudioCatalogs.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "audio/FMODAudioManager.h"
#include "core/Core.h"
#include "enemies/framework/Enemy.h"
#include "enemies/spawning/EnemySpawner.h"
#include "engine/sound/SoundFile.h"

DESCRIBE(FMODAudioCatalog, FIELDS(OwnerTypeName, SoundEffects, AssociatedCatalog))
DESCRIBE(AudioLoader, FIELDS(AudioCatalogs))
DESCRIBE(AudioCatalog::IndexedClip, FIELDS(Clip, Id))
DESCRIBE(AudioCatalog::IndexedClipList, FIELDS(Clips, Id, InmediateCC))
DESCRIBE(AudioCatalog::PlaylistDef, FIELDS(Id, Index, Songs))
DESCRIBE(AudioCatalog, FIELDS(SoundEffects, Songs, Playlists))

template <class Record>
static engine::ByName<Record> IndexOf(const std::vector<Record>& records) {
  engine::ByName<Record> index;
  for (const Record& record : records) index.emplace(record.Id, record);
  return index;
}

template <class Record>
static const Record* FindIn(const engine::ByName<Record>& index, std::string_view id) {
  // Gives null for an unknown id. The pointer leads into the index, so it must not be kept across
  // another Initialize, which replaces the index.
  const auto found = index.find(id);
  return found == index.end() ? nullptr : &found->second;
}

// ---- FMODAudioCatalog

void Read(IndexedEvents& value, const engine::Reader& from) {
  // Returns before the clear, so a value of the wrong shape leaves the earlier clips untouched.
  if (!from.json().is_object()) return from.Expected("{\"name\": \"event:/...\"}");
  value.clips.clear();
  for (const auto& [id, path] : from.json().items())
    if (path.is_string())
      value.clips.push_back({path.get<std::string>(), id});
    else
      from.At(id, path).Expected("the path of an event");
}

void Write(const IndexedEvents& value, engine::Json& to) {
  to = engine::Json::object();
  for (const FMODIndexedClip& clip : value.clips) to.emplace(clip.Id, clip.FMODKey);
}

void FMODAudioCatalog::Initialize() { _sfxDictionary = IndexOf(SoundEffects.clips); }
const FMODIndexedClip* FMODAudioCatalog::GetSfx(std::string_view id) const { return FindIn(_sfxDictionary, id); }

void FMODAudioCatalog::FixSoundBankOwner() {
  // Taking the class name also empties Owner, which turns the colour in the tools back to white.
  // Without an Owner the stored name is kept.
  if (Owner) OwnerTypeName = std::exchange(Owner, nullptr)->Class().name;
}

engine::Colour FMODAudioCatalog::GetOwnerGUIColor() const {
  return HasOwner() ? engine::Colour(1, 0, 0, 1) : engine::Colour::White();
}

// ---- AudioLoader

// In Begin and not in Wake: a level may wake while another one is played, whose spawn points would be found, too.
void AudioLoader::Begin() {
  // Has to come first, because RegisterCatalogs walks the list that this extends.
  AddCatalogItems();
  RegisterCatalogs();
}

bool AudioLoader::Names(const FMODAudioCatalog* catalog) const {
  return std::ranges::find(AudioCatalogs, catalog, &engine::Ref<FMODAudioCatalog>::Get) != AudioCatalogs.end();
}

std::vector<const engine::ClassInfo*> AudioLoader::GetLevelEnemyTypes() {
  std::vector<const engine::ClassInfo*> types;
  for (const EnemySpawnPoint* point : engine::Scene::FindAll<EnemySpawnPoint>()) {
    const Enemy* enemy = point->selectedEnemy ? point->selectedEnemy->GetBelow<Enemy>(engine::Search::All) : nullptr;
    // Classes are compared by the address of their ClassInfo, so ten spawn points of one enemy
    // give one entry. Points without an enemy add nothing.
    if (enemy && std::ranges::find(types, &enemy->Class()) == types.end()) types.push_back(&enemy->Class());
  }
  return types;
}

void AudioLoader::AddCatalogItems() {
  const auto& known = Core::Audio->EnemiesAudioCatalogs;
  for (const engine::ClassInfo* type : GetLevelEnemyTypes()) {
    // Takes at most one catalogue for each class, and passes over those that the level already
    // lists, so that none is added twice.
    const auto found = std::ranges::find_if(
        known, [&](const auto& catalog) { return catalog->OwnerType() == type && !Names(catalog); });
    if (found == known.end()) continue;
    // This refers to the asset and not to the element of the vector, so it stays valid when the
    // push_back below moves the elements.
    const FMODAudioCatalog& catalog = *AudioCatalogs.emplace_back(*found);
    // Goes one step only: the associate of an associated catalogue is not added here.
    if (catalog.HasAssociatedCatalog() && !Names(catalog.AssociatedCatalog))
      AudioCatalogs.push_back(catalog.AssociatedCatalog);
  }
}

void AudioLoader::RegisterCatalogs() {
  for (const auto& catalog : AudioCatalogs)
    if (catalog) Core::Audio->RegisterCatalog(*catalog);
}

// ---- AudioCatalog

void AudioCatalog::Initialize() {
  // The three indexes are separate, so a song and a sound effect may share an Id.
  playlistDictionary = IndexOf(Playlists);
  sfxDictionary = IndexOf(SoundEffects);
  songsDictionary = IndexOf(Songs);
}

const AudioCatalog::IndexedClipList* AudioCatalog::GetSfx(const std::string& Id) const {
  return FindIn(sfxDictionary, Id);
}
const AudioCatalog::IndexedClip* AudioCatalog::GetSong(const std::string& Id) const {
  return FindIn(songsDictionary, Id);
}
const AudioCatalog::PlaylistDef* AudioCatalog::GetPlaylist(const std::string& Id) const {
  return FindIn(playlistDictionary, Id);
}
