/*
 * Makes a corpse lie in wait, rise, run past the player and sink again. OnUpdate goes by
 * CurrentCorpseState: asleep, it counts sleepTime down and looks for the player; in the chase, it
 * decides when the run is over. SwitchToState sets that value together with the state machine,
 * whose two state classes do the moving and animating. The end of a run and a blow both lead back
 * through SleepAgain. The attack waits for IsChasing, which the chase state raises once the run
 * clip plays.
 */
#include "enemies/kinds/drownedcorpse/DrownedCorpse.h"

#include "core/util/GameplayUtils.h"
#include "enemies/framework/EnemyDamageArea.h"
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
  Landing = true;
  // The body must be in its place first, since SetHelmet puts the copy at Position().
  SetPositionAtStart();
  SetHelmet();
}

// The copy hangs under the body's parent, beside him and not below him, so it does not follow him
// when he runs. A second call keeps the first helmet, and an empty entry in the list leaves him
// without one.
void DrownedCorpse::SetHelmet() {
  if (drownedCorpseHelmets.empty() || Helmet) return;
  const auto& prefab = engine::Random::Pick(drownedCorpseHelmets);
  Helmet =
      prefab ? engine::Copy(*prefab, Position(), 0, Host().Parent()).GetBelow<DrownedCorpseHelmet>(engine::Search::All)
             : nullptr;
  if (Helmet) Helmet->Initialize(this);
}

void DrownedCorpse::SetPositionAtStart() {
  constexpr float kReach = 5;
  LandByRay(kReach);
}

void DrownedCorpseHelmet::Initialize(Entity* owner) { _owner = owner; }

// Runs again when ShowHelmet switches the helmet on, and so picks up a turn made since. Before
// Initialize there is no owner, and flipX stays as it is.
void DrownedCorpseHelmet::OnEnable() {
  auto* renderer = Get<engine::SpriteRenderer>();
  if (_owner && renderer) renderer->flipX = _owner->Status.Orientation == EntityOrientation::Left;
}

// ---- his decisions

DESCRIBE(DrownedCorpseBehaviour, FIELDS(ActivationDistance, MaxVisibleHeight, MinChasingTime, MaxChasingTime,
                                        minSleepTime, maxSleepTime, MaxTimeAwaitingBeforeChase))

void DrownedCorpseBehaviour::OnStart() {
  // He begins as if a run had just ended: sunk, in the sleep state and with a new sleepTime to
  // wait out.
  VanishAfterRun();
  // About half the time he is turned towards a point one unit to the left; otherwise he keeps the
  // facing he was placed with.
  if (engine::Random::Unit() > 0.5f) LookAtTarget(Position() - glm::vec3(1, 0, 0));
}

void DrownedCorpseBehaviour::OnUpdate() {
  if (CurrentCorpseState == CorpseState::Chase) return Chase(Entity->Target);
  Sleep();
}

// OnUpdate reads CurrentCorpseState, while the state machine drives the state classes. Both must
// change together, or he would count as asleep while he runs.
void DrownedCorpseBehaviour::SwitchToState(CorpseState targetState) {
  CurrentCorpseState = targetState;
  StateMachine& states = *Entity->StateMachine;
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
  // Drawn anew on each sleeping frame; the last draw before he wakes is the time that Chase uses
  // up.
  currentChasingTimeAfterLostTarget = engine::Random::Range(MinChasingTime, MaxChasingTime);
  sleepTime -= engine::Time::delta;
  // sleepTime goes on falling below zero, so once it has run out he wakes on the first frame in
  // which the player is near enough and seen.
  if (sleepTime < 0 && TargetCanBeVisible() && CanSeeTarget()) SwitchToState(CorpseState::Chase);
}

// A blow that finds him asleep also draws a new sleepTime, which puts off his waking.
void DrownedCorpseBehaviour::Damage() {
  SleepAgain();
  Animation().VanishAfterDamage();
}

void DrownedCorpseBehaviour::VanishAfterRun() {
  Animation().VanishAfterRun();
  SleepAgain();
}

DrownedCorpseAnimatorInjector& DrownedCorpseBehaviour::Animation() const {
  return static_cast<DrownedCorpseAnimatorInjector&>(*Entity->AnimatorInyector);
}

// ---- his run

void DrownedCorpseBehaviour::Chase(engine::Object* target) {
  // If he cannot walk on, the run ends at once, without the grace time below.
  if (!CanWalk()) {
    StopMovement();
    return VanishAfterRun();
  }
  if (!target || !TargetIsLost(target->Position())) return;
  // Counts only while the target is behind him, and is not refilled when it gets ahead again: of
  // 0.4 seconds, 0.3 spent behind leave 0.1 for the next time.
  currentChasingTimeAfterLostTarget -= engine::Time::delta;
  if (currentChasingTimeAfterLostTarget <= 0) VanishAfterRun();
}

