#pragma once
#include "engine/interface/Canvas.h"
#include "engine/interface/Graphic.h"
#include "engine/interface/Text.h"
#include "engine/sound/Sound.h"
#include "ui/UIWidget.h"

class CutsceneData;

// Shows a cutscene's pictures and subtitles and how to skip it, and plays its voice lines and rumbles at their times.
class SubtitleWidget : public UIWidget {
  COMPONENT(SubtitleWidget, UIWidget)
  // Authored.
  engine::Ref<engine::Image> videoRaw;
  engine::Ref<engine::Text> dialogLine;
  engine::Ref<engine::Group> canvasText;
  engine::Ref<engine::Object> textBackground;
  engine::Ref<engine::Group> skipHint;  // says how to skip; touch controls have their own
  float skipHintSeconds = 4;            // that it stays, at the start and after each press

  void EnableSubtitleBackground(bool enable) { textBackground->SetActive(enable); }
  void ShowPicture(engine::Sprite* picture);
  void ShowPicture(engine::Texture* film);
  void HidePicture() { videoRaw->SetEnabled(false); }

 protected:
  void Wake() override;

 private:
  void VideoStarted(const CutsceneData& cutscene);
  void VideoEnded();
  engine::Sequence Speak(engine::Ref<const CutsceneData> cutscene);
  engine::Sequence ShowSkipHint();
  engine::Sequence Rumble(engine::Ref<const CutsceneData> cutscene);
  void StopCurrentSound();

  bool inPlay = false;
  engine::EventInstance currentSound;
};
