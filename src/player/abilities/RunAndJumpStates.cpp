// The states of RunAndJump: he stands, runs, jumps, falls and lands.
#include "audio/FMODAudioManager.h"
#include "camera/CameraShakeManager.h"
#include "core/LogicManager.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Layers.h"
#include "entities/EntityRumble.h"
#include "entities/motion/PhysicsSwitcher.h"
#include "entities/motion/PlatformCharacterController.h"
#include "input/InputManager.h"
#include "inventory/InventoryManager.h"
#include "player/AnimatorInyector.h"
#include "player/FloorDistanceChecker.h"
#include "player/PlatformCharacterInput.h"
#include "player/ZerizazuDamageArea.h"
#include "player/ZerizazuMoveAnimations.h"
#include "player/abilities/Dash.h"
#include "player/abilities/RunAndJump.h"
#include "player/effects/StepDust.h"
#include "player/shots/RangeAttack.h"
#include "player/states/PlayerStateBehaviour.h"
#include "world/terrain/Slope.h"

// ---- on foot

// The states "Idle" and "Idle Mode".
class IdleAnimatonBehaviour : public PlayerStateBehaviour {
  // Status.IsIdle is true from Enter to Exit, and PlayerIdleMode counts its time only while it is.
  DESCRIBED(IdleAnimatonBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Exit() override;
};
DESCRIBE(IdleAnimatonBehaviour)

void IdleAnimatonBehaviour::Enter() {
  // The charge may have been broken off in another state, so its loading sound is ended here in
  // any case.
  Sound("StopLoadingChargedAttack");
  Core::Audio->StopSfx("ZerizazuLoadingChargedAttack", false);
  // Forgets a deep fall that no landing has used up, so that it can't stun him at the next one.
  _zerizazu->AnimatorInyector->ResetStuntByFall();
  _zerizazu->Status.IsIdle = true;
}

void IdleAnimatonBehaviour::Exit() { _zerizazu->Status.IsIdle = false; }

// Blocks the input while the player draws his sword after a conversation.
class SheathedToIdleBehaviour : public PlayerStateBehaviour {
  // Enter and Exit must stay a pair, or the input would remain blocked after the state.
  DESCRIBED(SheathedToIdleBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override { _blocker.Hold(); }
  void Exit() override { _blocker.Release(); }

 private:
  StateBlocker _blocker;
};
DESCRIBE(SheathedToIdleBehaviour)

SUBCLASS(RunStartBehaviour, PlayerStateBehaviour)

// Selects the kind of dust that the state's GetStepDust events show.
class MoveAnimationBehaviour : public PlayerStateBehaviour {
  DESCRIBED(MoveAnimationBehaviour, PlayerStateBehaviour)
  StepDust::StepDustType stepDustType = StepDust::StepDustType::Running;

