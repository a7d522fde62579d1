/*
 * Turns ladder contacts, the stick and the buttons into climbing, and animates it. The contact
 * callbacks record in _touched how the player meets the ladder; OnUpdate reads the input and the
 * controller, keeps _isClimbing current and sets ladder flags on the animator. The animator states
 * further down read these results through the getters, choose the next clip and set the climbing
 * speed on the controller. Several states switch something off on entry and back on when they end,
 * so both halves have to stay paired. OnStart must run first, since it finds the player and the
 * controller.
 */
#include "player/abilities/GrabLadder.h"

#include <glm/geometric.hpp>

#include "camera/CameraShakeManager.h"
#include "core/LogicManager.h"
#include "entities/motion/PhysicsSwitcher.h"
#include "entities/motion/PlatformCharacterController.h"
#include "entities/motion/RootMotionDriver.h"
#include "input/InputManager.h"
#include "player/AnimatorInyector.h"
#include "player/FloorDistanceChecker.h"
#include "player/PlatformCharacterInput.h"
#include "player/ZerizazuDamageArea.h"
#include "player/abilities/Crouch.h"
#include "player/abilities/RunAndJump.h"
#include "player/states/PlayerStateBehaviour.h"
#include "world/terrain/Ladder.h"

DESCRIBE(GrabLadder, FIELDS(TakeOffLadderCoolDown, ladderWidthFactor))

void GrabLadder::OnStart() {
  _zerizazu = dynamic_cast<Zerizazu*>(EntityOwner.Get());
  _playerController = _zerizazu->PlatformCharacterController;
  _rootMotionDriver = _zerizazu->Host().GetBelow<RootMotionDriver>(engine::Search::All);
  // Both masks start equal. _layerMaskLadder stays as it is, so IsLadder still recognises a ladder
  // while climbing is off; the other one loses and regains the ladder bit.
  _layerMaskLadder = _climbingLadderLayermask = _playerController->ClimbingLayers();
  _ladderLayer = engine::Layers::Find("Ladder");
  SetClimbingSpeed(0);
  _zerizazu->OnDamaged.Add(this, &GrabLadder::OnDamaged);
  _zerizazu->OnDeath.Add(this, &GrabLadder::OnDeath);
  FloorDistanceChecker::OnStepLadder.Add(this, &GrabLadder::OnStepLadder);
}

// ---- whether he may climb

void GrabLadder::EnableClimbLadderAbility(bool enable) {
  // Before OnStart there is no player, so a call does nothing. CanClimbLadder starts as true,
  // which matches the authored mask that the controller has then.
  if (!_zerizazu || enable == CanClimbLadder) return;
  CanClimbLadder = enable;
  const uint32_t ladders = 1u << _ladderLayer;
  // Clears the ladder bit and puts it back if climbing is on; the other layers are kept. If the
  // ladder layer were 3, its bit would be 8: a mask of 10 becomes 2 when switched off and 10 again
  // when switched on.
  _climbingLadderLayermask.bits = (_climbingLadderLayermask.bits & ~ladders) | (enable ? ladders : 0);
  _playerController->SetClimbingLayers(_climbingLadderLayermask);
}

engine::Sequence GrabLadder::DisabledClimbAbilityLapse(float seconds) {
  EnableClimbLadderAbility(false);
  co_await engine::Seconds(seconds);
  // He may have died during the wait. OnDeath has switched climbing off then, and it must stay
  // off.
  if (!_zerizazu->Status.Dead) EnableClimbLadderAbility(true);
}

// Who is switched off leaves the ladder without a ContactExit.
void GrabLadder::OnTraitDisable() {
  EnableClimbLadderAbility(false);
  // ContactStay returns early while the trait is off, so the touch stays empty until it is on
  // again.
  _touched = {};
}

// Damage switches climbing off for the length of the current clip, at most TakeOffLadderCoolDown.
void GrabLadder::OnDamaged() {
  // With the default of 0.5, a clip of 0.3 seconds blocks climbing for 0.3 seconds and one of 0.8
  // seconds for 0.5.
  Start(DisabledClimbAbilityLapse(std::min(_zerizazu->Animator->State().length, TakeOffLadderCoolDown)), _lapse);
}

