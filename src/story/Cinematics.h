#pragma once
#include <memory>
#include <optional>

#include "core/Core.h"
#include "engine/picture/Texture.h"
#include "engine/scene/Component.h"
#include "engine/sound/Sound.h"
#include "engine/video/VideoPlayer.h"

class CutsceneData;

// Plays cutscenes: a video, a row of pictures, or an animated object before the camera. Meanwhile the player waits, and
// may skip what can be skipped with a long press.
class Cinematics : public GameSystem {
 public:
  using CinematicEvent = engine::Event<const CutsceneData&>;
  using CinematicEndEvent = engine::Event<bool>;

  Core::SimpleEvent CinematicStarted;  // it was asked for
  CinematicEvent VideoStarted;         // its pictures begin
  Core::SimpleEvent VideoEnded;
  CinematicEndEvent CinematicEnded;  // after the last fade; whether it was broken off

  bool InSantosCutscene = false;  // for level scripts alone

  // Fades take so many seconds, 0 for none.
  void StartCutscene(CutsceneData& cutscene, bool muteAudio, float fadeStart, float fadeEnd, bool useBackground);
  void EndCutscene(bool cancelled);
  void OnCinematicsAnimationEnd() { EndCutscene(false); }
  bool Running() const { return cinematicRunning; }

  float CinematicVolume() const { return audio ? audio.Volume() : -1; }  // -1 without a sound track
  void SetCinematicVolume(float volume) { audio.SetVolume(volume); }

  // Level scripts may take the camera away from the player, and put it elsewhere.
  void SetFreeCamera(bool freeCamera);
  void SetFreeCameraPosition(const glm::vec3& position);

  void Update() override;

 private:
  static constexpr const char* CINEMATICS_PARAMS_ID = "CINEMATICS";  // of its echo

  static void Localize(CutsceneData& cutscene);
  void PlayVideo();
  void PrepareVideo();
  void OnVideoPrepared(engine::VideoPlayer& video);
  void OnVideoEnd(engine::VideoPlayer&) { EndCutscene(false); }
  engine::Sequence ShowVideoImage();
  engine::Sequence ShowImagesCutscene();
  void ShowAnimationCutscene();
  void Begin();  // the pictures and the sound
  void FadeIn() const;
  void CamCinematicMode(bool on);
  void EndCinematic();
  void GiveUp(const char* reason);
  void TellEnd() { CinematicEnded(cinematicCancelled); }

  engine::Ref<CutsceneData> currentData;
  bool cinematicRunning = false, cinematicCancelled = false;
  bool _ending = false;  // behind the last fade
  bool audioMuted = false, _useBackground = false, _hidDisplay = false;
  float StartFade = 0, EndFade = 0, oldAudio = 0;
  engine::EventInstance audio;
  engine::Ref<engine::VideoPlayer> player;  // on the main camera
  std::unique_ptr<engine::RenderTexture> renderTexture;
  engine::SequenceHandle ImageSequence;
  engine::Ref<engine::Object> CurrentAnimationInstance;

  struct Camera {
    glm::vec3 place;
    bool limits;
  };
  std::optional<Camera> lastCamera;  // before it was set free
};

// On the object of an animated cutscene: leads its animator on at the times that go with the spoken language.
class CinematicsAnimator : public engine::Component {
  COMPONENT(CinematicsAnimator, engine::Component)
  std::string TriggerName = "NEXT";  // authored

  void SetTriggerList(const std::vector<float>& triggerTimes);  // seconds from now
  void OnCinematicsEnd();                                       // called by the last clip

 private:
  engine::Sequence Lead(std::vector<float> triggerTimes);
};
