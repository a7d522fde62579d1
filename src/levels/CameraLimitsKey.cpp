// The key "limits" sets the four sides of a CameraNumericBoundaries, counted from the object's own position:
//
//   "view": {"limits": {"left": -2, "bottom": -4, "right": 42, "top": 10}}
#include "camera/CameraNumericBoundaries.h"
#include "engine/content/ObjectKey.h"

struct CameraLimits {
  RECORD(CameraLimits)
  float left = 0, bottom = 0, right = 0, top = 0;
};
DESCRIBE(CameraLimits, FIELDS(left, bottom, right, top))

static void ReadCameraLimits(engine::Object& object, const engine::Reader& from) {
  CameraLimits sides;
  engine::TypeOf<CameraLimits>().read(&sides, from);
  // Equal sides are refused too. The check comes before the component is touched, so bad limits
  // change nothing on the object.
  if (sides.left >= sides.right || sides.bottom >= sides.top) return from.Expected("left < right and bottom < top");
  auto& view = object.Need<CameraNumericBoundaries>();
  view.UseCameraBoundaries = true;
  view.UseLeftBoundary = view.UseRightBoundary = view.UseBottomBoundary = view.UseTopBoundary = true;
  // The limits are turned into world coordinates once, here; moving the object afterwards doesn't
  // move them.
  view.originPos = object.Position();
  // For an object at x = 100, left -2 and right 42 give boundaries at 98 and 142.
  view.LeftBoundary = view.originPos.x + sides.left;
  view.RightBoundary = view.originPos.x + sides.right;
  view.BottomBoundary = view.originPos.y + sides.bottom;
  view.TopBoundary = view.originPos.y + sides.top;
}

// Being static, it registers the key at program start, before main runs.
static const engine::ObjectKey cameraLimits("limits", {&CameraNumericBoundaries::StaticClass()}, &ReadCameraLimits);
