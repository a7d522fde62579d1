#include "player/abilities/Dash.h"

#include "core/PoolManager.h"
#include "core/UpdateOrder.h"
#include "core/util/GameplayUtils.h"
#include "effects/GhostTrailGenerator.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Time.h"
#include "entities/motion/CharacterMotionProfile.h"
#include "entities/motion/PlatformCharacterController.h"
#include "input/InputManager.h"
#include "player/ZerizazuDamageArea.h"
#include "player/effects/DashDustGenerator.h"

DESCRIBE(Dash::MoveSetting, FIELDS(Drag, Speed))
DESCRIBE(Dash, FIELDS(DashDrag, DashMaxWalkingSpeed, DashCollisionCenter, DashCollisionSize, UpperBlockLayer,
                      cooldownFinishedFX, fxOffset) UPDATES(UpdateOrder::Moves))

Dash::MoveSetting Dash::MoveSetting::Of(const PlatformCharacterController& controller) {
  return {controller.WalkingDrag(), controller.MaxWalkingSpeed()};
}

void Dash::MoveSetting::Apply(PlatformCharacterController& controller) const {
  controller.SetWalkingDrag(Drag);
  controller.SetMaxWalkingSpeed(Speed);
}

void Dash::OnAwake() {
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
  _defaultCollisionSkin = {_zerizazuCollider->Center(), _zerizazuCollider->Size()};
  _dashCollisionSkin = {DashCollisionCenter, DashCollisionSize};
  GhostTrailGenerator = _zerizazu->Host().GetBelow<::GhostTrailGenerator>(engine::Search::All);
  _zerizazu->OnDamaged.Add(this, &Dash::OnDamaged);
  CharacterMotionProfile::OnMotionProfileLoaded.Add(this, &Dash::OnMotionProfileLoaded);
}

void Dash::OnMotionProfileLoaded() { DefaultMoveSetting = MoveSetting::Of(*_playerController); }

// ---- the slide

void Dash::OnCastStart() {
  Ability::OnCastStart();
  OnStartDash();
  SetCooldown(_zerizazu->Stats.DashCooldown.Final());
  _zerizazu->IsDashing = true;
  _standsUp.Stop();
  StopByDamage = false;
  SetReachable(false);
  SetDashSkinCollision();
  if (GhostTrailGenerator) GhostTrailGenerator->EnableGhostTrail = true;
  if (_zerizazu->DashDustGenerator) _zerizazu->DashDustGenerator->GetStartDashDust();
}

void Dash::OnUpdate() {
  if (!_zerizazu->Status.IsGrounded) {
    CrouchAfterDash = false;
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

void Dash::AddDashForce() {
  if (_zerizazu->HasFlag("FRONT_BLOCKED")) return;
  DashMoveSetting.Apply(*_playerController);
  if (!std::exchange(_isDashDirectionSet, true)) _dashDirection = InputPlayer->AxisRaw(InputActions::Move_Horizontal);
  if (_dashDirection != 0) {
    const EntityOrientation facing = _dashDirection < 0 ? EntityOrientation::Left : EntityOrientation::Right;
    if (_zerizazu->Status.Orientation != facing) _zerizazu->SetOrientation(facing);
  }
  const bool left = _zerizazu->Status.Orientation == EntityOrientation::Left;
  _playerController->SetActionState(left ? eControllerActions::Left : eControllerActions::Right, true);
}

void Dash::OnCastEnd(float castingTime) {
  Ability::OnCastEnd(castingTime);
  _zerizazu->IsDashing = false;
  DefaultMoveSetting.Apply(*_playerController);
  _isDashDirectionSet = false;
  if (StopByDamage || !HasRoomToStand())
    Start(DelaySetDefaultCollision(), _standsUp);
  else
    SetDefaultSkinCollision();
  SetReachable(true);
  _zerizazu->Status.Unattacable = false;
  if (GhostTrailGenerator) GhostTrailGenerator->EnableGhostTrail = false;
  OnFinishDash();
}

void Dash::OnCooldownFinished() {
  if (cooldownFinishedFX) TakeFromPool(cooldownFinishedFX, glm::vec3(glm::vec2(Position()) + fxOffset, 0));
}

void Dash::OnDamaged() {
  if (!_zerizazu->IsDashing) return;
  StopByDamage = true;
  StopCast();
}

// ---- what it changes about the player

void Dash::SetReachable(bool reachable) {
  if (_zerizazu->DamageArea) _zerizazu->DamageArea->EnableEnemyAttack(reachable);
}

void Dash::SetSkin(const Zerizazu::CollisionSkin& skin) {
  _zerizazuCollider->SetCenter(skin.CenterCollision);
  _zerizazuCollider->SetSize(skin.CollisionSize);
}

// Keeps the low collider for 0.85 s after a hit, and for as long as there is a ceiling above him.
engine::Sequence Dash::DelaySetDefaultCollision() {
  if (StopByDamage) co_await engine::Seconds(0.85);
  StopByDamage = false;
  while (!HasRoomToStand()) co_await engine::NextFrame();
  SetDefaultSkinCollision();
}

static bool CeilingAbove(const engine::Object& owner, float height, engine::LayerMask ceilings) {
  constexpr float kBeside = 0.25f, kAbove = 0.1f;
  const auto blocked = [&](float beside) {
    const glm::vec2 foot = glm::vec2(owner.Position()) + glm::vec2(beside, kAbove);
    return bool(engine::Physics::Ray(foot, owner.Up(), height, ceilings));
  };
  return blocked(-kBeside) || blocked(kBeside);
}

bool Dash::IsUpperBlocked() const {
  constexpr float kHeight = 2.5f;
  return _playerController && std::abs(_playerController->SlopeAngle()) <= 1 &&
         CeilingAbove(EntityOwner->Host(), kHeight, UpperBlockLayer);
}

static float TopOf(const Zerizazu::CollisionSkin& skin) { return skin.CenterCollision.y + skin.CollisionSize.y / 2; }

bool Dash::HasRoomToStand() const {
  const float height = TopOf(_defaultCollisionSkin);
  return !CeilingAbove(EntityOwner->Host(), height, UpperBlockLayer);
}
