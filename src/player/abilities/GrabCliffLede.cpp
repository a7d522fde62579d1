/*
 * Lets a falling player catch a ledge, hang from it, and climb up or drop. The trigger collider
 * reports ledges, and ContactStay takes hold when MayGrab agrees and he faces the right side.
 * InTheAir passes that to the animator, whose hanging state pins him in place and moves _hold on
 * until he may climb. A climb is finished by ClimbCliffLedeBehaviour, a drop by ReleaseCliffLede,
 * which starts the pause before the next grab. Physics are off while he hangs or climbs, so each
 * way out must turn them on again.
 */
#include "player/abilities/GrabCliffLede.h"

#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "entities/motion/PhysicsSwitcher.h"
#include "entities/motion/PlatformCharacterController.h"
#include "entities/motion/RootMotionDriver.h"
#include "input/InputManager.h"
#include "player/AnimatorInyector.h"
#include "player/PlatformCharacterInput.h"
#include "player/ZerizazuDamageArea.h"
#include "player/abilities/RunAndJump.h"
#include "player/states/PlayerStateBehaviour.h"
#include "world/terrain/CliffLede.h"

DESCRIBE(GrabCliffLede, FIELDS(cliffLedeLayer, enabligTimeLapse, grabCliffLedeCooldown))

void GrabCliffLede::Wake() { grabCliffLedeCollider = Get<engine::BoxCollider>(); }
void GrabCliffLede::Begin() { _zerizazu = Host().GetAbove<Zerizazu>(engine::Search::All); }

// ---- in every frame

void GrabCliffLede::Tick() {
  // ReleaseCliffLede sets this timer to zero, which keeps the trigger closed until
  // enabligTimeLapse has passed. The cooldown is separate and runs only while no ledge is marked
  // as grabbed.
  deltaEnabligTimeLapse += engine::Time::delta;
  const bool open = deltaEnabligTimeLapse >= enabligTimeLapse;
  grabCliffLedeCollider->SetEnabled(open);
  if (!open) _isGrabbedCliffLede = false;  // a disabled trigger gets no ContactExit
  if (!_isGrabbedCliffLede) remainCooldown -= engine::Time::delta;
  if (IsGrabbingCliffLede() && _grabbedCliffLede && remainCooldown <= 0) FollowLedge();
}

// If the ledge's collider is disabled, the player climbs up; if its object is deactivated, he falls.
void GrabCliffLede::FollowLedge() {
  // The object is asked first: if it is inactive he falls, whatever its collider says.
  // ManualHangOffCliff comes after the release so that the hold ends as Drops.
  if (!_grabbedCliffLede->Host().Active()) {
    ReleaseCliffLede();
    ManualHangOffCliff();
  } else if (!_grabbedCliffLede->Enabled()) {
    ClimbCliffLede();
  }
}

void GrabCliffLede::OnGround(engine::Animator& graph) {
  // Triggers left over from the last ledge would otherwise fire on the next one.
  graph.ResetTrigger("CLIMB_CLIFF_LEDGE");
  graph.ResetTrigger("UNHANG");
  graph.Set("IS_GRABBING_CLIFF_LEDE", false);
  LetGo();
}

void GrabCliffLede::InTheAir(engine::Animator& graph) {
  graph.Set("IS_GRABBING_CLIFF_LEDE", IsGrabbingCliffLede());
  if (canClimbCliffLede() && _zerizazu->PlatformCharacterInput->isJoystickUp) ClimbCliffLede();
  if (CanLowerCliff()) ReleaseCliffLede();
}

// ---- ledges within reach

void GrabCliffLede::ContactEnter(engine::Collider& other) {
  if (cliffLedeLayer.Has(other.Host().Layer())) _grabbedCliffLede = &other;
}

// He must be falling, so a jump that rises past a ledge doesn't catch it.
bool GrabCliffLede::MayGrab() {
  return !_isGrabbedCliffLede && remainCooldown <= 0 && !IsGrabbingCliffLede() && !_zerizazu->IsJumpingOff() &&
         !_zerizazu->IsDashing() && !_zerizazu->Status.IsGrounded && _zerizazu->AnimatorInyector->IsFalling &&
         !_zerizazu->AnimatorInyector->IsAirAttacking();
}

