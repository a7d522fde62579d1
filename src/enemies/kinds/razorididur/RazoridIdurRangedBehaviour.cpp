/*
 * Runs a husk that drifts backwards, lays mines in volleys and goes back to where it appeared when
 * it strays too far. Attack starts the animation, but the first Shoot has to come from outside
 * OnUpdate; from then on GoOnWithVolley lays the other mines as the cooldown allows. Each step of
 * ShootingSequence gives a mine, the move after it and the wait before the next. The resetter at
 * the end sends a gathered set of husks back together.
 */
#include "enemies/kinds/razorididur/RazoridIdurRangedBehaviour.h"

#include <algorithm>

#include "core/PoolManager.h"
#include "core/util/GameplayUtils.h"
#include "enemies/attacks/RangedMine.h"
#include "enemies/framework/FloatingMotion.h"
#include "enemies/kinds/razorididur/RazoridIdur.h"
#include "engine/scene/Scene.h"

DESCRIBE(ShootAndMove, FIELDS(MinePrefabToShoot, Movement, HorMovementTime, VerMovementTime, HorMovementEase,
                              VerMovementEase, WaitTimeAfterMovement))
DESCRIBE(RazoridIdurRangedBehaviour, FIELDS(BulletAttack, MaxDistanceFromOrigin, ShootingSequence, IsDisappearing)
                                         CALLS(CanSeeZerizazu, ResetState))
DESCRIBE(RazoridIdurResetter, CALLS(ResetState))

RazoridIdurAnimatorInyector& RazoridIdurRangedBehaviour::Driver() const {
  return static_cast<RazoridIdurAnimatorInyector&>(*AnimatorInyector);
}

void RazoridIdurRangedBehaviour::OnStart() {
  FloatingGhostBehaviour::OnStart();
  for (const ShootAndMove& segment : ShootingSequence)
    PreparePoolOnce(segment.MinePrefabToShoot, RazoridIdurRangedVariantAttack::kPooledMines);
}

void RazoridIdurRangedBehaviour::OnUpdate() {
  if (!Entity->Target || IsDisappearing || IsDead()) return;
  // A hidden husk gets no nearer to its next mine, because the clock stands still until it is
  // visible.
  if (AttackOnCooldown() && IsAppear) _time += engine::Time::delta;
  if (IsAttacking()) return GoOnWithVolley();
  // A running volley returns above, so a husk that strays while shooting finishes first. Before
  // the first Appear the origin is still zero and this test may pass, but ResetState then does
  // nothing.
  if (ShouldReturnToOrigin()) ResetState();
}

// ---- coming and going

void RazoridIdurRangedBehaviour::Appear(float time) {
  if (Driver().IsFading) return;
  SetColliderScale();
  // The collider is scaled even for a husk that is already visible; a new origin and a fresh
  // volley are for one that was hidden.
  if (IsAppear) return;
  IsAwake = true;
  Driver().Appear(time);
  Ghost().Sounds().Appear();
  origin = Position();
  originSetted = true;
  numMinesShooted = 0;
  rangedMineInstances.clear();
  if (!ShootingSequence.empty()) currentMinePrefab = ShootingSequence.front().MinePrefabToShoot;
}

void RazoridIdurRangedBehaviour::Disappear(float time) {
  if (Driver().IsFading) return;
  IsDisappearing = true;
  IsAwake = false;
  Driver().Disappear(time);
  Ghost().Sounds().Dissapear();
  Start(HoldTree(time));
}

engine::Sequence RazoridIdurRangedBehaviour::HoldTree(float seconds) {
  BehaviourTree->SetEnabled(false);
  co_await engine::Seconds(seconds);
  // The flag falls a frame before the tree is enabled, so the first Chase the tree orders is not
  // refused because of it.
  IsDisappearing = false;
  co_await engine::NextFrame();
  BehaviourTree->SetEnabled(true);
}

void RazoridIdurRangedBehaviour::Chase(engine::Object*) {
  // The drift and the moves after a shot both drive x, so no drift may begin while one of those
  // moves runs.
  if (!CanChase() || IsDisappearing || attackingHorMove || attackingVerMove) return;
  if (FadesInToChase()) Driver().PlayAppear();
  // The move lasts one second, which makes Speed units per second: from x 10 with speed 2 and sign
  // 1 it ends at 8.
  const float behind = Position().x - Speed * SignOf(Entity->Status.Orientation);
  if (!normalHorMove) normalHorMove = engine::Tween::MoveX(Host(), behind, 1, {.ease = engine::Ease::Linear});
  Ghost().Sounds().UpdateFloatingPanning();
}

