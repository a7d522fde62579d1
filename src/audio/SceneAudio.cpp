/*
 * Hands a level's track, reverb and parameters to the shared ambient settings once the level has
 * loaded, and lays the changes of trigger areas over them. An area starts its change when the
 * player enters with a reason for it, and ends it when he leaves or when a consumed spawn point
 * takes that reason away. Loading and restarting share one path, which also renews the areas that
 * are active at that moment.
 */
#include "audio/SceneAudio.h"

#include <algorithm>

#include "audio/FMODAudioManager.h"
#include "core/LogicManager.h"
#include "enemies/spawning/EnemySpawner.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Scene.h"
#include "levels/LevelManager.h"

DESCRIBE(SceneAudio, FIELDS(trackIdentifier, idReverb, air, globalParameters, ambientParameters, StartTime, EndTime)
                         CALLS(RestartSceneAudio))
DESCRIBE(SceneAudioModifer, FIELDS(parameters, changeReverb, idReverb, checkEnemies, SpawnPoints))

void SceneAudio::Wake() { LevelManager::OnLevelLoaded.Add(this, &SceneAudio::OnLevelLoaded); }

void SceneAudio::OnLevelLoaded(Level*, Level* newLevel) {
  if (!Host().Active()) return;
  AmbientMusicSettings& ambient = *Core::Audio->Ambient;
  ambient.SetSceneParams(trackIdentifier, idReverb, globalParameters, newLevel->LevelName);
  ambient.SetAmbientParams(ambientParameters, StartTime, EndTime);
  // The player may have appeared inside an area some frames ago.
  for (SceneAudioModifer* area : engine::Scene::FindAll<SceneAudioModifer>()) area->Renew();
}

void SceneAudio::RestartSceneAudio() {
  if (!Host().Active()) return;
  Core::Audio->Ambient->StopCurrent();
  OnLevelLoaded(nullptr, Core::LevelManager->currentLevel);
}

void SceneAudio::StopMusic() {
  Core::Audio->Ambient->SetSceneParams(air, idReverb, {}, Core::LevelManager->GetCurrentLevelName());
}

void SceneAudioModifer::Wake() {
  Core::Logic->EnemySpawner->OnConsumedSpanwPoint.Add(this, &SceneAudioModifer::OnConsumedSpanwPoint);
}

bool SceneAudioModifer::HasReason() const {
  const EnemySpawner& spawner = *Core::Logic->EnemySpawner;
  switch (checkEnemies) {
    case CheckEnemies::ANY_IN_SCENE:
      return spawner.IsAnySpawnerLeft();
    case CheckEnemies::IN_SPANW_POINTS:
      // An empty list gives false, so an area set to this check without any names never starts.
      return std::ranges::any_of(SpawnPoints, [&](const auto& name) { return !spawner.IsSpawnerConsumed(name); });
    default:
      return true;
  }
}

void SceneAudioModifer::Entered(engine::Collider&) {
  if (!HasReason()) return;
  isActive = true;
  Renew();
}

void SceneAudioModifer::Renew() {
  if (!isActive) return;
  // The host's name is the key under which End stops the change, so it must stay the same in
  // between.
  Core::Audio->Ambient->StartModifierParams(Host().name, changeReverb ? idReverb : "", parameters);
}

void SceneAudioModifer::OnConsumedSpanwPoint() {
  if (!HasReason()) End();
}

void SceneAudioModifer::End() {
  // Leaving and a consumed spawn point can both come here; the exchange lets just the first of
  // them stop the change.
  if (!std::exchange(isActive, false) || !Core::Audio) return;
  Core::Audio->Ambient->StopModifierParams(Host().name);
}
