/*
 * Runs a companion that follows the player, strikes when he strikes and shields him when he
 * parries. The player's events only set currentState; the next Tick passes it on to the state
 * machine, whose states dart, set animator triggers and play sounds. The clip then calls back for
 * the blow, and leaving the animator's state returns him to following. An action is accepted only
 * while he follows, is not turning, faces the player's way and has cooled down.
 */
#include "player/companions/GuardianPrayer.h"

#include <algorithm>

#include "camera/CameraShakeManager.h"
#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "core/util/GameplayUtils.h"
#include "enemies/framework/Enemy.h"
#include "engine/tween/Tween.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"
#include "player/sword/Parry.h"

static GuardianPrayerBehaviour& BehaviourOfGuardian(const HoveringSummon& summon) {
  // The cast is unchecked, so the summon must carry a GuardianPrayerBehaviour.
  return static_cast<GuardianPrayerBehaviour&>(*summon.Behaviour);
}

// ---- picture and sound

class GuardianPrayerAudio : public SummonAudio {
  COMPONENT(GuardianPrayerAudio, SummonAudio)
  std::string GuardFx;  // authored

  void PlayGuard() { PlayOnce(GuardFx); }
};
DESCRIBE(GuardianPrayerAudio, FIELDS(GuardFx))

class GuardianPrayerAnimationHandler : public SummonAnimationHandler {
  COMPONENT(GuardianPrayerAnimationHandler, SummonAnimationHandler)
  static constexpr engine::AnimatorId GuardTrigger = "GUARD";

  // Called by an event of the clip, this passes the blow on to GuardianPrayerAttack, which strikes
  // with its prepared hit.
  void WeaponAttack() override { Summon->EntityAttack->CurrentWeaponAttack(); }
};
DESCRIBE(GuardianPrayerAnimationHandler)

// He follows again when the state is left, unless it is left because he vanishes.
class GuardianPrayerAttackBehaviour : public engine::StateBehaviour {
  DESCRIBED(GuardianPrayerAttackBehaviour, engine::StateBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override {
    GuardianPrayerBehaviour& behaviour = BehaviourOfGuardian(animator.Host().NeedAbove<GuardianPrayer>());
    // When the player dies during an action, currentState is already Vanish, and Follow would
    // overwrite it. GuardianPrayerShieldBehaviour inherits this, so a guard ends the same way as a
    // strike.
    if (behaviour.IsActing()) behaviour.Follow();
  }
};
DESCRIBE(GuardianPrayerAttackBehaviour)

SUBCLASS(GuardianPrayerShieldBehaviour, GuardianPrayerAttackBehaviour)
SUBCLASS(GuardianPrayerTurnBehaviour, SummonTurnBehaviour)

// Only marks the object; the guard is a state.
SUBCLASS(GuardianPrayerGuard, Trait)

// ---- his states

namespace {

// At the foot of a ladder the player is grounded and climbs at once.
class GuardianPrayerIdleState : public SummonIdleState {
  void Update() override {
    const Zerizazu* master = _behaviour->Master;
    if (!master || !master->Status.IsGrounded || BehaviourOfGuardian(*_summon).MasterClimbs()) return;
    // He is moved before he is shown, so he appears where the player stands and not where he was
    // left.
    _summon->SetPosition(master->Position());
    _behaviour->Reappear();
  }
};

class GuardianPrayerFollowState : public SummonFollowState {
  void Update() override {
    SummonFollowState::Update();
    // This is only a request: Tick sees the flag and changes to Idle, where he waits until the
    // climb is over.
    if (BehaviourOfGuardian(*_summon).MasterClimbs()) _behaviour->IdleFlag = true;
  }
};

// The strike is an event of the clip.
class GuardianPrayerAttackState : public SummonState {
  static constexpr float kDartSeconds = 0.2f;

  void OnStateEnter() override {
    GuardianPrayerBehaviour& behaviour = BehaviourOfGuardian(*_summon);
    // The swing starts with the dart, not after it, because Swing is the tween's start callback.
    behaviour.Dart(behaviour.AttackDistance, kDartSeconds, {this, &GuardianPrayerAttackState::Swing});
  }
  void Swing() {
    _summon->AnimationHandler->SetAnimatorTrigger(SummonAnimationHandler::AttackTrigger);
    _summon->Audio->PlayAttack();
  }
};

// The player is invulnerable while it lasts.
class GuardianPrayerGuardState : public SummonState {
  static constexpr float kDartSeconds = 0.1f;

