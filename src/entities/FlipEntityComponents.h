#pragma once
#include "core/EntityStatus.h"
#include "core/Trait.h"

// Mirrors some objects whenever the owner turns. They are placed for the way it faces at first.
class FlipEntityComponents : public Trait {
  COMPONENT(FlipEntityComponents, Trait)
  std::vector<engine::Ref<engine::Object>> EntityComponents;  // authored

  void FlipComponents();
  void SetXRotateScale(float xRotateScale);

 protected:
  void OnAwake() override;
  void OnUpdate() override;

 private:
  EntityOrientation _currentOrientation = EntityOrientation::Right, _prevOrientation = EntityOrientation::Right;
};

// A marker whose point mirrors with the entity: where an attack begins, where a thrown thing leaves the hand.
class EntityRootMotion : public engine::Component {
  COMPONENT(EntityRootMotion, engine::Component)
  engine::Ref<::Entity> Entity;  // authored, or found above it

  glm::vec3 GetPosition() const;
  glm::vec3 GetStraightPosition() const;
  glm::vec3 GetReversePosition() const;

 protected:
  void Wake() override;
};

// Marks a position at which other components spawn objects.
class SpawnPoint : public engine::Component {
  COMPONENT(SpawnPoint, engine::Component)
};
