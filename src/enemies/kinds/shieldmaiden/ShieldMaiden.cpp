/*
 * Splits an enemy who guards herself into a body, a behaviour and the entry hooks of two clip
 * states. The body sorts a hit into blocked, stunning or wounding, and after each tick slides off
 * any enemy that it overlaps. The behaviour decides when to walk, thrust or reel, by an attack
 * lapse that has to reach AttackCoolDown and by a parry timer. Blocked hits, parries and bumps set
 * that lapse back through the behaviour, while the clip states lower the guard that the body
 * relies on.
 */
#include "enemies/kinds/shieldmaiden/ShieldMaiden.h"

#include "camera/CameraShakeManager.h"
#include "core/Log.h"
#include "core/LogicManager.h"
#include "core/util/GameplayUtils.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/framework/EnemyInputs.h"
#include "enemies/framework/EntityMotionChecker.h"
#include "engine/math/Random.h"
#include "engine/scene/Time.h"
#include "entities/motion/MotionLerper.h"

// ---- the body

DESCRIBE(ShieldMaiden, FIELDS(filter) CALLS(IsOverlappingOtherEnemies))

void ShieldMaiden::OnAwake() {
  WalkingEnemy::OnAwake();
  MotionLerper = Host().GetBelow<::MotionLerper>();
}

void ShieldMaiden::TakeHit(const Hit& hit) {
  // Blocks is asked first, so a blocked hit cannot stun her. Either answer ends the hit here,
  // without a wound or a flash.
  if (Blocks(hit) || FallsStunned(hit)) return;
  TakeWound(hit);
  FallsDead();
  ShowFlash();
  SleepTimeByHit(hit);
}

void ShieldMaiden::Guarded(const Hit& hit) {
  SleepTimeByHit(hit);
  Sound("PlayHitShield");
  // Puts the attack lapse back to 0, so a blow on the shield also delays her next thrust.
  static_cast<ShieldMaidenBehaviour&>(*EnemyBehaviour).OnShieldHit();
}

Enemy* ShieldMaiden::OverlappedEnemy() {
  const int count = engine::Physics::Overlap(*DamageArea->DamageAreaCollider(), filter, contacts);
  // Contacts without an Enemy above them and her own colliders are passed over. The first other
  // enemy found is the answer, even if another one is nearer.
  for (int i = 0; i < count; ++i)
    if (auto* other = contacts[i]->Host().GetAbove<Enemy>(); other && other != this) return other;
  return nullptr;
}

void ShieldMaiden::LateTick() {
  constexpr float kStep = 0.5f;
  if (IsStunt) return MotionLerper->StopIfLerping();  // she comes round where her stunned figure is seen
  if (MotionLerper->IsLerping()) {
    // The floor is probed half a unit ahead on every tick of the slide, since a push that began on
    // firm ground may still reach an edge. No new overlap is looked for until the slide ends.
    if (!MotionChecker->HasFloorBeside(Position(), _pushedWay * kStep)) MotionLerper->StopLerping();
    return;
  }
  const Enemy* other = OverlappedEnemy();
  if (!other) return;
  // With the other at x = 5 and her at 3 she is pushed to the left, -1; an equal x also gives -1.
  // The way is kept for the floor probes of later ticks.
  const float away = _pushedWay = other->Position().x < Position().x ? 1 : -1;
  // Being pushed against the way she faces means that the other enemy is in front of her.
  if (away != SignOf(Status.Orientation))
    static_cast<ShieldMaidenBehaviour&>(*EnemyBehaviour).OnBouncedBackByOverlapping();
  if (MotionChecker->HasFloorBeside(Position(), away * kStep)) MotionLerper->StartLerping({away, 0, 0});
}

// ---- her decisions

DESCRIBE(ShieldMaidenBehaviour, FIELDS(maxParryTime) CALL(Chase, void(glm::vec3))
                                    CALLS(CanAttack, IsBeingParried, IsOnWaitingPeriod, CanSeeZerizazu,
                                          GetRandomAttackLapse, SetRandomWait, ToggleShield, OnShieldHit))

void ShieldMaidenBehaviour::Tick() {
  if (_waitPeriod > 0) _waitPeriod -= engine::Time::delta;
  CountAttackLapse();
  CountParry();
  AwakeNearTarget();
}

ShieldMaidenAnimatorInyector& ShieldMaidenBehaviour::Driver() const {
  return static_cast<ShieldMaidenAnimatorInyector&>(*Entity->AnimatorInyector);
}

void ShieldMaidenBehaviour::CountParry() {
  // Exactly 0 stands for not reeling. The end of the count stores 0 and not the small negative
  // rest, so ParryRecover is called once for each parry.
  if (_parryTime == 0) return;
  _parryTime -= engine::Time::delta;
  if (_parryTime > 0) return;
  _parryTime = _currentAttackLapse = 0;
  Driver().ParryRecover();
}

