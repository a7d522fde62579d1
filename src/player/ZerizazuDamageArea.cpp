/*
 * Decides what a blow does to the player and runs the states of his wounds and deaths. A hit
 * passes TakeDamage, which tests it, remembers it in LastHit, starts effects and animation and
 * only then takes life through RaiseDamageEvent. The hurt state reads LastHit to push him away,
 * and BePushed watches that push frame by frame. Evade and Protect keep lists of reasons behind
 * two status flags that CanTakeHit reads. Meanwhile OnUpdate fits the box to his pose, from the
 * shape stored in OnAwake.
 */
#include "player/ZerizazuDamageArea.h"

#include <regex>
#include <stdexcept>

#include "analytics/MetricManager.h"
#include "core/LogicManager.h"
#include "core/util/GameplayUtils.h"
#include "engine/picture/CameraRig.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Time.h"
#include "entities/EntityRumble.h"
#include "entities/motion/MotionLerper.h"
#include "entities/motion/PlatformCharacterController.h"
#include "player/AnimatorInyector.h"
#include "player/FloorDistanceChecker.h"
#include "player/PlatformCharacterInput.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuMoveAnimations.h"
#include "player/abilities/Dash.h"
#include "player/abilities/GrabLadder.h"
#include "player/states/PlayerStateBehaviour.h"
#include "player/sword/LungeAttack.h"
#include "player/sword/ZerizazuAttackAnimations.h"
#include "progression/DemakeManager.h"
#include "progression/PenitenceManager.h"
#include "screen/ScreenFreezeManager.h"
#include "ui/hud/PlayerHealth.h"

DESCRIBE(ZerizazuDamageArea,
         FIELDS(damageAreaIncrementalXSizeFactor, damageAreaIncrementalXOffsetFactor, InvulnerabilityLapse))

ZerizazuDamageArea::PlayerDamagedEvent ZerizazuDamageArea::OnDamagedGlobal;
ZerizazuDamageArea::PlayerHitEvent ZerizazuDamageArea::OnHitGlobal;

void ZerizazuDamageArea::OnAwake() {
  _zerizazu = dynamic_cast<Zerizazu*>(OwnerEntity.Get());
  _damageAreaCollider = Get<engine::BoxCollider>();
  // The low and upper boxes are derived from these two, so they must be read before the first
  // resize changes the collider.
  _damageAreaOriginalOffset = _damageAreaCollider->Offset();
  _damageAreaOriginalSize = _damageAreaCollider->Size();
}

void ZerizazuDamageArea::OnStart() {
  const SmartPlatformCollider& skin = *_zerizazu->PlatformCharacterController->SmartPlatformCollider();
  DefaultSkinColliderCenter = skin.Center();
  DefaultSkinColliderSize = skin.Size();
  _pushCurve = _zerizazu->MotionLerper->speedCurve;
}

void ZerizazuDamageArea::OnUpdate() {
  DeltaRecoverTime += engine::Time::delta;
  ResizeDamageArea();
  if (_zerizazu->Status.Dead && !_zerizazu->Animator->Flag("THROW")) _damageAreaCollider->SetEnabled(false);
  BePushed();
}

// After MotionLerper, which has led him off a slope.
void ZerizazuDamageArea::BePushed() {
  constexpr float kStep = 0.3f;
  if (!_zerizazu->MotionLerper->IsLerping()) return;
  const FloorDistanceChecker& floor = *_zerizazu->FloorChecker;
  // Without this the push would carry him over a ledge or on against a wall. It ends whatever
  // motion this lerper runs, not only a hurt push.
  if (!floor.IsGrounded || floor.IsSideBlocked) return _zerizazu->MotionLerper->StopLerping();
  if (_zerizazu->Status.IsGrounded) _zerizazu->PlatformCharacterController->PutOnGround(kStep);
}

void ZerizazuDamageArea::BumpEnter(engine::Collider& other) {
  static const engine::LayerMask enemies = engine::LayerMask::Named("Enemy");
  if (!enemies.Has(other.Host().Layer())) return;
  const glm::vec2 centre = Center();
  // Only writes a note and does no damage. A normal with y above 0.5 means that the segment met a
  // surface facing upwards, so the enemy is below him.
  if (engine::Physics::Segment(centre, other.WorldBounds().Centre(), enemies).normal.y > 0.5f)
    engine::Note("collision was from below");
}

// ---- its shape

