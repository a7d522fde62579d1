/*
 * Drives a summon that follows the player, dives at his strokes and vanishes when dismissed.
 * OnAttack only asks for a dive: it sets currentState and clears the count, and Tick switches the
 * StateMachine once the delay is over. Entering the attack state runs BeginDive, which moves her
 * by tweens and triggers the clip; leaving it runs EndDive. The clip's events start and stop the
 * hit, which goes through VevidaPortalPrayerAttack to the weapon, and they call SetState to
 * finish.
 */
#include "player/companions/VevidaPortalPrayer.h"

#include <algorithm>

#include "camera/CameraShakeManager.h"
#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "core/util/GameplayUtils.h"
#include "effects/GhostTrailGenerator.h"
#include "effects/SimpleVFX.h"
#include "enemies/attacks/AreaAttacks.h"
#include "engine/physics/Physics.h"
#include "engine/tween/Tween.h"
#include "player/Zerizazu.h"
#include "screen/ScreenFreezeManager.h"

DESCRIBE(VevidaPortalPrayer)

void VevidaPortalPrayer::OnAwake() {
  HoveringSummon::OnAwake();
  Attack = Host().GetBelow<VevidaPortalPrayerAttack>();
  GhostTrail = Host().GetBelow<GhostTrailGenerator>();
}

// ---- her states

namespace {

// The cast is unchecked, so these states belong only on a summon whose Behaviour is a
// VevidaPortalPrayerBehaviour.
VevidaPortalPrayerBehaviour& BehaviourOfVevida(const HoveringSummon& summon) {
  return static_cast<VevidaPortalPrayerBehaviour&>(*summon.Behaviour);
}

class VevidaPortalPrayerIdleState : public SummonIdleState {
  void OnStateEnter() override {
    // Uses up the new cast. Left set, the flag would send her from Follow straight back to Idle.
    BehaviourOfVevida(*_summon).ReappearFlag = false;
    SummonIdleState::OnStateEnter();
  }
};

class VevidaPortalPrayerAttackState : public SummonState {
  void OnStateEnter() override { BehaviourOfVevida(*_summon).BeginDive(); }
  void OnStateExit() override { BehaviourOfVevida(*_summon).EndDive(); }
};

using VevidaPortalPrayerFollowState = SummonFollowState;
using VevidaPortalPrayerVanishState = SummonVanishState;

}  // namespace

DESCRIBE(VevidaPortalPrayerBehaviour, FIELDS(HorizontalAttackDistance, VerticalAttackDistance, MaxDistanceToHitGround,
                                             FloorMask, Pillar, PortalShatteringVfx, LandingVfx) CALLS(SetState))

void VevidaPortalPrayerBehaviour::Begin() {
  SummonBehaviour::Begin();
  PreparePoolOnce(PortalShatteringVfx, 1);
  PreparePoolOnce(LandingVfx, 1);
}

void VevidaPortalPrayerBehaviour::Tick() {
  using State = VevidaPortalState;
  SummonBehaviour::Tick();
  // Counts in every state, but matters only in Attack. With frames of 0.03 s, a stroke leads to a
  // dive at the seventh Tick, at 0.21 s.
  _currentAttackCoolDown += engine::Time::delta;
  switch (currentState) {
    case State::Idle:
      if (VanishFlag) return SetState(State::Vanish);
      StateMachine->SwitchState<VevidaPortalPrayerIdleState>();
      return;
    case State::Follow:
      if (VanishFlag) return SetState(State::Vanish);
      // A new cast sets ReappearFlag and then calls Follow, so she passes through Idle, where the
      // flag is cleared. SetState changes only currentState; the StateMachine follows in the next
      // Tick.
      if (IdleFlag || ReappearFlag) return SetState(State::Idle);
      StateMachine->SwitchState<VevidaPortalPrayerFollowState>();
      return;
    case State::Attack:
      // VanishFlag is not looked at here, so a dismissal waits until the dive has ended.
      if (_currentAttackCoolDown >= _attackCoolDown) StateMachine->SwitchState<VevidaPortalPrayerAttackState>();
      return;
    case State::Vanish:
      if (ReappearFlag) SetState(State::Idle);
      StateMachine->SwitchState<VevidaPortalPrayerVanishState>();
      return;
  }
}

// In the frame in which a dive ends, the StateMachine is still in the attack state. It would not enter that again, so
// the new dive would never begin, and she would stay unseen.
void VevidaPortalPrayerBehaviour::OnAttack() {
  if (StateMachine->IsInState<VevidaPortalPrayerAttackState>()) return;
  // Only Follow accepts a stroke, so a second one during the delay does not start the count again.
  if (MasterLandsHard() || currentState != VevidaPortalState::Follow || !CanPerformAction()) return;
  _currentAttackCoolDown = 0;
  currentState = VevidaPortalState::Attack;
}

