#pragma once
#include "bosses/framework/BossBrain.h"
#include "bosses/kinds/dazezo/Darozadu.h"

class SplineFollower;
namespace engine {
class Spline;
}

enum class Darozadu_ATTACKS { SPEAR_DASH, LIGHTNING_STRIKE, SINGLE_SPEAR };

struct DarozaduAttackConfig {
  RECORD(DarozaduAttackConfig)
  Darozadu_ATTACKS attack = Darozadu_ATTACKS::SPEAR_DASH;
  float anticipationWait = 0, recoveryWait = 0;  // seconds before and after it
  int repetitions = 0;                           // LIGHTNING_STRIKE strikes two times more
  float waitBetweenRepetitions = 0;
};

class DarozaduScriptableFightConfig : public engine::DataAsset {
  DESCRIBED(DarozaduScriptableFightConfig, engine::DataAsset)
  std::vector<DarozaduAttackConfig> attackList;  // authored

  DarozaduAttackConfig GetAttack(Darozadu_ATTACKS attack) const;  // all zeros for one that is not listed
};

// Between her attacks she hovers beside the player.
class DarozaduBehaviour : public BossBrain {
  COMPONENT(DarozaduBehaviour, BossBrain)
  // Authored: her attacks.
  engine::Ref<DarozaduScriptableFightConfig> config;
  engine::Ref<BossDashAttack> dashAttack;
  engine::Ref<BossAreaSummonAttack> summonAttack;
  engine::Ref<BossInstantProjectileAttack> instantProjectileAttack;
  glm::vec2 dashOffset{0};  // from the player to where her dash begins, if she comes from the right

  // Authored: her flight, in units and seconds.
  engine::Ref<SplineFollower> splineFollower;
  engine::Ref<engine::Spline> bezierL, bezierR;
  glm::vec2 followPlayerMinOffset{0}, followPlayerMaxOffset{0};
  float followPlayerAcceleration = 5, followPlayerMaxSpeed = 10;
  float followBrakeRadius = 1, followBrakeSeconds = 1;

  bool IsSpelling = false;

  void InitIntro() { StartIntro(); }
  void LookAtTarget(glm::vec3 targetPos) override;  // not during a dash

 protected:
  void OnAwake() override;
  void OnStart() override;
  void OnUpdate() override;
  engine::Sequence Intro() override;
  engine::Sequence Dying() override;
  void OnInterrupted() override;

 private:
  engine::Sequence SpearDash();
  engine::Sequence MultiLightning();
  engine::Sequence SingleSpear();
  engine::Sequence FlapToPoint(glm::vec2 point, bool rightCurve);
  void LaunchLightningSpear(glm::vec2 point);
  void HitWhoIsInsideDash();
  void Hover(float seconds);  // until her next attack
  void FollowPlayer();

  engine::Ref<::Darozadu> Darozadu;
  engine::Ref<DarozaduAnimatorInyector> _driver;
  glm::vec2 followPlayerOffset{0}, followPlayerVelocity{0};
};
