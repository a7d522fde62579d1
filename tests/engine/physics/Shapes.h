/*
 * Gives physics tests a fixture that creates box colliders in the active scene, runs fixed steps
 * and empties the scene afterwards.
 */
#pragma once
#include <gtest/gtest.h>

#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scene.h"

namespace engine {

// An empty world for each test, and short ways to fill it.
class ShapesTest : public testing::Test {
 protected:
  ~ShapesTest() override {
    Scene::Active().Clear();
    Frame::Run(0);
  }

  static void Step() { Frame::Run(Time::kStep); }
  static void Steps(int count) {
    while (count--) Step();
  }

  // The place is local, so with a parent it counts from there. The box belongs to the scene; the
  // reference must not be used after its object is destroyed.
  static BoxCollider& Box(const char* name, glm::vec2 at, glm::vec2 size = {1, 1}, Object* parent = nullptr) {
    Object& object = Object::Create(name, parent);
    object.SetLocalPosition({at, 0});
    auto& box = *object.Add<BoxCollider>();
    box.SetSize(size);
    return box;
  }
  static BoxCollider& Trigger(const char* name, glm::vec2 at, glm::vec2 size = {1, 1}, Object* parent = nullptr) {
    BoxCollider& box = Box(name, at, size, parent);
    box.SetTrigger(true);
    return box;
  }
};

}  // namespace engine
