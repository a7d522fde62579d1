/*
 * Keeps one music event and one reverb event playing and drives the parameters of the music.
 * SetSceneParams sets the base for a level, SetAmbientParams adds a timed cycle that Update runs,
 * and named modifiers override values until they are stopped. All of them write to the same
 * audioInstance, so the last writer of a parameter wins. The maps only record what was asked for,
 * for the exit values and the debug text. A change of track normally clears them through
 * StopCurrent, so cycles and modifiers have to be set after SetSceneParams.
 */
#include "audio/AmbientMusicSettings.h"

#include <algorithm>
#include <limits>

#include "audio/FMODAudioManager.h"
#include "core/Core.h"
#include "core/LogicManager.h"
#include "core/util/Text.h"
#include "engine/scene/Time.h"

DESCRIBE(AudioParam, FIELDS(name, targetValue))
DESCRIBE(AudioParamInitialized, FIELDS(name, enterValue, exitValue))
DESCRIBE(AudioParamName, FIELDS(name))
DESCRIBE(ParameterData, FIELDS(name, targetValue))

bool NearlyEqual(float one, float other) {
  // The tolerance is a millionth of the larger magnitude: about 0.001 around 1000, but only 1e-12
  // between 0 and 1e-6, which therefore differ. The tiny floor is needed for 0 and 0, as the
  // comparison is strict.
  return std::abs(one - other) <
         std::max(1e-6f * std::max(std::abs(one), std::abs(other)), 8 * std::numeric_limits<float>::denorm_min());
}

// ---- the level's track

void AmbientMusicSettings::SetSceneParams(const std::string& idTrack, const std::string& idReverb,
                                          const std::vector<AudioParam>& globalParameters,
                                          const std::string& newLevelName) {
  engine::Note("** NEW Scene Audio: PlayTrack " + idTrack + " reverb " + idReverb + ",volume " +
               Formatted("%g", volume));
  // With the same track the event keeps playing without a restart, and only the reverb and the
  // parameters below are applied.
  if (idTrack != trackIdentifier) {
    // The last level's track goes on below the credits.
    if (audioInstance && newLevelName != LogicManager::CREDITS_LEVEL_NAME) StopCurrent();
    // Assigned after StopCurrent, which logs the old name and then clears it.
    trackIdentifier = idTrack;
    if (!idTrack.empty()) {
      FMODAudioManager::StopEvent(_underCredits);
      // On the way into the credits StopCurrent was skipped, so this still holds the playing
      // track. Keeping the handle lets a later StopCurrent end it.
      _underCredits = audioInstance;
      audioInstance = Core::Audio->CreateEvent(idTrack, glm::vec3(0));
      audioInstance.start();
      SetAudioInstanceVolume();
    }
  }
  SetReverb(idReverb);
  // The level's reverb is the new base. Otherwise a modifier that stops later would bring back the
  // reverb of the level before.
  reverbIdentifierPrevious = "";
  for (const AudioParam& parameter : globalParameters) {
    SetParameter(parameter.name, parameter.targetValue);
    sceneParams[parameter.name] = parameter.targetValue;
  }
}

void AmbientMusicSettings::SetSceneParam(const AudioParam& parameter) {
  // Without a track the value is not recorded either, so it will not reach a track that starts
  // later.
  if (!audioInstance) return;
  SetParameter(parameter.name, parameter.targetValue);
  sceneParams[parameter.name] = parameter.targetValue;
}

void AmbientMusicSettings::StopCurrent() {
  // The reverb and the track below the credits can play without a main track, so both are stopped
  // before the early return.
  StopReverb();
  FMODAudioManager::StopEvent(_underCredits);
  if (!audioInstance) return;
  engine::Note("** Fadeout last " + trackIdentifier);
  FMODAudioManager::StopEvent(audioInstance);
  trackIdentifier = reverbIdentifierPrevious = "";
  modifierParams.clear();
  ambientParams.clear();
  sceneParams.clear();
  areaModifiers.clear();
  ambientRunning = false;
  ambientCurrentTime = 0;
  ambientNextStatus = AmbientStatus::Start;
}

void AmbientMusicSettings::SetAudioInstanceVolume() {
  // A new event knows nothing of an earlier SetVolume, so the kept volume is applied to each track
  // as it starts.
  audioInstance.SetVolume(volume);
  for (const char* const usual : {"VOLUME", "ACTIVE"}) audioInstance.Parameter(usual).SetValue(1);
}

float AmbientMusicSettings::Volume() const { return audioInstance ? audioInstance.Volume() : volume; }

void AmbientMusicSettings::SetVolume(float value) {
  volume = std::clamp(value, 0.f, 1.f);
  audioInstance.SetVolume(volume);
}

float AmbientMusicSettings::GetParameterValue(const std::string& param) const {
  return audioInstance ? audioInstance.Parameter(param).Value() : -1;
}

// ---- reverb

void AmbientMusicSettings::SetReverb(const std::string& idReverb) {
  // Asking again for the reverb that is playing must not restart it. An empty id just stops the
  // current one.
  if (idReverb == reverbIdentifier) return;
  StopReverb();
  reverbIdentifier = idReverb;
  if (idReverb.empty()) return;
  reverbInstance = Core::Audio->CreateEvent(idReverb, glm::vec3(0));
  reverbInstance.start();
}

void AmbientMusicSettings::StopReverb() {
  if (!reverbInstance) return;
  FMODAudioManager::StopEvent(reverbInstance);
  reverbIdentifier = "";
}

