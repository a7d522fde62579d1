#pragma once
#include "bosses/framework/ActionLoopBrain.h"
#include "bosses/kinds/snake/SnakeAnimation.h"
#include "engine/math/Rect.h"
#include "engine/tween/Tween.h"

class BossAreaSummonAttack;
class BossHomingLaserAttack;
class ElmFireTrapManager;
class HomingProjectile;
class HomingTurretAttack;
class Level;
class Snake;
class WindAreaEffect;

enum class SNAKE_ATTACKS {
  INTRO = 0,
  CHARGED_BITE = 1,
  SCALES_SPIKES = 2,
  CHAINED_LIGHTNING = 4,
  GO_UP = 6,
  DEATH = 7,
  TAIL_ORBS = 8,
  TAIL_BEAM = 9,
  SEEKING_CHAINED_LIGHTNING = 10,
  BIG_CHAINED_LIGHTNING = 11,
  SCALES_SPIKES_OBSTACLES = 12,
  DUMMY = 999
};
enum class SNAKE_PHASE { FIRST, SECOND, THIRD };

using SnakeScriptableConfig = ActionLoopConfig;
using SnakeAttackConfig = ActionLoopAttackConfig;

// The serpent's brain. Every attack is played by the head on screen or by the tail, and each time that its fight
// parameters change it carries the fight one stage up. SnakeAttacks.cpp has the attacks, SnakeScenes.cpp the intro, the
// climb and the death.
class SnakeBehaviour : public ActionLoopBrain {
  COMPONENT(SnakeBehaviour, ActionLoopBrain)
  struct SnakeFightParameters {
    RECORD(SnakeFightParameters)
    SNAKE_PHASE Phase = SNAKE_PHASE::FIRST;
    float HpPercentageBeforeApply = 1;             // it applies below this share of life
    glm::vec2 MinMaxWaitingTimeBetweenActions{1};  // seconds
  };
  struct OrbsSettings {
    RECORD(OrbsSettings)
    int NumOrbs = 0;
    EntityOrientation TailLocation = EntityOrientation::Right;
    float WaitTimeBetweenSpawns = 0, WaitTimeBeforeFirstLaunch = 0, WaitTimeBetweenLaunchs = 0;  // seconds
  };
  using Place = engine::Ref<engine::Object>;
  using Chain = engine::Ref<ElmFireTrapManager>;

  // Authored: the fight.
  std::vector<SnakeFightParameters> AllFightParameters;
  engine::Ref<SnakeScriptableConfig> AttackConfigData;
  glm::vec2 battleSize{0};  // of BattleBounds
  Place SnakeLeftCorner, SnakeRightCorner;
  engine::Ref<WindAreaEffect> WindToTheRight, WindToTheLeft, WindAtTheTop;

  // Authored: its attacks.
  engine::Ref<SnakeMeleeAttack> OpenedMouthAttackLeft, OpenedMouthAttackRight, OpenedToClosedAttackLeft,
      OpenedToClosedAttackRight, CastingOpenedMouthAttackLeft, CastingOpenedMouthAttackRight, ChargedBiteAttackLeft,
      ChargedBiteAttackRight;
  engine::Ref<BossAreaSummonAttack> ScalesSpikesFast, ScalesSpikesSlow, ScalesSpikesObstacles;
  Chain ElmFireLoopLeftHead1, ElmFireLoopLeftHead2, ElmFireLoopLeftHead3, ElmFireLoopLeftHeadSeeking,
      ElmFireLoopLeftHeadBig1, ElmFireLoopLeftHeadBig2;
  Chain ElmFireLoopRightHead1, ElmFireLoopRightHead2, ElmFireLoopRightHead3, ElmFireLoopRightHeadSeeking,
      ElmFireLoopRightHeadBig1, ElmFireLoopRightHeadBig2;
  std::vector<OrbsSettings> AllOrbsAttacksSettings;
  Place TailOrbsCenterPoint, OrbLeftPoint, OrbRightPoint, TailBeamShootingPoint;
  engine::Ref<HomingTurretAttack> HomingProjectileAttack;
  engine::Ref<BossHomingLaserAttack> HomingLaserAttack;

  // Authored: its death.
  Place SnakeDeathWaypointLeftHead, SnakeDeathWaypointRightHead, ZerizazuWaypointLeftHead, ZerizazuWaypointRightHead;
  Place ZerizazuPositionForExecution, SnakePositionForExecution;
  engine::Ref<engine::Object> deadSnakeTemplate, executionTemplate, swallowedTemplate;

  engine::Ref<::Snake> Snake;
  engine::Rect BattleBounds;  // by which the heads are placed; each stage moves it
  SnakeFightParameters currentFightParameters;
  bool WindAtTheTopActivated = false;

