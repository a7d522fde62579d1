#pragma once
#include "audio/AmbientMusicSettings.h"
#include "levels/TriggerZone.h"

namespace engine {
class Collider;
}
class Level;

// Names a level's track, reverb and their parameters. It stands in the level's _AUDIO scene.
class SceneAudio : public engine::Component {
  COMPONENT(SceneAudio, engine::Component)
  // Authored.
  std::string trackIdentifier;  // "event:/Background Layer/Monastery"
  std::string idReverb;         // "snapshot:/Rooms/Nave"
  std::string air;              // the event that goes on when the music stops for a fight
  std::vector<AudioParam> globalParameters;
  std::vector<AudioParamInitialized> ambientParameters;  // come and go by themselves
  float StartTime = 10, EndTime = 300;                   // seconds into their cycle

  void RestartSceneAudio();
  void StopMusic();  // leaves the air and the reverb, until RestartSceneAudio

 protected:
  void Wake() override;

 private:
  void OnLevelLoaded(Level* oldLevel, Level* newLevel);
};

// Changes the level's music while the player is inside its trigger, optionally only while the enemies of some spawn
// points are alive.
class SceneAudioModifer : public TriggerZone {
  COMPONENT(SceneAudioModifer, TriggerZone)
  enum class CheckEnemies { DONT_CHECK, ANY_IN_SCENE, IN_SPANW_POINTS };

  // Authored.
  std::vector<AudioParamInitialized> parameters;
  bool changeReverb = false;
  std::string idReverb;
  CheckEnemies checkEnemies = CheckEnemies::DONT_CHECK;
  std::vector<std::string> SpawnPoints;  // their objects' names

  void Renew();  // sets its music again, if the player is inside

 protected:
  void Wake() override;
  void Entered(engine::Collider&) override;
  void Left(engine::Collider*) override { End(); }

 private:
  bool HasReason() const;
  void OnConsumedSpanwPoint();
  void End();
  bool isActive = false;
};
