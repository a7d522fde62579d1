/*
 * Makes the jumper leap at the player and strike him in the air. The behaviour waits for a player
 * in reach, sets IsJumping and plays "JumpReady"; leaving that state calls Jump, which steers him
 * and presses the jump input. JumperAnimator then follows the body's speed and footing through the
 * later clips. Leaving the landing state calls Land, which clears IsJumping and so allows the next
 * leap. JumperAttack listens to its area all the while, but ignores whatever enters it while he
 * stands on the ground.
 */
#include "enemies/kinds/jumper/Jumper.h"

#include "enemies/framework/EnemyInputs.h"
#include "enemies/framework/LivingTarget.h"
#include "engine/scene/Time.h"
#include "entities/combat/AttackArea.h"
#include "entities/motion/PlatformCharacterController.h"

DESCRIBE(Jumper)
DESCRIBE(JumperBehaviour, FIELDS(ActivationDistance, LongJumpRange, LongJumpSpeed, IsJumping))

// ---- the body

Jumper::Jumper() {
  using enum HitStep;
  hitSteps = {Sleep, Hurt, Flash};
}

void Jumper::OnUpdate() {
  constexpr float kGravityScale = 3;
  PlatformCharacterPhysics& physics = Controller->PlatformCharacterPhysics();
  // Replaces only a scale of zero or less, so a positive one set elsewhere stays as it is.
  if (Landing && physics.GravityScale() <= 0) physics.SetGravityScale(kGravityScale);
  WalkingEnemy::OnUpdate();
  if (IsImpaled && !Status.Dead) AnimatorInyector->Death();
}

// ---- his decisions

void JumperBehaviour::OnStart() {
  // Kept because Jump overwrites the controller's speed for a long leap, and a short one needs the
  // old value back.
  _defaultJumpSpeed = Entity->Controller->JumpingSpeed();
  Entity->OnDeath.Add(this, &JumperBehaviour::OnDeathJumper);
}

void JumperBehaviour::OnUpdate() {
  constexpr float kSightHeight = 2;
  if (IsPlayerDead || IsDead() || IsJumping || !IsTargetWithinHeight(kSightHeight)) return;
  if (DistanceToTarget() > ActivationDistance) return;
  // Set before the crouch plays, or the next frame would start it over.
  IsJumping = true;
  Entity->Animator->Play("JumpReady");
}

void JumperBehaviour::Jump() {
  constexpr float LongJumpLapse = 1, ShortJumpLapse = 0.01f;
  // The crouch took time, so he may have died or lost his target since OnUpdate chose to leap.
  if (IsDead() || !Entity->Target) return;
  const float way = Entity->Target->Position().x > Position().x ? 1 : -1;
  // The stick stays pushed after this call and carries him through the air, until the landing
  // state releases it. A player at exactly his x counts as being on the left.
  Entity->Input->HorizontalInput = way;
  Entity->SetOrientation(way > 0 ? EntityOrientation::Right : EntityOrientation::Left);
  // With LongJumpRange at 4, a living player 5 units away gets LongJumpSpeed and a press of one
  // second. At 4 units, or with no living target, he gets the default speed and a tap of 0.01
  // seconds.
  const bool far = HasLivingTarget(*Entity) && DistanceToTarget() > LongJumpRange;
  Entity->Controller->SetJumpingSpeed(far ? LongJumpSpeed : _defaultJumpSpeed);
  Start(JumpPress(far ? LongJumpLapse : ShortJumpLapse));
}

void JumperBehaviour::Land() {
  // He may have flown past the player, so he turns before the next leap can begin.
  FaceTarget();
  IsJumping = false;
}

void JumperBehaviour::OnDeathJumper() {
  // Not every body need have an area below it, hence the test. Switching off its collider and the
  // contact damage keeps the corpse from hurting.
  if (auto* area = Host().GetBelow<AttackArea>()) area->WeaponCollider->SetEnabled(false);
  Entity->Controller->SetEnabled(false);
  Entity->DamageByContact = false;
  SetAnimator("DEATH", true);
}

