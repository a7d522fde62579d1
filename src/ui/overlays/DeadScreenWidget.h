#pragma once
#include "engine/interface/Canvas.h"
#include "engine/sound/Sound.h"
#include "ui/UIWidget.h"

class Zerizazu;

// Handles the player's death. With automatic respawn he is put back at his last safe position; otherwise the dead
// screen is shown until a key is pressed, and he respawns at his prie-dieu.
class DeadScreenWidget : public UIWidget {
  COMPONENT(DeadScreenWidget, UIWidget)
  // Authored.
  std::string eventSound = "event:/Key Event/Player Death";
  std::string eventSoundDemake = "event:/Background Layer/DemakeDeathFanfare";
  std::string reverbSound = "snapshot:/PlayerDeath";  // muffles the world meanwhile
  engine::Ref<engine::Group> NormalGroup;             // the picture
  engine::Ref<engine::Group> DemakeGroup;             // the arcade's picture
  engine::Ref<engine::Group> ContinueGroup;           // the words that ask for a key
  float DelayToAnimImage = 1, FadeImageTime = 2.15f;
  float DelayToAnimText = 1, FadeTextTime = 0.5f;

  void HideAll();
  void StartReverb();
  void StopReverb();

 protected:
  void Wake() override;

 private:
  static constexpr const char* kBlocker = "DEAD_SCREEN";
  static constexpr float kLookAtDialogSeconds = 0.2f, kFadeOutSeconds = 1.5f;

  void OnZerizazuReady(Zerizazu* zerizazu);
  void OnDead();
  engine::Sequence FailCourse();
  engine::Sequence RestartChallenge();
  engine::Sequence Mourn();
  engine::Sequence AskForKey();
  static engine::Sequence Darken(float seconds);
  void BringBack();
  engine::Sequence GameOver();
  void LeaveArcade();

  engine::SequenceHandle _screen;
  engine::EventInstance reverbInstance;
};
