/*
 * Gives small test components their behaviour: filling a save slot, linking a chain of joints,
 * trailing a target and logging a value from a data asset. They share no state, and each works on
 * its own object or on a service.
 */
#include "console/tools/TestSceneTools.h"

#include "core/Core.h"
#include "core/util/Text.h"
#include "engine/physics/Body.h"
#include "engine/scene/Scene.h"
#include "persistence/PersistentManager.h"

DESCRIBE(CheckMapRuntime, FIELDS(slot, mapReveals, elementPerScene) CALLS(TestMap))
DESCRIBE(AutoConnectLinks, CALLS(ConnectAllJoints))
DESCRIBE(CameraController, FIELDS(target, trackingSpeed))
DESCRIBE(LinkedPercentage, FIELDS(percentage))
DESCRIBE(PercentageExampleData, FIELDS(first, more))
DESCRIBE(PercentageExample, FIELDS(spawnChance, rarePickUpChance))
DESCRIBE(PercentageExampleReader)

void CheckMapRuntime::TestMap() { Core::Persistence->DEBUG_SaveAllData(slot, mapReveals, elementPerScene); }

// A link is tied to the body on its direct parent; a joint without a parent is left as it is.
void AutoConnectLinks::ConnectAllJoints() {
  for (engine::HingeJoint* joint : Host().GetAllBelow<engine::HingeJoint>())
    if (const engine::Object* parent = joint->Host().Parent()) joint->connectedBody = parent->Get<engine::Body>();
}

void CameraController::Begin() {
  // A target set by hand wins over the search by name.
  if (!target) target = engine::Scene::FindNamed("Character");
}

void CameraController::Tick() {
  constexpr float kAhead = 1, kDepth = -15, kEagerness = 3;
  if (!target) return;
  const glm::vec3 goal(target->Position().x + kAhead, target->Position().y, kDepth);
  // Covers a share of the remaining way each frame: with a speed of 2 and a frame of 1/60 second,
  // 2 * 3 / 60 = 0.1 of it. The clamp keeps a long frame from overshooting the goal.
  Host().SetPosition(
      glm::mix(Position(), goal, std::clamp(trackingSpeed * kEagerness * engine::Time::delta, 0.f, 1.f)));
}

void PercentageExampleReader::Begin() {
  // Without the asset nothing is logged.
  if (const auto* data = engine::Assets::Get<PercentageExampleData>("New Object"))
    engine::Error(Formatted("%g", data->first.percentage));
}
