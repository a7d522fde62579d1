/*
 * Keeps an enemy's view of its target up to date and carries each hit through a list of steps.
 * OnAwake finds the parts that the rest works with; most are optional, so they are tested before
 * use. A hit enters by Damage, and TakeHit runs hitSteps in order until one of them ends it: by
 * ignoring it, guarding, stunning or dying. A stun leads through Execution and GetStun to the
 * EnemyBehaviour; OfferExecution then swaps the body for the Execution object, and ComeRound swaps
 * it back.
 */
#include "enemies/framework/Enemy.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "analytics/MetricManager.h"
#include "audio/FMODAudioManager.h"
#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "core/util/GameplayUtils.h"
#include "effects/ColorFlash.h"
#include "effects/MasterShaderEffects.h"
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/executions/Executions.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyBehaviour.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/framework/EnemyInputs.h"
#include "enemies/framework/EnemySensors.h"
#include "enemies/framework/EntityMotionChecker.h"
#include "enemies/framework/LivingTarget.h"
#include "entities/StateMachine.h"
#include "entities/audio/EntityAudio.h"
#include "entities/motion/PlatformCharacterController.h"
#include "entities/senses/VisionCone.h"
#include "levels/LevelMarkers.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuAudio.h"
#include "player/sword/ActiveRiposte.h"
#include "player/sword/LungeAttack.h"
#include "story/DialogManager.h"
#include "ui/UIManager.h"

DESCRIBE(Enemy, FIELDS(CanGuard, GuardEffect, GuardEffectOffset, Guard, bleedOnImpact, sparksOnImpact, UseHealthBar,
                       healthOffset, DisableBehaviourWhenInvisible, IsParryable, ActivationRange, ExecutionChance,
                       StuntTime, purgePointsWhenDead, DamageByContact, Territory))

Core::SimpleEvent Enemy::OnExecutionFired;

void Enemy::OnAwake() {
  if (!Root) Root = &Host();
  // The place where it starts; Strays measures from here.
  _home = Position().x;
  EnemyBehaviour = Get<::EnemyBehaviour>();
  Controller = Get<PlatformCharacterController>();
  DamageArea = Host().GetBelow<EnemyDamageArea>();
  EnemyAttack = Host().GetBelow<::EnemyAttack>();
  EnemyFloorChecker = Host().GetBelow<::EnemyFloorChecker>();
  EnemyBumper = Host().GetBelow<::EnemyBumper>();
  Input = Host().GetBelow<NPCInputs>();
  AnimatorInyector = Host().GetBelow<EnemyAnimatorInyector>();
  Audio = Host().GetBelow<EntityAudio>();
  StateMachine = Host().GetBelow<::StateMachine>();
  VisionCone = Host().GetBelow<::VisionCone>();
  MotionChecker = Host().GetBelow<EntityMotionChecker>();
  EntExecution = Host().GetBelow<EntityExecution>();
  ColorFlash = Host().GetBelow<::ColorFlash>();
  DamageEffect = Host().GetBelow<MasterShaderEffects>();
}

void Enemy::OnStart() {
  constexpr int kGuardEffects = 3;
  if (CanGuard) PreparePoolOnce(GuardEffect, kGuardEffects);
  spriteRenderer = Host().GetBelow<engine::SpriteRenderer>();
  if (UseHealthBar) Core::UI->AttachHealthBarToEnemy(*this);
}

// The target comes first, so that whatever Entity::Begin runs already finds Target and
// DistanceToTarget set.
void Enemy::Begin() {
  TrackTarget();
  Entity::Begin();
}

void Enemy::Tick() {
  TrackTarget();
  OnUpdate();
}

// A Target that was set by other code is kept; the player only fills an empty one. OnPlayerSpawn
// is called once in the enemy's life, in the first frame that has a player. Without a living
// target the distance is the largest float, so that no test for being in range succeeds.
void Enemy::TrackTarget() {
  if (Zerizazu* player = Core::Logic->Zerizazu) {
    if (!Target) Target = &player->Host();
    if (!std::exchange(_metPlayer, true)) OnPlayerSpawn(*player);
  }
  DistanceToTarget = HasLivingTarget(*this) ? glm::distance(glm::vec2(Target->Position()), glm::vec2(Position()))
                                            : std::numeric_limits<float>::max();
}

