#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "entities/audio/EntityAudio.h"

class BossDashAttack;
class GhostTrailGenerator;
class MotionLerper;
namespace engine {
class Spline;
}

// Hovers above the player, swoops down along its spline, and charges across him. A parry leaves it within reach.
class LanceAngel : public Enemy {
  COMPONENT(LanceAngel, Enemy)
  LanceAngel();

  engine::Ref<engine::Spline> Spline;  // the swoop, for an angel that faces right
  engine::Ref<BossDashAttack> DashAttack;
  engine::Ref<GhostTrailGenerator> GhostSprites;
  engine::Ref<::MotionLerper> MotionLerper;  // knocks it back

  void SetPositionAtStart() override;
  void OnPlayerSpawn(Zerizazu&) override;

 protected:
  void OnAwake() override;
  void OnUpdate() override;
};

SUBCLASS(LanceAngelAttack, EnemyAttack)

class LanceAngelAnimatorInjector : public EnemyAnimatorInyector {
  COMPONENT(LanceAngelAnimatorInjector, EnemyAnimatorInyector)
  void AttackReady() { Set("ATTACK_READY", true); }
  void AttackStart();
  void StopAttack() { Set("ATTACKING", false); }
  void Death() override;

  // For the clips.
  void AnimationEvent_OnStopReposition();  // starts the charge
  void AnimationEvent_DisposeEntity() { Dispose(); }
};

class LanceAngelAudio : public EntityAudio {
  COMPONENT(LanceAngelAudio, EntityAudio)
  static constexpr const char *FlyEventKey = "AngelFly", *AttackEventKey = "AngelAttack", *DeathEventKey = "AngelDeath";
};
