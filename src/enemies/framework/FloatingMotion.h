#pragma once
#include "core/Trait.h"
#include "engine/scene/Layers.h"

// Sways its object, a child of the enemy, in a figure eight. It stands still while the enemy is off screen.
class BellGhostFloatingMotion : public Trait {
  COMPONENT(BellGhostFloatingMotion, Trait)
  // Authored.
  float amplitudeX = 10, amplitudeY = 5;  // units to each side
  float speedX = 1, speedY = 2;           // radians a second
  bool UseSlerp = false;                  // it eases towards its place instead of being there
  glm::vec2 Offset{0};                    // the centre of the sway

  bool IsFloating = false;

 protected:
  void OnUpdate() override;

 private:
  void Floating();

  float index = 0;  // seconds of swaying
};

SUBCLASS(RazoridIdurFloatingMotion, BellGhostFloatingMotion)

// Tells a ghost's tree when the player has stayed in its trigger for a while.
class BellGhostChasingArea : public engine::Component {
  COMPONENT(BellGhostChasingArea, engine::Component)
  // Authored.
  float alertTime = 2;  // seconds
  engine::LayerMask playerLayer;

  bool ChasingPlayer = false;

 protected:
  void Tick() override;
  void ContactEnter(engine::Collider& other) override;
  void ContactExit(engine::Collider& other) override;

 private:
  bool playerEnterInChasingArea = false;
  float deltaAlertTime = 0;
};

SUBCLASS(RazoridIdurRangedChasingArea, BellGhostChasingArea)  // Unused so far.
