/*
 * Runs a walking enemy whose touch hurts and who may carry a chained angel, and a variant of him
 * that paces and shoots. Processioner copies the angel from a template when he lands, then keeps
 * the lowest chain link at the place his root motion gives. His behaviour repeats the contact hit
 * and, through the OnDeath event, ends the angel together with him. The shooter's behaviour counts
 * the cool-down and starts the charge, but the projectile leaves in LaunchProjectile, which is
 * there for a clip to call.
 */
#include "enemies/kinds/procession/Processioner.h"

#include <glm/geometric.hpp>

#include "core/LogicManager.h"
#include "core/util/GameplayUtils.h"
#include "enemies/attacks/BodyChain.h"
#include "enemies/attacks/ProjectileAttacks.h"
#include "enemies/framework/EnemyInputs.h"
#include "enemies/kinds/procession/ChainedAngel.h"
#include "enemies/spawning/BalanceCharts.h"
#include "engine/content/Copy.h"
#include "engine/scene/Time.h"
#include "entities/combat/ContactDamage.h"
#include "entities/motion/RootMotionDriver.h"
#include "levels/LevelInitializer.h"

// ---- the bearer

DESCRIBE(Processioner, FIELDS(ChainedAngelComposition, angelTemplate))
DESCRIBE(ProcessionerBehaviour)

void Processioner::OnAwake() {
  WalkingEnemy::OnAwake();
  ContactDamage = Host().GetBelow<::ContactDamage>();
}

void Processioner::OnUpdate() {
  // Landing has to be read before the base update, which may change it. The angel is thus added in
  // an update that began with Landing still false.
  const bool lands = !Landing;
  WalkingEnemy::OnUpdate();
  if (!ChainedAngelComposition) return;
  if (lands) AddChainedAngel();
  UpdateChainedAngelPosition();
}

// Needs the template, and the link only if the copy has a chain. The link's parent, not the link,
// is hung under his object, so destroying that parent on a later landing takes the old chain away.
void Processioner::AddChainedAngel() {
  if (!angelTemplate) return;
  if (_angelLink) _angelLink->Parent()->Destroy();  // he was revived; that one has died with him
  _rootMotion = Host().GetBelow<RootMotionDriver>();
  ChainedAngel = engine::Copy(*angelTemplate, Position()).GetBelow<::ChainedAngel>();
  if (!ChainedAngel) return;
  // The copy starts without his knowledge of the player, so he hands on his own target and
  // switches its behaviour on himself.
  ChainedAngel->Target = Target;
  ChainedAngel->EnemyBehaviour->SetEnabled(true);
  if (const auto& charts = Core::Logic->CurrentLevelConfig->EnemyStatsImporter) charts->SetEnemyStats(ChainedAngel);
  BodyChainLink* lowest = ChainedAngel->GetLowerLink();
  if (!lowest) return;
  _angelLink = &lowest->Host();
  _angelLink->Parent()->SetParent(&Host());
}

// Moving the lowest link is what makes the chain follow his hand. A flipped sprite needs the
// mirrored root motion position, or the chain would hang on his wrong side.
void Processioner::UpdateChainedAngelPosition() {
  if (!_rootMotion || !_angelLink) return;
  _angelLink->SetPosition(SpriteRenderer->flipX ? _rootMotion->ReversePosition() : _rootMotion->Position());
}

void ProcessionerBehaviour::OnStart() { Entity->OnDeath.Add(this, &ProcessionerBehaviour::OnDeath); }

void ProcessionerBehaviour::OnUpdate() {
  constexpr float kBetweenHits = 0.1f;
  ContactDamage& touch = *BodyAs<Processioner>().ContactDamage;
  // Time adds up only while he lives and the target overlaps; any break sets it back to 0, so a
  // new touch waits the full 0.1 seconds. With frames of 0.04 seconds it reads 0.04, 0.08, 0.12
  // and hits on the third; the 0.02 left over is dropped.
  _contactDamageCooldown = touch.IsTargetOverlapped && !IsDead() ? _contactDamageCooldown + engine::Time::delta : 0;
  if (_contactDamageCooldown < kBetweenHits) return;
  _contactDamageCooldown = 0;
  if (auto* victim = HasTarget() ? GetTarget()->Get<IDamageable>() : nullptr) touch.EntityContactDamage(*victim);
}

// The angel's state machine doubles as the mark that it has not been ended yet: it is switched off
// here before the death animation, so a second call returns early.
void ProcessionerBehaviour::OnDeath() {
  EnableColliders(false);
  const ChainedAngel* angel = BodyAs<Processioner>().ChainedAngel;
  if (!angel || !angel->StateMachine->Enabled()) return;
  angel->StateMachine->SetEnabled(false);
  angel->AnimatorInyector->Death();
}

// ---- the shooter

DESCRIBE(ShooterProcessioner)
DESCRIBE(ShooterProcessionerBehaviour, FIELDS(MaxDistanceReached, ShootCoolDown) CALLS(ResetCoolDown))

