#include "player/abilities/GrabCliffLede.h"

#include "engine/scene/Time.h"
#include "player/AnimatorInyector.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"
#include "world/terrain/CliffLede.h"

DESCRIBE(GrabCliffLede, FIELDS(cliffLedeLayer, enabligTimeLapse, grabCliffLedeCooldown))

void GrabCliffLede::Wake() { grabCliffLedeCollider = Get<engine::BoxCollider>(); }

void GrabCliffLede::Begin() {
  _zerizazu = Host().GetAbove<Zerizazu>(engine::Search::All);
  if (_zerizazu->DamageArea) _zerizazu->DamageArea->OnDamaged.Add(this, &GrabCliffLede::ZerizazuOnDamaged);
}

engine::Rect GrabCliffLede::CliffColliderBoundaries() const { return _grabbedCliffLede->WorldBounds(); }

void GrabCliffLede::ReleaseCliffLede() {
  _zerizazu->IsGrabbingCliffLede = false;
  deltaEnabligTimeLapse = 0;
  remainCooldown = grabCliffLedeCooldown;
}

// After a heavy hit he can't climb up from the ledge any more.
void GrabCliffLede::ZerizazuOnDamaged(Zerizazu& zerizazu, const Hit& hit) {
  if (hit.DamageType == DamageType::Heavy) zerizazu.canClimbCliffLede = false;
}

void GrabCliffLede::Tick() {
  deltaEnabligTimeLapse += engine::Time::delta;
  const bool open = deltaEnabligTimeLapse >= enabligTimeLapse;
  grabCliffLedeCollider->SetEnabled(open);
  if (!open) _isGrabbedCliffLede = false;  // a disabled trigger gets no ContactExit
  if (!_isGrabbedCliffLede) remainCooldown -= engine::Time::delta;
  if (_zerizazu->IsGrabbingCliffLede && _grabbedCliffLede && remainCooldown <= 0) FollowLedge();
}

// If the ledge's collider is disabled, the player climbs up; if its object is deactivated, he falls.
void GrabCliffLede::FollowLedge() {
  AnimatorInyector& animator = *_zerizazu->AnimatorInyector;
  if (!_grabbedCliffLede->Host().Active()) {
    animator.ReleaseCliffLede();
    animator.ManualHangOffCliff();
  } else if (!_grabbedCliffLede->Enabled()) {
    animator.ClimbCliffLede();
  }
}

bool GrabCliffLede::IsAirAttacking() const {
  return !_zerizazu->Status.IsGrounded &&
         (_zerizazu->Animator->IsName("Air Attack 1") || _zerizazu->Animator->IsName("Air Attack 2"));
}

// ---- ledges within reach

void GrabCliffLede::ContactEnter(engine::Collider& other) {
  if (cliffLedeLayer.Has(other.Host().Layer())) _grabbedCliffLede = &other;
}

bool GrabCliffLede::MayGrab() {
  if (_isGrabbedCliffLede || remainCooldown > 0 || _zerizazu->IsGrabbingCliffLede || _zerizazu->IsJumpingOff ||
      _zerizazu->IsDashing || _zerizazu->Status.IsGrounded || !_zerizazu->AnimatorInyector->IsFalling ||
      IsAirAttacking())
    return false;
  _zerizazu->AnimatorInyector->UpdateAirAttackingAction();
  return !_zerizazu->AnimatorInyector->IsAirAttacking;
}

void GrabCliffLede::ContactStay(engine::Collider& other) {
  if (!_zerizazu || !Enabled() || !cliffLedeLayer.Has(other.Host().Layer())) return;
  const auto* ledge = other.Get<CliffLede>();
  if (!ledge || !ledge->isClimbable || !MayGrab()) return;
  _isGrabbedCliffLede = true;
  _grabbedCliffLede = &other;
  grabCliffLede(*ledge, _zerizazu->Status.Orientation);
}

void GrabCliffLede::ContactExit(engine::Collider& other) {
  if (cliffLedeLayer.Has(other.Host().Layer())) _isGrabbedCliffLede = false;
}

void GrabCliffLede::grabCliffLede(const CliffLede& cliffLede, EntityOrientation playerOrientation) {
  _zerizazu->IsGrabbingCliffLede = playerOrientation == cliffLede.CliffLedeGrabSideAllowed();
  _zerizazu->CliffLedeOrientation = cliffLede.CliffLedeGrabSideAllowed();
  if (cliffLede.RootTarget()) _zerizazu->RootTargetPosition = cliffLede.RootTarget()->Position();
}
