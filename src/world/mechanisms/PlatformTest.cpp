/*
 * Derives the height from the clock alone and leaves x and z as they are.
 */
#include "world/mechanisms/PlatformTest.h"

#include "engine/scene/Time.h"

DESCRIBE(PlatformTest)

void PlatformTest::PhysicsStep() {
  constexpr float kTop = 4;
  // At clock 3 this gives 4 - |3 - 4| = 3, at 6 it gives 2 on the way down, and at 8 it is 0
  // again.
  const float height = kTop - std::abs(float(std::fmod(engine::Time::clock, 2 * kTop)) - kTop);
  SetPosition({Position().x, height, Position().z});
}
