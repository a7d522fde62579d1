#pragma once
#include <glm/vec2.hpp>

#include "engine/scene/Component.h"

class b2Body;
class b2RevoluteJoint;

namespace engine {

enum class BodyType { Kinematic, Dynamic };

// Groups the colliders on its object and its children: they don't touch each other, and its object gets their contact
// calls too. A kinematic body is moved by its transform or its velocity; a dynamic one is simulated by Box2D.
class Body : public Component {
  COMPONENT(Body, Component)
  ~Body() override;

  // Authored; may be written at any time.
  float mass = 1;
  float gravityScale = 1;
  bool canTurn = true;  // false: it never rotates

  // Authored. Bodies with the same number above 0 have no contacts with each other, which keeps a swarm of them cheap.
  // Queries still find them.
  int swarm = 0;

  BodyType Type() const { return type; }
  void SetType(BodyType to);  // keeps the velocity

  glm::vec2 Velocity() const { return _velocity; }  // units a second
  void SetVelocity(glm::vec2 to);
  float Spin() const { return _spin; }  // degrees a second

  // These move dynamic bodies only. Forces work during the next physics step, an impulse at once.
  void AddImpulse(glm::vec2 impulse);
  void AddForce(glm::vec2 force);
  void AddForce(glm::vec2 force, glm::vec2 at);  // at a point in the world, so that it also turns the body
  void AddTorque(float torque);

 protected:
  void Wake() override;
  void OnEnable() override;
  void OnDisable() override;
  void Gone() override;

 private:
  friend class Simulation;
  void ReclaimColliders();
  bool MovesItself() const { return type == BodyType::Dynamic || _velocity != glm::vec2(0) || _spin != 0; }

  BodyType type = BodyType::Kinematic;  // authored
  glm::vec2 _velocity{0}, _force{0};
  float _spin = 0, _torque = 0;
  bool _driven = false;  // by the simulation
  bool _asleep = false;
  b2Body* _simulated = nullptr;  // while there is a simulation
};

// Lets its object's body swing around a point of another body, or of the world.
class HingeJoint : public Component {
  COMPONENT(HingeJoint, Component)
  // Authored; may be written at any time.
  Ref<Body> connectedBody;  // empty: the world; the joint ends when this body is destroyed
  glm::vec2 anchor{0};      // the pivot, in its own object's space
  bool useMotor = false;
  float motorSpeed = 0;  // degrees a second
  float maxMotorTorque = 0;
  bool useLimits = false;
  float lowerAngle = 0, upperAngle = 0;  // degrees from the angle at which the joint was made

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  friend class Simulation;
  Ref<Body> _body;
  // Set when the joint is made.
  b2RevoluteJoint* _joint = nullptr;
  Ref<Body> _holder;
  glm::vec2 _heldAt{0};
  bool _hadHolder = false;
};

}  // namespace engine
