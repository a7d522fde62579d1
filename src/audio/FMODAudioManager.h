#pragma once
#include <glm/vec2.hpp>
#include <map>
#include <memory>

#include "core/GameSystem.h"
#include "engine/sound/Sounds.h"

class AmbientMusicSettings;
class FMODAudioCatalog;
struct FMODIndexedClip;

namespace engine {
class Object;
}

// Every sound of the game starts here. It is named by its event's path ("event:/SFX/UI/Accept"), or by a short name of
// the registered catalogues ("NunWalk"); one that runs on can be kept under a name of its own ("DEMAKE_INTRO").
class FMODAudioManager : public GameSystem {
 public:
  using ProgrammerSoundSeted = engine::Callback<float>;  // the seconds that a voice line takes

  engine::Bus Sfx, Music, Voiceover;
  std::unique_ptr<AmbientMusicSettings> Ambient;                    // the level's music
  std::vector<engine::Ref<FMODAudioCatalog>> EnemiesAudioCatalogs;  // levels register those of their enemies

  FMODAudioManager();
  ~FMODAudioManager() override;
  void Initialize() override;
  void Update() override;
  void OnGUI() override;

  // ---- one-shots by event path; an empty one plays nothing
  void PlayOneShot(std::string_view path, const glm::vec3& position = glm::vec3(0));  // reports an unknown one
  void PlayOneShot(unsigned guid, const glm::vec3& position = glm::vec3(0));
  void PlaySfx(const std::string& id, float delay = 0);
  void PlaySfxAtPosition(const std::string& id, glm::vec2 position, float range);  // silent that far from the player
  void EventOneShot(const engine::EventInstance& eventInstance);                   // plays a new instance of its event
  // Plays it panned to the side of the screen where the position lies.
  engine::EventInstance EventOneShotPanned(std::string_view eventKey, const glm::vec3& position);

  // ---- event instances by path, which the caller starts, stops and releases
  engine::EventInstance CreateEvent(std::string_view key, const glm::vec3& position);
  static engine::EventInstance CloneInstance(const engine::EventDescription& desc) { return desc.CreateInstance(); }
  // Starts the instance unless it already exists.
  void PlayEventNoCatalog(engine::EventInstance& eventInstance, const std::string& eventKey, const glm::vec3& position);
  static void StopEvent(engine::EventInstance& eventInstance);

  // ---- the same by the short names of the catalogues; the one that was registered first wins
  void RegisterCatalog(FMODAudioCatalog& cat);
  const FMODIndexedClip* FindSfxInCatalogs(std::string_view id) const;
  void PlaySfxOnCatalog(std::string_view id);  // reports an unknown one
  void PlaySfxOnCatalog(const std::string& id, float delay);
  void PlayOneShotFromCatalog(const std::string& eventKey, const glm::vec3& position);
  engine::EventInstance CreateCatalogEvent(std::string_view key, const glm::vec3& position = glm::vec3(0));
  void PlayEventWithCatalog(engine::EventInstance& eventInstance, const std::string& eventKey,
                            const glm::vec3& position);
  void StopSfx(std::string_view id, bool allowFadeout = true);  // stops every running instance

  // ---- kept under a name until they end; playing one again starts it anew
  void PlayNamedSound(const std::string& eventName, const std::string& keyName);
  void StopNamedSound(const std::string& keyName, engine::STOP_MODE stopMode = engine::STOP_MODE::ALLOWFADEOUT);
  bool IsPlayingNamedSound(const std::string& keyName) const;

  // ---- voice lines: plays the event eventName with the line keyName of the loaded voice bank
  engine::EventInstance PlayProgrammerSound(const std::string& eventName, const std::string& keyName,
                                            ProgrammerSoundSeted eventSound = {});

  // ---- the language of voices in other events; an instance gets it when it is created
  void OnAudioLocalizationChange(const std::string& idlang);
  void UpdateEventInstanceParam(engine::EventInstance& evt) const;

  // ---- where a sound comes from
  static float GetPanningValueByPosition(const glm::vec3& position);
  static void ModifyPanning(engine::EventInstance& e, const engine::Object& t);
  // The distance of two positions as a parameter: 0 when near, 1 when far apart.
  static float GetDistanceParam(float min, float max, const engine::Object& a, const engine::Object& b);
  static void ApplyDistanceParam(engine::EventInstance& ev, float minDist, float maxDist, const engine::Object& a,
                                 const engine::Object& b);

  // ---- volumes from 0 to 1, as the player sets them
  static engine::Bus GetMasterGroup() { return engine::Sounds::FindBus("bus:/"); }
  float MasterVolume() const { return engine::Sounds::MasterVolume(); }
  void SetMasterVolume(float volume) { engine::Sounds::SetMasterVolume(volume); }
  float GetSfxVolume() const;
  float GetMusicVolume() const;
  float GetVoiceoverVolume() const;
  void SetSfxVolume(float volume);
  void SetMusicVolume(float volume);
  void SetVoiceoverVolume(float volume);

  void FadeAudio(float volume, float time);
  void FadeLevelAudio(float volume, float time);  // the music alone
  void PauseAudio(bool pause) { engine::Sounds::SetPaused(pause); }
  static void LoadBanks();  // all but the voices; those that are loaded stay as they are

 private:
  static constexpr float LeftPanValue = 0, RightPanValue = 1;
  static constexpr std::string_view LocalizationParam = "Spanish";  // 1 turns voices inside a sound Spanish

  engine::EventInstance Create(std::string_view path, const glm::vec3& position) const;
  void ProgrammerSoundCallback(engine::EventCallbackType type, engine::EventInstance instance,
                               engine::EventCallbackParameters& parameters);

  float LocalizationValue = 0;
  std::map<std::string, engine::EventInstance> NamedSounds;
  std::vector<engine::Ref<FMODAudioCatalog>> _audioCatalogs;  // nothing unregisters them
};