void ZerizazuDamageArea::ResizeDamageArea() {
  constexpr float kHighFall = 1.5f;
  const bool low = _zerizazu->IsCrouched() || _zerizazu->IsDashing() || _zerizazu->Dash->CrouchAfterDash() ||
                   (_zerizazu->LungeAttack && _zerizazu->LungeAttack->Casting());
  // Asked before the low poses, so the upper box wins if both hold. Once he is nearer than 1.5 to
  // the ground, the other boxes apply again.
  if (_zerizazu->AnimatorInyector->IsJumpingForward() && IsFallingForwardResized &&
      _zerizazu->PlatformCharacterController->GroundDist() >= kHighFall)
    return SetTopSmallDamageArea();
  if (low) return SetBottomSmallDamageArea();
  SetDefaultDamageArea();
}

void ZerizazuDamageArea::SetShape(glm::vec2 offset, glm::vec2 size) {
  if (_damageAreaCollider->Size() == size && _damageAreaCollider->Offset() == offset) return;
  _damageAreaCollider->SetOffset(offset);
  _damageAreaCollider->SetSize(size);
}

void ZerizazuDamageArea::SetDefaultDamageArea() { SetShape(_damageAreaOriginalOffset, _damageAreaOriginalSize); }

void ZerizazuDamageArea::SetTopSmallDamageArea() {
  // Centred at 1.1 and 0.6 high, it covers heights from 0.8 to 1.4 and keeps the full width.
  SetShape({_damageAreaOriginalOffset.x, 1.1f}, {_damageAreaOriginalSize.x, 0.6f});
}

void ZerizazuDamageArea::SetBottomSmallDamageArea() {
  // Half as high and wider by the factor: 1 x 2 with 0.2 becomes 1.2 x 1. The offset of half the
  // new height, here 0.5, keeps the lower edge at height 0.
  const glm::vec2 size = _damageAreaOriginalSize * glm::vec2(1 + damageAreaIncrementalXSizeFactor, 0.5f);
  SetShape({_damageAreaOriginalOffset.x * (1 + damageAreaIncrementalXOffsetFactor), size.y / 2}, size);
}

void ZerizazuDamageArea::EnableEnemyAttack(bool enable) {
  static const engine::LayerMask gate = engine::LayerMask::Named("Gate");
  enemyAttackAreaLayer.bits = enable ? enemyAttackAreaLayer.bits | gate.bits : enemyAttackAreaLayer.bits & ~gate.bits;
}

// ---- protections

static bool Holds(std::vector<engine::NameId>& reasons, engine::NameId reason, bool on) {
  // Erased first, so a reason is listed at most once and one call with false ends it, however
  // often it was set. With HURT and RECOVERS listed, ending HURT leaves the result true.
  std::erase(reasons, reason);
  if (on) reasons.push_back(reason);
  return !reasons.empty();
}

// Writes the flag anew from the list, so a value set to it elsewhere lasts only until the next
// call.
void ZerizazuDamageArea::Evade(engine::NameId reason, bool on) {
  _zerizazu->Status.Unattacable = Holds(_evades, reason, on);
}

void ZerizazuDamageArea::Protect(engine::NameId reason, bool on) {
  _zerizazu->Status.Invulnerable = Holds(_protections, reason, on);
}

// Runs on Core and not on this component, so the player may be gone after the wait and is tested
// again.
static engine::Sequence EvadeFor(engine::Ref<ZerizazuDamageArea> player, float seconds) {
  player->Evade("RECOVERS", true);
  co_await engine::Seconds(seconds);
  if (player) player->Evade("RECOVERS", false);
}

void ZerizazuDamageArea::Recover() { Core::Instance()->Start(EvadeFor(this, InvulnerabilityLapse)); }

void ZerizazuDamageArea::SetHurt(bool hurt) { _zerizazu->Status.IsHurt = hurt; }

// ---- blows

bool ZerizazuDamageArea::CanTakeHit(const Hit& hit) const {
  const EntityStatus& status = _zerizazu->Status;
  if (PrayerProtectionEnabled || status.Invulnerable) return false;
  // While he evades, only an Unnavoidable hit passes, and IsHurt isn't asked; so such a hit can
  // strike him even during the hurt state.
  return status.Unattacable ? hit.Unnavoidable : !status.IsHurt;
}

