/*
 * Keeps what a body is told to do, its velocity, forces and torque, for the Simulation, and adds
 * the body there once it is running and moves itself. A kinematic body at rest stays out until
 * SetVelocity sets it moving.
 */
#include "engine/physics/Body.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Simulation.h"

namespace engine {

DESCRIBE(Body, FIELDS(type, mass, gravityScale, canTurn, swarm) CALLS(Velocity, SetVelocity))
DESCRIBE(HingeJoint,
         FIELDS(connectedBody, anchor, useMotor, motorSpeed, maxMotorTorque, useLimits, lowerAngle, upperAngle))

Body::~Body() { Simulation::Remove(*this); }

void Body::Wake() { ReclaimColliders(); }
void Body::Gone() { ReclaimColliders(); }
void Body::OnEnable() {
  if (MovesItself()) Simulation::Add(*this);
}
void Body::OnDisable() { Simulation::Remove(*this); }

void Body::ReclaimColliders() {
  for (Collider* collider : Host().GetAllBelow<Collider>(Search::All)) collider->FindBody();
}

void Body::SetType(BodyType to) {
  // Forces gathered under the old type are dropped; the velocity stays.
  type = to;
  _force = glm::vec2(0);
  _torque = 0;
  if (Running() && MovesItself()) Simulation::Add(*this);
}

void Body::SetVelocity(glm::vec2 to) {
  _velocity = to;
  if (Running() && MovesItself()) Simulation::Add(*this);
}

void Body::AddImpulse(glm::vec2 impulse) {
  // A mass of 0 would divide by zero, a negative one push backwards.
  if (type == BodyType::Dynamic && mass > 0) _velocity += impulse / mass;
}

void Body::AddForce(glm::vec2 force) {
  if (type == BodyType::Dynamic) _force += force;
}

void Body::AddForce(glm::vec2 force, glm::vec2 at) {
  const glm::vec2 arm = at - Simulation::CentreOfMass(*this);
  AddForce(force);
  // The 2D cross product: a force of (0, 10) at an arm of (2, 0) gives a torque of 20,
  // counter-clockwise.
  AddTorque(arm.x * force.y - arm.y * force.x);
}

void Body::AddTorque(float torque) {
  if (type == BodyType::Dynamic) _torque += torque;
}

void HingeJoint::OnEnable() { Simulation::Add(*this); }
void HingeJoint::OnDisable() { Simulation::Remove(*this); }

}  // namespace engine
