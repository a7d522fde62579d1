#pragma once
#include "audio/AmbientMusicSettings.h"
#include "levels/TriggerZone.h"

class CollisionSensor;
namespace engine {
class CircleCollider;
}

// Base of the sound tools that are placed in a level. It passes the engine's calls on to its Base… hooks.
class AudioTool : public TriggerZone {
  COMPONENT(AudioTool, TriggerZone)
  std::string trackIdentifier;  // authored
  bool IsEmitter = false;       // unused so far
  bool PlayerInsideTrigger() const { return Inside(); }

 protected:
  virtual void BaseAwake() {}
  virtual void BaseStart() {}
  virtual void BaseDestroy() {}
  virtual void BaseUpdate() {}
  virtual void BaseTriggerEnter2D(engine::Collider&) {}
  virtual void BaseTriggerExit2D(engine::Collider*) {}  // null when the tool is switched off with the player inside

  void Wake() override { BaseAwake(); }
  void Begin() override { BaseStart(); }
  void Tick() override { BaseUpdate(); }
  void Gone() override { BaseDestroy(); }
  void Entered(engine::Collider& other) override { BaseTriggerEnter2D(other); }
  void Left(engine::Collider* other) override { BaseTriggerExit2D(other); }
};

// Raises parameters of the level's music as the player comes nearer, and lowers them as he leaves. Its circle
// collider gives the range.
class AreaModifier : public AudioTool {
  COMPONENT(AreaModifier, AudioTool)
  // Authored.
  float maxParamValue = 1;
  float originSize = 0.5f;              // the share of the radius within which they have maxParamValue
  float transitionSpeed = 1;            // change per second
  engine::Ref<CollisionSensor> sensor;  // they rise only while the player is inside it
  std::vector<AudioParamName> parameters;

  float OriginSize() const { return InfluenceDistance() * originSize; }
  float InfluenceDistance() const;
  glm::vec2 OriginPosition() const { return Position(); }
  float TargetDistance() const;  // of the player; -1 without one
  bool InsideInfluenceArea() const { return TargetDistance() <= InfluenceDistance(); }

 protected:
  void BaseStart() override;
  void BaseUpdate() override;
  void OnDisable() override;

 private:
  float Goal() const;
  void Enter() { insideActivationRange = true; }
  void Leave() { insideActivationRange = false; }

  engine::Ref<engine::CircleCollider> col;
  bool allParamsAtZero = false, insideActivationRange = false;
};

// ---- Tools that only hold their settings: a level may contain them, but SceneAudio sets its track.

// Unused so far.
class AmbientMusic : public AudioTool {
  COMPONENT(AmbientMusic, AudioTool)
  static constexpr float DOOR_TRANSITION_TIME = 1.5f;
  bool SceneWithAmbientMusc = false;
  float StartTime = 10, EndTime = 300;
  std::vector<AudioParamInitialized> parameters;
  std::string CurrentAudioZone;
  bool RunningCounter = false;
};

SUBCLASS(AreaEmitter, AudioTool)  // Unused so far.

// Unused so far.
class DangerEmitter : public AudioTool {
  COMPONENT(DangerEmitter, AudioTool)
  bool combatStartEvent = true;
  int enemiesDetected = 0;
};

// Unused so far.
class GlobalEmitter : public AudioTool {
  COMPONENT(GlobalEmitter, AudioTool)
  float startFadeTime = 0, startDelay = 0;
  std::vector<AudioParam> parameters;

 protected:
  void BaseAwake() override { IsEmitter = true; }
};

SUBCLASS(ShotEmitter, AudioTool)  // Unused so far.

// Unused so far.
class SpatialModifier : public AudioTool {
  COMPONENT(SpatialModifier, AudioTool)
  enum class SpatialModifierMode { None, In, Out };
  static constexpr float DOOR_TRANSITION_TIME = 1.5f;
  float transitionDistance = 5;
  std::vector<AudioParamInitialized> parameters;
  SpatialModifierMode currentMode = SpatialModifierMode::None;
  std::vector<float> initialValues;
  engine::Ref<SpatialModifier> previousActive, currentlyActive;
};

// Unused so far.
class TemporalModifier : public AudioTool {
  COMPONENT(TemporalModifier, AudioTool)
  engine::Ref<AudioTool> target;
  float transitionTime = 0;
  std::vector<ParameterData> parameters;
  std::vector<float> startValues;
  float lerpProgress = 0;
  bool Triggered = false;
};
