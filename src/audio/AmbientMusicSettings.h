#pragma once
#include <map>

#include "core/GameSystem.h"
#include "engine/classes/Describe.h"
#include "engine/sound/Sound.h"

// A parameter of the level's track, and what it shall be.
struct AudioParam {
  RECORD(AudioParam)
  std::string name;
  float targetValue = 0;
};

// One that has a value for a while and another one afterwards.
struct AudioParamInitialized {
  RECORD(AudioParamInitialized)
  std::string name;
  float enterValue = 0, exitValue = 0;
};

// The music and ambience of the level, with the echo of its rooms. The track goes on into the next level if that wants
// the same one. Rooms, fights and cutscenes turn its parameters.
class AmbientMusicSettings : public GameSystem {
 public:
  // ---- the level's own
  void SetSceneParams(const std::string& idTrack, const std::string& idReverb,
                      const std::vector<AudioParam>& globalParameters, const std::string& newLevelName);
  void SetSceneParam(const AudioParam& parameter);
  void SetSceneParam(const std::string& key, float value) { SetSceneParam(AudioParam{key, value}); }
  void StopCurrent();

  // Parameters that come and go by themselves: some seconds into the cycle, and away again at its end.
  void SetAmbientParams(const std::vector<AudioParamInitialized>& parameters, float startTime, float endTime);

  // ---- what is on top for a while, by name
  void StartModifierParams(const std::string& name, const std::string& newReverb,
                           const std::vector<AudioParamInitialized>& parameters);
  void StopModifierParams(const std::string& name);
  void AddAreaModifier(const std::string& name, float value);  // for the eye only: what an area asks for just now

  void SetReverb(const std::string& idReverb);
  void StopReverb();

  const engine::EventInstance& AudioInstance() const { return audioInstance; }
  float GetParameterValue(const std::string& param) const;  // -1 without a track
  void SetParameter(const std::string& param, float value) { audioInstance.SetParameter(param, value); }
  float Volume() const;
  void SetVolume(float value);

  void Update() override;
  void OnGUI() override;

 private:
  enum class AmbientStatus { Start, End };
  struct AudioParamInitializedClass {
    float enterValue, exitValue, currentValue;
  };
  using Parameters = std::map<std::string, AudioParamInitializedClass>;

  void SetAudioInstanceVolume();
  void SetAmbientParameters(bool enableParam);

  engine::EventInstance audioInstance, reverbInstance;
  std::string trackIdentifier, reverbIdentifier;
  std::string reverbIdentifierPrevious;  // comes back when the modifier that replaced it stops
  float volume = 1;
  std::map<std::string, float> sceneParams, areaModifiers;
  std::map<std::string, Parameters> modifierParams;

  Parameters ambientParams;
  bool ambientRunning = false;
  float ambientCurrentTime = 0, ambientStartTime = 0, ambientEndTime = 0;
  AmbientStatus ambientNextStatus = AmbientStatus::Start;
};
