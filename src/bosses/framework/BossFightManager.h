#pragma once
#include <string>
#include <vector>

#include "engine/scene/BoundEvent.h"
#include "engine/scene/Component.h"
#include "engine/sound/Sound.h"

class Enemy;

// The music of a boss fight. Without a track, or a parameter of that name, its operations do nothing.
class BossFightAudio : public engine::Component {
  COMPONENT(BossFightAudio, engine::Component)
  std::string BossTrackId;  // authored: an event's path

  engine::Event<> OnBossMusicStarts;

  engine::EventInstance GetCurrentMusicInstance() const { return _bossMusicInstance; }
  static engine::EventInstance GetEventInstanceByKey(const std::string& id);
  void PlayBossTrack();
  void StopBossTrack();                  // for good
  void SetBossTrackState(float value);   // "Intensity", from 0 to 100
  void SetBossEndingMusic(float value);  // "Ending", from 0 to 1
  void SetBossTrackParam(const std::string& name, float value) { _bossMusicInstance.Parameter(name).SetValue(value); }
  engine::EventParameter GetBossTrackParam(const std::string& name) const { return _bossMusicInstance.Parameter(name); }
  void TakeOver(engine::EventInstance music) { _bossMusicInstance = music; }  // of a fight that started it by itself
  // Sends all scripts "CLOSING CHORD" with the next bar that the music marks as "Chord", or at once if it isn't ending.
  // A fight without a track of its own has the level's.
  void AwaitClosingChord();

 protected:
  void Begin() override { _bossMusicInstance = GetEventInstanceByKey(BossTrackId); }
  void Tick() override;
  void Gone() override { StopBossTrack(); }

 private:
  void HearMarker(engine::EventCallbackType, engine::EventInstance, engine::EventCallbackParameters& told);

  engine::EventInstance _bossMusicInstance, _closing;
  double _chordDue = 0;  // 0: nobody waits for it
};

// Disabled, it reports nothing: for a fight that calls the two Report functions itself.
class BossFightMetrics : public engine::Component {
  COMPONENT(BossFightMetrics, engine::Component)
  void StartBossFight();
  void EndBossFight();
  static void ReportStart();
  static void ReportWin(const std::string& metric);
};

// A range of the boss's life. Its music and some behaviours depend on which range is active.
struct BossPhase {
  RECORD(BossPhase)
  std::string Id;
  glm::vec2 PhaseInterval{0};  // percent of its base life, both ends included
  bool IsActive = false;
};

// Follows one boss fight: the boss's bar, its music, its phase and the metrics. A BossFightAudio and a
// BossFightMetrics sit on the same object.
class BossFightManager : public engine::Component {
  COMPONENT(BossFightManager, engine::Component)
  static constexpr std::string_view State1 = "state1", State2 = "state2", State3 = "state3", Ending = "Ending";
  static constexpr int TOTAL_NUMBER_OF_BOSSES_FOR_AC43 = 11;

  // Authored.
  engine::BoundEvent onStartBossFight, onFinishBossFight;
  engine::Ref<Enemy> Boss;  // call Init after changing it
  std::vector<BossPhase> Phases;
  bool BossCountsTowardsAC43 = true, ShowLifeBar = true;
  engine::Ref<engine::Object> SpawnPoint;

  engine::Ref<BossFightAudio> Audio;
  engine::Ref<BossFightMetrics> Metrics;
  std::string CurrentBossPhaseId{State1};
  bool IsFightStarted = false;

  void Init();
  void StartBossFight() { StartBossFight(true); }
  void StartBossFight(bool playBossTrack);
  void WatchBoss() { _watchesBoss = true; }  // with the camera, from his entrance on
  void EnableLifeBar(bool enable);           // and the camera, which watches him as long
  float BossCurrentLifeNormalized() const;   // in percent
  const BossPhase* GetCurrentPhase() const;  // the first that fits, or null
  void SetCurrentActivePhase();
  glm::vec3 GetZerizazuSpawnPoint() const;
  void SetZerizazuOnSpawnPoint();
  void AddProgressToAC43();  // after a win: counts once if he has as many flasks as at the start
  void OnDamageBoss() { SetCurrentActivePhase(); }
  void OnDeathBoss();

 protected:
  void Wake() override;
  void Begin() override { Init(); }
  void Tick() override;
  void Gone() override;

 private:
  void KeepInView();

  float numFlasksAtStartBossFight = 0;
  bool _watchesBoss = false;             // the camera does
  float _lookAside = 0, _lookSpeed = 0;  // units that the camera looks towards the boss
};
