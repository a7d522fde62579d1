#pragma once
#include "core/EntityStatus.h"
#include "engine/animation/Animator.h"
#include "engine/picture/SpriteRenderer.h"

// The glow around the player while he drinks a flask.
class HealingAura : public engine::Component {
  COMPONENT(HealingAura, engine::Component)
  void StartAura(EntityOrientation orientation);
  void StopAura();
  void PlayHealingExplosion();  // called by its clip

 protected:
  void Wake() override;

 private:
  engine::Ref<engine::Animator> _auraAnimator;
  engine::Ref<engine::SpriteRenderer> _auraRenderer;
};
