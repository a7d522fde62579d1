#pragma once
#include "engine/scene/Component.h"

// A water surface as wide as the screen. It goes along with the camera, and tells CameraTextureHolder where the part of
// the picture begins that it mirrors. The template level/water has the values that put this at the surface.
class WaterReflectionsScript : public engine::Component {
  COMPONENT(WaterReflectionsScript, engine::Component)
  // Authored: the holder's distanceFactor with the camera at the water's height, and maxcameraDistance units from it.
  float baseDistanceFactor = 0.2f, maxDistanceFactor = 1;
  float maxcameraDistance = 1;

 protected:
  void Wake() override;
  void Begin() override { EnableTextureHolder(); }  // the camera may have been loaded long before this level
  void Tick() override;

 private:
  void EnableTextureHolder();
};
