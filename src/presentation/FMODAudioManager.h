#pragma once
#include "core/GameSystem.h"
#include "engine/sound/Sounds.h"

// Plays sounds by catalogue key, by event path or under a name.
class FMODAudioManager : public GameSystem {
 public:
  // Once, by event path; one that no loaded bank knows is reported.
  void PlayOneShot(const std::string& path, const glm::vec3& position = glm::vec3(0));
  // Once, from the side of the screen where the position lies.
  void EventOneShotPanned(const std::string& eventKey, const glm::vec3& position);
  static float GetPanningValueByPosition(const glm::vec3& position);
};
