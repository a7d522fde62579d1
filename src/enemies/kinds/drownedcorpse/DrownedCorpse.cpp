#include "enemies/kinds/drownedcorpse/DrownedCorpse.h"

#include <cmath>

#include "audio/FMODAudioManager.h"
#include "core/util/GameplayUtils.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/framework/EnemyInputs.h"
#include "enemies/framework/EntityDisplacement.h"
#include "engine/content/Copy.h"
#include "engine/math/Random.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "entities/combat/AttackArea.h"
#include "entities/motion/PlatformCharacterController.h"

DESCRIBE(DrownedCorpse, FIELDS(drownedCorpseHelmets))
DESCRIBE(DrownedCorpseHelmet)

// ---- the body

void DrownedCorpse::OnStart() {
  WalkingEnemy::OnStart();
  SetHelmet();
}

void DrownedCorpse::SetHelmet() {
  if (drownedCorpseHelmets.empty() || Helmet) return;
  const auto& prefab = engine::Random::Pick(drownedCorpseHelmets);
  Helmet =
      prefab ? engine::Copy(*prefab, Position(), 0, Host().Parent()).GetBelow<DrownedCorpseHelmet>(engine::Search::All)
             : nullptr;
  if (Helmet) Helmet->Initialize(this);
}

void DrownedCorpse::React(const Hit& hit) {
  if (!hit.HitSoundId.empty()) Core::Audio->EventOneShotPanned(hit.HitSoundId, Position());
  EnemyBehaviour->Damage();
}

void DrownedCorpseHelmet::Initialize(Entity* owner) { _owner = owner; }

void DrownedCorpseHelmet::OnEnable() {
  auto* renderer = Get<engine::SpriteRenderer>();
  if (_owner && renderer) renderer->flipX = _owner->Status.Orientation == EntityOrientation::Left;
}

// ---- his mind

DESCRIBE(DrownedCorpseBehaviour,
         FIELDS(MinChasingTime, MaxChasingTime, minSleepTime, maxSleepTime, MaxTimeAwaitingBeforeChase))

void DrownedCorpseBehaviour::OnStart() {
  SleepAgain();
  Show(false);
  if (engine::Random::Unit() > 0.5f) LookAtTarget(Position() - glm::vec3(1, 0, 0));
}

void DrownedCorpseBehaviour::OnUpdate() {
  if (CurrentCorpseState == CorpseState::Chase) return Chase(GetTarget());
  Sleep();
}

void DrownedCorpseBehaviour::SwitchToState(CorpseState targetState) {
  CurrentCorpseState = targetState;
  StateMachine& states = *Get<StateMachine>();
  if (targetState == CorpseState::Chase)
    states.SwitchState<DrownedCorpseChaseState>();
  else
    states.SwitchState<DrownedCorpseSleepState>();
}

void DrownedCorpseBehaviour::SleepAgain() {
  sleepTime = engine::Random::Range(minSleepTime, maxSleepTime);
  SwitchToState(CorpseState::Sleep);
}

void DrownedCorpseBehaviour::Sleep() {
  currentChasingTimeAfterLostTarget = engine::Random::Range(MinChasingTime, MaxChasingTime);
  sleepTime -= engine::Time::delta;
  if (sleepTime < 0 && Entity->Target && IsNear() && TargetCanBeVisible()) SwitchToState(CorpseState::Chase);
}

bool DrownedCorpseBehaviour::IsNear() const {
  const glm::vec3 away = Entity->Target->Position() - Position();
  return std::abs(away.y) <= MaxVisibleHeight && std::abs(away.x) < ActivationDistance;
}

void DrownedCorpseBehaviour::Damage() {
  SleepAgain();
  SetAnimator("DAMAGE", true);
  Show(false);
}

// ---- his run

void DrownedCorpseBehaviour::Chase(engine::Object* target) {
  const bool lost = target && TargetIsLost(target->Position());
  if (lost) currentChasingTimeAfterLostTarget -= engine::Time::delta;
  if (!IsAtAnEnd() && !(lost && currentChasingTimeAfterLostTarget <= 0)) return;
  if (IsAtAnEnd()) StopMovement();
  Show(false);
  SleepAgain();
}

bool DrownedCorpseBehaviour::IsAtAnEnd() const {
  return !Body().MotionChecker->HitsFloor || Body().MotionChecker->HitsBlock;
}

// Who doesn't move yet has lost nobody.
bool DrownedCorpseBehaviour::TargetIsLost(glm::vec3 position) const {
  constexpr float kMoves = 0.1f;
  const float speed = Body().Controller->PlatformCharacterPhysics().HSpeed(), ahead = position.x - Position().x;
  return speed > kMoves ? ahead < 0 : speed < 0 && ahead > 0;
}

