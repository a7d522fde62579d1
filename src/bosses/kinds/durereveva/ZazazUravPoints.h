#pragma once
#include <vector>

#include "engine/math/Curve.h"
#include "engine/math/Spline.h"

class SplineFollower;

enum class DUREREVEVA_SIDES { LEFT, RIGHT };
enum class WURM_PATHS { TO_RIGHT, RIGHT_TO_FIX, TO_LEFT, LEFT_TO_FIX };  // across the arena, and up to a station

struct DurereVevaPathConfig {
  RECORD(DurereVevaPathConfig)
  WURM_PATHS pathName = WURM_PATHS::TO_RIGHT;
  engine::Curve curve = engine::Curve::Linear();  // the share of the spline over the share of the time
  float duration = 0;                             // seconds
  engine::Ref<engine::Spline> spline;
  DUREREVEVA_SIDES side = DUREREVEVA_SIDES::LEFT;  // on which the head ends

  void SendAlong(SplineFollower& follower) const;
};

// The places and paths of the worm's arena.
class ZazazUravPoints : public engine::Component {
  COMPONENT(ZazazUravPoints, engine::Component)
  using Points = std::vector<engine::Ref<engine::Object>>;

  // Authored.
  Points multiAttackPointsRight, multiAttackPointsLeft;  // three each
  std::vector<DurereVevaPathConfig> paths;               // the first is the intro's

  const Points& GetMultiAttackPoints(DUREREVEVA_SIDES side) const {
    return side == DUREREVEVA_SIDES::LEFT ? multiAttackPointsLeft : multiAttackPointsRight;
  }
  const DurereVevaPathConfig* GetPathConfig(WURM_PATHS name) const;  // any of that name; reports if there is none
  const DurereVevaPathConfig* GetPathConfig(int index) const {
    return index < std::ssize(paths) ? &paths[index] : nullptr;
  }
};

// A trigger in the air: the head drops a shot as it passes.
class DurereVevaShootPoints : public engine::Component {
  COMPONENT(DurereVevaShootPoints, engine::Component)
 protected:
  void ContactEnter(engine::Collider& other) override;
};
