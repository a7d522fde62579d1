#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Layers.h"

// A beam made of a row of separate pieces, along its object's right axis up to the next wall. It deals no damage.
class BeamLauncher : public engine::Component {
  COMPONENT(BeamLauncher, engine::Component)
  // Authored.
  float maxRange = 0, distanceBetweenBodySprites = 0;  // units
  engine::LayerMask beamCollisionMask;
  engine::Ref<engine::Object> beamBodyTemplate;
  engine::Ref<engine::Object> endSprite;  // shown where it meets a wall

  void TriggerBeamBodyAnim();  // sets "BEAM" on every piece that is shown

 protected:
  void Begin() override;
  void Tick() override;

 private:
  int PiecesFor(float length) const;

  std::vector<engine::Ref<engine::Object>> beamParts;
};

// Marks a piece of a BeamLauncher's beam.
SUBCLASS(BeamBody, engine::Component)
