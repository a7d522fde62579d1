/*
 * Slides the player along the ground for as long as an ability cast runs, while the animator
 * states further down let other moves cut it short. On the ground, a wanted dash fires the trigger
 * and starts the cast, which lowers the collider. OnUpdate then pushes him on until time, a wall
 * or a lost floor stops the cast, and OnCastEnd gives back the walking values and the collider.
 * The states run on the animation's time and not on the cast's, so animation and slide can end at
 * different moments. Whatever takes over must therefore call StopCast, or leave that to a later
 * state.
 */
#include "player/abilities/Dash.h"

#include "core/PoolManager.h"
#include "core/UpdateOrder.h"
#include "core/util/GameplayUtils.h"
#include "effects/GhostTrailGenerator.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "entities/motion/CharacterMotionProfile.h"
#include "entities/motion/PhysicsSwitcher.h"
#include "entities/motion/PlatformCharacterController.h"
#include "input/InputManager.h"
#include "player/AnimatorInyector.h"
#include "player/PlatformCharacterInput.h"
#include "player/ZerizazuDamageArea.h"
#include "player/effects/DashDustGenerator.h"
#include "player/effects/ZerizazuCancelEffect.h"
#include "player/states/PlayerStateBehaviour.h"
#include "player/sword/ChargedAttack.h"
#include "player/sword/LungeAttack.h"
#include "player/sword/Parry.h"
#include "player/sword/SwordAnimatorInyector.h"

DESCRIBE(Dash::MoveSetting, FIELDS(Drag, Speed))
DESCRIBE(Dash, FIELDS(DashDrag, DashMaxWalkingSpeed, DashCollisionCenter, DashCollisionSize, UpperBlockLayer,
                      cooldownFinishedFX, fxOffset) UPDATES(UpdateOrder::Moves))

Dash::MoveSetting Dash::MoveSetting::Of(const PlatformCharacterController& controller) {
  return {controller.WalkingDrag(), controller.MaxWalkingSpeed()};
}

// Used in both directions: AddDashForce applies the dash pair and OnCastEnd the saved walking
// pair.
void Dash::MoveSetting::Apply(PlatformCharacterController& controller) const {
  controller.SetWalkingDrag(Drag);
  controller.SetMaxWalkingSpeed(Speed);
}

void Dash::OnAwake() {
  // With any other owner the setup ends here, and the references stay empty.
  _zerizazu = dynamic_cast<Zerizazu*>(EntityOwner.Get());
  if (!_zerizazu) return;
  _playerController = _zerizazu->Get<PlatformCharacterController>();
  DefaultMoveSetting = MoveSetting::Of(*_playerController);
  DashMoveSetting = {DashDrag, DashMaxWalkingSpeed};
  PreparePoolOnce(cooldownFinishedFX, 1);
}

void Dash::OnStart() {
  Ability::OnStart();
  _zerizazuCollider = _playerController->SmartPlatformCollider();
  // The standing shape is read from the collider itself, so the collider must still have it at
  // this point. SetDefaultSkinCollision and HasRoomToStand both rely on this copy later.
  _defaultCollisionSkin = {_zerizazuCollider->Center(), _zerizazuCollider->Size()};
  _dashCollisionSkin = {DashCollisionCenter, DashCollisionSize};
  GhostTrailGenerator = _zerizazu->Host().GetBelow<::GhostTrailGenerator>(engine::Search::All);
  _zerizazu->OnDamaged.Add(this, &Dash::OnDamaged);
  CharacterMotionProfile::OnMotionProfileLoaded.Add(this, &Dash::OnMotionProfileLoaded);
}

// A loaded profile can change the walking values. Without a fresh copy, the end of the next dash
// would bring back the old ones.
void Dash::OnMotionProfileLoaded() { DefaultMoveSetting = MoveSetting::Of(*_playerController); }

// ---- in every frame

