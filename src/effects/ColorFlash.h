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
  void OnDisable() override;

 private:
  engine::Sequence Flash();
  void EndFlash();

  std::optional<engine::Material> flashMat;
  std::optional<engine::Material> originalMat;  // if it had one of its own before
  bool _waitForFlash = false;
};