// A target other than the player counts as long as it exists. The player counts only while he is
// alive, isn't held by a dialog and is inside the territory.
bool HasLivingTarget(const Enemy& enemy) {
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (!player || enemy.Target != &player->Host()) return bool(enemy.Target);
  return !player->Status.Dead && !Core::Dialog->HoldsPlayer() && enemy.HasInTerritory(player->Position().x);
}

// True only outside the territory and while it faces away from where it started. With its home at
// 10 and itself at 14, it strays when it faces right, but not once it has turned back.
bool Enemy::Strays() const {
  return !HasInTerritory(Position().x) && (Position().x - _home) * SignOf(Status.Orientation) > 0;
}

void Enemy::Sound(std::string_view operation) {
  if (Audio) Audio->Perform(operation);
}

// ---- standing and moving

void Enemy::LandByController() {
  // kNoGround is no distance, so it must not be subtracted.
  if (!Controller || Controller->GroundDist() == PlatformCharacterController::kNoGround) return;
  SetPosition(Position() - glm::vec3(0, Controller->GroundDist(), 0));
}

// Puts its origin heightAboveFloor over the floor. From y = 5 with the floor 3 below and a height
// of 1, it moves by 1 - 3 to y = 3, which is 1 above the floor at 2. It needs an EnemyBehaviour
// for the layer mask, and does nothing if the ray finds no floor.
void Enemy::LandByRay(float length, float heightAboveFloor) {
  const engine::Hit floor = ProbeGround(Position(), length, EnemyBehaviour->BlockLayerMask);
  if (floor) SetPosition(Position() + glm::vec3(0, heightAboveFloor - floor.distance, 0));
}

void Enemy::EnablePhysics(bool enable) {
  // A repeated call returns here, so the behaviour isn't started or paused twice.
  if (!Controller || Controller->Enabled() == enable) return;
  Controller->SetEnabled(enable);
  if (EnemyBehaviour) enable ? EnemyBehaviour->StartBehaviour() : EnemyBehaviour->PauseBehaviour();
}

void Enemy::EnablePhysicsAndCollisions(bool enable) {
  if (!Controller) return;
  // This has to come before EnablePhysics, after which Enabled() equals `enable` and the gravity
  // would never change.
  if (Controller->Enabled() != enable) Controller->PlatformCharacterPhysics().SetGravityScale(enable ? 1 : 0);
  // The qualified name calls this version even where a derived class has its own.
  Enemy::EnablePhysics(enable);
  if (Input) Input->SetEnabled(enable);
  Controller->SmartPlatformCollider()->EnableCollision2D = enable;
}

// ---- being hit

void Enemy::Damage(Hit hit) {
  if (!Status.Dead) TakeHit(hit);
}

void Enemy::TakeHit(const Hit& hit) {
  for (const HitStep step : hitSteps)
    if (Ends(step, hit)) return;
}

// Only the first four steps can end a hit. The others do their part and let the next one run, so
// their order in hitSteps decides what a guarded, stunning or deadly hit still does.
bool Enemy::Ends(HitStep step, const Hit& hit) {
  // clang-format off
  switch (step) {
    case HitStep::Ignore:    return Ignores(hit);
    case HitStep::Guard:     return Blocks(hit);
    case HitStep::Execution: return FallsStunned(hit);
    case HitStep::Death:     return FallsDead();
    case HitStep::Sound:     PlayHitSound(hit); break;
    case HitStep::Hurt:      TakeWound(hit); break;
    case HitStep::EndParry:  EndParry(); break;
    case HitStep::Flash:     ShowFlash(); break;
    case HitStep::Blink:     ShowBlink(); break;
    case HitStep::React:     React(hit); break;
    case HitStep::Turn:      FaceAttacker(hit); break;
    case HitStep::Push:      PushAway(hit); break;
    case HitStep::Sleep:     SleepTimeByHit(hit); break;
  }
  // clang-format on
  return false;
}

bool Enemy::Blocks(const Hit& hit) {
  if (!GuardHit(hit)) return false;
  Guarded(hit);
  return true;
}

// Once Execution says yes the hit is over, even if GetStun then refuses because of a slope or an
// earlier stun.
bool Enemy::FallsStunned(const Hit& hit) {
  if (!Execution(hit)) return false;
  GetStun(hit);
  return true;
}

