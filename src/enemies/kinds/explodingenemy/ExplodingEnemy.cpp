/*
 * Runs a walking creature from its rising to its blast. Its behaviour class offers the moves that
 * a tree calls, such as Idle, Chase and GoBack, while the animator's state classes mark the stages
 * through flags, the shadow and the attack object. Leaving the explosion state or the vanish state
 * ends its life: both hand it back through ReturnToSpawner and then destroy Root. Touch and blast
 * share one attack method, which tells them apart by the animator's state.
 */
#include "enemies/kinds/explodingenemy/ExplodingEnemy.h"

#include <glm/geometric.hpp>

#include "core/util/GameplayUtils.h"
#include "enemies/kinds/explodingenemy/ReekLeader.h"
#include "engine/picture/Camera.h"
#include "engine/scene/Time.h"

using engine::Animator;
using engine::StateInfo;

// ---- the body

DESCRIBE(ExplodingEnemy, FIELDS(InvisibleTimeBeforeRecycle) CALLS(ReuseObject))

ExplodingEnemy::ExplodingEnemy() {
  gravityScaleOnceLanded = 1;
  hitSteps = {HitStep::Hurt, HitStep::React, HitStep::Sleep};
}

void ExplodingEnemy::OnStart() {
  WalkingEnemy::OnStart();
  Status.CastShadow = false;  // until it has risen
  // The leader must be set by now; one assigned later would not be listened to, and his death
  // would not make this one vanish.
  if (ReekLeader) ReekLeader->OnDeath.Add(this, &ExplodingEnemy::OnDeathReekLeader);
}

void ExplodingEnemy::SetPositionAtStart() {
  WalkingEnemy::SetPositionAtStart();
  // Taken after the base class has placed the body. IsAwayFromStart measures height too, so a
  // point noted before landing could make it seem away from home while it stands there.
  StartPosition = Position();
}

void ExplodingEnemy::OnUpdate() {
  WalkingEnemy::OnUpdate();
  if (IsVisibleFrom(SpriteRenderer)) {
    // The time off screen must be unbroken: with a limit of 2 seconds, 1.5 unseen and one visible
    // frame start the count again from 0.
    _currentInvisibleTime = 0;
    return;
  }
  _currentInvisibleTime += engine::Time::delta;
  // The exchange is reached only when the time is up, and lets this test call Vanish a single time
  // although the count goes on.
  if (_currentInvisibleTime >= InvisibleTimeBeforeRecycle && !std::exchange(_vanishes, true)) Vanish();
}

// Starts the end but does not carry it out: the object is destroyed when the animator leaves the
// vanish state.
void ExplodingEnemy::Vanish() {
  EnemyBehaviour->StopBehaviour();
  AnimatorInyector->Set("VANISH", true);
}

void ExplodingEnemy::ReturnToSpawner() {
  // With no living leader there is no list to be taken off. The calling state destroys the body in
  // either case.
  if (!IsSummoned || !ReekLeader || ReekLeader->Status.Dead) return;
  if (auto* spawner = ReekLeader->Host().GetBelow<ReekSpawner>()) spawner->DisposeReek(Host());
}

void ExplodingEnemy::Destroy() {
  if (!IsSummoned) return;
  Status.CastShadow = false;
  // The spawn point is looked up by this object's Id, so this must run while the object still
  // exists.
  if (auto* spawner = ReekLeader ? ReekLeader->Host().GetBelow<ReekSpawner>() : nullptr)
    spawner->ResetSpawnPoint(Host().Id());
}

// ---- its decisions

DESCRIBE(ExplodingEnemyBehaviour,
         FIELDS(ActivationDistance, MaxTimeAwaitingBeforeGoBack, GroundLayerMask, _myWidth, _myHeight,
                IsChargingExplosion, IsExploding, IsMelting) CALL(Chase, void(glm::vec3))
             CALLS(IsGoingBack, Grounded, TargetCanBeVisible, GoBack, ChargeExplosion))

void ExplodingEnemyBehaviour::OnUpdate() {
  // The blast must not be disturbed by a tree that starts again, hence the test of IsExploding.
  if (DistanceToTarget() <= ActivationDistance && !IsExploding) StartBehaviour();
}

