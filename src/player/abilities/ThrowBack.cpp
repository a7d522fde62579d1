#include "player/abilities/ThrowBack.h"

#include "camera/CameraShakeManager.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "core/util/GameplayUtils.h"
#include "effects/BlobShadow.h"
#include "engine/scene/Time.h"
#include "entities/motion/PhysicsSwitcher.h"
#include "entities/motion/PlatformCharacterController.h"
#include "input/InputManager.h"
#include "player/AnimatorInyector.h"
#include "player/CheckTrap.h"
#include "player/PlatformCharacterInput.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"
#include "player/states/PlayerStateBehaviour.h"
#include "player/sword/Parry.h"

DESCRIBE(ThrowBack, FIELDS(Distance, FloorCollisionLayers))

void ThrowBack::OnStart() {
  Ability::OnStart();
  _zerizazu = dynamic_cast<Zerizazu*>(EntityOwner.Get());
  _rigidbody = _zerizazu->RigidBody;
  _controller = _zerizazu->PlatformCharacterController;
  _zerizazu->DamageArea->OnDamaged.Add(this, &ThrowBack::OnDamaged);
  Core::Events->OnEventLaunched.Add(this, &ThrowBack::PlayerFallsTrap);
}

// ---- off the ground

void ThrowBack::OnDamaged(Zerizazu&, const Hit& hit) {
  if (hit.DamageType != DamageType::Heavy) return;
  _zerizazu->Animator->Set("THROW", true);
  if (!_landing) return;
  _hit = hit;
  if (!_zerizazu->Status.Dead) return Cast();
  ToggleAbilities(false);
  CastThrowback();
}

void ThrowBack::OnCastStart() {
  Ability::OnCastStart();
  if (_zerizazu->Parry) _zerizazu->Parry->StopCast();  // first, since it clears the blocker
  CastThrowback();
}

void ThrowBack::CastThrowback() {
  constexpr float TimeThreshold = 0.01f, kUpwards = 10;
  _landing = false;
  _currentTimeThreshold = TimeThreshold;
  Core::Input->SetBlocker(PlatformCharacterInput::PlayerInputBlocker, true);
  _zerizazu->Physics->EnablePhysics(true);  // off while he hangs from a ledge; without it he would never be grounded
  _zerizazu->Animator->Play("Falling Over");
  SetRigidbodyType(engine::BodyType::Dynamic);
  _rigidbody->SetVelocity({GetGoal(_hit) - _zerizazu->Position().x, kUpwards});
  _zerizazu->LeaveMoves();
  if (_zerizazu->Shadow) _zerizazu->Shadow->Host().SetActive(false);
  IsThrown = true;
}

// The x towards which he flies: away from the attacker, or the way that the attacker faces. From a ledge it is always
// away from the wall.
float ThrowBack::GetGoal(const Hit& hit) const {
  constexpr float kOffTheLedge = 0.5f;
  const float x = _zerizazu->Position().x;
  const engine::Object* attacker = hit.AttackingEntity;
  const auto* entity = attacker ? attacker->Get<Entity>() : nullptr;
  EntityOrientation way = Opposite(_zerizazu->Status.Orientation);
  if (hit.ThrowbackDirByOwnerPosition && attacker)
    way = attacker->Position().x >= x ? EntityOrientation::Left : EntityOrientation::Right;
  else if (entity)
    way = entity->Status.Orientation;
  const float offset = SignOf(way) * Distance * hit.Force, towardsWall = SignOf(_zerizazu->OrientationBeforeHit);
  if (_zerizazu->IsGrabbingCliffLede() && offset * towardsWall >= 0) return x - towardsWall * kOffTheLedge;
  return x + offset;
}

void ThrowBack::SetRigidbodyType(engine::BodyType type) {
  constexpr float kGravity = 3;
  if (type == engine::BodyType::Dynamic) _rigidbody->gravityScale = kGravity;
  if (_rigidbody->Type() != type) _rigidbody->SetType(type);
}

// ---- and down again

void ThrowBack::OnUpdate() {
  _currentTimeThreshold -= engine::Time::delta;
  // The move that the hit interrupted releases the same blocker when its state ends.
  if (!_landing) Core::Input->SetBlocker(PlatformCharacterInput::PlayerInputBlocker, true);
  const bool flies = IsThrown && _rigidbody->Type() == engine::BodyType::Dynamic;  // wind makes it dynamic too
  if (flies) _controller->PlatformCharacterPhysics().SetVelocity({});  // it only keeps the player out of walls
  if (flies) KeepRoomToLie();
  if (flies && HasCameDown()) StopCastThrow();
  if (_landing || _currentTimeThreshold > 0 || !_zerizazu->Status.IsGrounded ||
      _rigidbody->Type() == engine::BodyType::Dynamic)
    return;
  _landing = true;
  Core::Input->SetBlocker(PlatformCharacterInput::PlayerInputBlocker, false);
  if (!_zerizazu->Status.Dead) _zerizazu->Animator->Set("THROW", false);  // a hit as he came down has set it again
  _zerizazu->Animator->Play("Grounding Over");
}

