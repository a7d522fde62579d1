#pragma once
#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"

// Bobs the giant's three faces, and moves the outer two away from the middle one. The faces share a parent and move in
// its space, so that they scroll along with it.
class VodoDizuvFacesMovementManager : public engine::Component {
  COMPONENT(VodoDizuvFacesMovementManager, engine::Component)
  struct FaceMovement {
    RECORD(FaceMovement)
    engine::Ease Ease = engine::Ease::InOutSine;
    float Length = 0;  // units upwards, from where the face is
    float Time = 1;    // seconds, above 0
  };

  // Authored.
  engine::Ref<engine::Object> LeftHW, MiddleHW, RightHW;
  float LeftHWMaxHorSeparation = 0, RightHWMaxHorSeparation = 0;  // units to the right of the middle face
  FaceMovement LeftHWUpwardsMov, MiddleHWUpwardsMov, RightHWUpwardsMov;
  FaceMovement LeftHWDownwardsMov, MiddleHWDownwardsMov, RightHWDownwardsMov;

  // A portion of 0 is the place where the face began, and 1 its largest separation.
  void SeparateLeftFace(float portion);
  void SeparateRightFace(float portion);
  void SeparateLeftFaceToMax() { SeparateLeftFace(1); }
  void SeparateRightFaceToMax() { SeparateRightFace(1); }
  void SeparateLeftFaceToMin() { SeparateLeftFace(0); }
  void SeparateRightFaceToMin() { SeparateRightFace(0); }
  void SeparateFacesToMax();
  void SeparateFacesToMin();
  void ResetFaces();

 protected:
  void Begin() override;
  void Tick() override;

 private:
  static constexpr float kSidewaysSeconds = 0.2f;

  static engine::Sequence Bob(engine::Ref<engine::Object> face, FaceMovement first, FaceMovement second);
  void StartBobbing();
  void KeepSeparation(engine::Object& face, float target, engine::Tween& sideways) const;

  float leftHWMinHorSeparation = 0, rightHWMinHorSeparation = 0;
  glm::vec3 leftHWStartPos{0}, middleHWStartPos{0}, rightHWStartPos{0};
  float leftHWTargetHorSeparation = 0, rightHWTargetHorSeparation = 0;
  engine::Tween leftHWHorMoving, rightHWHorMoving;
};
