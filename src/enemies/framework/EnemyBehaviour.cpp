/*
 * Gives the behaviours of all kinds their common base: questions and actions for a behaviour tree,
 * and helpers for walking, jumping and turning. Sensor events and Tick keep PlayerHeard and
 * PlayerSeen up to date, and most questions about the target go through HasTarget, which fills in
 * the player when none is set. Movement is not done here but asked of the body, through its input,
 * its controller and its orientation. Wake has to find the body first, since most methods use
 * Entity unchecked.
 */
#include "enemies/framework/EnemyBehaviour.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "core/LogicManager.h"
#include "core/util/GameplayUtils.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyInputs.h"
#include "enemies/framework/EntityMotionChecker.h"
#include "enemies/framework/LivingTarget.h"
#include "engine/scene/Time.h"
#include "entities/motion/PlatformCharacterController.h"
#include "entities/senses/CollisionSensor.h"
#include "entities/senses/VisionCone.h"
#include "levels/SpawnManager.h"
#include "player/Zerizazu.h"

DESCRIBE(EnemyBehaviour,
         FIELDS(BlockLayerMask, EnableBehaviourOnLoad, targetTime, HearingSensor, VisualSensor, PlayerHeard, PlayerSeen,
                TurningAround, GotParry)
             CALLS(IsDead, IsHurt, SetIsHurt, IsChasing, SetIsChasing, IsAttacking, IsGrounded, IsBlocked,
                   IsTrapDetected, IsPlayerHeard, IsPlayerSeen, IsTurningAround, GetTarget, DistanceToTarget, HasTarget,
                   CanSeeTarget, CanWalk, Death, GetVisualSensor, GetHearingSensor, StartBehaviour, PauseBehaviour,
                   StopBehaviour, ReverseOrientation, LookAtTarget, Idle, Wander, Chase, Attack, Damage, StopMovement,
                   Parry, Execution, Alive))

void EnemyBehaviour::Wake() {
  Entity = Get<::Enemy>();
  BehaviourTree = Get<engine::BehaviourTree>();
  OnAwake();
}

void EnemyBehaviour::Begin() {
  if (HearingSensor) {
    // Set again with each stay event, whichever collider raised it, so the flag follows whether
    // the target lives and not just the moment of entering.
    HearingSensor->SensorTriggerStay.Add(this, [this](engine::Collider&) { PlayerHeard = HasLivingTarget(*Entity); });
    HearingSensor->OnEntityExit.Add(this, [this](::Entity&) { PlayerHeard = false; });
  }
  if (VisualSensor) {
    VisualSensor->SensorTriggerStay.Add(this, [this](engine::Collider&) { PlayerSeen = HasLivingTarget(*Entity); });
    VisualSensor->OnEntityExit.Add(this, [this](::Entity&) { PlayerSeen = false; });
  }
  Watch(Core::Logic->Zerizazu);
  // The player may exist already or be spawned later, even more than once, so both ways lead to
  // Watch.
  SpawnManager::OnPlayerSpawn.Add(this, &EnemyBehaviour::Watch);
  OnStart();
}

void EnemyBehaviour::Watch(Zerizazu* player) {
  if (!player) return;
  // Removing first keeps a single subscription when the same player is passed in twice; otherwise
  // OnPlayerDead would run twice for one death.
  player->OnDead.Remove(this, &EnemyBehaviour::OnPlayerDead);
  player->OnDead.Add(this, &EnemyBehaviour::OnPlayerDead);
}

void EnemyBehaviour::Tick() {
  DeltaTargetTime += engine::Time::delta;
  // HasTarget comes first, as it may set the target that HasLivingTarget then judges.
  if (Entity && HasTarget() && !HasLivingTarget(*Entity)) PlayerHeard = PlayerSeen = false;
  if (EnableBehaviourOnLoad)
    OnUpdate();
  else
    StopBehaviour();
}

// ---- asked by trees

