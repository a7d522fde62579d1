#pragma once
#include "core/Trait.h"
#include "engine/physics/Physics.h"

// Casts rays in every frame for the floor and for a wall ahead of its owner.
class EntityMotionChecker : public Trait {
  COMPONENT(EntityMotionChecker, Trait)
  // Authored. The offsets mirror with the owner.
  engine::LayerMask BlockLayerMask;        // floors and walls
  engine::LayerMask PatrolBlockLayerMask;  // the limits at which patrols turn
  float xOffset = 0, yOffset = 0;
  bool useDifferentOffsetForGroundSensors = false;
  float xOffsetGround = 0, yOffsetGround = 0;
  float RangeBlockDetection = 0.5f, RangeGroundDetection = 2;

  bool HitsFloor = false, HitsBlock = false, HitsPatrolBlock = false;

  bool HitsBlockInPosition(glm::vec2 pos, glm::vec2 dir, float range, glm::vec2& hitPoint) const;
  bool HitsFloorInPosition(glm::vec2 pos, float range, glm::vec2& hitPoint) const;
  bool HasFloorBeside(glm::vec2 feet, float aside) const;  // or a slope; false beyond an edge
  void SnapToGround(engine::Object& t, float distance, float skin) const;
  float FreeWay(glm::vec2 feet, float distance) const;  // how much of a slide ends before a wall or an edge

 protected:
  void OnUpdate() override;

 private:
  glm::vec2 ProbePoint(float x, float y) const;
};