void ZerizazuDamageArea::TakeDamage(Hit hit, bool force) {
  // The hit is a copy, so the caller keeps his amount while everything below sees the new one. A
  // hit of 0 stays 0.
  if (Core::PenitenceManager->UseStocksOfHealth && hit.DamageAmount > 0)
    hit.DamageAmount = PlayerHealthPE02::StocksDamage();
  DamageArea::TakeDamage(hit, force);
  OnHitGlobal(*_zerizazu, hit);
  // The force flag skips CanTakeHit but not the recover time. A refused hit leaves the timer and
  // LastHit alone.
  if ((!force && !CanTakeHit(hit)) || DeltaRecoverTime < RecoverTime) return;
  DeltaRecoverTime = 0;
  // Must be set before the animation starts, since GroundHurtBehaviour::Enter takes the attacker
  // from it.
  LastHit = hit;
  FeelHit(hit);
  switch (hit.DamageType) {
    case DamageType::Normal: {
      const AnimatorInyector& animator = *_zerizazu->AnimatorInyector;
      // In the air he is neither turned nor given the usual hurt animation. Life is taken only
      // after the switch, so Status.Dead doesn't yet reflect the loss from this blow.
      if (animator.IsAirAttacking() || animator.IsJumpingForward()) {
        if (_zerizazu->ZerizazuMoveAnimations) _zerizazu->ZerizazuMoveAnimations->GetPushBackSparks();
        if (_zerizazu->Status.Dead) _zerizazu->Animator->Play("Hurt In The Air");
      } else if (!_zerizazu->Status.Dead) {
        SetDamageAnimation(hit);
      }
      break;
    }
    case DamageType::Heavy:
    case DamageType::Simple:
      SetDamageAnimation(hit);
      break;
    case DamageType::Critical:
      break;
    default:
      throw std::out_of_range("The player knows no such damage: " + std::string(engine::NameOf(hit.DamageType)));
  }
  RaiseDamageEvent(hit);
}

// Shakes the camera and the pad, and stops the game for a moment.
void ZerizazuDamageArea::FeelHit(const Hit& hit) const {
  constexpr float kHalt = 0.1f;
  if (auto* camera = engine::Scene::FindAny<engine::CameraRig>(); camera && camera->shakes.contains("SimpleHit"))
    camera->Shake("SimpleHit");
  if (_zerizazu->ZerizazuAttackAnimations) _zerizazu->ZerizazuAttackAnimations->LevelSleepTime(kHalt);
  EntityRumble* rumble = _zerizazu->Rumble;
  if (!rumble) return;
  if (hit.DamageType == DamageType::Heavy) rumble->UsePreset("HeavyDamage");
  if (hit.DamageType == DamageType::Normal || hit.DamageType == DamageType::Simple) rumble->UsePreset("NormalDamage");
}

void ZerizazuDamageArea::SetDamageAnimation(const Hit& hit) {
  // A held charge is broken only by a heavy blow; others still cost life but neither turn him nor
  // play the animation.
  if (_zerizazu->AnimatorInyector->IsHoldingChargeAttack() && hit.DamageType != DamageType::Heavy) return;
  if (hit.DamageType != DamageType::Simple && hit.AttackingEntity)
    _zerizazu->SetOrientationbyHit(hit.AttackingEntity->Position());
  _zerizazu->AnimatorInyector->PlayerGetDamage(hit.DamageType);
}

void ZerizazuDamageArea::RaiseDamageEvent(const Hit& hit) {
  float damage = Core::PenitenceManager->UseStocksOfHealth ? hit.DamageAmount : _zerizazu->GetReducedDamage(hit);
  // There a deadly blow leaves him 1 life and drops him through the floor.
  if (Core::Logic->IsHuskPontiffScene() && _zerizazu->CurrentLife() - damage <= 0) {
    damage = _zerizazu->CurrentLife() - 1;
    ScreenFreezeManager::SlowTime(0.05f, 0.5f);
    _zerizazu->PlatformCharacterController->SmartPlatformCollider()->EnableCollision2D = false;
  }
  // Must come before Damage: it foretells the death from the life he still has.
  CheckZerizazuKilledEvent(damage, hit.AttackingEntity);
  // Rounded up, so 12.2 costs 13 and a fraction isn't lost.
  _zerizazu->Entity::Damage(std::ceil(damage), hit.HitSoundId.Text());
  Core::Logic->PlayerCurrentLife = _zerizazu->CurrentLife();
  OnDamaged(*_zerizazu, hit);
  OnDamagedGlobal(*_zerizazu, hit);
}

// Copies count as their template: "Nun (2)(Clone)" is a Nun.
void ZerizazuDamageArea::CheckZerizazuKilledEvent(float damage, const engine::Object* attacker) const {
  if (!attacker || _zerizazu->Status.Dead) return;
  static const std::regex copyOfTemplate(R"( \([1-9]\)|\(Clone\))");
  // Only names ending in a bracket go through the regex. It takes single digits from 1 to 9, so
  // "Nun (12)" stays as it is.
  const std::string killer =
      attacker->name.ends_with(')') ? std::regex_replace(attacker->name, copyOfTemplate, "") : attacker->name;
  if (_zerizazu->CurrentLife() - damage <= 0) Core::Metrics->CustomEvent("PLAYER_DEATH", killer);
  Core::Metrics->HeatmapEvent("HM_PLAYER_DEATH", killer, _zerizazu->Position().x, _zerizazu->Position().y);
}

// ---- being pushed