bool EnemyBehaviour::IsDead() const { return Entity->Status.Dead; }
bool EnemyBehaviour::IsHurt() const { return Entity->Status.IsHurt; }
void EnemyBehaviour::SetIsHurt(bool hurt) { Entity->Status.IsHurt = hurt; }
bool EnemyBehaviour::IsChasing() const { return Entity->IsChasing; }
void EnemyBehaviour::SetIsChasing(bool chasing) { Entity->IsChasing = chasing; }
bool EnemyBehaviour::IsAttacking() const { return Entity->IsAttacking; }

// Not a pure question: it may look up the body and store the player as the target. Later code in
// the same condition can therefore use Entity->Target.
bool EnemyBehaviour::HasTarget() {
  if (!Entity) Entity = Host().GetAbove<::Enemy>();
  if (!Entity) return false;  // a thrown weapon has a behaviour, but no body
  if (!Entity->Target && Core::Logic->Zerizazu) Entity->Target = &Core::Logic->Zerizazu->Host();
  return bool(Entity->Target);
}

engine::Object* EnemyBehaviour::GetTarget() {
  if (!HasTarget()) Log::Error("", "ERROR: Zerizazu reference cant be accesed yet");
  return Entity->Target;
}

float EnemyBehaviour::DistanceToTarget() {
  // The largest float stands for "no living target", so a test such as "nearer than 5" fails
  // without a check of its own.
  if (!HasTarget() || !HasLivingTarget(*Entity)) return std::numeric_limits<float>::max();
  return glm::distance(glm::vec2(Entity->Target->Position()), glm::vec2(Position()));
}

bool EnemyBehaviour::CanSeeTarget() {
  return HasTarget() && HasLivingTarget(*Entity) && Entity->VisionCone &&
         Entity->VisionCone->CanSeeTarget(Entity->Target, "Zerizazu");
}

bool EnemyBehaviour::IsTargetWithinHeight(float height) {
  return HasTarget() && HasLivingTarget(*Entity) && std::abs(Entity->Target->Position().y - Position().y) <= height;
}

// The height limit is inclusive and the distance limit is not: with distance 3 and height 1, a
// target 2.9 aside and 1 above counts, but one 3 aside does not. The height test has to stay
// first, since it ensures that there is a target.
bool EnemyBehaviour::IsTargetWithin(float distance, float height) {
  return IsTargetWithinHeight(height) && std::abs(Entity->Target->Position().x - Position().x) < distance;
}

bool EnemyBehaviour::CanWalk() const { return Entity->MotionChecker->HitsFloor && !Entity->MotionChecker->HitsBlock; }

static engine::Collider* ColliderOf(const CollisionSensor* sensor) {
  return sensor ? sensor->SensorCollider2D.Get() : nullptr;
}
engine::Collider* EnemyBehaviour::GetVisualSensor() const { return ColliderOf(VisualSensor); }
engine::Collider* EnemyBehaviour::GetHearingSensor() const { return ColliderOf(HearingSensor); }

bool EnemyBehaviour::DetectTrap(std::span<const engine::Hit> hits) {
  static const int trap = engine::Layers::Find("Trap");
  // A ray may fill fewer entries than the span holds; the test of hit skips the empty ones before
  // their collider is read.
  return std::ranges::any_of(hits, [](const engine::Hit& hit) { return hit && hit.collider->Host().Layer() == trap; });
}

// ---- its tree

void EnemyBehaviour::StartBehaviour() {
  if (BehaviourTree) BehaviourTree->StartTree();
}

void EnemyBehaviour::PauseBehaviour() {
  if (BehaviourTree) BehaviourTree->Pause();
}

// Tick calls this in each frame while EnableBehaviourOnLoad is off, so it acts only on a running
// tree.
void EnemyBehaviour::StopBehaviour() {
  if (BehaviourTree && BehaviourTree->Running()) BehaviourTree->Stop();
}

// ---- walking and turning

