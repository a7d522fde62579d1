/*
 * Steps the wall hang through _hold on calls of InTheAir: a probe ahead leads to Hook, Stick pins
 * the player until Detach or UnHang ends the hang, and JumpOff then turns him away and lifts him.
 * Two cool downs run in opposite phases: Stick refills the one that JumpOff counts down, and the
 * other way round. Gravity, input and some abilities are taken away during the hang and given back
 * by EndHanging, so a hang must end through it.
 */
#include "player/abilities/WallJump.h"

#include "camera/CameraShakeManager.h"
#include "core/LogicManager.h"
#include "core/util/GameplayUtils.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "entities/motion/PlatformCharacterController.h"
#include "input/InputManager.h"
#include "player/AnimatorInyector.h"
#include "player/PlatformCharacterInput.h"
#include "player/ZerizazuAudio.h"
#include "player/abilities/GrabCliffLede.h"
#include "player/abilities/ThrowBack.h"
#include "player/effects/WallClimbDust.h"
#include "player/states/PlayerStateBehaviour.h"
#include "progression/TutorialManager.h"
#include "ui/UIController.h"

DESCRIBE(WallJump, FIELDS(ToogledAbilities, WallLayerMask, HookHeightFromPivotPoint, Distance, StickCoolDown,
                          JumpOffCoolDown, GravityDragDistance, GravityDragLapse, StickDistanceToWall, WallJumpAcc,
                          WallJumpSpeed, RestoreWallJumpAfterDamageLapse, tutorial))

static constexpr float kGravity = -9.8f;

// Buttons that are pressed in a menu must not make the player jump or let go.
static bool IsShowingMenu() { return UIController::instance->IsShowingMenu(); }

void WallJump::OnStart() {
  _zerizazu = dynamic_cast<Zerizazu*>(EntityOwner.Get());
  CharacterController = _zerizazu->PlatformCharacterController;
  CharacterInput = _zerizazu->PlatformCharacterInput;
  DisabledAbilityWhenUse = _zerizazu->GrabCliffLede;
  _zerizazu->OnDamaged.Add(this, &WallJump::EntityOwnerOnDamaged);
  CameraShakeManager::OnCameraShakeOverthrow.Add(this, &WallJump::OnCameraShakeOverthrow);
}

void WallJump::OnGround() {
  if (!Enabled()) return;
  Leave();
  _looksForWalls = true;
  _wallJumpTimer = CharacterController->JumpingAccTime();
}

// The order lets one call do several steps: Hook is followed by the first Stick, and Detach by the
// first JumpOff. Outside a leap the lift time is refilled, so a leap starts with all of it.
void WallJump::InTheAir() {
  if (!Enabled()) return;
  const glm::vec2 blade = glm::vec2(Position()) + glm::vec2(0, HookHeightFromPivotPoint);
  // An empty hit stands for no wall, so CanHook fails while the probe is off. The probe goes on
  // during the hang because CheckWallCollider reads it.
  _wallHit = _looksForWalls ? ProbeAhead(blade, _zerizazu->Status.Orientation, Distance, WallLayerMask) : engine::Hit();
  if (CanHook()) Hook();
  if (IsStickedOnWall()) Stick();
  if (CanDetach()) Detach();
  if (_hold == Hold::TurnsAway || _hold == Hold::Leaps)
    JumpOff();
  else
    _wallJumpTimer = CharacterController->JumpingAccTime();
}

// ---- hanging

// Not from a ladder or a ledge, which hold the player themselves, nor during a throw, which ends only on the floor.
bool WallJump::CanHook() const {
  return _wallHit && !IsStickedOnWall() && EndStickCoolDown() && !CharacterController->IsGrounded() &&
         !CharacterController->IsClimbing() && !_zerizazu->IsGrabbingCliffLede() && !_zerizazu->Status.Dead &&
         !(_zerizazu->ThrowBack && _zerizazu->ThrowBack->IsThrown) &&
         CharacterInput->Player().Held(InputActions::Attack);
}

