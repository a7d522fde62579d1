/*
 * Accompanies a cutscene video with timed subtitles, voice lines, rumbles and a skip hint.
 * VideoStarted launches these as sequences that run side by side, and VideoEnded stops them and
 * clears what they left on screen. inPlay pairs the two events, so a repeated start, or an end
 * without a start, does nothing.
 */
#include "ui/overlays/SubtitleWidget.h"

#include "audio/FMODAudioManager.h"
#include "core/Core.h"
#include "engine/input/Input.h"
#include "engine/scene/Time.h"
#include "input/InputManager.h"
#include "input/TouchControllerVisibility.h"
#include "story/Cinematics.h"
#include "story/CutsceneData.h"
#include "story/DialogManager.h"

DESCRIBE(SubtitleWidget, FIELDS(videoRaw, dialogLine, canvasText, textBackground, skipHint, skipHintSeconds))

void SubtitleWidget::Wake() {
  HidePicture();
  canvasText->alpha = skipHint->alpha = 0;
  Core::Cinematics->VideoStarted.Add(this, &SubtitleWidget::VideoStarted);
  Core::Cinematics->VideoEnded.Add(this, &SubtitleWidget::VideoEnded);
}

void SubtitleWidget::ShowPicture(engine::Sprite* picture) {
  videoRaw->texture = nullptr;
  videoRaw->sprite = picture;
  videoRaw->SetEnabled(true);
}

void SubtitleWidget::ShowPicture(engine::Texture* film) {
  videoRaw->texture = film;
  videoRaw->SetEnabled(true);
}

void SubtitleWidget::VideoStarted(const CutsceneData& cutscene) {
  if (inPlay) return;
  inPlay = true;
  if (cutscene.CanBeCancelled && !TouchControllerVisibility::Instance) Start(ShowSkipHint());
  if (cutscene.subtitles.empty()) return;
  // The sequences run on after this call returns, so they are given a Ref instead of the
  // parameter's reference.
  const engine::Ref<const CutsceneData> played = &cutscene;
  Start(Speak(played));
  Start(Rumble(played));
}

engine::Sequence SubtitleWidget::Speak(engine::Ref<const CutsceneData> cutscene) {
  float now = 0;
  for (size_t i = 0; i < cutscene->subtitles.size(); ++i) {
    const SubTitleBlock block = cutscene->subtitles[i];
    // Block times count from the start of the sequence, so only the gap is waited for: with blocks
    // from 1 to 3 and from 5 to 6 it waits 1, shows for 2, waits 2 and shows for 1.
    if (block.from > now) co_await engine::Seconds(block.from - now);
    if (!cutscene->voiceOverPrefix.empty()) {
      StopCurrentSound();
      currentSound = Core::Dialog->PlayProgrammerSound(cutscene->voiceOverPrefix + "_" + std::to_string(i));
    }
    dialogLine->text = block.text;
    canvasText->alpha = 1;
    co_await engine::Seconds(block.to - block.from);
    now = block.to;
    canvasText->alpha = 0;
    dialogLine->text.clear();
  }
}

engine::Sequence SubtitleWidget::ShowSkipHint() {
  // Has no end of its own; VideoEnded stops it. The hint is opaque until its last second and then
  // fades, so 0.5 seconds left give an alpha of 0.5. A press refills the time, which also brings
  // back a hint that has faded out.
  for (float left = skipHintSeconds;; left -= engine::Time::delta) {
    if (engine::Input::AnyWentDown()) left = skipHintSeconds;
    skipHint->alpha = std::clamp(left, 0.f, 1.f);
    co_await engine::NextFrame();
  }
}

engine::Sequence SubtitleWidget::Rumble(engine::Ref<const CutsceneData> cutscene) {
  float now = 0;
  for (size_t i = 0; i < cutscene->rumbles.size(); ++i) {
    // A rumble that is not later than the one before it plays at once: times of 2, 2 and 5 give
    // waits of 2, 0 and 3.
    const float wait = std::max(0.f, cutscene->rumbles[i].from - now);
    if (wait > 0) co_await engine::Seconds(wait);
    now += wait;
    Core::Input->ApplyRumble(cutscene->rumbles[i].rumble);
  }
}

void SubtitleWidget::VideoEnded() {
  if (!std::exchange(inPlay, false)) return;
  StopSequences();
  canvasText->alpha = skipHint->alpha = 0;
  StopCurrentSound();
}

void SubtitleWidget::StopCurrentSound() {
  if (currentSound) FMODAudioManager::StopEvent(currentSound);
}
