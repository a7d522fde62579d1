/*
 * Decides what Dazezo does and moves him. OnAwake links him to his animator, audio and dash events
 * and registers the attacks, which are coroutines built on the running helpers at the end. Draw
 * picks the next attack, while Damage and Parry break into the fight from outside. Clips push him
 * through AttackDisplacement, which is held back by the arena's walls. Flags such as
 * _awaitsLightning tie clip events to the attack that expects them, and OnInterrupted resets them.
 */
#include "bosses/kinds/dazezo/DazezoBehaviour.h"

#include "bosses/kinds/dazezo/Darozadu.h"
#include "core/PoolManager.h"
#include "core/util/GameplayUtils.h"
#include "effects/GhostTrailGenerator.h"
#include "enemies/attacks/MovingAttacks.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/framework/EntityMotionChecker.h"
#include "projectiles/Projectile.h"

DESCRIBE(DazezoBehaviour,
         FIELDS(lightAttack, heavyAttack, singleSpinAttack, spinLoopAttack, lightningAttack, instantLightningAttack,
                arcProjectiles, shockwave, darozaduSummoner, leftLimitTransform, rightLimitTransform,
                fightBoundariesLayerMask, maxHitsInRecovery, maxSpinsToProjectile, spinDistance))

void DazezoBehaviour::OnAwake() {
  using enum Dazezo_ATTACKS;
  Dazezo = Get<::Dazezo>();
  _driver = Host().GetBelow<DazezoAnimatorInyector>();
  _audio = Host().GetBelow<DazezoAudio>();
  _driver->OnHeavyAttackLightningSummon.Add(this, &DazezoBehaviour::OnLightningSummon);
  _driver->OnSpinProjectilePoint.Add(this, &DazezoBehaviour::OnSpinPoint);
  spinLoopAttack->OnDashAdvancedEvent.Add(this, &DazezoBehaviour::OnSpinAdvanced);
  onePhaseAtEachHit = true;

  AddAttack(SINGLE_SPIN, &DazezoBehaviour::SingleSpin);
  AddAttack(HEAVY_ATTACK, &DazezoBehaviour::HeavyAttack);
  AddAttack(SPIN_LOOP, &DazezoBehaviour::SpinLoop);
  AddAttack(LIGHT_ATTACK, &DazezoBehaviour::LightAttack);
  AddAttack(SUMMON_DAROZADU, &DazezoBehaviour::SummonDarozadu);
  AddAttack(COUNTER_IMPACT, &DazezoBehaviour::CounterImpact);
  AddAttack(SPIN_PROJECTILE, &DazezoBehaviour::SpinProjectiles);
}

void DazezoBehaviour::OnStart() {
  // His damage area stays off until the end of Intro, three seconds in.
  Dazezo->DamageArea->EnableCollider(false);
  PreparePoolOnce(shockwave, 1);
}

engine::Sequence DazezoBehaviour::Intro() {
  _driver->Taunt();
  co_await engine::Seconds(1.5f);
  FaceTarget();
  co_await engine::Seconds(1.5f);
  Dazezo->DamageArea->EnableCollider(true);
  extraRecoverySeconds = 0.1f;
}

int DazezoBehaviour::Draw() {
  // The exchange returns the old value, so the first draw gives SPIN_LOOP and later ones go to the
  // base class.
  return std::exchange(firstAttackDone, true) ? BossBrain::Draw() : int(Dazezo_ATTACKS::SPIN_LOOP);
}

engine::Sequence DazezoBehaviour::Dying() {
  constexpr float kLongerThanItsClip = 10;  // at whose end he is destroyed
  if (darozaduSummoner) darozaduSummoner->DismissDarozadu();
  if (laterLooks) laterLooks->SetActive(false);
  // Ends a push that is still under way, so that it does not go on moving him while he dies.
  _displacement.Kill();
  _driver->Death();
  co_await engine::Seconds(kLongerThanItsClip);
}

// ---- being hit

void DazezoBehaviour::Damage() {
  if (!_recovering || HasFlinchedOut()) return;
  StartWaitingPeriod(1);
  _driver->Hurt();
  // A push still running is finished before the recoil starts, so the two do not overlap.
  _displacement.Complete();
  // He has to turn first: BackDisplacement goes against the way he faces, and so away from the
  // player.
  FaceTarget();
  BackDisplacement(0.3f, 0.4f);
  ++_currentRecoveryHits;
  // Tested again after counting, so the hit that reaches the limit launches the counter and the
  // earlier ones end here.
  if (!HasFlinchedOut()) return;
  Dazezo->CounterFlash();
  LaunchReaction(int(Dazezo_ATTACKS::COUNTER_IMPACT));
}

