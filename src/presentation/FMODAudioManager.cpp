#include "presentation/FMODAudioManager.h"

#include <algorithm>

#include "core/Core.h"
#include "core/Log.h"
#include "core/Text.h"
#include "engine/picture/Camera.h"

void FMODAudioManager::PlayOneShot(const std::string& path, const glm::vec3& position) {
  if (!engine::Sounds::PlayOneShot(path, position)) engine::Warn("[FMOD] Event not found: " + path);
}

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
  if (instance) return;
  instance = CreateEvent(path, position);
  instance.start();
}

void FMODAudioManager::EventOneShotPanned(const std::string& eventKey, const glm::vec3& position) {
  if (IsBlank(eventKey)) return;
  engine::EventInstance sound = engine::Sounds::Create(eventKey);
  sound.SetParameter("Panning", GetPanningValueByPosition(position));
  sound.start();
  sound.release();
}

// 0 at the left edge of the screen, 1 at the right one.
float FMODAudioManager::GetPanningValueByPosition(const glm::vec3& position) {
  const engine::Camera* camera = engine::Camera::Main();
  return camera ? std::clamp(camera->ToView(position).x, 0.f, 1.f) : 0.5f;
}
