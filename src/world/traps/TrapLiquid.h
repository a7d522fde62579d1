#pragma once
#include "engine/animation/Animator.h"
#include "engine/scene/Layers.h"

// A column of liquid from its origin to the ground, which a level script turns on and off. Each change runs down the
// column piece by piece, through the pieces' triggers "FALL", "WIDEN" and "STRETCH".
class TrapLiquid : public engine::Component {
  COMPONENT(TrapLiquid, engine::Component)
  // Authored.
  std::vector<engine::Ref<engine::Animator>> bodyAnimators;  // from the top down; AutoConfigureLength fills it
  engine::Ref<engine::Object> liquidBodyPrefab, origin;
  float fallDelay = 0.3f, widenDelay = 0.3f, stretchDelay = 0.3f;  // seconds between two pieces
  float liquidBodyHeight = 1;                                      // units
  engine::LayerMask groundLayerMask;
  engine::Ref<engine::Animator> trapanimator;  // has the flag "ATTACK"

  void ActivateTrap() { Switch(true); }
  void DeactivateTrap() { Switch(false); }  // sends the same two triggers
  void TestStartToFall() { TriggerAllDelayed("FALL", fallDelay); }
  void TestToWiden() { TriggerAllDelayed("WIDEN", widenDelay); }
  void TestToStretch() { TriggerAllDelayed("STRETCH", stretchDelay); }
  void TriggerAllDelayed(engine::AnimatorId trigger, float delay);
  void AutoConfigureLength();  // makes the pieces anew, as many as reach the ground
  void ClearAllOriginChildren();

 private:
  void Switch(bool on);
  static engine::Sequence SetTriggerDelayed(float seconds, engine::Ref<engine::Animator> animator,
                                            engine::AnimatorId trigger);
};

// Marks a piece of a column of liquid.
SUBCLASS(LiquidTrapBody, engine::Component)

// Authoring data of a liquid that is one tiled piece. Unused so far.
class TileableTrapLiquid : public engine::Component {
  COMPONENT(TileableTrapLiquid, engine::Component)
  engine::Ref<engine::Animator> bodyAnimator;
  engine::Ref<engine::Object> liquidBody, origin;
  float fallDelay = 0.3f;
};
