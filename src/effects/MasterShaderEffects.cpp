/*
 * Sets colours, strengths and keywords on one renderer's own material. Tint, flash and colorize
 * reach it through Look; the timed ones are sequences on this component, and both kinds of lerp
 * share Fade. Tint and flash use the same strength and keyword, so the end of a flash also
 * switches off a tint set before it. The damage blink stands apart: it runs on UIController with
 * its own reference to the renderer.
 */
#include "effects/MasterShaderEffects.h"

#include <algorithm>
#include <cmath>

#include "core/LogicManager.h"
#include "engine/math/Motion.h"
#include "levels/LevelInitializer.h"
#include "levels/LevelManager.h"
#include "ui/UIController.h"

DESCRIBE(MasterShaderEffects, FIELDS(EntityRenderer, FlashTimeAmount, damageEffectTestMaterial, applyLevelEffects)
                                  CALLS(TriggerColorFlash, DeactivateColorize, TestDamageEffect))

void MasterShaderEffects::Wake() {
  if (!EntityRenderer) EntityRenderer = Get<engine::SpriteRenderer>();
}

void MasterShaderEffects::Begin() {
  if (!applyLevelEffects) return;
  TakeOnLevelLight();
  // Most sections of a level begin before its logic is there, or while the player is still in another level.
  LevelManager::OnLevelPreLoaded.Add(this, [this](Level*, Level*) { TakeOnLevelLight(); });
}

void MasterShaderEffects::TakeOnLevelLight() {
  // While there is no level configuration yet, nothing is applied; the event that Begin listens to
  // tries again.
  if (const LevelInitializer* level = Core::Logic->CurrentLevelConfig) level->ApplyLevelColorEffects(*this);
}

void MasterShaderEffects::OnDisable() {
  if (_waitForFlash) EndFlash();
}

// Both kinds of colouring fade in the same way. Several fades of one strength may run: the last one to write is seen.
engine::Sequence MasterShaderEffects::Fade(const char* keyword, const char* strength, float origin, float end,
                                           float seconds, engine::Callback<> callback) {
  // The keyword is switched on and left on: after a fade to 0 the effect is still enabled, at
  // strength 0.
  Look().SetKeyword(keyword, true);
  for (float elapsed = 0; elapsed < seconds; elapsed += engine::Time::delta) {
    Look().Set(strength, engine::Lerp(origin, end, elapsed / seconds));
    co_await engine::NextFrame();
  }
  // The loop ends without writing the exact end value, so that is done here. With 0 seconds the
  // loop is skipped, nothing is divided by zero, and the strength jumps straight to the end.
  Look().Set(strength, end);
  callback();
}

// ---- tint

void MasterShaderEffects::SetColorTint(const engine::Colour& color, float, bool enabled) {
  SetColorTintStrength(1);
  Look().Set("_LerpColor", color);
  Look().SetKeyword("COLOR_LERP_ON", enabled);
}

void MasterShaderEffects::SetColorTintStrength(float v) { Look().Set("_LerpAmount", v); }

void MasterShaderEffects::TriggerColorTintLerp(float origin, float end, float seconds, engine::Callback<> callback) {
  Start(Fade("COLOR_LERP_ON", "_LerpAmount", origin, end, seconds, callback));
}

void MasterShaderEffects::TriggerColorFlash() {
  if (!_waitForFlash) Start(Flash());
}

engine::Sequence MasterShaderEffects::Flash() {
  _waitForFlash = true;
  SetColorTintStrength(1);
  Look().SetKeyword("COLOR_LERP_ON", true);
  // Counted in real time, unlike the fades, which add up Time::delta.
  co_await engine::RealSeconds(FlashTimeAmount);
  EndFlash();
}

void MasterShaderEffects::EndFlash() {
  _waitForFlash = false;
  if (!EntityRenderer) return;
  SetColorTintStrength(0);
  Look().SetKeyword("COLOR_LERP_ON", false);
}

// ---- colorize

void MasterShaderEffects::SetColorizeData(const engine::Colour& colorizeColor, const engine::Colour& colorizeMultColor,
                                          float colorizeAmount) {
  Look().SetKeyword("COLORIZE_ON", true);
  Look().Set("_ColorizeColor", colorizeColor);
  Look().Set("_ColorizeMultColor", colorizeMultColor);
  SetColorizeStrength(colorizeAmount);
}

