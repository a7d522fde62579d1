/*
 * Chains the steps of vanishing by callbacks: each step starts the next when it completes.
 * Appearing needs no chain, as its fade and its scaling run side by side. Begin must have run
 * before either, since it finds the shader effects and the renderer that both use untested.
 */
#include "effects/SquashStretchInOutEffect.h"

#include "core/PoolManager.h"
#include "effects/MasterShaderEffects.h"
#include "engine/tween/Tween.h"

DESCRIBE(SquashStretchInOutEffect, FIELDS(instantiateOnDissappear, effectOffset, colorizeSeconds, scaleSeconds,
                                          fadeSeconds, squashScaleXY) CALLS(Dissappear, SquashStretchIn))

static constexpr float kColoured = 0.75f;

void SquashStretchInOutEffect::Begin() {
  shaderEffects = Get<MasterShaderEffects>();
  sRenderer = Get<engine::SpriteRenderer>();
  PreparePoolOnce(instantiateOnDissappear, 1);
}

void SquashStretchInOutEffect::Squash(glm::vec2 scale, const engine::Callback<>& then) {
  engine::Tween::ScaleX(Host(), scale.x, scaleSeconds, {.ease = engine::Ease::InBack});
  // Both axes take equally long, so the callback hangs on one of them only; on both it would run
  // twice.
  engine::Tween::ScaleY(Host(), scale.y, scaleSeconds, {.ease = engine::Ease::InBack, .onComplete = then});
}

// ---- vanishing: a colour, then the squash, then the fade

void SquashStretchInOutEffect::Dissappear() {
  // With the default seconds the sprite is gone after 0.2 + 0.3 + 0.4 = 0.9 s.
  shaderEffects->TriggerColorizeLerp(0, kColoured, colorizeSeconds,
                                     {this, &SquashStretchInOutEffect::SquashStretchOut});
  shaderEffects->TriggerColorTintLerp(0, 1, colorizeSeconds);
}

void SquashStretchInOutEffect::SquashStretchOut() {
  Squash(squashScaleXY, {this, &SquashStretchInOutEffect::FadeOut});
  shaderEffects->TriggerColorizeLerp(kColoured, 0, colorizeSeconds);
  TakeFromPool(instantiateOnDissappear, {glm::vec2(Position()) + effectOffset, 0});
}

void SquashStretchInOutEffect::FadeOut() { engine::Tween::Alpha(*sRenderer, 0, fadeSeconds); }

// ---- appearing

void SquashStretchInOutEffect::SquashStretchIn() {
  // Starts from the squashed scale, so that the tween to 1 has a way to go.
  Host().SetLocalScale({squashScaleXY, 1});
  sRenderer->colour = engine::Colour::White();
  engine::Tween::Alpha(*sRenderer, 1, fadeSeconds);  // over a fade-out that still runs
  Squash({1, 1}, {});
}