  void OnStateInitialize(StateMachine& machine) override {
    SummonState::OnStateInitialize(machine);
    ZerizazuDamageArea::OnHitGlobal.Add(this, &GuardianPrayerGuardState::OnMasterHit);
  }
  void OnMasterHit(Zerizazu&, const Hit&) { Core::Logic->CameraShakeManager->Shake("SimpleHit"); }

  void OnStateEnter() override {
    GuardianPrayerBehaviour& behaviour = BehaviourOfGuardian(*_summon);
    // Protection begins on entry, before the shield's clip is triggered. OnStateExit lifts it
    // under the same key, also when the guard is cut short by vanishing.
    Protect(true);
    behaviour.Dart(behaviour.ShieldDistance, kDartSeconds, {this, &GuardianPrayerGuardState::RaiseShield});
  }
  void RaiseShield() {
    _summon->AnimationHandler->SetAnimatorTrigger(GuardianPrayerAnimationHandler::GuardTrigger);
    static_cast<GuardianPrayerAudio&>(*_summon->Audio).PlayGuard();
  }

  void OnStateExit() override { Protect(false); }

  void Protect(bool on) {
    if (const Zerizazu* master = _behaviour->Master) master->DamageArea->Protect("GUARDIAN", on);
  }
};

using GuardianPrayerVanishState = SummonVanishState;

}  // namespace

// ---- his behaviour

DESCRIBE(GuardianPrayerBehaviour, FIELDS(ActionCooldown, AttackDistance, ShieldDistance) CALLS(SetState))

void GuardianPrayerBehaviour::OnEnable() {
  SummonBehaviour::OnEnable();
  // After a vanishing, currentState would still be Vanish, and he would vanish again as soon as he
  // is switched on.
  Follow();
}

void GuardianPrayerBehaviour::Begin() {
  SummonBehaviour::Begin();
  // A player without a Parry leaves him able to strike but never to guard.
  if (Master && Master->Parry) Master->Parry->OnParryCast.Add(this, &Self::OnShieldCast);
}

void GuardianPrayerBehaviour::Tick() {
  using State = GuardianState;
  SummonBehaviour::Tick();
  // Held at 0 during an action, the count starts when the action ends. With an ActionCooldown of
  // 1, a strike that ends at second 5 allows the next one from second 6.
  _currentActionCooldown = IsActing() ? 0 : _currentActionCooldown + engine::Time::delta;
  switch (currentState) {
    case State::Idle:
      // A change made here reaches the state machine in the next Tick, since SetState only stores
      // the request.
      if (VanishFlag) return SetState(State::Vanish);
      StateMachine->SwitchState<GuardianPrayerIdleState>();
      return;
    case State::Follow:
      if (VanishFlag) return SetState(State::Vanish);
      if (IdleFlag) return SetState(State::Idle);
      StateMachine->SwitchState<GuardianPrayerFollowState>();
      return;
    case State::Attack:
      StateMachine->SwitchState<GuardianPrayerAttackState>();
      return;
    case State::Guard:
      StateMachine->SwitchState<GuardianPrayerGuardState>();
      return;
    case State::Vanish:
      StateMachine->SwitchState<GuardianPrayerVanishState>();
      return;
  }
}

bool GuardianPrayerBehaviour::IsReady() const {
  // CanPerformAction reads Master without a check. The callers are events of the player, which are
  // subscribed only once Master is found.
  return currentState == GuardianState::Follow && CanPerformAction() && _currentActionCooldown >= ActionCooldown;
}

void GuardianPrayerBehaviour::OnAttack() {
  if (!MasterLandsHard() && IsReady()) currentState = GuardianState::Attack;
}

void GuardianPrayerBehaviour::OnShieldCast() {
  if (IsReady()) currentState = GuardianState::Guard;
}

void GuardianPrayerBehaviour::OnMasterDead() {
  // The flag backs up the state: if the idle state's Reappear requests Follow before the next
  // Tick, Tick still finds the flag and turns to Vanish.
  VanishFlag = true;
  currentState = GuardianState::Vanish;
}

bool GuardianPrayerBehaviour::MasterClimbs() const {
  return Master && (Master->IsClimbingLadder() || Master->IsStickedOnWall());
}

// The height of the offset changes sides too, so a template leaves it at 0.
glm::vec3 GuardianPrayerBehaviour::GetMasterOffSetPosition() const {
  // Behind a running player the station is the player's own place, so he doesn't trail by the
  // offset as well. Otherwise an offset of 2 and a player at 10 give 8 for a sign of 1 and 12 for
  // a sign of -1.
  if (MasterSpeed() > ThresholdSpeed) return Master->Position();
  return Master->Position() - SignOf(Master->Status.Orientation) * glm::vec3(MasterOffsetPosition, 0);
}

float GuardianPrayerBehaviour::GetMaxDisplacement() const {
  return std::abs(Master->Position().x - Summon->Position().x);
}

float GuardianPrayerBehaviour::GetActionDirection(float distance) const {
  // The gap to the player limits the dart, so from behind he doesn't pass him. From 8, with the
  // player at 10 and a sign of 1, a distance of 3 is cut to 2 and ends at 10; one of 1.5 ends at
  // 9.5.
  return Summon->Position().x + SignOf(Master->Status.Orientation) * std::clamp(distance, 0.f, GetMaxDisplacement());
}

// He jumps from one whole unit to the next.
void GuardianPrayerBehaviour::Dart(float distance, float seconds, const engine::Callback<>& onStart) {
  HoveringSummon* body = Summon;
  engine::Tween::Value(
      body, [body] { return body->Position().x; },
      [body](float x) {
        // Only x is rounded, so an end at 9.5 is shown at 10. Height and depth are read anew at
        // each step.
        body->SetPosition({std::round(x), body->Position().y, body->Position().z});
      },
      GetActionDirection(distance), seconds, {.ease = engine::Ease::InSine, .onStart = onStart});
}

// ---- his hit

DESCRIBE(GuardianPrayerAttack, FIELDS(HitSound))
DESCRIBE(GuardianPrayerWeapon, FIELDS(HitVfx))

void GuardianPrayerAttack::CreateHit() {
  // The power is worked out here and kept in guardianHit, so later changes of Strength or of the
  // player's multiplier count only after another CreateHit.
  guardianHit = static_cast<HoveringSummon&>(*EntityOwner).MakeHit(HitSound, ::DamageType::Heavy, 1);
}

void GuardianPrayerAttack::SetDamage(int damage) {
  // A negative damage leaves the prepared amount as it is; 0 is accepted.
  if (damage >= 0) guardianHit.DamageAmount = float(damage);
}

void GuardianPrayerWeapon::OnStart() { PreparePoolOnce(HitVfx, kHitEffects); }

void GuardianPrayerWeapon::Attack(Hit weaponHit) {
  // ShowHitEffects walks the list that is gathered here, so this comes first.
  GetDamageableEntities();
  ShowHitEffects();
  AttackDamageableEntities(std::move(weaponHit));
}

// Only up to the first target that is no enemy.
void GuardianPrayerWeapon::ShowHitEffects() const {
  constexpr float kBelowTheTop = 0.25f;
  for (IDamageable* target : DamageableEntities) {
    const auto* enemy = dynamic_cast<Enemy*>(target);
    if (!enemy) return;
    if (!enemy->EntityDamageArea) continue;
    const float x = enemy->Position().x;
    // The effect sits a little below the top of the enemy's damage area: a top at 2 gives 1.75. It
    // is mirrored for an enemy to the left of the weapon, and nothing is shown if the pool yields
    // no object.
    engine::Object* effect = TakeFromPool(HitVfx, {x, enemy->EntityDamageArea->TopCenter().y - kBelowTheTop, 0});
    if (auto* sprite = effect ? effect->GetBelow<engine::SpriteRenderer>() : nullptr) sprite->flipX = x < Position().x;
  }
}
