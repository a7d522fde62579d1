/*
 * Sends design events to engine::Analytics under names built from the active scene, and decides
 * which of them may go out. Apart from the plain heatmap overload, an event passes through
 * IsMetricEnabled, which counts it and looks it up in designEventTable. Start fills that table
 * from a fixed list and then from remote values. Update adds up the time in the current scene and
 * hands it over when the scene changes. GameAnalyticsManager has to start first, since remote
 * values read as off before that.
 */
#include "analytics/MetricManager.h"

#include <optional>

#include "core/Core.h"
#include "core/util/Text.h"
#include "engine/analytics/Analytics.h"
#include "engine/base/Log.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Time.h"
#include "levels/LevelManager.h"

using engine::Analytics;

static const std::string& ActiveScene() { return engine::Scene::Active().name; }

// ---- GameAnalyticsManager

void GameAnalyticsManager::Start() {
  engine::Note("Starting the analytics");
  Analytics::Start();
  initialized = true;
  engine::Note("The analytics have started");
}

bool GameAnalyticsManager::RetrieveConfig(const std::string& name, const std::string& def) const {
  // This wins over def: even a value whose default is "True" is off until Start has run.
  if (!initialized) return engine::Note("The analytics have not started, so " + name + " is off"), false;
  const std::string value = Analytics::Remote(name, def);
  engine::Note("Remote value " + name + ": " + value);
  return value == "True";
}

// ---- MetricManager

void MetricManager::Start() {
  LevelManager::OnLevelLoaded.Add(this, &MetricManager::OnLevelLoaded);
  MetricsInitializeDesignEventTable();
  // Without remote values the three item events stay off, because the table begins all false and
  // their defaults are applied only in RetrieveRemoteConfig.
  if (Analytics::HasRemoteValues()) RetrieveRemoteConfig();
  initialized = true;
}

void MetricManager::MetricsInitializeDesignEventTable() {
  for (const DESIGN_EVENTS sent :
       {JOYSTICK, NORMAL_BOSS_KILLED, EMPOWERED_BOSS_KILLED, EXECUTION_SUCCESS, PLAYER_DEATH, GAME_COMPLETED})
    designEventTable[sent] = true;
}

void MetricManager::RetrieveRemoteConfig() {
  designEventTable[ITEM_USED] = Core::GAManager->RetrieveConfig("ITEM_USED", "False");
  designEventTable[ITEM_EQUIPED] = Core::GAManager->RetrieveConfig("ITEM_EQUIPED", "False");
  designEventTable[ITEM_ADQUIRED] = Core::GAManager->RetrieveConfig("ITEM_ADQUIRED", "True");
}

bool MetricManager::IsMetricEnabled(const std::string& eventId) {
  if (!initialized) return false;
  DESIGN_EVENTS kind;
  if (!engine::EnumFrom(eventId, kind))
    return engine::Report(engine::Severity::Exception, "There is no design event " + eventId), false;
  // Counted before the table is consulted, so disabled events show up in counters too. Call this
  // once for each event, not as a mere query.
  ++counters[kind];
  return designEventTable[kind];
}

void MetricManager::MetricsReset() {
  globalCounter = 0;
  counters.fill(0);
}

void MetricManager::CustomEvent(const std::string& eventId, const std::string& name, float amount) {
  if (eventId == engine::NameOf(JOYSTICK)) joystickName = name;
  // While the analytics are not running, the first test ends the method, so the event is not
  // counted either.
  if (!Core::GAManager->initialized || !IsMetricEnabled(eventId)) return;
  const std::string event = ActiveScene() + ":" + eventId + (IsBlank(name) ? "" : ":" + name);
  // An amount of -1 or less is left out, while 0 and -0.5 are sent.
  Analytics::Design(event, amount > -1 ? std::optional(amount) : std::nullopt);
}

void MetricManager::CustomEventTime(const std::string& eventId, const std::string& name, float amount) {
  if (!IsMetricEnabled(eventId) || amount <= TIME_IN_SCENE_min) return;
  Analytics::Design((IsBlank(name) ? ActiveScene() : name) + ":" + eventId, amount);
}

void MetricManager::HeatmapEvent(const std::string& eventId, const std::string& name, float x, float y) {
  if (IsMetricEnabled(eventId))
    Analytics::Design(ActiveScene() + ":" + eventId + ":" + name + Formatted(":%.7g:%.7g", x, y));
}

void MetricManager::HeatmapEvent(const std::string& eventId, float x, float y) { Analytics::Heatmap(eventId, x, y); }

// ---- the time in a scene

void MetricManager::Update() {
  timeInScene += engine::Time::delta;
  if (trackedScene != ActiveScene()) SceneChanged();
  globalCounter = 0;
  // Summed afresh in each frame, so a kind that is enabled late brings its earlier count with it.
  for (int kind = 0; kind < kDesignEvents; ++kind)
    if (designEventTable[kind]) globalCounter += counters[kind];
}

void MetricManager::SceneChanged() {
  const std::string& scene = ActiveScene();
  if (trackedScene.empty()) trackedScene = scene;
  // "GenericElements" does not end a stay: 20 s in scene A, 3 s there and then scene B make 23 s
  // for A.
  if (scene == trackedScene || scene == "GenericElements") return;
  // Must come before the two assignments below, which overwrite the old scene and its time.
  CustomEventTime("TIME_IN_SCENE", trackedScene, timeInScene);
  timeInScene = 0;
  trackedScene = scene;
}

// ---- Informator

DESCRIBE(Informator)

void Informator::ContactEnter(engine::Collider& other) {
  // Contacts with other tags leave the trigger armed; it is used up only once an event has been
  // submitted.
  if (disabled || other.Host().tag != "Zerizazu") return;
  Analytics::Custom("TRIGGER_ENTER", {{"SCENE", ActiveScene()}, {"SPAWN_POINT", Host().name}});
  disabled = true;
  engine::Note("Submitted " + Host().name);
}
