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

  static void Add(Body& body);  // one that may move by itself: dynamic, or with a velocity
  static void Remove(Body& body);
  static void Add(HingeJoint& hinge);
  static void Remove(HingeJoint& hinge);
  static void UpdateFixtures(Collider& collider);  // creates or updates its fixtures
  static void RemoveFixtures(Collider& collider);  // removes them until the next UpdateFixtures
  static glm::vec2 CentreOfMass(const Body& body);

 private:
  friend struct DestructionListener;
  static void CreateWorld();
  static void DestroyWorld();
  static b2Body& Box2DBody(Body& body);
  static void Destroy(b2Body& simulated);
  static void Forget(Collider& collider);
  static void Forget(HingeJoint& hinge);
  static void MoveKinematic(Body& body);
  static void CopyToBox2D(Body& body);
  static void CopyFromBox2D(Body& body);
  static void UpdateJoint(HingeJoint& hinge);
};

}  // namespace engine
