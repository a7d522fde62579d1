#pragma once
#include <optional>

#include "engine/picture/Renderer.h"

// Shows its object in one colour for a moment, when it is hit.
class ColorFlash : public engine::Component {
  COMPONENT(ColorFlash, engine::Component)
  // Authored.
  bool EnabledEffect = true;
  engine::Ref<engine::Renderer> EntityRenderer;  // if empty, the renderer of its object
  engine::Colour FlashColor;
  float FlashTimeAmount = 0.1f;

  void TriggerColorFlash();  // ignored while a flash runs

 protected:
  void Begin() override;
  void OnDisable() override;

 private:
  engine::Sequence Flash();
  void EndFlash();

  std::optional<engine::Material> flashMat;
  std::optional<engine::Material> originalMat;  // the renderer's own material, if it had one
  bool _waitForFlash = false;
};
