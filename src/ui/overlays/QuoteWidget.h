#pragma once
#include "engine/base/Event.h"
#include "ui/controls/BaseMenuScreen.h"

// Fades a quotation in, keeps it for a while and fades it out. The back button closes it early.
class QuoteWidget : public BaseMenuScreen {
  COMPONENT(QuoteWidget, BaseMenuScreen)
  bool IsOpen = false;  // until it has faded out

  void Open(float fadeIn, float active, float fadeOut, engine::Callback<> finish);  // seconds
  void Open() override;
  void Close() override;

 protected:
  void OnOpen() override { Start(Stay(), _stay); }
  void OnClose() override;

 private:
  engine::Sequence Stay();

  float fadeInTime = 0, timeActive = 0, fadeOutTime = 0;
  engine::Callback<> onFinish;
  bool IsClosing = false;
  engine::SequenceHandle _stay;
};
