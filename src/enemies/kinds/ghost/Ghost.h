#pragma once
#include "enemies/framework/Enemy.h"
#include "enemies/framework/Hover.h"

class GhostFlight;
class GhostPath;

// An apparition that neither hurts nor can be hurt. It drifts about a waypoint, and now and then flies to another.
class Ghost : public Enemy {
  COMPONENT(Ghost, Enemy)
  // Authored.
  engine::Ref<GhostPath> ghostPath;
  float maxTimeToNextFlight = 15;  // seconds

  engine::Ref<GhostFlight> ghostFlight;
  float remainTimeToNextFlight = 0;
  int CurrentWayPointId = 0;  // where it is, or flies to

  float GetRemainTimeToNextFlight() const;

 protected:
  void OnStart() override;
  void OnUpdate() override;
  void TakeHit(const Hit&) override {}

 private:
  void ghost_OnStopFloating();
  void ghost_OnLanding();
};

// On the ghost's picture. Drifting moves the picture, flying moves the ghost.
class GhostFlight : public engine::Component {
  COMPONENT(GhostFlight, engine::Component)
  // Authored.
  float amplitudeX = 10, amplitudeY = 5;  // units
  float speedX = 1, speedY = 2;           // radians a second
  float attackSpeed = 0.75f;              // flights a second
  float TrajectoryHeight = 4;             // units by which the middle of a flight hangs down

  Core::SimpleEvent OnStopFloating, OnLanding;
  glm::vec3 StartPos{0}, EndPos{0};
  bool GetLanding = false;  // OnLanding was raised for this flight

  void Floating();
  void Landing();
  glm::vec3 GetRandomWaypointPosition();  // of another waypoint, if there is one; it becomes the current one
  void EnableFloating(bool) { OnStopFloating(); }
  void SetTargetPosition(glm::vec3 start, glm::vec3 target);
  static bool V3Equal(glm::vec3 a, glm::vec3 b);
  void resetDeltaAttackTime() { deltaAttackTime = 0; }

 protected:
  void Wake() override { ghost = Host().GetAbove<Ghost>(engine::Search::All); }
  void Begin() override;

 private:
  engine::Ref<Ghost> ghost;
  Hover _hover;
  float deltaAttackTime = 0;  // the flown fraction of the flight, from 0 to 1
};

// A child of a GhostPath. It bobs about the path's height.
class GhostWaypoint : public engine::Component {
  COMPONENT(GhostWaypoint, engine::Component)
  // Authored.
  float amplitudeY = 3;  // units
  float maxSpeedY = 4;   // radians a second

 protected:
  void Begin() override;
  void Tick() override;

 private:
  float index = 0, speedY = 0;
};

class GhostPath : public engine::Component {
  COMPONENT(GhostPath, engine::Component)
  std::vector<engine::Ref<GhostWaypoint>> waypoints;  // authored

  int nextWaypointVisitedId = 0;

  glm::vec3 GetWaypointPosition(int id) const;
};