void GrabLadder::SetClimbingSpeed(float speed) {
  if (_playerController) _playerController->SetClimbingSpeed(speed);
}
// Returns -1 as long as OnStart has not found the controller.
float GrabLadder::GetClimbingSpeed() const { return _playerController ? _playerController->ClimbingSpeed() : -1; }

// ---- the ladder that he touches

void GrabLadder::OnStepLadder(engine::Referable* ladder) {
  // Becomes null if the argument is null or is no collider, so users of CurrentLadderCollider have
  // to test it first.
  CurrentLadderCollider = dynamic_cast<engine::Collider*>(ladder);
}

void GrabLadder::ContactEnter(engine::Collider& other) {
  if (!_zerizazu || !IsLadder(other)) return;
  const engine::Rect ladder = other.WorldBounds();
  CurrentLadderCollider = &other;
  // The middle of the upper edge. ContactStay compares the hands with its height, and the step
  // onto the floor above puts the player at that height.
  LadderTopPoint = {ladder.Centre().x, ladder.high.y, 0};
}

// Also if the controller has begun to lower him.
static bool IsOnTopOf(const engine::Collider& ladder, const glm::vec3& feet) {
  constexpr float kBelow = 0.5f;
  // For a ladder whose top is at 10, feet at 9.6 count as on top, but feet at 9.5 don't.
  return feet.y > ladder.WorldBounds().high.y - kBelow;
}

void GrabLadder::ContactStay(engine::Collider& other) {
  if (!_zerizazu || !Enabled() || !IsLadder(other)) return;
  const glm::vec3 hands = _rootMotionDriver->Position();
  const bool top = hands.y >= LadderTopPoint.y, goesOn = other.Host().tag == "HasTop";
  // On a ladder with this tag, hands at the upper edge stop the climb and top stays false, so
  // LadderGoingUpBehaviour does not begin the step onto a floor.
  if (top && goesOn) SetClimbingSpeed(0);
  // The whole struct is replaced in each call, so no flag survives from an earlier step. pushesUp
  // excludes a player on top of the ladder, who is grounded as well and could hold up there.
  _touched = {.ladder = true,
              .top = top && !goesOn,
              .bottom = PlayerBottomPointCollider() < other.WorldBounds().low.y,
              .pushesUp = _zerizazu->Status.IsGrounded && !_playerController->IsClimbing() &&
                          _zerizazu->PlatformCharacterInput->isJoystickUp && !IsOnTopOf(other, _zerizazu->Position()),
              .hands = hands};
}

void GrabLadder::ContactExit(engine::Collider& other) {
  // A ladder has left its layer if he drops through a board beside it.
  if (!_zerizazu || !(IsLadder(other) || other.Get<Ladder>())) return;
  // Clears the hold together with the touch, or he would still count as grabbing a ladder that he
  // no longer reaches.
  _touched = {};
  LetGo();
}

float GrabLadder::PlayerBottomPointCollider() const {
  return _zerizazu->DamageArea->DamageAreaCollider()->WorldBounds().low.y;
}

float GrabLadder::DistanceToTopLadder(const glm::vec3& position) const {
  // Measures sideways only; the height plays no part. The collider must not be null, which
  // OnUpdate tests before it calls this.
  return std::abs(CurrentLadderCollider->WorldBounds().Centre().x - position.x);
}

// ---- in every frame