// Damage lets no dead enemy in, so this can only see a death that an earlier step of the same hit
// caused. Hurt therefore has to come before Death.
bool Enemy::FallsDead() {
  if (!Status.Dead) return false;
  Die();
  return true;
}

void Enemy::PlayHitSound(const Hit& hit) { Core::Audio->EventOneShotPanned(hit.HitSoundId.Text(), Position()); }

void Enemy::TakeWound(const Hit& hit) {
  if (DamageArea) DamageArea->TakeDamage(hit);
}

void Enemy::EndParry() {
  if (EnemyBehaviour) EnemyBehaviour->GotParry = false;
}

void Enemy::ShowFlash() {
  if (ColorFlash) ColorFlash->TriggerColorFlash();
}

void Enemy::ShowBlink() {
  if (DamageEffect) DamageEffect->DamageEffectBlink(0, blinkSeconds);
}

void Enemy::React(const Hit&) {
  if (EnemyBehaviour) EnemyBehaviour->Damage();
}

void Enemy::FaceAttacker(const Hit& hit) {
  if (EnemyBehaviour && hit.AttackingEntity) EnemyBehaviour->LookAtTarget(hit.AttackingEntity->Position());
}

void Enemy::PushAway(const Hit& hit) {
  if (hit.AttackingEntity) HitDisplacement(hit.AttackingEntity->Position(), hit.DamageType);
}

// The collider goes first, so that the body can't be hit while it dies. Without an EnemyBehaviour
// the animator is triggered directly, if its graph knows "DEATH".
void Enemy::Die() {
  if (DamageArea) DamageArea->EnableCollider(false);
  if (EnemyBehaviour)
    EnemyBehaviour->Death();
  else if (Animator && Animator->HasParameter("DEATH"))
    Animator->SetTrigger("DEATH");
}

void Enemy::Parry() {
  if (EnemyBehaviour) EnemyBehaviour->Parry();
}

// Compares the plain amount of the hit. Exactly enough counts as deadly: 20 against a life of 20.
bool Enemy::WillDieByHit(const Hit& hit) const { return CurrentLife() <= hit.DamageAmount; }

// ---- guard

bool Enemy::IsAttackerAtRight(const Hit& hit) const {
  // A hit without an attacker counts as coming from the right.
  return !hit.AttackingEntity || hit.AttackingEntity->Position().x >= Position().x;
}

bool Enemy::IsHitOnGuardedSide(const Hit& hit) const {
  if (Guard == GuardSide::Both) return true;
  // In front means that the attacker's side and the facing agree, be it both right or both left. A
  // hit without an attacker has no side, so only GuardSide::Both stops it.
  const bool inFront = IsAttackerAtRight(hit) == (Status.Orientation == EntityOrientation::Right);
  return hit.AttackingEntity && inFront == (Guard == GuardSide::Front);
}

bool Enemy::GuardHit(const Hit& hit) {
  if (!IsHitGuarded(hit)) return false;
  InstantiateGuardEffect(IsAttackerAtRight(hit) ? 1 : -1);
  OnHitGuarded(hit);
  return true;
}

void Enemy::InstantiateGuardEffect(float offsetSign) {
  const glm::vec3 place = Position() + glm::vec3(GuardEffectOffset.x * offsetSign, GuardEffectOffset.y, 0);
  engine::Object* effect = TakeFromPool(GuardEffect, place);
  if (auto* renderer = effect ? effect->GetBelow<engine::SpriteRenderer>() : nullptr) renderer->flipX = offsetSign < 0;
}

// ---- executions

bool Enemy::IsOnNonExecutionPlatform() const {
  // No floor within this reach counts as forbidden ground, too, so an enemy high in the air can't
  // be executed. One-way platforms count as floor.
  constexpr float kReach = 2.5f;
  const SmartPlatformCollider* feet = Controller ? Controller->SmartPlatformCollider() : nullptr;
  const engine::LayerMask floors =
      feet ? feet->LayerCollision | feet->OneWayCollisionDown : engine::LayerMask::Named("Floor");
  const engine::Hit floor = engine::Physics::Ray(Position(), -Host().Up(), kReach, floors);
  return !floor || floor.collider->Host().GetBelow<NonExecutionPlatform>();
}

