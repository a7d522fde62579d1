#pragma once
#include <string_view>

#include "core/EntityStatus.h"
#include "engine/base/Event.h"
#include "engine/math/Colour.h"
#include "engine/math/Curve.h"
#include "engine/physics/Physics.h"

// Small helpers for the player, enemies and bosses.

// ---- ray casts: downwards, and in the direction of an orientation
engine::Hit ProbeGround(glm::vec2 from, float length, engine::LayerMask ground);
bool DropToGround(engine::Object& object, float length, engine::LayerMask ground);  // false: none, and it stays
engine::Hit ProbeAhead(glm::vec2 from, EntityOrientation facing, float length, engine::LayerMask obstacles);
glm::vec2 ShortOfWall(glm::vec2 from,
                      glm::vec2 to);  // where a body stops that glides there; `to` if nothing is in its way

// ---- orientations
constexpr float SignOf(EntityOrientation facing) { return facing == EntityOrientation::Left ? -1.f : 1.f; }
constexpr EntityOrientation Opposite(EntityOrientation facing) {
  return facing == EntityOrientation::Left ? EntityOrientation::Right : EntityOrientation::Left;
}
constexpr EntityOrientation FacingTowards(float fromX, float toX) {  // Right if both are equal
  return toX < fromX ? EntityOrientation::Left : EntityOrientation::Right;
}
void MirrorX(engine::Object& object, EntityOrientation facing);  // sets its x scale to 1 or -1
// The world position of a marker that was authored for an owner facing right, mirrored if he faces left.
glm::vec3 MirroredPoint(const engine::Object& marker, EntityOrientation facing);

// ---- the grid of the drawn pixels, 32 to a unit
float SnapToGrid(float value);
glm::vec3 SnapToGrid(const glm::vec3& position);  // x and y

class GameplayUtils {
 public:
  // Returns the floor within 100 units below a position; without one, the position itself.
  static glm::vec3 GetGroundPosition(const glm::vec3& pos, engine::LayerMask layerMask, bool& groundExists);
  // Draws a cross at a world position, in debug builds only.
  static void DrawDebugCross(const glm::vec3& point, const engine::Colour& colour, float seconds);

  // Sequences in game time. loopCallback gets the curve's value at once and in each frame; its last value is 1.
  static engine::Sequence LerpOver(float seconds, engine::Curve curve, engine::Callback<float> loopCallback);
  static engine::Sequence LerpMoveWithCurve(engine::Object& t, glm::vec3 origin, glm::vec3 target, engine::Curve curve,
                                            float seconds, engine::Callback<engine::Object&> endCallback = {},
                                            engine::Callback<float> loopCallback = {});

  static void DestroyAllProjectiles();  // explodes every projectile in flight, at the end of a fight or phase
};

class GOUtil {
 public:
  static engine::Object* FindParent(engine::Object& object, std::string_view name);  // the object itself counts too
  static void PixelPerfectPosition(engine::Object& object);
};

// A timer in real time, which also runs while the game is paused. Call UpdateAndTest once a frame.
class Timer {
 public:
  explicit Timer(float totalTime) : _totalTime(totalTime) {}
  bool UpdateAndTest();   // true once the time is up
  float Elapsed() const;  // from 0 to 1
  float TotalTime() const { return _totalTime; }
  void SetTotalTime(float seconds) { _totalTime = seconds; }
  void Rewind() { _timeElapsed = 0; }

 private:
  float _totalTime, _timeElapsed = 0;
};
