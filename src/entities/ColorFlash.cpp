/*
 * Swaps the renderer's material for a one-colour copy during FlashTimeAmount, then restores the
 * earlier look. Begin prepares the flash material; if the shader is missing, it stays empty and
 * triggers do nothing.
 */
#include "entities/ColorFlash.h"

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
  // A trigger during a running flash is dropped. A second flash would save the flash material as
  // the look to restore.
  if (EnabledEffect && EntityRenderer && flashMat && !_flash) Start(Flash(), _flash);
}

engine::Sequence ColorFlash::Flash() {
  const engine::Ref<engine::Material> shared = EntityRenderer->material;
  const bool hadItsOwn = EntityRenderer->SharedMaterial() != shared.Get();
  const engine::Material before = EntityRenderer->OwnMaterial();
  EntityRenderer->OwnMaterial() = *flashMat;
  co_await engine::Seconds(FlashTimeAmount);
  if (hadItsOwn)
    EntityRenderer->OwnMaterial() = before;
  else
    EntityRenderer->SetMaterial(shared);
}
