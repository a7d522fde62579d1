#pragma once
#include <string_view>

#include "core/EntityStatus.h"
#include "engine/base/Event.h"
#include "engine/math/Colour.h"
#include "engine/math/Curve.h"
#include "engine/physics/Physics.h"

// Small things that everybody who moves and fights needs.

// ---- probing: from a point down to the floor, and ahead as somebody faces
engine::Hit ProbeGround(glm::vec2 from, float length, engine::LayerMask ground);
engine::Hit ProbeAhead(glm::vec2 from, EntityOrientation facing, float length, engine::LayerMask obstacles);

// ---- looking the same way as somebody
constexpr float SignOf(EntityOrientation facing) { return facing == EntityOrientation::Left ? -1.f : 1.f; }
constexpr EntityOrientation Opposite(EntityOrientation facing) {
  return facing == EntityOrientation::Left ? EntityOrientation::Right : EntityOrientation::Left;
}
constexpr EntityOrientation FacingTowards(float fromX, float toX) {  // right if both are the same
  return toX < fromX ? EntityOrientation::Left : EntityOrientation::Right;
}
void MirrorX(engine::Object& object, EntityOrientation facing);  // its scale becomes 1 or -1, the other axes stay
// Where a marker that was placed for somebody facing right lies now.
glm::vec3 MirroredPoint(const engine::Object& marker, EntityOrientation facing);

// ---- the grid of the drawn pixels, 32 to a unit
float SnapToGrid(float value);
glm::vec3 SnapToGrid(const glm::vec3& position);  // x and y

class GameplayUtils {
 public:
  // The floor at most 100 units below a position, or the position itself.
  static glm::vec3 GetGroundPosition(const glm::vec3& pos, engine::LayerMask layerMask, bool& groundExists);
  // Marks a point of the world for whoever builds an attack. Only debug builds show it.
  static void DrawDebugCross(const glm::vec3& point, const engine::Colour& colour, float seconds);

  // Sequences of game time. The callbacks hear the curve's value, the first one at once; the last one is 1.
  static engine::Sequence LerpOver(float seconds, engine::Curve curve, engine::Callback<float> loopCallback);
  static engine::Sequence LerpMoveWithCurve(engine::Object& t, glm::vec3 origin, glm::vec3 target, engine::Curve curve,
                                            float seconds, engine::Callback<engine::Object&> endCallback = {},
                                            engine::Callback<float> loopCallback = {});

  static void DestroyAllProjectiles();  // those that fly burst where they are: a fight or a phase of it is over
};

class GOUtil {
 public:
  static engine::Object* FindParent(engine::Object& object, std::string_view name);  // itself or one above it
  static void PixelPerfectPosition(engine::Object& object);
};

// Counts real time, also while the game stands still. Ask it once a frame.
class Timer {
 public:
  explicit Timer(float totalTime) : _totalTime(totalTime) {}
  bool UpdateAndTest();   // it is over
  float Elapsed() const;  // from 0 to 1
  float TotalTime() const { return _totalTime; }
  void SetTotalTime(float seconds) { _totalTime = seconds; }
  void Rewind() { _timeElapsed = 0; }

 private:
  float _totalTime, _timeElapsed = 0;
};
