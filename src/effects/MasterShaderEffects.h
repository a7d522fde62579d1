#pragma once
#include "engine/base/Event.h"
#include "engine/picture/SpriteRenderer.h"

// Drives the material "sprite" of one renderer: tints, hit flashes, damage blinks, fades and the level's light colour.
class MasterShaderEffects : public engine::Component {
  COMPONENT(MasterShaderEffects, engine::Component)
  static constexpr std::string_view MATERIAL_TO_IGNORE = "ArcadeDamage";  // a material of this name never blinks

  // Authored.
  engine::Ref<engine::SpriteRenderer> EntityRenderer;      // if empty, the one on its object
  float FlashTimeAmount = 0.1f;                            // real seconds
  engine::Ref<engine::Material> damageEffectTestMaterial;  // the colours of a damage blink; if empty, plain white
  bool applyLevelEffects = false;                          // applies the level's light colour at the start

  // ---- tint: blends towards one colour
  void SetColorTint(const engine::Colour& color, float strength, bool enabled);  // always at full strength
  void SetColorTintStrength(float v);
  void TriggerColorTintLerp(float origin, float end, float seconds, engine::Callback<> callback = {});
  void TriggerColorFlash();  // in the colour that was set last; one at a time

  // ---- colorize: redraws the sprite in tones of one colour
  void SetColorizeData(const engine::Colour& colorizeColor, const engine::Colour& colorizeMultColor,
                       float colorizeAmount);
  void SetColorizeStrength(float v);
  void DeactivateColorize();
  void TriggerColorizeLerp(float origin, float end, float seconds, engine::Callback<> callback = {});
  void StartColorizeLerp(float origin, float end, float seconds, engine::Callback<> callback = {}) {
    TriggerColorizeLerp(origin, end, seconds, callback);
  }
  void TriggerColorizeLerpInOut(float secondsIn, float secondsOut);  // the last call wins
  void ColorizeWave(float frec);                                     // pulses; call it in every frame

  // ---- damage blink: two flickering colours
  // Takes its colours from the given material, which has the shader "Sprites/DamageEffect", else from
  // damageEffectTestMaterial. Without either, as for most enemies, the sprite blinks in white. It also ends if the
  // entity is switched off or destroyed meanwhile.
  void DamageEffectBlink(float waitSeconds, float blinkSeconds, const engine::Material* effectMaterial = nullptr);
  void SetDamageEffectFromMaterial(const engine::Material& m);
  void TestDamageEffect();  // turns the damage effect on and leaves it on

 protected:
  void Wake() override;
  void Begin() override;
  void OnDisable() override;

 private:
  engine::Material& Look() { return EntityRenderer->OwnMaterial(); }
  void TakeOnLevelLight();
  void EndFlash();
  engine::Sequence Flash();
  engine::Sequence Fade(const char* keyword, const char* strength, float origin, float end, float seconds,
                        engine::Callback<> callback);
  engine::Sequence FadeInAndOut(float secondsIn, float secondsOut);
  static engine::Sequence Blink(engine::Ref<engine::SpriteRenderer> renderer, float seconds);

  bool _waitForFlash = false;
  engine::SequenceHandle lerpInOut;
};
