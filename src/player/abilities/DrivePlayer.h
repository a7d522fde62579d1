#pragma once
#include "core/Core.h"
#include "core/EntityStatus.h"
#include "entities/Ability.h"

class Zerizazu;

// Walks the player to a place for a door, an altar or a cutscene.
class DrivePlayer : public Ability {
  COMPONENT(DrivePlayer, Ability)
  Core::SimpleEvent OnStartMotion, OnStopMotion;

  // He faces finalOrientation when he arrives. A call during another walk is ignored.
  void MoveToPosition(glm::vec2 position, EntityOrientation finalOrientation);

 protected:
  void OnStart() override;
  void OnUpdate() override;
  void OnCastStart() override;
  void OnCastEnd(float castingTime) override;

 private:
  void Walk(EntityOrientation side, bool on);
  engine::Sequence ClampReposition();

  engine::Ref<Zerizazu> _zerizazu;
  glm::vec2 _destination{0};
  EntityOrientation _finalOrientation = EntityOrientation::Right;
  engine::SequenceHandle _arrives;
};
