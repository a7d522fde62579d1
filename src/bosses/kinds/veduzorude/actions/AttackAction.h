#pragma once
#include "bosses/kinds/veduzorude/actions/Toolkit.h"
#include "core/util/GameplayUtils.h"
#include "engine/math/Motion.h"
#include "projectiles/Projectile.h"

namespace VeduzorudeActions {

// A VeduzorudeAction that can also fly and blink to a place.
class TravellingAction : public VeduzorudeAction {
 protected:
  WaitUntilActionFinishes Fly(glm::vec2 to) {
    return ACT_MOVE_AGENT.StartAction(*owner, *Mind().agent, to).waitForCompletion;
  }
  WaitUntilActionFinishes Blink(glm::vec2 to, float secondsOut, bool reappear, bool lookAtPlayer) {
    return ACT_BLINK.StartAction(*owner, to, secondsOut, reappear, lookAtPlayer).waitForCompletion;
  }

  MoveToPointUsingAgent_EnemyAction& ACT_MOVE_AGENT = SubAction<MoveToPointUsingAgent_EnemyAction>();
  BlinkToPoint_EnemyAction& ACT_BLINK = SubAction<BlinkToPoint_EnemyAction>();
};

// The base of most attacks: a TravellingAction whose arguments are a record.
template <class Arguments>
using AttackAction = ActionWith<Arguments, TravellingAction>;

// Point k of a row whose first point is `from` and whose last is `to`. A row of one is `from`.
inline glm::vec2 PointOfRow(glm::vec2 from, glm::vec2 to, int k, int count) {
  return engine::Lerp(from, to, count > 1 ? float(k) / float(count - 1) : 0);
}

// 1 for a place right of the area's middle, otherwise -1.
inline float HalfOf(const engine::Rect& area, glm::vec2 place) { return place.x > area.Centre().x ? 1.f : -1.f; }

// The x of the area's right edge (side 1) or its left one (side -1), moved outwards.
inline float EdgeOf(const engine::Rect& area, float side, float outwards = 0) {
  return (side > 0 ? area.high.x : area.low.x) + side * outwards;
}

}  // namespace VeduzorudeActions
