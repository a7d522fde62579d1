#pragma once
#include <memory>

#include "bosses/framework/ActionLoopBrain.h"
#include "engine/math/Rect.h"

class BossAreaSummonAttack;
class BossHomingLaserAttack;
class BossMachinegunShooter;
class BossSpiralProjectiles;
class BossStraightProjectileAttack;
class RazoridIdurBossAnchor;
class RazoridIdurBossAnimatorInyector;
class RazoridIdurBossAudio;
class RazoridIdurBossMeleeAttack;
class RazoridIdurBossScrollManager;
class WaypointsMovingPlatform;
struct Hit;

class RazoridIdurBossScriptableConfig : public ActionLoopConfig {
  DESCRIBED(RazoridIdurBossScriptableConfig, ActionLoopConfig)
  using RazoridIdurBossAttackConfig = ActionLoopAttackConfig;
};

// The husk pontiff's brain. He floats over an arena that scrolls to the right, drifts along with it between attacks,
// and hides while the player is outside. The level's script calls StartIntro, and ResetCombat when the player has
// fallen.
class RazoridIdurBossBehaviour : public ActionLoopBrain {
  COMPONENT(RazoridIdurBossBehaviour, ActionLoopBrain)
  enum class PH_ATTACKS {
    BLASTS_ATTACK,
    SIMPLE_PROJECTILES,
    WIND_ATTACK,
    CHARGED_BLAST,
    SPIRAL_PROJECTILES,
    LASERS_ATTACK,
    MACHINEGUN_ATTACK,
    BULLET_HELL_ATTACK,
    ALT_SPIRAL_PROJECTILES
  };
  struct RazoridIdurBossFightParameters {
    RECORD(RazoridIdurBossFightParameters)
    float hpPercentageBeforeApply = 1;             // from 0 to 1
    glm::vec2 minMaxWaitingTimeBetweenActions{1};  // seconds
  };

  // Authored: the arena.
  engine::Ref<engine::Object> combatAreaParent;  // its centre, which the scroll moves
  glm::vec2 battleSize{0};
  engine::Ref<RazoridIdurBossAnchor> CameraAnchor;
  engine::LayerMask FloorMask;  // of the platforms
  engine::Ref<::RazoridIdurBossScrollManager> RazoridIdurBossScrollManager;
  engine::Ref<engine::Object> DeathTrapLeft, DeathTrapRight;

  // Authored: the fight.
  std::vector<RazoridIdurBossFightParameters> allFightParameters;
  engine::Ref<RazoridIdurBossScriptableConfig> attackConfigData;
  engine::Ref<BossStraightProjectileAttack> AccProjectileAttack;
  std::vector<engine::Ref<engine::Object>> BulletHellConfigs;  // the children of the first mark the bullets' directions
  engine::Ref<BossMachinegunShooter> MachinegunShooter;
  std::vector<engine::Ref<BossHomingLaserAttack>> LaserAttacks;
  std::vector<engine::Ref<engine::Object>> TransformsForLasers;  // a target for each
  engine::Ref<engine::Object> laserFrame;                        // their parent, which is moved to the arena
  engine::Ref<BossSpiralProjectiles> SpiralProjectilesAttack, WindSpiralProjectilesAttack;
  engine::Ref<BossAreaSummonAttack> ChargedBlastAttack;
  engine::Ref<engine::Object> ChargedBlastExplosion;                               // a template
  engine::Ref<engine::Object> ZuvovezeProtectorPrefabFT, ZuvovezeProtectorPrefab;  // the first time, and afterwards

  // Authored: the end.
  engine::Ref<engine::Object> ExecutionPrefab;
  engine::Ref<engine::Object> HWDialoguePlatform, HwNpc;  // the bridge that rises, and who waits on it
  std::string EndBattleSfx = "event:/Key Event/BossBattleEnd";

  engine::Rect battleBounds;
  engine::Ref<engine::Object> executionInstance, ZuvovezeProtectorInstance;
  engine::Ref<RazoridIdurBossMeleeAttack> currentMeleeAttack;

  RazoridIdurBossBehaviour();
  ~RazoridIdurBossBehaviour() override;

  engine::Object* Body() const { return &Host(); }  // for a level script's variable
  bool HasMetPlayer() const { return firstTimeDialogDone; }
  void ResetCombat();
  void StopCurrentAction() { FallAsleep(); }
  static void ClearAll();
  using ActionLoopBrain::Damage;
  void Damage(const Hit& hit);  // before the hit takes his life
  void Death() override;

  // ---- for his animation
  RazoridIdurBossAnimatorInyector& Driver() const;
  RazoridIdurBossAudio& Sounds() const;
  void DoActivateCollisions(bool activate);
  void DoActivateGuard(bool activate);
  void FlipOrientation();
  void OnMeleeAttackStarts();
  void OnMeleeAttackFinished();