// A riposte always stuns, and so do the two stun types of damage. A Heavy hit stuns if it would kill and the
// ExecutionController allows it, or if it is a charged attack or a lunge that interrupts the enemy's attack.
bool Enemy::TurnsIntoExecution(const Hit& hit) {
  // The caller must have made sure that there is a player.
  const Zerizazu& player = *Core::Logic->Zerizazu;
  const bool kills = WillDieByHit(hit), heavy = hit.DamageType == DamageType::Heavy;
  const bool mayKill = (player.ActiveRiposte && player.ActiveRiposte->IsTriggeredRiposte) ||
                       (kills && heavy && Core::Logic->ExecutionController->CurrentEnemyCanBeExecuted);
  if (hit.DamageType == DamageType::Stunt) return true;
  // If it doesn't kill, it stuns. If it does, an execution already on offer is brought to its end,
  // and only a riposte can still stun, since the other half of mayKill needs a Heavy hit.
  if (hit.DamageType == DamageType::OptionalStunt) {
    if (!kills) return true;
    if (auto* offered = Host().GetBelow<EntityExecution>()) offered->DestroyExecution();
    return mayKill;
  }
  const bool opensAttackers =
      heavy && (player.ReleaseChargedAttack() || (player.LungeAttack && player.LungeAttack->Casting()));
  return mayKill || (opensAttackers && IsAttacking);
}

// Decides whether the hit stuns and settles its damage. A deadly hit is cut down so that one point
// of life is left to finish: at a life of 30, a hit of 50 becomes 29. On forbidden ground the
// result is false, so the hit goes on to the later steps.
bool Enemy::Execution(const Hit& hit) {
  const bool groundAllows = !IsOnNonExecutionPlatform();
  if (DebugExecutionActive && groundAllows) return true;
  const bool kills = WillDieByHit(hit);
  if (!IsExecutable || !Core::Logic->Zerizazu || !TurnsIntoExecution(hit)) return false;
  Core::Metrics->CustomEvent("EXECUTION_SUCCESS");
  // If the ground forbids executions, the step Hurt deals the hit next, and it must not count twice.
  if (groundAllows || kills) Damage(kills ? CurrentLife() - 1 : hit.DamageAmount);
  const auto& riposte = Core::Logic->Zerizazu->ActiveRiposte;
  if (riposte && riposte->IsTriggeredRiposte) riposte->MakeRiposte();
  // Starts the ExecutionController's count anew, even where the ground then forbids the execution.
  OnExecutionFired();
  return groundAllows;
}

void Enemy::GetStun(const Hit& hit) {
  constexpr float kFlat = 1;  // degrees
  if (IsStunt || !EntExecution || !EnemyBehaviour) return;
  // Stuns only on nearly level ground; an enemy without a Controller counts as standing level.
  if (Controller && std::abs(Controller->SlopeAngle()) >= kFlat) return;
  // Played here because the hit ends with the stun, and a Sound step after it wouldn't run.
  PlayHitSound(hit);
  EnemyBehaviour->Execution();
}

// Body and execution exclude each other: while the body is hidden, its sprite and attack are off,
// it and its damage area lie on the layer "Default", and EntExecution is on.
void Enemy::ShowBody(bool shown) {
  const int layer = engine::Layers::Find(shown ? "Enemy" : "Default");
  Host().SetLayer(layer);
  if (DamageArea) DamageArea->DamageAreaCollider()->Host().SetLayer(layer);
  if (SpriteRenderer) SpriteRenderer->SetEnabled(shown);
  if (Animator && Animator->HasState("Idle")) Animator->Play("Idle");
  if (EnemyAttack) EnemyAttack->SetEnabled(shown);
  if (EntExecution) EntExecution->SetEnabled(!shown);
}

void Enemy::OfferExecution() {
  if (const auto& player = Core::Logic->Zerizazu; player && player->Audio) player->Audio->Play("PlaySimpleHitToEnemy");
  OfferExecutionSilently();
}

// The body is hidden first, which also enables EntExecution before it sets out its object.
void Enemy::OfferExecutionSilently() {
  IsAttacking = false;
  ShowBody(false);
  if (EntExecution) EntExecution->InstantiateExecution();
}

void Enemy::ComeRound() { ShowBody(true); }

// Half of the base life, whatever was left: with a base of 80 it comes round with 40, even if the
// stunning hit had left it 1.
void Enemy::ComeRoundAtHalfLife() {
  ComeRound();
  SetCurrentLife(Stats.Life.Base / 2);
}
