#pragma once
#include "engine/interface/Graphic.h"
#include "ui/UIWidget.h"

// A colour that pulses over the whole screen.
class GlowWidget : public UIWidget {
  COMPONENT(GlowWidget, UIWidget)
  engine::Colour color = engine::Colour::White();  // of the next glow; white again after it

  void Show(float duration, int loops = 1);  // seconds for each way

 protected:
  void Wake() override { image = Get<engine::Image>(); }
  void Begin() override { image->colour = engine::Colour::Clear(); }

 private:
  void Ended() { color = engine::Colour::White(); }
  engine::Ref<engine::Image> image;
};
