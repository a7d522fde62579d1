#pragma once
#include "core/PoolObject.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Physics.h"
#include "engine/picture/SpriteRenderer.h"

// A beam along its object's right axis. In every frame it stretches one tiled sprite to the next wall, or to maxRange.
// Its animators show the warning and the active phase. It deals no damage: its collider belongs to its user's attack.
class TileableBeamLauncher : public PoolObject {
  COMPONENT(TileableBeamLauncher, PoolObject)
  // Authored: the body.
  engine::LayerMask beamCollisionMask;  // what stops it
  float maxRange = 0;                   // units
  engine::Ref<engine::SpriteRenderer> bodySprite;
  engine::Ref<engine::Animator> bodyAnimator;  // has the trigger "WARNING" and the flag "ACTIVE"
  bool stretchWidth = true;                    // the length is the sprite's width, else its height
  bool stretchCollider = false;
  engine::Ref<engine::BoxCollider> collider;
  bool hasSfxOnActivation = false;
  std::string sfxOnActivation;  // played when a delayed beam is started

  // Authored: the tip. Each may be missing.
  engine::Ref<engine::Object> endSprite, endSprite2;  // shown on a wall, with their up axis along its normal
  engine::Ref<engine::Animator> endAnimator;          // has the flag "ACTIVE"
  engine::Ref<engine::Object> growSprite;             // shown at maxRange while nothing is hit
  engine::Ref<engine::Object> permanentEndSprite;     // only moved there

  bool displayEndAnimation = true;  // the active phase: impacts are shown

  void ActivateDelayedBeam(float delay, bool warningAnimation);
  void ActivateBeamAnimation(bool active);
  void ActivateEndAnimation(bool active, bool applyChanges);
  void TriggerBeamBodyAnim();
  float GetDistance() const;
  void Stretch(float length);
  void ClearAll() { StopSequences(); }  // drops a pending activation

 protected:
  void Tick() override;

 private:
  static constexpr engine::AnimatorId Active = "ACTIVE", Warning = "WARNING", Beam = "BEAM";

  engine::Sequence ActivateAfter(float delay);
  engine::Hit Cast() const;
  void EndOnWall(const engine::Hit& wall);
  void EndInAir();
};
