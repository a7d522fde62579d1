/*
 * Ties a boss's life to the life bar, the music, the camera, the phases and the metrics. Init
 * subscribes to his damage and death: a hit looks up the phase again, and death closes the fight.
 * StartBossFight opens it, and Tick then feeds the life to the music until OnDeathBoss clears
 * IsFightStarted. The closing chord has a path of its own: AwaitClosingChord sets a deadline, a
 * marker in the music may bring it forward, and the Tick of the audio sends the broadcast.
 */
#include "bosses/framework/BossFightManager.h"

#include <algorithm>

#include "analytics/MetricManager.h"
#include "audio/AmbientMusicSettings.h"
#include "audio/FMODAudioManager.h"
#include "camera/CameraManager.h"
#include "camera/CameraPlayerOffset.h"
#include "core/EventManager.h"
#include "core/Log.h"
#include "core/LogicManager.h"
#include "enemies/framework/Enemy.h"
#include "engine/files/Preferences.h"
#include "engine/math/Motion.h"
#include "engine/scene/Time.h"
#include "engine/scripts/LevelScript.h"
#include "levels/LevelManager.h"
#include "player/Zerizazu.h"
#include "progression/AchievementsManager.h"
#include "ui/UIController.h"

DESCRIBE(BossFightAudio, FIELDS(BossTrackId) CALLS(PlayBossTrack, StopBossTrack, SetBossTrackState, SetBossEndingMusic,
                                                   SetBossTrackParam, AwaitClosingChord))
DESCRIBE(BossFightMetrics)
DESCRIBE(BossPhase, FIELDS(Id, PhaseInterval))
DESCRIBE(BossFightManager, FIELDS(onStartBossFight, onFinishBossFight, Boss, Phases, BossCountsTowardsAC43, ShowLifeBar,
                                  SpawnPoint) CALLS(Init, EnableLifeBar, SetZerizazuOnSpawnPoint, AddProgressToAC43)
                               CALL(StartBossFight, void()) CALL(StartBossFight, void(bool)))

// ---- music

engine::EventInstance BossFightAudio::GetEventInstanceByKey(const std::string& id) {
  return id.empty() ? engine::EventInstance() : Core::Audio->CreateEvent(id, glm::vec3(0));
}

void BossFightAudio::PlayBossTrack() {
  if (!_bossMusicInstance) return;
  OnBossMusicStarts();
  _bossMusicInstance.start();
}

void BossFightAudio::StopBossTrack() { FMODAudioManager::StopEvent(_bossMusicInstance); }

void BossFightAudio::SetBossTrackState(float value) {
  _bossMusicInstance.Parameter("Intensity").SetValue(std::clamp(value, 0.f, 100.f));
}

void BossFightAudio::SetBossEndingMusic(float value) {
  _bossMusicInstance.Parameter(BossFightManager::Ending).SetValue(std::clamp(value, 0.f, 1.f));
}

void BossFightAudio::AwaitClosingChord() {
  constexpr double kPatience = 12;  // seconds, should the music never come to it
  // With the clock at 100 the deadline is 112; a chord marked at 104 brings it forward to 104, and
  // the next Tick broadcasts.
  _chordDue = engine::Time::clock + kPatience;
  _closing = _bossMusicInstance ? _bossMusicInstance : Core::Audio->Ambient->AudioInstance();
  _closing.SetCallback({this, &BossFightAudio::HearMarker}, unsigned(engine::EventCallbackType::TIMELINE_MARKER));
}

void BossFightAudio::HearMarker(engine::EventCallbackType, engine::EventInstance,
                                engine::EventCallbackParameters& told) {
  // After the broadcast _chordDue is 0, and the smaller of 0 and the clock stays 0, so later
  // chords don't set it off again.
  if (told.marker == "Chord") _chordDue = std::min(_chordDue, engine::Time::clock);
}

