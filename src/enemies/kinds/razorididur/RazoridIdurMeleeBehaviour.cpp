/*
 * Moves a husk that hovers beside its target, dashes level across the screen and fades out.
 * OnUpdate counts how long an awake husk has been gone, Disappear zeroes that count, and Appear
 * refuses an awake husk until it reaches MinTimeDisappeared. Attack merely starts the animation;
 * Ramming, called from a clip, measures the way and begins the dash.
 */
#include "enemies/kinds/razorididur/RazoridIdurMeleeBehaviour.h"

#include "core/util/GameplayUtils.h"
#include "enemies/kinds/razorididur/RazoridIdur.h"

DESCRIBE(RazoridIdurMeleeBehaviour, FIELDS(MinTimeDisappeared, RammingDistance, ChaseHorizontalOffset,
                                           ChaseVerticalOffset) CALL(LookAtTarget, void(glm::vec3, bool)))

static constexpr float kChest = 1;  // units above the player's feet, where walls are looked for

void RazoridIdurMeleeBehaviour::OnUpdate() {
  if (!Entity->Target) return;
  if (IsAwake) WatchWhileAwake();
  if (IsAwake && !IsAppear && !AnimatorInyector->IsFading) _disappearedTime += engine::Time::delta;
  if (!IsAwake) Ghost().EnableWeaponAreaCollider(false);
  // The order of the tests matters: RunRamTimer runs just for a chasing, living, visible husk.
  // While it answers false, the collider check below is skipped.
  if (IsChasing() && !IsDead() && !(IsAppear && RunRamTimer())) return;
  if (AnimatorInyector->IsFading) Ghost().EnableWeaponAreaCollider(false);
}

void RazoridIdurMeleeBehaviour::Appear(float time) {
  if ((IsAwake && _disappearedTime < MinTimeDisappeared) || !HasTarget()) return;
  SetOrientation(Entity->Target->Position());
  SetColliderScale();
  Materialize(time);
}

void RazoridIdurMeleeBehaviour::Disappear(float time) {
  RammingGhostBehaviour::Disappear(time);
  _disappearedTime = 0;
  IsRamming = Entity->IsAttacking = false;  // another dash may have been ordered before this one ended at a wall
}

void RazoridIdurMeleeBehaviour::Chase(engine::Object*) {
  if (!CanChase()) return;
  FadesInToChase();
  const glm::vec2 target = Entity->Target->Position(), chest = target + glm::vec2(0, kChest);
  // The place lies opposite to the way the husk faces. With sign 1, offsets 8 and -2 and the
  // player at (20, 3), it is (12, 1), or nearer in x if a wall stands between.
  const glm::vec2 aside(-ChaseHorizontalOffset * SignOf(Entity->Status.Orientation), 0);
  if (DistanceToTarget() > MinTargetDistance)
    GlideTo({ShortOfWall(chest, chest + aside).x, target.y + ChaseVerticalOffset}, Speed);
  Ghost().Sounds().UpdateFloatingPanning();
}

// ---- its dash

void RazoridIdurMeleeBehaviour::Attack() {
  if (Entity->Target) RammingVariantAttack();
}

void RazoridIdurMeleeBehaviour::RammingVariantAttack() {
  if (PreparesRam()) static_cast<RazoridIdurAnimatorInyector&>(*AnimatorInyector).Attack();
}

void RazoridIdurMeleeBehaviour::Ramming() {
  FaceTarget();
  constexpr float kShortest = 0.1f;
  const glm::vec2 way(SignOf(Entity->Status.Orientation), 0);
  const glm::vec2 start(Position().x, Entity->Target ? Entity->Target->Position().y + kChest : Position().y);
  const float free = glm::distance(start, ShortOfWall(start, start + way * RammingDistance));
  // A wall right beside the start would leave no way at all, so the dash keeps a length of at
  // least 0.1.
  Ram({way, 0}, std::max(free, kShortest));
}

// ---- turning

bool RazoridIdurMeleeBehaviour::CheckLookAtTargetConditions() const {
  return !IsDead() && !AnimatorInyector->IsFading && !IsAttacking() && IsAppear;
}

void RazoridIdurMeleeBehaviour::LookAtTarget(glm::vec3 targetPos, bool force) {
  if (!force && !CheckLookAtTargetConditions()) return;
  SetColliderScale();
  SetOrientation(targetPos);
}

void RazoridIdurMeleeBehaviour::SetOrientation(glm::vec3 targetPos) {
  if (const auto facing = TurnTowards(targetPos)) Entity->SetOrientation(*facing, false, false);
}