// A hit that names the husk itself as the attacker counts as the player's.
void RazoridIdurRangedBehaviour::HurtDisplacement(engine::Object* attackingEntity) {
  const bool own = attackingEntity && attackingEntity->name == Host().name;
  FloatingGhostBehaviour::HurtDisplacement(own ? Entity->Target.Get() : attackingEntity);
}

bool RazoridIdurRangedBehaviour::ShouldReturnToOrigin() const {
  return glm::distance(glm::vec2(Position()), glm::vec2(origin)) > MaxDistanceFromOrigin;
}

void RazoridIdurRangedBehaviour::ResetState() {
  constexpr float kSeconds = 0.5f;
  if (!originSetted) return;
  if (IsDead()) Host().SetActive(false);  // resets the animator, whose death clip would take the body away again
  Host().SetActive(true);
  Entity->Revive();
  Entity->Stats.Life.SetToCurrentMax();
  Ghost().EnableWeaponAreaCollider(true);
  // Breaks off a volley. The mine count is left as it is here, and Appear zeroes it.
  Entity->IsAttacking = false;
  Driver().StopShootingMines();
  Disappear(kSeconds);
  Start(ReturnToOrigin(kSeconds));
}

engine::Sequence RazoridIdurRangedBehaviour::ReturnToOrigin(float seconds) {
  co_await engine::Seconds(seconds);
  // Moves still under way must end before the husk is placed, or they would go on writing its
  // position and pull it off the origin.
  engine::Tween::Complete(Host());
  SetPosition(origin);
  Driver().Play("IDLE");
}

// ---- its volleys

bool RazoridIdurRangedBehaviour::IsTargetInsideShootingRange() {
  return FloatingGhostBehaviour::IsTargetInsideShootingRange() && CanSeeZerizazu();
}

void RazoridIdurRangedBehaviour::Attack() {
  if (Entity->Target && !IsAttacking() && !ShootingSequence.empty()) BulletVariantAttack();
}

void RazoridIdurRangedBehaviour::BulletVariantAttack() {
  Ghost().Sounds().StopFloating();
  Ghost().FloatingMotion->IsFloating = true;
  Driver().StartShootingMines();
}

void RazoridIdurRangedBehaviour::GoOnWithVolley() {
  if (numMinesShooted < 1) return;
  // With three steps, the clip lays mine 1 and this line mines 2 and 3. The count is then 3, and
  // the next line ends the volley in the same update.
  if (numMinesShooted < ShootingSequence.size() && !AttackOnCooldown()) Shoot();
  if (numMinesShooted >= ShootingSequence.size()) EndVolley();
}

void RazoridIdurRangedBehaviour::EndVolley() {
  Driver().StopShootingMines();
  Entity->IsAttacking = false;
  numMinesShooted = 0;
}

void RazoridIdurRangedBehaviour::Shoot() {
  if (ShootingSequence.empty()) return;
  _time = 0;
  BulletAttack->MinePrefab = currentMinePrefab;
  // A shot that yields no mine adds nothing to the chain, yet its step is still counted and its
  // move still made.
  if (RangedMine* mine = BulletAttack->Shoot()) rangedMineInstances.emplace_back(mine);
  RangedMine::Chain(rangedMineInstances);
  if (++numMinesShooted < ShootingSequence.size())
    currentMinePrefab = ShootingSequence[numMinesShooted].MinePrefabToShoot;
  MoveAfterShooting();
}

void RazoridIdurRangedBehaviour::MoveAfterShooting() {
  if (attackingHorMove || attackingVerMove) return;
  // The drift is finished before Position is read below, so the new move starts from a settled
  // place and has x to itself.
  normalHorMove.Complete();
  // Shoot has already counted the mine, so the step just used is one lower: after the first mine
  // the count is 1 and the index 0.
  const ShootAndMove& segment = ShootingSequence[std::min(numMinesShooted, ShootingSequence.size()) - 1];
  const glm::vec2 to = glm::vec2(Position()) + segment.Movement;
  attackingHorMove = engine::Tween::MoveX(Host(), to.x, segment.HorMovementTime, {.ease = segment.HorMovementEase});
  attackingVerMove = engine::Tween::MoveY(Host(), to.y, segment.VerMovementTime, {.ease = segment.VerMovementEase});
  // The cooldown covers the longer of the two moves plus the wait: moves of 1 and 1.5 seconds and
  // a wait of 1 give 2.5.
  _attackTime = std::max(segment.HorMovementTime, segment.VerMovementTime) + segment.WaitTimeAfterMovement;
}

// ---- the resetter

engine::Sequence RazoridIdurResetter::FindHuskies() {
  co_await engine::Seconds(1);
  const auto found = engine::Scene::FindAll<RazoridIdurRangedBehaviour>();
  huskies.assign(found.begin(), found.end());
}

void RazoridIdurResetter::ResetState() {
  for (const auto& husk : huskies)
    if (husk) husk->ResetState();
}