void Dash::OnGround(engine::Animator& graph) {
  // The flag follows the animator's state and not the cast. It is thus still false in the frame
  // that casts, and stays true while "Dash" plays on after StopCast.
  graph.Set("DASHING", graph.IsName("Dash"));
  if (WantsDash()) CastAtOnce();
}

void Dash::InTheAir(engine::Animator& graph) {
  graph.Set("DASHING", false);
  Leave();  // a dash never leaves the ground
}

// Jump wins if both are pressed in one frame. StandUpAfterDash keeps a new dash from starting
// while he still runs out of the last one.
bool Dash::WantsDash() const {
  const PlatformCharacterInput& input = *_zerizazu->PlatformCharacterInput;
  return input.Dash && !input.Jump && !input.Blocked() && Enabled() && ReadyToUse() && !StandUpAfterDash() &&
         !_zerizazu->Status.IsHurt && !_zerizazu->Status.Dead && !_zerizazu->ChargedAttack->IsChargingAttack() &&
         !_zerizazu->AnimatorInyector->IsFallingStunt() && !_playerController->IsClimbing();
}

// Checks none of the conditions in WantsDash, so a caller has to decide first whether he may dash.
// A waiting JUMP is dropped, as it could otherwise pull the animator out of the dash.
void Dash::CastAtOnce() {
  _zerizazu->Animator->SetTrigger("DASH");
  _zerizazu->Animator->ResetTrigger("JUMP");
  Cast();
}

// Without the trigger, which would still play the state "Dash" once the other move is over.
void Dash::Leave() {
  StopCast();
  _zerizazu->Animator->ResetTrigger("DASH");
}

bool Dash::IsDashAnimRunning() const { return _zerizazu->Animator->Flag("DASHING"); }
bool Dash::StandUpAfterDash() const { return _zerizazu->Animator->IsName("Start_Run_After_Dash"); }
bool Dash::CrouchAfterDash() const {
  return _zerizazu->Animator->IsName("Dash") || _zerizazu->Animator->IsName("Dash Stop");
}

// ---- the slide

void Dash::OnCastStart() {
  Ability::OnCastStart();
  OnStartDash();
  SetCooldown(_zerizazu->Stats.DashCooldown.Final());
  // A stand-up from the previous dash may still be waiting. Left running, it would restore the
  // tall collider in the middle of this slide.
  _standsUp.Stop();
  // Stopping that sequence can leave the mark of an old hit behind, and this dash would then end
  // with the 0.85 s wait although nothing struck him.
  StopByDamage = false;
  SetReachable(false);
  SetDashSkinCollision();
  if (GhostTrailGenerator) GhostTrailGenerator->EnableGhostTrail = true;
  if (_zerizazu->DashDustGenerator) _zerizazu->DashDustGenerator->GetStartDashDust();
}

// The floor is tested before the push, so he gets no push in a frame in which he is off the
// ground. Time is added before it is compared: with a ride of 0.5 s and frames of 0.125 s he is
// pushed four times, and the fourth frame also stops the cast.
void Dash::OnUpdate() {
  if (!_zerizazu->Status.IsGrounded) {
    StopCast();
  }
  if (!Casting()) {
    _deltaTimeDashing = 0;
    return;
  }
  _deltaTimeDashing += engine::Time::delta;
  AddDashForce();
  if (_deltaTimeDashing >= _zerizazu->Stats.DashRide.Final() || _zerizazu->HasFlag("FRONT_BLOCKED")) StopCast();
}