// He lands on his back. If a wall behind him is so near that his head would lie inside it, he is moved away from it,
// unless he already flies away.
void ThrowBack::KeepRoomToLie() {
  constexpr float kLength = 1.3f, kSwerve = 6;  // from the hips to the candles; units a second for each one that lacks
  const glm::vec2 velocity = _rigidbody->Velocity(),
                  centre = _zerizazu->DamageArea->DamageAreaCollider()->WorldBounds().Centre();
  const EntityOrientation behind = Opposite(_zerizazu->Status.Orientation);
  const engine::Hit wall = ProbeAhead(centre, behind, kLength, FloorCollisionLayers);
  if (!wall) return;
  const float away = -SignOf(behind), swerve = (kLength - wall.distance) * kSwerve;
  _rigidbody->SetVelocity({away * std::max(velocity.x * away, swerve), velocity.y});
}

bool ThrowBack::HasCameDown() const {
  constexpr float kRounding = 0.001f;  // units, in a level far above or below 0
  engine::Animator& animator = *_zerizazu->Animator;
  const bool tumbles = animator.IsName("Falling Over") || animator.IsName("ThrowbackDesc") ||
                       _zerizazu->AnimatorInyector->IsDemakeMode();  // there a hit plays "Idle" instead
  return tumbles && _controller->FindGroundDist() <= kRounding && _rigidbody->Velocity().y <= 0;
}

void ThrowBack::ContactEnter(engine::Collider& other) {
  static const engine::LayerMask oneWayDown = engine::LayerMask::Named("OneWayDown");
  if (_landing) return;
  const int layer = other.Host().Layer();
  if (FloorCollisionLayers.Has(layer) || (oneWayDown.Has(layer) && IsOwnerFalling() && IsOnCollider(other)))
    StopCastThrow();
}

bool ThrowBack::IsOnCollider(const engine::Collider& obstacle) const {
  constexpr float kSlack = 0.1f;
  return _zerizazu->DamageArea->DamageAreaCollider()->WorldBounds().low.y >= obstacle.WorldBounds().high.y - kSlack;
}

void ThrowBack::StopCastThrow() {
  if (Casting()) return StopCast();
  ToggleAbilities(true);
  StopCastThrowback();
}

void ThrowBack::OnCastEnd(float castingTime) {
  Ability::OnCastEnd(castingTime);
  StopCastThrowback();
}

void ThrowBack::StopCastThrowback() {
  if (_currentTimeThreshold > 0 || !IsThrown) return;
  _controller->SetInstantVelocity({});
  _rigidbody->SetVelocity({});
  SetRigidbodyType(engine::BodyType::Kinematic);
  if (!_zerizazu->Status.Dead) _zerizazu->Animator->Set("THROW", false);
  if (_zerizazu->Shadow) _zerizazu->Shadow->Host().SetActive(true);
  if (_zerizazu->SpriteRenderer->Visible()) Core::Logic->CameraShakeManager->Shake("HardFall");
  IsThrown = false;
}

void ThrowBack::PlayerFallsTrap(const std::string& id, const std::string& parameter) {
  if (id == CheckTrap::ZerizazuKilled || parameter == CheckTrap::AbyssTrap || parameter == CheckTrap::SpikesTrap)
    StopCastThrowback();
}

// ---- its states

class FallingOverBehaviour : public PlayerStateBehaviour {
  DESCRIBED(FallingOverBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
};
DESCRIBE(FallingOverBehaviour)

// The state before may have released the blocker, and some abilities read the buttons before ThrowBack sets it again.
void FallingOverBehaviour::Enter() { Core::Input->SetBlocker(PlatformCharacterInput::PlayerInputBlocker, true); }

void FallingOverBehaviour::Update(float) {
  if (_zerizazu->RigidBody->Type() == engine::BodyType::Dynamic && _zerizazu->ThrowBack->IsOwnerFalling())
    _animator->Play("ThrowbackTrans");
}

// The player gets up after a throw, and recovers. If he is dead, the animator stops instead.
class GroundingOverBehaviour : public PlayerStateBehaviour {
  DESCRIBED(GroundingOverBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;

 private:
  bool _animationSoundEffect = false;  // the sound has been played
};
DESCRIBE(GroundingOverBehaviour)

void GroundingOverBehaviour::Enter() { _animationSoundEffect = false; }

void GroundingOverBehaviour::Update(float time) {
  constexpr float kNearlyOver = 0.9f;
  if (!std::exchange(_animationSoundEffect, true)) Sound("PlayOverthrow");
  if (!_zerizazu->Status.Dead || time < kNearlyOver) return;
  _animator->SetEnabled(false);
  _zerizazu->DamageArea->DamageAreaCollider()->SetEnabled(false);
}

void GroundingOverBehaviour::Exit() {
  if (!_zerizazu->Status.Dead) _zerizazu->DamageArea->Recover();
  Core::Input->SetBlocker(PlatformCharacterInput::PlayerInputBlocker, false);
  _zerizazu->PlatformCharacterInput->ResetInputs();
  _zerizazu->AnimatorInyector->ResetStuntByFall();
}