void DazezoBehaviour::OnHitReactionAnimationCompleted() {
  engine::Note("DAZEZO HURT BEHAVIOR");
  Flinching::OnHitReactionAnimationCompleted();
}

void DazezoBehaviour::Parry() {
  if (!IsFighting()) return;
  StartWaitingPeriod(1);
  _driver->Parry();
  BackDisplacement(0.5f, 1);
  // Opens him to flinching, just as the event of a clip does.
  _recovering = true;
}

void DazezoBehaviour::OnInterrupted() {
  // An attack that is cut off does not reach its own closing lines, so whatever one may have left
  // on is switched off here: stick, trail, animation, sound, damage, dash and flags.
  Halt();
  SetGhostTrail(false);
  _driver->Run(false);
  _driver->SpinLoop(false);
  _audio->StopAll();
  singleSpinAttack->SetDealsDamage(false);
  if (spinLoopAttack->IsMoving()) spinLoopAttack->StopDash(&Host());
  _awaitsLightning = _shootsAtSpinPoints = Dazezo->IsGuarding = false;
  extraRecoverySeconds = 0;
}

// ---- moving

glm::vec3 DazezoBehaviour::Ahead() const { return {SignOf(Entity->Status.Orientation), 0, 0}; }
glm::vec2 DazezoBehaviour::WayToPlayer() { return Projectile::Unit(GetTarget()->Position() - Position()); }
void DazezoBehaviour::SetGhostTrail(bool on) { Dazezo->GhostTrail->EnableGhostTrail = on; }

bool DazezoBehaviour::IsNear(float x, float within) const { return std::abs(x - Position().x) < within; }

engine::Sequence DazezoBehaviour::RunTo(float x, bool stopsAtPlayer) {
  constexpr float kThere = 0.1f, kAtPlayer = 1;
  _driver->Run(true);
  // He pushes for at least one frame even if he is already there. The wall test is needed because
  // a target behind a wall would keep him running without end.
  do {
    LookAtTarget({x, 0, 0});
    PushStick();
    co_await engine::NextFrame();
  } while (!IsNear(x, kThere) && !(stopsAtPlayer && IsNear(GetTarget()->Position().x, kAtPlayer)) &&
           !Entity->MotionChecker->HitsBlock);
  Halt();
}

// Height shortens the step: with the player 3 units right and 4 up, the x part is 0.6 and he goes
// 0.9 units instead of 1.5.
engine::Sequence DazezoBehaviour::StepForward() { return RunTo(Position().x + 1.5f * WayToPlayer().x); }

// He does not run if he is within twice the range.
engine::Sequence DazezoBehaviour::GetInRange(float range) {
  // With the player at 10, him at 0 and a range of 2, the goal is 8. The goal is not updated on
  // the way, so RunTo is also told to stop close to the player, who may come nearer.
  const float x = GetTarget()->Position().x - range * WayToPlayer().x;
  if (IsNear(x, range)) co_return FaceTarget();
  co_await RunTo(x, true);
  _driver->Run(false);
}

void DazezoBehaviour::AttackDisplacement(float duration, float displacement, bool trail) {
  SetGhostTrail(trail);
  Displace(ClampToFightBoundaries(displacement * Ahead().x), duration);
}

void DazezoBehaviour::OnDisplaced() {
  BossBrain::OnDisplaced();
  SetGhostTrail(false);
}

float DazezoBehaviour::ClampToFightBoundaries(float offset) const {
  constexpr float kGirth = 0.7f;
  const float side = offset < 0 ? -1 : 1;
  const glm::vec2 knee = glm::vec2(Position()) + glm::vec2(0, 0.5f);
  const engine::Hit wall = engine::Physics::Ray(knee, {side, 0}, std::abs(offset) + kGirth, fightBoundariesLayerMask);
  // The ray reaches 0.7 further than the move. For an offset of 2 and a wall at 1.5 he moves 0.8,
  // and for -2 it is -0.8. With a wall at 0.5 the difference would be negative, so he stays where
  // he is.
  return wall ? side * std::max(0.f, wall.distance - kGirth) : offset;
}
