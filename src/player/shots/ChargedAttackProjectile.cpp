/*
 * Carries the wave from launch to disposal. A launch builds the hit from the player's strength at
 * that moment and starts the lerp. A contact or the end of the lerp then chooses the animator's
 * trigger, and the exit of the vanish state destroys the object.
 */
#include "player/shots/ChargedAttackProjectile.h"

#include "entities/motion/MotionLerper.h"
#include "player/Zerizazu.h"
#include "player/sword/ZerizazuAttack.h"

DESCRIBE(ChargedAttackProjectile, FIELDS(EnemyLayer, BlockLayer, HitSound))
DESCRIBE(ChargedAttackProjectileVanishBehaviour)

void ChargedAttackProjectile::OnAwake() {
  PlayerShot::OnAwake();
  MotionLerper = Host().GetBelow<::MotionLerper>(engine::Search::All);
  MotionLerper->OnLerpStop.Add(this, &ChargedAttackProjectile::OnLerpStop);
  AttackArea->OnEnter.Add(this, &ChargedAttackProjectile::AttackAreaOnEnter);
}

void ChargedAttackProjectile::Launch() {
  _hasImpact = false;
  _chargedAttackHit = GetHit();
  Need<engine::SpriteRenderer>().flipX = Owner->Status.Orientation == EntityOrientation::Left;
  MotionLerper->StartLerping(OwnerDirection());
}

Hit ChargedAttackProjectile::GetHit() const {
  return {.HitSoundId = HitSound,
          .AttackingEntity = &Owner->Host(),
          .DamageType = DamageType::Heavy,
          .DamageAmount = Owner->Stats.Strength.Final() * Owner->ZerizazuAttack->HeavyAttackMultiplier};
}

void ChargedAttackProjectile::AttackAreaOnEnter(ICollisionEmitter&, const Collider2DParam& other) {
  const int layer = other.Collider2DArg->Host().Layer();
  // A contact counts only while the lerp runs. Impact() stops it, so the next collider that enters
  // finds the wave already spent.
  if (!MotionLerper->IsLerping() || !(EnemyLayer | BlockLayer).Has(layer)) return;
  Impact();
  if (EnemyLayer.Has(layer) && Owner) Attack(_chargedAttackHit);
}

void ChargedAttackProjectile::Impact() {
  // Set before the lerp is stopped: OnLerpStop() reads it, and would otherwise add VANISH to the
  // IMPACT already triggered.
  _hasImpact = true;
  _animator->SetTrigger("IMPACT");
  MotionLerper->StopLerping();
}

void ChargedAttackProjectile::OnLerpStop() {
  if (!_hasImpact) _animator->SetTrigger("VANISH");
}

void ChargedAttackProjectileVanishBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  if (auto* projectile = animator.Get<ChargedAttackProjectile>()) projectile->Dispose();
}
