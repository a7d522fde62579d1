#include "player/effects/BodyDust.h"

#include "entities/Entity.h"
#include "progression/GameModeManager.h"

DESCRIBE(BodyDust, FIELDS(DustAnimator))
DESCRIBE(ParryDust)
DESCRIBE(PushBackDust)
DESCRIBE(PushBackSpark)
DESCRIBE(ThrowbackDust)

void BodyDust::OnStart() {
  if (!DustAnimator) return engine::Error("An animator is needed!");
  _spriteRenderer = DustAnimator->Get<engine::SpriteRenderer>();
}

void BodyDust::Replay(engine::AnimatorId state) {
  if (!DustAnimator) return;
  if (_spriteRenderer && EntityOwner)
    _spriteRenderer->flipX = EntityOwner->Status.Orientation == EntityOrientation::Left;
  DustAnimator->Play(state, 0);
}

void PushBackDust::TriggerPushBackDust() {
  if (!Core::GameModeManager->IsCurrentMode(GameModeManager::GAME_MODES::DEMAKE)) Replay("PushBackDust");
}
