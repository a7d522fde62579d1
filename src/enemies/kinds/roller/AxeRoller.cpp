/*
 * Runs an enemy who throws axes at a player he can see and rolls when the player comes near or
 * hits him from out of sight. OnUpdate chooses between the roll and the throw clock, and both
 * begin as animations: AnticipateRoll raises IsRolling before Roll sets him moving, and
 * LaunchProjectile lets the axe go and ends the attack. What Roll switches on for the strike and
 * the trail, StopMovement switches off. Hits come in through React.
 */
#include "enemies/kinds/roller/AxeRoller.h"

#include "core/util/GameplayUtils.h"
#include "effects/GhostTrailGenerator.h"
#include "enemies/framework/EnemyInputs.h"
#include "enemies/framework/EntityMotionChecker.h"
#include "engine/math/Random.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Time.h"
#include "entities/combat/AttackArea.h"

// ---- the body

DESCRIBE(AxeRoller)

AxeRoller::AxeRoller() {
  using enum HitStep;
  hitSteps = {Execution, Hurt, Death, Blink, React};
}

void AxeRoller::OnAwake() {
  RollingEnemy::OnAwake();
  AxeAttack = Host().GetBelow<AxeRollerAttack>();
  RollingAttack = Host().GetBelow<AxeRollerMeleeAttack>();
  GhostTrailGenerator = Host().GetBelow<::GhostTrailGenerator>();
}

void AxeRoller::React(const Hit& hit) {
  auto& behaviour = static_cast<AxeRollerBehaviour&>(*EnemyBehaviour);
  // The flinch comes first because it raises IsHurting, which forbids the roll below. He therefore
  // rolls from an unseen attacker just when no flinch took place, for instance after
  // MaxHitReactions.
  if (hit.AttackingEntity) behaviour.HitDisplacement(hit.AttackingEntity->Position());
  behaviour.RollIfCantSeeZerizazu();
}

// ---- his decisions

DESCRIBE(AxeRollerBehaviour, FIELDS(FirstProjectileWaitTime, keepRollingLayerMask, HurtDisplacement, MaxHitReactions))

void AxeRollerBehaviour::OnUpdate() {
  if (!CanDecide() || IsHurting) return;
  const bool sees = CanSeeZerizazu();
  // A throw clock that is already running rules out this roll; RunThrowClock sets it back to zero
  // when he throws.
  if (sees && !IsRolling && _currentCoolDown <= 0 && DistanceToTarget() <= EscapeDistance && CanRoll())
    return AnticipateRoll();
  if (IsRolling) KeepRolling();
  // KeepRolling may have ended the roll and turned him round, so both questions are asked anew.
  if (IsRolling || !CanSeeZerizazu()) return;
  RunThrowClock();
  FaceTarget();
}

void AxeRollerBehaviour::RunThrowClock() {
  _currentCoolDown += engine::Time::delta;
  if (_currentCoolDown < (hasAlreadyAttackedBefore ? ProjectileCoolDown : FirstProjectileWaitTime)) return;
  _currentCoolDown = 0;
  // From here until LaunchProjectile lowers IsAttacking, hits neither push him nor make him roll.
  Entity->IsAttacking = hasAlreadyAttackedBefore = true;
  Driver().Attack();
}

// ---- his roll

void AxeRollerBehaviour::AnticipateRoll() {
  // A second call during a roll ends here, so the sound and the animation aren't started again.
  if (std::exchange(IsRolling, true)) return;
  Entity->Sound("PlayAnticipateRoll");
  Driver().Rolling(true);
}

void AxeRollerBehaviour::Roll() {
  AxeRollerMeleeAttack& strike = *Body().RollingAttack;
  Body().GhostTrailGenerator->EnableGhostTrail = true;
  strike.OnAttackGuarded.Add(this, &AxeRollerBehaviour::RollBackwards);
  PushStick();
  Sounds().PlayRolling();
  Entity->DamageByContact = false;
  strike.damageOnEnterArea = true;
  strike.CurrentWeaponAttack();
}

void AxeRollerBehaviour::KeepRolling() {
  _currentRollingTime += engine::Time::delta;
  if (_currentRollingTime < MaxRollingTime && CanRoll()) return;
  // He doesn't stop on top of another roller, but rolls on backwards for a moment and is tested
  // again.
  if (HasAnotherRollerBehind()) return RollBackwards();
  StopMovement();
  FaceTarget();
}

// His own hurt box is the first hit.
bool AxeRollerBehaviour::HasAnotherRollerBehind() const {
  constexpr float kReach = 0.1f;
  std::array<engine::Hit, 2> results;
  const glm::vec2 from = Position();
  // His own box alone gives 1 and the answer no; another body within 0.1 below him gives 2. Two
  // places for results are therefore enough.
  return engine::Physics::Segment(from, from - glm::vec2(0, kReach), keepRollingLayerMask, results) > 1;
}