void GrabLadder::OnUpdate() {
  const PlatformCharacterInput& input = *_zerizazu->PlatformCharacterInput;
  const bool stepsOn = _zerizazu->StepOnLadder(), startedBefore = _startsGoingDown;
  _startsGoingDown =
      stepsOn && input.isJoystickDown && !_playerController->IsClimbing() && _zerizazu->Status.IsGrounded;
  // A ladder 2 units wide with the default factor of 0.2 gives 0.4: he must stand less than that
  // from its middle. This is measured before he is moved below, so the move can't make him near in
  // the same frame.
  const bool near = CurrentLadderCollider && DistanceToTopLadder(_zerizazu->Position()) <
                                                 CurrentLadderCollider->WorldBounds().Size().x * ladderWidthFactor;
  // Just in the frame in which the conditions first hold. While they go on holding, he is not
  // moved again.
  if (_startsGoingDown && !startedBefore) GrabLadderPlayerReposition();
  engine::Animator& graph = *_zerizazu->Animator;
  graph.Set("STEP_ON_LADDER", stepsOn && near && CanClimbLadder);
  graph.Set("IS_COLLIDING_LADDER", IsOnLadder());
  // The cancel button is ignored during the clips that step on or off at the top, which would
  // otherwise be cut short halfway.
  if (input.Player().WentDown(InputActions::Grab_Cancel) && !input.Blocked() && !IsTakingOffLadder()) TakeOffLadder();
  // Keeps the last frame's value to find the moment when climbing ends. That is also how the hold
  // is cleared after TakeOffLadder, which doesn't call LetGo itself.
  const bool climbed = std::exchange(_isClimbing, _playerController->IsClimbing());
  if (climbed && !_isClimbing) LetGo();  // also if another move, such as a flask, has taken him off its foot
}

void GrabLadder::Show(engine::Animator& graph) const {
  graph.Set("IS_CLIMBING_LADDER", _isClimbing);
  graph.Set("IS_GRABBING_LADDER", _isGrabbing);
}

void GrabLadder::InTheAir(engine::Animator& graph) {
  Show(graph);
  const PlatformCharacterInput& input = *_zerizazu->PlatformCharacterInput;
  // A trigger stays set until a transition uses it, so a jump pressed on the ladder could
  // otherwise fire later.
  if (_isClimbing) graph.ResetTrigger("JUMP");
  if (_isClimbing) graph.ResetTrigger("AIR_ATTACK");  // else a press on the ladder would strike after it
  if (_isClimbing && input.Jump) LetGo();
  // Sliding needs contact with a ladder, the stick down and the jump button held, all at once.
  // Releasing either input clears the flag.
  graph.Set("LADDER_SLIDING", IsOnLadder() && input.isJoystickDown && _zerizazu->RunAndJump->IsJumpButtonHold());
}

// Moves him to the ladder's middle.
void GrabLadder::GrabLadderPlayerReposition() {
  if (!CurrentLadderCollider) return;
  _zerizazu->SetPosition({CurrentLadderCollider->WorldBounds().Centre().x, _zerizazu->Position().y, 0});
}

// ---- holding on and letting go

void GrabLadder::Grab() {
  _isGrabbing = true;
  // Holds him in place during the clip that steps on. The states that call this raise the speed
  // again when they are done.
  SetClimbingSpeed(0);
}

bool GrabLadder::IsLadderSliding() const { return _zerizazu->Animator->Flag("LADDER_SLIDING"); }
// Grounded at the foot of a ladder, he doesn't jump from it although the controller has him
// climbing.
bool GrabLadder::CanJumpFromLadder() const { return _isClimbing && !_zerizazu->Status.IsGrounded; }

bool GrabLadder::StandsOnTop() const {
  return CurrentLadderCollider && IsOnTopOf(*CurrentLadderCollider, _zerizazu->Position());
}

bool GrabLadder::StepsDown() const { return _playerController->IsClimbing() && StandsOnTop(); }

bool GrabLadder::IsTakingOffLadder() const {
  return _zerizazu->Animator->IsName("grab_ladder_to_go_down") ||
         _zerizazu->Animator->IsName("release_ladder_to_floor_up");
}

void GrabLadder::Leave() {
  if (_playerController->IsClimbing()) _playerController->StopClimbing();
  LetGo();
}

void GrabLadder::StepBack() {
  constexpr float kBegun = 0.2f;
  // The order of the tests matters: PutOnGround is not called unless he climbs, and he leaves just
  // when it returns true.
  if (_playerController->IsClimbing() && _playerController->PutOnGround(kBegun)) Leave();
}

void GrabLadder::TakeOffLadder() {
  // A cooldown of 0 or less turns letting go by button off altogether.
  if (!_playerController->IsClimbing() || TakeOffLadderCoolDown <= 0) return;
  _playerController->StopClimbing();
  // Without this pause he could catch the same ladder again at once, since he still touches it.
  Start(DisabledClimbAbilityLapse(TakeOffLadderCoolDown), _lapse);
}

