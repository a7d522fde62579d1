/*
 * Gives three sibling objects two separate motions: an endless coroutine for each moves its local
 * y, while Tick holds the outer two at a wanted x offset from the middle one. The Separate methods
 * just store that offset, and a later Tick turns it into a short tween. Begin records the start
 * places and smallest offsets, which ResetFaces and the separation methods rely on.
 */
#include "bosses/kinds/vododizuv/VodoDizuvFacesMovementManager.h"

#include <algorithm>
#include <cmath>
#include <limits>

DESCRIBE(VodoDizuvFacesMovementManager::FaceMovement, FIELDS(Ease, Length, Time))
DESCRIBE(VodoDizuvFacesMovementManager,
         FIELDS(LeftHW, MiddleHW, RightHW, LeftHWMaxHorSeparation, RightHWMaxHorSeparation, LeftHWUpwardsMov,
                MiddleHWUpwardsMov, RightHWUpwardsMov, LeftHWDownwardsMov, MiddleHWDownwardsMov, RightHWDownwardsMov)
             CALLS(SeparateLeftFace, SeparateRightFace, SeparateLeftFaceToMax, SeparateRightFaceToMax,
                   SeparateLeftFaceToMin, SeparateRightFaceToMin, SeparateFacesToMax, SeparateFacesToMin, ResetFaces))

void VodoDizuvFacesMovementManager::Begin() {
  leftHWStartPos = LeftHW->LocalPosition();
  middleHWStartPos = MiddleHW->LocalPosition();
  rightHWStartPos = RightHW->LocalPosition();
  // Offsets are signed: a left face at x -3 with the middle one at 0 gives -3, and with a maximum
  // of -7 a portion of 0.5 asks for -5.
  leftHWMinHorSeparation = leftHWStartPos.x - middleHWStartPos.x;
  rightHWMinHorSeparation = rightHWStartPos.x - middleHWStartPos.x;
  SeparateFacesToMin();
  StartBobbing();
}

void VodoDizuvFacesMovementManager::ResetFaces() {
  SeparateFacesToMin();
  // Coroutines and tweens must both end before the faces are put back, or the old ones would go on
  // moving them beside the new bobbing.
  StopSequences();
  for (const auto& face : {LeftHW, MiddleHW, RightHW}) engine::Tween::Kill(*face);
  LeftHW->SetLocalPosition(leftHWStartPos);
  MiddleHW->SetLocalPosition(middleHWStartPos);
  RightHW->SetLocalPosition(rightHWStartPos);
  StartBobbing();
}

// ---- up and down

void VodoDizuvFacesMovementManager::StartBobbing() {
  Start(Bob(LeftHW, LeftHWUpwardsMov, LeftHWDownwardsMov));
  // The middle face starts with its downward move, so it swings against the outer two.
  Start(Bob(MiddleHW, MiddleHWDownwardsMov, MiddleHWUpwardsMov));
  Start(Bob(RightHW, RightHWUpwardsMov, RightHWDownwardsMov));
}

engine::Sequence VodoDizuvFacesMovementManager::Bob(engine::Ref<engine::Object> face, FaceMovement first,
                                                    FaceMovement second) {
  for (;; std::swap(first, second)) {
    // Each move starts from the present height, so the two lengths must cancel: 0.5 then -0.4
    // would lift the face by 0.1 every round.
    const engine::Tween move =
        engine::Tween::MoveLocalY(*face, face->LocalPosition().y + first.Length, first.Time, {.ease = first.Ease});
    do co_await engine::NextFrame();
    while (move);
  }
}

// ---- sideways

void VodoDizuvFacesMovementManager::SeparateLeftFace(float portion) {
  leftHWTargetHorSeparation = std::lerp(leftHWMinHorSeparation, LeftHWMaxHorSeparation, portion);
}

void VodoDizuvFacesMovementManager::SeparateRightFace(float portion) {
  rightHWTargetHorSeparation = std::lerp(rightHWMinHorSeparation, RightHWMaxHorSeparation, portion);
}

void VodoDizuvFacesMovementManager::SeparateFacesToMax() {
  SeparateLeftFaceToMax();
  SeparateRightFaceToMax();
}

void VodoDizuvFacesMovementManager::SeparateFacesToMin() {
  SeparateLeftFaceToMin();
  SeparateRightFaceToMin();
}

void VodoDizuvFacesMovementManager::Tick() {
  KeepSeparation(*LeftHW, leftHWTargetHorSeparation, leftHWHorMoving);
  KeepSeparation(*RightHW, rightHWTargetHorSeparation, rightHWHorMoving);
}

void VodoDizuvFacesMovementManager::KeepSeparation(engine::Object& face, float target, engine::Tween& sideways) const {
  const float x = face.LocalPosition().x, current = x - MiddleHW->LocalPosition().x;
  // The tiny floor matters when both offsets are 0: a slack of 0 would never pass the strict
  // comparison below.
  const float slack =
      std::max(1e-6f * std::max(std::abs(target), std::abs(current)), 8 * std::numeric_limits<float>::denorm_min());
  // A target changed during a tween waits until that tween is over.
  if (sideways || std::abs(target - current) < slack) return;
  sideways = engine::Tween::MoveLocalX(face, x + target - current, kSidewaysSeconds, {.ease = engine::Ease::InOutQuad});
}
