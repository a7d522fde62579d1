#pragma once
#include <memory>
#include <optional>

#include "core/Core.h"
#include "engine/picture/RenderTexture.h"
#include "engine/scene/Component.h"
#include "engine/sound/Sound.h"
#include "engine/video/VideoPlayer.h"

class CutsceneData;

// Plays cutscenes: a video, a row of pictures, or an animated object in front of the camera. The player's input is
// blocked meanwhile; a long press skips a cutscene that CanBeCancelled.
class Cinematics : public GameSystem {
 public:
  using CinematicEvent = engine::Event<const CutsceneData&>;
  using CinematicEndEvent = engine::Event<bool>;

  Core::SimpleEvent CinematicStarted;  // raised by StartCutscene, before the first fade
  CinematicEvent VideoStarted;         // raised when the first picture is shown
  Core::SimpleEvent VideoEnded;
  CinematicEndEvent CinematicEnded;  // raised after the last fade; true if it was cancelled

  bool InSantosCutscene = false;  // only level scripts read and write it

  // fadeStart and fadeEnd are seconds; 0 means no fade.
  void StartCutscene(CutsceneData& cutscene, bool muteAudio, float fadeStart, float fadeEnd, bool useBackground);
  void EndCutscene(bool cancelled);
  void OnCinematicsAnimationEnd() { EndCutscene(false); }
  bool Running() const { return cinematicRunning; }

  float CinematicVolume() const { return audio ? audio.Volume() : -1; }  // -1 without a sound track
  void SetCinematicVolume(float volume) { audio.SetVolume(volume); }

  // For level scripts: a free camera neither follows the player nor keeps to the limits.
  void SetFreeCamera(bool freeCamera);
  void SetFreeCameraPosition(const glm::vec3& position);

  void Update() override;

 private:
  static constexpr const char* CINEMATICS_PARAMS_ID = "CINEMATICS";  // names the music's modifier during a cutscene
  static constexpr float kMuteSeconds = 1.5f;

  static void Localize(CutsceneData& cutscene);
  engine::Sequence FadeToCutscene();
  void OnBlack();
  void PlayVideo();
  void PrepareVideo();
  void OnVideoPrepared(engine::VideoPlayer& video);
  void OnVideoEnd(engine::VideoPlayer&);
  engine::Sequence ShowVideoImage();
  engine::Sequence ShowImagesCutscene();
  void ShowAnimationCutscene();
  void Begin();  // starts the pictures and the sound
  void FadeIn() const;
  void CamCinematicMode(bool on);
  void EndCinematic();
  void GiveUp(const char* reason);
  void MuteLevel(bool mute);

  engine::Ref<CutsceneData> currentData;
  bool cinematicRunning = false;
  bool _ending = false;  // the last fade is running
  bool audioMuted = false, _useBackground = false, _hidDisplay = false;
  float StartFade = 0, EndFade = 0, oldAudio = 0;
  double _audibleAt = -1;  // game time at which the level's sound has finished its fade
  engine::EventInstance audio;
  engine::Ref<engine::VideoPlayer> player;  // on the main camera
  std::unique_ptr<engine::RenderTexture> renderTexture;
  engine::SequenceHandle _opening, ImageSequence;
  engine::Ref<engine::Object> CurrentAnimationInstance;

  struct Camera {
    glm::vec3 place;
    bool limits;
  };
  std::optional<Camera> lastCamera;  // its state before SetFreeCamera
};

// On the object of an animated cutscene: sets a trigger of its animator at times that depend on the audio language.
class CinematicsAnimator : public engine::Component {
  COMPONENT(CinematicsAnimator, engine::Component)
  std::string TriggerName = "NEXT";  // authored

  void SetTriggerList(const std::vector<float>& triggerTimes);  // seconds from now
  void OnCinematicsEnd();                                       // called by the last clip

 private:
  engine::Sequence Lead(std::vector<float> triggerTimes);
};
