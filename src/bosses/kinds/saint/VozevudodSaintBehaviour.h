#pragma once
#include "bosses/framework/ClassicBossBrain.h"
#include "bosses/framework/StatelessFSM.h"

class BossFightManager;
class RootMotionDriver;
class VozevudodSaintArmAttack;
class VozevudodSaintBoss;
class VozevudodSaintHead;

// The saint's attacks, and how its body moves along the arena. Its tree launches the attacks, sweeps and bobs.
class VozevudodSaintBehaviour : public ClassicBossBrain {
  COMPONENT(VozevudodSaintBehaviour, ClassicBossBrain)
  enum class BEJEWELLED_ATTACKS { STAFF, BEAMS, HANDS, TRIPLE_STAFF, HANDS_LINE, ONSLAUGHT };
  enum class Phases { Phase1, Phase2, Phase3 };
  struct BejewelledAttackConfig {
    RECORD(BejewelledAttackConfig)
    BEJEWELLED_ATTACKS atk{};
    float cooldown = 0, currentTimer = 0;  // seconds from its launch until it may be drawn again, and those left
    float recovery = 0;                    // seconds of waiting after beams and hands

    bool CanBeUsed() const { return currentTimer <= 0; }
    void ResetCooldown() { currentTimer = cooldown; }
  };

  // Authored. An attack that stands twice in a list has two tickets in the draw.
  std::vector<BejewelledAttackConfig> attacksConfig;
  std::vector<BEJEWELLED_ATTACKS> Phase1AvailableAttacks, Phase2AvailableAttacks, Phase3AvailableAttacks;
  float ChaseCoolDown = 0;                     // seconds after Idle in which a chase does not move it
  float MinChasingDistance = 0;                // units from the staff within which it strikes
  float smoothTime = 0.3f;                     // seconds by which the chase lags
  float maxOffset = 1, offsetFrequency = 1;    // of its bobbing: units, and radians a second
  engine::Ref<engine::Object> lastPhaseLooks;  // switched on by the third phase; may be empty
  float MinHandsAttackInterval = 0, MaxHandsAttackInterval = 0;

  engine::Event<VozevudodSaintBehaviour&> OnActionFinished;
  engine::Ref<BossFightManager> BossFight;
  engine::Ref<VozevudodSaintArmAttack> ArmAttack;
  engine::Ref<RootMotionDriver> StaffRoot;
  Phases CurrentPhase = Phases::Phase1;
  bool FightStarted = false, IsBossCollapsed = false;
  bool IsPerformingAttack = false;  // set by the tree: the staff hurts whom it touches
  int SweepAttacksAmount = 0;       // this and the next are kept for a tree to use
  float HandsAttackInterval = 0;

  // ---- choosing
  void LaunchRandomAction() { LaunchAction(GetNewAttack()); }
  void LaunchAction(BEJEWELLED_ATTACKS atk);
  BEJEWELLED_ATTACKS GetNewAttack();
  Phases GetCurrentPhase();  // by the fight's phase id; also sets how many holders must break
  std::vector<std::string> AttacksOfPhase() const override;
  void UpdateAttackTimers();
  bool HandsUp() const;

  // These change neither the cooldowns nor lastAttack, which GetNewAttack doesn't repeat.
  void IssueStaff() { Issue(BEJEWELLED_ATTACKS::STAFF); }
  void IssueMultiStaff() { Issue(BEJEWELLED_ATTACKS::TRIPLE_STAFF); }
  void IssueOnslaught() { Issue(BEJEWELLED_ATTACKS::ONSLAUGHT); }
  void IssueBeams() { Issue(BEJEWELLED_ATTACKS::BEAMS); }
  void IssueHands() { Issue(BEJEWELLED_ATTACKS::HANDS); }
  void IssueHandsLine() { Issue(BEJEWELLED_ATTACKS::HANDS_LINE); }
  void SmashHandsAttack();
  void SmashLineHandsAttack();

  // ---- the sweep
  bool CanFireSweepAttack() const;
  void DoSweep(bool isSweep);  // its start forgets the misses

  // ---- moving; distances count from the staff
  void StartChasingPlayer() { _fsm.ChangeState(stChasePlayer); }
  void ChangeToAction() { _fsm.ChangeState(stAction); }
  bool IsPlayerInStaffRange();
  bool IsCloseToPoint(glm::vec2 p) const { return XDistanceToTarget(p) < 1; }
  float DistanceToTarget(glm::vec2 target) const;
  float XDistanceToTarget(glm::vec2 target) const;
  void MoveTowards(glm::vec2 p);
  void LeaveWall();  // a step back into the arena, if a chase has carried holders out of the player's reach
  void UpdateOffset();

  void OnIntroEnds();
  void Idle() override;
  void Chase(engine::Object* targetPosition) override;
  void Attack() override {}
  void Damage() override;

 protected:
  void OnAwake() override;
  void OnStart() override;
  void OnUpdate() override;
  engine::Sequence Intro() override;
  engine::Sequence WaitingPeriod(float seconds) override;
  engine::Sequence Dying() override;
  float DrawWait() override { return _nextWait; }

 private:
  struct State : Tolvan::StatelessFSM::State<VozevudodSaintBehaviour> {
    void Enter(VozevudodSaintBehaviour&) override {}
    void Execute(VozevudodSaintBehaviour&) override {}
    void Exit(VozevudodSaintBehaviour&) override {}
  } stAction, stCollapsed;
  struct VozevudodSaint_StChasePlayer : State {
    void Execute(VozevudodSaintBehaviour& saint) override;
  } stChasePlayer;
  struct VozevudodSaint_StMoveToPoint : State {
    void Execute(VozevudodSaintBehaviour& saint) override;
  } stMoveToPoint;

  VozevudodSaintHead& Head() const;
  VozevudodSaintBoss& Body() const;
  void SetCurrentAttacks();
  BejewelledAttackConfig* ConfigOf(BEJEWELLED_ATTACKS atk);
  bool IfAttackOnCooldown(BEJEWELLED_ATTACKS atk);
  void Issue(BEJEWELLED_ATTACKS atk);
  float Recovery() const;
  void OnBossCollapse();
  void OnRaised();

  float DistanceToStaff() const;
  void StepTowards(float staffX, float seconds);
  void StartMoveToPoint(glm::vec2 p);
  engine::Sequence WaitForState(const State& st);
  void Cackle(float seconds, float strength, int vibrato);

  engine::Sequence GetIntoStaffRange();
  engine::Sequence Strike(float aimingSeconds, float recoverySeconds);
  engine::Sequence OnslaughtStrike();
  engine::Sequence SeeThrough(engine::Sequence strike);
  engine::Sequence StaffAttack();
  engine::Sequence MultiStaffAttack();
  engine::Sequence Onslaught();
  engine::Sequence DivineBeamAttack();
  engine::Sequence Hands();
  engine::Sequence HandsLine();

  Plugins::Tolvan::StateMachine<VozevudodSaintBehaviour> _fsm{*this, &stAction};
  std::vector<BEJEWELLED_ATTACKS> currentlyAvailableAttacks, _tickets;
  const BejewelledAttackConfig* _currentConfig = nullptr;
  engine::SequenceHandle _strike;
  float _nextWait = 0, _currentChaseCoolDown = 0, velocity = 0;
  glm::vec2 movePoint{0};
};