// A start of -0.2 adds 0.2 to what the lapse has to climb before CanAttack holds.
float ShieldMaidenBehaviour::GetRandomAttackLapse() const { return engine::Random::Range(-0.3f, 0.f); }
void ShieldMaidenBehaviour::SetRandomWait() { _waitPeriod = engine::Random::Range(0.3f, 0.5f); }

void ShieldMaidenBehaviour::Wander() {
  constexpr float kBetweenTurns = 0.5f;  // seconds
  if (IsAttacking() || IsHurt()) return StopMovement();
  isBlocked = Entity->MotionChecker->HitsBlock;
  if (!CanWalk() || Entity->MotionChecker->HitsPatrolBlock) {
    // A sensor may still touch the obstacle just after a turn. If she turned at 10.0, a block at
    // 10.3 leaves her walking on, and one at 10.6 turns her again; without the pause she could
    // flip to and fro.
    if (engine::Time::clock - _lastDirectionChange > kBetweenTurns) {
      _lastDirectionChange = engine::Time::clock;
      return ReverseOrientation();
    }
    SetRandomWait();
  }
  Walk();
}

void ShieldMaidenBehaviour::Chase(glm::vec3 position) {
  if (IsAttacking()) return StopMovement();
  // Comes before the floor check, so that she faces him even where she has to stop.
  LookAtTarget(position);
  Entity->MotionChecker->HitsFloor ? Walk() : StopMovement();
}

void ShieldMaidenBehaviour::Attack() {
  if (IsAttacking() || IsBeingParried()) return;
  // Stopping and facing him come before the cool-down check, so a call that is too early still
  // holds her ready in front of him.
  StopMovement();
  FaceTarget();
  if (!CanAttack()) return;
  _currentAttackLapse = GetRandomAttackLapse();
  Entity->AnimatorInyector->Attack();
}

void ShieldMaidenBehaviour::OnBouncedBackByOverlapping() {
  if (Entity->Input->HorizontalInput != 0 && CanSeeZerizazu())
    _currentAttackLapse = engine::Random::Range(0.f, AttackCoolDown / 2);
}

void ShieldMaidenBehaviour::Parry() {
  _currentAttackLapse = GetRandomAttackLapse();
  Driver().Parry();
  Core::Logic->CameraShakeManager->Shake("Parry");
  // From here Attack refuses until CountParry has run the time down; another parry meanwhile
  // starts it afresh.
  _parryTime = maxParryTime;
}

void ShieldMaidenBehaviour::Execution() {
  EnemyBehaviour::Execution();
  StopMovement();
  StopBehaviour();
  Entity->OfferExecutionSilently();
}

void ShieldMaidenBehaviour::Alive() {
  EnemyBehaviour::Alive();
  // A dead one must not have her behaviour started again.
  if (IsDead()) return;
  StartBehaviour();
  Entity->ComeRoundAtHalfLife();
}

// ---- her spear, sounds and states

DESCRIBE(ShieldMaidenAttack)
DESCRIBE(ShieldMaidenWeapon)
DESCRIBE(ShieldMaidenAnimatorInyector, CALLS(ActivateShieldAnimationEvent, Recover, StopAll))
DESCRIBE(ShieldMaidenAttackBehaviour)
DESCRIBE(ShieldMaidenParryBehaviour)

void ShieldMaidenAttack::CurrentWeaponAttack() {
  Log::Debug("ShieldMaiden ATTACK with current weapon");
  WeaponAttack::CurrentWeaponAttack();
}

void ShieldMaidenWeapon::Attack(Hit weapondHit) {
  MeleeWeapon::Attack(std::move(weapondHit));
  Log::Debug("ShieldMaiden WEAPON ATTACK");
}

// The held sound and its stop share one event key, so that the stop names the event which the
// other started.
static constexpr EntitySound kSounds[] = {
    {"PlayFootstep", ShieldMaidenAudio::FootstepEventKey, EntitySound::Motion, true},
    {"PlayAttack", ShieldMaidenAudio::AttackEventKey, EntitySound::Held},
    {"StopAttack", ShieldMaidenAudio::AttackEventKey, EntitySound::Stopped},
    {"PlayDeath", ShieldMaidenAudio::DeathEventKey, EntitySound::Death},
    {"PlayHitShield", ShieldMaidenAudio::HitShieldEventKey, EntitySound::Damage},
    {"Shield_OnShieldHitDetected", ShieldMaidenAudio::HitShieldEventKey, EntitySound::Damage}};
DESCRIBE(ShieldMaidenAudio, DescribeSounds<kSounds>(info);)

void ShieldMaidenAttackBehaviour::OnStateEnter(engine::Animator& animator, const engine::StateInfo& state) {
  BehaviourAs<ShieldMaidenBehaviour>(animator).ToggleShield(false);
  GenericEnemyAttackBehaviour::OnStateEnter(animator, state);
}

void ShieldMaidenParryBehaviour::OnStateEnter(engine::Animator& animator, const engine::StateInfo&) {
  BehaviourAs<ShieldMaidenBehaviour>(animator).ToggleShield(false);
}