// The dash values are applied again in each pushed frame, so a change made by other code during
// the slide doesn't last.
void Dash::AddDashForce() {
  if (_zerizazu->HasFlag("FRONT_BLOCKED")) return;
  DashMoveSetting.Apply(*_playerController);
  // The stick is read in the first push only, because exchange returns the old flag and leaves it
  // true until OnCastEnd clears it. Moving the stick later doesn't bend the dash.
  if (!std::exchange(_isDashDirectionSet, true)) _dashDirection = InputPlayer->AxisRaw(InputActions::Move_Horizontal);
  // With the stick at rest he keeps his facing and slides that way. At -1 while facing right he is
  // turned left, and turned back to the left if something else turns him during the slide.
  if (_dashDirection != 0) {
    const EntityOrientation facing = _dashDirection < 0 ? EntityOrientation::Left : EntityOrientation::Right;
    if (_zerizazu->Status.Orientation != facing) _zerizazu->SetOrientation(facing);
  }
  const bool left = _zerizazu->Status.Orientation == EntityOrientation::Left;
  // The slide is an ordinary walk to the controller, only with the drag and top speed of the dash.
  _playerController->SetActionState(left ? eControllerActions::Left : eControllerActions::Right, true);
}

void Dash::OnCastEnd(float castingTime) {
  Ability::OnCastEnd(castingTime);
  DefaultMoveSetting.Apply(*_playerController);
  _isDashDirectionSet = false;
  // The tall collider returns at once only if no blow ended the dash and it fits below the
  // ceiling. Otherwise the sequence restores it later, while everything else here is undone right
  // away.
  if (StopByDamage || !HasRoomToStand())
    Start(DelaySetDefaultCollision(), _standsUp);
  else
    SetDefaultSkinCollision();
  SetReachable(true);
  // The clip event that ends the evasion may never come when the animation is cut short.
  Evade(false);
  if (GhostTrailGenerator) GhostTrailGenerator->EnableGhostTrail = false;
  OnFinishDash();
}

void Dash::OnCooldownFinished() {
  if (cooldownFinishedFX) TakeFromPool(cooldownFinishedFX, glm::vec3(glm::vec2(Position()) + fxOffset, 0));
}

// The mark is set before StopCast because OnCastEnd reads it to choose how the collider returns.
// Blows outside a dash leave it alone.
void Dash::OnDamaged() {
  if (!Casting()) return;
  StopByDamage = true;
  StopCast();
}

// ---- what it changes about the player

void Dash::SetReachable(bool reachable) {
  if (_zerizazu->DamageArea) _zerizazu->DamageArea->EnableEnemyAttack(reachable);
}

void Dash::Evade(bool on) { _zerizazu->DamageArea->Evade("DASH", on); }

void Dash::SetSkin(const Zerizazu::CollisionSkin& skin) {
  _zerizazuCollider->SetCenter(skin.CenterCollision);
  _zerizazuCollider->SetSize(skin.CollisionSize);
}

// Keeps the low collider for 0.85 s after a hit, and for as long as there is a ceiling above him.
engine::Sequence Dash::DelaySetDefaultCollision() {
  if (StopByDamage) co_await engine::Seconds(0.85);
  // Cleared once the wait is over, so the hit is not counted again.
  StopByDamage = false;
  while (!HasRoomToStand()) co_await engine::NextFrame();
  SetDefaultSkinCollision();
}

// Casts two rays along the owner's up direction, 0.25 to either side of him, and one hit is
// enough. This also finds a ceiling that covers only one shoulder. The rays start 0.1 above his
// position, so a height of 2.5 reaches 2.6 above it.
static bool CeilingAbove(const engine::Object& owner, float height, engine::LayerMask ceilings) {
  constexpr float kBeside = 0.25f, kAbove = 0.1f;
  const auto blocked = [&](float beside) {
    const glm::vec2 foot = glm::vec2(owner.Position()) + glm::vec2(beside, kAbove);
    return bool(engine::Physics::Ray(foot, owner.Up(), height, ceilings));
  };
  return blocked(-kBeside) || blocked(kBeside);
}

// Gives false on a slope of more than 1 in either direction, whatever is overhead, and also while
// there is no controller yet. HasRoomToStand has no such exception and measures the real standing
// collider instead of a fixed height.
bool Dash::IsUpperBlocked() const {
  constexpr float kHeight = 2.5f;
  return _playerController && std::abs(_playerController->SlopeAngle()) <= 1 &&
         CeilingAbove(EntityOwner->Host(), kHeight, UpperBlockLayer);
}