void BossFightAudio::Tick() {
  const Zerizazu* player = Core::Logic->Zerizazu;
  // The wait isn't given up here: _chordDue stays, and is looked at again once there is a living
  // player.
  if (!_chordDue || !player || player->Status.Dead) return;  // no triumph over his death
  const bool over =
      _closing.State() == engine::PlaybackState::STOPPED || !_closing.Parameter(BossFightManager::Ending).Value();
  if (!over && engine::Time::clock < _chordDue) return;
  _chordDue = 0;
  engine::LevelScript::Broadcast("CLOSING CHORD");
}

// ---- metrics

static constexpr std::string_view kTries = "BOSS_TRIES";

void BossFightMetrics::StartBossFight() {
  if (Enabled()) ReportStart();
}

void BossFightMetrics::EndBossFight() {
  if (Enabled()) ReportWin("NORMAL_BOSS_KILLED");
}

void BossFightMetrics::ReportStart() {
  Log::Trace("Metrics", "Boss fight Nº" + std::to_string(int(engine::Preferences::Number(kTries))) + " started.");
}

void BossFightMetrics::ReportWin(const std::string& metric) {
  // A win without a stored count is sent as 1. The key doesn't name a boss, so it is removed
  // below, before the next fight can find it.
  const int tries = int(engine::Preferences::Number(kTries, 1));
  Core::Metrics->CustomEvent(metric, "", float(tries));
  Log::Trace("Metrics", "Boss fight Nº " + std::to_string(tries) + " was successful.");
  engine::Preferences::Remove(kTries);
}

// ---- the fight

static float FlasksOfPlayer() { return Core::Logic->Zerizazu ? Core::Logic->Zerizazu->Stats.Flask.Current() : 0; }

void BossFightManager::Wake() {
  Audio = Get<BossFightAudio>();
  Metrics = Get<BossFightMetrics>();
}

void BossFightManager::Init() {
  if (!Boss) return;
  SetCurrentActivePhase();
  // Removed before it is added, so that calling Init again for the same boss doesn't handle one
  // hit or death twice.
  Boss->OnDamaged.Remove(this, &BossFightManager::OnDamageBoss);
  Boss->OnDamaged.Add(this, &BossFightManager::OnDamageBoss);
  Boss->OnDeath.Remove(this, &BossFightManager::OnDeathBoss);
  Boss->OnDeath.Add(this, &BossFightManager::OnDeathBoss);
}

void BossFightManager::StartBossFight(bool playBossTrack) {
  if (Boss->Status.Dead) return;  // killed in its intro: nothing would take the bar away again
  EnableLifeBar(true);
  SetCurrentActivePhase();
  if (playBossTrack) {
    Audio->PlayBossTrack();
    Audio->SetBossTrackState(BossCurrentLifeNormalized());
  }
  Metrics->StartBossFight();
  IsFightStarted = true;
  numFlasksAtStartBossFight = FlasksOfPlayer();
  onStartBossFight();
}

// The parameter goes from 0 to 100 but gets the life in points on purpose: only the last 100 points change the music.
void BossFightManager::Tick() {
  if (IsFightStarted && Boss) Audio->SetBossTrackState(Boss->CurrentLife());
  KeepInView();
}

// Most arenas are wider than the picture, and many attacks begin at the far wall: the camera looks between the two. It
// never cuts the player off for that: the farther the boss is outside a picture that can't hold both, the more it
// returns to the player. After the fight, and after a fall that begins it anew, it glides back.
void BossFightManager::KeepInView() {
  constexpr float kMargin = 1.25f, kSeconds = 0.3f, kHardlySeen = 0.01f;
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (!player || !CameraManager::Instance) return;
  engine::CameraRig& rig = *CameraManager::Instance->CameraRig;
  float aside = 0;
  if (_watchesBoss && Boss) {
    const float half = rig.ScreenSize().x / 2, reach = half - kMargin, x = player->Position().x;
    const engine::RigTarget* target = CameraManager::Instance->CameraPlayerOffset->PlayerTarget();
    // What the goal has beyond the player's place and the rig's offset; it is added again below,
    // so that it isn't lost.
    const float byStick = target ? rig.Goal().x - target->Place().x - rig.offset.x : 0;  // he may look around
    // With a picture 20 wide, reach is 8.75. At a distance of 12 the camera goes 6 towards the
    // boss, the middle; at 22 he is 3.25 beyond what the picture can hold, and it goes 5.5; from
    // 27.5 on it stays with the player.
    const float away = Boss->Position().x - x, distance = std::abs(away), outside = distance - (half + reach);
    const float towards = std::min(distance / 2, std::clamp(reach - outside, 0.f, reach));
    // Clamped around the player, so the place aimed at keeps him at least kMargin inside the
    // picture, whatever the stick adds. The result is an offset from the rig's goal.
    aside = std::clamp(x + std::copysign(towards, away) + byStick, x - reach, x + reach) - rig.Goal().x;
  } else if (std::abs(_lookAside) < kHardlySeen) {
    return;
  }
  _lookAside = engine::SmoothDamp(_lookAside, aside, _lookSpeed, kSeconds);
  rig.Influence({_lookAside, 0});
}

