#pragma once
#include <array>

#include "core/GameSystem.h"
#include "engine/scene/Component.h"

class Level;

// Starts engine::Analytics and reads its remote configuration.
class GameAnalyticsManager : public GameSystem {
 public:
  bool initialized = false;
  bool RetrieveConfig(const std::string& name, const std::string& def) const;  // true if the value is exactly "True"

  void Start() override;
};

// Counts design events such as "PLAYER_DEATH" and passes the enabled ones to engine::Analytics, prefixed with the
// scene's name. It also measures the time spent in each scene.
class MetricManager : public GameSystem {
 public:
  enum DESIGN_EVENTS {
    TIME_IN_SCENE,
    HM_ITEM_USED,
    ITEM_USED,
    ITEM_EQUIPED,
    ITEM_ADQUIRED,
    JOYSTICK,
    NORMAL_BOSS_KILLED,
    EMPOWERED_BOSS_KILLED,
    EXECUTION_SUCCESS,
    PARRY_SUCCESS,
    PARRY_USED,
    PLAYER_DEATH,
    HM_PLAYER_DEATH,
    LORE_BUTTON_PRESSED,
    SECRET_DISCOVERED,
    PRIEDIEU_ACTIVATED,
    GAME_COMPLETED
  };
  static constexpr int kDesignEvents = GAME_COMPLETED + 1;

  int globalCounter = 0;  // how many events were sent
  std::array<int, kDesignEvents> counters{};
  std::string joystickName = "none";  // of the last controller

  void CustomEvent(const std::string& eventId, const std::string& name = "", float amount = -1);  // -1: no amount
  void CustomEventTime(const std::string& eventId, const std::string& name, float amount);
  void HeatmapEvent(const std::string& eventId, const std::string& name, float x, float y);
  void HeatmapEvent(const std::string& eventId, float x, float y);  // skips IsMetricEnabled
  bool IsMetricEnabled(const std::string& eventId);                 // also counts the event
  void RetrieveRemoteConfig();                                      // which events of items are sent
  void MetricsReset();

  void Start() override;
  void Update() override;

 private:
  static constexpr float TIME_IN_SCENE_min = 15;  // seconds; a shorter stay in a scene is not reported

  void OnLevelLoaded(Level*, Level*) { SceneChanged(); }
  void MetricsInitializeDesignEventTable();
  void SceneChanged();

  std::array<bool, kDesignEvents> designEventTable{};  // true for the events that are sent
  float timeInScene = 0;
  std::string trackedScene;
  bool initialized = false;
};

// A trigger that sends an analytics event the first time that the player enters it. Unused so far.
class Informator : public engine::Component {
  COMPONENT(Informator, engine::Component)
 protected:
  void ContactEnter(engine::Collider& other) override;

 private:
  bool disabled = false;
};