void EnemyBehaviour::PushStick() { Entity->Input->HorizontalInput = SignOf(Entity->Status.Orientation); }
void EnemyBehaviour::ReleaseStick() { Entity->Input->HorizontalInput = 0; }

// Letting go of the stick stops further drive, and zeroing the speed removes what is left of the
// motion. Needs both an Input and a Controller.
void EnemyBehaviour::Halt() {
  ReleaseStick();
  Entity->Controller->PlatformCharacterPhysics().SetHSpeed(0);
}

// Holds the jump for the given seconds or until the body stops rising, whichever comes first.
// Without a controller the speed reads 0, and the full time is held.
engine::Sequence EnemyBehaviour::JumpPress(float seconds) {
  Entity->Input->Jump = true;
  bool rises = false;
  for (float held = 0; held < seconds; held += engine::Time::delta) {
    co_await engine::NextFrame();
    const float speed = Entity->Controller ? Entity->Controller->PlatformCharacterPhysics().VSpeed() : 0;
    // The speed can still be 0 in the frames before take-off, so falling to 0 ends the press only
    // once a rise has been seen.
    if (rises && speed <= 0) break;
    rises |= speed > 0;
  }
  Entity->Input->Jump = false;
}

void EnemyBehaviour::FaceTarget() {
  if (HasTarget()) LookAtTarget(Entity->Target->Position());
}

// Unlike LookAtTarget it has neither a delay nor a zone around the target in which nothing
// happens; at an equal x it turns left.
void EnemyBehaviour::TurnAtOnce(glm::vec3 targetPos) {
  Turn(targetPos.x > Position().x ? EntityOrientation::Right : EntityOrientation::Left);
}

// Goes past Turn, so OnTurning is not called.
void EnemyBehaviour::ReverseOrientation() { Entity->SetOrientation(Opposite(Entity->Status.Orientation)); }

void EnemyBehaviour::Turn(EntityOrientation facing) {
  if (Entity->Status.Orientation == facing) return;
  // Runs while Status still holds the old facing.
  OnTurning();
  Entity->SetOrientation(facing);
}

void EnemyBehaviour::LookAtTarget(glm::vec3 targetPos) {
  constexpr float kTooNear = 1;
  if (IsDead()) return;
  // Tick adds to the same timer, so when this is called in each frame too, a targetTime of 1 is
  // reached after about half a second. The timer restarts even if no turn follows.
  DeltaTargetTime += engine::Time::delta;
  if (DeltaTargetTime < targetTime) return;
  DeltaTargetTime = 0;
  const float x = Entity->Position().x;
  // With a target at x 10, it turns left from 11 upwards and right below 9. In between it keeps
  // its facing, which stops it from flipping to and fro when it stands on the target.
  if (x >= targetPos.x + kTooNear) return Turn(EntityOrientation::Left);
  if (x < targetPos.x - kTooNear) Turn(EntityOrientation::Right);
}

// ---- what happens to it

void EnemyBehaviour::Execution() { Entity->IsStunt = true; }
void EnemyBehaviour::Alive() { Entity->IsStunt = false; }

void EnemyBehaviour::Death() {
  // The tree is stopped first, so that it gives no more orders to a dying body. The animator is
  // then told through the driver if there is one, or else directly, if it knows the parameter.
  StopBehaviour();
  if (Entity->AnimatorInyector)
    Entity->AnimatorInyector->Death();
  else if (Entity->Animator && Entity->Animator->HasParameter("DEATH"))
    SetAnimator("DEATH", true);
}

void EnemyBehaviour::SetAnimator(engine::AnimatorId parameter, bool value) {
  if (Entity->Animator) Entity->Animator->Set(parameter, value);
}

// Keeps no record of earlier states: enabling also switches on colliders that were turned off one
// by one before.
void EnemyBehaviour::EnableColliders(bool enable) {
  for (engine::Collider* collider : Host().GetAllBelow<engine::Collider>()) collider->SetEnabled(enable);
}
