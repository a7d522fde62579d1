#pragma once
#include "bosses/framework/ClassicBossBrain.h"
#include "bosses/framework/Flinching.h"
#include "bosses/framework/StatelessFSM.h"
#include "engine/math/Curve.h"

class BossAreaSummonAttack;
class BossDashAttack;
class BossStraightProjectileAttack;
class PlatformCharacterPhysics;
class Zuvoveze;
class ZuvovezeAnimatorInyector;
class ZuvovezeBehaviour;
class ZuvovezeMeleeAttack;
namespace engine {
class Figure;
class Particles;
}  // namespace engine

enum class Zuvoveze_PHASES { FIRST, SECOND, LAST };

enum class Zuvoveze_ATTACKS {
  UPWARDS_SLASH,
  DOWNWARDS_SLASH,
  BACKFLIP_LOW,
  LEFT_HORIZONTAL_BLINK,
  LEFT_DIAGONAL_BLINK,
  COUNTER_BLINK,  // the downward slash that answers a hit on her guard
  GUARD,
  COMBO_SLASHES_A,
  COMBO_REST,
  BACKFLIP_HIGH,
  RIGHT_HORIZONTAL_BLINK,
  RIGHT_DIAGONAL_BLINK,
  COMBO_SLASHES_B,
  COMBO_BLINK_A,
  COMBO_BLINK_B,
  UNSEAL,
  DEATH,
  FORWARD_FLIP,
  INSTANT_GUARD,
  INSTANT_DOWNWARDS,
  CORNER_SHOCKWAVES,
  COMBO_BACKFLIP_SLASH_A
};

// Of her states only the guard does anything.
class ZuvovezeState : public Tolvan::StatelessFSM::State<ZuvovezeBehaviour> {
 public:
  void Enter(ZuvovezeBehaviour&) override {}
  void Execute(ZuvovezeBehaviour&) override {}
  void Exit(ZuvovezeBehaviour&) override {}
};
using Zuvoveze_StIntro = ZuvovezeState;
using Zuvoveze_StAction = ZuvovezeState;

class Zuvoveze_StGuard : public ZuvovezeState {
 public:
  void Enter(ZuvovezeBehaviour& owner) override;
  void Exit(ZuvovezeBehaviour& owner) override;
};

// Her brain. Its tree launches an action whenever a waiting period is over; the three phases of its template list what
// is drawn. ZuvovezeBehaviour.cpp chooses and reacts; the attacks are in ZuvovezeSlashes.cpp, ZuvovezeFlips.cpp and
// ZuvovezeBlinks.cpp; the intro, the unsealing and the endings in ZuvovezeScenes.cpp.
class ZuvovezeBehaviour : public ClassicBossBrain, public Flinching {
  COMPONENT(ZuvovezeBehaviour, ClassicBossBrain)
  using Attacks = std::vector<Zuvoveze_ATTACKS>;

  // Authored: her attacks. A combo's blinks must follow each other, since she stays hidden until the last of them.
  engine::Ref<BossAreaSummonAttack> lightningAttack, instantLightningAttack, dramaLightningAttack;
  engine::Ref<BossStraightProjectileAttack> bladeAttack;
  engine::Ref<BossDashAttack> slashDashAttack, diagonalSlashDashAttack;
  engine::Ref<ZuvovezeMeleeAttack> lightAttack, heavyAttack;
  Attacks comboSlashesA, comboSlashesB, comboBlinkA, comboBlinkB, comboBackflipSlashesA;

  // Authored: the arena, which needs 10 units on each side of its centre.
  engine::Ref<engine::Object> fightCenterTransform;                         // 0.75 above the floor
  engine::Ref<engine::Object> zerizazuWaypointLeft, zerizazuWaypointRight;  // the player is walked there as she falls

  // Authored: her looks, and what is left of her.
  engine::Ref<engine::AnimationGraph> secondPhaseController;
  engine::Ref<engine::Figure> secondPhaseFigure;
  engine::Ref<engine::Object> particleParent, particleParentMid;
  engine::Ref<engine::Object> zuvovezeNPC, executionTemplate, trueEndingExecutionTemplate;

