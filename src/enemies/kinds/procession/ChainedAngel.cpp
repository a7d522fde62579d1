/*
 * Drives an enemy that hangs on a chain of body links and strikes by throwing that chain. At the
 * start the lowest link is fixed near the spawn point; the idle state floats and watches, and the
 * attack state times the strikes. The chain's IsAttacking is the shared signal: it holds back the
 * next strike's clock, lets the area deal its hit, and decides whether a blow makes the chain
 * recoil.
 */
#include "enemies/kinds/procession/ChainedAngel.h"

#include <algorithm>

#include "enemies/attacks/BodyChain.h"
#include "enemies/framework/FloatingMotion.h"
#include "enemies/spawning/EnemySpawner.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Time.h"

// ---- the body

DESCRIBE(ChainedAngel, FIELDS(IsAnchored))

ChainedAngel::ChainedAngel() {
  hitSteps = {HitStep::Hurt, HitStep::Death, HitStep::Flash, HitStep::Sleep, HitStep::React};
}

void ChainedAngel::OnAwake() {
  Enemy::OnAwake();
  BodyChainMaster = Host().GetBelow<::BodyChainMaster>();
  FloatingMotion = Host().GetBelow<BellGhostFloatingMotion>();
  // The behaviour starts switched off and plays its part only once it is enabled.
  EnemyBehaviour->SetEnabled(false);
}

void ChainedAngel::OnStart() {
  constexpr float kAnchorDepth = 2;
  Enemy::OnStart();
  // With a spawn point at height 10, the lowest link goes to 8 when anchored and to 10 when not.
  if (BodyChainLink* anchor = GetLowerLink())
    anchor->SetPosition(GetSpawnPosition() - glm::vec3(0, IsAnchored ? kAnchorDepth : 0, 0));
}

BodyChainLink* ChainedAngel::GetLowerLink() const {
  const auto& links = BodyChainMaster->links;
  const auto lowest = std::ranges::min_element(links, {}, [](const auto& link) { return link->Position().y; });
  // An empty chain yields null, which OnStart checks for.
  return lowest == links.end() ? nullptr : lowest->Get();
}

glm::vec3 ChainedAngel::GetSpawnPosition() const {
  for (const EnemySpawnPoint* point : engine::Scene::FindAll<EnemySpawnPoint>())
    if (point->SpawningId == SpawningId) return point->Position();
  // Without a spawn point of the same id, his own position serves.
  return Position();
}

void ChainedAngel::React(const Hit&) {
  if (BodyChainMaster->IsAttacking) BodyChainMaster->Repullo();
}

// ---- watching and striking

DESCRIBE(ChainedAngelBehaviour, FIELDS(AttackLapse, AttackOffsetPosition))

void ChainedAngelBehaviour::OnStart() {
  Entity->StateMachine->SwitchState<ChainedAngelIdleState>();
  Entity->OnDeath.Add(this, &ChainedAngelBehaviour::OnDeath);
}

void ChainedAngelBehaviour::Attack() {
  Angel().BodyChainMaster->SnakeAttack(AttackOffsetPosition);
  Entity->AnimatorInyector->Attack();
  Entity->Sound("PlayAttack");
}

void ChainedAngelBehaviour::OnDeath() {
  // The states stop first, so no new strike can begin once the current one is broken off.
  Entity->StateMachine->SetEnabled(false);
  Angel().BodyChainMaster->ForceStopAttack();
}

void ChainedAngelIdleState::OnStateEnter() { Mind->Angel().FloatingMotion->IsFloating = true; }

void ChainedAngelIdleState::Update() {
  Mind->FaceTarget();
  if (Mind->CanSeeTarget()) Machine->SwitchState<ChainedAngelAttackState>();
}

void ChainedAngelAttackState::OnStateEnter() {
  // Each entry waits a full lapse before the first strike. The patience clock is not reset here,
  // but on the first update that sees the target.
  _currentAttackLapse = 0;
  Mind->Angel().FloatingMotion->IsFloating = false;
}

// Two clocks run against each other. Out of sight, the strike's clock is zeroed and he gives up
// after more than a second; in sight, patience is restored and the strike's clock grows.
void ChainedAngelAttackState::Update() {
  constexpr float kPatience = 1;  // seconds
  Mind->FaceTarget();
  if (!Mind->CanSeeTarget()) {
    _currentAttackLapse = 0;
    _attackAwaitingLapse += engine::Time::delta;
    if (_attackAwaitingLapse > kPatience) Machine->SwitchState<ChainedAngelIdleState>();
    return;
  }
  _attackAwaitingLapse = 0;
  // Standing still during a strike, the clock measures the pause after it: with an AttackLapse of
  // 2, the next comes just over 2 seconds after the chain has finished.
  if (!Mind->Angel().BodyChainMaster->IsAttacking) _currentAttackLapse += engine::Time::delta;
  if (_currentAttackLapse <= Mind->AttackLapse) return;
  _currentAttackLapse = 0;
  Mind->Attack();
}

// ---- its hit

DESCRIBE(ChainedAngelAttack)

Hit ChainedAngelAttack::WeaponHit() const {
  Hit hit = MakeHit();
  hit.forceGuardslide = true;
  return hit;
}

void ChainedAngelAttack::OnStart() {
  WeaponAttack::OnStart();
  auto& area = Host().NeedBelow<AttackArea>();
  area.OnStay.Add(this, &ChainedAngelAttack::OnStay);
  area.OnExit.Add(this, &ChainedAngelAttack::OnExit);
}

// Listening to stay instead of enter also catches a target that was already inside when the strike
// began. The flag then limits it to one hit, though this is called again and again during contact.
// The cast relies on the owner being a ChainedAngel.
void ChainedAngelAttack::OnStay(ICollisionEmitter&, const Collider2DParam&) {
  if (_targetAttacked || !static_cast<ChainedAngel&>(*EntityOwner).BodyChainMaster->IsAttacking) return;
  _targetAttacked = true;
  CurrentWeaponAttack();
}

// ---- its clips and sounds

DESCRIBE(ChainedAngelAnimatorInjector, CALLS(AnimationEvent_Dispose))

void ChainedAngelAnimatorInjector::AnimationEvent_Dispose() { OwnerEntity->Host().Parent()->SetActive(false); }

static constexpr EntitySound kAngelSounds[] = {
    {.operation = "PlayFlap", .key = ChainedAngelAudio::FlyEventKey, .use = EntitySound::Motion, .onlyIfSeen = true},
    {"PlayAttack", ChainedAngelAudio::AttackEventKey, EntitySound::Motion},
    {"PlayDeath", ChainedAngelAudio::DeathEventKey, EntitySound::Damage}};
DESCRIBE(ChainedAngelAudio, DescribeSounds<kAngelSounds>(info);)
