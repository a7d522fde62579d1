#pragma once
#include "engine/picture/Camera.h"

// Copies the upper part of each picture into a texture for water reflections. It is off until something needs it.
class CameraTextureHolder : public engine::Component {
  COMPONENT(CameraTextureHolder, engine::Component)
  // Authored.
  engine::Ref<engine::RenderTexture> _renderTexture;  // the copy begins at its lower edge
  float distanceFactor = 0.5f;                        // the share of the picture's height below that part

 protected:
  void Wake() override;

 private:
  void AfterDraw();
  engine::Ref<engine::Camera> _camera;
};
