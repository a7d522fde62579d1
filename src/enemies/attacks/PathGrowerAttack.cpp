/*
 * Grows a trail as a sequence that moves a point along the spline and drops a copy, turned along
 * the curve, whenever the point has gone far enough from the last one.
 */
#include "engine/content/Copy.h"
#include "engine/math/Motion.h"
#include "engine/math/Spline.h"
#include "engine/scene/Time.h"

// Lines up copies of a template along a spline, over some time.
class PathGrowerAttack : public engine::Component {
  COMPONENT(PathGrowerAttack, engine::Component)
  // Authored.
  engine::Ref<engine::Spline> spline;
  float maxSeconds = 0;
  float maxDistanceBetweenInstances = 0.3f;
  engine::Ref<engine::Object> growerPrefab;

  void GrowBody() { Start(Grow()); }

 private:
  engine::Sequence Grow();
};

DESCRIBE(PathGrowerAttack, FIELDS(spline, maxSeconds, maxDistanceBetweenInstances, growerPrefab) CALLS(GrowBody))

engine::Sequence PathGrowerAttack::Grow() {
  glm::vec3 last(0);
  for (float elapsed = 0; elapsed < maxSeconds; elapsed += engine::Time::delta) {
    const float share = elapsed / maxSeconds;
    // Despite its name, the distance is the least gap: at 0.04 a frame and 0.3, a copy follows
    // after 8 frames, 0.32 on. A frame places one copy at most.
    if (const glm::vec3 point = spline->PointAt(share); glm::distance(point, last) > maxDistanceBetweenInstances) {
      engine::Copy(*growerPrefab, glm::vec3(glm::vec2(point), 0), engine::AngleOf(spline->DirectionAt(share)));
      last = point;
    }
    co_await engine::NextFrame();
  }
}
