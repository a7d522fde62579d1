#pragma once
#include "engine/interface/Text.h"

enum class PadButton { A, B, Y, X, Down, Up, Left, Right };

// A prompt with a button and a label that follows the player on the screen. Its object needs a Group.
class InteractionSignal : public engine::Component {
  COMPONENT(InteractionSignal, engine::Component)
  // Authored.
  engine::Ref<engine::Text> label;
  engine::Ref<engine::Image> yIcon, downIcon;
  float yOffset = 5;  // points above the player's position

  void SetText(const std::string& text) { label->text = text; }
  void Show(PadButton btn);  // buttons other than Y and Down keep the icon that is shown
  void Hide() { Need<engine::Group>().alpha = 0; }

 protected:
  void Tick() override;
};
