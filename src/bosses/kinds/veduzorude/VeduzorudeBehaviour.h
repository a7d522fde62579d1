#pragma once
#include <map>
#include <memory>
#include <optional>

#include "bosses/framework/PlayerHold.h"
#include "bosses/framework/StatelessFSM.h"
#include "bosses/framework/StockActions.h"
#include "bosses/kinds/veduzorude/VeduzorudeAttackScriptableConfig.h"
#include "enemies/framework/EnemyBehaviour.h"
#include "entities/combat/Hit.h"
#include "projectiles/BulletTimeProjectile.h"

class BossAreaSummonAttack;
class Healing;
class SplineFollower;
class TileableBeamLauncher;
class Veduzorude;
class VeduzorudeAnimatorInyector;
class VeduzorudeAudio;
class VeduzorudeAxeAttacks;
class VeduzorudeBowAttacks;
class VeduzorudeFalcataAttacks;
class VeduzorudeGroundAttacks;
class VeduzorudeLanceAttacks;
class VeduzorudeMeleeAttack;
namespace engine {
class Particles;
class Spline;
}  // namespace engine
namespace VeduzorudeActions {
struct CommonActions;
}

// Decides what the boss does. Its fight is a loop: float for a while, then run one action from the table of attacks.
// The attacks of the weapons belong to its repertoires; here are the loop and what all attacks share.
class VeduzorudeBehaviour : public EnemyBehaviour {
  COMPONENT(VeduzorudeBehaviour, EnemyBehaviour)
  using VEDUZORUDE_ATTACKS = ::VEDUZORUDE_ATTACKS;
  using Attacks = std::vector<VEDUZORUDE_ATTACKS>;
  using AttackConfig = VeduzorudeAttackScriptableConfig::VeduzorudeAttackConfig;
  using AgentConfig = Tolvan::SteeringBehaviors::AutonomousAgentConfig;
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
  Stages dedariFightParameters, axeFightParameters, bowFightParameters, lanceFightParameters, falcataFightParameters;
  float dodgeMaxCooldown = 0, maxThrowbackExtraTime = 0.5f;  // seconds
  int actionsBeforeMovingBattlebounds = 5;
  bool debugDrawCurrentAction = false;

  // ---- authored: moving and aiming
  AgentConfig floatingConfig, actionConfig, keepDistanceConfig;
  float minFloatingPointCD = 1, maxFloatingPointCD = 3;  // seconds between two floating targets
  engine::LayerMask floorMask, floorNOneWayDownMask;
  // Degrees by which its poses point below the horizontal.
  float lanceRotationDiference = 40, falcataRotationDiference = 30, bowAngleDifference = 40;
  glm::vec2 centerBodyOffset{0};

  // ---- authored: its parts
  engine::Ref<engine::Object> combatAreaParent;  // stays in the middle of the battle area, with its children
  engine::Ref<VeduzorudeMeleeAttack> meleeAxeAttack, meleeFalcataAttack, meleeStompAttack;
  engine::Ref<BossAreaSummonAttack> introBeamAttack;
  engine::Ref<TileableBeamLauncher> beamLauncher;
  engine::Ref<engine::Particles> chargeParticles, chargeParticlesLongRange, dashTrail;
  engine::Ref<engine::Object> shieldShockwave, splineTemplate;  // templates

  engine::Event<VEDUZORUDE_ATTACKS> OnAttackLaunched;

  // ---- found at its wake
  engine::Ref<::Veduzorude> Veduzorude;
  engine::Ref<Tolvan::SteeringBehaviors::AutonomousAgent> agent;
  engine::Ref<Tolvan::SteeringBehaviors::Arrive> arrive;
  engine::Ref<SplineFollower> splineFollower;
  engine::Ref<VeduzorudeGroundAttacks> groundAttacks;
  engine::Ref<VeduzorudeAxeAttacks> axeAttacks;
  engine::Ref<VeduzorudeFalcataAttacks> falcataAttacks;
  engine::Ref<VeduzorudeLanceAttacks> lanceAttacks;
  engine::Ref<VeduzorudeBowAttacks> bowAttacks;

  // ---- how the fight stands
  engine::Rect battleBounds;  // set by the arena
  VEDUZORUDE_WEAPON currentWeapon{};
  VeduzorudeFightParameters currentFightParameters;
  Attacks availableAttacks{VEDUZORUDE_ATTACKS::AXE_DualThrow, VEDUZORUDE_ATTACKS::AXE_FlyAndSpin,
                           VEDUZORUDE_ATTACKS::AXE_JumpSmash};
  VEDUZORUDE_ATTACKS lastAttack{}, attackBeforeLastAttack{};  // that it chose itself
  engine::Ref<EnemyAction> currentAction;
  engine::Ref<VeduzorudeMeleeAttack> currentMeleeAttack;  // what the animation strikes with
  FrozenShots bullets;                                    // arrows, lances and hail that wait for their release
  int repetitions = 0;                                    // from the record of the attack that was launched last
  float extraRecoverySeconds = 0;                         // lengthens the next rest
  float throwbackExtraTime = 0;                           // set while the player is thrown back; attacks clear it
  int actionsBeforeShieldRecharge = 0;
  float damageWhileRecharging = 0;  // that the recharge can still take
  bool lastShieldRechargeWasInterrupted = false;
  bool dodge = false;
  float dodgeCooldown = 0;
  bool needsToSwapWeapon = false;
  WEAPON_FIGHT_PHASE dedariBowFightPhase{};

  VeduzorudeBehaviour();
  ~VeduzorudeBehaviour() override;
  VeduzorudeAnimatorInyector& Animator() const;
  VeduzorudeAudio& Audio() const;
  static Zerizazu& Player();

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
  void KeepInView();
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

