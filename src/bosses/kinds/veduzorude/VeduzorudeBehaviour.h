#pragma once
#include <map>
#include <memory>
#include <optional>

#include "bosses/framework/PlayerHold.h"
#include "bosses/framework/StatelessFSM.h"
#include "bosses/framework/StockActions.h"
#include "bosses/kinds/veduzorude/VeduzorudeAttackScriptableConfig.h"
#include "bosses/kinds/veduzorude/VeduzorudeServices.h"
#include "entities/combat/Hit.h"
#include "projectiles/BulletTimeProjectile.h"

class BossAreaSummonAttack;
class Healing;
class VeduzorudeAxeAttacks;
class VeduzorudeBowAttacks;
class VeduzorudeFalcataAttacks;
class VeduzorudeGroundAttacks;
class VeduzorudeLanceAttacks;
namespace engine {
class Particles;
}
namespace VeduzorudeActions {
struct CommonActions;
}

// Decides what the boss does. Its fight is a loop: float for a while, then run one action from the table of attacks.
// The attacks of the weapons belong to its repertoires, and what they share to VeduzorudeServices.
class VeduzorudeBehaviour : public VeduzorudeServices {
  COMPONENT(VeduzorudeBehaviour, VeduzorudeServices)
  using VEDUZORUDE_ATTACKS = ::VEDUZORUDE_ATTACKS;
  using Attacks = std::vector<VEDUZORUDE_ATTACKS>;
  using AttackConfig = VeduzorudeAttackScriptableConfig::VeduzorudeAttackConfig;
  using State = Tolvan::StatelessFSM::State<VeduzorudeBehaviour>;
  enum class VEDUZORUDE_GRUNTS { MULTI_FRONTAL_GRUNT, GRUNT2 };
  // Where the rest after an attack comes from: its record's value for this third of the life, its first value, the
  // sword's record whatever the weapon, or nowhere.
  enum class Recovery { BySection, First, OfSword, None };

  // One stage of a fight.
  struct VeduzorudeFightParameters {
    RECORD(VeduzorudeFightParameters)
    VEDUZORUDE_WEAPON weapon{};                                       // that it takes up, in the fight with all of them
    float hpPercentageBeforeApply = 1;                                // the share of life below which the stage begins
    glm::vec2 minMaxWaitingTimeBetweenActions{0};                     // seconds
    int maxHitsInHurt = 0;                                            // hurts in a row before it shrugs hits off
    int maxActionsBeforeShieldRecharge = 0;                           // attacks without a shield
    int shieldRechargeTime = 0, shieldShockwaveAnticipationTime = 0;  // seconds
    int maxDamageBeforeInterruptingRecharge = 0;
  };
  using Stages = std::vector<VeduzorudeFightParameters>;

  // ---- authored: the fight
  engine::Ref<VeduzorudeAttackScriptableConfig> attackConfigData, dedariAttackConfigData;
  Stages axeFightParameters, bowFightParameters, lanceFightParameters, falcataFightParameters;
  Stages commonFightParameters;                              // of each fight with one weapon whose own list is empty
  Stages dedariFightParameters;                              // of the fight with all of them
  float dodgeMaxCooldown = 0, maxThrowbackExtraTime = 0.5f;  // seconds
  int actionsBeforeMovingBattlebounds = 5;
  bool debugDrawCurrentAction = false;

  // ---- authored: its parts
  engine::Ref<engine::Object> combatAreaParent;  // put in the middle of the battle area at the start; unused so far
  engine::Ref<BossAreaSummonAttack> introBeamAttack;
  engine::Ref<engine::Particles> chargeParticles, chargeParticlesLongRange, dashTrail;
  engine::Ref<engine::Object> shieldShockwave;  // a template

  engine::Event<VEDUZORUDE_ATTACKS> OnAttackLaunched;

  // ---- found at its wake
  engine::Ref<VeduzorudeGroundAttacks> groundAttacks;
  engine::Ref<VeduzorudeAxeAttacks> axeAttacks;
  engine::Ref<VeduzorudeFalcataAttacks> falcataAttacks;
  engine::Ref<VeduzorudeLanceAttacks> lanceAttacks;
  engine::Ref<VeduzorudeBowAttacks> bowAttacks;

