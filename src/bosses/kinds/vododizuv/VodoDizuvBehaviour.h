#pragma once
#include <vector>

#include "bosses/framework/StatelessFSM.h"
#include "bosses/framework/StockActions.h"

class BossAreaSummonAttack;
class BossMachinegunShooter;
class VodoDizuv;
class VodoDizuvBehaviour;
class VodoDizuvBossScrollManager;

// Base of the giant's four actions.
class VodoDizuvAction : public EnemyAction {
 protected:
  VodoDizuvBehaviour& Brain() const;

  WaitSeconds_EnemyAction& ACT_WAIT = SubAction<WaitSeconds_EnemyAction>();
};

class VodoDizuvIntro_EnemyAction : public VodoDizuvAction {
  engine::Sequence BaseCoroutine() override;

  MoveEasing_EnemyAction& ACT_MOVE = SubAction<MoveEasing_EnemyAction>();
};

class VodoDizuvMineAttack_EnemyAction : public VodoDizuvAction {
  engine::Sequence BaseCoroutine() override;
};

class VodoDizuvBlastAttack_EnemyAction : public VodoDizuvAction {
  engine::Sequence BaseCoroutine() override;
};

class VodoDizuvDeath_EnemyAction : public VodoDizuvAction {
  engine::Sequence BaseCoroutine() override;
};

// Decides when the giant attacks, and with what: it draws a set of attacks and plays one after each cooldown. All else
// is ordered by the level's script, "three-faced-giant".
class VodoDizuvBehaviour : public ActionBehaviour {
  COMPONENT(VodoDizuvBehaviour, EnemyBehaviour)
  enum class HW_ATTACKS { MINES_1, BLAST };
  struct HWAttacksWithWeight {
    RECORD(HWAttacksWithWeight)
    std::vector<HW_ATTACKS> Attacks;
    float Weight = 0;
  };

  engine::Ref<::VodoDizuv> VodoDizuv;
  engine::Ref<BossMachinegunShooter> fireMachineGun;

  // Authored.
  engine::Ref<VodoDizuvBossScrollManager> ScrollManager;
  engine::Ref<engine::Object> MineShooter1;  // a template with a RangedMineShooter
  engine::Ref<engine::Object> MineShootingPoint1;
  engine::Ref<BossAreaSummonAttack> BlastAttack;
  engine::Ref<engine::Object> BlastShootingPointForHeight;
  std::vector<HWAttacksWithWeight> AttacksAndWeights;
  float attackCD = 4;  // seconds from the end of one attack to the next

  engine::Event<HW_ATTACKS> OnAttackChosen;

  // None of these starts anything once the giant is dead.
  void LaunchIntroAction();
  void LaunchMineAttackAction() { LaunchAttackAction(mineAttackAction); }
  void LaunchBlastAttackAction() { LaunchAttackAction(blastAttackAction); }
  void DoProjectileAttack();

  void LaunchDeathAction();
  void StopCurrentAction();
  void DoMineAttack();
  void DoBlastAttack();
  void ClearMines();  // and the lights that are still laying some

  void UpdateTimers();
  bool CanAttack() const { return attackTimer <= 0; }
  void ResetAttackTimer() { attackTimer = attackCD; }

  void Death() override { LaunchDeathAction(); }

 protected:
  void OnAwake() override;
  void OnUpdate() override { _fsm.DoUpdate(); }
  void Gone() override { ClearHazards(); }  // pooled things outlive the level

 private:
  struct EmptyState : Tolvan::StatelessFSM::State<VodoDizuvBehaviour> {
    void Enter(VodoDizuvBehaviour&) override {}
    void Execute(VodoDizuvBehaviour&) override {}
    void Exit(VodoDizuvBehaviour&) override {}
  };
  struct VodoDizuvSt_Inactive : EmptyState {};
  struct VodoDizuvSt_Action : EmptyState {};
  struct VodoDizuvSt_Wait : EmptyState {
    void Execute(VodoDizuvBehaviour& brain) override { brain.UpdateWaitState(); }
  };

  void ClearHazards();
  void UpdateWaitState();
  void ChooseAttacksAndLaunch();
  void GetNewChosenAttacks();
  void LaunchAttackAction(EnemyAction& attack);
  void SuscribeToActionEvents(EnemyAction& action);
  void CurrentAction_OnActionEnds(EnemyAction&) { _fsm.ChangeState(stWaiting); }
  void CurrentAction_OnActionStops(EnemyAction&) { _fsm.ChangeState(stWaiting); }

  VodoDizuvSt_Wait stWaiting;
  VodoDizuvSt_Action stAction;
  VodoDizuvSt_Inactive stInactive;
  Plugins::Tolvan::StateMachine<VodoDizuvBehaviour> _fsm{*this, &stInactive};
  engine::Ref<EnemyAction> currentAction;
  VodoDizuvMineAttack_EnemyAction mineAttackAction;
  VodoDizuvBlastAttack_EnemyAction blastAttackAction;
  VodoDizuvIntro_EnemyAction introAction;
  VodoDizuvDeath_EnemyAction deathAction;
  std::vector<HW_ATTACKS> chosenAttacks;  // what is left of the current set
  float attackTimer = 0;
};
