#pragma once
#include "engine/scene/Layers.h"
#include "player/states/PlayerStateBehaviour.h"

class RootMotionDriver;
class SmartPlatformCollider;

class JumpBehaviour : public PlayerStateBehaviour {
  DESCRIBED(JumpBehaviour, PlayerStateBehaviour)
};

class JumpForwardBehaviour : public PlayerStateBehaviour {
  DESCRIBED(JumpForwardBehaviour, PlayerStateBehaviour)
 protected:
  void Exit() override;
};

// Dropping through a one-way floor. Until the player is through, nothing hurts and nobody steers.
class JumpOffBehaviour : public PlayerStateBehaviour {
  DESCRIBED(JumpOffBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;

 private:
  static engine::Sequence StandUp(engine::Ref<Zerizazu> player);
  engine::Ref<RootMotionDriver> _rootMotionDriver;
  StateBlocker _blocker;
};

class FallingBehaviour : public PlayerStateBehaviour {
  DESCRIBED(FallingBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float) override { EndJumpOff(); }

 private:
  void EndJumpOff();
};

// Who falls fast towards an edge still catches it with the feet: the player is broader until it has landed.
class FallingForwardBehaviour : public PlayerStateBehaviour {
  DESCRIBED(FallingForwardBehaviour, PlayerStateBehaviour)
 public:
  float HorizontalCollisionOffset = 0.3f;   // by so much
  engine::LayerMask RayCastLayerDetection;  // walls, beside which it stays as it is, and slopes

 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;

 private:
  bool IsSideBlocked() const;
  bool IsOverSlope() const;
  void SetDefaultCollider();
  static engine::Sequence SetDefaultColliderLater(engine::Ref<FallingForwardBehaviour> state);
  void OnStartDash() { IsDashing = true; }

  engine::Ref<SmartPlatformCollider> Collider;
  glm::vec2 _defaultColliderSize{0};
  bool _colliderRepositioned = false;
  bool IsDashing = false;  // it has a shape of its own
};

// ---- coming down

class LandingBehaviour : public PlayerStateBehaviour {
  DESCRIBED(LandingBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;

 private:
  ClimbSuspension _ladders;
  bool _setSlidingEffects = false;
};

class LandingRunningBehaviour : public PlayerStateBehaviour {
  DESCRIBED(LandingRunningBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Exit() override;

 private:
  ClimbSuspension _ladders;
};

// Stunned by a deep fall. A dash gets the player out of the later half.
class HardLandingBehaviour : public PlayerStateBehaviour {
  DESCRIBED(HardLandingBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;

 private:
  void StayInPlace();
  ClimbSuspension _ladders;
  glm::vec2 _landingPosition{0};
};

// The blade has struck the wall.
class WallJumpContactBehaviour : public PlayerStateBehaviour {
  DESCRIBED(WallJumpContactBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
};
