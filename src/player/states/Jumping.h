#pragma once
#include "engine/scene/Layers.h"
#include "player/states/PlayerStateBehaviour.h"

class SmartPlatformCollider;

SUBCLASS(JumpBehaviour, PlayerStateBehaviour)

class JumpForwardBehaviour : public PlayerStateBehaviour {
  DESCRIBED(JumpForwardBehaviour, PlayerStateBehaviour)
 protected:
  void Exit() override;
};

class FallingBehaviour : public PlayerStateBehaviour {
  DESCRIBED(FallingBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
};

// Widens the player's collider during a fast forward fall, so that he still lands on an edge that he nearly misses.
class FallingForwardBehaviour : public PlayerStateBehaviour {
  DESCRIBED(FallingForwardBehaviour, PlayerStateBehaviour)
  float HorizontalCollisionOffset = 0.3f;   // units added to its width
  engine::LayerMask RayCastLayerDetection;  // walls and slopes; near them it isn't widened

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
  bool IsDashing = false;  // a dash has begun and set the collider itself
};

// ---- landing

class LandingBehaviour : public PlayerStateBehaviour {
  DESCRIBED(LandingBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Exit() override;

 private:
  ClimbSuspension _ladders;
};

class LandingRunningBehaviour : public PlayerStateBehaviour {
  DESCRIBED(LandingRunningBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Exit() override;

 private:
  ClimbSuspension _ladders;
};

// The stun after a deep fall. A dash can cancel its second half.
class HardLandingBehaviour : public PlayerStateBehaviour {
  DESCRIBED(HardLandingBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;

 private:
  void StayInPlace();
  ClimbSuspension _ladders;
  StateBlocker _blocker;
  glm::vec2 _landingPosition{0};
};
