/*
 * Holds what Vododo's behaviour tree, his animation graph and his attack coroutines share. The
 * tree reads the counter and the sword state to decide when to launch the toss or the recovery,
 * which the random draw leaves out. RepositionFor leaves the chosen place in currentPoint and
 * currentHang before an attack begins. The remaining overrides fit him into the common course of a
 * sword boss.
 */
#pragma once
#include "bosses/framework/SplinePointInfo.h"
#include "bosses/framework/SwordBossBrain.h"

class BossAreaSummonAttack;
class BossInstantProjectileAttack;
class BossSplineFollowingProjectileAttack;
class ClipEffects;
class GhostTrailGenerator;
class VododoAnimatorInyector;
class VododoBossFightPoints;
class VododoSwordBehaviour;

using VODODO_STATE = SwordBossState;
using VODODO_ATTACKS = SwordBossAttack;
using VododoAttackConfig = SwordBossAttackConfig;

// With his sword he dashes, plunges, and throws it from the ceiling. Then his tree has him toss it into the wall and
// fight without it, until it has him pull it out again. The attacks stand in VododoAttacks.cpp.
class VododoBehaviour : public SwordBossBrain {
  COMPONENT(VododoBehaviour, SwordBossBrain)
  // Authored.
  glm::vec2 reversedLocalPositionOffset{0};  // of his sprite while he hangs upside down
  // Must be set: the intro, the teleport and the death use it without a test.
  engine::Ref<VododoSwordBehaviour> sword;
  engine::Ref<BossDashAttack> multiPlungeAttack;
  engine::Ref<BossSplineFollowingProjectileAttack> splineThrowAttack;
  engine::Ref<BossAreaSummonAttack> areaSummonAttack, landingAreaSummon;
  engine::Ref<BossInstantProjectileAttack> instantProjectileAttack;
  // Takes the place of attacksConfiguration in new game plus. An attack missing here is not filled
  // in from the ordinary list.
  std::vector<VododoAttackConfig> ngPlusAttacksConfiguration;
  // OnAwake prepares a pool of 16 copies.
  engine::Ref<engine::Object> vFXExplosion;  // a template

  // He starts with the sword in hand. SwordState hands this value to the base, so a change made by
  // the tree also reaches the base's decisions.
  VODODO_STATE currentVododoState = VODODO_STATE::SWORD;

  // ---- for his tree
  void LaunchRandomAction() override;
  void LaunchTossAction() { LaunchAction(SWORD_TOSS, true); }
  void LaunchRecoverAction() { LaunchAction(SWORD_RECOVERY, true); }
  // Random actions since the last reset: three draws and a toss give 3.
  int GetActionsCounter() const { return actionsCounter; }
  void ResetActionsCounter() { actionsCounter = 0; }
  VODODO_STATE GetVododoState() const { return currentVododoState; }
  // The same value under a second name. Both names are registered for calls, so dropping one would
  // break a tree that uses it.
  VODODO_STATE GetVODODO_STATE() const { return currentVododoState; }
  void SetVododoState(VODODO_STATE st) { currentVododoState = st; }

  // ---- for his graph's states
  void OnTeleportOutAnimationStarts();
  void OnTeleportInAnimationFinished();

  void Idle() override;  // throws, since he has no StopMovement
  void Damage() override;
  void Death() override;

 protected:
  void OnAwake() override;
  void OnStart() override;
  void LateTick() override;
  engine::Sequence Intro() override;
  engine::Sequence WaitingPeriod(float seconds) override;
  VODODO_STATE SwordState() const override { return currentVododoState; }
  // Keeps these two out of the random draw, since each fits only one sword state. The tree asks
  // for them through LaunchTossAction and LaunchRecoverAction.
  bool Excludes(VODODO_ATTACKS atk) const override { return atk == SWORD_TOSS || atk == SWORD_RECOVERY; }
  bool RepositionFor(VODODO_ATTACKS atk) override;
  void StartAttackAction() override;

 private:
  // Hides the base's Driver to give the narrower type, with the calls that only he has.
  VododoAnimatorInyector& Driver() const;
  VododoBossFightPoints& Points() const;
  void SetAttacksConfiguration();
  void Reposition(glm::vec3 point);
  engine::Sequence PrepareAndReposition(glm::vec3 point);
  void AppearAt(glm::vec3 point);
  // Lifts the limit that the last point put on the next draw.
  void AllowBothSides() { currentPoint.nextValidPoints = {VODODO_FIGHT_SIDES::LEFT, VODODO_FIGHT_SIDES::RIGHT}; }
  void SetReversed(bool reversed);
  void ToggleShowSword(bool show);
  void SetGhostTrails(bool on);

  engine::Sequence DashAttack();
  engine::Sequence NDashAttack();
  engine::Sequence PreparingMultiDash();
  engine::Sequence TeleportAttack();
  engine::Sequence PreparePlungeAttack();
  engine::Sequence MultiTeleportAttack();
  engine::Sequence PreparingMultiTeleport();
  engine::Sequence MultiPlungeAttack();
  engine::Sequence PathThrowAttack();
  engine::Sequence PreparingPathThrow();
  engine::Sequence TossAttack();
  engine::Sequence SwordRecoveryAttack();
  void OnDashBlocked(BossDashAttack&);
  void OnProjectilePathAdvanced(BossSplineFollowingProjectileAttack&, float maxS, float elapS);
  void OnMultiPlungeAttackFinished();
  void BeforeTossTeleportInWall();
  void TossAttackAnticipation();
  void AfterTossReposition();
  void SetSwordOnWall();
  void SetAreaAttackValuesFromHP();
  void WarnOfPlunge();
  engine::Sequence RandomExplosions(float seconds, int totalExplosions, float radius);
  engine::Sequence EffectsInLine(glm::vec2 origin, glm::vec2 end, int explosions, float seconds);
  void CreateExplosion(glm::vec2 p);

  // The ceiling point drawn for the path throw, or null if none was fitting.
  engine::Ref<engine::Object> currentHang;
  // The hang or dash point drawn last. Its nextValidPoints says on which sides the next one may
  // lie.
  SplinePointInfo currentPoint;
  engine::Ref<GhostTrailGenerator> ghostTrail;
  engine::Ref<ClipEffects> _effects;
  int _originAreas = 0;  // totalAreas of areaSummonAttack, as authored
  int actionsCounter = 0;
};
