/*
 * Replays a named dust or spark state on DustAnimator, turned the way its owner faces.
 */
#include "player/effects/BodyDust.h"

#include "entities/Entity.h"
#include "progression/DemakeManager.h"

DESCRIBE(BodyDust, FIELDS(DustAnimator))
DESCRIBE(ParryDust)
DESCRIBE(PushBackDust)
DESCRIBE(PushBackSpark)
DESCRIBE(ThrowbackDust)

void BodyDust::OnStart() {
  // Reported once here; later calls of Replay then do nothing.
  if (!DustAnimator) return engine::Error("An animator is needed!");
  _spriteRenderer = DustAnimator->Get<engine::SpriteRenderer>();
}

void BodyDust::Replay(engine::AnimatorId state) {
  if (!DustAnimator) return;
  // Without a renderer or an owner the effect still plays, just unturned.
  if (_spriteRenderer && EntityOwner)
    _spriteRenderer->flipX = EntityOwner->Status.Orientation == EntityOrientation::Left;
  DustAnimator->Play(state, 0);
}

void PushBackDust::TriggerPushBackDust() {
  if (!DemakeManager::IsRunning()) Replay("PushBackDust");
}