  // ---- how the fight stands
  VeduzorudeFightParameters currentFightParameters;
  Attacks availableAttacks{VEDUZORUDE_ATTACKS::AXE_DualThrow, VEDUZORUDE_ATTACKS::AXE_FlyAndSpin,
                           VEDUZORUDE_ATTACKS::AXE_JumpSmash};
  VEDUZORUDE_ATTACKS lastAttack{}, attackBeforeLastAttack{};  // that it chose itself
  engine::Ref<EnemyAction> currentAction;
  FrozenShots bullets;             // arrows, lances and hail that wait for their release
  int repetitions = 0;             // from the record of the attack that was launched last
  float extraRecoverySeconds = 0;  // lengthens the next rest
  float throwbackExtraTime = 0;    // set while the player is thrown back; attacks clear it
  int actionsBeforeShieldRecharge = 0;
  float damageWhileRecharging = 0;  // that the recharge can still take
  bool lastShieldRechargeWasInterrupted = false;
  bool dodge = false;
  float dodgeCooldown = 0;
  bool needsToSwapWeapon = false;
  WEAPON_FIGHT_PHASE dedariBowFightPhase{};

  VeduzorudeBehaviour();
  ~VeduzorudeBehaviour() override;

  // ---- the loop: VeduzorudeBehaviour.cpp
  void StartIntro() { LaunchAction(VEDUZORUDE_ATTACKS::COMMON_Intro); }
  void StartCombat();
  void LaunchAction(VEDUZORUDE_ATTACKS action);
  void StopCurrentAction();  // the loop does not go on by itself
  void WaitBetweenActions();
  void StartWait(float min, float max);
  void SetExtraRecoverySeconds(float newRecovery) { extraRecoverySeconds = newRecovery; }
  bool IsIn(const State& state) const { return _fsm.IsInState(state); }
  engine::Sequence WaitForState(const State* state);
  void CheckDebugActions();
  void UpdateCooldowns();
  void UpdateThrowbackCounter();
  static bool IsZerizazuThrown();

  EnemyAction& LaunchAction_Intro();
  EnemyAction& LaunchAction_Death();
  EnemyAction& LaunchAction_BlinkAway();
  EnemyAction& LaunchAction_ChangeWeapon();
  EnemyAction& LaunchAction_RechargeShield();
  EnemyAction& LaunchAction_MoveBattleBounds();
  EnemyAction& LaunchAction_HurtDisplacement();
  EnemyAction& LaunchAction_Hurt(bool isLastHurt);

  void PlayChargeEnergy(float seconds, bool useLongRangeParticles, bool playSfx);
  void SetWeapon(VEDUZORUDE_WEAPON wpn);  // it is drawn only once it is summoned
  void ShowCurrentWeapon(bool show);
  void SummonWeapon() { ShowCurrentWeapon(true); }
  void DoSummonWeaponAnimation();
  bool CheckAndSwapFightParameters();
  bool IsDedariWithBow() const;
  float GetHpPercentage() const;
  const VeduzorudeAttackScriptableConfig& ActiveConfig() const;
  float GetAttackRecoverySeconds(const AttackConfig& config) const;
  int GetAttackNumberOfRepetitions(const AttackConfig& config) const;
  float GetAttackWeight(const AttackConfig& config) const;
  float GetDamageParameter(const std::string& key) const { return damageParameters.at(key); }
  void SetDamageParameter(const std::string& key, float value) { damageParameters[key] = value; }
  void SetBalanceData() { SetDamageParameter("AXE_DMG", 20); }

  // ---- the choice of the next attack: VeduzorudeChoice.cpp
  void LaunchAutomaticAction();
  Attacks GetFilteredAttacks(Attacks attacks) const;  // never empty
  void FilterGenericWeapon(Attacks& attacks, VEDUZORUDE_WEAPON wpn) const;
  void FilterAxeAttacks(Attacks& attacks) const;
  void FilterLanceAttacks(Attacks& attacks) const;
  void FilterBowAttacks(Attacks& attacks) const;
  void FilterFalcataAttacks(Attacks& attacks) const;
  int RandomizeUsingWeights(const Attacks& filteredAtks) const;
  bool IsWieldingAxe() const;  // in its hands, not in the air
  bool IsZerizazuInTop() const;
  bool CanUseLaserShotAttack() const;
  bool CanUseFastShotsAttacks() const;
  static bool CanRemoveFastShotsAttacks(const Attacks& attacks);
  static void RemoveFastShotsAttacks(Attacks& attacks);