// ---- ambient parameters

void AmbientMusicSettings::SetAmbientParams(const std::vector<AudioParamInitialized>& parameters, float startTime,
                                            float endTime) {
  ambientRunning = !parameters.empty();
  // An empty list halts the cycle but keeps its parameters and its clock, so a later list resumes
  // from the same time.
  if (!ambientRunning) return;
  ambientStartTime = startTime;
  ambientEndTime = endTime;
  for (const AudioParamInitialized& parameter : parameters) {
    // Entries are merged by name: parameters of an earlier list that are missing from this one
    // stay in the cycle until StopCurrent.
    AudioParamInitializedClass& kept = ambientParams[parameter.name];  // keeps its currentValue
    kept.enterValue = parameter.enterValue;
    kept.exitValue = parameter.exitValue;
  }
}

void AmbientMusicSettings::Update() {
  // The clock stands still without a track. With a start of 5 and an end of 20, the enter values
  // are set at 5 s, the exit values at 20 s, and the clock returns to 0, which makes a cycle of 20
  // s.
  if (!ambientRunning || !audioInstance) return;
  ambientCurrentTime += engine::Time::delta;
  if (ambientNextStatus == AmbientStatus::Start && ambientCurrentTime >= ambientStartTime - engine::Time::kSlack) {
    ambientNextStatus = AmbientStatus::End;
    SetAmbientParameters(true);
  }
  // Not an else: a long frame, or an end equal to the start, passes through both steps in one
  // update, so that the exit values are set last.
  if (ambientNextStatus == AmbientStatus::End && ambientCurrentTime >= ambientEndTime - engine::Time::kSlack) {
    ambientNextStatus = AmbientStatus::Start;
    ambientCurrentTime = 0;
    SetAmbientParameters(false);
  }
}

void AmbientMusicSettings::SetAmbientParameters(bool enableParam) {
  for (auto& [name, parameter] : ambientParams) {
    parameter.currentValue = enableParam ? parameter.enterValue : parameter.exitValue;
    SetParameter(name, parameter.currentValue);
  }
}

// ---- modifiers

void AmbientMusicSettings::StartModifierParams(const std::string& name, const std::string& newReverb,
                                               const std::vector<AudioParamInitialized>& parameters) {
  Parameters& set = modifierParams[name];
  // Starting a name again replaces its set. Parameters that are not in the new list are forgotten
  // without getting their exit values.
  set.clear();
  for (const AudioParamInitialized& parameter : parameters) {
    set[parameter.name] = {parameter.enterValue, parameter.exitValue, parameter.enterValue};
    SetParameter(parameter.name, parameter.enterValue);
  }
  if (newReverb.empty() || newReverb == reverbIdentifier) return;
  // Saved before SetReverb overwrites reverbIdentifier.
  reverbIdentifierPrevious = reverbIdentifier;
  SetReverb(newReverb);
}

void AmbientMusicSettings::StopModifierParams(const std::string& name) {
  const auto set = modifierParams.find(name);
  if (set == modifierParams.end()) return;
  for (const auto& [parameter, values] : set->second) SetParameter(parameter, values.exitValue);
  modifierParams.erase(set);
  // The saved reverb is cleared as it is handed over, so it comes back once and the next modifier
  // to stop does not switch the reverb again.
  if (!reverbIdentifierPrevious.empty()) SetReverb(std::exchange(reverbIdentifierPrevious, ""));
}

void AmbientMusicSettings::AddAreaModifier(const std::string& name, float value) {
  // An area at 0 has no influence, so it drops out of the list instead of showing a zero.
  if (value == 0)
    areaModifiers.erase(name);
  else
    areaModifiers[name] = value;
}

// ---- debug text

void AmbientMusicSettings::OnGUI() {
  constexpr int kColumn = 10, kWidth = 500;
  DebugResetLine();
  const auto line = [this](const std::string& text) { DebugDrawTextLine(text, kColumn, kWidth); };
  const auto value = [&](const std::string& name, float number) { line(name + ": " + Formatted("%g", number)); };
  line("Backgorund Music -------------------------------------");
  line("Sound:" + trackIdentifier);
  line("Reverb:" + reverbIdentifier);
  line("***** Params: Gloabal");
  for (const auto& [name, number] : sceneParams) value(name, number);
  line("Ambient ------------");
  line(Formatted("Time:%g", ambientCurrentTime));
  line(Formatted("Start:%g", ambientStartTime));
  line(Formatted("End:%g", ambientEndTime));
  line(std::string("***** Params: AmbientMusic->") + (ambientRunning ? "True" : "False"));
  for (const auto& [name, parameter] : ambientParams) value(name, parameter.currentValue);
  line("Modifiers ------------");
  for (const auto& [modifier, set] : modifierParams) {
    line("*** Modifier: " + modifier);
    for (const auto& [name, parameter] : set) value(name, parameter.currentValue);
  }
  line("Area ------------");
  for (const auto& [name, number] : areaModifiers) value("* " + name, number);
  if (!audioInstance) return;
  line("***** ALL Instance Params");
  // These values are read from the event itself. They can differ from the lists above, since
  // SetParameter changes the event without recording anything.
  for (int i = 0; i < audioInstance.ParameterCount(); ++i) {
    const engine::EventParameter parameter = audioInstance.Parameter(i);
    value(std::string(parameter.Name()), parameter.Value());
  }
}
