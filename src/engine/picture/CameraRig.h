#pragma once
#include "engine/math/Rect.h"
#include "engine/picture/RigShaker.h"
#include "engine/scene/Object.h"

namespace engine {
class Camera;
class RigLimitDistance;
class RigPanAndZoom;
class RigRails;
class RigWalls;

// Something that a rig follows. The camera looks at the mean of all of them, weighed by their influence.
struct RigTarget : Referable {
  Ref<Object> object;
  glm::vec2 influence{1};
  glm::vec2 offset{0};
  glm::vec2 Place() const { return glm::vec2(object->Position()) + offset; }

 private:
  friend class CameraRig;
  float _share = 1, _change = 0;  // of the influence, and how it changes in a second
};

// The rectangle that the camera may not leave. With elastic edges it comes to rest softly: it swings a little beyond an
// edge, glides back from beyond one that was moved, and glides on when the edge that held it is moved away.
struct RigLimits {
  RECORD(RigLimits)
  bool use = false;  // any of them
  bool useLeft = false, useRight = false, useBottom = false, useTop = false;
  float left = -10, right = 10, bottom = -10, top = 10;
  bool elastic = false;
  glm::vec2 elasticSeconds{2};
};

// Moves the camera on its object: after its targets, inside its limits, and shaken. The components of
// RigParts.h can stand beside it.
class CameraRig : public Component, public RigShaker {
  COMPONENT(CameraRig, Component)
  bool followX = true, followY = true;
  glm::vec2 smoothness{0.1f};  // seconds that the camera lags behind; 0 is none
  glm::vec2 offset{0};         // of all that it looks at
  RigLimits limits;

  // ---- targets; they come and go at once or within some seconds
  RigTarget& AddTarget(Object& object, glm::vec2 influence = {1, 1}, glm::vec2 targetOffset = {0, 0},
                       float seconds = 0);
  void RemoveTarget(const Object& object, float seconds = 0);
  void RemoveTargets(float seconds = 0);
  RigTarget* TargetOf(const Object& object) const;
  std::span<const std::unique_ptr<RigTarget>> Targets() const { return _targets; }
  void Influence(glm::vec2 by) { _influence += by; }  // adds an offset for this frame

  // ---- places
  glm::vec2 Goal() const;     // what it looks at, before smoothness and limits
  void MoveTo(glm::vec2 to);  // at once
  void MoveToGoal() { MoveTo(Goal()); }
  void Reset();                              // also ends shakes and zoom
  glm::vec2 ScreenSize() const;              // in units
  bool AtLeft() const { return _at.x < 0; }  // held back by that limit
  bool AtRight() const { return _at.x > 0; }
  bool AtBottom() const { return _at.y < 0; }
  void ResetElasticity() { _edgeSpeed = {}; }  // glides afresh to limits that were changed
  glm::vec2 InsideLimits(glm::vec2 place) const;

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  friend struct RigUpdate;
  void Move();
  float Followed(int axis, float from, float goal);
  float Limited(int axis, float from, float to, float goal);
  glm::vec2 Edges(int axis) const;  // between which the camera's centre may be
  glm::vec2 YieldingEdges(int axis, float goal);
  glm::vec2 Walled(glm::vec2 from, glm::vec2 to);
  void AdvanceTargets();
  void DropTargets();

  Ref<Camera> _camera;
  Ref<RigPanAndZoom> _zoom;
  Ref<RigLimitDistance> _distance;
  Ref<RigRails> _rails;
  Ref<RigWalls> _walls;
  std::vector<std::unique_ptr<RigTarget>> _targets;
  glm::vec2 _influence{0}, _speed{0}, _edgeSpeed{0};
  glm::ivec2 _at{0};                     // the edge that holds it back on each axis
  glm::vec2 _heldAt{0}, _yieldSpeed{0};  // where that edge is, and how fast it gives way
};

}  // namespace engine