// While he stands still, the target never counts as lost.
bool DrownedCorpseBehaviour::TargetIsLost(glm::vec3 position) const {
  constexpr float kMoves = 0.1f;
  const float speed = Entity->Controller->PlatformCharacterPhysics().HSpeed(), ahead = position.x - Position().x;
  // The sign of the speed tells which way he runs. At speed 4 from x = 10, a target at x = 8 gives
  // ahead = -2 and is lost; one at x = 12 is still before him.
  return speed > kMoves ? ahead < 0 : speed < 0 && ahead > 0;
}

void DrownedCorpseBehaviour::StopMovement(float elapse) {
  // The stick is let go first, or its push would work against the falling speed.
  ReleaseStick();
  PlatformCharacterPhysics* physics = &Entity->Controller->PlatformCharacterPhysics();
  engine::Tween::Value(
      this, [physics] { return physics->HSpeed(); }, [physics](float now) { physics->SetHSpeed(now); }, 0.f, elapse);
}

void DrownedCorpseBehaviour::LookAtTarget(glm::vec3 targetPos) {
  TurnAtOnce(targetPos);
  // Comes after the turn, because the mirroring reads the new Orientation.
  SetColliderScale();
}

void DrownedCorpseBehaviour::SetColliderScale() {
  MirrorX(Entity->DamageArea->DamageAreaCollider()->Host(), Entity->Status.Orientation);
}

// ---- his states

void DrownedCorpseSleepState::OnStateEnter() {
  Mind->Entity->DamageByContact = false;
  // The slide is given the same 0.75 seconds as the sinking animation.
  Mind->StopMovement(DrownedCorpseAnimatorInjector::VanishAfterRunAnimDuration);
}

void DrownedCorpseSleepState::Update() {
  if (!Mind->CanWalk()) Mind->StopMovement();
}

void DrownedCorpseChaseState::OnStateEnter() {
  // He is turned to the player here and not in Update, so the run keeps its direction after he has
  // passed him.
  Mind->FaceTarget();
  Mind->Animation().Rise();
  // RUN may still be set from the last run, as sinking does not clear it; he could then start
  // running before the wait is over.
  Mind->Animation().DontRun();
  timeoutBeforeChase = 0;
}

void DrownedCorpseChaseState::Update() {
  timeoutBeforeChase += engine::Time::delta;
  if (timeoutBeforeChase < Mind->MaxTimeAwaitingBeforeChase) return;
  Mind->Animation().Run();
  // RUN has been asked for, but the animator may still play another clip. Until it reaches "Run"
  // he is not pushed forward and does not count as chasing, so he strikes no blow.
  if (!Mind->Entity->Animator->IsName("Run")) return;
  if (!Mind->CanWalk() || Mind->IsDead()) return Mind->StopMovement();
  Mind->SetIsChasing(true);
  Mind->PushStick();
}

// ---- his blows

DESCRIBE(DrownedCorpseAttack)

Hit DrownedCorpseAttack::WeaponHit() const {
  Hit hit = MakeHit();
  hit.forceGuardslide = true;
  return hit;
}

void DrownedCorpseAttack::OnStart() {
  WeaponAttack::OnStart();
  auto* area = Host().GetBelow<AttackArea>(engine::Search::All);
  if (!area) return;
  area->OnStay.Add(this, [this](ICollisionEmitter&, const Collider2DParam&) {
    const Enemy& body = static_cast<Enemy&>(*EntityOwner);
    // _attackDone is set last, after the other tests have passed. A player who already stands in
    // the area when the run begins is therefore still hit, once.
    if (!body.Status.Dead && body.IsChasing && !std::exchange(_attackDone, true)) CurrentWeaponAttack();
  });
  area->OnExit.Add(this, [this](ICollisionEmitter&, const Collider2DParam&) { _attackDone = false; });
}

// ---- his animation and sounds

DESCRIBE(DrownedCorpseAnimatorInjector,
         CALLS(AnimEvent_EnableDamageArea, AnimEvent_DisableDamageArea, ShowHelmet, HideHelmet))

void DrownedCorpseAnimatorInjector::VanishAfterDamage() {
  Set(Damage, true);
  Set(Vanish, true);
}

void DrownedCorpseAnimatorInjector::EnableDamageArea(bool enable) {
  BodyAs<Enemy>().DamageArea->EnableCollider(enable);
}

void DrownedCorpseAnimatorInjector::ShowHelmet() {
  const auto& helmet = BodyAs<DrownedCorpse>().Helmet;
  if (!helmet) return;
  helmet->Host().SetActive(true);
  // He may have run since the helmet was last shown, and it does not travel with him.
  helmet->SetPosition(OwnerEntity->Position());
}

void DrownedCorpseAnimatorInjector::HideHelmet() {
  const auto& helmet = BodyAs<DrownedCorpse>().Helmet;
  if (helmet) helmet->Host().SetActive(false);
}

static constexpr EntitySound kSounds[] = {{"PlayRun", "DrownedCorpseRun", EntitySound::Motion},
                                          {"PlayHidden", "DrownedCorpseHidden", EntitySound::Motion},
                                          {"PlayWakeup", "DronwedCorpseWakeUp", EntitySound::Motion},
                                          {"PlayDamageHidden", "DrownedCorpseDamageHidden", EntitySound::Damage}};
DESCRIBE(DrownedCorpseAudio, DescribeSounds<kSounds>(info);)