// ---- its states

class LadderClimbingSubStateBehaviour : public PlayerStateBehaviour {
  DESCRIBED(LadderClimbingSubStateBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;
};
DESCRIBE(LadderClimbingSubStateBehaviour)

void LadderClimbingSubStateBehaviour::Enter() {
  PlatformCharacterController& controller = *_zerizazu->PlatformCharacterController;
  _zerizazu->AnimatorInyector->ResetStuntByFall();
  // Drops the speed that he brings from a jump or a fall, which would otherwise carry over onto
  // the ladder.
  controller.PlatformCharacterPhysics().SetVSpeed(0);
  controller.SetInstantVelocity({});
}

void LadderClimbingSubStateBehaviour::Update(float) {
  // Repeated in each update, so that no acceleration lasts while he is on the ladder.
  _zerizazu->PlatformCharacterController->PlatformCharacterPhysics().SetAcceleration({});
}

// Each state of the group is left through here, so he may still be climbing.
void LadderClimbingSubStateBehaviour::Exit() {
  if (!_zerizazu->GrabLadder->IsClimbingLadder()) _zerizazu->GrabLadder->LetGo();
}

// ---- onto the ladder

// The player steps from the ground onto a ladder.
class GrabLadderBehaviour : public PlayerStateBehaviour {
  DESCRIBED(GrabLadderBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
  // Gives back the speed that Grab has set to 0, also when the state is interrupted.
  void Exit() override { _zerizazu->GrabLadder->SetClimbingSpeed(GrabLadder::MAX_CLIMB_SPEED); }
};
DESCRIBE(GrabLadderBehaviour)

void GrabLadderBehaviour::Enter() {
  // This state and GrabLadderDownBehaviour send him to each other by opposite results of the same
  // test, so they can't pass him back and forth while he stays in place.
  if (_zerizazu->GrabLadder->StandsOnTop()) return _animator->Play("grab_ladder_to_go_down");
  _zerizazu->GrabLadder->Grab();
}

void GrabLadderBehaviour::Update(float time) {
  constexpr float kHolds = 0.95f;
  // Leaving the ground means that the climb has begun, so the rest of the clip is not waited for.
  if (!_zerizazu->Status.IsGrounded || time >= kHolds) _animator->Play("ladder_going_up");
}

// The player steps from the top of a ladder down onto it. The clip draws the body below the edge. Near its end, the
// player's position is moved there.
class GrabLadderDownBehaviour : public PlayerStateBehaviour {
  DESCRIBED(GrabLadderDownBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;

 private:
  StateBlocker _blocker;
};
DESCRIBE(GrabLadderDownBehaviour)

void GrabLadderDownBehaviour::Enter() {
  if (!_zerizazu->GrabLadder->StandsOnTop()) return _animator->Play("grab_ladder_to_go_up");
  _blocker.Hold();
  _zerizazu->GrabLadder->Grab();
  // Enemy attacks are off while the drawn body and the player's position are apart.
  _zerizazu->DamageArea->EnableEnemyAttack(false);
}

void GrabLadderDownBehaviour::Update(float time) {
  constexpr float kBelow = 0.9f;
  if (!_zerizazu->GrabLadder->IsClimbingLadder()) return _animator->Play("Falling");  // he has let go at once
  if (time <= kBelow) return;
  _zerizazu->GrabLadder->SetClimbingSpeed(GrabLadder::MAX_CLIMB_SPEED);
  // The driver has followed the clip below the edge. Taking over its position before the next clip
  // plays keeps the body from jumping back up.
  if (const auto* driver = _zerizazu->Host().GetBelow<RootMotionDriver>())
    _zerizazu->SetPosition({glm::vec2(driver->Position()), 0});
  _blocker.Release();
  _zerizazu->DamageArea->EnableEnemyAttack(true);
  _animator->Play("ladder_going_down");
}

// If a hit ends the state early.
void GrabLadderDownBehaviour::Exit() {
  _zerizazu->DamageArea->EnableEnemyAttack(true);
  _blocker.Release();
}

// ---- up and down

// The base of climbing up and down. The animator's speed is 0 while the stick is released.
class ClimbingBehaviour : public PlayerStateBehaviour {
  DESCRIBED(ClimbingBehaviour, PlayerStateBehaviour)
  float verticalAxisThreshold = 0.5f;

 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override { _animator->speed = 1; }
  virtual void Climb(float stick) = 0;
  // The two directions use it differently. LadderGoingUpBehaviour stores _lastPosition in nearly
  // every update, so there it means movement since the last one; LadderGoingDownBehaviour stores
  // it on entry and when it turns, so there it means distance from where the state began.
  bool Moved() const;  // _currentPosition differs from _lastPosition

