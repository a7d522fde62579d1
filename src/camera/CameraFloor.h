#pragma once
#include "engine/scene/Component.h"

class CameraPlayerOffset;
class Zerizazu;

// Keeps the camera's height while the player jumps. It follows him when he lands on another floor, climbs, falls below
// the floor that he left, or nears the top of the picture. It sits on the camera.
class CameraFloor : public engine::Component {
  COMPONENT(CameraFloor, engine::Component)
  // Authored, in units.
  float secondsToNewFloor = 0.2f;
  float headroom = 4;              // a jump may go that high before the camera follows
  float fallBeforeLook = 2;        // after a fall of that depth it looks ahead, so that he sees where he lands
  float lookBelow = 2.5f;          // at most
  float lookBelowOnLadder = 1.5f;  // he may go either way

 protected:
  void Wake() override;
  void LateTick() override;

 private:
  static bool HasHold(const Zerizazu& player);
  float HeightFor(const Zerizazu& player) const;

  engine::Ref<CameraPlayerOffset> _cameraPlayerOffset;
  glm::vec2 _last{0};  // where the player was in the last frame
  float _floor = 0;    // where he last had hold of something
  float _height = 0, _speed = 0;
};
