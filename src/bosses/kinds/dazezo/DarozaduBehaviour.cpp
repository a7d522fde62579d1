/*
 * Runs a flying boss whose attacks are coroutines registered in OnAwake. Each attack copies its
 * timings from the config, plays out, and ends in Hover, which sets her rest and picks a spot
 * beside the player. While the stage is Waiting, OnUpdate steers her towards that spot through
 * FollowPlayer. Two of the attacks first fly her along a curve with FlapToPoint, so the spline
 * follower and the free flight take turns in moving her. OnInterrupted stops the two movements
 * that an attack may have under way.
 */
#include "bosses/kinds/dazezo/DarozaduBehaviour.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "core/LogicManager.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/BossInstantProjectileAttack.h"
#include "enemies/attacks/MovingAttacks.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "engine/math/Random.h"
#include "engine/scene/Time.h"
#include "entities/motion/SplineFollower.h"
#include "player/Zerizazu.h"
#include "projectiles/Projectile.h"

DESCRIBE(DarozaduAttackConfig, FIELDS(attack, anticipationWait, recoveryWait, repetitions, waitBetweenRepetitions))
DESCRIBE(DarozaduScriptableFightConfig, FIELDS(attackList))
DESCRIBE(DarozaduBehaviour,
         FIELDS(config, dashAttack, summonAttack, instantProjectileAttack, dashOffset, splineFollower, bezierL, bezierR,
                followPlayerMinOffset, followPlayerMaxOffset, followPlayerAcceleration, followPlayerMaxSpeed,
                followBrakeRadius, followBrakeSeconds))

DarozaduAttackConfig DarozaduScriptableFightConfig::GetAttack(Darozadu_ATTACKS attack) const {
  // If an attack is listed twice, the first entry wins. With the default for a missing one,
  // MultiLightning still strikes 0 + 2 = 2 times, with zero waits.
  const auto found = std::ranges::find(attackList, attack, &DarozaduAttackConfig::attack);
  return found == attackList.end() ? DarozaduAttackConfig() : *found;
}

void DarozaduBehaviour::OnAwake() {
  Darozadu = Get<::Darozadu>();
  _driver = Host().GetBelow<DarozaduAnimatorInyector>();
  leadsFight = false;
  lastAttack = int(Darozadu_ATTACKS::SPEAR_DASH);  // she never opens with it
  AddAttack(Darozadu_ATTACKS::SPEAR_DASH, &DarozaduBehaviour::SpearDash);
  AddAttack(Darozadu_ATTACKS::LIGHTNING_STRIKE, &DarozaduBehaviour::MultiLightning);
  AddAttack(Darozadu_ATTACKS::SINGLE_SPEAR, &DarozaduBehaviour::SingleSpear);
}

void DarozaduBehaviour::OnStart() {
  for (const engine::Ref<engine::Spline>& curve : {bezierL, bezierR})
    curve->Host().SetParent(Host().Parent());  // so that they stay
  // She starts with her damage area off; Intro switches it on one second after she appears.
  Darozadu->DamageArea->EnableCollider(false);
}

void DarozaduBehaviour::OnUpdate() {
  // The comparison relies on the order of the Stage values. The target is tested first because
  // FollowPlayer uses it unchecked.
  if (CurrentStage() >= Stage::Dying || !HasTarget()) return;
  FaceTarget();
  if (CurrentStage() == Stage::Waiting && !IsSpelling) FollowPlayer();
}

void DarozaduBehaviour::LookAtTarget(glm::vec3 targetPos) {
  if (!dashAttack->IsMoving()) TurnAtOnce(targetPos);
}

engine::Sequence DarozaduBehaviour::Intro() {
  co_await engine::NextFrame();
  _driver->Appear();
  co_await engine::Seconds(1);
  Darozadu->DamageArea->EnableCollider(true);
  co_await engine::Seconds(1);
  _driver->Spell();
  co_await engine::Seconds(1);
  LaunchLightningSpear(Darozadu->DarozaduPoints->GetCenterPos());
  co_await engine::Seconds(2);
  // The first flight needs this call: until it runs, followPlayerOffset is zero and she would head
  // for the player's own position.
  Hover(0.1f);
}

void DarozaduBehaviour::OnInterrupted() {
  // If an attack is cut off inside FlapToPoint or SpearDash, nothing in them stops the curve or
  // the dash, so both are ended here.
  splineFollower->followActivated = false;
  if (dashAttack->IsMoving()) dashAttack->StopDash(&Host());
}

engine::Sequence DarozaduBehaviour::Dying() {
  Darozadu->DamageArea->EnableCollider(false);
  _driver->Death();
  co_return;
}

// ---- flying

void DarozaduBehaviour::Hover(float seconds) {
  extraRecoverySeconds = seconds;
  followPlayerVelocity = {0, 0};
  const float side = engine::Random::Unit() > 0.5f ? 1 : -1;
  // The distance is made positive, so that the side alone decides the sign: a draw of 3 gives 3 or
  // -3. The height keeps the sign it was drawn with.
  followPlayerOffset.x = side * std::abs(engine::Random::Range(followPlayerMinOffset.x, followPlayerMaxOffset.x));
  followPlayerOffset.y = engine::Random::Range(followPlayerMinOffset.y, followPlayerMaxOffset.y);
}

