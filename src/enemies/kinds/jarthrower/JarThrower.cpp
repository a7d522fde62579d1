/*
 * Runs the jar thrower's body, the jar he throws, his animation and his sounds. His behaviour asks
 * the animator class for a move, that class sets parameters of the graph, and events in the clips
 * call back UseJumpCurve, ThrowJar and ResetJumpAttack, which act on the body. IsAttacking on the
 * body chooses between two leaps: one pressed through the jump input, from which he throws, and
 * one flown by JumpAttack as an arc to the player. It must therefore be set before a leap is asked
 * for, and it holds until ResetJumpAttack clears it.
 */
#include "enemies/kinds/jarthrower/JarThrower.h"

#include "audio/FMODAudioManager.h"
#include "enemies/framework/EnemyInputs.h"
#include "enemies/kinds/jarthrower/JarThrowerBehaviour.h"
#include "entities/DeathFall.h"
#include "entities/combat/AttackArea.h"
#include "entities/motion/PlatformCharacterController.h"
#include "player/Zerizazu.h"

// ---- the body

DESCRIBE(JarThrower)

void JarThrower::OnAwake() {
  WalkingEnemy::OnAwake();
  AnimatorInjector = Host().GetBelow<JarThrowerAnimator>();
  JumpAttack = Host().GetBelow<BossJumpAttack>();
  JarAttack = Host().GetBelow<BossStraightProjectileAttack>();
  // He decides nothing until OnPlayerSpawn turns the behaviour on again.
  EnemyBehaviour->SetEnabled(false);
}

void JarThrower::OnUpdate() {
  WalkingEnemy::OnUpdate();
  // ThrowJar sets IsFalling, and LookAtTarget refuses to turn him while it holds. Touching the
  // ground gives him back his freedom to turn.
  if (Status.IsGrounded) IsFalling = false;
}

void JarThrower::Jump() {
  // The player's position is read once, at take-off, so a player who moves on can be missed.
  if (Target) JumpAttack->Use(Host(), Target->Position());
}

// His behaviour hears of the death through OnDeath.
void JarThrower::TakeHit(const Hit& hit) {
  // The wound comes first because it can kill him. A dead body then skips the sleep and the flash.
  TakeWound(hit);
  if (Status.Dead) return;
  SleepTimeByHit(hit);
  ShowFlash();
}

void JarThrower::ContactEnter(engine::Collider& other) {
  // Spikes kill him whatever life he has left. The test for Dead keeps a second touch from killing
  // him again.
  if (Status.Dead || other.Host().tag != DeathFall::SPIKE_TRAP_TAG) return;
  Kill();
  Animator->Play("Death");
}

// ---- his jar

DESCRIBE(JarWeapon, FIELDS(ImpactSound, BlastSound) CALLS(Recycle))

void JarWeapon::OnAwake() {
  Animator = Get<engine::Animator>();
  Projectile = Get<StraightProjectile>();
  // The hit is built once, without its damage. ThrowJar fills that in through SetDamage after each
  // shot.
  _jarImpactHit = {.HitSoundId = ImpactSound, .AttackingEntity = &Host(), .DamageElement = DamageElement::Contact};
  AttackAreas.front()->OnEnter.Add(this, &JarWeapon::OnEnter);
  Projectile->OnLifeEndedEvent.Add(this, [this](::Projectile&) { Recycle(); });  // one thrown at the sky meets nothing
}

// The order of the tests matters. The player's own collider takes the hit and the jar flies on, a
// collider on a child of the player is ignored, and whatever is left breaks the jar.
void JarWeapon::OnEnter(ICollisionEmitter&, const Collider2DParam& met) {
  const engine::Object& other = met.Collider2DArg->Host();
  if (other.tag == "Zerizazu") return Attack(_jarImpactHit);
  if (other.GetAbove<Zerizazu>()) return;  // his feet
  Animator->SetTrigger("CRASH");
  Core::Audio->PlaySfx(BlastSound);
  // Stops the jar where it broke, so that the crash clip plays on the spot until it calls Recycle.
  Projectile->velocity = {};
}

