#include "enemies/kinds/jumper/Jumper.h"

#include "core/util/GameplayUtils.h"
#include "enemies/framework/EnemyInputs.h"
#include "engine/scene/Time.h"
#include "entities/combat/AttackArea.h"
#include "entities/motion/PlatformCharacterController.h"

DESCRIBE(Jumper)
DESCRIBE(JumperBehaviour, FIELDS(LongJumpRange, LongJumpSpeed))

// ---- the body

Jumper::Jumper() {
  using enum HitStep;
  hitSteps = {Sleep, Hurt, Flash};
}

void Jumper::OnUpdate() {
  WalkingEnemy::OnUpdate();
  if (IsImpaled && !Status.Dead) Die();
}

// ---- his mind

void JumperBehaviour::OnStart() {
  _defaultJumpSpeed = Body().Controller->JumpingSpeed();
  Entity->OnDeath.Add(this, &JumperBehaviour::OnDeathJumper);
}

void JumperBehaviour::OnUpdate() {
  if (IsPlayerDead || IsDead() || IsJumping || !Entity->Target || !TargetCanBeVisible()) return;
  if (DistanceToTarget() > ActivationDistance) return;
  IsJumping = true;
  Entity->Animator->Play("JumpReady");
}

void JumperBehaviour::Jump() {
  constexpr float LongJumpLapse = 1, ShortJumpLapse = 0.01f;
  if (IsDead() || !Entity->Target) return;
  const float way = Entity->Target->Position().x > Position().x ? 1 : -1;
  Body().Input->HorizontalInput = way;
  Entity->SetOrientation(way > 0 ? EntityOrientation::Right : EntityOrientation::Left);
  const bool far = DistanceToTarget() > LongJumpRange;
  Body().Controller->SetJumpingSpeed(far ? LongJumpSpeed : _defaultJumpSpeed);
  Start(JumpPress(far ? LongJumpLapse : ShortJumpLapse));
}

engine::Sequence JumperBehaviour::JumpPress(float seconds) {
  Body().Input->Jump = true;
  co_await engine::Seconds(seconds);
  Body().Input->Jump = false;
}

void JumperBehaviour::StopMovement() { Body().Input->HorizontalInput = 0; }

void JumperBehaviour::Land() {
  if (Entity->Target) LookAtTarget(Entity->Target->Position());
  IsJumping = false;
}

void JumperBehaviour::OnDeathJumper() {
  Body().Controller->SetEnabled(false);
  Entity->DamageByContact = false;
  SetAnimator("DEATH", true);
}

// ---- his blow

DESCRIBE(JumperAttack)

void JumperAttack::OnStart() {
  EnemyAttack::OnStart();
  _jumperHit = MakeHit({});
  AttackArea = Host().GetBelow<::AttackArea>(engine::Search::All);
  AttackArea->OnEnter.Add(this, [this](ICollisionEmitter&, const Collider2DParam&) {
    if (EntityOwner->Status.IsGrounded) return;
    TargetInAttackArea = true;
    CurrentWeaponAttack();
  });
  AttackArea->OnExit.Add(this, [this](ICollisionEmitter&, const Collider2DParam&) { TargetInAttackArea = false; });
}

void JumperAttack::CurrentWeaponAttack() {
  if (EntityOwner->Status.Dead) return;
  for (engine::Object* inside : AttackArea->OverlappedEntities()) {
    if (inside->tag != "Zerizazu") continue;
    if (auto* player = inside->GetAbove<IDamageable>()) player->Damage(_jumperHit);
    return;
  }
}

// ---- his animation

DESCRIBE(JumperAnimator)
DESCRIBE(JumperReadyAnimationBehaviour)
DESCRIBE(JumperAscendingAnimationBehaviour)
DESCRIBE(JumperLandingAnimationBehaviour)

void JumperAnimator::OnUpdate() {
  constexpr float kAtLeast = 0.1f, kFalls = -0.1f;
  const PlatformCharacterController& body = *static_cast<Enemy&>(*OwnerEntity).Controller;
  if (EntityAnimator->IsName("JumpAscending")) {
    _currentTimeAscending += engine::Time::delta;
    if (_currentTimeAscending <= kAtLeast || body.PlatformCharacterPhysics().VSpeed() > kFalls) return;
    _currentTimeAscending = 0;
    EntityAnimator->Play("JumpMax");
  } else if (EntityAnimator->IsName("JumpDescending") && body.IsGrounded()) {
    EntityAnimator->Play("Landing");
  }
}

static JumperBehaviour& MindOf(const Enemy& jumper) { return static_cast<JumperBehaviour&>(*jumper.EnemyBehaviour); }

void JumperReadyAnimationBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  MindOf(Body(animator)).Jump();
}

void JumperAscendingAnimationBehaviour::OnStateEnter(engine::Animator& animator, const engine::StateInfo&) {
  auto& attack = static_cast<JumperAttack&>(*Body(animator).EnemyAttack);
  if (attack.TargetInAttackArea) attack.CurrentWeaponAttack();
}

void JumperLandingAnimationBehaviour::OnStateEnter(engine::Animator& animator, const engine::StateInfo&) {
  MindOf(Body(animator)).StopMovement();
}
void JumperLandingAnimationBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  MindOf(Body(animator)).Land();
}

// ---- his sounds

static constexpr EntitySound kSounds[] = {{"PlayJump", "JumperJump", EntitySound::Held},
                                          {"StopJump", "JumperJump", EntitySound::Stopped},
                                          {"PlayFall", "JumperFall", EntitySound::Motion},
                                          {"PlayDeath", "JumperDeath", EntitySound::Death}};
DESCRIBE(JumperAudio, DescribeSounds<kSounds>(info);)