void ShooterProcessioner::OnAwake() {
  Processioner::OnAwake();
  ProjectileAttack = Host().GetBelow<BossStraightProjectileAttack>();
  // He stays inactive until OnPlayerSpawn enables the behaviour again.
  EnemyBehaviour->SetEnabled(false);
}

void ShooterProcessionerBehaviour::OnStart() {
  ProcessionerBehaviour::OnStart();
  OriginPosition = {glm::vec2(Position()), 0};
  // Strength is read once here and loses its fraction, so 12.7 gives 12.
  BodyAs<ShooterProcessioner>().ProjectileAttack->ProjectileDamageAmount = int(Entity->Stats.Strength.Final());
  ResetCoolDown();
}

void ShooterProcessionerBehaviour::OnUpdate() {
  ProcessionerBehaviour::OnUpdate();
  if (IsDead() || IsAttacking()) return StopMovement();
  _currentShootCoolDown -= engine::Time::delta;
  // The count goes on below zero while he sees nobody, so he fires as soon as the target comes
  // into sight. ResetCoolDown takes the larger value, which lifts -2 to the full ShootCoolDown.
  if (_currentShootCoolDown <= 0 && CanSeeTarget()) {
    Start(ChargeAndShoot());
    ResetCoolDown();
  }
  Patrol();
}

// The origin moves to each turning point. With a limit of 5 he starts at 0, turns at about 5.1,
// and walks back about as far before he turns again. If the origin stayed put, the distance would
// still be too great on the next update and he would flip at once.
void ShooterProcessionerBehaviour::Patrol() {
  DistanceToOrigin = glm::distance(OriginPosition, Position());
  if (DistanceToOrigin <= MaxDistanceReached) return Move(isMovingForward);
  isMovingForward = !isMovingForward;
  OriginPosition = {glm::vec2(Position()), 0};
}

void ShooterProcessionerBehaviour::Move(bool forward) {
  // Backward means against his facing, and Orientation is left alone: facing -1 and going back
  // gives an input of +1.
  Entity->Input->HorizontalInput = SignOf(Entity->Status.Orientation) * (forward ? 1 : -1);
  SetAnimator("BACK", !forward);
}

// The charge runs beside the updates as a sequence. He may die during the 1.5 seconds, so that is
// asked again before the animator is touched.
engine::Sequence ShooterProcessionerBehaviour::ChargeAndShoot() {
  constexpr float kChargeSeconds = 1.5f;
  auto& driver = static_cast<ShooterProcessionerAnimator&>(*Entity->AnimatorInyector);
  driver.Shoot();
  co_await engine::Seconds(kChargeSeconds);
  if (!IsDead()) driver.ChargeLoop(false);
}

// ---- his clips and sounds

DESCRIBE(ShooterProcessionerAnimator, CALLS(SetAttacking, LaunchProjectile))

void ShooterProcessionerAnimator::SetProjectileShootPosition() {
  MirrorX(BodyAs<ShooterProcessioner>().ProjectileAttack->Host(), OwnerEntity->Status.Orientation);
}

void ShooterProcessionerAnimator::Shoot() {
  Set("SHOOT", true);
  ChargeLoop(true);
}

void ShooterProcessionerAnimator::ChargeLoop(bool charge) {
  BodyAs<Enemy>().Sound("StartChargeLoop");
  Set("CHARGING", charge);
}

void ShooterProcessionerAnimator::Death() {
  Set("SHOOT", false);
  ProcessionerAnimator::Death();
}

void ShooterProcessionerAnimator::LaunchProjectile() {
  auto& shooter = BodyAs<ShooterProcessioner>();
  if (!shooter.Target || shooter.Status.Dead) return;
  const glm::vec2 way = shooter.Target->Position() - shooter.Position();
  // Normalizing a vector of almost no length would divide by zero, so a target on top of him gives
  // a zero direction. Otherwise (3, 4) becomes (0.6, 0.8).
  shooter.ProjectileAttack->Shoot(glm::length(way) > 1e-5f ? glm::normalize(way) : glm::vec2(0));
  shooter.Sound("StopChargeLoop");
  ResetCoolDownAttack();
}

// The first string of an entry is the name that Sound is called with, so renaming one means
// changing its callers too. Start and stop entries share a key in order to act on the same sound.
static constexpr EntitySound kProcessionerSounds[] = {
    {"PlayAttack", ProcesionerAudio::AttackEventKey, EntitySound::Restarted},
    {"StopAttack", ProcesionerAudio::AttackEventKey, EntitySound::Stopped},
    {"SetAttackParam", ProcesionerAudio::AttackEventKey, EntitySound::Moves},
    {.operation = "PlayWalk", .key = ProcesionerAudio::WalkEventKey, .use = EntitySound::Motion, .onlyIfSeen = true},
    {"PlayDeath", ProcesionerAudio::DeathEventKey, EntitySound::Damage},
    {"StartChargeLoop", ProcesionerAudio::ChargeLoop, EntitySound::Held},
    {"StopChargeLoop", ProcesionerAudio::ChargeLoop, EntitySound::Stopped}};
DESCRIBE(ProcesionerAudio, DescribeSounds<kProcessionerSounds>(info);)