void WallJump::Hook() {
  if (_zerizazu->Audio) _zerizazu->Audio->SetParametersValuesByWall(*_wallHit.collider);
  _hold = Hold::Sticks;
  playerStickedOrientation = _zerizazu->Status.Orientation;
  _zerizazu->Animator->ResetTrigger("AIR_ATTACK");
  _zerizazu->Animator->Play("WallClimbContact");
  const glm::vec3 place = GetClimbPosition(*_wallHit.collider);
  _zerizazu->SetPosition(place);
  Core::Input->SetBlocker(PlatformCharacterInput::PlayerInputBlocker, true);
  engine::Tween::MoveY(_zerizazu->Host(), place.y - GravityDragDistance, GravityDragLapse,
                       {.ease = engine::Ease::OutSine, .onStep = {this, &WallJump::CheckWallCollider}});
}

// He is set beside the wall's bounds, not at the point that was hit. For a wall from x = 10 to 12
// and a distance of 2, he hangs at 14 when facing left and at 8 when facing right.
glm::vec3 WallJump::GetClimbPosition(const engine::Collider& wall) const {
  const engine::Rect bounds = wall.WorldBounds();
  const bool left = _zerizazu->Status.Orientation == EntityOrientation::Left;
  const float x = left ? bounds.high.x + StickDistanceToWall : bounds.low.x - StickDistanceToWall;
  return {x, _zerizazu->Position().y, 0};
}

// Ends the slide once the probe misses, so that he doesn't slip off the wall's lower edge.
void WallJump::CheckWallCollider() {
  if (!_wallHit) engine::Tween::Kill(_zerizazu->Host());
}

// Repeated while he hangs, so that speed, gravity or orientation changed elsewhere can't move or
// turn him. The wait for the next jump runs down only here: with JumpOffCoolDown at 1 he must hang
// for a second after a leap, but the first hang starts with the timer already below 0.
void WallJump::Stick() {
  ToogleAbilities(false);
  _stickCoolDownTimer = StickCoolDown;
  _jumpOffCoolDownTimer -= engine::Time::delta;
  PlatformCharacterPhysics& physics = CharacterController->PlatformCharacterPhysics();
  physics.SetVelocity({});
  physics.SetAcceleration({});
  SetGravity(0);
  Core::Input->SetBlocker(PlatformCharacterInput::PlayerInputBlocker, true);
  if (_zerizazu->Status.Orientation != playerStickedOrientation) _zerizazu->SetOrientation(playerStickedOrientation);
  if (CanCancelHook()) CheckCancelHook();
}

// ---- letting go

bool WallJump::CanCancelHook() const {
  constexpr float kHolds = 0.1f;
  const engine::StateInfo state = _zerizazu->Animator->State();
  return state.IsName("WallClimbIdle") || (state.IsName("WallClimbContact") && state.time > kHolds);
}

void WallJump::CheckCancelHook() {
  if (IsShowingMenu() || _unHang.Running() || !CharacterInput->Player().Held(InputActions::Grab_Cancel)) return;
  _zerizazu->Animator->SetTrigger("WALLCLIMB_UNHANG");
  Start(UnHang(), _unHang);
}

// He stays stuck for another 0.35 s. TurnsAway has to be set after EndHanging, which resets _hold;
// JumpOff then treats this like a leap.
engine::Sequence WallJump::UnHang() {
  co_await engine::Seconds(0.35);
  EndHanging();
  _hold = Hold::TurnsAway;
}

// Every way of letting go ends here: a jump, the button, damage, or switching WallJump off.
void WallJump::EndHanging() {
  engine::Tween::Kill(_zerizazu->Host());
  _hold = Hold::None;
  SetGravity(kGravity);
  ToogleAbilities(true);
  Core::Input->SetBlocker(PlatformCharacterInput::PlayerInputBlocker, false);
  _zerizazu->Animator->Set("STICK_ON_WALL", false);
}

void WallJump::ToogleAbilities(bool on) {
  for (Ability* ability : ToogledAbilities)
    if (ability) ability->SetEnabled(on);
}

void WallJump::SetGravity(float gravity) {
  CharacterController->PlatformCharacterPhysics().SetGravity({0, gravity, 0});
}

// ---- the leap

bool WallJump::CanDetach() const {
  // STICK_ON_WALL is set by WallJumpContactBehaviour, so no jump is possible before the animator
  // has entered that state.
  return IsStickedOnWall() && EndJumpOffCoolDown() && !IsShowingMenu() && _zerizazu->Animator->Flag("STICK_ON_WALL") &&
         CharacterInput->Player().WentDown(InputActions::Jump);
}

