/*
 * Plays sounds along two routes: straight by event path, or by a short name that is looked up in
 * the registered catalogues and gives the path. The second route ends in the same engine calls as
 * the first. The two differ in how they treat a name that isn't found, as some calls report it and
 * others stay silent. Methods that return an instance leave its life to the caller.
 */
#include "presentation/FMODAudioManager.h"

#include <algorithm>

#include "core/Core.h"
#include "core/Log.h"
#include "core/Text.h"
#include "engine/picture/Camera.h"
#include "presentation/AudioCatalogs.h"

void FMODAudioManager::PlayOneShot(const std::string& path, const glm::vec3& position) {
  if (!engine::Sounds::PlayOneShot(path, position)) engine::Warn("[FMOD] Event not found: " + path);
}

// Takes the path by value: the sequence outlives the call that started it, and a reference could
// dangle during the wait.
static engine::Sequence PlayLater(std::string path, float delay) {
  co_await engine::Seconds(delay);
  engine::Sounds::PlayOneShot(path);
}

void FMODAudioManager::PlaySfx(const std::string& id, float delay) {
  if (IsBlank(id)) return;
  if (delay > 0)
    Core::Instance()->Start(PlayLater(id, delay));
  else
    engine::Sounds::PlayOneShot(id);
}

engine::EventInstance FMODAudioManager::CreateEvent(const std::string& key, const glm::vec3& position) {
  engine::EventInstance sound = engine::Sounds::Create(key);
  if (!sound) Log::Error("Audio", "Imposible to create audio instance. ID: " + key);
  sound.SetPlace(position);
  return sound;
}

void FMODAudioManager::PlayEventNoCatalog(engine::EventInstance& instance, const std::string& path,
                                          const glm::vec3& position) {
  // The position is ignored as well in this case, so repeated calls don't move a sound that
  // exists.
  if (instance) return;
  instance = CreateEvent(path, position);
  instance.start();
}

void FMODAudioManager::EventOneShotPanned(const std::string& eventKey, const glm::vec3& position) {
  if (IsBlank(eventKey)) return;
  engine::EventInstance sound = engine::Sounds::Create(eventKey);
  sound.SetParameter("Panning", GetPanningValueByPosition(position));
  sound.start();
  // Releasing right after the start lets the sound play to its end and be freed then; without it
  // each call would leave an instance behind.
  sound.release();
}

// 0 at the left edge of the screen, 1 at the right one.
float FMODAudioManager::GetPanningValueByPosition(const glm::vec3& position) {
  const engine::Camera* camera = engine::Camera::Main();
  // Places beside the screen count as its nearest edge: a view x of 1.7 gives 1, one of -0.3 gives
  // 0. Without a main camera the sound sits in the middle.
  return camera ? std::clamp(camera->ToView(position).x, 0.f, 1.f) : 0.5f;
}

// ---- by short names

void FMODAudioManager::RegisterCatalog(FMODAudioCatalog& cat) {
  // Compared by address, so a catalogue that several loaders name keeps its first place in the
  // search order.
  if (std::ranges::find(_audioCatalogs, &cat, &engine::Ref<FMODAudioCatalog>::Get) == _audioCatalogs.end())
    _audioCatalogs.emplace_back(&cat);
}

const std::string* FMODAudioManager::FindSfxInCatalogs(const std::string& id) const {
  for (const auto& catalog : _audioCatalogs)
    if (const std::string* path = catalog->GetSfx(id)) return path;
  return nullptr;
}

void FMODAudioManager::PlaySfxOnCatalog(const std::string& id) {
  if (id.empty()) return;
  if (const std::string* path = FindSfxInCatalogs(id))
    engine::Sounds::PlayOneShot(*path);
  else
    engine::Error("SFX " + id + " not defined in any AudioCatalog!");
}

void FMODAudioManager::PlayOneShotFromCatalog(const std::string& eventKey, const glm::vec3& position) {
  // An unknown name is silent here, while PlaySfxOnCatalog reports it.
  if (const std::string* path = FindSfxInCatalogs(eventKey)) EventOneShotPanned(*path, position);
}

engine::EventInstance FMODAudioManager::CreateCatalogEvent(const std::string& key, const glm::vec3& position) {
  const std::string* path = FindSfxInCatalogs(key);
  // An unknown name gives an empty instance without a message, so the caller has to test what it
  // gets.
  engine::EventInstance made = path ? engine::Sounds::Create(*path) : engine::EventInstance();
  made.SetPlace(position);
  return made;
}
