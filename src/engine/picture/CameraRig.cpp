/*
 * Moves a camera after a weighted mean of its targets. Each step fades the targets' shares, finds
 * the goal, follows it smoothly on each axis, holds the result at the limits and walls and lastly
 * gives the camera the way travelled for its pixel rounding. The limits keep a memory from step to
 * step, so that edges can give a little and let go softly. MoveTo wipes that memory.
 */
#include "engine/picture/CameraRig.h"

#include "engine/math/Motion.h"
#include "engine/picture/Camera.h"
#include "engine/picture/RigParts.h"
#include "engine/scene/Frame.h"

namespace engine {

DESCRIBE(RigLimits,
         FIELDS(use, useLeft, useRight, useBottom, useTop, left, right, bottom, top, elastic, elasticSeconds))
DESCRIBE(CameraRig, FIELDS(followX, followY, smoothness, offset, limits, shakes, shakesInRealTime))

static std::vector<CameraRig*> rigs;
static constexpr float kAtOnce = 1e9f;

void CameraRig::OnEnable() {
  // The parts are looked up only here, so one added later goes unnoticed until the rig is enabled
  // again.
  _camera = Get<Camera>();
  _zoom = Get<RigPanAndZoom>();
  _distance = Get<RigLimitDistance>();
  _rails = Get<RigRails>();
  _walls = Get<RigWalls>();
  rigs.push_back(this);
}

void CameraRig::OnDisable() {
  StopShaking();
  std::erase(rigs, this);
}

struct RigUpdate {
  static void Take() {
    for (CameraRig* rig : rigs) rig->Move();
  }
};
static const StageCallback moving(Stage::CameraRig, &RigUpdate::Take);

void CameraRig::Move() {
  if (!_camera) return;
  // Comes first because it drops targets whose object is gone; the code below uses the front
  // target's object without a test.
  AdvanceTargets();
  if (_zoom) _zoom->Advance(*_camera);
  AdvanceShakes(*_camera);
  const glm::vec2 goal = Goal();
  glm::vec3 place = Position();
  for (int axis = 0; axis < 2; ++axis)
    place[axis] = Limited(axis, place[axis], Followed(axis, place[axis], goal[axis]), goal[axis]);
  place = {Walled(Position(), place), place.z};
  const glm::vec2 travelled = place - Position();
  if (place != Position()) SetPosition(place);
  // Here travelled is the way after limits and walls, so a camera that is held back does not count
  // as fast.
  _camera->SnapToPixels(_targets.empty() ? place : _targets.front()->object->Position(), travelled);
  // An influence lasts for one step and must be given again for the next.
  _influence = {};
}

// ---- targets

RigTarget& CameraRig::AddTarget(Object& object, glm::vec2 influence, glm::vec2 targetOffset, float seconds) {
  // Each target has its own allocation, so the returned reference survives growth of the list, but
  // not the removal of the target.
  RigTarget& target = *_targets.emplace_back(std::make_unique<RigTarget>());
  target.object = &object;
  target.influence = influence;
  target.offset = targetOffset;
  if (seconds > 0) target._share = 0, target._change = 1 / seconds;
  return target;
}

void CameraRig::RemoveTarget(const Object& object, float seconds) {
  // With a duration the target stays in the list and loses its share step by step: over 0.5
  // seconds, _change is -2 per second. Without one, DropTargets removes it right away.
  for (const auto& target : _targets)
    if (target->object.Get() == &object) target->_change = seconds > 0 ? -1 / seconds : -kAtOnce;
  DropTargets();
}

void CameraRig::RemoveTargets(float seconds) {
  for (const auto& target : _targets) target->_change = seconds > 0 ? -1 / seconds : -kAtOnce;
  DropTargets();
}

RigTarget* CameraRig::TargetOf(const Object& object) const {
  for (const auto& target : _targets)
    if (target->object.Get() == &object) return target.get();
  return nullptr;
}

void CameraRig::DropTargets() {
  std::erase_if(_targets, [](const auto& target) {
    // The comparison with -kAtOnce is exact, which works because the same constant was assigned. A
    // share of 0 alone is no reason to drop, since targets that fade in start there.
    return !target->object || target->_change == -kAtOnce || (target->_change < 0 && target->_share <= 0);
  });
}

void CameraRig::AdvanceTargets() {
  for (const auto& target : _targets)
    target->_share = std::clamp(target->_share + target->_change * Time::delta, 0.f, 1.f);
  DropTargets();
}

// ---- places

glm::vec2 CameraRig::Goal() const {
  glm::vec2 goal = Position();
  for (int axis = 0; axis < 2; ++axis) {
    float sum = 0, weight = 0;
    for (const auto& target : _targets) {
      if (!target->object) continue;
      const float influence = target->influence[axis] * target->_share;
      sum += target->Place()[axis] * influence, weight += influence;
    }
    // Targets at 0 and 10 with equal influence and shares of 1 and 0.5 give 5 / 1.5, about 3.3. If
    // nothing has weight, the goal is the present position, without the offset.
    if (weight > 0) goal[axis] = sum / weight + offset[axis] + _influence[axis];
  }
  return _rails && _rails->Enabled() ? _rails->Nearest(goal) : goal;
}

void CameraRig::MoveTo(glm::vec2 to) {
  const glm::vec2 inside = InsideLimits(to);
  SetPosition({Walled(inside, inside), Position().z});
  // Old speeds or a remembered edge would pull the camera on from where it was before the jump.
  _speed = _edgeSpeed = {};
  _at = {};
}

void CameraRig::Reset() {
  StopShaking();
  if (_zoom) _zoom->ReleaseZoom();
  _influence = {};
  MoveToGoal();
}

glm::vec2 CameraRig::ScreenSize() const { return _camera ? _camera->ViewBounds().Size() : glm::vec2(0); }

float CameraRig::Followed(int axis, float from, float goal) {
  if (!(axis ? followY : followX)) {
    _speed[axis] = 0;
    // An axis that is not followed stays put, except that the zoom part may still set the height
    // by the front target's feet.
    if (!axis || !_zoom || _targets.empty()) return from;
    return _zoom->AboveFeet(from, _targets.front()->object->Position().y, ScreenSize().y);
  }
  if (smoothness[axis] <= 0) return _speed[axis] = 0, goal;
  const float to = SmoothDamp(from, goal, _speed[axis], smoothness[axis]);
  return axis && _distance && _distance->Enabled() ? _distance->Limited(to, goal, ScreenSize().y) : to;
}

// ---- limits

glm::vec2 CameraRig::Edges(int axis) const {
  constexpr float kNone = std::numeric_limits<float>::infinity();
  const float half = ScreenSize()[axis] / 2;
  const bool useLow = limits.use && (axis ? limits.useBottom : limits.useLeft);
  const bool useHigh = limits.use && (axis ? limits.useTop : limits.useRight);
  const float low = useLow ? (axis ? limits.bottom : limits.left) + half : -kNone;
  const float high = useHigh ? (axis ? limits.top : limits.right) - half : kNone;
  if (low <= high) return {low, high};
  // Both edges become the middle: limits of 0 and 10 with a screen 16 wide give 8 and 2, so the
  // camera stands at 5. Infinite edges cannot get here.
  return glm::vec2((low + high) / 2);  // less room than the screen shows
}

glm::vec2 CameraRig::InsideLimits(glm::vec2 place) const {
  for (int axis = 0; axis < 2; ++axis) place[axis] = std::clamp(place[axis], Edges(axis).x, Edges(axis).y);
  return place;
}

glm::vec2 CameraRig::Walled(glm::vec2 from, glm::vec2 to) {
  return _walls && _walls->Enabled() ? _walls->Slide(from, to, ScreenSize()) : to;
}

// An edge that held the camera back and was moved away lets go of it softly: otherwise it would dart to its goal.
glm::vec2 CameraRig::YieldingEdges(int axis, float goal) {
  constexpr float kBeyondGoal = 1;  // so that the camera gets free
  const glm::vec2 edges = Edges(axis);
  const float seconds = limits.elastic ? limits.elasticSeconds[axis] / 3 : 0;
  const float held = _heldAt[axis];
  // Reads what the previous step left in _at and _heldAt, so Limited must call this before it
  // updates them.
  const bool atLow = _at[axis] < 0 && held > edges.x, atHigh = _at[axis] > 0 && held < edges.y;
  if (seconds <= 0 || !(atLow || atHigh)) return _yieldSpeed[axis] = 0, edges;
  // Held at 10 by a low edge that moves to 0, with the goal at 4, the edge glides towards 3 and
  // frees the camera on passing 4.
  const float to = atLow ? std::max(edges.x, goal - kBeyondGoal) : std::min(edges.y, goal + kBeyondGoal);
  const float edge = std::clamp(SmoothDamp(held, to, _yieldSpeed[axis], seconds), edges.x, edges.y);
  return atLow ? glm::vec2(edge, edges.y) : glm::vec2(edges.x, edge);
}

float CameraRig::Limited(int axis, float from, float to, float goal) {
  constexpr float kSwing = 0.3f;  // of the speed with which it meets an edge
  const glm::vec2 edges = YieldingEdges(axis, goal);
  const float inside = std::clamp(to, edges.x, edges.y);
  // 1 beyond the high edge, -1 beyond the low one, 0 between them.
  const int before = std::exchange(_at[axis], int(to > inside) - int(to < inside));
  if (!_at[axis]) return to;
  _heldAt[axis] = inside;
  if (!limits.elastic || limits.elasticSeconds[axis] <= 0) return inside;
  // Only on first touching an edge; later steps go on with the speed that SmoothDamp left.
  if (before != _at[axis]) _edgeSpeed[axis] = _speed[axis] * kSwing;
  const float beyond = from - std::clamp(from, edges.x, edges.y);
  const float rest = SmoothDamp(beyond, 0, _edgeSpeed[axis], limits.elasticSeconds[axis] / 6);
  // The swing past the edge dies away and never takes the camera further than it would have gone
  // without limits.
  return inside + (std::abs(rest) < std::abs(to - inside) ? rest : to - inside);
}

}  // namespace engine
