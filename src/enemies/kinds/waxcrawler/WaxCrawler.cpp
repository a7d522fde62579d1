/*
 * Runs a crawler that lies hidden at its landing place, rises, crawls and melts back. The
 * behaviour offers these as separate actions and keeps the facts needed to choose between them,
 * such as CanMove and TargetLost; it does not choose for itself. The animation states do the rest:
 * they decide when the body can be hit, keep Melting up to date, and call Asleep near the end of
 * "Disappear". The touch attack runs on its own timer and asks the animator whether it may strike.
 */
#include "enemies/kinds/waxcrawler/WaxCrawler.h"

#include <algorithm>

#include "core/LogicManager.h"
#include "core/util/GameplayUtils.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "engine/scene/Time.h"

using engine::Animator;
using engine::StateInfo;

// ---- the body

DESCRIBE(WaxCrawler)
DESCRIBE(WaxCrawlerAnimatorInyector, CALLS(AnimatorSpeed))

void WaxCrawler::OnUpdate() {
  // Kept current for the audio, which plays the appearing and melting sounds only when the crawler
  // is in view.
  Status.IsVisibleOnCamera = IsVisible();
  SetPositionAtStart();
}

void WaxCrawler::SetPositionAtStart() {
  constexpr float kDeepestFloor = 5;
  // Called on every update, but the exchange lets only the first call through. Later calls would
  // overwrite Origin with wherever it has crawled to.
  if (std::exchange(Landing, true)) return;
  LandByRay(kDeepestFloor);
  // Must follow the landing, so that Asleep brings it back to the floor and not to the height
  // where it was placed.
  static_cast<WaxCrawlerBehaviour&>(*EnemyBehaviour).Origin = Position();
}

void WaxCrawler::TakeHit(const Hit& hit) {
  // A hit at the wrong moment is dropped whole, with no wound, animation or sound.
  if (!CanBeAttacked) return;
  TakeWound(hit);
  auto& driver = static_cast<WaxCrawlerAnimatorInyector&>(*AnimatorInyector);
  // Read after TakeWound, which may just have killed it.
  Status.Dead ? driver.Dead() : driver.Hurt();
  Sound(Status.Dead ? "Death" : "Hurt");
  SleepTimeByHit(hit);
}

void WaxCrawlerAnimatorInyector::AnimatorSpeed(float speed) {
  if (OwnerEntity->Animator) OwnerEntity->Animator->speed = std::clamp(speed, 0.f, 1.f);
}

void WaxCrawlerAnimatorInyector::Appear() {
  if (OwnerEntity->Animator) OwnerEntity->Animator->Play("Appear", 0);
}

// ---- its decisions

DESCRIBE(WaxCrawlerBehaviour,
         FIELDS(CurrentGroundDetection, RangeBlockDectection, Speed, TimeChasing, Origin, Awake, Melting, CanMove,
                TargetLost, Above, Below, Target) CALLS(Rise, Hide, Fall, Asleep, MoveToOrigin))

void WaxCrawlerBehaviour::OnStart() {
  AnimatorInyector = Host().GetBelow<WaxCrawlerAnimatorInyector>();
  // Starts hidden with its animation frozen; Rise has to undo both.
  AnimatorInyector->AnimatorSpeed(0);
  AnimatorInyector->EnableSpriteRenderer(false);
  Entity->OnDeath.Add(this, [this] { StopBehaviour(); });
}

void WaxCrawlerBehaviour::OnUpdate() {
  if (Core::Logic->CurrentState() == LogicStates::PlayerDead)
    static_cast<WaxCrawlerAttack&>(*Entity->EnemyAttack).EnableAttackArea(false);
  Probe();
  // With the default of 2 seconds, TargetLost turns true once the player has been out of sight
  // that long. A single glimpse sets the clock to 0 and the flag to false.
  _currentTimeChasing = PlayerSeen ? 0 : _currentTimeChasing + engine::Time::delta;
  TargetLost = !PlayerSeen && TimeChasing <= _currentTimeChasing;
}

void WaxCrawlerBehaviour::Probe() {
  const EntityOrientation facing = Entity->Status.Orientation;
  const engine::Rect box = Entity->DamageArea->DamageAreaCollider()->WorldBounds();
  // The probes start at the leading edge, at mid height. For a box from (3, 0) to (5, 2) that is
  // (3, 1) when facing left and (5, 1) when facing right.
  const glm::vec2 front(facing == EntityOrientation::Left ? box.low.x : box.high.x, box.Centre().y);
  _probes.Cast(*this, front, CurrentGroundDetection, RangeBlockDectection);
  CanMove = SensorHitsFloor && !isBlocked;
}

void WaxCrawlerBehaviour::Rise() {
  // Melting is set here already, so it holds before the animator has entered "Appear".
  Awake = Melting = true;
  AnimatorInyector->EnableSpriteRenderer(true);
  // The speed is still 0 after OnStart or Idle, and "Appear" would stand on its first frame.
  AnimatorInyector->AnimatorSpeed(1);
  AnimatorInyector->Appear();
}

void WaxCrawlerBehaviour::Asleep() {
  Awake = Melting = false;
  // Hidden before it is moved, so the jump back to Origin is not seen.
  AnimatorInyector->EnableSpriteRenderer(false);
  MoveToOrigin();
}

void WaxCrawlerBehaviour::Chase(engine::Object* targetPosition) {
  if (!targetPosition || IsHurt()) return;
  // At speed 3 and a frame of 0.02 seconds this is 0.06 units, negative to the left. The position
  // is set directly and CanMove is not consulted, so the caller must check for floor and walls
  // first.
  const float step = SignOf(Entity->Status.Orientation) * Speed * engine::Time::delta;
  Entity->SetPosition(Entity->Position() + glm::vec3(step, 0, 0));
}