  // ---- what attacks share: VeduzorudeServices.cpp
  void ActivateFloating(bool active);
  void UpdateFloatingCounter();
  glm::vec2 GetNewValidFloatPoint() const;
  void ChangeFloatingPoint(glm::vec2 newPoint) { arrive->target = glm::vec3(newPoint, 0); }
  static glm::vec2 RandomPointInsideRect(const engine::Rect& r);
  glm::vec2 RandomPointAwayFrom(glm::vec2 point,
                                float distance) const;  // in the battle area; at worst its farthest corner
  bool IsFarEnoughToTurn() const;

  void LookAtZerizazu(bool instant);  // these three play the turn; an instant one too takes a frame or two
  void LookAtTarget(glm::vec3 targetPos, bool instant);
  void ForceTurnAround(bool instant);
  void LookAtZerizazuUsingOrientation() { LookAtDirUsingOrientation(GetDirToZerizazu()); }
  void LookAtPointUsingOrientation(glm::vec2 p) { LookAtDirUsingOrientation(p - glm::vec2(Position())); }
  void LookAtDirUsingOrientation(glm::vec2 v);
  void ReapplyOrientation();
  float GetDirFromOrientation() const;
  glm::vec2 GetDirToZerizazu() const { return GetDirToZerizazu(Position()); }
  static glm::vec2 GetDirToZerizazu(glm::vec2 point);
  static glm::vec2 GetTargetPosition(float error);  // at the player's chest

  float GetAngleDifference() const;
  void AimMeleeDirection(glm::vec2 dir, float difference);
  void AimToPointWithBow(glm::vec2 point) { AimMeleeDirection(point - glm::vec2(Position()), bowAngleDifference); }
  void AimToZerizazuWithBow() { AimMeleeDirection(GetDirToZerizazu(), bowAngleDifference); }
  void ClearRotationAndFlip();

  static engine::Hit ThrowRay(glm::vec2 startPoint, glm::vec2 direction, engine::LayerMask mask);  // 100 units long
  static bool IsInsideGround(glm::vec2 p, engine::LayerMask m);
  // A little above the floor; without a floor, the point where the search began.
  glm::vec2 GetPointBelow(glm::vec2 p, bool stopOnOneWayDowns, float maxDistance) const;
  glm::vec2 GetPointBelowMe(bool stopOnOneWayDowns, float maxDistance) const;
  glm::vec2 GetPointBelowZerizazu(bool stopOnOneWayDowns) const;
  bool HasSolidFloorBelow(bool checkOneWayDowns) const;
  glm::vec2 GetValidPointInDirection(glm::vec2 dir, float amount) const;  // it stops at a wall
  // 1 for the right wall, -1 for the left one; `tie` if the player is exactly in the middle.
  static float SideAwayFromPlayer(const engine::Rect& bounds, float tie);
  void ApplyStuckOffset();
  void CenterBattleAreaHere() { battleBounds = engine::Rect::Around(Position(), battleBounds.Size()); }
  void DecreaseBattleBoundsWidth() { WidenBattleBounds(-1); }
  void IncreaseBattleBoundsWidth() { WidenBattleBounds(1); }

  void OnMeleeAttackStarts();
  void OnMeleeAttackFinished();
  void DoActivateCollisions(bool b);
  void DoSpinAnimation(bool spin, bool doDamage);
  void ShowSprites(bool show);
  void SetGhostTrail(bool active);
  void PlayChargeEnergy(float seconds, bool useLongRangeParticles, bool playSfx);
  void ShowGlint(bool canBeGuarded) const;  // white or red
  void ActivateBeam();
  void DeactivateBeam(float delay);
  engine::Spline& CopySplineFrom(const engine::Spline& spline);  // from a pool of two
  void SmallDistortion() const;
  void ShakeWave(bool doShockwave) const { ShakeWorld(Position(), 0.05f, 0.2f, 0.35f, doShockwave); }
  static void ShakeWorld(const glm::vec3& at, float timeScale, float freezeSeconds, float shakeSeconds, bool shockwave);
  static void Foo_PlayAnimation() { engine::Note("PLAYING ANIMATION THROUGH THE ANIMATOR INYECTOR"); }

  // ---- these do nothing
  void Idle() override {}
  void Wander() override {}
  void Chase(engine::Object*) override {}
  void Attack() override {}
  void Damage() override {}
  void StopMovement() override {}
  void PlayAnticipationGrunt(VEDUZORUDE_GRUNTS) {}
  void ShieldDamage(const Hit&) {}
  void UpdateAnimationParameters() {}
  void DoWeaponSpecificOnLaunch() {}
  void LookAtTarget(glm::vec3 targetPos) override;  // not for this boss: logs an error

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
  void WidenBattleBounds(float eachSide);
  engine::Sequence HideBeamAfter(float delay);

  Plugins::Tolvan::StateMachine<VeduzorudeBehaviour> _fsm{*this, &stIntro};
  std::unique_ptr<VeduzorudeActions::CommonActions> _actions;
  std::map<VEDUZORUDE_ATTACKS, Launcher> actionsDictionary;
  std::map<std::string, float> damageParameters;
  const Stages* currentFightParameterList = nullptr;
  engine::Ref<Healing> zerizazuHealing;
  std::optional<PlayerHold> _playerShielded;
  engine::SequenceHandle _beamFading;
  int _currentHurtHits = 0;
  bool _interruptable = false;  // a hit makes it flinch
  float floatingCounter = 0;    // seconds until the next floating target
};