// ---- his animation

DESCRIBE(JarThrowerAnimator, CALLS(UseJumpCurve, ThrowJar, ResetJumpAttack, DisableEntity))

void JarThrowerAnimator::OnStart() { Body().JumpAttack->OnJumpLanded.Add(this, &JarThrowerAnimator::OnJumpLanded); }

// Finds the top of the attack leap from the vertical speed, since that leap isn't flown by
// JumpAttack and sends no progress events. At -0.05 he still counts as rising, at -0.2 he has
// passed the top.
void JarThrowerAnimator::OnUpdate() {
  constexpr float kFalls = -0.1f;  // units a second
  const JarThrower& body = Body();
  Set("GROUNDED", body.Status.IsGrounded);
  if (body.IsAttacking && !body.Status.IsGrounded && body.Controller->PlatformCharacterPhysics().VSpeed() < kFalls)
    Set(kAtTheTop, true);
}

// Walking and running exclude each other, but only switching one on clears the other. Walk(false)
// leaves a run going, so StopMovement has to call both. Either call also takes back a jump that
// was asked for.
void JarThrowerAnimator::Walk(bool walk) {
  Set(WalkParam, walk);
  Set(kJump, false);
  if (walk) Set("RUN", false);
}

void JarThrowerAnimator::Run(bool run) {
  Set("RUN", run);
  Set(kJump, false);
  if (run) Set(WalkParam, false);
}

void JarThrowerAnimator::Death() {
  EnemyAnimatorInyector::Death();
  // Without this, a body that dies in mid-arc would play "Landing" over its death when it comes
  // down.
  Body().JumpAttack->OnJumpLanded.Remove(this, &JarThrowerAnimator::OnJumpLanded);
}

void JarThrowerAnimator::DisableEntity() {
  Dispose();
  // Also ends the loop in KeepDying, which runs only while the behaviour is enabled.
  OwnerBehaviour()->SetEnabled(false);
}

// ---- his two jumps

void JarThrowerAnimator::Crouch() {
  Set(kJump, true);
  // A mark left by the leap before would put the new one at its top while he still crouches.
  Set(kAtTheTop, false);
  OwnerBehaviour()->FaceTarget();
}

void JarThrowerAnimator::JumpAttack() {
  Crouch();
  Set(kAttacking, true);
}

// Called in every frame until he has left the ground, so it removes the subscription of the frame before.
void JarThrowerAnimator::JumpChase() {
  auto& advanced = Body().JumpAttack->OnJumpAdvancedEvent;
  advanced.Remove(this, &JarThrowerAnimator::JumpAttackOnOnJumpAdvancedEvent);
  advanced.Add(this, &JarThrowerAnimator::JumpAttackOnOnJumpAdvancedEvent);
  Crouch();
}

// Called by the clip at take-off. The attack leap holds the jump input for a second and keeps the
// facing of the crouch. The chase leap turns to the player once more, as he may have crossed over
// since, and then flies the arc.
void JarThrowerAnimator::UseJumpCurve() {
  constexpr float kHeldSeconds = 1;
  if (Body().IsAttacking) return void(Start(OwnerBehaviour()->JumpPress(kHeldSeconds)));
  OwnerBehaviour()->FaceTarget();
  Body().Jump();
}

void JarThrowerAnimator::JumpAttackOnOnJumpAdvancedEvent(glm::vec2 direction) {
  constexpr float kLevel = 0.1f;
  // The arc still climbs while direction.y is 0.1 or more. The first smaller value, say 0.05,
  // marks the top, and the subscription is dropped so that this happens once in a leap.
  if (direction.y >= kLevel) return;
  Set(kAtTheTop, true);
  Body().JumpAttack->OnJumpAdvancedEvent.Remove(this, &JarThrowerAnimator::JumpAttackOnOnJumpAdvancedEvent);
}

void JarThrowerAnimator::OnJumpLanded() {
  Set(kAttacking, false);
  Set(kAtTheTop, false);
  Play("Landing");
}

