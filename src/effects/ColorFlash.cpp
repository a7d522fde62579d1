/*
 * Swaps a renderer's material for a single-colour one for FlashTimeAmount seconds and then puts
 * the old look back. _waitForFlash is set from the swap until EndFlash, which is called by the
 * sequence or by OnDisable.
 */
#include "effects/ColorFlash.h"

DESCRIBE(ColorFlash, FIELDS(EnabledEffect, EntityRenderer, FlashColor, FlashTimeAmount) CALLS(TriggerColorFlash))

void ColorFlash::Begin() {
  if (!EntityRenderer) EntityRenderer = Get<engine::Renderer>();
  constexpr std::string_view kShader = "Sprites/DefaultColorFlash";
  if (!engine::Material::HasShader(kShader)) return engine::Warn("No shader " + std::string(kShader));
  flashMat.emplace(kShader);
  flashMat->Set("_FlashColor", FlashColor);
  flashMat->Set("_FlashAmount", 1);
}

void ColorFlash::TriggerColorFlash() {
  if (EnabledEffect && EntityRenderer && flashMat && !_waitForFlash) Start(Flash());
}

engine::Sequence ColorFlash::Flash() {
  _waitForFlash = true;
  originalMat.reset();
  // A material of the renderer's own is copied, since the next line overwrites it. A renderer that
  // still shows the shared one needs no copy: EndFlash hands it that one again.
  if (EntityRenderer->SharedMaterial() != EntityRenderer->material.Get()) originalMat = EntityRenderer->OwnMaterial();
  EntityRenderer->OwnMaterial() = *flashMat;
  co_await engine::Seconds(FlashTimeAmount);
  EndFlash();
}

void ColorFlash::EndFlash() {
  _waitForFlash = false;
  if (!EntityRenderer) return;
  if (originalMat)
    EntityRenderer->OwnMaterial() = *originalMat;
  else
    EntityRenderer->SetMaterial(EntityRenderer->material);
}

void ColorFlash::OnDisable() {
  if (_waitForFlash) EndFlash();
}
