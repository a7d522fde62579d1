#pragma once
#include <array>

#include "bosses/framework/ClassicBossBrain.h"
#include "bosses/kinds/anguish/SingleAnguishBehaviour.h"
#include "bosses/kinds/anguish/ZaroRuzareduzMaster.h"

class BossAreaSummonAttack;

enum class MASTER_ANGUISH_STATES { DIVIDED, MERGED, FINAL };
enum class MASTER_ANGUISH_ATTACKS {
  SPEAR,
  MACE,
  SHIELD,
  MERGE,
  DIVIDE,
  AREA,
  MULTIAREA,
  COMBO1,
  HORIZONTALAREA,
  COMBO2,
  MACE_AROUND
};

struct MasterAnguishAttackConfig {
  RECORD(MasterAnguishAttackConfig)
  MASTER_ANGUISH_ATTACKS atk = MASTER_ANGUISH_ATTACKS::SPEAR;
  float preparationSeconds = 0, recoverySeconds = 0;
};

// The mind of the three anguishes. Divided, he sends his bodies to attack; merged, he summons beams; a merge below a
// quarter of his life is for good. The attacks are in MasterAnguishAttacks.cpp, his deaths in MasterAnguishDeath.cpp.
class ZaroRuzareduzMasterBehaviour : public ClassicBossBrain {
  COMPONENT(ZaroRuzareduzMasterBehaviour, ClassicBossBrain)
  // Authored: the loop along which he floats unseen.
  engine::Ref<engine::Spline> currentPath;
  engine::Curve currentCurve;  // the share of the path over the share of the loop's time
  float secondsToFullLoop = 0;

  // Authored: what he commands.
  engine::Ref<SingleAnguish> singleAnguishLance, singleAnguishMace, singleAnguishShield;
  std::vector<engine::Ref<engine::Object>> mergePointMarkers;  // children of his, in the order of the bodies
  engine::Ref<ScrollableModulesManager> scrollManager;
  engine::Ref<BossAreaSummonAttack> bossAreaAttack;
  float beamOffsetY = 4.5f;  // units below him at which a beam is summoned
  std::vector<MasterAnguishAttackConfig> attacksConfig;
  engine::Ref<engine::Object> explosionPrefab;

  MASTER_ANGUISH_STATES currentMasterAnguishState = MASTER_ANGUISH_STATES::DIVIDED;
  bool followPath = true;

  // ---- for his tree
  void LaunchIntro() { StartIntro(); }
  void LaunchRandomAction() { LaunchActionFromBehaviourTree(GetNewAttack()); }
  void LaunchActionFromBehaviourTree(MASTER_ANGUISH_ATTACKS atk);  // HORIZONTALAREA lasts until ActionFinished
  void ActionFinished() { StartWaitingPeriod(0); }
  void IssueShieldAttack() { Shield().IssueShieldAttack(); }  // the body reports for 2 s: launch nothing meanwhile
  MASTER_ANGUISH_STATES GetAnguishState() const { return currentMasterAnguishState; }
  int GetActionsCounter() const { return _actionsCounter; }  // launches since it was reset
  void ResetActionsCounter() { _actionsCounter = 0; }
  void ClearAll();
  void SetPath(engine::Spline* s);
  void LookAtTarget(glm::vec3 targetPos) override { EnemyBehaviour::LookAtTarget(targetPos); }

  std::array<SingleAnguishBehaviour*, 3> Bodies() const { return {&Lance(), &Mace(), &Shield()}; }
  std::vector<MASTER_ANGUISH_ATTACKS> GetCurrentStateAttacks() const;
  MASTER_ANGUISH_ATTACKS GetNewAttack() const;
  MasterAnguishAttackConfig GetAttackConfig(MASTER_ANGUISH_ATTACKS atk) const;  // all zeros without a record
  float GetWaitingPeriodFromHP() const;
  int GetSpearNumber() const;

 protected:
  void OnAwake() override;
  void OnUpdate() override;
  void LateTick() override;
  engine::Sequence Intro() override;
  engine::Sequence Dying() override;
  float DrawWait() override { return std::exchange(extraRecoverySeconds, 0.f); }
  void OnInterrupted() override;

 private:
  SingleAnguishBehaviour& Lance() const { return singleAnguishLance->Need<SingleAnguishBehaviour>(); }
  SingleAnguishBehaviour& Mace() const { return singleAnguishMace->Need<SingleAnguishBehaviour>(); }
  SingleAnguishBehaviour& Shield() const { return singleAnguishShield->Need<SingleAnguishBehaviour>(); }
  AnguishBossfightConfig& Arena() const { return *ZaroRuzareduz->bossfightPoints; }

  // ---- the OnActionFinished of the bodies
  SingleAnguishBehaviour& Expect(SingleAnguishBehaviour& body);  // WaitForReports then waits for it
  void OnReport(SingleAnguishBehaviour& body);
  engine::Sequence WaitForReports();
  engine::Sequence WaitAllFree();
  bool IsEverySingleAnguishBusy() const;  // despite its name, true if any is
  void AllBackToDance();

  // ---- attacks
  engine::Sequence Prepare();
  bool HasThree(const std::vector<engine::Ref<engine::Object>>& points) const;  // logs if not
  engine::Sequence SpearAttack();
  engine::Sequence ShieldAttack();
  engine::Sequence MaceAttack();
  engine::Sequence MaceAround();
  SingleAnguishBehaviour& Single(SingleAnguishBehaviour& body);  // stops it, and expects its report
  engine::Sequence EndSingleAttack(engine::Ref<SingleAnguishBehaviour> body);
  engine::Sequence Combo1();
  engine::Sequence Combo2();
  engine::Sequence EndCombo();
  engine::Sequence Merge();
  engine::Sequence Divide();
  engine::Sequence Area();
  engine::Sequence MultiArea();
  engine::Sequence HorizontalArea();
  void SummonUprightBeam(float x);
  bool HasBeamPoint() const;  // logs if not
  glm::vec2 GetMergePoint(int index) const { return mergePointMarkers.at(index)->Position(); }
  bool IsHPUnderFinalThreshold() const;
  void StartDividing();
  void DivideIntoThree();
  void RevealBody(bool reveal);
  void TriggerTraps();
  void GreatShockwave() const;

  // ---- deaths
  engine::Sequence DeathSequenceDivided();
  engine::Sequence DeathSequence();
  engine::Sequence RandomExplosions(float seconds, float radius);
  engine::Sequence FreeBodies();
  engine::Sequence DelayedDeaths(float initDelay);

  engine::Ref<ZaroRuzareduzMaster> ZaroRuzareduz;
  engine::Ref<ZaroRuzareduzMasterAnimatorInyector> _driver;
  engine::Ref<engine::Object> _currentBeamTransform;  // on which he stands while merged
  MASTER_ANGUISH_ATTACKS _lastAttack = MASTER_ANGUISH_ATTACKS::SPEAR;
  glm::vec3 _pathOrigin{0};
  float _updateCounter = 0;  // seconds along his path
  int _awaitedReports = 0, _actionsCounter = 0;
};
