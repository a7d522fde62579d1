#pragma once
#include <vector>

#include "camera/AfterCamera.h"

// Repeats a piece of scenery endlessly, and lets it scroll with the camera.
class RepeatedScrollController : public AfterCamera {
  COMPONENT(RepeatedScrollController, AfterCamera)
  engine::Ref<engine::Object> targetReference;  // none: the main camera
  glm::vec2 scrollArea{20, 11.25f};             // around the target; always covered
  engine::Ref<engine::Object> elementToRepeat;  // switched off once it was copied
  glm::vec2 elementSize{10, 1};
  int speed = 1;
  float influenceX = 0.5f;

  void MoveLayers() override;

  int PPU = 32;  // pixels in a unit

  struct SortByXCoord {
    static int Compare(const engine::Object& t1, const engine::Object& t2);  // -1: t1 lies left of t2; 1: right of it
  };
  static void PixelPerfectPosition(engine::Object& object, int ppu);  // snaps it down to that grid

 protected:
  void Begin() override;

 private:
  void Move(float motion);
  void CheckBounds();

  glm::vec2 oldTargetPosition{0};
  std::vector<engine::Ref<engine::Object>> elements;  // from left to right
};
