/*
 * Turns a pooled effect into a fading still of the player: it copies his sprite, resets the scale
 * and position, then starts the swell and the fade together for the same duration.
 */
#include "player/effects/ZerizazuStillFrameEffect.h"

#include "core/LogicManager.h"
#include "engine/tween/Tween.h"
#include "player/Zerizazu.h"

DESCRIBE(ZerizazuStillFrameEffect, FIELDS(duration))

void ZerizazuStillFrameEffect::OnObjectReuse() {
  constexpr float kLower = 0.07f, kSwell = 0.15f, kAlpha = 0.3f;
  SimpleVFX::OnObjectReuse();
  SetOrientationByPlayer();
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (_spriteRenderers.empty() || !player) return;
  engine::SpriteRenderer& picture = *_spriteRenderers.front();
  if (player->SpriteRenderer) picture.ShowLike(*player->SpriteRenderer);
  // Starts the swell from normal size, whatever scale the last use left.
  Host().SetLocalScale({1, 1, 1});
  Host().SetLocalPosition(Host().LocalPosition() - glm::vec3(0, kLower, 0));
  engine::Tween::PunchScale(Host(), glm::vec3(kSwell), duration, 1, 0, {.ease = engine::Ease::InOutBack});
  // The last fade ended at 0, so a reused picture needs its alpha back before it can fade again.
  picture.colour.a = kAlpha;
  engine::Tween::Alpha(picture, 0, duration);
}