void DrownedCorpseBehaviour::RunOn() {
  SetIsChasing(true);
  Body().Input->HorizontalInput = SignOf(Entity->Status.Orientation);
}

void DrownedCorpseBehaviour::StopMovement() {
  Body().Input->HorizontalInput = 0;
  Body().Controller->PlatformCharacterPhysics().SetHSpeed(0);
}

void DrownedCorpseBehaviour::StopMovement(float elapse) {
  Body().Input->HorizontalInput = 0;
  PlatformCharacterPhysics* physics = &Body().Controller->PlatformCharacterPhysics();
  engine::Tween::Value(
      this, [physics] { return physics->HSpeed(); }, [physics](float now) { physics->SetHSpeed(now); }, 0.f, elapse);
}

void DrownedCorpseBehaviour::LookAtTarget(glm::vec3 targetPos) {
  WalkingBehaviour::LookAtTarget(targetPos);
  MirrorX(Entity->DamageArea->DamageAreaCollider()->Host(), Entity->Status.Orientation);
}

void DrownedCorpseBehaviour::Show(bool risen) { SetAnimator("VANISH", !risen); }

// ---- his states

void DrownedCorpseSleepState::OnStateEnter() {
  constexpr float VanishAfterRunAnimDuration = 0.75f;
  Mind->Entity->DamageByContact = false;
  Mind->StopMovement(VanishAfterRunAnimDuration);
}

void DrownedCorpseSleepState::Update() {
  if (Mind->IsAtAnEnd()) Mind->StopMovement();
}

void DrownedCorpseChaseState::OnStateEnter() {
  if (Mind->Entity->Target) Mind->LookAtTarget(Mind->Entity->Target->Position());
  Mind->Show(true);
  Mind->Run(false);
  timeoutBeforeChase = 0;
}

void DrownedCorpseChaseState::Update() {
  timeoutBeforeChase += engine::Time::delta;
  if (timeoutBeforeChase < Mind->MaxTimeAwaitingBeforeChase) return;
  Mind->Run(true);
  if (!Mind->Entity->Animator->IsName("Run")) return;
  if (Mind->IsAtAnEnd() || Mind->IsDead()) return Mind->StopMovement();
  Mind->RunOn();
}

// ---- his blows

DESCRIBE(DrownedCorpseAttack)
DESCRIBE(DrownedCorpseWeapon)

void DrownedCorpseAttack::OnStart() {
  WeaponAttack::OnStart();
  auto* area = Host().GetBelow<AttackArea>(engine::Search::All);
  if (!area) return;
  area->OnStay.Add(this, [this](ICollisionEmitter&, const Collider2DParam&) {
    const Enemy& body = static_cast<Enemy&>(*EntityOwner);
    if (!body.Status.Dead && body.IsChasing && !std::exchange(_attackDone, true)) CurrentWeaponAttack();
  });
  area->OnExit.Add(this, [this](ICollisionEmitter&, const Collider2DParam&) { _attackDone = false; });
}

// ---- what his clips say

DESCRIBE(DrownedCorpseAnimatorInjector,
         CALLS(AnimEvent_EnableDamageArea, AnimEvent_DisableDamageArea, ShowHelmet, HideHelmet))

void DrownedCorpseAnimatorInjector::EnableDamageArea(bool enable) {
  static_cast<Enemy&>(*OwnerEntity).DamageArea->EnableCollider(enable);
}

void DrownedCorpseAnimatorInjector::ShowHelmet() {
  const auto& helmet = static_cast<DrownedCorpse&>(*OwnerEntity).Helmet;
  if (!helmet) return;
  helmet->Host().SetActive(true);
  helmet->SetPosition(OwnerEntity->Position());
}

void DrownedCorpseAnimatorInjector::HideHelmet() {
  const auto& helmet = static_cast<DrownedCorpse&>(*OwnerEntity).Helmet;
  if (helmet) helmet->Host().SetActive(false);
}

static constexpr EntitySound kSounds[] = {{"PlayRun", "DrownedCorpseRun", EntitySound::Motion},
                                          {"PlayHidden", "DrownedCorpseHidden", EntitySound::Motion},
                                          {"PlayWakeup", "DronwedCorpseWakeUp", EntitySound::Motion},
                                          {"PlayDamageHidden", "DrownedCorpseDamageHidden", EntitySound::Damage}};
DESCRIBE(DrownedCorpseAudio, DescribeSounds<kSounds>(info);)
