/*
 * Prints the camera's live state as lines of debug text: size, boundaries, followed target and
 * offsets. It only reads from CameraManager and what hangs on it.
 */
#include "camera/CamerasManager.h"

#include "camera/CameraManager.h"
#include "camera/CameraPlayerOffset.h"
#include "core/util/Text.h"

void CamerasManager::OnGUI() {
  if (!CameraManager::Instance || !CameraManager::Instance->CameraRig) return;
  const auto place = [](glm::vec2 at) { return Formatted("X:%g Y:%g", at.x, at.y); };
  const engine::CameraRig& rig = *CameraManager::Instance->CameraRig;
  const engine::RigLimits& limits = rig.limits;
  const CameraPlayerOffset* offset = CameraManager::Instance->CameraPlayerOffset;

  DebugResetLine();
  DebugDrawTextLine("CameraManager -------------------------------------");
  DebugDrawTextLine(Formatted("--Camera  SIZE:%g", CameraManager::Instance->GameCamera->size));
  // This flag overrules the four below: CameraPan, for one, ignores every side while it is off.
  DebugDrawTextLine(std::string("--Boundaries use ") + (limits.use ? "True" : "False"));
  const auto bound = [&](const char* side, bool used, float value) {
    DebugDrawTextLine(Formatted("Bound %s: %s (%g)", side, used ? "True" : "False", value));
  };
  bound("Top", limits.useTop, limits.top);
  bound("Bottom", limits.useBottom, limits.bottom);
  bound("Left", limits.useLeft, limits.left);
  bound("Right", limits.useRight, limits.right);
  // A rig target can be there without an object, and the object's name is needed, so both are
  // tested.
  if (const engine::RigTarget* target = offset ? offset->PlayerTarget() : nullptr; target && target->object)
    DebugDrawTextLine("--Target " + target->object->name + " Offset " + place(target->offset));
  else
    DebugDrawTextLine("--Target NULL");
  if (offset) DebugDrawTextLine("--Offset Default " + place(offset->DefaultTargetOffset));
  // Comparing this with the default line shows how far a turn or an assisted pan has moved the
  // view.
  DebugDrawTextLine(Formatted("--Overall Offset X:%g  Y:%g", rig.offset.x, rig.offset.y));
}