// Tested for as long as the contact lasts, because he often enters the trigger while rising and
// begins to fall only inside it. A contact may also arrive before Begin has found the player.
void GrabCliffLede::ContactStay(engine::Collider& other) {
  if (!_zerizazu || !Enabled() || !cliffLedeLayer.Has(other.Host().Layer())) return;
  const auto* ledge = other.Get<CliffLede>();
  if (!ledge || !ledge->isClimbable || !MayGrab()) return;
  // Set before the facing is compared, so MayGrab refuses in the next frames even if he faces the
  // wrong way and gets no hold.
  _isGrabbedCliffLede = true;
  _grabbedCliffLede = &other;
  grabCliffLede(*ledge, _zerizazu->Status.Orientation);
}

void GrabCliffLede::ContactExit(engine::Collider& other) {
  if (cliffLedeLayer.Has(other.Host().Layer())) _isGrabbedCliffLede = false;
}

void GrabCliffLede::grabCliffLede(const CliffLede& cliffLede, EntityOrientation playerOrientation) {
  CliffLedeOrientation = cliffLede.CliffLedeGrabSideAllowed();
  if (playerOrientation == CliffLedeOrientation) _hold = Hold::Grabs;
  if (cliffLede.RootTarget()) RootTargetPosition = cliffLede.RootTarget()->Position();
}

// ---- up, or down again

// Not once he has let go: his physics are on again, and he would fall through the floor. Nor when a heavy blow has just
// struck him down.
void GrabCliffLede::ClimbCliffLede() {
  if (CanLowerCliff() || _zerizazu->Animator->Flag("THROW")) return;
  _hold = Hold::Climbs;
  // The hanging state renews RootMotionDrive in each frame, so he starts the climb where the
  // animation has carried him.
  _zerizazu->SetPosition(RootMotionDrive);
  _zerizazu->Animator->Play("Player_Climb_Edge");
}

void GrabCliffLede::ManualHangOffCliff() {
  constexpr float kAside = 0.5f, kSeconds = 0.1f;
  // Away from the wall: facing left at x 4 he drifts to 4.5, and then falls clear of the ledge.
  const float away = _zerizazu->Status.Orientation == EntityOrientation::Left ? kAside : -kAside;
  _zerizazu->Physics->EnablePhysics(true);
  _hold = Hold::Drops;
  engine::Tween::MoveX(_zerizazu->Host(), Position().x + away, kSeconds, {.ease = engine::Ease::OutSine});
}

void GrabCliffLede::ReleaseCliffLede() {
  LetGo();
  // Without the closed trigger and the cooldown he would catch the same ledge again while falling
  // past it.
  deltaEnabligTimeLapse = 0;
  remainCooldown = grabCliffLedeCooldown;
  _zerizazu->Animator->SetTrigger("UNHANG");
}

void GrabCliffLede::Leave() {
  // Without a hold nothing is released, so another move doesn't start a needless cooldown.
  if (_hold != Hold::None) ReleaseCliffLede();
}

// ---- its states: hanging

SUBCLASS(CliffLedeSubStateBehaviour, PlayerStateBehaviour)

