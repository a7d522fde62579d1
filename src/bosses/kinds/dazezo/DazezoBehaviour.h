#pragma once
#include "bosses/framework/BossBrain.h"
#include "bosses/kinds/dazezo/Dazezo.h"

class BossStraightProjectileAttack;
class DarozaduFightSpawner;

enum class DAZEZO_PHASES { FIRST, SECOND, LAST };  // the indices of his template's phases
enum class Dazezo_ATTACKS {
  SINGLE_SPIN,
  HEAVY_ATTACK,
  SPIN_LOOP,
  LIGHT_ATTACK,
  SUMMON_DAROZADU,
  COUNTER_IMPACT,
  SPIN_PROJECTILE
};

// He flinches only in the openings that his clips and a parry give, and answers the third hit of one with a counter.
// The attacks are in DazezoAttacks.cpp.
class DazezoBehaviour : public BossBrain, public Flinching {
  COMPONENT(DazezoBehaviour, BossBrain)
  // Authored: what he attacks with.
  engine::Ref<DazezoMeleeAttack> lightAttack, heavyAttack, singleSpinAttack;
  engine::Ref<BossDashAttack> spinLoopAttack;
  engine::Ref<BossAreaSummonAttack> lightningAttack, instantLightningAttack;
  engine::Ref<BossStraightProjectileAttack> arcProjectiles;
  engine::Ref<engine::Object> shockwave;  // a template
  engine::Ref<DarozaduFightSpawner> darozaduSummoner;

  // Authored: his arena and his numbers.
  engine::Ref<engine::Object> leftLimitTransform, rightLimitTransform;
  engine::LayerMask fightBoundariesLayerMask;
  int maxSpinsToProjectile = 2;  // spin points that pass between two that shoot
  float spinDistance = 10;       // units

  void Damage() override;
  void Parry() override;
  void OnHitReactionAnimationCompleted() override;

  void LookAtTarget(glm::vec3 targetPos) override { TurnAtOnce(targetPos); }
  void Idle() override {}
  void Chase(engine::Object*) override {}
  void StopMovement() override {}

  // ---- for his clips
  void AttackDisplacement(float duration, float displacement, bool trail);
  void BackDisplacement(float duration, float displacement) { AttackDisplacement(duration, -displacement, true); }
  void CounterImpactShockwave();

 protected:
  void OnAwake() override;
  void OnStart() override;
  engine::Sequence Intro() override;
  engine::Sequence Dying() override;
  int Draw() override;
  void OnInterrupted() override;

 private:
  // ---- attacks
  engine::Sequence SingleSpin();
  engine::Sequence HeavyAttack();
  engine::Sequence LightAttack();
  engine::Sequence SpinLoop();
  engine::Sequence SpinProjectiles();
  engine::Sequence CounterImpact();
  engine::Sequence SummonDarozadu();
  void OnLightningSummon(MaceAnimatorInyector&);
  void OnSpinPoint(MaceAnimatorInyector&, glm::vec2 direction);
  void OnSpinAdvanced(float progress);
  void LaunchArcProjectile(glm::vec2 direction);

  // ---- moving
  engine::Sequence RunTo(float x, bool stopsAtPlayer = false);  // leaves "RUNNING" on
  engine::Sequence StepForward();
  engine::Sequence GetInRange(float range);
  glm::vec2 WayToPlayer();  // a length of 1, or of 0
  glm::vec3 Ahead() const;
  bool IsNear(float x, float within) const;
  float ClampToFightBoundaries(float offset) const;  // keeps his body out of a wall
  void OnDisplaced() override;
  void SetGhostTrail(bool on);

  engine::Ref<::Dazezo> Dazezo;
  engine::Ref<DazezoAnimatorInyector> _driver;
  engine::Ref<DazezoAudio> _audio;
  int _spinsToProjectile = 0;
  bool _awaitsLightning = false, _shootsAtSpinPoints = false;
  bool firstAttackDone = false;
};
