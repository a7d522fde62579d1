#pragma once
#include "core/GameSystem.h"
#include "engine/sound/Sounds.h"

class FMODAudioCatalog;

// Plays sounds by catalogue key, by event path or under a name.
class FMODAudioManager : public GameSystem {
 public:
  // Once, by event path; one that no loaded bank knows is reported.
  void PlayOneShot(const std::string& path, const glm::vec3& position = glm::vec3(0));
  void PlaySfx(const std::string& id, float delay = 0);  // the same by path, from nowhere; a blank one is silence
  // For the caller to start, stop and release.
  engine::EventInstance CreateEvent(const std::string& key, const glm::vec3& position);
  // One that goes on, by event path; a valid one plays already.
  void PlayEventNoCatalog(engine::EventInstance& instance, const std::string& path, const glm::vec3& position);
  // Once, from the side of the screen where the position lies.
  void EventOneShotPanned(const std::string& eventKey, const glm::vec3& position);
  static float GetPanningValueByPosition(const glm::vec3& position);

  // ---- by the short names of the registered catalogues; the one that was registered first wins
  void RegisterCatalog(FMODAudioCatalog& cat);
  const std::string* FindSfxInCatalogs(const std::string& id) const;  // the event's path, or nothing
  void PlaySfxOnCatalog(const std::string& id);
  void PlayOneShotFromCatalog(const std::string& eventKey, const glm::vec3& position);
  engine::EventInstance CreateCatalogEvent(const std::string& key, const glm::vec3& position = glm::vec3(0));

 private:
  std::vector<engine::Ref<FMODAudioCatalog>> _audioCatalogs;
};
