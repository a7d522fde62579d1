/*
 * Turns the wishes of several behaviours into one smooth flight. Each tick the agent asks its
 * behaviours in list order for a force, shares out a limited amount among them, and integrates the
 * result into a velocity and then a position. Begin has to run before Tick, since it makes the
 * needle that Tick turns and Wander reads.
 */
#include "entities/motion/Steering.h"

#include <algorithm>

#include "engine/math/Motion.h"
#include "engine/math/Random.h"
#include "engine/scene/Object.h"

namespace Tolvan::SteeringBehaviors {

DESCRIBE(SteeringBehavior)
DESCRIBE(AutonomousAgentConfig, FIELDS(mass, maxSpeed, maxForce))
DESCRIBE(SteeringConfiguration, FIELDS(behavior, weight))
DESCRIBE(Vehicle, FIELDS(mass, maxSpeed, maxForce))
DESCRIBE(AutonomousAgent, FIELDS(behaviorConfigsByPriority))
DESCRIBE(Seek, FIELDS(target))
DESCRIBE(Flee, FIELDS(target))
DESCRIBE(Arrive, FIELDS(target, slowingDistance))
DESCRIBE(Pursuit, FIELDS(pursuitTarget))
DESCRIBE(Evade)
DESCRIBE(LeaderFollowing, FIELDS(leader, offset))
DESCRIBE(Wander, FIELDS(wanderRadius, wanderDistance, wanderJitter, allow3D))
DESCRIBE(ObstacleAvoidance, FIELDS(boxSize, boundingRadius))

static constexpr float kNoLength = 0.00001f;

// A vector too short to have a direction gives zero instead of a division by nothing.
static glm::vec3 Unit(const glm::vec3& way) {
  const float length = glm::length(way);
  return length > kNoLength ? way / length : glm::vec3(0);
}

static glm::vec3 SeekForce(const AutonomousAgent& agent, const glm::vec3& target) {
  return Unit(target - agent.Position()) * agent.maxSpeed - agent.currentVelocity;
}

void Vehicle::Move(const glm::vec3& movement) {
  if (glm::length(movement) > kLeastMovement) SetPosition(Position() + movement);
}

void AutonomousAgent::Begin() {
  rotatorNeedle = &engine::Object::Create("RotatorNeedle", &Host());
  for (const SteeringConfiguration& config : behaviorConfigsByPriority)
    if (config.behavior) config.behavior->Init(*this);
}

void AutonomousAgent::SetConfig(const AutonomousAgentConfig& newConfig) {
  mass = newConfig.mass;
  maxSpeed = newConfig.maxSpeed;
  maxForce = newConfig.maxForce;
}

void AutonomousAgent::Tick() {
  currentVelocity += GetSteeringForce() / (mass != 0 ? mass : 1) * engine::Time::delta;
  if (glm::length(currentVelocity) > maxSpeed) currentVelocity = Unit(currentVelocity) * maxSpeed;
  _unmoved += currentVelocity * engine::Time::delta;
  // Steps too short for Move add up until they count: at 0.0004 a frame, the third frame moves it
  // by 0.0012. Emptying the sum keeps a step from being made twice.
  if (glm::length(_unmoved) > kLeastMovement) Move(std::exchange(_unmoved, glm::vec3(0)));
  rotatorNeedle->SetTurn(engine::AngleOf(Unit(currentVelocity)));
}

glm::vec3 AutonomousAgent::GetSteeringForce() {
  glm::vec3 total{0};
  float remaining = maxForce, weights = 0;
  for (const SteeringConfiguration& config : behaviorConfigsByPriority) {
    if (remaining <= 0) return total;
    if (!config.behavior) continue;
    const glm::vec3 force = config.behavior->Evaluate(*this) * config.weight;
    // A force that exceeds what is left of the budget is shortened but keeps its direction: with
    // maxForce 5, wishes of 3 and 4 get 3 and 2.
    const float wanted = glm::length(force), granted = std::min(wanted, remaining);
    total += wanted > granted ? force * (granted / wanted) : force;
    remaining -= granted;
    weights += config.weight;
  }
  return weights != 0 ? total / weights : total;
}

glm::vec3 Seek::Evaluate(AutonomousAgent& agent) { return SeekForce(agent, target); }

glm::vec3 Flee::Evaluate(AutonomousAgent& agent) { return -SeekForce(agent, target); }

glm::vec3 Arrive::ArriveFunction(glm::vec3 position, glm::vec3 goal, float slowing, float maxSpeed) {
  const float distance = glm::distance(position, goal);
  // Within the slowing distance the speed falls in proportion: 0.25 away with a slowing distance
  // of 1 gives a quarter of maxSpeed. A slowing distance of 0 takes the first case, so nothing is
  // divided by it.
  return Unit(goal - position) * (distance >= slowing ? maxSpeed : distance / slowing * maxSpeed);
}

glm::vec3 Arrive::Evaluate(AutonomousAgent& agent) {
  const glm::vec3 change =
      ArriveFunction(agent.Position(), target, slowingDistance, agent.maxSpeed) - agent.currentVelocity;
  return glm::distance(agent.Position(), target) < slowingDistance ? change * agent.maxSpeed : change;
}

glm::vec3 Pursuit::Evaluate(AutonomousAgent& agent) {
  if (!pursuitTarget) return glm::vec3(0);
  const glm::vec3 prey = pursuitTarget->Position(), velocity = pursuitTarget->currentVelocity;
  const float speeds = glm::length(velocity) + agent.maxSpeed;
  // The time to meet if both flew straight at each other: 30 apart at speeds 4 and 6 gives 3
  // seconds, so the aim lies 3 seconds ahead of the prey.
  const float seconds = speeds > 0 ? glm::distance(prey, agent.Position()) / speeds : 0;
  return SeekForce(agent, prey + velocity * seconds);
}

glm::vec3 LeaderFollowing::Evaluate(AutonomousAgent& agent) {
  return leader ? SeekForce(agent, leader->ToWorld(offset)) : glm::vec3(0);
}

glm::vec3 Wander::Evaluate(AutonomousAgent& agent) {
  glm::vec3 jitter;
  for (int axis = 0; axis < 3; ++axis) jitter[axis] = engine::Random::Range(-1.f, 1.f) * wanderJitter;
  if (!allow3D) jitter.z = 0;
  // The jitter moves the point off its circle and Unit brings it back, so that only its direction
  // drifts.
  wanderTarget = Unit(wanderTarget + jitter) * wanderRadius;
  return Unit(agent.rotatorNeedle->Right() * wanderDistance + wanderTarget) * agent.maxSpeed;
}

}  // namespace Tolvan::SteeringBehaviors
