#pragma once
#include <optional>

#include "engine/picture/Renderer.h"

// Shows its object in one colour for a moment, when it is hit.
class ColorFlash : public engine::Component {
  COMPONENT(ColorFlash, engine::Component)
  // Authored.
  bool EnabledEffect = true;
  engine::Ref<engine::Renderer> EntityRenderer;  // none: the one beside it
  engine::Colour FlashColor;
  float FlashTimeAmount = 0.1f;

  void TriggerColorFlash();  // one at a time

 protected:
  void Begin() override;

 private:
  engine::Sequence Flash();

  std::optional<engine::Material> flashMat;
  engine::SequenceHandle _flash;
};
