/*
 * Collects stateless helpers for ray probes, facing, pixel snapping and timed movement. The ground
 * helpers all go through ProbeGround, and facing becomes a sign of 1 or -1 wherever a direction or
 * scale is needed. The Lerp sequences advance by scaled game time, one step a frame, whereas Timer
 * counts unscaled time and moves only when its owner updates it.
 */
#include "core/util/GameplayUtils.h"

#include <algorithm>
#include <cmath>

#include "engine/math/Motion.h"
#include "engine/picture/Strip.h"
#include "engine/scene/Scene.h"
#include "projectiles/ProjectileWeapon.h"

engine::Hit ProbeGround(glm::vec2 from, float length, engine::LayerMask ground) {
  return engine::Physics::Ray(from, {0, -1}, length, ground);
}

bool DropToGround(engine::Object& object, float length, engine::LayerMask ground) {
  const engine::Hit floor = ProbeGround(object.Position(), length, ground);
  // The object's own position lands on the floor, so this suits objects whose origin is at their
  // feet.
  if (floor) object.SetPosition(object.Position() - glm::vec3(0, floor.distance, 0));
  return bool(floor);
}

engine::Hit ProbeAhead(glm::vec2 from, EntityOrientation facing, float length, engine::LayerMask obstacles) {
  return engine::Physics::Ray(from, {SignOf(facing), 0}, length, obstacles);
}

glm::vec2 ShortOfWall(glm::vec2 from, glm::vec2 to) {
  constexpr float kHalfBody = 0.7f;
  static const engine::LayerMask walls = engine::LayerMask::Named("Floor") | engine::LayerMask::Named("Wall");
  const float length = glm::distance(from, to);
  // Without a distance there is no direction, and the division below would be by zero.
  if (length == 0) return to;
  const glm::vec2 way = (to - from) / length;
  // The ray reaches half a body past the target, since a wall just behind it would also stop the
  // body. With a target 5 units away and a wall at 5.5, the body stops at 4.8.
  const engine::Hit wall = engine::Physics::Ray(from, way, length + kHalfBody, walls);
  // A wall nearer than half a body gives 0, so the body stays where it is instead of being pushed
  // backwards.
  return wall ? from + way * std::max(0.f, wall.distance - kHalfBody) : to;
}

void MirrorX(engine::Object& object, EntityOrientation facing) {
  const glm::vec3 scale = object.LocalScale();
  if (scale.x != SignOf(facing)) object.SetLocalScale({SignOf(facing), scale.y, scale.z});
}

glm::vec3 MirroredPoint(const engine::Object& marker, EntityOrientation facing) {
  const glm::vec3 position = marker.Position();
  if (facing == EntityOrientation::Right) return position;
  // With the owner at x 10 and the marker at local x 2, the marker is at 12 and its mirror image
  // at 12 - 4 = 8. This needs a world position that is not mirrored already, as a parent with x
  // scale -1 would make it.
  return {position.x - 2 * marker.LocalPosition().x, position.y, 0};
}

float SnapToGrid(float value) {
  constexpr float kPixelsPerUnit = 32;
  // Rounds down, also below zero: 1.04 becomes 33 / 32 = 1.03125, and -0.01 becomes -0.03125.
  return std::floor(value * kPixelsPerUnit) / kPixelsPerUnit;
}

glm::vec3 SnapToGrid(const glm::vec3& position) { return {SnapToGrid(position.x), SnapToGrid(position.y), position.z}; }

glm::vec3 GameplayUtils::GetGroundPosition(const glm::vec3& pos, engine::LayerMask layerMask, bool& groundExists) {
  constexpr float kDeepest = 100;
  const engine::Hit ground = ProbeGround(pos, kDeepest, layerMask);
  groundExists = bool(ground);
  return ground ? glm::vec3(ground.point, 0) : pos;
}

#ifdef NDEBUG
void GameplayUtils::DrawDebugCross(const glm::vec3&, const engine::Colour&, float) {}
#else
static engine::Sequence DestroyAfter(engine::Object& object, float seconds) {
  co_await engine::Seconds(seconds);
  object.Destroy();
}

void GameplayUtils::DrawDebugCross(const glm::vec3& point, const engine::Colour& colour, float seconds) {
  constexpr float kArm = 0.6f;
  engine::Object& cross = engine::Object::Create("debug cross");
  cross.SetPosition(point);
  for (const glm::vec2 arm : {glm::vec2(0, kArm), glm::vec2(kArm, 0)}) {
    auto& line = *cross.Add<engine::LineRenderer>();
    line.points = {-arm, arm};
    line.width = 1 / engine::Sprite::kPixelsPerUnit;
    line.colour = colour;
  }
  cross.Need<engine::LineRenderer>().Start(DestroyAfter(cross, seconds));
}
#endif

engine::Sequence GameplayUtils::LerpOver(float seconds, engine::Curve curve, engine::Callback<float> loopCallback) {
  // With zero seconds the loop is skipped, so nothing is divided by zero and the callback gets
  // just the final 1.
  for (float counter = 0; counter < seconds; counter += engine::Time::delta) {
    loopCallback(curve.At(counter / seconds));
    co_await engine::NextFrame();
  }
  loopCallback(1);
}

// The object is held by reference across frames, so it must outlive the sequence.
engine::Sequence GameplayUtils::LerpMoveWithCurve(engine::Object& t, glm::vec3 origin, glm::vec3 target,
                                                  engine::Curve curve, float seconds,
                                                  engine::Callback<engine::Object&> endCallback,
                                                  engine::Callback<float> loopCallback) {
  for (float counter = 0; counter < seconds; counter += engine::Time::delta) {
    const float share = curve.At(counter / seconds);
    t.SetPosition(engine::Lerp(origin, target, share));
    loopCallback(share);
    co_await engine::NextFrame();
  }
  loopCallback(1);
  // Sets the exact target, as the last step of the loop falls short of the full time. The end
  // callback runs after this and sees the object in its final place.
  t.SetPosition(target);
  endCallback(t);
}

void GameplayUtils::DestroyAllProjectiles() {
  for (ProjectileWeapon* weapon : engine::Scene::FindAll<ProjectileWeapon>()) weapon->ForceDestroy();
}

engine::Object* GOUtil::FindParent(engine::Object& object, std::string_view name) {
  engine::Object* above = &object;
  while (above && above->name != name) above = above->Parent();
  return above;
}

void GOUtil::PixelPerfectPosition(engine::Object& object) { object.SetPosition(SnapToGrid(object.Position())); }

bool Timer::UpdateAndTest() {
  _timeElapsed += engine::Time::unscaledDelta;
  // Stays true in later calls until Rewind or a longer total time.
  return _timeElapsed >= _totalTime;
}

// A timer without a duration counts as finished, which also avoids dividing by zero. After 1 of 4
// seconds the result is 0.25.
float Timer::Elapsed() const { return _totalTime > 0 ? std::clamp(_timeElapsed / _totalTime, 0.f, 1.f) : 1; }