void MasterShaderEffects::SetColorizeStrength(float v) { Look().Set("_ColorizeStrength", v); }

// A sprite that still shares its material keeps sharing it.
void MasterShaderEffects::DeactivateColorize() {
  // Reads the keyword through SharedMaterial because Look would give the renderer a material of
  // its own just for the question.
  const engine::Material* shown = EntityRenderer->SharedMaterial();
  if (shown && shown->HasKeyword("COLORIZE_ON")) Look().SetKeyword("COLORIZE_ON", false);
}

void MasterShaderEffects::TriggerColorizeLerp(float origin, float end, float seconds, engine::Callback<> callback) {
  Start(Fade("COLORIZE_ON", "_ColorizeStrength", origin, end, seconds, callback));
}

void MasterShaderEffects::TriggerColorizeLerpInOut(float secondsIn, float secondsOut) {
  // Two runs at once would both write the strength, so the earlier one is stopped first. The
  // handle covers only runs started here, not those of TriggerColorizeLerp.
  lerpInOut.Stop();
  Start(FadeInAndOut(secondsIn, secondsOut), lerpInOut);
}

engine::Sequence MasterShaderEffects::FadeInAndOut(float secondsIn, float secondsOut) {
  // The fade out starts only when this one has finished, so the whole takes secondsIn plus
  // secondsOut.
  co_await Fade("COLORIZE_ON", "_ColorizeStrength", 0, 1, secondsIn, engine::Callback<>());
  co_await Fade("COLORIZE_ON", "_ColorizeStrength", 1, 0, secondsOut, engine::Callback<>());
}

void MasterShaderEffects::ColorizeWave(float frec) {
  // Shifts the sine from -1..1 to 0..1: a sine of 0 gives strength 0.5. With frec 2, one pulse
  // takes about 3.14 on the clock. Only the strength is set, so the colorize keyword must already
  // be on, for instance through SetColorizeData.
  SetColorizeStrength(float(std::sin(engine::Time::clock * frec) + 1) * 0.5f);
}

// ---- damage blink

void MasterShaderEffects::SetDamageEffectFromMaterial(const engine::Material& m) {
  Look().Set("_DamageEffectColor", m.GetColour("_Color"));
  Look().Set("_DamageEffectHighlight", m.GetColour("_Highlight"));
  Look().Set("_DamageEffectTimescale", m.GetFloat("_TimeScale"));
}

void MasterShaderEffects::TestDamageEffect() {
  if (damageEffectTestMaterial) SetDamageEffectFromMaterial(*damageEffectTestMaterial);
  Look().SetKeyword("DAMAGE_EFFECT_ON", true);
}

void MasterShaderEffects::DamageEffectBlink(float, float blinkSeconds, const engine::Material* effectMaterial) {
  if (!EntityRenderer) return;
  if (!effectMaterial) effectMaterial = damageEffectTestMaterial;
  if (effectMaterial) SetDamageEffectFromMaterial(*effectMaterial);
  // Started on the screens' controller so that the blink can outlast this component and still
  // clear its keyword. Without a controller there is no blink.
  if (UIController* screens = UIController::instance) screens->Start(Blink(EntityRenderer, blinkSeconds));
}

static bool IsIgnored(const engine::SpriteRenderer& renderer) {
  const engine::Material* material = renderer.SharedMaterial();
  // Compares only the beginning, so a longer name that starts this way is ignored too.
  return material && material->Name().starts_with(MasterShaderEffects::MATERIAL_TO_IGNORE);
}

engine::Sequence MasterShaderEffects::Blink(engine::Ref<engine::SpriteRenderer> renderer, float seconds) {
  if (IsIgnored(*renderer)) co_return;
  renderer->OwnMaterial().SetKeyword("DAMAGE_EFFECT_ON", true);
  co_await engine::RealSeconds(seconds);
  // The renderer may show an ignored material when the time is up. Clearing the keyword then would
  // touch that one, so this waits until another is shown or the renderer is gone.
  co_await engine::Until([&] { return !renderer || !IsIgnored(*renderer); });
  if (renderer) renderer->OwnMaterial().SetKeyword("DAMAGE_EFFECT_ON", false);
}
