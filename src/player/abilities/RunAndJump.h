#pragma once
#include "engine/animation/Animator.h"

class PlatformCharacterController;
class PlatformCharacterInput;
class Zerizazu;

// Decides all about running and jumping: once a frame it tells the controller where the player wants to go, unless
// another move holds him. The states in RunAndJumpStates.cpp show it.
class RunAndJump : public engine::Component {
  COMPONENT(RunAndJump, engine::Component)
  float timeInputJumpHold = 0.5f;  // authored: seconds until jump counts as held

  bool IsAttacking() const;                                    // a blow or a hard landing keeps him in place
  bool IsHorizontalClamped() const;                            // so does a wound, a charge or a drop through a floor
  bool IsFrontBlocked() const;                                 // he stands before a wall
  bool ReachAxisThreshold() const { return _runs; }            // the stick is pushed far enough to run
  bool IsJumpButtonHold() const { return _isJumpButtonHold; }  // he doesn't jump again until it is released

  void OnGround() { _isJumpReady = true; }  // these two are called by AnimatorInyector
  void Anywhere(engine::Animator& graph);

  void JumpFromLadder();
  void Bounce() { _isJumpReady = false; }  // whoever is thrown up doesn't jump
  void ResetActions();                     // the controller forgets where he wants to go
  void CancelPlatformDropDown();
  void CancelJump();

 protected:
  void Wake() override;
  void Tick() override;

 private:
  void StandStill();
  void Steer();
  float Direction() const;  // -1, 0 or 1
  bool IsHeldByAnotherMove() const;
  bool MayDecideJump() const;
  bool WantsJump();
  void HoldJump();
  void Turn();
  void TakeOff(engine::Animator& graph);

  engine::Ref<Zerizazu> _zerizazu;
  engine::Ref<PlatformCharacterInput> _input;
  engine::Ref<PlatformCharacterController> _controller;
  bool _runs = false, _isJumpReady = false, _isJumpButtonHold = false;
  float _jumpHeldFor = 0;  // seconds
};
