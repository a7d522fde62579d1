/*
 * Moves the ghost by switching between two states: Idle, in which its picture hovers, and Attack,
 * in which the ghost itself flies to a waypoint. Two events of GhostFlight drive the switch:
 * OnStopFloating asks for a flight, and OnLanding ends one. The countdown in Ghost raises the
 * first, and the flight raises the second when it arrives.
 */
#include "enemies/kinds/ghost/Ghost.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <numbers>

#include "engine/math/Motion.h"
#include "engine/math/Random.h"

// ---- the ghost

DESCRIBE(Ghost, FIELDS(ghostPath, maxTimeToNextFlight))

float Ghost::GetRemainTimeToNextFlight() const { return engine::Random::Range(1.f, maxTimeToNextFlight); }

void Ghost::OnStart() {
  Enemy::OnStart();
  entityCurrentState = EntityStates::Idle;
  ghostFlight = Host().GetBelow<GhostFlight>();
  ghostFlight->OnStopFloating.Add(this, &Ghost::ghost_OnStopFloating);
  ghostFlight->OnLanding.Add(this, &Ghost::ghost_OnLanding);
  remainTimeToNextFlight = GetRemainTimeToNextFlight();
  if (!ghostPath) engine::Warn("El fantasma necesita un GhostPath para patrullar");
}

void Ghost::OnUpdate() {
  if (entityCurrentState == EntityStates::Attack || entityCurrentState == EntityStates::Wander)
    ghostFlight->Landing();
  else if (entityCurrentState == EntityStates::Idle)
    ghostFlight->Floating();
  // The picture's position is compared, not the ghost's, because hovering carries the picture away
  // from the ghost.
  if (Target)
    SetOrientation(SpriteRenderer->Position().x >= Target->Position().x ? EntityOrientation::Left
                                                                        : EntityOrientation::Right);
  // The countdown also runs during a flight. If it ends then, the request is refused because the
  // state is not Idle, and a new wait is drawn.
  remainTimeToNextFlight -= engine::Time::delta;
  if (remainTimeToNextFlight > 0) return;
  remainTimeToNextFlight = GetRemainTimeToNextFlight();
  ghostFlight->OnStopFloating();
}

void Ghost::ghost_OnStopFloating() {
  // With fewer than two waypoints there is nowhere else to fly, so it goes on hovering.
  if (entityCurrentState != EntityStates::Idle || !ghostPath || ghostPath->waypoints.size() < 2) return;
  ghostFlight->SetTargetPosition(Position(), ghostFlight->GetRandomWaypointPosition());
  entityCurrentState = EntityStates::Attack;
}

void Ghost::ghost_OnLanding() {
  // Raised while the state is still Attack, so the ghost's own handler ignores it. Were Idle set
  // first, the ghost would take off again at once.
  ghostFlight->OnStopFloating();
  entityCurrentState = EntityStates::Idle;
}

// ---- its flight

DESCRIBE(GhostFlight, FIELDS(amplitudeX, amplitudeY, speedX, speedY, attackSpeed, TrajectoryHeight)
                          CALLS(EnableFloating, SetTargetPosition, resetDeltaAttackTime))

void GhostFlight::Begin() {
  if (!ghost || !ghost->ghostPath || ghost->ghostPath->waypoints.empty()) return;
  ghost->CurrentWayPointId = engine::Random::Range(0, int(ghost->ghostPath->waypoints.size()));
  ghost->SetPosition(GetRandomWaypointPosition());
}

glm::vec3 GhostFlight::GetRandomWaypointPosition() {
  GhostPath& path = *ghost->ghostPath;
  const int count = int(path.waypoints.size());
  // Adding 1 to count - 1 steps and wrapping round cannot give the current waypoint. With 4
  // waypoints, from 3 and a draw of 2, it is (3 + 2) % 4 = 1.
  path.nextWaypointVisitedId = count < 2 ? 0 : (ghost->CurrentWayPointId + engine::Random::Range(1, count)) % count;
  ghost->CurrentWayPointId = path.nextWaypointVisitedId;
  return path.GetWaypointPosition(ghost->CurrentWayPointId);
}

void GhostFlight::Floating() {
  _hover.amplitude = {amplitudeX, amplitudeY};
  Host().SetLocalPosition(_hover.Next({speedX, speedY}, false));
}

void GhostFlight::SetTargetPosition(glm::vec3 start, glm::vec3 target) {
  // Both ends are fixed at take-off, so a waypoint that bobs on meanwhile does not bend the
  // flight.
  StartPos = start;
  EndPos = target;
  GetLanding = false;
  resetDeltaAttackTime();
}

void GhostFlight::Landing() {
  deltaAttackTime += engine::Time::delta * attackSpeed;
  const float share = std::clamp(deltaAttackTime, 0.f, 1.f);
  // The sine is 0 at both ends and 1 in the middle, so at a share of 0.5 and a height of 4 the
  // ghost is 4 units below the straight line. At an attackSpeed of 0.75 the flight takes about
  // 1.33 seconds.
  const float sag = std::sin(share * std::numbers::pi_v<float>) * TrajectoryHeight;
  ghost->SetPosition(engine::Lerp(StartPos, EndPos, share) - glm::vec3(0, sag, 0));
  // The flag is touched only once the ghost is near its end, and lets one flight raise OnLanding
  // once. The comparison needs its tolerance because the sine of a rounded pi is not exactly 0.
  if (V3Equal(ghost->Position(), EndPos) && !std::exchange(GetLanding, true)) OnLanding();
}

bool GhostFlight::V3Equal(glm::vec3 a, glm::vec3 b) {
  constexpr float kNear = 0.01f;
  return glm::distance(a, b) < kNear;
}

// ---- its path

DESCRIBE(GhostWaypoint, FIELDS(amplitudeY, maxSpeedY))
DESCRIBE(GhostPath, FIELDS(waypoints))

void GhostWaypoint::Begin() { speedY = engine::Random::Range(0.f, maxSpeedY); }

void GhostWaypoint::Tick() {
  index += engine::Time::delta;
  Host().SetLocalPosition({Host().LocalPosition().x, amplitudeY * std::sin(index * speedY), 0});
}

glm::vec3 GhostPath::GetWaypointPosition(int id) const {
  if (waypoints.empty()) return {0, 0, 0};
  return waypoints[std::clamp(id, 0, int(waypoints.size()) - 1)]->Position();
}
