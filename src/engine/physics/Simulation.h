#pragma once
#include <glm/vec2.hpp>

class b2Body;

namespace engine {
class Body;
class Collider;
class HingeJoint;

// Runs Box2D for dynamic bodies, hinge joints and the solid colliders that stop them. The Box2D world exists only while
// there is a dynamic body.
class Simulation {
 public:
  static void Step();

  static void Enter(Body& body);  // one that may move by itself: dynamic, or with a velocity
  static void Leave(Body& body);
  static void Enter(HingeJoint& hinge);
  static void Leave(HingeJoint& hinge);
  static void Fit(Collider& collider);          // creates or updates its fixtures
  static void Drop(Collider& collider);         // removes them until the next Fit
  static glm::vec2 CentreOf(const Body& body);  // of its mass

 private:
  friend struct Endings;
  static void Open();
  static void Close();
  static b2Body& Simulated(Body& body);
  static void Destroy(b2Body& simulated);
  static void Forget(Collider& collider);
  static void Forget(HingeJoint& hinge);
  static void Drift(Body& body);
  static void Prepare(Body& body);
  static void TakeBack(Body& body);
  static void Hang(HingeJoint& hinge);
};

}  // namespace engine