void ZerizazuDamageArea::HitDisplacement(const glm::vec3& enemyPos) {
  if (_zerizazu->Status.IsGrounded && !LastHit.forceGuardslide && !_zerizazu->Status.Dead &&
      !_zerizazu->HasFlag("SIDE_BLOCKED"))
    HitDisplacementForce(enemyPos);
}

void ZerizazuDamageArea::HitDisplacementForce(const glm::vec3& enemyPos) {
  MotionLerper& push = *_zerizazu->MotionLerper;
  // A running push isn't restarted by a further hit, and on a slope above 1 he isn't pushed at
  // all.
  if (push.IsLerping() || _zerizazu->SlopeAngle > 1) return;
  const bool arcade = DemakeManager::IsRunning();
  // The arcade push is shorter but faster: 1 in 0.15 s, about 6.7 a second on average, against
  // 2.75 in 0.85 s, about 3.2.
  push.distanceToMove = arcade ? 1 : 2.75f;
  push.TimeTakenDuringLerp = arcade ? 0.15f : 0.85f;
  push.speedCurve = _pushCurve;
  // Away from the enemy; at the same x he goes to the right.
  push.StartLerping(Host().Right() * (enemyPos.x > Position().x ? -1.f : 1.f));
}

// ---- the states of wounds and deaths

// The state "Hurt". The player is pushed back and can't be attacked; if it runs to its end, he recovers.
class GroundHurtBehaviour : public PlayerStateBehaviour {
  DESCRIBED(GroundHurtBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;

 private:
  static constexpr float kNearlyOver = 0.9f;
  bool _animCompleted = false;
};
DESCRIBE(GroundHurtBehaviour)

void GroundHurtBehaviour::Enter() {
  if (const engine::Object* attacker = _zerizazu->DamageArea->LastHit.AttackingEntity)
    _zerizazu->DamageArea->HitDisplacement(attacker->Position());
  _zerizazu->DamageArea->Evade("HURT", true);
  _animCompleted = false;
}

void GroundHurtBehaviour::Update(float time) {
  if (_zerizazu->CurrentLife() <= 0) _animator->Play("Grounding Over");
  if (time >= kNearlyOver) _animCompleted = true;
}

void GroundHurtBehaviour::Exit() {
  if (_zerizazu->MotionLerper->IsLerping() && !DemakeManager::IsRunning()) _zerizazu->MotionLerper->StopLerping();
  // Recovering has its own reason, so ending HURT below doesn't end it. A state cut short before
  // 0.9 gives no such respite.
  if (_animCompleted) _zerizazu->DamageArea->Recover();
  _zerizazu->DamageArea->Evade("HURT", false);
  // Not if a death or a throw ends it.
  if (_zerizazu->PlatformCharacterInput->isJoystickDown && _animator->IsName("Idle"))
    _animator->Play("Crouch Down", kNearlyOver);
}

// Marks a death that happens in the air. Enter writes the flag either way, which clears an old
// one; Update only raises it, since life may run out after the animation has begun.
class AirHurtBehaviour : public PlayerStateBehaviour {
  DESCRIBED(AirHurtBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
};
DESCRIBE(AirHurtBehaviour)

void AirHurtBehaviour::Enter() { _zerizazu->IsDeadInAir = _zerizazu->Status.Dead; }

void AirHurtBehaviour::Update(float) {
  if (_zerizazu->Status.Dead) _zerizazu->IsDeadInAir = true;
}

class PlayerDeathAnimationBehaviour : public PlayerStateBehaviour {
  DESCRIBED(PlayerDeathAnimationBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
};
DESCRIBE(PlayerDeathAnimationBehaviour)

void PlayerDeathAnimationBehaviour::Enter() {
  _zerizazu->LeaveMoves();
  // The flag is used up here, so it leads to the fall only once. This way skips the sound below.
  if (std::exchange(_zerizazu->IsSmashed, false)) return _animator->Play("Death Fall");
  if (!_zerizazu->IsImpaled) Sound("PlayDeath");
}

void PlayerDeathAnimationBehaviour::Update(float time) {
  constexpr float kLiesStill = 0.95f;
  _zerizazu->GrabLadder->EnableClimbLadderAbility(false);
  // Stops the animator near the end of the clip, so the body keeps its last pose. If he isn't
  // Dead, it runs on.
  if (time >= kLiesStill && _zerizazu->Status.Dead) _animator->SetEnabled(false);
}

class PlayerDeathFallBehaviour : public PlayerStateBehaviour {
  DESCRIBED(PlayerDeathFallBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
};
DESCRIBE(PlayerDeathFallBehaviour)

void PlayerDeathFallBehaviour::Enter() {
  _zerizazu->LeaveMoves();
  if (_zerizazu->CurrentLife() > 0) _zerizazu->Kill();
}