  // ---- hits, the shield's cycle and the death: VeduzorudeReactions.cpp
  using VeduzorudeServices::Damage;
  void Damage(const Hit& hit);  // that reached its life
  bool CanBeInterrupted() const;
  void SetInterruptable(bool state) { _interruptable = state; }
  bool DodgeHit(const Hit& hit);
  bool IsDodging() const { return dodge && dodgeCooldown == 0; }
  void SetDodge(bool active);
  void CheckCounterAttack();
  void Parry() override;
  void WaitAfterParry() { StartWait(1.5f, 1.5f); }
  void Death() override;
  void CleanAll();
  void ReleasePlayer() { _playerShielded.reset(); }  // he can't be hurt from the killing blow until this

  bool IsShieldBroken() const;
  void InstantBreakShield();
  bool ShouldRechargeShield() const { return IsShieldBroken() && actionsBeforeShieldRecharge < 1; }
  void ResetShieldActions() { actionsBeforeShieldRecharge = currentFightParameters.maxActionsBeforeShieldRecharge; }
  void InitShieldRechargeDamage();
  void CheckShieldRechargeDamage();
  void DoRechargeShield();
  void DoAnticipateShockwave();
  void DoShieldShockwave();
  void ShockwaveOnSelf();
  void InterruptShieldRecharge();
  bool MoveBattleBoundsIfNeeded();

  // ---- these do nothing
  static void Foo_PlayAnimation() { engine::Note("PLAYING ANIMATION THROUGH THE ANIMATOR INYECTOR"); }
  void PlayAnticipationGrunt(VEDUZORUDE_GRUNTS) {}
  void ShieldDamage(const Hit&) {}
  void UpdateAnimationParameters() {}
  void DoWeaponSpecificOnLaunch() {}

  // ---- its states
  struct Veduzorude_StAction : State {
    void Enter(VeduzorudeBehaviour&) override {}
    void Execute(VeduzorudeBehaviour&) override {}
    void Exit(VeduzorudeBehaviour&) override {}
  } stAction, stIntro, stDeath;
  struct Veduzorude_StHurt : Veduzorude_StAction {
  } stHurt;
  struct Veduzorude_StFloating : State {
    void Enter(VeduzorudeBehaviour& mind) override;
    void Execute(VeduzorudeBehaviour& mind) override { mind.UpdateFloatingCounter(); }
    void Exit(VeduzorudeBehaviour& mind) override;
  } stFloating;
  struct Veduzorude_StRecharging : Veduzorude_StAction {
    void Enter(VeduzorudeBehaviour& mind) override { mind.InitShieldRechargeDamage(); }
    void Execute(VeduzorudeBehaviour& mind) override { mind.CheckShieldRechargeDamage(); }
  } stRecharge;

 protected:
  void OnAwake() override;
  void OnStart() override;
  void OnUpdate() override;
  void Gone() override { ReleasePlayer(); }

 private:
  struct Launcher {
    EnemyAction& (*launch)(VeduzorudeBehaviour&) = nullptr;
    Recovery recovery{};
  };

  void InitActionDictionary();
  void Prepare(VEDUZORUDE_ATTACKS id, Recovery recovery);
  void Run(VEDUZORUDE_ATTACKS action);
  engine::Sequence OpenCombat();
  void CurrentAction_OnActionEnds(EnemyAction& e);
  void CurrentAction_OnActionStops(EnemyAction& e);
  void DoWeaponSpecificOnWait();
  void StopListening(EnemyAction& e);
  void OnPlayerSpawn(Zerizazu* zerizazu);
  void RefreshAvailableAttacks();
  void SetFightParameters(const VeduzorudeFightParameters& stage);
  VEDUZORUDE_ATTACKS Choose();
  VEDUZORUDE_ATTACKS Fallback() const;
  bool CanLiftArena() const { return IsDedariWithBow() && dedariBowFightPhase != WEAPON_FIGHT_PHASE::THIRD; }
  void StartHurt(bool isLastHurt);
  void OnHurtActionEnds(EnemyAction& e);

  Plugins::Tolvan::StateMachine<VeduzorudeBehaviour> _fsm{*this, &stIntro};
  std::unique_ptr<VeduzorudeActions::CommonActions> _actions;
  std::map<VEDUZORUDE_ATTACKS, Launcher> actionsDictionary;
  std::map<std::string, float> damageParameters;
  const Stages* currentFightParameterList = nullptr;
  engine::Ref<Healing> zerizazuHealing;
  std::optional<PlayerHold> _playerShielded;
  int _currentHurtHits = 0;
  bool _interruptable = false;  // a hit makes it flinch
};