// Sets currentState itself, because Attack ignores VanishFlag. The next Tick then leaves a running
// dive through EndDive.
void VevidaPortalPrayerBehaviour::OnMasterDead() {
  VanishFlag = true;
  currentState = VevidaPortalState::Vanish;
}

glm::vec3 VevidaPortalPrayerBehaviour::GetMasterOffSetPosition() const {
  // She keeps behind him only while he is slow. With an offset of 2 and the player at x = 10
  // facing right, she aims for 8, or for 10 when he runs.
  const float behind = MasterSpeed() < ThresholdSpeed ? MasterOffsetPosition.x : 0;
  return Master->Position() + glm::vec3(-behind * SignOf(Master->Status.Orientation), MasterOffsetPosition.y, 0);
}

// ---- her dive

void VevidaPortalPrayerBehaviour::BeginDive() {
  if (engine::Object* shards = TakeFromPool(PortalShatteringVfx, Summon->Position()))
    shards->Need<SimpleVFX>().SetOrientation(Summon->Status.Orientation);
  ScreenFreezeManager::SlowTime(0.05f, 0.2f);
  ForwardMovement();
}

glm::vec2 VevidaPortalPrayerBehaviour::GetActionDirection() {
  // Returns a point, despite the name. From (10, 5) facing right, aim is (14, 4); a floor at y = 1
  // gives (14, 1.3), and no floor in reach gives aim itself.
  const glm::vec2 aim =
      glm::vec2(Summon->Position()) +
      glm::vec2(HorizontalAttackDistance * SignOf(Summon->Status.Orientation), -VerticalAttackDistance);
  const engine::Hit floor = engine::Physics::Ray(aim, {0, -1}, MaxDistanceToHitGround, FloorMask);
  reachedGround = bool(floor);
  return floor ? glm::vec2(aim.x, floor.point.y + kAboveFloor) : aim;
}

void VevidaPortalPrayerBehaviour::ForwardMovement() {
  using engine::Ease, engine::TweenPart;
  engine::Object& body = Summon->Host();
  const glm::vec2 target = GetActionDirection();
  const float height = body.Position().y;
  // A deeper fall takes longer: 3.7 of 9 units gives about 0.26 s.
  const float descendingTime = engine::Lerp(
      kShortestFall, kLongestFall, engine::InverseLerp(0, MaxDistanceToHitGround, std::abs(target.y - height)));

  // Lasts as long as the hop and the fall together, so that she arrives sideways just as she
  // lands.
  engine::Tween::MoveX(body, target.x, kHopSeconds + descendingTime,
                       {.ease = Ease::OutQuad, .onStart = {this, &Self::StartAttack}});
  engine::TweenSequence arc(body);
  arc.Then(TweenPart::MoveY(body, height + kHop, kHopSeconds, {.ease = Ease::InQuad}));
  arc.Then(TweenPart::MoveY(body, target.y, descendingTime, {.ease = Ease::InQuad}));
  // Comes before the slow sinking, so the landing shows at the impact and not a second later.
  arc.Call({this, &Self::FinishAttack});
  arc.Then(TweenPart::MoveY(body, target.y - kAboveFloor, kSinkSeconds, {.ease = Ease::InQuad}));
  arc.Start();

  engine::TweenSequence heldPose(body);
  // Starts along with the hop, so the clip resumes kHopSeconds before the landing. FinishAttack
  // sets the same speed again, which does no harm.
  heldPose.Wait(descendingTime);
  heldPose.Call({this, &Self::ResumeAnimation});
  heldPose.Start();
}

void VevidaPortalPrayerBehaviour::StartAttack() {
  Summon->AnimationHandler->SetAnimatorTrigger(SummonAnimationHandler::AttackTrigger);
  Summon->Audio->PlayAttack();
  VevidaPortal().GhostTrail->EnableGhostTrail = true;
}

void VevidaPortalPrayerBehaviour::FinishAttack() {
  CheckAndSpawnLandingVfx();
  VevidaPortal().GhostTrail->EnableGhostTrail = false;
  ResumeAnimation();
}

