#include "player/abilities/GrabLadder.h"

#include "entities/motion/PlatformCharacterController.h"
#include "entities/motion/RootMotionDriver.h"
#include "input/InputManager.h"
#include "player/FloorDistanceChecker.h"
#include "player/PlatformCharacterInput.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"

DESCRIBE(GrabLadder, FIELDS(TakeOffLadderCoolDown, ladderWidthFactor))

void GrabLadder::OnStart() {
  _zerizazu = dynamic_cast<Zerizazu*>(EntityOwner.Get());
  _playerController = _zerizazu->PlatformCharacterController;
  _rootMotionDriver = _zerizazu->Host().GetBelow<RootMotionDriver>(engine::Search::All);
  _layerMaskLadder = _climbingLadderLayermask = _playerController->ClimbingLayers();
  _ladderLayer = engine::Layers::Find("Ladder");
  SetClimbingSpeed(0);
  _zerizazu->CanClimbLadder = true;
  _zerizazu->OnDamaged.Add(this, &GrabLadder::OnDamaged);
  _zerizazu->OnDeath.Add(this, &GrabLadder::OnDeath);
  FloorDistanceChecker::OnStepLadder.Add(this, &GrabLadder::OnStepLadder);
}

void GrabLadder::OnTraitEnable() { EnableClimbLadderAbility(true); }
void GrabLadder::OnTraitDisable() { EnableClimbLadderAbility(false); }

void GrabLadder::OnStepLadder(engine::Referable* ladder) {
  CurrentLadderCollider = dynamic_cast<engine::Collider*>(ladder);
}

// ---- what others ask

void GrabLadder::EnableClimbLadderAbility(bool enable) {
  if (!_zerizazu || enable == _enableClimbLadderAbility) return;
  _enableClimbLadderAbility = _zerizazu->CanClimbLadder = enable;
  const uint32_t ladders = 1u << _ladderLayer;
  _climbingLadderLayermask.bits = (_climbingLadderLayermask.bits & ~ladders) | (enable ? ladders : 0);
  _playerController->SetClimbingLayers(_climbingLadderLayermask);
}

void GrabLadder::SetClimbingSpeed(float speed) {
  if (_playerController) _playerController->SetClimbingSpeed(speed);
}
float GrabLadder::GetClimbingSpeed() const { return _playerController ? _playerController->ClimbingSpeed() : -1; }

bool GrabLadder::IsTakingOffLadder() const {
  return _zerizazu->Animator->IsName("grab_ladder_to_go_down") ||
         _zerizazu->Animator->IsName("release_ladder_to_floor_up");
}

void GrabLadder::TakeOffLadder() {
  if (!_playerController->IsClimbing() || TakeOffLadderCoolDown <= 0) return;
  _playerController->StopClimbing();
  Start(DisabledClimbAbilityLapse(TakeOffLadderCoolDown), _lapse);
}

engine::Sequence GrabLadder::DisabledClimbAbilityLapse(float seconds) {
  EnableClimbLadderAbility(false);
  co_await engine::Seconds(seconds);
  if (!_zerizazu->Status.Dead) EnableClimbLadderAbility(true);
}

// Damage switches climbing off for the length of the current clip, at most TakeOffLadderCoolDown.
void GrabLadder::OnDamaged() {
  Start(DisabledClimbAbilityLapse(std::min(_zerizazu->Animator->State().length, TakeOffLadderCoolDown)), _lapse);
}

float GrabLadder::DistanceToTopLadder(const glm::vec3& position) const {
  return std::abs(CurrentLadderCollider->WorldBounds().Centre().x - position.x);
}

glm::vec3 GrabLadder::GetLadderCenteredPosition(const engine::Collider& ladder) const {
  return {ladder.WorldBounds().Centre().x, _zerizazu->Position().y, 0};
}

void GrabLadder::GrabLadderPlayerReposition() {
  if (CurrentLadderCollider) _zerizazu->SetPosition(GetLadderCenteredPosition(*CurrentLadderCollider));
}

float GrabLadder::PlayerBottomPointCollider() const {
  return _zerizazu->DamageArea->DamageAreaCollider()->WorldBounds().low.y;
}

// ---- in every frame

void GrabLadder::OnUpdate() {
  const PlatformCharacterInput& input = *_zerizazu->PlatformCharacterInput;
  IsBottomLadderRepositioning = false;
  StartGoingDown = _zerizazu->StepOnLadder && input.isJoystickDown && !_playerController->IsClimbing() &&
                   _zerizazu->Status.IsGrounded;
  const bool near = CurrentLadderCollider && DistanceToTopLadder(_zerizazu->Position()) <
                                                 CurrentLadderCollider->WorldBounds().Size().x * ladderWidthFactor;
  if (StartGoingDown && !std::exchange(IsTopLadderReposition, true)) TopLadderReposition();
  if (!_zerizazu->StepOnLadder) IsTopLadderReposition = false;
  engine::Animator& graph = *_zerizazu->Animator;
  graph.Set("STEP_ON_LADDER", _zerizazu->StepOnLadder && near && _zerizazu->CanClimbLadder);
  graph.Set("IS_COLLIDING_LADDER", _zerizazu->IsOnLadder);
  if (input.Player().WentDown(InputActions::Grab_Cancel) && !input.Blocked() && !IsTakingOffLadder()) TakeOffLadder();
}

// ---- the ladder that it touches

void GrabLadder::ContactEnter(engine::Collider& other) {
  if (!_zerizazu || !IsLadder(other)) return;
  const engine::Rect ladder = other.WorldBounds();
  _zerizazu->IsJumpingOff = false;
  CurrentLadderCollider = &other;
  LadderTopPoint = {ladder.Centre().x, ladder.high.y, 0};
}

void GrabLadder::ContactStay(engine::Collider& other) {
  if (!_zerizazu || !Enabled() || !IsLadder(other)) return;
  _zerizazu->IsOnLadder = true;
  _zerizazu->RootMotionDrive = _rootMotionDriver->Position();
  _zerizazu->ReachTopLadder = _zerizazu->RootMotionDrive.y >= LadderTopPoint.y;
  if (_zerizazu->ReachTopLadder && other.Host().tag == "HasTop") {
    _zerizazu->ReachTopLadder = false;
    SetClimbingSpeed(0);
  }
  if (_zerizazu->Status.IsGrounded && !_playerController->IsClimbing() &&
      _zerizazu->PlatformCharacterInput->isJoystickUp)
    IsBottomLadderRepositioning = true;
  _zerizazu->ReachBottonLadder = PlayerBottomPointCollider() < LadderBottomPointCollider(other);
}

void GrabLadder::ContactExit(engine::Collider& other) {
  if (!_zerizazu || !IsLadder(other)) return;
  _zerizazu->IsOnLadder = _zerizazu->IsGrabbingLadder = _zerizazu->ReachBottonLadder = false;
  _zerizazu->CanJumpFromLadder = true;
}
