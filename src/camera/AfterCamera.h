#pragma once
#include "engine/scene/Object.h"

// What moves with the camera does so between the camera and its look at it. An update earlier, far things would tremble
// against near ones.
class AfterCamera : public engine::Component {
  COMPONENT(AfterCamera, engine::Component)
  static void MoveAll();
  virtual void MoveLayers() = 0;

 protected:
  void OnEnable() override;
  void OnDisable() override;
};