void AxeRollerBehaviour::RollBackwards() {
  constexpr float kSeconds = 0.5f, kSpread = 0.1f;
  // Sets the clock so that about half a second of rolling is left. With a maximum of 2 it lands
  // between 1.4 and 1.6, which leaves 0.4 to 0.6 seconds.
  _currentRollingTime = MaxRollingTime - kSeconds + engine::Random::Range(-kSpread, kSpread);
  Entity->Input->HorizontalInput = -SignOf(Entity->Status.Orientation);
  float& range = Entity->MotionChecker->RangeBlockDetection;
  // The normal range is saved just on the first turn. A second one would otherwise save the
  // backwards range as normal, and StopMovement could not restore the old value.
  if (range != BackwardsRangeBlockDetection)
    normalRangeBlockDetection = std::exchange(range, BackwardsRangeBlockDetection);
}

void AxeRollerBehaviour::StopMovement() {
  RollingBehaviour::StopMovement();
  Body().RollingAttack->OnAttackGuarded.Remove(this, &AxeRollerBehaviour::RollBackwards);
  Body().RollingAttack->damageOnEnterArea = false;
  Body().GhostTrailGenerator->EnableGhostTrail = false;
  float& range = Entity->MotionChecker->RangeBlockDetection;
  // After a roll that never went backwards there is nothing to restore, and the saved value may
  // not have been set.
  if (range == BackwardsRangeBlockDetection) range = normalRangeBlockDetection;
}

// ---- being hit

void AxeRollerBehaviour::HitDisplacement(const glm::vec3& attakingEntityPos) {
  if (IsRolling || IsAttacking() || currentHitReactionsDone >= MaxHitReactions) return;
  IsHurting = true;
  ++currentHitReactionsDone;
  static_cast<AxeRollerAnimatorInjector&>(Driver()).Damage();
  // He is pushed away from the attacker: from x 5, an attacker at 3 sends him right and one at 7
  // left. Equal positions count as left of him, so he goes right.
  const float x = Position().x, away = attakingEntityPos.x <= x ? HurtDisplacement : -HurtDisplacement;
  engine::Tween::Kill(Host());
  engine::Tween::MoveX(Host(), x + Entity->MotionChecker->FreeWay(Position(), away), HurtAnimDuration,
                       {.onComplete = {this, &AxeRollerBehaviour::EndFlinch}});
}

void AxeRollerBehaviour::RollIfCantSeeZerizazu() {
  if (IsRolling || IsAttacking() || IsHurting || CanSeeZerizazu()) return;
  // With the way ahead blocked he turns first, so that the roll doesn't start into the obstacle.
  if (!CanRoll()) ReverseOrientation();
  AnticipateRoll();
}

// The hidden body must not slide away from its stunned stand-in.
void AxeRollerBehaviour::Execution() {
  engine::Tween::Kill(Host());
  // The killed push can no longer report its end, so the flinch is ended by hand.
  EndFlinch();
  RollingBehaviour::Execution();
  Body().RollingAttack->SetEnabled(false);
}

void AxeRollerBehaviour::Alive() {
  RollingBehaviour::Alive();
  Body().RollingAttack->SetEnabled(true);
}

// ---- his two attacks

DESCRIBE(AxeRollerAttack, FIELDS(launcher, MaxProjectileDistance))
DESCRIBE(AxeRollerMeleeAttack)

void AxeRollerMeleeAttack::OnStart() {
  MeleeAttack::OnStart();
  SetDamage(int(EntityOwner->Stats.Strength.Final()));
}

void AxeRollerAttack::OnStart() {
  EnemyAttack::OnStart();
  launcher->SetProjectileWeaponDamage(int(EntityOwner->Stats.Strength.Final()));
}

void AxeRollerAttack::FireProjectile() {
  const engine::Object* player = static_cast<Enemy&>(*EntityOwner).Target;
  if (!player) return;
  const glm::vec2 from = Position(), way = glm::vec2(player->Position()) - from;
  // The axe flies to where the player stands now, but no farther than the limit: with a limit of
  // 10, a player 25 away gives a point 10 away, and one 6 away gives 6.
  launcher->Shoot(from + Projectile::Unit(way) * std::min(glm::length(way), MaxProjectileDistance));
}

// ---- his animation

DESCRIBE(AxeRollerAnimatorInjector, CALLS(StartMoving, StopMoving, StopAttackIfZerizazuIsTooFar, LaunchProjectile))

void AxeRollerAnimatorInjector::Damage() {
  Set(AttackParam, false);
  Set("HURT", true);
}

void AxeRollerAnimatorInjector::Rolling(bool isRolling) {
  RollingAnimatorInjector::Rolling(isRolling);
  // Clears a waiting flinch, so that it can't cut into the roll.
  Set("HURT", false);
}

void AxeRollerAnimatorInjector::Death() {
  RollingAnimatorInjector::Death();
  StopMoving();
}

void AxeRollerAnimatorInjector::LaunchProjectile() {
  BodyAs<AxeRoller>().AxeAttack->FireProjectile();
  // The attack ends even if there was no target to throw at; otherwise he would stay in it.
  BodyAs<AxeRoller>().IsAttacking = false;
}
