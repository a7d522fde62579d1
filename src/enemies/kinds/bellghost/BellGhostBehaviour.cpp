/*
 * Steers a floating ghost in one of two variants: one rams its target, the other keeps its
 * distance and shoots. Chase picks a point to hover at or retreat to and hands it to GlideTo,
 * while OnUpdate runs the ram timer for the one and the attack cooldown for the other. Attack only
 * starts the animation, and the clips then call Ramming or Shoot. The shooter's random offset is
 * rolled once in OnAwake and shifts the points that Chase sends it to.
 */
#include "enemies/kinds/bellghost/BellGhostBehaviour.h"

#include "core/util/GameplayUtils.h"
#include "enemies/framework/FloatingMotion.h"
#include "enemies/framework/LivingTarget.h"
#include "enemies/kinds/bellghost/BellGhost.h"
#include "engine/math/Random.h"
#include "projectiles/Projectile.h"

DESCRIBE(BellGhostBehaviour, FIELDS(bellGhostVariant, bulletAttack, FleeDistance))

void BellGhostBehaviour::OnAwake() {
  RammingGhostBehaviour::OnAwake();
  randomOffset.x = engine::Random::Range(minMaxOffsetX.x, minMaxOffsetX.y);
  randomOffset.y = engine::Random::Range(minMaxOffsetY.x, minMaxOffsetY.y);
}

void BellGhostBehaviour::OnUpdate() {
  // Without a target neither the ram timer nor the cooldown advances.
  if (!Entity->Target) return;
  if (IsAwake) WatchWhileAwake();
  if (!Shoots()) {
    if (IsChasing() && !IsDead()) RunRamTimer();
    return;
  }
  if (AttackOnCooldown()) _time += engine::Time::delta;
  if (IsAttacking()) MoveWhileAttacking();
}

void BellGhostBehaviour::Appear(float time) {
  if (Shoots()) SetColliderScale();
  Materialize(time);
}

void BellGhostBehaviour::LookAtTarget(glm::vec3 targetPos) {
  if (IsDead() || static_cast<BellGhostAnimatorInyector&>(*AnimatorInyector).IsTurning()) return;
  if (Shoots()) SetColliderScale();
  const auto facing = TurnTowards(targetPos);
  if (!facing) return;
  OnTurning();
  Entity->SetOrientation(*facing, false, false);
}

// ---- gliding

// In a wall or the floor no sword would reach her.
static glm::vec2 OutOfWall(glm::vec2 target, glm::vec2 point) {
  // Goes in two legs from a point one unit above the target: sideways to point.x, then up or down
  // to point.y from wherever the first leg ended.
  const glm::vec2 chest = target + glm::vec2(0, 1), beside = ShortOfWall(chest, {point.x, chest.y});
  return ShortOfWall(beside, {beside.x, point.y});
}

void BellGhostBehaviour::Chase(engine::Object*) {
  if (!CanChase()) return;
  FadesInToChase();
  if (Shoots()) FaceTarget();
  // The first test wins, so the shooter retreats only when it is both within MinTargetDistance and
  // nearer than FleeDistance. If neither branch holds, no new glide is ordered.
  if (DistanceToTarget() > MinTargetDistance)
    GlideTo(HoverPoint(), Speed);
  else if (Shoots() && DistanceToTarget() < FleeDistance)
    GlideTo(OutOfWall(Entity->Target->Position(), RetreatPoint() + randomOffset), Speed / 2);
  Ghost().Sounds().UpdateFloatingPanning();
}

// On the player's far side, so that the rammer swings to and fro above him.
glm::vec2 BellGhostBehaviour::HoverPoint() const {
  constexpr float kRammingHeight = 5, kShootingHeight = 2;
  const glm::vec2 target = Entity->Target->Position();
  // With the ghost at x = 0 and the target at x = 10 this is 1: the rammer heads for x = 11 and
  // the shooter for x = 18, give or take 4 for the offset. Once the ghost has passed the target
  // the sign turns, and so does the goal.
  const float beyond = SignOf(FacingTowards(Position().x, target.x));
  if (Shoots()) return OutOfWall(target, target + glm::vec2(kShootingGap * beyond, kShootingHeight) + randomOffset);
  return target + glm::vec2(beyond, kRammingHeight);
}

glm::vec2 BellGhostBehaviour::RetreatPoint() const {
  // Lies behind the ghost's back as seen from the target: facing right, it is 8 units to the
  // target's left and 1 up.
  return glm::vec2(Entity->Target->Position()) + glm::vec2(-kShootingGap * SignOf(Entity->Status.Orientation), 1);
}

void BellGhostBehaviour::MoveWhileAttacking() {
  // With the default FleeDistance of 2 it backs away inside 6 units, here without the random
  // offset.
  if (DistanceToTarget() < 3 * FleeDistance)
    GlideTo(OutOfWall(Entity->Target->Position(), RetreatPoint()), 0.75f * Speed);
}

// ---- attacking

void BellGhostBehaviour::Attack() {
  if (Entity->Target) Shoots() ? BulletVariantAttack() : RammingVariantAttack();
}

void BellGhostBehaviour::RammingVariantAttack() {
  if (PreparesRam()) AnimatorInyector->Attack();
}

void BellGhostBehaviour::Ramming() {
  constexpr float kOvershoot = 1.5f;
  if (!HasLivingTarget(*Entity)) return OnLerpStop();  // or he would wait for the end of his ram for ever
  FaceTarget();
  ShowTrail(true);
  // The aim is taken once, when the clip calls. From 4 units away he rams 6, which ends 2 units
  // past where the target stood.
  Ram(Projectile::Unit(Entity->Target->Position() - Position()), kOvershoot * DistanceToTarget());
}

void BellGhostBehaviour::BulletVariantAttack() {
  // A repeated order during an attack must not start the clip again.
  if (IsAttacking()) return;
  Ghost().Sounds().StopFloating();
  Ghost().FloatingMotion->IsFloating = true;
  FaceTarget();
  AnimatorInyector->Attack();
}

void BellGhostBehaviour::Shoot() {
  bulletAttack->target = Entity->Target;
  bulletAttack->CurrentWeaponAttack();
  OnBulletShot();
}

void BellGhostBehaviour::OnBulletShot() {
  Ghost().FloatingMotion->IsFloating = true;
  IsBackToOrigin = false;
  SetRndTimeAttack();
}
