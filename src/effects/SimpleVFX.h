#pragma once
#include "core/EntityStatus.h"
#include "core/PoolObject.h"
#include "engine/animation/Animator.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/scene/Layers.h"

// The common effect that shows once: sparks, dust, impacts. It comes from a pool (TakeFromPool), plays its animation,
// fades out at the end of its life and goes back.
class SimpleVFX : public PoolObject {
  COMPONENT(SimpleVFX, PoolObject)
  // Authored.
  float maxTTL = 0;  // seconds that it lives
  bool snapToGround = false;
  engine::LayerMask groundMask;
  float rangeGroundDetection = 10;
  bool setTriggerOnReuse = false;
  std::string trigger;  // the animator's trigger
  bool FlipByPlayerOrientation = false, useReversedPlayerOrientation = false;
  bool useScaleToFlip = false;
  std::string fxOneshotSound;
  bool fadeWithAlpha = false;
  float alphaTime = 1;  // seconds before its end at which the fade begins

  void SetMaxTTL(float seconds) { maxTTL = currentTTL = seconds; }
  void SetOrientation(EntityOrientation orientation, bool reverse = false);
  void SetOrientationByPlayer();
  void SnapToGround();
  void PlayExplosionFx();
  void OnObjectReuse() override;

 protected:
  void Wake() override;
  void Tick() override;

  float currentTTL = 0;  // seconds left
  engine::Ref<engine::Animator> _animator;
  std::vector<engine::Ref<engine::SpriteRenderer>> _spriteRenderers;

 private:
  void FadeOut();

  float originAlpha = 1;
  bool _fading = false;
};