  glm::vec2 _currentPosition{0}, _lastPosition{0};
};
DESCRIBE(ClimbingBehaviour, FIELDS(verticalAxisThreshold))

void ClimbingBehaviour::Enter() {
  _zerizazu->GrabLadder->SetClimbingSpeed(GrabLadder::MAX_CLIMB_SPEED);
  _lastPosition = _zerizazu->Position();
}

void ClimbingBehaviour::Update(float) {
  _currentPosition = _zerizazu->Position();
  // Climb still runs in this update, after the jump has been asked for.
  if (!_zerizazu->GrabLadder->IsClimbingLadder()) _zerizazu->RunAndJump->JumpFromLadder();  // or he has let go
  Climb(_zerizazu->PlatformCharacterInput->FVerAxis);
}

bool ClimbingBehaviour::Moved() const {
  constexpr float kLeast = 0.00001f;
  return glm::distance(_currentPosition, _lastPosition) >= kLeast;
}

class LadderGoingUpBehaviour : public ClimbingBehaviour {
  DESCRIBED(LadderGoingUpBehaviour, ClimbingBehaviour)
 protected:
  void Climb(float stick) override;
};
DESCRIBE(LadderGoingUpBehaviour)

void LadderGoingUpBehaviour::Climb(float stick) {
  if (_zerizazu->GrabLadder->StandsOnTop()) return _animator->Play("grab_ladder_to_go_down");  // he has fallen onto it
  // A released stick counts too: at the top he steps off unless he holds down.
  if (_zerizazu->GrabLadder->ReachTopLadder() && stick >= 0) {
    // The clip draws him coming up from below. Who has caught the ladder near its top has come up further already.
    constexpr float kShare = 0.32f;  // of the clip, for each unit
    const glm::vec3 hands = _zerizazu->GrabLadder->Hands(), top = _zerizazu->GrabLadder->Top();
    _zerizazu->SetPosition({hands.x, top.y, 0});
    // Hands 0.5 above the top start the clip at 0.16; hands exactly at the top start it at 0.
    _animator->Play("release_ladder_to_floor_up", (hands.y - top.y) * kShare);
  } else {
    const bool down = stick < 0 && Moved();
    // With a threshold of 0.5, a stick at 0.3 freezes the clip and one at 0.8 runs it. A slight
    // pull down is enough to turn round, provided that he has moved.
    _animator->speed = down || stick > verticalAxisThreshold ? 1 : 0;
    if (down) _animator->Play("ladder_going_down");
  }
  _lastPosition = _currentPosition;
}

class LadderGoingDownBehaviour : public ClimbingBehaviour {
  DESCRIBED(LadderGoingDownBehaviour, ClimbingBehaviour)
 protected:
  void Enter() override;
  void Climb(float stick) override;
};
DESCRIBE(LadderGoingDownBehaviour)

void LadderGoingDownBehaviour::Enter() {
  // The base sets the climbing speed and the position from which Moved measures, so this override
  // has to call it.
  ClimbingBehaviour::Enter();
  _zerizazu->Crouch->Leave();
}

void LadderGoingDownBehaviour::Climb(float stick) {
  if (stick > 0 && Moved()) {
    _lastPosition = _currentPosition;
    _animator->speed = 1;
    _animator->Play("ladder_going_up");
  } else {
    // The threshold itself counts here: -0.5 runs the clip, while going up needs more than 0.5.
    _animator->speed = stick <= -verticalAxisThreshold ? 1 : 0;
  }
  // Brings the speed back to normal after a slide, which triples it.
  if (!_zerizazu->GrabLadder->IsLadderSliding()) _zerizazu->GrabLadder->SetClimbingSpeed(GrabLadder::MAX_CLIMB_SPEED);
}

// ---- sliding down

class LadderSlidingBehaviour : public PlayerStateBehaviour {
  DESCRIBED(LadderSlidingBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override { _landed = false; }
  void Update(float time) override;
  void Exit() override;

 private:
  void TriggerLadderLandingFxs();
  ClimbSuspension _ladders;
  // Update and Exit can both land him; this lets the shake and the sound happen once for each
  // slide.
  bool _landed = false;
};
DESCRIBE(LadderSlidingBehaviour)

void LadderSlidingBehaviour::Update(float) {
  if (_zerizazu->GrabLadder->IsLadderSliding())
    _zerizazu->GrabLadder->SetClimbingSpeed(3 * GrabLadder::MAX_CLIMB_SPEED);
  Sound("SlidingLadder");
  if (!_zerizazu->GrabLadder->ReachBottonLadder()) return;
  // Lasts until Exit, where End is called.
  _ladders.Begin(*_zerizazu);
  TriggerLadderLandingFxs();
  _animator->Play("Idle");
}

// A ladder ends a little above the ground, so the player is put down on it first.
void LadderSlidingBehaviour::TriggerLadderLandingFxs() {
  constexpr float kNear = 0.5f;
  const float toGround = _zerizazu->PlatformCharacterController->FindGroundDist();
  // The distance is tested first, so a call from too high up leaves _landed false and a later call
  // can still land him.
  if (toGround >= kNear || std::exchange(_landed, true)) return;
  _zerizazu->SetPosition(_zerizazu->Position() - glm::vec3(0, toGround, 0));
  Core::Logic->CameraShakeManager->Shake("LadderLanding");
  Sound("SlidingLadderLanding");
}

void LadderSlidingBehaviour::Exit() {
  // For a slide that ends on the ground before Update has seen the ladder's lower end.
  if (_zerizazu->Status.IsGrounded) TriggerLadderLandingFxs();
  Sound("StopSlidingLadder");
  _ladders.End(*_zerizazu);
}

// ---- off it

// The player leaves a ladder at its foot.
class ReleaseBottomLadderBehaviour : public PlayerStateBehaviour {
  DESCRIBED(ReleaseBottomLadderBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Exit() override;
};
DESCRIBE(ReleaseBottomLadderBehaviour)

void ReleaseBottomLadderBehaviour::Enter() {
  _animator->speed = 1;
  // Physics is off for the length of the clip. Exit switches it on again however the state ends,
  // or he would be left without it.
  _zerizazu->Physics->EnablePhysics(false);
}

void ReleaseBottomLadderBehaviour::Exit() {
  _zerizazu->GrabLadder->LetGo();
  _zerizazu->Physics->EnablePhysics(true);
}

// The player leaves a ladder onto the floor above it.
class ReleaseTopLadderBehaviour : public ReleaseBottomLadderBehaviour {
  DESCRIBED(ReleaseTopLadderBehaviour, ReleaseBottomLadderBehaviour)
 protected:
  void Enter() override;
  void Exit() override;
};
DESCRIBE(ReleaseTopLadderBehaviour)

void ReleaseTopLadderBehaviour::Enter() {
  ReleaseBottomLadderBehaviour::Enter();
  _zerizazu->DamageArea->EnableEnemyAttack(false);
}

void ReleaseTopLadderBehaviour::Exit() {
  ReleaseBottomLadderBehaviour::Exit();
  const float toGround = _zerizazu->PlatformCharacterController->FindGroundDist();
  // kNoGround stands for no ground found and is no distance, so he must not be moved by it.
  // Otherwise a gap of 0.2 lowers him by 0.2, onto the floor.
  if (toGround != PlatformCharacterController::kNoGround)
    _zerizazu->SetPosition(_zerizazu->Position() - glm::vec3(0, toGround, 0));
  _zerizazu->DamageArea->EnableEnemyAttack(true);
}
