/*
 * Restarts two independent tweens, one for each axis, whenever the object is reused. Both run from
 * a start position to which the object is first returned, so repeated uses don't drift.
 */
#include "entities/motion/MoveOnStart.h"

DESCRIBE(MoveOnStart,
         FIELDS(motionObject, MoveDuration, FlipHorizontalDirectionByRenderer, FlipVerticalDirectionByRenderer,
                SpriteRenderer, HorizontalDistanceToMove, UseAnimationCurveForHorizontalMovement,
                HorizontalMovementEase, HorizontalMovementAnimationCurve, VerticalDistanceToMove,
                UseAnimationCurveForVerticalMovement, VerticalMovementEase, VerticalMovementAnimationCurve))

// The first reuse comes before the first frame.
void MoveOnStart::Wake() {
  if (!motionObject) motionObject = &Host();
  startPos = motionObject->LocalPosition();
}

void MoveOnStart::OnObjectReuse() {
  PoolObject::OnObjectReuse();
  const auto distance = [](float authored, bool flipped) { return flipped ? -authored : authored; };
  const auto options = [](bool byCurve, const engine::Curve& curve, engine::Ease ease) {
    return engine::TweenOptions{.ease = byCurve ? engine::Easing(curve) : engine::Easing(ease)};
  };
  // The flip is read once for each use: an authored 3 becomes -3 under flipX, and a later flip
  // doesn't turn a running move. The renderer may stay empty if neither flag is set.
  const float x = distance(HorizontalDistanceToMove, FlipHorizontalDirectionByRenderer && SpriteRenderer->flipX);
  const float y = distance(VerticalDistanceToMove, FlipVerticalDirectionByRenderer && SpriteRenderer->flipY);
  // The old tweens must end before the object is put back, or one left from the last use would go
  // on moving it.
  _horizontal.Kill();
  _vertical.Kill();
  if (motionObject == &Host()) startPos = Host().LocalPosition();  // the pool has just placed it
  motionObject->SetLocalPosition(glm::vec3(startPos, 0));
  _horizontal = engine::Tween::MoveLocalX(
      *motionObject, startPos.x + x, MoveDuration,
      options(UseAnimationCurveForHorizontalMovement, HorizontalMovementAnimationCurve, HorizontalMovementEase));
  _vertical = engine::Tween::MoveLocalY(
      *motionObject, startPos.y + y, MoveDuration,
      options(UseAnimationCurveForVerticalMovement, VerticalMovementAnimationCurve, VerticalMovementEase));
}