  using ActionLoopBrain::Damage;
  void Damage(const Hit& hit);  // one that it survives
  void Death() override;
  void LaunchAction(SNAKE_ATTACKS action) { LaunchAttack(int(action)); }  // cuts short what runs
  void QeuePhaseSwitchAttacks() { QueueAttackFirst(SNAKE_ATTACKS::GO_UP); }
  void ClearAllAttacks();
  void ShoutShockwave(glm::vec3 start, glm::vec3 end) { Start(Shout(start, end)); }
  SnakeAnimatorInyector& Heads() const;
  float PlayerBetweenCorners() const;  // 0 at the left corner, 1 at the right one

  // ---- for the heads' animations
  void SetWeapon(SNAKE_WEAPONS weapon);
  void OnMeleeAttackStarts();
  void OnMeleeAttackFinished();
  bool IsBiting() const;
  void DoActivateCollisionsOpenMouth(bool activate);  // on for the head on screen, or off for both
  void DoActivateCollisionsIdle(bool activate);

 protected:
  void OnAwake() override;
  void OnStart() override;
  void OnPlayerDead() override;
  engine::Sequence Intro() override;
  engine::Sequence Dying() override;
  void OnInterrupted() override;
  const ActionLoopConfig& Config() const override { return *AttackConfigData; }
  glm::vec2 WaitingTime() const override { return currentFightParameters.MinMaxWaitingTimeBetweenActions; }
  void FilterBySituation(Attacks& attacks) const override;
  void FilterByHistory(Attacks& attacks) const override;

 private:
  enum class Head { Left, Right };
  enum class Spot { Away, Rest, CastingAway, CastingRest };
  using Intention = SnakeAnimatorInyector::OPEN_MOUTH_INTENTIONS;

  bool SwapFightParametersIfNeeded();
  bool ObstaclesStand() const;
  void HideElmFireTraps();
  void StopRainOnLevelLoad(Level* from, Level* to);

  // ---- placing the heads
  static Head Other(Head head) { return head == Head::Left ? Head::Right : Head::Left; }
  engine::Object& ObjectOf(Head head) const;
  bool IsVisible(Head head) const;
  // Both return the head on screen. They differ only while both are there, or none: the first then returns the right
  // one or the left one, the second the opposite.
  Head RightIfVisible() const { return IsVisible(Head::Right) ? Head::Right : Head::Left; }
  Head LeftIfVisible() const { return IsVisible(Head::Left) ? Head::Left : Head::Right; }
  glm::vec2 PointOf(Head head, Spot spot) const;
  engine::Tween MoveHead(Head head, glm::vec2 to, float seconds, engine::Ease ease = engine::Ease::InOutQuad);
  engine::Tween SendAway(Head head);
  engine::Tween BringIn(Head head, bool casting = false);
  engine::Sequence TakeTheStage(Head head, Intention intention);  // brings it in instead of the other, mouth open
  void OpenMouth(Intention intention);
  void CloseMouth();

  // ---- attacks
  engine::Sequence LaunchAction_ChargedBite();
  glm::vec2 BitePointOf(Head head) const;
  engine::Sequence Shout(glm::vec3 start, glm::vec3 end);
  engine::Sequence Gust(engine::Ref<WindAreaEffect> wind);
  engine::Sequence LaunchAction_ScalesSpikes();
  engine::Sequence LaunchAction_ScalesSpikesObstacles();
  engine::Sequence RaiseSpikes(Head head, engine::Ref<BossAreaSummonAttack> spikes, float sunk, float skipped);
  engine::Sequence LaunchAction_ChainedLightning();
  engine::Sequence LaunchAction_SeekingChainedLightning();
  engine::Sequence LaunchAction_BigChainedLightning();
  engine::Sequence RunChain(Chain chain, float waitTimeToShowEachTrap, int numSteps);
  engine::Sequence PutOutChain();
  engine::Sequence LaunchAction_TailOrbs();
  void SpawnOrb();
  engine::Sequence LaunchAction_TailBeam();
  engine::Sequence RaiseTail();
  engine::Sequence LowerTail();

  // ---- scenes
  engine::Sequence LaunchAction_GoUp();
  engine::Sequence Thunder(float flashSeconds, float waitSeconds);
  void ShowMasks(bool shown);
  void SetWindAtTheTop(bool on);
  engine::Sequence LastBite();
  engine::Sequence AwaitExecution();
  void HideBody();

  engine::Ref<SnakeMeleeAttack> CurrentMeleeAttackLeftHead, CurrentMeleeAttackRightHead;
  std::vector<engine::Ref<HomingProjectile>> projectiles;  // the orbs of the running attack
  engine::Tween _headMove;
  Chain _burningChain;
  bool shootFromRightSide = false;  // the right head is on screen, so the tail rises at the left
};
