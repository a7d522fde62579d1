#include "entities/FlipEntityComponents.h"

#include "core/util/GameplayUtils.h"
#include "entities/Entity.h"

DESCRIBE(FlipEntityComponents, FIELDS(EntityComponents))
DESCRIBE(EntityRootMotion, FIELDS(Entity))
DESCRIBE(SpawnPoint)

void FlipEntityComponents::OnAwake() { _prevOrientation = EntityOwner->Status.Orientation; }

void FlipEntityComponents::OnUpdate() {
  _currentOrientation = EntityOwner->Status.Orientation;
  if (_currentOrientation != _prevOrientation) FlipComponents();
}

void FlipEntityComponents::FlipComponents() {
  SetXRotateScale(SignOf(_currentOrientation));
  _prevOrientation = _currentOrientation;
}

void FlipEntityComponents::SetXRotateScale(float xRotateScale) {
  for (engine::Object* object : EntityComponents)
    if (object) object->SetLocalScale({xRotateScale, 1, 0});
}

void EntityRootMotion::Wake() {
  if (!Entity) Entity = Host().GetAbove<::Entity>(engine::Search::All);
}

glm::vec3 EntityRootMotion::GetPosition() const { return MirroredPoint(Host(), Entity->Status.Orientation); }
glm::vec3 EntityRootMotion::GetStraightPosition() const { return MirroredPoint(Host(), EntityOrientation::Right); }
glm::vec3 EntityRootMotion::GetReversePosition() const { return MirroredPoint(Host(), EntityOrientation::Left); }
