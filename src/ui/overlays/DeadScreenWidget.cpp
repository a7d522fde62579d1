/*
 * Decides what follows a death and runs it as a sequence. OnZerizazuReady hooks OnDead to the
 * player at each spawn, and OnDead tests automatic respawn, boss rush, the Vevida level and the
 * demake in that order, with the ordinary dead screen as the remaining case. The last two are kept
 * in _screen, so the next spawn can stop them halfway. The sequences share the groups, the reverb
 * and one input blocker.
 */
#include "ui/overlays/DeadScreenWidget.h"

#include "audio/AmbientMusicSettings.h"
#include "audio/FMODAudioManager.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "engine/input/Input.h"
#include "input/InputManager.h"
#include "levels/SpawnManager.h"
#include "persistence/PersistentManager.h"
#include "player/Zerizazu.h"
#include "progression/BossRushManager.h"
#include "progression/DemakeManager.h"
#include "ui/UIController.h"
#include "ui/overlays/DialogWidget.h"
#include "ui/overlays/FadeWidget.h"

DESCRIBE(DeadScreenWidget, FIELDS(eventSound, eventSoundDemake, reverbSound, NormalGroup, DemakeGroup, ContinueGroup,
                                  DelayToAnimImage, FadeImageTime, DelayToAnimText, FadeTextTime))

void DeadScreenWidget::Wake() {
  HideAll();
  SpawnManager::OnPlayerSpawn.Add(this, &DeadScreenWidget::OnZerizazuReady);
}

void DeadScreenWidget::OnZerizazuReady(Zerizazu* zerizazu) {
  // Mourn and GameOver set this blocker and don't clear it themselves; the next spawn releases it.
  Core::Input->SetBlocker(kBlocker, false);
  if (_screen) {  // a new level has come first
    _screen.Stop();
    // A stopped sequence never reaches its own last steps, so the picture and the reverb are
    // cleared here in its place.
    HideAll();
    StopReverb();
    if (FadeWidget::instance->FadingOut) FadeWidget::instance->Fade(false, 0);  // or the level would go dark
  }
  // Removing first keeps a single subscription; with two, one death would run OnDead twice.
  zerizazu->OnDead.Remove(this, &DeadScreenWidget::OnDead);  // a respawn can keep the player
  zerizazu->OnDead.Add(this, &DeadScreenWidget::OnDead);
}

void DeadScreenWidget::OnDead() {
  // Read and cleared at every death, even with automatic respawn off, so the flag covers one death
  // and can't linger until a later one.
  const bool ignored = std::exchange(Core::SpawnManager->IgnoreNextAutomaticRespawn, false);
  if (!ignored && Core::SpawnManager->AutomaticRespawn) {
    UIController::instance->HideBossHealth();
    Core::Persistence->RestoreStored();
    Core::SpawnManager->RespawnSafePosition();
    return;
  }
  if (Core::BossRushManager->IsRunning()) {
    Core::Instance()->Start(FailCourse());
    return;
  }

  if (Core::Events->AreInVevidaLevel()) {
    Core::Instance()->Start(RestartChallenge());
    return;
  }

  Core::Instance()->Start(DemakeManager::IsRunning() ? GameOver() : Mourn(), _screen);
}

engine::Sequence DeadScreenWidget::RestartChallenge() {
  constexpr float kStillSeconds = 0.5f, kFadeSeconds = 1.5f;
  const engine::Colour clear = engine::Colour::Clear(), white = engine::Colour::White();
  const engine::Callback<bool> nobody;
  UIController::instance->HideBossHealth();
  StartReverb();
  Core::Audio->PlayOneShot(eventSound);
  co_await engine::Seconds(kStillSeconds);
  // The player could open the pause menu during the wait and leave the level.
  if (Core::Events->AreInVevidaLevel())
    co_await FadeWidget::instance->FadeCoroutine(clear, white, kFadeSeconds, true, nobody);
  // Reached whether or not the player has left the level, so the reverb ends in both cases. The
  // level is tested once more below because the fade took time too, and a respawn must not follow
  // him elsewhere.
  StopReverb();
  HideAll();
  if (!Core::Events->AreInVevidaLevel()) co_return;
  Core::Persistence->RestoreStored();
  Core::SpawnManager->RespawnVevidaSameLevel(true, white);
}