// ---- its touch

DESCRIBE(WaxCrawlerAttack, FIELDS(AttackLapse))

void WaxCrawlerAttack::OnStart() {
  WeaponAttack::OnStart();
  _attackArea = EntityOwner->Host().GetBelow<AttackArea>();
  _attackArea->OnEnter.Add(this, [this](ICollisionEmitter&, const Collider2DParam&) { StrikeAndWait(); });
  _attackArea->OnStay.Add(this, [this](ICollisionEmitter&, const Collider2DParam&) {
    // StrikeAndWait resets the clock, so when several colliders stay in the area, the first one's
    // strike makes the others wait. With the default lapse, a touch at 0 seconds is followed by
    // strikes at about 0.75 and 1.5.
    if (_accumulatedAttackTime >= AttackLapse) StrikeAndWait();
  });
}

// Not in OnStay, which comes once for each of the player's colliders.
void WaxCrawlerAttack::OnUpdate() { _accumulatedAttackTime += engine::Time::delta; }

void WaxCrawlerAttack::EnableAttackArea(bool enable) {
  if (_attackArea) _attackArea->WeaponCollider->SetEnabled(enable);
}

void WaxCrawlerAttack::StrikeAndWait() {
  // Reset even if the strike is then refused because the crawler is rising or sinking; the next
  // try still waits for a full AttackLapse.
  _accumulatedAttackTime = 0;
  CurrentWeaponAttack(DamageType::Normal);
}

void WaxCrawlerAttack::CurrentWeaponAttack(::DamageType damageType) {
  const StateInfo state = EntityOwner->Animator->State();
  if (!state.IsName("Appear") && !state.IsName("Disappear")) WeaponAttack::CurrentWeaponAttack(damageType);
}

Hit WaxCrawlerAttack::WeaponHit() const {
  Hit hit = MakeHit();
  hit.Force = 0;
  return hit;
}

// ---- sounds

DESCRIBE(CreepCrawlerAudio, CALLS(Appear, Disappear, Hurt, Death, Walk))
DESCRIBE(WaxCrawlerAudio)
DESCRIBE(MudCrawlerAudio)
DESCRIBE(WaxCrawlerAnimatorBridge, FIELDS(WaxCrawler) CALLS(PlayWalk, PlayAppear, PlayDisappeaar))

void CreepCrawlerAudio::Appear() {
  if (Owner->Status.IsVisibleOnCamera) PlayIfNamed(keys.appear);
}

void CreepCrawlerAudio::Disappear() {
  // The exchange comes first so that the initial Disappear uses up Spawned even off screen. In the
  // other order, the flag would survive and silence a later, real one.
  if (!std::exchange(Spawned, false) && Owner->Status.IsVisibleOnCamera) PlayIfNamed(keys.disappear);
}

void CreepCrawlerAudio::PlayIfNamed(std::string_view key) {
  if (!key.empty()) PlayOneShotEvent(key, FxSoundCategory::Motion);
}

void WaxCrawlerAnimatorBridge::Begin() {
  // Reported once here; Sound then quietly ignores the clips' events.
  if (!WaxCrawler) engine::Error("You need a waxcrawler entity");
}

void WaxCrawlerAnimatorBridge::Sound(std::string_view operation) {
  if (WaxCrawler) WaxCrawler->Sound(operation);
}

// ---- the states of its animation

DESCRIBE(WaxCrawlerMeltingBehaviour)
DESCRIBE(WaxCrawlerWalkBehaviour)
DESCRIBE(WaxCrawlerDeathBehaviour)

static void Expose(WaxCrawler& crawler, bool exposed) {
  // Collider and flag change together, so a sunken crawler neither offers its damage area nor
  // accepts a hit.
  crawler.DamageArea->EnableCollider(exposed);
  crawler.CanBeAttacked = exposed;
}

void WaxCrawlerMeltingBehaviour::OnStateEnter(Animator& animator, const StateInfo& state) {
  // Rearmed on entry, or Asleep would be called only for the first "Disappear".
  _goToOrigin = false;
  BehaviourAs<WaxCrawlerBehaviour>(animator).Melting = true;
  Expose(BodyAs<WaxCrawler>(animator), state.IsName("Appear"));
}
void WaxCrawlerMeltingBehaviour::OnStateUpdate(Animator& animator, const StateInfo& state) {
  constexpr float kSunk = 0.95f;
  // Many updates may fall after 0.95, but only the first may call Asleep. The exchange stands last
  // so that it is reached only when the other two tests hold.
  if (state.time > kSunk && state.IsName("Disappear") && !std::exchange(_goToOrigin, true))
    BehaviourAs<WaxCrawlerBehaviour>(animator).Asleep();
}
void WaxCrawlerMeltingBehaviour::OnStateExit(Animator& animator, const StateInfo&) {
  BehaviourAs<WaxCrawlerBehaviour>(animator).Melting = false;
}

void WaxCrawlerWalkBehaviour::OnStateEnter(Animator& animator, const StateInfo&) {
  Body(animator).Sound("Walk");
  Expose(BodyAs<WaxCrawler>(animator), true);
}
void WaxCrawlerWalkBehaviour::OnStateExit(Animator& animator, const StateInfo&) {
  // Only the flag is cleared. The collider stays as it is until a state calls Expose again, and
  // meanwhile TakeHit drops the hits.
  BodyAs<WaxCrawler>(animator).CanBeAttacked = false;
}
