/*
 * Turns the callbacks of the boss music into a clock that attacks can await. The helper hooks onto
 * the music when it starts, stores the bar and marker that a callback tells, and raises its events
 * later, from its own Tick. RarazodAudio hears these, stamps them with its clock and counts them,
 * and its waits poll the clock or the counters once a frame. Without a helper in the scene, the
 * waits for bars and markers never end.
 */
#include "bosses/kinds/rarazod/RarazodAudio.h"

#include "bosses/framework/BossFightManager.h"
#include "bosses/kinds/rarazod/RarazodAnimation.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Time.h"

DESCRIBE(BossAudioSyncHelper)
DESCRIBE(RarazodAudio)

void BossAudioSyncHelper::Wake() {
  bossfightAudio = Get<BossFightAudio>();
  bossfightAudio->OnBossMusicStarts.Add(this, &BossAudioSyncHelper::BossfightAudio_OnBossMusicStarts);
}

void BossAudioSyncHelper::BossfightAudio_OnBossMusicStarts() {
  bossfightAudio->OnBossMusicStarts.Remove(this, &BossAudioSyncHelper::BossfightAudio_OnBossMusicStarts);
  InitCallback();
}

void BossAudioSyncHelper::InitCallback() {
  using enum engine::EventCallbackType;
  musicInstance = bossfightAudio->GetCurrentMusicInstance();
  musicInstance.SetCallback({this, &BossAudioSyncHelper::BeatEventCallback},
                            unsigned(TIMELINE_MARKER) | unsigned(TIMELINE_BEAT));
}

// Only stores what was told; listeners run from Tick. A second marker before the next Tick
// replaces the first.
void BossAudioSyncHelper::BeatEventCallback(engine::EventCallbackType type, engine::EventInstance,
                                            engine::EventCallbackParameters& told) {
  if (type == engine::EventCallbackType::TIMELINE_BEAT) timelineInfo.currentMusicBar = told.bar;
  if (type != engine::EventCallbackType::TIMELINE_MARKER) return;
  timelineInfo.lastMarker = told.marker;
  timelineInfo.updatedMarker = true;
}

void BossAudioSyncHelper::Tick() {
  // The bar goes before the marker, so that a marker is filed under the bar it opens. If bar 9 and
  // an attack marker arrive together, LastBar is already 9 when lastAttackMarkerBar is taken.
  if (timelineInfo.currentMusicBar != LastBar) {
    LastBar = timelineInfo.currentMusicBar;
    OnBar();
  }
  if (!std::exchange(timelineInfo.updatedMarker, false)) return;
  lastMarker = timelineInfo.lastMarker;
  lastMarketBar = LastBar;
  OnMarker(lastMarker);
}

void BossAudioSyncHelper::Gone() {
  musicInstance.stop(engine::STOP_MODE::IMMEDIATE);
  musicInstance.release();
}

// ---- keeping time

void RarazodAudio::Wake() {
  Owner = Get<Rarazod>();
  bossAudioSync = engine::Scene::FindAny<BossAudioSyncHelper>();
  if (!bossAudioSync) return;
  bossAudioSync->OnBar.Add(this, &RarazodAudio::NewBarBegins);
  bossAudioSync->OnMarker.Add(this, &RarazodAudio::NextMarker);
}

void RarazodAudio::OnUpdate() {
  // A delta of 0 means a pause and adds nothing, while slowed time still counts at its real speed.
  if (engine::Time::delta > 0) timeSinceLevelLoad += engine::Time::unscaledDelta;
}

void RarazodAudio::NewBarBegins() {
  lastTimeSpanBetweenBars = timeSinceLevelLoad - lastBarTime;
  lastBarTime = timeSinceLevelLoad;
  ++_bars;
  OnBarBegins(*this);
}

void RarazodAudio::NextMarker(const std::string& marker) {
  ++_markers;
  // Listeners here still see the previous phase, and those of OnAttackMarker the previous marker's
  // time and bar, since these are renewed afterwards.
  OnNextMarker(*this);
  if (marker == BRIDGE_MARKER) currentAudioPhase = RARAZOD_PHASES::BRIDGE;
  if (marker == PHASE_MARKER) currentAudioPhase = RARAZOD_PHASES::SECOND;
  if (marker != ATTACK_MARKER) return;
  ++_attackMarkers;
  OnAttackMarker(*this);
  lastAttackMarker = timeSinceLevelLoad;
  lastAttackMarkerBar = LastBar();
}

engine::Sequence RarazodAudio::WaitUntilTime(float time) {
  while (timeSinceLevelLoad < time) co_await engine::NextFrame();
}

// Comparing a counter, not a flag, lets several sequences notice the same change without consuming
// it. What happened before the wait began doesn't count.
engine::Sequence RarazodAudio::WaitUntilChanges(const int& counter) {
  const int before = counter;
  while (counter == before) co_await engine::NextFrame();
}

// Waits for at least one new bar, even in a valid one: from bar 3 or from bar 4 it returns at bar
// 5.
engine::Sequence RarazodAudio::WaitUntilNextValidBar() {
  do co_await WaitUntilBarFinishes();
  while (!IsLastBarValid());
}

engine::Sequence RarazodAudio::WaitUntilAnticipationPeriod() {
  constexpr float kTolerance = 0.1f;
  // With a marker at 10 seconds the target is 10 + 5.334 - 0.1 = 15.234. The tolerance accepts a
  // bar that begins slightly early, which would otherwise cost one more bar.
  const float target = lastAttackMarker + 2 * kBar - kTolerance;
  do co_await WaitUntilBarFinishes();
  while (timeSinceLevelLoad < target);
}

void RarazodAudio::SetMusic(const std::string& parameter, float value) {
  if (bossAudioSync) bossAudioSync->bossfightAudio->SetBossTrackParam(parameter, value);
}

bool RarazodAudio::GetRarazodVoice() const {
  return bossAudioSync && bossAudioSync->bossfightAudio->GetBossTrackParam("RarazodVoice").Value() > 0;
}

// ---- her own sounds

bool RarazodAudio::ScytheBurns() const { return static_cast<Rarazod&>(*Owner).AnimatorInyector->IsScytheOnFire(); }

void RarazodAudio::PlayRisingScytheAnticipationLoopAudio() {
  Play_AUDIO(ScytheBurns() ? Rarazod_RisingScytheAnticipationFire : Rarazod_RisingScytheAnticipationNoFire);
}

void RarazodAudio::PlayRisingScytheSlashAudio() {
  Play_AUDIO(ScytheBurns() ? Rarazod_RisingScytheSlashFire : Rarazod_RisingScytheSlashNoFire);
}

void RarazodAudio::StopMeleeAudios() {
  engine::Note("<color=red>STOP MELEE AUDIOS</color>");
  Stop_AUDIO(Rarazod_SlashAnticipation);
  Stop_AUDIO(Rarazod_SlashAttack);
}