// Looks for ground on the side it faces, so that Chase stops before a ledge. With _myWidth = 2 and
// _myHeight = 1 the probe starts 1.5 units ahead and 2 units down.
bool ExplodingEnemyBehaviour::Grounded() const {
  const float ahead = 0.75f * _myWidth * SignOf(Entity->Status.Orientation);
  return bool(ProbeGround(Position() + Host().Right() * ahead - glm::vec3(0, 2 * _myHeight, 0), 1, GroundLayerMask));
}

bool ExplodingEnemyBehaviour::IsAwayFromStart() const {
  // Within one unit counts as home; without this slack it would have to stop exactly on
  // StartPosition.
  constexpr float kAtHome = 1;
  return glm::distance(glm::vec2(Position()), BodyAs<ExplodingEnemy>().StartPosition) > kAtHome;
}

void ExplodingEnemyBehaviour::Idle() {
  StopMovement();
  if (!IsAwayFromStart()) return;
  // Adds up over the idle frames spent away from home. Chase sets it back to 0 once it really
  // walks.
  _currentTimeAwaitingBeforeGoBack += engine::Time::delta;
  if (_currentTimeAwaitingBeforeGoBack >= MaxTimeAwaitingBeforeGoBack) _isGoingBack = true;
}

void ExplodingEnemyBehaviour::GoBack() {
  // Walks home by way of Chase, so a ledge, a hurt or a turn holds it up here too. _isGoingBack
  // stays set until a later call finds it at home.
  if (IsAwayFromStart()) return Chase(glm::vec3(BodyAs<ExplodingEnemy>().StartPosition, 0));
  _isGoingBack = false;
  StopMovement();
}

void ExplodingEnemyBehaviour::Chase(glm::vec3 position) {
  // Comes before the tests, since Grounded probes on the side it faces and a turn begun here has
  // to hold back the step.
  LookAtTarget(position);
  if (IsHurt() || !Grounded() || TurningAround || IsMelting) return StopMovement();
  // Reached only when it walks: if it is held at a ledge, the waiting time is kept, and Idle can
  // still send it home.
  _currentTimeAwaitingBeforeGoBack = 0;
  Walk();
}

void ExplodingEnemyBehaviour::ChargeExplosion() {
  StopMovement();
  StopBehaviour();
}

// ---- its attack

DESCRIBE(ExplodingEnemyAttack,
         FIELDS(ExplodingAttackAreaSize, ExplodingAttackAreaOffset, ExplosionHitSound) CALLS(SetDefaultAttackAreaSize))
DESCRIBE(ExplodingEnemyAnimatorInyector, CALLS(Swell, DisableExplosionAttack))

void ExplodingEnemyAttack::OnAwake() {
  WeaponAttack::OnAwake();
  // Fetched on waking because OnStart already needs it. The :: names the type, which the member of
  // the same name hides.
  AttackArea = Host().GetBelow<::AttackArea>();
}

void ExplodingEnemyAttack::OnStart() {
  WeaponAttack::OnStart();
  // Noted before a blast can enlarge the area, so that SetDefaultAttackAreaSize can bring it back.
  _defaultAttackAreaSize = AttackArea->WeaponCollider->WorldBounds().Size();
  _defaultAttackAreaOffset = AttackArea->WeaponCollider->Offset();
  AttackArea->OnStay.Add(this, [this](ICollisionEmitter&, const Collider2DParam&) {
    // OnStay can report the same visit repeatedly; _attackDone makes it one hit, until OnExit
    // clears it. After the blast HasExplode stops these hits altogether.
    if (!HasExplode && !std::exchange(_attackDone, true)) CurrentWeaponAttack();
  });
  AttackArea->OnExit.Add(this, [this](ICollisionEmitter&, const Collider2DParam&) { _attackDone = false; });
}

void ExplodingEnemyAttack::Resize(glm::vec2 size, glm::vec2 offset) {
  AttackArea->SetSize(size);
  AttackArea->SetOffset(offset);
}

// Called on touch and by the explosion state. The blast keeps the damage amount from MakeHit,
// while a touch takes ContactDamageAmount instead. The area is enlarged before Attack, so that the
// blast is struck with its full size.
void ExplodingEnemyAttack::CurrentWeaponAttack() {
  Hit hit = MakeHit();
  if (EntityOwner->Animator->IsName("Explode")) {
    hit.DamageType = DamageType::Heavy;
    hit.HitSoundId = ExplosionHitSound;
    Resize(ExplodingAttackAreaSize, ExplodingAttackAreaOffset);
  } else {
    hit.DamageType = DamageType::Normal;
    hit.DamageAmount = ContactDamageAmount;
  }
  CurrentEnemyWeapon->Attack(hit);
}