// With a centre at y 1.25 and a height of 2.5 the top lies at 1.25 + 1.25 = 2.5.
static float TopOf(const Zerizazu::CollisionSkin& skin) { return skin.CenterCollision.y + skin.CollisionSize.y / 2; }

// Works while the collider is low, since it measures the saved standing shape and not the current
// one.
bool Dash::HasRoomToStand() const {
  const float height = TopOf(_defaultCollisionSkin);
  return !CeilingAbove(EntityOwner->Host(), height, UpperBlockLayer);
}

// ---- its states

SUBCLASS(DashSubStateBehaviour, PlayerStateBehaviour)

static constexpr engine::AnimatorId kAttackRunning = "Attack_Running";

// During a dash he strikes when attack is released, since held for longer it becomes a lunge.
static bool StrikeOnRelease(const Zerizazu& player) {
  // An upward stick of 0.75 or more gives the upward attack, 0.7 still the running one. While jump
  // is held the release is not used, and the caller goes on to its other checks.
  constexpr float kUp = 0.75f;
  const engine::InputPlayer& buttons = player.PlatformCharacterInput->Player();
  if (!buttons.WentUp(InputActions::Attack) || buttons.Held(InputActions::Jump)) return false;
  player.Animator->Play(buttons.Axis(InputActions::Move_Vertical) < kUp ? kAttackRunning : "GroundUpwardAttack");
  return true;
}

