#pragma once
#include "engine/scene/Object.h"

// Base of layers that move with the camera: they update after the camera has moved and before it draws. In an ordinary
// update they would lag a frame and tremble.
class AfterCamera : public engine::Component {
  COMPONENT(AfterCamera, engine::Component)
  static void MoveAll();
  virtual void MoveLayers() = 0;

 protected:
  void OnEnable() override;
  void OnDisable() override;
};