void BossFightManager::OnDeathBoss() {
  EnableLifeBar(false);
  Metrics->EndBossFight();
  Audio->SetBossTrackState(BossCurrentLifeNormalized());
  // Comes before the listeners: if one of them calls AwaitClosingChord while Ending is still 0,
  // the music counts as over and the next Tick broadcasts without waiting for the chord.
  Audio->SetBossEndingMusic(1);
  IsFightStarted = false;
  onFinishBossFight();
}

void BossFightManager::Gone() {
  if (IsFightStarted) EnableLifeBar(false);
}

void BossFightManager::EnableLifeBar(bool enable) {
  // Set before the interface is looked for, so the camera watches the boss without one too.
  // Switching on needs a Boss; switching off returns before he is used.
  _watchesBoss = enable;
  if (!UIController::instance) return;
  if (!enable) return UIController::instance->HideBossHealth();
  if (ShowLifeBar) UIController::instance->ShowBossHealth(*Boss);
  Boss->UseHealthBar = false;
}

float BossFightManager::BossCurrentLifeNormalized() const {
  return Boss->Stats.Life.Base > 0 ? Boss->CurrentLife() / Boss->Stats.Life.Base * 100 : 0;
}

const BossPhase* BossFightManager::GetCurrentPhase() const {
  // No boss, or one that is switched off, counts as full life. Both ends belong to a range: with
  // 50 to 100 and 0 to 50, a life of 50 goes to whichever is listed first.
  const float life = Boss && Boss->Host().Active() ? BossCurrentLifeNormalized() : 100;
  for (const BossPhase& phase : Phases)
    if (phase.PhaseInterval.x <= life && life <= phase.PhaseInterval.y) return &phase;
  return nullptr;
}

void BossFightManager::SetCurrentActivePhase() {
  const BossPhase* current = GetCurrentPhase();
  // A life that falls between the ranges leaves the last phase active.
  if (!current) return;
  CurrentBossPhaseId = current->Id;
  for (BossPhase& phase : Phases) phase.IsActive = phase.Id == CurrentBossPhaseId;
}

glm::vec3 BossFightManager::GetZerizazuSpawnPoint() const { return SpawnPoint->Position(); }

void BossFightManager::SetZerizazuOnSpawnPoint() {
  if (Zerizazu* player = Core::Logic->Zerizazu) player->Teleport(GetZerizazuSpawnPoint());
}

void BossFightManager::AddProgressToAC43() {
  if (!BossCountsTowardsAC43) return;
  // Named after the level, so a level counts once. The flag is set only together with the
  // progress, so after a win with another number of flasks a later one can still count. Each boss
  // adds 100 / 11, about 9.09, and eleven make 100.
  const std::string flag = Core::LevelManager->GetCurrentLevelName() + "_BOSSDEAD_AC43";
  if (Core::Events->GetFlag(flag)) return engine::Note("There was previously an increase to AC43 due to this boss!");
  if (FlasksOfPlayer() != numFlasksAtStartBossFight) return;
  Core::AchievementsManager->Achievements.at("AC43").AddProgress(100.f / TOTAL_NUMBER_OF_BOSSES_FOR_AC43);
  Core::Events->SetFlag(flag, true);
}