 protected:
  void Enter() override;
};
DESCRIBE(MoveAnimationBehaviour, FIELDS(stepDustType))

void MoveAnimationBehaviour::Enter() {
  // The speed belongs to the animator and not to a state, so a change made elsewhere would
  // otherwise carry over into the steps.
  _animator->speed = 1;
  if (_zerizazu->StepDustSpawner) _zerizazu->StepDustSpawner->CurrentStepDustSpawn = stepDustType;
}

// ---- in the air

SUBCLASS(JumpBehaviour, PlayerStateBehaviour)

class JumpForwardBehaviour : public PlayerStateBehaviour {
  DESCRIBED(JumpForwardBehaviour, PlayerStateBehaviour)
 protected:
  void Exit() override;
};
DESCRIBE(JumpForwardBehaviour)

void JumpForwardBehaviour::Exit() { _zerizazu->ZerizazuMoveAnimations->ResizeFallingDamageArea(0); }

// Clears the drop-down action on entry and again in each update, so that one set during the fall
// doesn't last until he lands.
class FallingBehaviour : public PlayerStateBehaviour {
  DESCRIBED(FallingBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
};
DESCRIBE(FallingBehaviour)

void FallingBehaviour::Enter() {
  _zerizazu->Physics->EnableColliders(true);
  _zerizazu->RunAndJump->CancelPlatformDropDown();
}

void FallingBehaviour::Update(float) { _zerizazu->RunAndJump->CancelPlatformDropDown(); }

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
  // The width to return to; the height is never restored from it.
  glm::vec2 _defaultColliderSize{0};
  // True while the extra width is on. It keeps Update from adding the offset again in every frame.
  bool _colliderRepositioned = false;
  bool IsDashing = false;  // a dash has begun and set the collider itself
};
DESCRIBE(FallingForwardBehaviour, FIELDS(HorizontalCollisionOffset, RayCastLayerDetection))

void FallingForwardBehaviour::Enter() {
  // The state is entered many times, but the collider is fetched and the dash event subscribed to
  // only the first time.
  if (!Collider) {
    Collider = _zerizazu->PlatformCharacterController->SmartPlatformCollider();
    if (_zerizazu->Dash) _zerizazu->Dash->OnStartDash.Add(this, &FallingForwardBehaviour::OnStartDash);
  }
  IsDashing = false;
  // Read from the damage area and not from the collider, which may still have the size that
  // another move gave it.
  _defaultColliderSize = _zerizazu->DamageArea->DefaultSkinColliderSize;
}

void FallingForwardBehaviour::Update(float) {
  constexpr float kFast = 3, kNearGround = 1;
  const PlatformCharacterController& controller = *_zerizazu->PlatformCharacterController;
  // Only a speed below -3 counts as fast: -3.5 widens the collider, -3 doesn't. With the default
  // offset a width of 0.6 becomes 0.9.
  if (!_colliderRepositioned && controller.PlatformCharacterPhysics().VSpeed() < -kFast && !IsSideBlocked()) {
    _colliderRepositioned = true;
    Collider->SetSize({Collider->Size().x + HorizontalCollisionOffset, Collider->Size().y});
  }
  // Tested after the widening, so close above a slope the normal width is back within the same
  // update.
  if (controller.GroundDist() <= kNearGround && IsOverSlope()) SetDefaultCollider();
}

// Casts four rays, to the left and right at head height and just below the feet. One hit within
// 1.25 units is enough, since a wider collider could catch on that wall.
bool FallingForwardBehaviour::IsSideBlocked() const {
  constexpr float kReach = 1.25f, kHead = 1.1f, kFeet = -0.1f;
  const glm::vec2 here = _zerizazu->Position();
  for (const float height : {kHead, kFeet})
    for (const float side : {-1.f, 1.f})
      if (engine::Physics::Ray(here + glm::vec2(0, height), {side, 0}, kReach, RayCastLayerDetection)) return true;
  return false;
}

// Looks only at the first thing below him within 1.5 units: a slope under another floor doesn't
// count.
bool FallingForwardBehaviour::IsOverSlope() const {
  constexpr float kDepth = 1.5f;
  const engine::Hit ground = engine::Physics::Ray(_zerizazu->Position(), {0, -1}, kDepth, RayCastLayerDetection);
  return ground && ground.collider->Get<Slope>();
}

// On even ground the collider stays wide until the end of the frame, in which he still steps onto the edge.
void FallingForwardBehaviour::Exit() {
  // The angle may lean either way: -0.5 is even ground, -20 isn't. On a slope or still in the air
  // he gets the normal width at once.
  const bool even = std::abs(_zerizazu->PlatformCharacterController->SlopeAngle()) < 1;
  if (even && _zerizazu->Status.IsGrounded)
    Core::Instance()->Start(SetDefaultColliderLater(this));
  else
    SetDefaultCollider();
}

// Runs on Core and may outlive the state, so it is static and holds a reference that it tests
// after the wait.
engine::Sequence FallingForwardBehaviour::SetDefaultColliderLater(engine::Ref<FallingForwardBehaviour> state) {
  co_await engine::EndOfFrame();
  if (!state) co_return;
  // The dash has set its own size in the meantime. Only the flag is cleared, so that the dash
  // keeps that size.
  if (state->IsDashing)
    state->_colliderRepositioned = false;
  else
    state->SetDefaultCollider();
}

// Sets the width only: Dash may still keep the collider low after a hit.
void FallingForwardBehaviour::SetDefaultCollider() {
  // Does nothing unless this state has widened the collider, so repeated calls leave a size set by
  // others alone.
  if (std::exchange(_colliderRepositioned, false) && Collider)
    Collider->SetSize({_defaultColliderSize.x, Collider->Size().y});
}

// ---- landing

class LandingBehaviour : public PlayerStateBehaviour {
  DESCRIBED(LandingBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Exit() override;

 private:
  ClimbSuspension _ladders;
};
DESCRIBE(LandingBehaviour)

void LandingBehaviour::Enter() {
  // The stun is used up before "HardLanding" plays. The range attack is switched off here, but
  // HardLandingBehaviour switches it on again in its Exit.
  if (_zerizazu->AnimatorInyector->IsFallingStunt()) {
    _zerizazu->AnimatorInyector->ResetStuntByFall();
    Core::Logic->CameraShakeManager->Shake("HardFall");
    if (_zerizazu->RangeAttack) _zerizazu->RangeAttack->SetEnabled(false);
    _animator->Play("HardLanding", 0);
  } else {
    Sound("PlayLandingSound");
  }
  // Begun for both kinds of landing, because Exit ends it in either case.
  _ladders.Begin(*_zerizazu);
}

void LandingBehaviour::Exit() { _ladders.End(*_zerizazu); }

class LandingRunningBehaviour : public PlayerStateBehaviour {
  DESCRIBED(LandingRunningBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Exit() override;

 private:
  ClimbSuspension _ladders;
};
DESCRIBE(LandingRunningBehaviour)

void LandingRunningBehaviour::Enter() {
  // Hands a deep fall over to "Landing". The stun isn't reset here, since LandingBehaviour still
  // has to find it to choose the hard landing.
  if (_zerizazu->AnimatorInyector->IsFallingStunt())
    _animator->Play("Landing");
  else
    Sound("PlayLandingForward");
  _zerizazu->PlatformCharacterController->SetCurrentClimbingCollider(nullptr);
  _ladders.Begin(*_zerizazu);
}

void LandingRunningBehaviour::Exit() { _ladders.End(*_zerizazu); }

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
  // Only its x is used, to pin him there; his height stays free.
  glm::vec2 _landingPosition{0};
};
DESCRIBE(HardLandingBehaviour)

void HardLandingBehaviour::Enter() {
  // Must be stored before StayInPlace, which would otherwise move him to the x of an earlier
  // landing.
  _landingPosition = _zerizazu->Position();
  _blocker.Hold();
  StayInPlace();
  _zerizazu->PlatformCharacterInput->ResetInputs();
  _zerizazu->PlatformCharacterController->SetActionState(eControllerActions::Jump, false);
  _ladders.Begin(*_zerizazu);
  // With the ability off, a dash can come only from Update, once the first half is over. Exit
  // switches it on again.
  if (_zerizazu->Dash) _zerizazu->Dash->SetEnabled(false);
  if (_zerizazu->Rumble) _zerizazu->Rumble->UsePreset("HardLanding");
}

void HardLandingBehaviour::StayInPlace() {
  const glm::vec3 here = _zerizazu->Position();
  const bool rides = _zerizazu->FloorChecker && _zerizazu->FloorChecker->OnMovingPlatform;
  _zerizazu->PlatformCharacterController->PlatformCharacterPhysics().SetHSpeed(0);
  // Landed at x 10 and pushed to 10.2, he is put back to 10. On a moving platform he keeps the
  // 10.2, or it would slide away under him.
  _zerizazu->SetPosition({rides ? here.x : _landingPosition.x, here.y, 0});
}

void HardLandingBehaviour::Update(float time) {
  constexpr float kRecovers = 0.5f, kHaste = 1.25f;
  StayInPlace();
  if (time <= kRecovers) return;
  // The button is read as held, so a press from the first half still counts if he hasn't let go.
  if (_zerizazu->PlatformCharacterInput->Player().Held(InputActions::Dash)) CancelIntoDash(*_zerizazu);
  // Without the bead the rest plays faster: the second half takes 0.5 / 1.25 = 0.4 of the full
  // length.
  if (!Core::InventoryManager->IsRosaryBeadEquipped("RB15")) _animator->speed = kHaste;
}

// Undoes all that Enter and LandingBehaviour switched off, also when a dash cuts the stun short.
// The inputs are reset after the release, so that nothing gathered during the stun acts now, and
// the speed returns to 1 for the next state.
void HardLandingBehaviour::Exit() {
  _blocker.Release();
  if (_zerizazu->Dash) _zerizazu->Dash->SetEnabled(true);
  if (_zerizazu->RangeAttack) _zerizazu->RangeAttack->SetEnabled(true);
  _ladders.End(*_zerizazu);
  _zerizazu->PlatformCharacterInput->ResetInputs();
  _animator->speed = 1;
}