void JarThrowerAnimator::ResetJumpAttack() {
  Set(kAttacking, false);
  // Until this is cleared, the attack state won't leave for the chase on losing sight of the
  // player, and Jump keeps choosing the attack leap.
  Body().IsAttacking = false;
}

// ---- his throw

glm::vec2 JarThrowerAnimator::GetTargetPosition(glm::vec2 targetPosition) const {
  // Clamps the aim to the side he faces. If he faces left with his hand at x = 4, a player at 1 is
  // aimed at as he is, while one at 6 becomes 4 and the jar goes straight up or down.
  const float hand = Body().JarAttack->projectileSource->Position().x;
  const bool left = Body().Status.Orientation == EntityOrientation::Left;
  return {left ? std::min(targetPosition.x, hand) : std::max(targetPosition.x, hand), targetPosition.y};
}

void JarThrowerAnimator::ThrowJar() {
  JarThrower& body = Body();
  // Set before the test for a target, so his facing is locked even when no jar leaves his hand.
  body.IsFalling = true;
  if (!body.Target) return;
  BossStraightProjectileAttack& launcher = *body.JarAttack;
  launcher.projectileSpeed = BehaviourAs<JarThrowerBehaviour>().JarProjectileSpeed;
  const glm::vec2 way = GetTargetPosition(body.Target->Position()) - glm::vec2(launcher.projectileSource->Position());
  // Shoot may yield no projectile, and a projectile need not carry a JarWeapon, so both are tested
  // before the damage is set.
  if (const StraightProjectile* shot = launcher.Shoot(way))
    if (auto* jar = shot->Get<JarWeapon>()) jar->SetDamage(body.Stats.Strength.Final());
}

// ---- states of his animation

DESCRIBE(JarThrowerHealingBehaviour)
DESCRIBE(JarThrowerLandingBehaviour)
DESCRIBE(JarThrowerMaxHeightAttackBehaviour)

void JarThrowerHealingBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  // The wander state stands still while IsHealing is set, so leaving the drinking clip is what
  // lets him walk again.
  BehaviourAs<JarThrowerBehaviour>(animator).IsHealing = false;
}

void JarThrowerLandingBehaviour::OnStateEnter(engine::Animator& animator, const engine::StateInfo&) {
  BodyAs<JarThrower>(animator).IsRunLanding = true;
}

void JarThrowerLandingBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  BodyAs<JarThrower>(animator).IsRunLanding = false;
}

void JarThrowerMaxHeightAttackBehaviour::OnStateEnter(engine::Animator& animator, const engine::StateInfo&) {
  PlatformCharacterPhysics& physics = Body(animator).Controller->PlatformCharacterPhysics();
  // The scale must be read before it is zeroed, or the exit would restore 0 and he would never
  // come down.
  DefaultGravityScale = physics.GravityScale();
  physics.SetVSpeed(0);
  physics.SetGravityScale(0);
}

void JarThrowerMaxHeightAttackBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  Body(animator).Controller->PlatformCharacterPhysics().SetGravityScale(DefaultGravityScale);
}

// ---- his sounds

static constexpr EntitySound kSounds[] = {
    {"PlayJarExploding", JarThrowerAudio::JarExplodingEventKey, EntitySound::Attack},
    {"PlayThrowJar", JarThrowerAudio::ThrowJarEventKey, EntitySound::Attack},
    {"PlayJump", JarThrowerAudio::JumpEventKey, EntitySound::Motion},
    {"PlayLanding", JarThrowerAudio::LandingEventKey, EntitySound::Motion},
    {"PlayRun", JarThrowerAudio::RunEventKey, EntitySound::Motion, true},
    {"PlayWalk", JarThrowerAudio::FootstepEventKey, EntitySound::Motion, true},
    {"PlayDeath", JarThrowerAudio::DeathEventKey, EntitySound::Damage}};
DESCRIBE(JarThrowerAudio, DescribeSounds<kSounds>(info);)
