#pragma once
#include "core/PoolClaim.h"
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyStates.h"
#include "enemies/framework/TreeWalkerBehaviour.h"
#include "entities/audio/EntityAudio.h"

class VarivoGroundWave;

// Crawls beneath an iron cross. He rears up and throws it down before him; the floor quakes, and then bursts wherever
// the player stands.
class CrossCrawler : public WalkingEnemy {
  COMPONENT(CrossCrawler, WalkingEnemy)
  CrossCrawler() { gravityScaleOnceLanded = 1; }
};

class CrossCrawlerBehaviour : public TreeWalkerBehaviour {
  COMPONENT(CrossCrawlerBehaviour, TreeWalkerBehaviour)
  CrossCrawlerBehaviour() { comesRoundAtHalfLife = true; }

  // Authored.
  engine::LayerMask sightCollisionMask;  // the player's layer, and what hides him
  glm::vec2 sightOffset{0};              // of the eye
  float visionAngle = 0;                 // degrees above and below the horizontal
  float sightDistance = 0;
  std::vector<engine::Ref<engine::BoxCollider>> orientationAffectedColliders;  // placed for a body that faces right

  bool CanSeeTarget();  // also behind him
  bool CantChase() const;

  void Idle() override;
  using TreeWalkerBehaviour::Chase;
  void Chase(glm::vec3 position);
  void LookAtTarget(glm::vec3 targetPos) override;
  void Attack() override;

  void ReadSpawnerConfig(const SpawnBehaviourConfig&) override;
  void Execution() override;
  void Death() override;

 protected:
  void Tick() override;
  void OnPlayerDead() override;

 private:
  void ToggleCollidersOrientation();

  bool isExecuted = false;  // he has been stunned, so the distance no longer starts his tree
};

class CrossCrawlerAttack : public WeaponAttack {
  COMPONENT(CrossCrawlerAttack, WeaponAttack)
  CrossCrawlerAttack() { buildsHitOnce = true; }

  // Authored.
  engine::Ref<engine::Object> GroundWave;  // a template with a VarivoGroundWave
  float quakeSeconds = 0;                  // until the wave moves beneath the player
  float dodgeOpportunitySeconds = 0;       // from then until it is fired
  engine::LayerMask groundWaveLayerMask;   // what he may stand on

  glm::vec3 GroundWavePosition() const;  // where the wave lies during the quake
  void CreateGroundwave();

 protected:
  void OnStart() override;

 private:
  engine::Sequence Quake();

  engine::Ref<RootMotionDriver> GroundWaveRoot;
  engine::Ref<VarivoGroundWave> _groundWave;
  PoolClaim _waves;
};

SUBCLASS(CrossCrawlerWeapon, MeleeWeapon)

// Its long sounds stop while he is unseen or dead.
class CrossCrawlerAudio : public EntityAudio {
  COMPONENT(CrossCrawlerAudio, EntityAudio)
  static constexpr const char *WalkEventKey = "CrossCrawlerWalk", *DeathEventKey = "CrossCrawlerDeath",
                              *AttackEventKey = "CrossCrawlerAttack", *TurnEventKey = "CrossCrawlerTurn";

  void PlayTurnAround();
  void StopAll();
  void SetAttackMoveParam(float value) { Held(AttackEventKey).SetParameter(MoveParameterKey, value); }
  void SetTurnMoveParam(float value) { Held(TurnEventKey).SetParameter(MoveParameterKey, value); }

 protected:
  void OnUpdate() override;
};

class CrossCrawlerAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(CrossCrawlerAnimatorInyector, EnemyAnimatorInyector)
  void ResetToIdle();

  // ---- for the clips
  void StartAttackAnimationEvent() { Sounds().Perform("PlayAttack"); }
  void WalkAnimationEvent() { Sounds().Perform("PlayWalk"); }
  void TurnAnimationEvent() { Sounds().PlayTurnAround(); }
  void DeathAnimationEvent() { Sounds().Perform("PlayDeath"); }
  void PlayCrossCrawlerTurnMoveOne() { Sounds().SetTurnMoveParam(1); }
  void PlayCrossCrawlerAtkMoveOne() { Sounds().SetAttackMoveParam(1); }
  void PlayCrossCrawlerAtkMoveTwo() { Sounds().SetAttackMoveParam(2); }

 private:
  CrossCrawlerAudio& Sounds() const { return static_cast<CrossCrawlerAudio&>(*BodyAs<Enemy>().Audio); }
};

// He turns to the player when the attack is over.
class CrossCrawlerAttackBehaviour : public GenericEnemyAttackBehaviour {
  DESCRIBED(CrossCrawlerAttackBehaviour, GenericEnemyAttackBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo& state) override;
};

SUBCLASS(CrossCrawlerTurnAroundBehaviour, EnemyTurnBehaviour)
SUBCLASS(CrossCrawlerDeathBehaviour, GenericDeathDestructionBehaviour)