  // ---- facing
  glm::vec2 GetDirToZerizazu() const;
  void InstantLookAtDir(glm::vec2 v);
  bool ShouldTurn(glm::vec2 lookAtDir) const;
  bool ShouldTurnToLookAtTarget() const { return ShouldTurn(GetDirToZerizazu()); }
  void LookAtDir(glm::vec2 v);  // he is flipped when the turn's clip ends
  using ActionLoopBrain::LookAtTarget;
  void LookAtTarget() { LookAtDir(GetDirToZerizazu()); }

  // ---- places in the arena; "far" and "near" count from the half that he is in
  bool IsBossOnTheRightSide() const { return Position().x > battleBounds.Centre().x; }
  glm::vec2 ArenaGetBotLeftCorner() const { return battleBounds.low; }
  glm::vec2 ArenaGetBotRightCorner() const { return {battleBounds.high.x, battleBounds.low.y}; }
  glm::vec2 ArenaGetTopLeftCorner() const { return {battleBounds.low.x, battleBounds.high.y}; }
  glm::vec2 ArenaGetTopRightCorner() const { return battleBounds.high; }
  glm::vec2 ArenaGetBotFarRandomPoint() const { return {FarX(), battleBounds.low.y}; }
  glm::vec2 ArenaGetTopFarRandomPoint() const { return {FarX(), battleBounds.high.y}; }
  glm::vec2 ArenaGetBotNearRandomPoint() const { return {NearX(), battleBounds.low.y}; }
  glm::vec2 ArenaGetTopNearRandomPoint() const { return {NearX(), battleBounds.high.y}; }
  WaypointsMovingPlatform* GetPlatformInDirection(glm::vec2 direction, glm::vec2 position) const;

 protected:
  const ActionLoopConfig& Config() const override { return *attackConfigData; }
  glm::vec2 WaitingTime() const override { return currentFightParameters.minMaxWaitingTimeBetweenActions; }
  void FilterBySituation(Attacks& attacks) const override;
  int Fallback() const override { return int(PH_ATTACKS::LASERS_ATTACK); }
  float DrawWait() override;
  engine::Sequence WaitingPeriod(float seconds) override;
  engine::Sequence Intro() override;
  engine::Sequence Dying() override;

  void OnAwake() override;
  void OnStart() override;
  void Gone() override { DropSummons(); }

 private:
  // In RazoridIdurBossActions.h.
  class Action;
  class Intro_EnemyAction;
  class Death_EnemyAction;
  class BlastsAttack_EnemyAction;
  class ChargedBlastAttack_EnemyAction;
  class SimpleProjectilesAttack_EnemyAction;
  class BulletHellAttack_EnemyAction;
  class MachinegunAttack_EnemyAction;
  class LasersAttack_EnemyAction;
  class SpiralProjectilesAttack_EnemyAction;
  class WindAttack_EnemyAction;
  class AltSpiralProjectilesAttack_EnemyAction;
  struct Actions;

  EnemyAction& LaunchAction_BlastsAttack();
  EnemyAction& LaunchAction_SimpleProjectileAttack();
  EnemyAction& LaunchAction_WindAttack();
  EnemyAction& LaunchAction_ChargedBlastAttack();
  EnemyAction& LaunchAction_SpiralProjectilesAttack();
  EnemyAction& LaunchAction_LasersAttack();
  EnemyAction& LaunchAction_MachinegunAttack();
  EnemyAction& LaunchAction_BulletHellAttack();
  EnemyAction& LaunchAction_AltSpiralAttack();
  int GetAttackNumberOfRepetitions(PH_ATTACKS attack) const;
  bool SwapFightParametersIfNeeded();

  engine::Sequence FollowCombatArea();
  bool IsPlayerInside() const;
  float RandomX(float from, float to) const;  // between two shares of the arena's width
  float FarX() const { return IsBossOnTheRightSide() ? RandomX(0.3f, 0.5f) : RandomX(0.6f, 0.9f); }
  float NearX() const { return IsBossOnTheRightSide() ? RandomX(0.5f, 1) : RandomX(0.2f, 0.5f); }
  void DropSummons();
  static void Dismiss(engine::Ref<engine::Object>& instance);
  static void Say(const std::string& conversation, bool hideWidget = true);
  static bool IsDialogShowing();

  std::unique_ptr<Actions> _actions;
  RazoridIdurBossFightParameters currentFightParameters;
  float _leastWait = 0;               // seconds; of the pause that was drawn last
  engine::Ref<engine::Object> _home;  // his parent while he is not held by the anchor
  glm::vec2 bossStartPos{0}, deathTrapLeftStartPos{0}, deathTrapRightStartPos{0};
  bool firstTimeDialogDone = false;
};
