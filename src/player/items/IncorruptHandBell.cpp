/*
 * Every three seconds picks the nearest breakable wall and, if it is within reach, rings a sound
 * and lights the screen glow. OnApplyEffect collects the walls of the scene, OnUpdate turns the
 * distance to the closest one into a level, and Ring plays the result. The list is filled on
 * applying only: it shrinks as walls break or hidden areas are used, and a level change empties
 * it.
 */
#include <algorithm>

#include "audio/FMODAudioManager.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Time.h"
#include "inventory/ObjectEffect.h"
#include "levels/LevelManager.h"
#include "player/Zerizazu.h"
#include "ui/UIManager.h"
#include "ui/overlays/GlowWidget.h"
#include "world/breakables/BreakableWall.h"
#include "world/mechanisms/HiddenArea.h"

// The glow of the hand bell at one degree of nearness.
struct IncorruptHandConfig {
  RECORD(IncorruptHandConfig)
  float haloTransparency = 0;  // its alpha
  float haloDuration = 0;      // seconds for each way
};
DESCRIBE(IncorruptHandConfig, FIELDS(haloTransparency, haloDuration))

// Rings and lets the screen glow near a wall that can be broken; the nearer, the more.
class IncorruptHandBell : public ObjectEffect {
  COMPONENT(IncorruptHandBell, ObjectEffect)
  // Authored.
  std::string audioId;
  float interactionDistance = 0;                            // units
  std::vector<IncorruptHandConfig> intensityConfiguration;  // for the levels 1 to 5, the farthest first

 protected:
  void OnAwake() override {
    HiddenArea::OnUse.Add(this, &Self::OnUse);
    LevelManager::OnBeforeLevelLoad.Add(this, &Self::OnBeforeLevelLoad);
  }

  bool OnApplyEffect() override {
    if (!instance) instance = Core::Audio->CreateEvent(audioId, glm::vec3(0));
    const std::vector<BreakableWall*> walls = engine::Scene::FindAll<BreakableWall>();
    secrets.assign(walls.begin(), walls.end());
    // A full lapse makes the next update search at once.
    UpdateLapse = UPDATE_RATE;
    return true;
  }

  void OnUpdate() override {
    // Counts only while walls are listed. After a level load the first search therefore sets the
    // intensity but stays silent, and the ring comes with the next one.
    if (!secrets.empty()) InitialWarningDelayCounter += engine::Time::delta;
    UpdateLapse += engine::Time::delta;
    if (UpdateLapse <= UPDATE_RATE) return;
    UpdateLapse = 0;
    UpdateClosestTarget();
    if (!SecretsInRange()) return;
    UpdateIntensity();
    if (InitialWarningDelayCounter >= InitialWarningDelay && !Player()->Status.Dead) Ring();
  }

  // The instance is kept, so the next application reuses it; OnDispose releases it.
  void OnRemoveEffect() override { instance.stop(engine::STOP_MODE::ALLOWFADEOUT); }
  void OnDispose() override { instance.release(); }

 private:
  static constexpr float UPDATE_RATE = 3, InitialWarningDelay = 3;  // seconds
  static constexpr float INTENSITY_LEVELS = 5;
  static constexpr const char* AUDIO_INTENSITY_PARAM = "Distance";

  static float DistanceTo(const BreakableWall* wall) {
    return glm::distance(glm::vec2(wall->Position()), glm::vec2(Player()->Position()));
  }
  // A distance of zero is ruled out here, before UpdateIntensity divides by it.
  bool SecretsInRange() const {
    return closestTarget && interactionDistance > 0 && DistanceTo(closestTarget) <= interactionDistance;
  }

  void OnUse() {
    // The event names no wall, so the closest one is dropped, even if it still stands.
    std::erase_if(secrets, [this](const BreakableWall* wall) { return wall == closestTarget; });
    closestTarget = nullptr;
  }

  void OnBeforeLevelLoad(Level*, Level*) {
    InitialWarningDelayCounter = 0;
    secrets.clear();
  }

  void UpdateClosestTarget() {
    // Goes first, so that DistanceTo gets existing walls only.
    std::erase_if(secrets, [](const BreakableWall* wall) { return !wall || wall->Destroyed(); });
    closestTarget = secrets.empty() ? nullptr : std::ranges::min(secrets, {}, DistanceTo).Get();
  }

  void UpdateIntensity() {
    // With a reach of 10 units, a wall at 5 gives ceil(5 - 2.5) = 3 and one at 1 gives ceil(4.5) =
    // 5. At exactly 10 the level is 0, and the halo keeps its last values.
    const float level =
        std::ceil(INTENSITY_LEVELS - DistanceTo(closestTarget) / interactionDistance * INTENSITY_LEVELS);
    instance.SetParameter(AUDIO_INTENSITY_PARAM, level);
    if (level >= 1 && !intensityConfiguration.empty())
      _halo = intensityConfiguration[std::min(size_t(level), intensityConfiguration.size()) - 1];
  }

  void Ring() {
    instance.stop(engine::STOP_MODE::ALLOWFADEOUT);
    instance.start();
    Core::UI->Glow->color = engine::Colour(1, 1, 1, _halo.haloTransparency);
    Core::UI->Glow->Show(_halo.haloDuration, 1);
  }

  std::vector<engine::Ref<BreakableWall>> secrets;
  engine::Ref<BreakableWall> closestTarget;
  engine::EventInstance instance;
  IncorruptHandConfig _halo;
  float UpdateLapse = 0, InitialWarningDelayCounter = 0;  // seconds since the last search, and in this level
};

DESCRIBE(IncorruptHandBell, FIELDS(audioId, interactionDistance, intensityConfiguration))
