#include "enemies/framework/WalkingEnemy.h"

#include <cmath>

#include "audio/FMODAudioManager.h"
#include "core/LogicManager.h"
#include "core/util/GameplayUtils.h"
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/executions/Executions.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/framework/EnemyInputs.h"
#include "enemies/framework/EntityDisplacement.h"
#include "engine/scene/Time.h"
#include "entities/motion/PlatformCharacterController.h"
#include "entities/senses/VisionCone.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuAudio.h"

// ---- the body

DESCRIBE(WalkingEnemy)

void WalkingEnemy::OnAwake() {
  Enemy::OnAwake();
  AnimatorInyector = Host().GetBelow<EnemyAnimatorInyector>();
  Input = Get<NPCInputs>();
  Collider = Get<SmartPlatformCollider>();
  MotionChecker = Host().GetBelow<EntityMotionChecker>();
  EntExecution = Host().GetBelow<EntityExecution>();
  VisionCone = Host().GetBelow<::VisionCone>();
  Status.CastShadow = true;
}

void WalkingEnemy::OnEnable() {
  Landing = false;
  if (DamageArea && DamageArea->DamageAreaCollider()) DamageArea->EnableCollider(true);
}

void WalkingEnemy::OnUpdate() {
  if (!Target && Core::Logic->Zerizazu) Target = &Core::Logic->Zerizazu->Host();
  if (!Controller) return;
  Status.IsGrounded = Controller->IsGrounded();
  if (std::exchange(Landing, true)) return;
  SetPositionAtStart();
}

void WalkingEnemy::SetPositionAtStart() {
  if (gravityScaleOnceLanded) Controller->PlatformCharacterPhysics().SetGravityScale(*gravityScaleOnceLanded);
  if (Controller->GroundDist() == PlatformCharacterController::kNoGround) return;
  SetPosition(Position() - glm::vec3(0, Controller->GroundDist(), 0));
}

void WalkingEnemy::GetStun(const Hit& hit) {
  constexpr float kFlat = 1;  // degrees
  if (IsStunt || (Controller && std::abs(Controller->SlopeAngle()) >= kFlat)) return;
  Core::Audio->EventOneShotPanned(hit.HitSoundId, Position());
  if (EnemyBehaviour) EnemyBehaviour->Execution();
}

void WalkingEnemy::Die() {
  if (DamageArea) DamageArea->EnableCollider(false);
  if (auto* mind = dynamic_cast<WalkingBehaviour*>(EnemyBehaviour.Get()))
    mind->Death();
  else
    Enemy::Die();
}

// ---- the mind

DESCRIBE(WalkingBehaviour, FIELDS(ActivationDistance, MaxVisibleHeight, MinAttackDistance, AttackCoolDown, Awaken)
                               CALL(Chase, void(glm::vec3)) CALLS(TargetCanBeVisible, ResetCoolDown, Death))

WalkingEnemy& WalkingBehaviour::Body() const { return static_cast<WalkingEnemy&>(*Entity); }

void WalkingBehaviour::OnUpdate() {
  if (IsDead()) return;
  if (!IsAttacking()) _currentAttackLapse += engine::Time::delta;
  if (Awaken || GotParry || !Core::Logic->Zerizazu || DistanceToTarget() > ActivationDistance) return;
  Awaken = true;
  StartBehaviour();
}

void WalkingBehaviour::SetAnimator(engine::AnimatorId parameter, bool value) {
  Body().AnimatorInyector->Set(parameter, value);
}

bool WalkingBehaviour::TargetCanBeVisible() {
  const engine::Object* target = GetTarget();
  if (Body().VisionCone) return Body().VisionCone->CanSeeTarget(target, "Zerizazu");
  return target && std::abs(target->Position().y - Position().y) <= MaxVisibleHeight;
}

// ---- walking and turning

void WalkingBehaviour::Walk() {
  Body().Input->HorizontalInput = SignOf(Entity->Status.Orientation);
  Body().AnimatorInyector->Walk();
}

void WalkingBehaviour::StopMovement() {
  Body().Input->HorizontalInput = 0;
  Body().AnimatorInyector->Stop();
}

void WalkingBehaviour::Chase(glm::vec3 position) {
  LookAtTarget(position);
  if (IsHurt() || TurningAround || IsAttacking() || IsDead())
    StopMovement();
  else
    Walk();
}

void WalkingBehaviour::LookAtTarget(glm::vec3 targetPos) {
  if (turning == Turning::Lazy) return EnemyBehaviour::LookAtTarget(targetPos);
  const auto facing = targetPos.x > Position().x ? EntityOrientation::Right : EntityOrientation::Left;
  if (turning == Turning::AtOnce) return Turn(facing);
  if (Entity->Status.Orientation == facing) return;
  Entity->SetOrientation(facing, false);
  Body().AnimatorInyector->TurnAround();
}

// ---- fighting

void WalkingBehaviour::Attack() {
  if (TurningAround) return;
  StopMovement();
  if (_currentAttackLapse < AttackCoolDown) return;
  ResetCoolDown();
  Body().AnimatorInyector->Attack();
}

void WalkingBehaviour::EnableAttack(bool enable) {
  const auto& weapon = Entity->EnemyAttack ? Entity->EnemyAttack->CurrentEnemyWeapon : nullptr;
  if (!weapon) return;
  for (const auto& area : weapon->AttackAreas)
    if (area && area->WeaponCollider) area->WeaponCollider->SetEnabled(enable);
}

void WalkingBehaviour::Death() {
  StopBehaviour();
  Body().AnimatorInyector->Death();
  StopMovement();
  EnableAttack(false);
}

void WalkingBehaviour::Show(bool shown) {
  Host().SetLayer(engine::Layers::Find(shown ? "Enemy" : "Default"));
  if (Entity->SpriteRenderer) Entity->SpriteRenderer->SetEnabled(shown);
  Body().AnimatorInyector->Play("Idle");
  EnableAttack(shown);
  if (Body().EntExecution) Body().EntExecution->SetEnabled(!shown);
}

// The offered execution shows it, kneeling, in its place.
void WalkingBehaviour::Execution() {
  EnemyBehaviour::Execution();
  if (stunCountsAsParry) GotParry = true;
  StopBehaviour();
  Entity->IsAttacking = false;
  StopMovement();
  Show(false);
  if (const auto& player = Core::Logic->Zerizazu; player && player->Audio) player->Audio->Play("PlaySimpleHitToEnemy");
  if (Body().EntExecution) Body().EntExecution->InstantiateExecution();
}

void WalkingBehaviour::Alive() {
  EnemyBehaviour::Alive();
  GotParry = false;
  StartBehaviour();
  Show(true);
  if (comesRoundAtHalfLife) Entity->SetCurrentLife(Entity->Stats.Life.Base / 2);
}