void VevidaPortalPrayerBehaviour::CheckAndSpawnLandingVfx() {
  // Set by GetActionDirection as the dive began; a dive that ends in the air raises no pillars.
  if (!reachedGround) return;
  const EntityOrientation facing = Summon->Status.Orientation;
  const glm::vec3 place = Summon->Position() + glm::vec3(kLandingOffset.x * SignOf(facing), kLandingOffset.y, 0);
  TakeFromPool(LandingVfx, place);
  Core::Logic->CameraShakeManager->Shake("HardFall");
  // Worked out at each landing from her power at that moment: a power of 50 gives 10.
  Pillar->damageMultiplier = Summon->Power() * kPillarShare;
  Pillar->SummonAreas(place + glm::vec3(0, kPillarsAbove, 0), {SignOf(facing), 0, 0}, facing);
}

// The player's death or a new cast may cut the dive short, before the clip has undone what it began.
void VevidaPortalPrayerBehaviour::EndDive() {
  // Otherwise a fall still under way would go on to FinishAttack and raise pillars after she had
  // left the attack state.
  engine::Tween::Kill(Summon->Host());
  VevidaPortal().Attack->SetDealsDamage(false);
  VevidaPortal().GhostTrail->EnableGhostTrail = false;
  ResumeAnimation();
}

// ---- her hit

DESCRIBE(VevidaPortalPrayerAttack, FIELDS(HitSound))
DESCRIBE(VevidaPortalPrayerWeapon)

void VevidaPortalPrayerAttack::CreateHit() {
  constexpr float kShareOfPower = 0.5f;
  vevidaPortalHit =
      static_cast<HoveringSummon&>(*EntityOwner).MakeHit(HitSound, ::DamageType::OptionalStunt, kShareOfPower);
}

// A negative damage leaves the hit as it was. A swing under way keeps the copy that StartAttacking
// took; the change counts from the next one.
void VevidaPortalPrayerAttack::SetDamage(int damage) {
  if (damage >= 0) vevidaPortalHit.DamageAmount = float(damage);
}

void VevidaPortalPrayerAttack::SetDealsDamage(bool deals) {
  dealsDamage = deals;
  deals ? vevidaPortalWeapon->StartAttacking(vevidaPortalHit) : vevidaPortalWeapon->StopAttacking();
}

void VevidaPortalPrayerWeapon::StartAttacking(const Hit& weaponHit) {
  hit = weaponHit;
  isDealingDamage = true;
  // Lets a new swing hit the targets of the last one again.
  alreadyDamaged.clear();
}

void VevidaPortalPrayerWeapon::OnUpdate() {
  if (isDealingDamage) Attack(hit);
}

// Runs in every frame of a swing, since she moves. If the first frame finds A and B and the next B
// and C, the second strikes only C. The hit comes by value, so moving it on leaves the weapon's
// own copy intact.
void VevidaPortalPrayerWeapon::Attack(Hit weaponHit) {
  GetDamageableEntities();
  ListEachOnce();
  std::erase_if(DamageableEntities, [this](const engine::Ref<IDamageable>& target) {
    return std::ranges::count(alreadyDamaged, target.Get(), &engine::Ref<IDamageable>::Get) > 0;
  });
  alreadyDamaged.insert(alreadyDamaged.end(), DamageableEntities.begin(), DamageableEntities.end());
  AttackDamageableEntities(std::move(weaponHit));
}

// ---- picture and sound

class VevidaPortalPrayerAnimationHandler : public SummonAnimationHandler {
  // While ReappearFlag is set, Vanish skips the base's work, so a cast that comes as she is
  // vanishing keeps her here.
  COMPONENT(VevidaPortalPrayerAnimationHandler, SummonAnimationHandler)
  void StopAnimator() { Summon->Animator->speed = kHeldSpeed; }  // holds the pose of the dive until she is down
  void RestartAnimator() { Summon->Animator->speed = 1; }
  void WeaponAttack() override { Vevida().Attack->SetDealsDamage(true); }
  void WeaponAttackFinished() { Vevida().Attack->SetDealsDamage(false); }
  void Vanish() override {
    if (!BehaviourOfVevida(*Summon).ReappearFlag) SummonAnimationHandler::Vanish();
  }

 private:
  static constexpr float kHeldSpeed = 0.1f;
  VevidaPortalPrayer& Vevida() const { return static_cast<VevidaPortalPrayer&>(*Summon); }
};
DESCRIBE(VevidaPortalPrayerAnimationHandler, CALLS(StopAnimator, RestartAnimator, WeaponAttackFinished))

SUBCLASS(VevidaPortalPrayerTurnBehaviour, SummonTurnBehaviour)

// Only marks the state; the clip's events do the work.
SUBCLASS(VevidaPortalPrayerAttackBehaviour, engine::StateBehaviour)
SUBCLASS(VevidaPortalPrayerAudio, SummonAudio)
