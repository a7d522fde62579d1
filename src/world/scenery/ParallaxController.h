#pragma once
#include <vector>

#include "camera/AfterCamera.h"

// A part of the background and its share of the camera's motion: at 1 it stays where it is on the screen, as the sky
// does, at 0 it stands in the world.
struct ParallaxData {
  RECORD(ParallaxData)
  engine::Ref<engine::Object> layer;
  float speed = 0;
};

// Moves a background with the camera, so that it looks far away. Its layers are authored as they look when the camera
// is at its own place.
class ParallaxController : public AfterCamera {
  COMPONENT(ParallaxController, AfterCamera)
  engine::Ref<engine::Object> target;  // none: the main camera
  int gridSize = 32;                   // pixels in a unit
  std::vector<ParallaxData> layers;
  float influenceX = 1, influenceY = 1;

  const std::vector<ParallaxData>& Layers() const { return layers; }
  void MoveLayers() override;

 protected:
  void Begin() override;

 private:
  glm::vec2 PixelPerfectPosition(glm::vec2 place) const;

  glm::vec2 oldTargetPosition{0};
  std::vector<glm::vec2> prePixelPerfect;  // of each layer
};