void WallJump::Detach() {
  // A pending UnHang would otherwise end in mid-leap and turn him away a second time.
  _unHang.Stop();
  EndHanging();
  _hold = Hold::TurnsAway;
  CharacterController->PlatformCharacterPhysics().SetVelocity(
      {WallJumpSpeed * CharacterInput->FHorAxis, WallJumpSpeed, 0});
  // Comes after EndHanging, which may have just switched the same ability on.
  if (DisabledAbilityWhenUse) Start(DisableAbility());
  Core::TutorialManager->UnlockTutorial(tutorial);
}

engine::Sequence WallJump::DisableAbility() {
  DisabledAbilityWhenUse->SetEnabled(false);
  co_await engine::Seconds(0.1);
  DisabledAbilityWhenUse->SetEnabled(true);
}

EntityOrientation WallJump::GetReverseOrientation(EntityOrientation orientation) { return Opposite(orientation); }

// The first call after a hang turns him away and steers him for 0.1 s; later ones only add lift
// until _wallJumpTimer runs out. The calls go on until he lands, sticks again or is hit, and
// meanwhile the stick cool down runs.
void WallJump::JumpOff() {
  constexpr float kAwaySeconds = 0.1f;
  _jumpOffCoolDownTimer = JumpOffCoolDown;
  _stickCoolDownTimer -= engine::Time::delta;
  if (std::exchange(_hold, Hold::Leaps) == Hold::TurnsAway) {
    const EntityOrientation away = GetReverseOrientation(playerStickedOrientation);
    CharacterInput->Start(CharacterInput->Move(SignOf(away), kAwaySeconds));
    _zerizazu->Animator->Play("Jump Forward");
    _zerizazu->SetOrientation(away);
  }
  if (_wallJumpTimer <= 0) return;
  _wallJumpTimer -= engine::Time::delta;
  CharacterController->PlatformCharacterPhysics().AddAcceleration(Host().Up() * WallJumpAcc);
}

// ---- the end of it all

void WallJump::Leave() {
  if (IsStickedOnWall()) EndHanging();
  _unHang.Stop();
  _hold = Hold::None;
  // Below 0 at once: after landing he needn't wait to stick again.
  _stickCoolDownTimer = -1;
  SetGravity(kGravity);
}

// InTheAir does nothing once the trait is off, so a hang left open here would keep gravity at 0
// and the input blocked.
void WallJump::OnTraitDisable() {
  if (IsStickedOnWall()) EndHanging();
}

// Leave clears the animator's flag only if he was hanging, so it is cleared here in any case. The
// callers start a sequence that switches the probe on again; landing does it too.
void WallJump::UnhangByEvent() {
  Leave();
  _looksForWalls = false;
  _zerizazu->Animator->Set("STICK_ON_WALL", false);
  _zerizazu->Animator->ResetTrigger("WALLCLIMB_UNHANG");
}

void WallJump::EntityOwnerOnDamaged() {
  UnhangByEvent();
  Start(RestoreRayCastAfterDamageDelay());
}

engine::Sequence WallJump::RestoreRayCastAfterDamageDelay() {
  co_await engine::Seconds(RestoreWallJumpAfterDamageLapse);
  _looksForWalls = true;
}

void WallJump::OnCameraShakeOverthrow() {
  if (!IsStickedOnWall()) return;
  UnhangByEvent();
  Start(ShakeOverthrowPenalty());
}

// A camera shake that throws him off the wall also keeps him from sticking again for 0.35 s.
engine::Sequence WallJump::ShakeOverthrowPenalty() {
  // Refilled every frame, since landing calls Leave, which would end the penalty early.
  for (float left = 0.35f; left > 0; left -= engine::Time::delta) {
    _stickCoolDownTimer = StickCoolDown;
    co_await engine::NextFrame();
  }
  _stickCoolDownTimer = -1;
  _looksForWalls = true;
}

// ---- its state

// The first state on a climbable wall: sets "STICK_ON_WALL" and shows dust.
class WallJumpContactBehaviour : public PlayerStateBehaviour {
  DESCRIBED(WallJumpContactBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
};
DESCRIBE(WallJumpContactBehaviour)

void WallJumpContactBehaviour::Enter() {
  _animator->Set("STICK_ON_WALL", true);
  _zerizazu->AnimatorInyector->ResetStuntByFall();
  if (auto* dust = _zerizazu->Host().GetBelow<WallClimbDust>(engine::Search::All)) dust->TriggerDust();
}
