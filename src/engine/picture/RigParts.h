#pragma once
#include "engine/math/Rect.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Object.h"

// Components that extend the CameraRig on the same object.
namespace engine {
class Camera;

// Keeps the picture out of the box colliders of some layers, for rooms that no rectangle describes. It slides along
// them, and gets out the shortest way when it finds itself in one.
class RigWalls : public Component {
  COMPONENT(RigWalls, Component)
  LayerMask layers;  // authored

  // Whether a wall at that corner of the picture stopped its last move to the side.
  bool HitTopLeft() const { return _hitTopLeft; }
  bool HitTopRight() const { return _hitTopRight; }

  glm::vec2 Slide(glm::vec2 from, glm::vec2 to, glm::vec2 size);  // where the middle of such a picture comes to rest

 protected:
  void OnDisable() override { _hitTopLeft = _hitTopRight = false; }

 private:
  void FindWalls(const Rect& area);
  glm::vec2 WayOut(const Rect& picture) const;
  float Stopped(int axis, const Rect& picture, float to);

  std::vector<Rect> _near;
  bool _hitTopLeft = false, _hitTopRight = false;
};

// Keeps the camera from lagging too far behind what it follows, as it would in a long fall.
class RigLimitDistance : public Component {
  COMPONENT(RigLimitDistance, Component)
  // Authored.
  bool limitsTop = true, limitsBottom = true;  // how far the goal may be above the camera, and below it
  float share = 0.6f;                          // of half the picture's height

  float Limited(float cameraY, float goalY, float pictureHeight) const;
};

// Holds the camera on a line through the world.
class RigRails : public Component {
  COMPONENT(RigRails, Component)
  std::vector<glm::vec2> points;  // none: it goes where it likes

  glm::vec2 Nearest(glm::vec2 place) const;
};

// Zooms the camera, on unscaled time, and owns an object that the rig can follow for panning.
class RigPanAndZoom : public Component {
  COMPONENT(RigPanAndZoom, Component)
  // Authored.
  float zoomSpeed = 1;           // shares of the size in a second
  glm::vec2 zoomRange{0.7f, 1};  // of the size

  // The input moves it nearer (-1) or away (1) until it is released.
  void Zoom(float input) { _zooms = true, zoomInput = input; }
  void ReleaseZoom() { _zooms = false, zoomInput = 0; }
  float zoomInput = 0;

  // The height of a camera that has come nearer and stands still: it keeps the feet of its target well in the picture.
  float AboveFeet(float cameraY, float feetY, float pictureHeight) const;

  Object& PanTarget();  // counts once it is among the rig's targets

 private:
  friend class CameraRig;
  void Advance(Camera& camera);

  Ref<Object> _panTarget;
  float _zoom = 1, _ownSize = 0;
  bool _zooms = false;
};

// Sizes the camera so that a pixel of the art is a pixel of its picture.
class RigPixelPerfect : public Component {
  COMPONENT(RigPixelPerfect, Component)
  // Authored.
  float pixelsPerUnit = 32;
  float rows = 360;  // of the picture

  void Resize();  // after one of them was changed

 protected:
  void OnEnable() override { Resize(); }
};

}  // namespace engine
