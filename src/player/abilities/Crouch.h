#pragma once
#include "engine/animation/Animator.h"

class PlatformCharacterController;
class Zerizazu;

// Decides all about crouching, and about dropping through a one-way floor from there. The states at the end of
// Crouch.cpp show it.
class Crouch : public engine::Component {
  COMPONENT(Crouch, engine::Component)
  float timeToJumpOff = 1;  // authored: seconds until a one-way floor lets him through

  using JumpEvent = engine::Event<const glm::vec3&>;
  JumpEvent onJumpOff;  // raised with his position when a drop begins

  bool IsCrouched() const { return _isCrouched; }  // after he has left the ground it stays as it was
  bool BeginCrouch() const;                        // he goes down, or is down
  bool IsCrouchAttacking() const;
  bool IsJumpingOff() const;  // he drops through a floor

  void OnGround(engine::Animator& graph);  // these two are called by AnimatorInyector
  void InTheAir(engine::Animator& graph);
  void Leave();

 protected:
  void Wake() override;

 private:
  friend class CrouchDownBehaviour;
  friend class CrouchUpBehaviour;
  bool WantsToCrouch() const;
  bool WantsToJumpOff() const;
  engine::Sequence JumpOff();

  engine::Ref<Zerizazu> _zerizazu;
  engine::SequenceHandle _jumpOff;
  bool _isCrouched = false;
  bool isJumpOffReady = false;  // he has been down for long enough
};
