/*
 * Four independent helpers for enemies: one ends the player's dash, one mirrors an object with the
 * enemy's facing, one lays a shadow on the ground and one freezes the animation after damage. The
 * barrier, the root point and the shadow do their work again in every frame, while the hit stun
 * waits for the owner's OnDamaged event. The traits reach their enemy through EntityOwner;
 * EnemyRootPoint looks for its own.
 */
#include "enemies/framework/EnemyTraits.h"

#include <cmath>

#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "core/util/GameplayUtils.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyBehaviour.h"
#include "engine/scene/Time.h"
#include "player/Zerizazu.h"

// ---- EnemyBarrier

DESCRIBE(EnemyBarrier, FIELDS(TargetLayer, HeightOffset, RaycastDistance, OnlyForward, activateOnlyIfPlayerSeen,
                              UseSpriteRenderer, HitSoundFx, HitVfx, HitVfxOffset, cd))

void EnemyBarrier::OnAwake() {
  // A box is preferred; the polygon is taken only where there is no box.
  _barrierCollider = Get<engine::BoxCollider>();
  if (!_barrierCollider) _barrierCollider = Get<engine::PolygonCollider>();
  behaviour = EntityOwner->Get<EnemyBehaviour>();
  // Built once, since each stop deals the same hit.
  _contactHit = {.HitSoundId = HitSoundFx,
                 .AttackingEntity = &EntityOwner->Host(),
                 .DamageElement = DamageElement::Contact,
                 .Unnavoidable = true};
}

void EnemyBarrier::OnStart() {
  PreparePoolOnce(HitVfx, 1);
  EntityOwner->OnDeath.Add(this, &EnemyBarrier::OnOwnerDeath);
}

void EnemyBarrier::CheckDeactivation() {
  if (behaviour) _barrierCollider->SetEnabled(behaviour->IsPlayerSeen());
}

// Casts outwards from the collider's edges. With edges at x 3 and 5 and a RaycastDistance of 0.1,
// the rays cover 3 to 2.9 and 5 to 5.1. Left is tried first, so it wins if both sides touch.
float EnemyBarrier::TouchedSide() const {
  const engine::Rect bounds = _barrierCollider->WorldBounds();
  for (const EntityOrientation side : {EntityOrientation::Left, EntityOrientation::Right}) {
    if (OnlyForward && side != EntityOwner->Status.Orientation) continue;
    const glm::vec2 from(side == EntityOrientation::Left ? bounds.low.x : bounds.high.x, bounds.low.y + HeightOffset);
    if (ProbeAhead(from, side, RaycastDistance, TargetLayer)) return SignOf(side);
  }
  return 0;
}

void EnemyBarrier::OnUpdate() {
  if (activateOnlyIfPlayerSeen) CheckDeactivation();
  // The collider is still switched during the pause, but no dash is stopped. With a cd of 0.5 and
  // frames of 0.25 seconds, two updates are skipped and the third tests again.
  if (_cdCounter > 0) {
    _cdCounter -= engine::Time::delta;
    return;
  }
  if (!Core::Logic->Zerizazu || !Core::Logic->Zerizazu->IsDashing()) return;
  if (UseSpriteRenderer && !Entity::IsVisibleFrom(EntityOwner->SpriteRenderer)) return;
  const float side = TouchedSide();
  if (side == 0) return;
  StopPlayerDash();
  // The side mirrors both offset and scale: on the left, an offset of 0.5 becomes -0.5. The pause
  // below starts even if there is no effect to show.
  if (engine::Object* effect = TakeFromPool(HitVfx, Position() + glm::vec3(side * HitVfxOffset.x, HitVfxOffset.y, 0)))
    effect->SetLocalScale({side, 1, 1});
  _cdCounter = cd;
}

// The dash is ended only through the hit; nothing here changes the dash itself.
void EnemyBarrier::StopPlayerDash() { Core::Logic->Zerizazu->Damage(_contactHit); }

// ---- EnemyRootPoint

DESCRIBE(EnemyRootPoint)

void EnemyRootPoint::Begin() {
  Enemy = Host().GetAbove<::Enemy>();
  LocalStartPosition = Host().LocalPosition();
  if (Enemy) return;
  engine::Error("An Enemy component is needed!");
  // SetPosition dereferences Enemy, so Tick must not run without one.
  SetEnabled(false);
}

void EnemyRootPoint::SetPosition() {
  // Computed from the authored place and not from the current one, so calling it repeatedly does
  // not flip the object back and forth. An x of 2 becomes -2 when the enemy faces left.
  const glm::vec3 place(LocalStartPosition.x * SignOf(Enemy->Status.Orientation), LocalStartPosition.y, 0);
  if (place != Host().LocalPosition()) Host().SetLocalPosition(place);
}

// ---- CustomShadowTrait

DESCRIBE(CustomShadowTrait, FIELDS(showShadow, groundLayerMask, castPoint, shadowOffset, raycastDistance))

void CustomShadowTrait::OnLateUpdate() {
  if (!showShadow || !_spriteRenderer) return;
  const engine::Hit ground = ProbeGround(glm::vec2(Position()) + castPoint, raycastDistance, groundLayerMask);
  // Over a drop deeper than raycastDistance the shadow is hidden, and it returns when ground is
  // found again.
  _spriteRenderer->SetEnabled(bool(ground));
  if (!ground) return;
  _spriteRenderer->SetPosition({ground.point + shadowOffset, 0});
  // Turns the sprite's up direction onto the ground's normal: (0, 1) gives no turn, and (-0.7,
  // 0.7) gives 45 degrees anticlockwise.
  _spriteRenderer->Host().SetRotation(
      glm::angleAxis(std::atan2(-ground.normal.x, ground.normal.y), glm::vec3(0, 0, 1)));
}

// ---- EnemyHitStun

DESCRIBE(EnemyHitStun, FIELDS(hitStunAmount) CALLS(SetAnimatorSpeed))

void EnemyHitStun::OnTraitEnable() {
  // Removing first keeps a single subscription when the trait is enabled again.
  EntityOwner->OnDamaged.Remove(this, &EnemyHitStun::OnDamage);
  EntityOwner->OnDamaged.Add(this, &EnemyHitStun::OnDamage);
}

void EnemyHitStun::OnDamage() {
  // The earlier freeze must stop, or it would set the speed back to 1 in the middle of the new
  // one. With 0.25 seconds, a second hit after 0.1 holds the animation until 0.35.
  hitStunCoroutine.Stop();
  Start(ActivateHitStun(hitStunAmount), hitStunCoroutine);
}

void EnemyHitStun::SetAnimatorSpeed(float spd) {
  if (EntityOwner->Animator) EntityOwner->Animator->speed = spd;
}

engine::Sequence EnemyHitStun::ActivateHitStun(float seconds) {
  onHitStun = true;
  SetAnimatorSpeed(0);
  co_await engine::Seconds(seconds);
  onHitStun = false;
  SetAnimatorSpeed(1);
}