engine::Sequence DeadScreenWidget::FailCourse() {
  constexpr float kStillSeconds = 1, kFadeSeconds = 2.5f, kFadeDelay = 0.5f;
  StartReverb();
  Core::Input->SetBlocker(kBlocker, true);
  UIController::instance->HideBossHealth();
  Core::Audio->PlayOneShot(eventSound);
  co_await engine::Seconds(kStillSeconds);
  StopReverb();
  UIController::instance->PlayBossRushRankAudio(false);
  co_await FadeWidget::instance->FadeCoroutine(true, kFadeSeconds, kFadeDelay);
  // Waits another 2.5 seconds once the fade's sequence has returned, and only then releases the
  // input and ends the course.
  co_await engine::Seconds(kFadeSeconds);
  HideAll();
  Core::Input->SetBlocker(kBlocker, false);
  Core::BossRushManager->EndCourse(false);
}

// ---- the screen

static engine::Sequence Reveal(engine::Ref<engine::Group> group, float delay, float seconds) {
  // Counted in real time, so a slowed or halted game clock doesn't hold the picture back.
  co_await engine::RealSeconds(delay);
  const engine::Tween fade = engine::Tween::Alpha(*group, 1, seconds);
  co_await fade;
}

engine::Sequence DeadScreenWidget::Mourn() {
  while (UIController::instance->dialogWidget->IsShowingDialog()) co_await engine::RealSeconds(kLookAtDialogSeconds);
  StartReverb();
  Core::Input->SetBlocker(kBlocker, true);
  UIController::instance->HideBossHealth();
  Core::Audio->PlayOneShot(eventSound);
  // With the default times the picture starts at 1 s and is full at 3.15 s, the words start at
  // 4.15 s and are full at 4.65 s, and only from then on does a key count.
  co_await Reveal(NormalGroup, DelayToAnimImage, FadeImageTime);
  co_await AskForKey();
  co_await Darken(kFadeOutSeconds);
  BringBack();
}

engine::Sequence DeadScreenWidget::AskForKey() {
  co_await Reveal(ContinueGroup, DelayToAnimText, FadeTextTime);
  // Tests for a key being held, not for a new press, so one held since before the words appeared
  // ends the wait at once.
  co_await engine::Until([] { return engine::Input::AnyHeld(); });
}

// By the clock: a level's script may fade as well meanwhile, and a fade that is replaced never calls back. If it also
// changes the level, OnZerizazuReady ends this.
engine::Sequence DeadScreenWidget::Darken(float seconds) {
  FadeWidget::instance->Fade(true, seconds);
  co_await engine::Seconds(seconds);
  co_await engine::Until([] { return !Core::LevelManager->InsideChangeLevel; });
}

void DeadScreenWidget::BringBack() {
  StopReverb();
  HideAll();
  Core::Logic->Zerizazu->Respawn();
}

engine::Sequence DeadScreenWidget::GameOver() {
  constexpr float kFadeSeconds = 1;
  Core::Input->SetBlocker(kBlocker, true);
  UIController::instance->HideBossHealth();
  Core::Audio->Ambient->StopCurrent();
  co_await engine::RealSeconds(DelayToAnimImage);
  Core::Audio->Ambient->SetSceneParams(eventSoundDemake, "", {}, "");
  // The delay was already waited out above, hence the 0 here: the fanfare has to start together
  // with the picture, not before the pause.
  co_await Reveal(DemakeGroup, 0, FadeImageTime);
  co_await AskForKey();
  co_await Darken(kFadeSeconds);
  LeaveArcade();
}

// Stops no reverb, unlike BringBack, because GameOver doesn't start one.
void DeadScreenWidget::LeaveArcade() {
  HideAll();
  Core::DemakeManager->EndDemakeRun(false, 0);
}

void DeadScreenWidget::HideAll() {
  for (const auto& group : {NormalGroup, DemakeGroup, ContinueGroup}) {
    // A fade still running would raise the alpha again after it has been set to 0.
    engine::Tween::Kill(*group);
    group->alpha = 0;
  }
}

void DeadScreenWidget::StartReverb() {
  // There is one handle for the reverb. Starting a second over it would leave the first playing
  // with nothing to stop it by.
  StopReverb();
  Core::Audio->PlayEventNoCatalog(reverbInstance, reverbSound, glm::vec3(0));
}

void DeadScreenWidget::StopReverb() { FMODAudioManager::StopEvent(reverbInstance); }
