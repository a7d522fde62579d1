#pragma once
#include <map>

#include "core/GameSystem.h"
#include "engine/classes/Describe.h"
#include "engine/sound/Sound.h"

// A parameter of the level's track, with its target value.
struct AudioParam {
  RECORD(AudioParam)
  std::string name;
  float targetValue = 0, currentValue = 0;
};

// A track parameter that takes one value for a while and another one afterwards.
struct AudioParamInitialized {
  RECORD(AudioParamInitialized)
  std::string name;
  float enterValue = 0, exitValue = 0, currentValue = 0;
};

// A track parameter that an AreaModifier drives, with the value that it last had.
struct AudioParamName {
  RECORD(AudioParamName)
  std::string name;
  float currentValue = 0;
};

struct ParameterData {
  RECORD(ParameterData)
  std::string name;
  float targetValue = 0;
};

bool NearlyEqual(float one, float other);  // but for rounding errors

// Plays the level's music or ambience, and its reverb. The track goes on into the next level if that has the same
// one. Areas, fights and cutscenes change its parameters.
class AmbientMusicSettings : public GameSystem {
 public:
  // ---- the level's own track, reverb and parameters
  void SetSceneParams(const std::string& idTrack, const std::string& idReverb,
                      const std::vector<AudioParam>& globalParameters, const std::string& newLevelName);
  void SetSceneParam(const AudioParam& parameter);
  void SetSceneParam(const std::string& key, float value) { SetSceneParam(AudioParam{key, value}); }
  void StopCurrent();

  // Parameters that change in a cycle: they get their enterValue at startTime, and their exitValue at endTime.
  void SetAmbientParams(const std::vector<AudioParamInitialized>& parameters, float startTime, float endTime);

  // ---- named modifiers, which override the parameters above for a while
  void StartModifierParams(const std::string& name, const std::string& newReverb,
                           const std::vector<AudioParamInitialized>& parameters);
  void StopModifierParams(const std::string& name);
  void AddAreaModifier(const std::string& name,
                       float value);  // only recorded for display: the value that an area asks for

  void SetReverb(const std::string& idReverb);
  void StopReverb();

  const engine::EventInstance& AudioInstance() const { return audioInstance; }
  float GetParameterValue(const std::string& param) const;  // -1 without a track
  bool HasParameter(const std::string& param) const { return bool(audioInstance.Parameter(param)); }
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
  engine::EventInstance _underCredits;  // the track before the credits, if those have one of their own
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
