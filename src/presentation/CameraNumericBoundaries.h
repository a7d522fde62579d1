#pragma once
#include "engine/picture/CameraRig.h"

// A rectangle of a level that the camera does not leave, so that nothing is seen beyond what was built.
class CameraNumericBoundaries : public engine::Component {
  COMPONENT(CameraNumericBoundaries, engine::Component)
  // Authored. The sides lie in the world.
  bool notSetOnLevelLoad = false;  // the level starts with another one
  bool UseCameraBoundaries = false;
  bool UseTopBoundary = false, UseBottomBoundary = true, UseLeftBoundary = false, UseRightBoundary = false;
  float TopBoundary = 10, BottomBoundary = -10, LeftBoundary = -10, RightBoundary = 10;

  void SetBoundaries();
  void SetBoundariesAndMoveToPlayer();
  void SetBoundariesOnLevelLoad();       // with soft edges once the level has settled
  void SetBoundariesForcingPosition();   // with hard ones
  static void ResetElasticitySeconds();  // soft edges, as in play

  // Moving the rectangle together with its object.
  void SavePosition();
  void CenterHere();      // one screen around it
  void CenterKeepSize();  // by as much as it moved since SavePosition

 private:
  engine::Sequence EnableElastic();
  engine::Sequence EnableElasticCancelling();
  glm::vec2 originPos{0};
};