// The state "Dash". It blocks the input and cancels the dash into a lunge, parry, attack, jump, crouch or run, each in
// its own time window.
class DashBehaviour : public PlayerStateBehaviour {
  DESCRIBED(DashBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;

 private:
  const engine::InputPlayer& Buttons() const;
  bool CancelIntoLunge(float time);
  bool CancelIntoParry();
  bool CancelIntoAttack(float time);
  void CancelIntoJump(float time);
  bool CancelIntoCrouch(float time);
  void CancelIntoRun(float time);
  void RaiseStopDust(float delay) const;

  void PushOn();
  void PushedOn();
  void EndPush();

  StateBlocker _blocker;
  ClimbSuspension _ladders;  // the stick may have asked for one just before the dash
  engine::Tween _push;
  EntityOrientation _pushedTo = EntityOrientation::Right;
  // _cancelToParry tells Exit whom to leave the input block to. _addExtraDash limits the push to
  // one per stay in this state.
  bool _cancelToParry = false, _addExtraDash = false;
};
DESCRIBE(DashBehaviour)

void DashBehaviour::Enter() {
  Sound("PlayDashSound");
  _blocker.Hold();
  _ladders.Begin(*_zerizazu);
  if (auto* trail = _zerizazu->Host().GetBelow<SwordAnimatorInyector>(engine::Search::All)) trail->ResetParameters();
  _cancelToParry = false;
}

// The order is the priority: lunge, parry, attack, and the first that succeeds ends the frame's
// checks. A jump doesn't end them, so crouch and run are still tried after it. Crouch comes before
// run, so a stick held diagonally down crouches. Under a low ceiling none of them is tried,
// because each could make him stand up.
void DashBehaviour::Update(float time) {
  constexpr float kNearlyOver = 0.9f;
  const bool low = _zerizazu->Dash->IsUpperBlocked();
  if (low && time > kNearlyOver && !_addExtraDash) PushOn();
  if (low || CancelIntoLunge(time) || CancelIntoParry() || CancelIntoAttack(time)) return;
  CancelIntoJump(time);
  if (!CancelIntoCrouch(time)) CancelIntoRun(time);
}

// Runs for every way out of the state, so it clears whatever a cancelled dash may have left on.
// Clearing _addExtraDash lets the next dash push again.
void DashBehaviour::Exit() {
  _zerizazu->Dash->Evade(false);
  _zerizazu->PlatformCharacterInput->ResetInputs();
  if (_cancelToParry)
    _blocker.PassOn();
  else
    _blocker.Release();
  _ladders.End(*_zerizazu);
  _addExtraDash = false;
  Sound("StopDashSound");
}

// ---- what it is cut short for

const engine::InputPlayer& DashBehaviour::Buttons() const { return _zerizazu->PlatformCharacterInput->Player(); }

void DashBehaviour::RaiseStopDust(float delay) const {
  if (_zerizazu->DashDustGenerator) _zerizazu->DashDustGenerator->GetStopDashDust(delay);
}

bool DashBehaviour::CancelIntoLunge(float time) {
  constexpr float kHeld = 0.1f;
  LungeAttack* lunge = _zerizazu->LungeAttack;
  if (time >= 1 || !lunge || !lunge->IsAvailable() || !Buttons().PressedFor(InputActions::Attack, kHeld)) return false;
  // Stopped before the lunge is cast, so that OnCastEnd has given back the walking values when the
  // lunge begins.
  _zerizazu->Dash->StopCast();
  lunge->Cast();
  lunge->PlayLungeAnimByLevelReached();
  return true;
}

// The input blocker stays set: the parry removes it when it ends.
bool DashBehaviour::CancelIntoParry() {
  if (!_zerizazu->Parry || !_zerizazu->Parry->Enabled() || !Buttons().WentDown(InputActions::Parry)) return false;
  // Must be set before the parry state is played, since Exit reads it when the animator leaves
  // this state.
  _cancelToParry = true;
  _zerizazu->Dash->StopCast();
  if (_zerizazu->CancelEffect) _zerizazu->CancelEffect->PlayCancelEffect();
  RaiseStopDust(0.1f);
  _zerizazu->Parry->Cast();
  _animator->Play("ParryChance");
  return true;
}

// The time is tested first because StrikeOnRelease plays the attack itself. A release at 0.05 is
// therefore left unused here.
bool DashBehaviour::CancelIntoAttack(float time) {
  constexpr float kFrom = 0.1f;
  if (time < kFrom || !StrikeOnRelease(*_zerizazu)) return false;
  _zerizazu->Dash->StopCast();
  RaiseStopDust(0.2f);
  return true;
}

// Jump is asked for as held and not as just pressed, so a press from the first tenth still counts
// if the button is down when the window opens.
void DashBehaviour::CancelIntoJump(float time) {
  constexpr float kFrom = 0.1f;
  const bool stays = Buttons().Held(InputActions::Attack);  // he doesn't jump then
  if (time <= kFrom || stays || !Buttons().Held(InputActions::Jump)) return;
  if (_zerizazu->IsDashing()) _zerizazu->PlatformCharacterInput->KeepJump();
  _zerizazu->Dash->StopCast();
  _blocker.Release();
}

// The stick must be below -0.5, so -0.6 crouches and exactly -0.5 does not.
bool DashBehaviour::CancelIntoCrouch(float time) {
  constexpr float kFrom = 0.5f, kDown = -0.5f;
  if (time <= kFrom || time >= 1 || Buttons().Axis(InputActions::Move_Vertical) >= kDown) return false;
  _zerizazu->Dash->StopCast();
  _blocker.Release();
  if (_zerizazu->Status.IsGrounded) RaiseStopDust(0);
  _animator->Play("Crouch Down", 0.5f);
  return true;
}

// Doesn't stop the cast: he goes on sliding into the run, and RunAfterDashBehaviour ends it there.
// A stick of 0.1 to either side is enough.
void DashBehaviour::CancelIntoRun(float time) {
  constexpr float kFrom = 0.5f, kStick = 0.1f;
  if (time <= kFrom || time >= 1 || std::abs(Buttons().AxisRaw(InputActions::Move_Horizontal)) < kStick) return;
  _blocker.Release();
  if (_zerizazu->Status.IsGrounded) RaiseStopDust(0.1f);
  _animator->Play("Start_Run_After_Dash");
}

// ---- below a ceiling that is too low to stand it slides on a little

void DashBehaviour::PushOn() {
  constexpr float kFurther = 2, kSeconds = 0.3f;
  _addExtraDash = true;
  _pushedTo = _zerizazu->Status.Orientation;
  // From x 10 facing left he is moved to x 8 within 0.3 s.
  const float to = _zerizazu->Position().x + kFurther * SignOf(_pushedTo);
  engine::TweenOptions options{.ease = engine::Ease::OutSine};
  options.onStep = {this, &DashBehaviour::PushedOn};
  options.onComplete = {this, &DashBehaviour::EndPush};
  _push = engine::Tween::MoveX(_zerizazu->Host(), to, kSeconds, options);
}

// FRONT_BLOCKED says nothing of a wall behind him, so a push also ends when he turns.
void DashBehaviour::PushedOn() {
  // Taken again in every step, since a cancel or Exit may have released the input while the tween
  // is still running.
  _blocker.Hold();
  const bool turned = _zerizazu->Status.Orientation != _pushedTo;
  if (turned || !_zerizazu->Dash->IsUpperBlocked() || _zerizazu->HasFlag("FRONT_BLOCKED")) EndPush();
}

// Serves both the completed push and one that is broken off early, so the input is given back in
// either case.
void DashBehaviour::EndPush() {
  _push.Kill();
  _blocker.Release();
}

// ---- what follows it

// A button that was pressed near the end of the dash, and is released only now, still counts.
class AfterDashBehaviour : public PlayerStateBehaviour {
  DESCRIBED(AfterDashBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float) override { Strike(); }
  void Strike() const {
    // While the input is blocked a release is ignored.
    if (!_zerizazu->PlatformCharacterInput->Blocked()) StrikeOnRelease(*_zerizazu);
  }
};
DESCRIBE(AfterDashBehaviour)

// In this frame the dash no longer looks for a parry, and Parry still finds the input blocked.
void AfterDashBehaviour::Enter() {
  const PlatformCharacterInput& input = *_zerizazu->PlatformCharacterInput;
  const bool parries = _zerizazu->Parry && !input.Blocked() && input.Player().WentDown(InputActions::Parry);
  // The parry goes before the strike when both buttons ask in the same frame.
  if (parries) return _zerizazu->Parry->CastAtOnce();
  Strike();
}

SUBCLASS(DashStopBehaviour, AfterDashBehaviour)

class RunAfterDashBehaviour : public AfterDashBehaviour {
  DESCRIBED(RunAfterDashBehaviour, AfterDashBehaviour)
 protected:
  void Update(float time) override;
  // Covers a run that is broken off before its half, for which Update has not yet stopped the
  // slide.
  void Exit() override { _zerizazu->Dash->StopCast(); }
};
DESCRIBE(RunAfterDashBehaviour)

void RunAfterDashBehaviour::Update(float time) {
  // The slide carries through the first half of the run at most, and a held jump ends it sooner.
  // An attack that is still held becomes the running attack at once, without waiting for the
  // release.
  constexpr float kSlides = 0.5f;
  const engine::InputPlayer& buttons = _zerizazu->PlatformCharacterInput->Player();
  Strike();
  if (buttons.Held(InputActions::Attack)) _animator->Play(kAttackRunning);
  if (time >= kSlides || buttons.Held(InputActions::Jump)) _zerizazu->Dash->StopCast();
}

// ---- in the air

class AirDashBehaviour : public PlayerStateBehaviour {
  DESCRIBED(AirDashBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Exit() override;
};
DESCRIBE(AirDashBehaviour)

void AirDashBehaviour::Enter() { _zerizazu->Physics->EnablePhysics(false); }
// Has to mirror Enter, or he would stay without physics after the air dash.
void AirDashBehaviour::Exit() { _zerizazu->Physics->EnablePhysics(true); }
