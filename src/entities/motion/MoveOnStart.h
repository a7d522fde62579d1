#pragma once
#include "core/PoolObject.h"
#include "engine/math/Curve.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/tween/Tween.h"

// Tweens an effect by the authored distances each time the pool hands it out.
class MoveOnStart : public PoolObject {
  COMPONENT(MoveOnStart, PoolObject)
  // Authored.
  engine::Ref<engine::Object> motionObject;  // if empty, its own object
  float MoveDuration = 0;
  bool FlipHorizontalDirectionByRenderer = false, FlipVerticalDirectionByRenderer = false;
  engine::Ref<engine::SpriteRenderer> SpriteRenderer;  // whose flips it follows
  float HorizontalDistanceToMove = 0;
  bool UseAnimationCurveForHorizontalMovement = false;
  engine::Ease HorizontalMovementEase = engine::Ease::OutQuad;
  engine::Curve HorizontalMovementAnimationCurve;
  float VerticalDistanceToMove = 0;
  bool UseAnimationCurveForVerticalMovement = false;
  engine::Ease VerticalMovementEase = engine::Ease::OutQuad;
  engine::Curve VerticalMovementAnimationCurve;

  void OnObjectReuse() override;

 protected:
  void Wake() override;

 private:
  glm::vec2 startPos{0};  // its local position at wake
  engine::Tween _horizontal, _vertical;
};
