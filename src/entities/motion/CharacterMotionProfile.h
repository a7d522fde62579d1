#pragma once
#include "core/Core.h"
#include "engine/content/Assets.h"
#include "entities/motion/PlatformCharacterController.h"

// A set of movement values for a PlatformCharacterController. Items and areas swap in other profiles.
class CharacterMotionProfile : public engine::DataAsset {
  DESCRIBED(CharacterMotionProfile, engine::DataAsset)
  float gravityScale = 1, terminalVelocity = 0;
  float walkingAcc = 12, walkingDrag = 8, airborneAcc = 8;
  float jumpingSpeed = 2, jumpingAcc = 5, jumpingAccTime = 0.5f;

  float maxWalkingSpeed = 0;  // computed
  static Core::SimpleEvent OnMotionProfileLoaded;

  void Init(PlatformCharacterController& controller);
};

// Raises the character's gravity scale while it is in the air. Unused so far.
class GravityScaleManager : public engine::Component {
  COMPONENT(GravityScaleManager, engine::Component)
  static constexpr float MAX_GRAVITY_SCALE = 2.5f, MIN_GRAVITY_SCALE = 0, MAX_GRAVITY = 9.8f;
  bool gravityScaleEnabled = false;  // authored

  void SetGravityScale(float gravityScale);
  void SetGravity(float gravity);

 protected:
  void Wake() override;
  void Begin() override;
  void Tick() override;

 private:
  engine::Ref<PlatformCharacterController> _platformCharacterController;
  bool _gravityIsModified = false;
};