void DarozaduBehaviour::FollowPlayer() {
  const float seconds = engine::Time::delta;
  const glm::vec2 way = glm::vec2(GetTarget()->Position() - Position()) + followPlayerOffset;
  // Outside the brake radius she gains speed towards the spot, with the default values from 0 to
  // 10 in two seconds. Inside it she loses a share of her speed each frame: at 0.02 s and
  // followBrakeSeconds of 1, that is 2 percent.
  followPlayerVelocity += glm::length(way) < followBrakeRadius
                              ? -followPlayerVelocity * seconds / followBrakeSeconds
                              : Projectile::Unit(way) * followPlayerAcceleration * seconds;
  if (glm::length(followPlayerVelocity) > followPlayerMaxSpeed)
    followPlayerVelocity = Projectile::Unit(followPlayerVelocity) * followPlayerMaxSpeed;
  SetPosition(Position() + glm::vec3(followPlayerVelocity * seconds, 0));
}

engine::Sequence DarozaduBehaviour::FlapToPoint(glm::vec2 point, bool rightCurve) {
  engine::Spline& curve = rightCurve ? *bezierR : *bezierL;
  // Control points are in the curve's own space, hence ToLocal. Just the two ends are moved to fit
  // this flight; the points between them keep their places.
  curve.SetControlPoint(0, curve.Host().ToLocal(Position()));
  curve.SetControlPoint(int(curve.points.size()) - 1, curve.Host().ToLocal(glm::vec3(point, 0)));
  splineFollower->spline = &curve;
  splineFollower->StartFollowing(false);
  _driver->Flap(true);
  while (splineFollower->followActivated) co_await engine::NextFrame();
  _driver->Flap(false);
}

// ---- attacks

engine::Sequence DarozaduBehaviour::SpearDash() {
  constexpr float kLength = 12;
  const DarozaduAttackConfig times = config->GetAttack(Darozadu_ATTACKS::SPEAR_DASH);
  const bool fromRight = Entity->Status.Orientation == EntityOrientation::Left;
  // The offset is mirrored when she comes from the left: (6, 1) puts her 6 units right of the
  // player, or 6 units left, and 1 above either way.
  const glm::vec2 start = glm::vec2(GetTarget()->Position()) + dashOffset * glm::vec2(fromRight ? 1 : -1, 1);
  co_await FlapToPoint(start, fromRight);
  // She guards while she charges and drops the guard before the dash begins.
  Darozadu->IsGuarding = true;
  _driver->ChargeDash(true);
  co_await engine::Seconds(times.anticipationWait);
  Darozadu->IsGuarding = false;
  _driver->Dash();
  // The direction is taken after the wait, because the player may have passed under her meanwhile.
  // The dash is level whatever their heights.
  dashAttack->Dash(Host(), {GetTarget()->Position().x < Position().x ? -1 : 1, 0}, kLength);
  HitWhoIsInsideDash();
  while (dashAttack->IsMoving()) co_await engine::NextFrame();
  _driver->ChargeDash(false);
  Hover(times.recoveryWait);
}

// The dash itself hits only those who enter its area.
void DarozaduBehaviour::HitWhoIsInsideDash() {
  static const engine::LayerMask player = engine::LayerMask::Named("Zerizazu");
  // Room for one collider is enough, since a single overlap already decides the damage.
  std::array<engine::Ref<engine::Collider>, 1> colliders;
  if (engine::Physics::Overlap(*dashAttack->AttackArea->WeaponCollider, player, colliders) > 0)
    Core::Logic->Zerizazu->Damage(dashAttack->BossDashHit());
}

engine::Sequence DarozaduBehaviour::MultiLightning() {
  constexpr float kHeight = 4, kSpread = 5;
  const DarozaduAttackConfig times = config->GetAttack(Darozadu_ATTACKS::LIGHTNING_STRIKE);
  const glm::vec2 centre = Darozadu->DarozaduPoints->GetCenterPos(), above = centre + glm::vec2(0, kHeight);
  co_await FlapToPoint(above, true);
  co_await engine::Seconds(times.anticipationWait);
  _driver->Spell();
  co_await engine::Seconds(0.75f);
  // With 3 repetitions there are 5 strikes. Each falls at a random x within 5 units of the centre,
  // at the centre's height, while she stays 4 units above.
  for (int strike = 0; strike < times.repetitions + 2; ++strike) {
    summonAttack->SummonAreaOnPoint({centre.x + engine::Random::Range(-1.f, 1.f) * kSpread, centre.y, 0});
    co_await engine::Seconds(times.waitBetweenRepetitions);
  }
  Hover(times.recoveryWait);
}

engine::Sequence DarozaduBehaviour::SingleSpear() {
  const DarozaduAttackConfig times = config->GetAttack(Darozadu_ATTACKS::SINGLE_SPEAR);
  co_await engine::Seconds(times.anticipationWait);
  _driver->Spell();
  co_await engine::Seconds(0.5f);
  // The aim is fixed a quarter of a second before the spear falls, so a player who keeps moving
  // can leave the spot.
  const glm::vec2 aim = GetTarget()->Position();
  co_await engine::Seconds(0.25f);
  LaunchLightningSpear(aim);
  Hover(times.recoveryWait);
}

void DarozaduBehaviour::LaunchLightningSpear(glm::vec2 point) {
  // The spear starts 16 units above the point and goes straight down: for (3, 2) it starts at (3,
  // 18).
  instantProjectileAttack->Shoot(point + glm::vec2(0, 16), {0, -1});
}
