#pragma once
#include <string>

#include "bosses/framework/BossAudio.h"

class BossFightAudio;

enum class RARAZOD_PHASES { FIRST, BRIDGE, SECOND };  // of the fight, and of its music

// Beside a BossFightAudio: reports the bars and markers of its music, at most one of each in a frame.
class BossAudioSyncHelper : public engine::Component {
  COMPONENT(BossAudioSyncHelper, engine::Component)
  engine::Event<> OnBar;
  engine::Event<const std::string&> OnMarker;

  engine::Ref<BossFightAudio> bossfightAudio;
  int LastBar = 0;
  std::string lastMarker;
  int lastMarketBar = 0;  // the bar of that marker; unused so far

 protected:
  void Wake() override;
  void Tick() override;
  void Gone() override;

 private:
  struct TimelineInfo {
    int currentMusicBar = 0;
    std::string lastMarker;
    bool updatedMarker = false;
  };

  void BossfightAudio_OnBossMusicStarts();
  void InitCallback();
  void BeatEventCallback(engine::EventCallbackType type, engine::EventInstance, engine::EventCallbackParameters& told);

  TimelineInfo timelineInfo;  // needs no lock: the engine calls back on the main thread
  engine::EventInstance musicInstance;
};

// Rarazod's sounds, and her sense of time: where in its bar the music is, and which markers have passed. Her arena
// needs a BossAudioSyncHelper, or no bar ever begins.
class RarazodAudio : public BossAudio {
  COMPONENT(RarazodAudio, BossAudio)
  static constexpr float kBar = 2.667f;  // seconds; it must match the music's tempo
  static constexpr std::string_view ATTACK_MARKER = "Attack", BRIDGE_MARKER = "Bridge", PHASE_MARKER = "Phase3";

  engine::Event<RarazodAudio&> OnBarBegins, OnNextMarker, OnAttackMarker;

  engine::Ref<BossAudioSyncHelper> bossAudioSync;
  RARAZOD_PHASES currentAudioPhase = RARAZOD_PHASES::FIRST;
  float lastBarTime = 0, lastTimeSpanBetweenBars = 0,
        lastAttackMarker = 0;  // by the clock; lastTimeSpanBetweenBars is unused so far
  int lastAttackMarkerBar = 0;

  // ---- the clock. It stands still in a pause; like the music, it runs on through a hit-stop.
  float GetTimeSinceLevelLoad() const { return timeSinceLevelLoad; }
  static float GetSingleBarDuration() { return kBar; }
  int LastBar() const { return bossAudioSync ? bossAudioSync->LastBar : 0; }
  bool IsLastBarValid() const { return LastBar() % 2 == 1; }
  bool IsInAttackBar() const { return LastBar() == lastAttackMarkerBar; }
  float GetTimeLeftForCurrentBar() const { return lastBarTime + kBar - timeSinceLevelLoad; }  // may be negative
  float GetTimeUntilNextValidBar() const { return GetTimeLeftForCurrentBar() + (IsLastBarValid() ? kBar : 0); }
  float GetTimeUntilNextAttackAnticipationPeriod() const { return lastAttackMarker + 2 * kBar - timeSinceLevelLoad; }

  // ---- for attacks to await
  engine::Sequence WaitUntilTime(float time);  // of the clock
  engine::Sequence WaitSeconds(float seconds) { return WaitUntilTime(timeSinceLevelLoad + seconds); }
  engine::Sequence WaitUntilBarFinishes() { return WaitUntilChanges(_bars); }
  engine::Sequence WaitUntilNextMarker() { return WaitUntilChanges(_markers); }
  engine::Sequence WaitUntilNextAttackMarker() { return WaitUntilChanges(_attackMarkers); }
  engine::Sequence WaitUntilNextValidBar();
  engine::Sequence WaitUntilAnticipationPeriod();

  // ---- the music's parameters
  void SetPhaseBridge() { SetMusic("BossPhase", 2); }
  void SetSecondPhase() { SetMusic("BossPhase", 3); }
  void SetRarazodVoice(bool on) { SetMusic("RarazodVoice", on); }
  void SetSkullsChoir(bool on) { SetMusic("SkullChoir", on); }
  bool GetRarazodVoice() const;

  // ---- her own sounds
  void PlayFadeDash() { PlayOneShot_AUDIO(Rarazod_FadeSlash, FxSoundCategory::Attack); }
  void PlayInvisibleDash() { PlayOneShot_AUDIO(Rarazod_InvisibleDash, FxSoundCategory::Attack); }
  void PlayRisingScytheAnticipationLoopAudio();
  void PlayRisingScytheSlashAudio();
  void StopMeleeAudios();

 protected:
  void Wake() override;
  void OnUpdate() override;

 private:
  static constexpr const char *Rarazod_InvisibleDash = "RarazodInvisibleDash", *Rarazod_FadeSlash = "RarazodFadeSlash",
                              *Rarazod_SlashAnticipation = "RarazodSlashAnticipation",
                              *Rarazod_SlashAttack = "RarazodSlashAttack",
                              *Rarazod_RisingScytheAnticipationFire = "RarazodRisingScytheAnticipationFire",
                              *Rarazod_RisingScytheAnticipationNoFire = "RarazodRisingScytheAnticipationNoFire",
                              *Rarazod_RisingScytheSlashFire = "RarazodRisingScytheSlashFire",
                              *Rarazod_RisingScytheSlashNoFire = "RarazodRisingScytheSlashNoFire";

  void NewBarBegins();
  void NextMarker(const std::string& marker);
  engine::Sequence WaitUntilChanges(const int& counter);
  void SetMusic(const std::string& parameter, float value);
  bool ScytheBurns() const;

  float timeSinceLevelLoad = 0;
  int _bars = 0, _markers = 0, _attackMarkers = 0;  // that were reported
};