  // Authored: her pace. Times are seconds.
  float introWaitTime = 1.5f, comboRestTime = 1.5f, afterBlinkComboWaitTime = 1.4f, guardWaitTime = 1.5f;
  float afterParryWaitTime = 1.2f;
  float shortDisplDurationFactor = 1, shortDisplLengthFactor = 1, mediumDisplOffsetFactor = 1;
  float mediumDisplSpeedFactor = 1, backDisplDurationFactor = 0.5f, backDisplLengthFactor = 1;
  float backflipAngleFactor = 1, backflipSpeedFactor = 1;
  bool _keepRunningAnimation = false, _attackIfEnemyClose = false;  // only for the tree to read

  engine::Event<ZuvovezeBehaviour&> OnActionFinished;  // a waiting period is over

  engine::Ref<::Zuvoveze> Zuvoveze;
  bool justParried = false;      // since the last draw
  bool unveiled = false;         // her seal is broken
  bool ignoreAnimDispl = false;  // her slashes don't lunge

  // ---- for the tree
  void StartIntroSequence() { StartIntro(); }  // the form that she has chooses the intro
  void StartReduxIntroSequence() { StartIntro(); }
  void LaunchRandomAction() { LaunchAction(GetNewAttack()); }
  void LaunchAction(Zuvoveze_ATTACKS attack);
  Zuvoveze_ATTACKS GetNewAttack();
  void ChangeToAction() { _fsm.ChangeState(stAction); }
  bool KeepRunningAnimation() const { return _keepRunningAnimation; }
  bool AttackIfEnemyClose() const { return _attackIfEnemyClose; }
  void RunToPoint(glm::vec3 point);
  void StopRunning() { Halt(); }
  void CounterImpactShockwave();
  bool CanChase() const { return true; }
  void Chase(engine::Object*) override {}
  void StopMovement() override {}
  void Idle() override { StopMovement(); }
  void LookAtTarget(glm::vec3 position) override;
  void LookAtZerizazu();
  void SetGhostTrail(bool active);  // her stronger form always leaves one

  // ---- for her body
  void Damage() override;
  void OnGuardHit();
  void Parry() override;
  void Death() override { LaunchAction(Zuvoveze_ATTACKS::DEATH); }

  // ---- for her animation
  void AttackDisplacement(float duration, float displacement, bool trail);
  void AttackDisplacementToPoint(glm::vec2 point, float offset, float baseSpeed, bool trail);
  void BackDisplacement(float duration, float displacement);
  void OnBlinkIn() { ActivateCollisions(true); }
  void OnBlinkOut() { ActivateCollisions(false); }
  void OnEnterGuard() { _fsm.ChangeState(stGuard); }
  void OnExitGuard();
  void OnExitMeleeAttack();
  void OnExitsDownslash() { _waitingForAnimationFinish = false; }
  void OnHitReactionAnimationCompleted() override;
  void SubstituteForExecution();

 protected:
  void OnAwake() override;
  void OnStart() override;
  engine::Sequence Intro() override;
  engine::Sequence WaitingPeriod(float seconds) override;
  float DrawWait() override { return std::exchange(_rest, kShortRest); }
  void OnPhaseBegins(int phase) override;
  void OnInterrupted() override;
  void Narrate(const std::string& line) const override { engine::Note(line); }
  engine::Sequence Dying() override;

 private:
  static constexpr float kShortRest = 0.1f;  // seconds after an action that doesn't set _rest
  static constexpr float kFastAnimation = 1.5f;
  static constexpr float kDiveSlope = -0.75f;

  // ---- choosing
  void ChangePhase(Zuvoveze_PHASES p);
  void StartAttackAction();
  void QueuedActionsPush(Zuvoveze_ATTACKS attack) { QueueAttack(attack); }
  engine::Sequence IssueCombo(const Attacks& list);
  template <Attacks ZuvovezeBehaviour::*list>
  engine::Sequence IssueComboOf() {
    return IssueCombo(this->*list);
  }
  engine::Sequence RestAfterCombo();

  // ---- reacting
  void CancelCombo();
  void CancelAttacks();
  void ClearFastFade();
  void QueueRecoveryAction();
  void OnHeavyAttackGuarded() { Parry(); }
  void OnDashBlocked(BossDashAttack&) { Parry(); }
  void ShowClash();
  engine::Sequence FastFade();