// The player hangs from a ledge with his controller off, until he climbs up or lets go.
class HangOnCliffLedeBehaviour : public PlayerStateBehaviour {
  DESCRIBED(HangOnCliffLedeBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;

 private:
  bool WantsDown(float time) const;
  engine::Ref<RootMotionDriver> rootMotionDriver;  // where a climb ends
};
DESCRIBE(HangOnCliffLedeBehaviour)

void HangOnCliffLedeBehaviour::Enter() {
  if (!rootMotionDriver) rootMotionDriver = _zerizazu->Host().GetBelow<RootMotionDriver>();
  _animator->ResetTrigger("FORWARD_JUMP");
  _animator->ResetTrigger("JUMP");
  _animator->ResetTrigger("UNHANG");
  _zerizazu->GrabCliffLede->_hold = GrabCliffLede::Hold::Hangs;
  _zerizazu->RunAndJump->CancelJump();
  _zerizazu->AnimatorInyector->ResetStuntByFall();
  _zerizazu->Physics->Enable2DCollision(false);
}

void HangOnCliffLedeBehaviour::Update(float time) {
  constexpr float kCatches = 0.1f, kHolds = 0.2f;
  GrabCliffLede& ledge = *_zerizazu->GrabCliffLede;
  const EntityOrientation side = ledge.CliffLedeOrientation;
  if (_zerizazu->Status.Orientation != side) _zerizazu->SetOrientation(side);
  // The driver's position is mirrored for a ledge on which he faces left.
  ledge.RootMotionDrive =
      side == EntityOrientation::Left ? rootMotionDriver->ReversePosition() : rootMotionDriver->Position();
  // Climbing waits until 0.2, so an up direction still held from the jump doesn't pull him up at
  // once.
  if (time >= kHolds && ledge._hold == GrabCliffLede::Hold::Hangs) ledge._hold = GrabCliffLede::Hold::MayClimb;

  PlatformCharacterController& controller = *_zerizazu->PlatformCharacterController;
  // Cleared in every frame, or gravity and leftover speed would drag him off the ledge.
  controller.PlatformCharacterPhysics().SetVSpeed(0);
  controller.SetInstantVelocity({});
  if (!ledge.CanLowerCliff()) {
    _zerizazu->Physics->EnablePhysics(false);
    controller.SetIsGrounded(false);  // his feet may have touched a platform; that would allow the moves of the ground
  }
  // Held at the ledge's target only at the start, up to 0.1.
  if (time <= kCatches) _zerizazu->SetPosition(ledge.RootTargetPosition);
  if (_zerizazu->Status.Dead)
    _animator->Play("Hurt In The Air");
  else if (WantsDown(time) && !ledge.CanLowerCliff())
    ledge.ManualHangOffCliff();
}

bool HangOnCliffLedeBehaviour::WantsDown(float time) const {
  constexpr float kRests = 0.5f;
  const PlatformCharacterInput& input = *_zerizazu->PlatformCharacterInput;
  // The button drops him at once. The stick counts only from 0.5 on, so holding it down during the
  // fall doesn't make him let go right after the catch.
  return !input.Blocked() &&
         (input.Player().WentDown(InputActions::Grab_Cancel) || (time >= kRests && input.isJoystickDown));
}

void HangOnCliffLedeBehaviour::Exit() {
  PlatformCharacterController& controller = *_zerizazu->PlatformCharacterController;
  _zerizazu->Physics->Enable2DCollision(true);
  // He leaves the ledge at rest, without speed or acceleration from before the grab.
  controller.SetInstantVelocity({});
  controller.PlatformCharacterPhysics().SetAcceleration({});
  controller.PlatformCharacterPhysics().SetVSpeed(0);
  _animator->ResetTrigger("AIR_ATTACK");
  if (_animator->IsName("Player_Climb_Edge")) return;  // ClimbCliffLedeBehaviour does the rest when the climb ends
  _zerizazu->Physics->EnablePhysics(true);
  _zerizazu->GrabCliffLede->LetGo();
}

// ---- pulling up

class ClimbCliffLedeBehaviour : public PlayerStateBehaviour {
  DESCRIBED(ClimbCliffLedeBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Exit() override;
};
DESCRIBE(ClimbCliffLedeBehaviour)

void ClimbCliffLedeBehaviour::Enter() {
  constexpr float kIntoGround = 0.03125f;
  const GrabCliffLede& ledge = *_zerizazu->GrabCliffLede;
  _animator->ResetTrigger("CLIMB_CLIFF_LEDGE");
  // Off before he is moved, since his new place overlaps the ledge.
  _zerizazu->Physics->EnableColliders(false);
  const glm::vec3 place = ledge.RootMotionDrive;
  // Puts him slightly into the floor: with the ledge's top at y 3 he stands at 2.96875. Only the
  // height comes from the ledge, x and z from the animation.
  _zerizazu->SetPosition({place.x, ledge.CliffColliderBoundaries().high.y - kIntoGround, place.z});
  _zerizazu->DamageArea->Evade("LEDGE", true);
}

void ClimbCliffLedeBehaviour::Exit() {
  _zerizazu->DamageArea->Evade("LEDGE", false);
  // The hanging state skips LetGo when a climb follows, so the hold has to end here.
  _zerizazu->GrabCliffLede->LetGo();
  _zerizazu->Physics->EnablePhysics(true);
  _zerizazu->Physics->EnableColliders(true);
}