// ---- his blow

DESCRIBE(JumperAttack)

void JumperAttack::OnStart() {
  EnemyAttack::OnStart();
  _jumperHit = MakeHit();
  _jumperHit.DamageType = ::DamageType::Normal;
  _jumperHit.Force = 0;
  AttackArea = Host().GetBelow<::AttackArea>(engine::Search::All);
  AttackArea->OnEnter.Add(this, [this](ICollisionEmitter&, const Collider2DParam&) {
    // Returning here leaves TargetInAttackArea unset as well, so something that walked up to him
    // on the ground isn't remembered for the next leap.
    if (EntityOwner->Status.IsGrounded) return;
    TargetInAttackArea = true;
    CurrentWeaponAttack();
  });
  AttackArea->OnExit.Add(this, [this](ICollisionEmitter&, const Collider2DParam&) { TargetInAttackArea = false; });
}

void JumperAttack::CurrentWeaponAttack() {
  if (EntityOwner->Status.Dead) return;
  // TargetInAttackArea can stand for anything that entered, so the area is asked for the player
  // himself, and there may be none.
  if (IDamageable* player = AttackArea->OverlappedPlayer()) player->Damage(_jumperHit);
}

// ---- his animation

DESCRIBE(JumperAnimator)
DESCRIBE(JumperReadyAnimationBehaviour)
DESCRIBE(JumperAscendingAnimationBehaviour)
DESCRIBE(JumperLandingAnimationBehaviour)
DESCRIBE(JumperDeathAnimationBehaviour)

void JumperAnimator::OnUpdate() {
  constexpr float kAtLeast = 0.1f, kFalls = -0.1f;
  const PlatformCharacterController& body = *BodyAs<Enemy>().Controller;
  if (EntityAnimator->IsName("JumpAscending")) {
    _currentTimeAscending += engine::Time::delta;
    // Both conditions must hold: more than 0.1 seconds in the clip and a speed of -0.1 or lower.
    // The delay keeps a body that has not yet begun to rise from being taken for one that falls.
    // After 0.05 seconds nothing happens; after 0.3 seconds at a speed of -0.2, "JumpMax" plays.
    if (_currentTimeAscending <= kAtLeast || body.PlatformCharacterPhysics().VSpeed() > kFalls) return;
    // Starts the count afresh for the next leap.
    _currentTimeAscending = 0;
    EntityAnimator->Play("JumpMax");
  } else if (EntityAnimator->IsName("JumpDescending") && body.IsGrounded()) {
    EntityAnimator->Play("Landing");
  }
}

void JumperReadyAnimationBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  BehaviourAs<JumperBehaviour>(animator).Jump();
}

void JumperAscendingAnimationBehaviour::OnStateEnter(engine::Animator& animator, const engine::StateInfo&) {
  auto& attack = static_cast<JumperAttack&>(*Body(animator).EnemyAttack);
  // Whatever entered during an earlier leap and never left causes no new OnEnter, so the start of
  // the ascent strikes it again.
  if (attack.TargetInAttackArea) attack.CurrentWeaponAttack();
}

void JumperLandingAnimationBehaviour::OnStateEnter(engine::Animator& animator, const engine::StateInfo&) {
  BehaviourAs<JumperBehaviour>(animator).StopMovement();
}
void JumperLandingAnimationBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  BehaviourAs<JumperBehaviour>(animator).Land();
}

// ---- his sounds

static constexpr EntitySound kSounds[] = {
    {"PlayJump", "JumperJump", EntitySound::Held},
    {"StopJump", "JumperJump", EntitySound::Stopped},
    {.operation = "PlayFall", .key = "JumperFall", .use = EntitySound::Motion, .stops = "JumperJump"},
    {"PlayDeath", "JumperDeath", EntitySound::Death}};
// The held jump sound has two ends in the table: StopJump, and PlayFall, which names its key under
// stops.
DESCRIBE(JumperAudio, DescribeSounds<kSounds>(info);)