void ExplodingEnemyAnimatorInyector::DisableExplosionAttack() {
  // The enlarged area can outlast the blast itself; this keeps it from hitting a player who walks
  // in afterwards.
  static_cast<ExplodingEnemyAttack&>(*BodyAs<Enemy>().EnemyAttack).HasExplode = true;
}

// ---- its sounds

static constexpr EntitySound kSounds[] = {
    {"PlayWalk", ExplodingEnemyAudio::WalkEventKey, EntitySound::Motion, true},
    {"PlayDeath", ExplodingEnemyAudio::DeathEventKey, EntitySound::Damage, true},
    {"PlayDeathExplosion", ExplodingEnemyAudio::ExplodingEventKey, EntitySound::Damage, true}};
DESCRIBE(ExplodingEnemyAudio, DescribeSounds<kSounds>(info); CALLS(Appear))

void ExplodingEnemyAudio::Appear() {
  const engine::Camera* camera = engine::Camera::Main();
  if (!camera) return;
  const glm::vec2 at = camera->ToView(Owner->Position());
  // View coordinates run from 0 to 1 across the picture: a body at (0.5, 1.2) is above it and
  // stays silent.
  if (at.x > 0 && at.x < 1 && at.y > 0 && at.y < 1) PlayOneShotEvent(AppearEventKey, FxSoundCategory::Motion);
}

// ---- the states of its animation

DESCRIBE(ExplodingEnemySpawnBehaviour)
DESCRIBE(ExplodingEnemyChargeExplosionBehaviour)
DESCRIBE(ExplodingEnemyExplosionBehaviour)
DESCRIBE(ExplodingEnemyVanishBehaviour)

void ExplodingEnemySpawnBehaviour::OnStateEnter(Animator& animator, const StateInfo&) {
  Body(animator).EnemyAttack->Host().SetActive(false);
  Body(animator).Sound("Appear");
}
void ExplodingEnemySpawnBehaviour::OnStateExit(Animator& animator, const StateInfo&) {
  Body(animator).Status.CastShadow = true;
  // Undoes the switching off in OnStateEnter; without it the creature could not hurt by touch
  // after rising.
  Body(animator).EnemyAttack->Host().SetActive(true);
}

void ExplodingEnemyChargeExplosionBehaviour::OnStateEnter(Animator& animator, const StateInfo&) {
  BehaviourAs<ExplodingEnemyBehaviour>(animator).IsChargingExplosion = true;
}
void ExplodingEnemyChargeExplosionBehaviour::OnStateExit(Animator& animator, const StateInfo&) {
  BehaviourAs<ExplodingEnemyBehaviour>(animator).IsChargingExplosion = false;
}

void ExplodingEnemyExplosionBehaviour::OnStateEnter(Animator& animator, const StateInfo&) {
  // Calls the attack directly, past _attackDone, so a player already hit by touch is struck by the
  // blast as well. The heavy hit depends on the animator answering to "Explode" at this moment.
  Body(animator).EnemyAttack->CurrentWeaponAttack();
  BehaviourAs<ExplodingEnemyBehaviour>(animator).IsExploding = true;
}
void ExplodingEnemyExplosionBehaviour::OnStateExit(Animator& animator, const StateInfo&) {
  BehaviourAs<ExplodingEnemyBehaviour>(animator).IsExploding = false;
  auto& reek = BodyAs<ExplodingEnemy>(animator);
  reek.EndsItself = true;  // if it still lives; whoever counts the dead must hear of it
  reek.KillInstanteneously();
  // Must come before Root is destroyed, because it passes Host() to the leader's spawner.
  reek.ReturnToSpawner();
  reek.Root->Destroy();
}

void ExplodingEnemyVanishBehaviour::OnStateEnter(Animator& animator, const StateInfo&) {
  Body(animator).Status.CastShadow = false;
}
// Unlike the blast, this does not kill it first, so no death is announced from here.
void ExplodingEnemyVanishBehaviour::OnStateExit(Animator& animator, const StateInfo&) {
  BodyAs<ExplodingEnemy>(animator).ReturnToSpawner();
  Body(animator).Root->Destroy();
}
