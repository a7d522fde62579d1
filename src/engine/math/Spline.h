#pragma once
#include <glm/vec3.hpp>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {

// A path of cubic Bézier pieces: every third point lies on it, the two between are handles. Points are in the object's
// local space and may be changed while the game runs.
class Spline : public Component {
  COMPONENT(Spline, Component)
  std::vector<glm::vec3> points;  // 4, 7, 10, …
  bool loop = false;

  int Pieces() const;
  glm::vec3 PointAt(float share) const;                     // in the world; 0 at the start, 1 at the end
  glm::vec3 VelocityAt(float share) const;                  // in the world
  glm::vec3 DirectionAt(float share) const;                 // a length of 1
  void SetControlPoint(int index, const glm::vec3& point);  // moving a point on the path also moves its handles

 private:
  int PieceAt(float& share) const;  // turns the share into that within the piece
};

}  // namespace engine
