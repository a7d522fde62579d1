/*
 * Finds points, velocities and directions on a path of cubic pieces and moves its control points.
 * PointAt and VelocityAt let PieceAt turn the share of the whole path into a piece and a share
 * within it, then go from local space to the world.
 */
#include "engine/math/Spline.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "engine/scene/Object.h"

namespace engine {

DESCRIBE(Spline, FIELDS(points, loop))

int Spline::Pieces() const { return int(points.size()) / 3 - (points.size() % 3 == 0); }

int Spline::PieceAt(float& share) const {
  const float along = std::clamp(share, 0.f, 1.f) * float(Pieces());
  // At share 1 this keeps the last piece, with 1 left as its share. For 7 points, 0.75 gives piece
  // 1 and share 0.5, so index 3.
  const int piece = std::min(int(along), Pieces() - 1);
  share = along - float(piece);
  return piece * 3;
}

glm::vec3 Spline::PointAt(float t) const {
  if (Pieces() < 1) return Position();
  const glm::vec3* p = &points[PieceAt(t)];
  const float u = 1 - t;
  return Host().ToWorld(u * u * u * p[0] + 3 * u * u * t * p[1] + 3 * u * t * t * p[2] + t * t * t * p[3]);
}

glm::vec3 Spline::VelocityAt(float t) const {
  if (Pieces() < 1) return glm::vec3(0);
  const glm::vec3* p = &points[PieceAt(t)];
  const float u = 1 - t;
  const glm::vec3 local = 3 * u * u * (p[1] - p[0]) + 6 * u * t * (p[2] - p[1]) + 3 * t * t * (p[3] - p[2]);
  // Taking the position off leaves a direction without the object's offset.
  return Host().ToWorld(local) - Host().Position();
}

glm::vec3 Spline::DirectionAt(float share) const {
  const glm::vec3 velocity = VelocityAt(share);
  const float length = glm::length(velocity);
  return length > 0 ? velocity / length : glm::vec3(0);
}

void Spline::SetControlPoint(int index, const glm::vec3& point) {
  const glm::vec3 change = point - points.at(index);
  points[index] = point;
  if (index % 3) return;
  if (index > 0) points[index - 1] += change;
  if (index + 1 < int(points.size())) points[index + 1] += change;
}

}  // namespace engine
