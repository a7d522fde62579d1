#include "presentation/FMODAudioManager.h"

#include <algorithm>

#include "core/Text.h"
#include "engine/picture/Camera.h"

void FMODAudioManager::PlayOneShot(const std::string& path, const glm::vec3& position) {
  if (!engine::Sounds::PlayOneShot(path, position)) engine::Warn("[FMOD] Event not found: " + path);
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