  // ---- slashes and guard
  engine::Sequence IssueUpwardsSlash();
  engine::Sequence IssueDownwardsSlash();
  engine::Sequence IssueInstantDownwardsSlash();
  engine::Sequence IssueGuard();
  engine::Sequence IssueInstantGuard();
  engine::Sequence BlockUntilAnimationEnds();
  void DisplaceClamped(float offset, float seconds) { Displace(ClampToFightBoundaries({offset, 0}).x, seconds); }
  void OnDisplaced() override;

  // ---- flips
  engine::Sequence IssueBackflip() { return Flip(false, false); }
  engine::Sequence IssueHighBackflip() { return Flip(true, false); }
  engine::Sequence IssueEscapeAttack() { return Flip(true, true); }
  engine::Sequence Flip(bool greatJump, bool forward);
  engine::Sequence DivingSlash(glm::vec2 direction, bool alreadyBounced);
  glm::vec2 AimDive(float limit, float turnSign);
  void TakeOff(float way, float speedFactor);
  void EndFlight();
  engine::Sequence Land();
  void ForceJump(float vSpeed);
  engine::Sequence JumpPress(bool isLongPress);
  engine::Sequence WaitApexOfJump();
  engine::Sequence WaitCloseToGround();
  void LandingShockwave();

  // ---- blinks
  engine::Sequence IssueLeftBlinkSlash() { return BlinkSlash(ChooseSide(-1), false); }
  engine::Sequence IssueRightBlinkSlash() { return BlinkSlash(ChooseSide(1), false); }
  engine::Sequence IssueLeftBlinkDiagonalSlash() { return BlinkSlash(ChooseSide(-1), true); }
  engine::Sequence IssueRightBlinkDiagonalSlash() { return BlinkSlash(ChooseSide(1), true); }
  engine::Sequence IssueCornerShockwaves();
  float ChooseSide(float wanted) const;
  engine::Sequence BlinkSlash(float side, bool diagonal);
  engine::Sequence BlinkOut();
  void ShowBlinkSlash(bool diagonal, bool on);
  void BlinkSlashEnds();
  void AppearAt(glm::vec2 place);
  bool NoBlinkActionsRemaining() const;
  engine::Sequence ThrowWave(float way, bool upward, bool last);
  void EndCornerShockwaves();

  // ---- unsealing and death
  engine::Sequence IssueUnseal();
  void WearSecondPhase();
  void EndUnseal();
  void DeathAction();
  void LeaveExecution(bool trueEnding);
  void LeaveFigure();

  // ---- her body and its surroundings
  PlatformCharacterPhysics& Physics() const;
  void Hover();  // stops her, and takes her weight away
  void PlaceAt(glm::vec2 place, bool collides);
  static void HitStop(float seconds, const engine::Curve& curve = {});
  glm::vec2 Centre() const { return fightCenterTransform->Position(); }
  glm::vec2 GetDirToZerizazu() const;
  float DistanceToZerizazu() const;
  bool IsZerizazuOnRightSide() const { return PlayerPosition().x > Centre().x; }
  bool IsZerizazuCloseToCenter() const { return IsCloseToCenter(PlayerPosition().x); }
  bool IsZuvovezeCloseToCenter() const { return IsCloseToCenter(Position().x); }
  bool IsCloseToCenter(float x) const { return std::abs(x - Centre().x) < 4; }

  // What the corner shockwaves have changed and must put back.
  struct CornerMemory {
    float bladeSpeed, animatorSpeed;
  };

  engine::Ref<ZuvovezeAnimatorInyector> _driver;
  engine::Ref<engine::Particles> sparkParticles, sparkParticlesMid;
  Zuvoveze_StIntro stIntro;
  Zuvoveze_StAction stAction;
  Zuvoveze_StGuard stGuard;
  Plugins::Tolvan::StateMachine<ZuvovezeBehaviour> _fsm{*this, &stIntro};
  Zuvoveze_PHASES _currentPhase = Zuvoveze_PHASES::FIRST;
  Attacks currentlyAvailableAttacks{Zuvoveze_ATTACKS::COMBO_SLASHES_A, Zuvoveze_ATTACKS::COMBO_BLINK_A};
  int comboActionsRemaining = 0;  // not started yet; below 1 outside a combo
  float _rest = kShortRest;       // the waiting period after the running action
  bool _opensWithSlash = false;
  bool _waitingForAnimationFinish = false;
  std::optional<float> _walkingSpeed;  // to put back after a flight
  std::optional<CornerMemory> _corner;
  engine::SequenceHandle _fastFade;
};
