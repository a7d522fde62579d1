#pragma once
#include <glm/vec3.hpp>
#include <string_view>
#include <vector>

#include "engine/base/Event.h"
#include "engine/scene/Component.h"

// How fliers glide. An AutonomousAgent combines the forces of the behaviours in its list into a velocity; the game
// writes their targets.
//   "AutonomousAgent": {"maxSpeed": 6, "behaviorConfigsByPriority": [{"behavior": ".", "weight": 1}]}, "Arrive": {}
namespace Tolvan::SteeringBehaviors {
class AutonomousAgent;

class SteeringBehavior : public engine::Component {
  COMPONENT(SteeringBehavior, engine::Component)
  virtual void Init(AutonomousAgent&) {}
  virtual glm::vec3 Evaluate(AutonomousAgent& agent) = 0;  // the force that it wants
  virtual std::string_view ToString() const = 0;
};

struct AutonomousAgentConfig {
  RECORD(AutonomousAgentConfig)
  float mass = 1, maxSpeed = 10, maxForce = 5;
};

struct SteeringConfiguration {
  RECORD(SteeringConfiguration)
  engine::Ref<SteeringBehavior> behavior;
  float weight = 0;
};

class Vehicle : public engine::Component {
  COMPONENT(Vehicle, engine::Component)
  static constexpr float kLeastMovement = 0.001f;

  // Authored.
  float mass = 1, maxForce = 5;
  float maxSpeed = 10;  // units a second

  glm::vec3 currentVelocity{0};

  virtual void Move(const glm::vec3& movement);  // ignores one up to kLeastMovement
};

class AutonomousAgent : public Vehicle {
  COMPONENT(AutonomousAgent, Vehicle)
  using AutonomousAgentDelegate = engine::Callback<AutonomousAgent&>;

  // Authored. Earlier ones use up maxForce first.
  std::vector<SteeringConfiguration> behaviorConfigsByPriority;

  engine::Event<AutonomousAgent&> OnDestroyEvent;
  engine::Ref<engine::Object> rotatorNeedle;  // a child whose right axis points along the velocity

  void SetConfig(const AutonomousAgentConfig& newConfig);
  glm::vec3 GetSteeringForce();

 protected:
  void Begin() override;
  void Tick() override;
  void OnDisable() override { currentVelocity = _unmoved = glm::vec3(0); }
  void Gone() override { OnDestroyEvent(*this); }

 private:
  glm::vec3 _unmoved{0};  // the sum of the steps that were too short for Move, so that it arrives all the same
};

class Seek : public SteeringBehavior {
  COMPONENT(Seek, SteeringBehavior)
  glm::vec3 target{0};

  glm::vec3 Evaluate(AutonomousAgent& agent) override;
  std::string_view ToString() const override { return "[Seek]"; }
};

// Unused so far.
class Flee : public SteeringBehavior {
  COMPONENT(Flee, SteeringBehavior)
  glm::vec3 target{0};

  glm::vec3 Evaluate(AutonomousAgent& agent) override;
  std::string_view ToString() const override { return "[Flee]"; }
};

// Seeks, and brakes hard within slowingDistance.
class Arrive : public SteeringBehavior {
  COMPONENT(Arrive, SteeringBehavior)
  glm::vec3 target{0};
  float slowingDistance = 1;

  static glm::vec3 ArriveFunction(glm::vec3 position, glm::vec3 goal, float slowing, float maxSpeed);  // a velocity
  glm::vec3 Evaluate(AutonomousAgent& agent) override;
  std::string_view ToString() const override { return "[Arrive]"; }
};

// Seeks the place where another agent is going to be. Unused so far.
class Pursuit : public SteeringBehavior {
  COMPONENT(Pursuit, SteeringBehavior)
  engine::Ref<AutonomousAgent> pursuitTarget;

  glm::vec3 Evaluate(AutonomousAgent& agent) override;
  std::string_view ToString() const override { return "[Pursuit]"; }
};

// Unused so far.
class Evade : public Pursuit {
  COMPONENT(Evade, Pursuit)
  glm::vec3 Evaluate(AutonomousAgent& agent) override { return -Pursuit::Evaluate(agent); }
  std::string_view ToString() const override { return "[Evade]"; }
};

// Unused so far.
class LeaderFollowing : public SteeringBehavior {
  COMPONENT(LeaderFollowing, SteeringBehavior)
  engine::Ref<engine::Object> leader;
  glm::vec3 offset{0};  // in the leader's own space

  glm::vec3 Evaluate(AutonomousAgent& agent) override;
  std::string_view ToString() const override { return "[LeaderFollowing]"; }
};

// Heads for a point that drifts on a circle ahead of the agent.
class Wander : public SteeringBehavior {
  COMPONENT(Wander, SteeringBehavior)
  float wanderRadius = 0, wanderDistance = 0, wanderJitter = 0;
  bool allow3D = false;

  void Init(AutonomousAgent&) override { wanderTarget = glm::vec3(0); }
  glm::vec3 Evaluate(AutonomousAgent& agent) override;
  std::string_view ToString() const override { return "[Wander]"; }

 private:
  glm::vec3 wanderTarget{0};
};

// Steers around solids that lie ahead in depth. Our colliders are flat, so it never meets one. Unused so far.
class ObstacleAvoidance : public SteeringBehavior {
  COMPONENT(ObstacleAvoidance, SteeringBehavior)
  glm::vec3 boxSize{1};
  float boundingRadius = 0.5f;

  glm::vec3 Evaluate(AutonomousAgent&) override { return glm::vec3(0); }
  std::string_view ToString() const override { return "[ObsAvoid.]"; }
};

}  // namespace Tolvan::SteeringBehaviors
