#pragma once
#include "bosses/framework/ClassicBossBrain.h"
#include "bosses/framework/SplinePointInfo.h"
#include "bosses/kinds/anguish/SingleAnguish.h"
#include "bosses/kinds/anguish/SingleAnguishStates.h"

class AnguishBossfightConfig;
class BossAttackWarning;
class BossEnemySpawn;
class BossInstantProjectileAttack;
class BossSplineFollowingProjectileAttack;
class FloatingWeapon;
class GhostTrailGenerator;
class ScrollableModulesManager;

enum class ANGUISH_ATTACKS { SPEAR, SHIELD, MACE };

struct SingleAnguishAttackConfig {
  RECORD(SingleAnguishAttackConfig)
  ANGUISH_ATTACKS attackType = ANGUISH_ATTACKS::SPEAR;
  float preparationSeconds = 0;  // only MACE's is read, for both throws
};

// A body decides nothing. It moves and attacks as the master says, and raises OnActionFinished when it has done so.
// The attacks are in SingleAnguishAttacks.cpp.
class SingleAnguishBehaviour : public EnemyBehaviour {
  COMPONENT(SingleAnguishBehaviour, EnemyBehaviour)
  using BOSS_STATES = ClassicBossBrain::BOSS_STATES;

  // Authored: its dance.
  engine::Ref<engine::Spline> currentPath;
  engine::Curve currentCurve;  // the share of the path over the share of the loop's time
  float secondsToFullLoop = 0;
  float pathOffset = 0;  // seconds by which it is ahead
  engine::Ref<GhostTrailGenerator> ghostTrail;
  engine::Ref<ScrollableModulesManager> scrollManager;
  engine::Ref<AnguishBossfightConfig> bossfightConfig;

  // Authored: what it attacks with. Each body has only some of these.
  engine::Ref<FloatingWeapon> spear, mace, shield;
  engine::Ref<BossInstantProjectileAttack> spearAttack;
  engine::Ref<engine::Object> spearStartFx;  // a template that shows the line of a shot
  engine::Ref<BossSplineFollowingProjectileAttack> maceAttack;
  SplinePointInfo maceSurroundInfo;
  engine::Ref<BossEnemySpawn> shieldAttack;
  std::vector<SingleAnguishAttackConfig> attacksConfiguration;

  BOSS_STATES currentState = BOSS_STATES::WAITING;
  engine::Event<SingleAnguishBehaviour&> OnActionFinished;

  // ---- the master's orders
  void StartIntro();
  void IssueSpearAttack(int n, float delay);  // so many shots, each aimed for `delay` seconds
  void IssueMaceAttack();
  void IssueMaceSurroundAttack();
  void IssueShieldAttack();
  void ForceWait(float seconds);  // cuts short whatever it does
  void EndSummons();              // and kills the minions
  void ActivateWeapon(bool activate);
  void Death() override;
  void Damage() override {}

  void StopDancing();
  void BackToDance();
  void BackToAction() { ChangeToAction(); }
  void ChangeToAction() { ChangeState(stAction); }
  void ChangeToDance() { ChangeState(stDance); }
  void ChangeToMerged() { ChangeState(stMerged); }
  void IssueMerge(glm::vec2 point);
  void IssueCombo(glm::vec2 point);
  void SetPath(engine::Spline* s);
  bool IsDancing() const { return _fsm.IsInState(stDance); }

  // ---- for its states
  void UpdateDanceState() { SetPosition(GetNextPathPoint()); }
  void UpdateGoToDancePointState();
  void UpdateGoToTargetPoint();
  bool IsCloseToTargetPoint(float closeRange) const;
  void SetScroll(bool s) { followScroll = s; }
  void ActivateSteering(bool enabled);
  void ActivateGhostMode(bool enabled);
  void ActivateSprite(bool activate);  // and its hurt box
  void ActivateCollider(bool enabled);
  void NotifyMaster() { OnActionFinished(*this); }

 protected:
  void OnAwake() override;
  void OnStart() override;
  void OnUpdate() override;

 private:
  void ChangeState(SingleAnguishState& next);
  glm::vec3 GetNextPathPoint() const;
  void ScrollManager_OnUpdateHeight(float delta);

  void SetCurrentCoroutine(engine::Sequence next);
  void ActionFinished();
  engine::Sequence WaitingPeriod(float seconds);
  engine::Sequence Volley(int shots, float aimTime);
  engine::Sequence PreparingSpearAttack(float aimTime);
  void ShootSpear();
  float MaceWindUp() const;  // seconds
  engine::Sequence ThrowMace(const SplinePointInfo* path);
  void OnProjectilePathFinished(BossSplineFollowingProjectileAttack& attack);
  void CatchMace(glm::vec2 place);
  engine::Sequence SummonMinions();

  engine::Ref<::SingleAnguish> SingleAnguish;
  engine::Ref<BossAttackWarning> attackWarning;
  engine::SequenceHandle currentCoroutine, _summons;

  SingleAnguishSt_Intro stIntro;
  SingleAnguishSt_Dance stDance;
  SingleAnguishSt_GoToDance stGoToDancePoint;
  SingleAnguishSt_GoToMergePoint stGoToMergePoint;
  SingleAnguishSt_GoToComboPoint stGoToComboPoint;
  SingleAnguishSt_Action stAction;
  SingleAnguishSt_Merged stMerged;
  SingleAnguishSt_Death stDeath;
  Plugins::Tolvan::StateMachine<SingleAnguishBehaviour> _fsm{*this, &stIntro};

  glm::vec2 _currentTargetPoint{0};
  float _updateCounter = 0;  // seconds since its intro
  bool followScroll = false;
};
