#pragma once
#include "core/Trait.h"
#include "engine/animation/Animator.h"
#include "engine/picture/SpriteRenderer.h"

// The base of the small effects on children of the player. Each replays one state of DustAnimator when it is triggered.
class BodyDust : public Trait {
  COMPONENT(BodyDust, Trait)
  engine::Ref<engine::Animator> DustAnimator;  // authored

 protected:
  void OnStart() override;
  void Replay(engine::AnimatorId state);

 private:
  engine::Ref<engine::SpriteRenderer> _spriteRenderer;
};

class ParryDust : public BodyDust {
  COMPONENT(ParryDust, BodyDust)
  void TriggerParryDust() { Replay("ParryDust"); }
};

class PushBackDust : public BodyDust {
  COMPONENT(PushBackDust, BodyDust)
  void TriggerPushBackDust();  // not in the arcade
};

class PushBackSpark : public BodyDust {
  COMPONENT(PushBackSpark, BodyDust)
  void TriggerPushBackSparks() { Replay("PushBackSparks"); }
};

class ThrowbackDust : public BodyDust {
  COMPONENT(ThrowbackDust, BodyDust)
  void TriggerThrowbackDust() { Replay("ThrowbackDust"); }
};
