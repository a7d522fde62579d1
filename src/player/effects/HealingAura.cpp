/*
 * Switches the healing animation on and off through HEALING, and plays the explosion's sound when
 * the clip calls for it.
 */
#include "player/effects/HealingAura.h"

#include "player/ZerizazuAudio.h"

DESCRIBE(HealingAura, CALLS(PlayHealingExplosion))

void HealingAura::Wake() {
  _auraAnimator = Get<engine::Animator>();
  _auraRenderer = Get<engine::SpriteRenderer>();
}

void HealingAura::StartAura(EntityOrientation orientation) {
  if (!_auraAnimator) return;
  // The facing is taken only here, so the aura does not turn while it runs.
  if (_auraRenderer) _auraRenderer->flipX = orientation == EntityOrientation::Left;
  _auraAnimator->Set("HEALING", true);
  _auraAnimator->Play(_auraAnimator->State().id, 0);
}

void HealingAura::StopAura() {
  if (_auraAnimator) _auraAnimator->Set("HEALING", false);
}

void HealingAura::PlayHealingExplosion() { ZerizazuAudio::PlayFromClip("HealingExplosion"); }
